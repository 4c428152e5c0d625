// Cutting quads at straight edges, hard or soft.
//
// Panels clip this way rather than by the graphics card, so that a clipped list is drawn in the same call as what lies
// around it, edges may fade, and turned panels need nothing special.
#pragma once

#include "engine/drawing/mesh.h"

#include <span>

// Where to cut: x * point.x + y * point.y + start tells how deep a point lies inside, in pixels of the panel. What lies
// less than `soft` inside fades out towards the edge.
struct ClipEdge {
  float x, y, start, soft;
  float depth(Vec2 point) const { return x * point.x + y * point.y + start; }
};

// The four edges of a rectangle that was moved by `placement`. Flattened to nothing, it leaves nothing.
void addClipEdges(const Rect& rect, Vec2 softness, const Placement& placement, std::vector<ClipEdge>& into);

// Cuts a quad and adds what is left of it as quads; a corner may stand twice.
void cutQuad(std::span<const Mesh::Point, 4> quad, std::span<const ClipEdge> edges, std::vector<Mesh::Point>& into);
