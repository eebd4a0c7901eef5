#pragma once
#include <cmath>
#include <glm/vec2.hpp>

#include "engine/core/Shapes.h"

// Points, lines and circles in the plane.
class Math2d {
 public:
  static bool Approximately(float a, float b, float threshold) { return std::abs(a - b) <= threshold; }
  // Turns a point around another, against the clock.
  static glm::vec2 RoateVertex(glm::vec2 p, glm::vec2 center, float radian);
  // Its sign tells on which side of the line the point lies.
  static float EvaluatePointToLine(glm::vec2 pt, glm::vec2 p1, glm::vec2 p2);
  // Edges belong to the triangle.
  static bool IsPointInTriangle(glm::vec2 pt, glm::vec2 p1, glm::vec2 p2, glm::vec2 p3);
  static bool IsCircleIntersectLineSeg(glm::vec2 center, float radius, glm::vec2 p1, glm::vec2 p2);
  static bool IsCircleIntersectTriangle(glm::vec2 center, float radius, glm::vec2 p1, glm::vec2 p2, glm::vec2 p3);
  // The circle is first turned around the rectangle's centre.
  static bool IsCircleIntersectRectangle(glm::vec2 center, float radius, const engine::Rect& bounds, float degrees);
};

struct Line2 {
  float EvaluatePoint(glm::vec2 pt) const { return Math2d::EvaluatePointToLine(pt, p1, p2); }
  float DistanceFromPoint(glm::vec2 pt) const;

  glm::vec2 p1{0, 0};
  glm::vec2 p2{0, 0};
};

struct Triangle2 {
  bool Contains(glm::vec2 pt) const { return Math2d::IsPointInTriangle(pt, p1, p2, p3); }
  bool IntersectsCircle(glm::vec2 center, float radius) const {
    return Math2d::IsCircleIntersectTriangle(center, radius, p1, p2, p3);
  }

  glm::vec2 p1{0, 0};
  glm::vec2 p2{0, 0};
  glm::vec2 p3{0, 0};
};

// With all sides equal; at first its tip is up.
struct Equilateral2 : Triangle2 {
  Equilateral2(glm::vec2 middle, float side);
  void Roate(float degrees);  // around its middle

  float edge;
  glm::vec2 center;
};
