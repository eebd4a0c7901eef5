#include "engine/draw/ModelPainter.h"

#include <epoxy/gl.h>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/ModelPart.h"
#include "engine/draw/Shader.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr const char* kVertex = R"(
in vec4 place;
in vec2 area;
in vec4 color;
out vec2 at;
out vec4 tint;
void main() {
  at = area;
  tint = color;
  gl_Position = place;
})";
// What is all but transparent must not hide what lies behind it.
constexpr const char* kFragment = R"(
in vec2 at;
in vec4 tint;
uniform sampler2D picture;
out vec4 result;
void main() {
  result = textureLod(picture, at, 0.0) * tint;
  if (result.a < 0.02) discard;
})";

struct Corner {
  glm::vec4 place;
  glm::vec2 area;
  std::uint32_t color;
};

struct Face {
  Corner corners[4];
  std::uint32_t texture;
  float depth;
};

// A picture with depth and smooth edges, in which the driver draws; it is then copied into a plain one.
struct Room {
  GLuint frame = 0;
  GLuint colors = 0;
  GLuint depths = 0;
  int width = 0;
  int height = 0;

  void Fit(int newWidth, int newHeight) {
    if (width == newWidth && height == newHeight) return;
    width = newWidth;
    height = newHeight;
    if (!frame) {
      glGenFramebuffers(1, &frame);
      glGenRenderbuffers(1, &colors);
      glGenRenderbuffers(1, &depths);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glBindRenderbuffer(GL_RENDERBUFFER, colors);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, 4, GL_RGBA8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colors);
    glBindRenderbuffer(GL_RENDERBUFFER, depths);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, 4, GL_DEPTH_COMPONENT24, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depths);
  }
};

struct State {
  GLuint program = 0;
  GLuint layout = 0;
  GLuint vertices = 0;
  Room room;
  std::vector<Face> faces;
  std::vector<Corner> corners;
};
State s;

void AddFaces(const ModelPart& part, const glm::mat4& viewProjection) {
  const Object& object = *part.GetObject();
  const Rect rect = object.GetRect();
  const glm::vec2 max = rect.Max();
  const glm::mat4 place = viewProjection * object.GetWorldMatrix();
  const glm::vec4 corners[] = {place * glm::vec4(rect.min, 0, 1), place * glm::vec4(rect.min.x, max.y, 0, 1),
                               place * glm::vec4(max, 0, 1), place * glm::vec4(max.x, rect.min.y, 0, 1)};
  // Which side is seen: the sign of the area that the corners run around, without a division by w.
  const auto turn = glm::determinant(glm::mat3(glm::vec3(corners[0].x, corners[0].y, corners[0].w),
                                               glm::vec3(corners[1].x, corners[1].y, corners[1].w),
                                               glm::vec3(corners[2].x, corners[2].y, corners[2].w)));
  if (turn == 0 || (turn > 0 && !part.ShowsBothSides())) return;
  const float depth = (corners[0].w + corners[2].w) / 2;
  for (const auto& material : part.GetMaterials()) {
    if (!material.texture || !material.texture->GetHandle()) continue;
    const glm::vec2 low = material.offset;
    const glm::vec2 high = low + material.scale;
    const std::uint32_t color = Pack(material.color);
    const glm::vec2 areas[] = {{low.x, 1 - low.y}, {low.x, 1 - high.y}, {high.x, 1 - high.y}, {high.x, 1 - low.y}};
    Face face{{}, material.texture->GetHandle(), depth};
    for (int i = 0; i < 4; ++i) {
      // Rows of a page run from the top.
      face.corners[i] = {{corners[i].x, -corners[i].y, corners[i].z, corners[i].w}, areas[i], color};
    }
    s.faces.push_back(face);
  }
}

void AddBelow(const Object& object, const glm::mat4& viewProjection) {
  for (const auto& part : object.GetAllBelow<ModelPart>()) {
    if (part->IsActiveAndEnabled()) AddFaces(*part, viewProjection);
  }
}

