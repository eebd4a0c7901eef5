#pragma once
#include <glm/vec2.hpp>
#include <vector>

namespace engine {

class Camera;
class Canvas;
class Component;
class DrawList;
class Object;
struct PixelRect;

// What lies on the screen, as sheets over each other: canvases with an order of their own, and pictures of 3D parts.
// One walk through their trees draws them, another finds what is touched, so both agree on what lies on top.
class Sheets {
 public:
  static void Open(const Canvas& canvas);
  static void Open(const Camera& camera);
  static void Close(const Component& sheet);
  static void MarkUnsorted();
  // Gives every outermost canvas its place before its camera.
  static void PlaceAll();

  // Adds all that is to be seen on the screen; or, for a camera, all that it draws into its target.
  static void Draw(DrawList& list, const Camera* camera = nullptr);
  // One canvas alone, be it a sheet or not, with all below it and the models that stand on it.
  static void Draw(DrawList& list, const Canvas& canvas);
  // The topmost object that takes touches at a point of the screen; or the next one below `top` and its children.
  static Object* HitAt(glm::vec2 position, const Object* top = nullptr);

 private:
  struct Sheet;
  struct State;
  struct Paper;
  struct Touch;

  static std::vector<Sheet>& Sorted();
  static bool Inherit(const Object* object, State& state, const Paper& paper);
  static bool Enter(const Object& object, State& state, const Paper& paper, bool isSheet);
  static void Draw(const Object& object, State state, const Paper& paper, bool isSheet);
  static void DrawSheet(DrawList& list, const Canvas& canvas, const PixelRect& all);
  static bool LetsIn(const Object& object, const Touch& touch, bool isSheet);
  static Object* Hit(Object& object, Touch& touch, bool isSheet);
};

}  // namespace engine
