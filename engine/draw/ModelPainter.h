#pragma once

namespace engine {

class Camera;
class DrawList;

// Draws a camera's 3D parts with depth into a picture of their own, and lays that into the list.
class ModelPainter {
 public:
  static void Draw(DrawList& list, const Camera& camera);
  static void Stop();
};

}  // namespace engine