void Start() {
  s.program = LinkShader(kVertex, kFragment, {"place", "area", "color"});
  glGenVertexArrays(1, &s.layout);
  glBindVertexArray(s.layout);
  glGenBuffers(1, &s.vertices);
  glBindBuffer(GL_ARRAY_BUFFER, s.vertices);
  DescribeCorners(4);
}

// Far ones first, so that soft corners show what lies behind; the depth settles what crosses.
void PaintFaces() {
  std::sort(s.faces.begin(), s.faces.end(), [](const Face& a, const Face& b) { return a.depth > b.depth; });
  s.corners.clear();
  for (const auto& face : s.faces) {
    for (const int corner : {0, 1, 2, 0, 2, 3}) s.corners.push_back(face.corners[corner]);
  }
  glBindVertexArray(s.layout);
  glBindBuffer(GL_ARRAY_BUFFER, s.vertices);
  glBufferData(GL_ARRAY_BUFFER, s.corners.size() * sizeof(Corner), s.corners.data(), GL_STREAM_DRAW);
  glUseProgram(s.program);
  glActiveTexture(GL_TEXTURE0);
  for (std::size_t begin = 0; begin < s.faces.size();) {
    std::size_t end = begin + 1;
    while (end < s.faces.size() && s.faces[end].texture == s.faces[begin].texture) ++end;
    glBindTexture(GL_TEXTURE_2D, s.faces[begin].texture);
    glDrawArrays(GL_TRIANGLES, static_cast<GLint>(6 * begin), static_cast<GLsizei>(6 * (end - begin)));
    begin = end;
  }
}

}  // namespace

void ModelPainter::Draw(DrawList& list, const Camera& camera) {
  const PixelRect all = list.GetClip();
  const glm::vec2 size(all.right, all.top);
  // From pixels back to -1…1: the viewport is then part of it.
  glm::mat4 toClip(1);
  toClip[0][0] = 2 / size.x;
  toClip[1][1] = 2 / size.y;
  toClip[3] = {-1, -1, 0, 1};
  s.faces.clear();
  if (camera.GetRoot()) {
    AddBelow(*camera.GetRoot(), toClip * camera.ToPixels(size));
  } else {
    for (const auto& root : World::GetRoots()) AddBelow(*root, toClip * camera.ToPixels(size));
  }
  if (s.faces.empty()) return;

  TexturePtr& picture = camera.m_picture;
  if (!picture || picture->GetWidth() != all.right || picture->GetHeight() != all.top) {
    picture = Texture::MakePage(all.right, all.top, false);
  }
  if (!s.program) Start();
  s.room.Fit(all.right, all.top);
  glBindFramebuffer(GL_FRAMEBUFFER, s.room.frame);
  glViewport(0, 0, all.right, all.top);
  glDisable(GL_SCISSOR_TEST);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  PaintFaces();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, s.room.frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture->GetFrame());
  glBlitFramebuffer(0, 0, all.right, all.top, 0, 0, all.right, all.top, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glDisable(GL_DEPTH_TEST);
  picture->MarkDrawn();

  list.SetPlace(glm::mat4(1));
  list.SetAlpha(1);
  list.SetLight(1);
  list.SetClip(all);
  list.SetGradient(nullptr, {});
  list.Add(*picture, {{0, 0}, {1, 1}}, {{0, 0}, size}, {});
}

void ModelPainter::Stop() {
  if (s.program) {
    glDeleteProgram(s.program);
    glDeleteVertexArrays(1, &s.layout);
    glDeleteBuffers(1, &s.vertices);
    glDeleteFramebuffers(1, &s.room.frame);
    glDeleteRenderbuffers(1, &s.room.colors);
    glDeleteRenderbuffers(1, &s.room.depths);
  }
  s = {};
}

}  // namespace engine
