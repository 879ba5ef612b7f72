// Routes over the sea: chains of curves with four control points each, of which neighbours share one.
#pragma once

#include "adventures/ocean/line_renderer.h"

namespace quillhaven
{

// A cubic Bezier curve, from the first point (0) to the last (1).
struct LCBezier
{
    static vec3 GetPoint(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t);
    static vec3 GetFirstDerivative(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t);
};

class LCSpline : public Component
{
public:
    std::vector<vec3> gPoints; // around the object: one, and three more for each curve
    Ref<Object> gTopParentTrf; // the map on which those who follow the route are placed
    bool gIsUpdate = false;    // drawn anew in every frame

    int CurveCount() const { return (int(gPoints.size()) - 1) / 3; }
    int LineCount() const { return int(gPoints.size()) / 3; }
    Ref<Object> TopParentTrf() const { return gTopParentTrf; }

    // In the world, from the start of the route (0) to its end (1).
    vec3 GetPoint(float t) const;
    vec3 GetVelocity(float t) const;
    vec3 GetDirection(float t) const; // of length 1, or 0 where it rests

    static vec3 CalculateBezierPoint(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t); // also beyond the ends
    void AddCurve();
    void DrawSpline();

    void on_start() override;
    void on_update() override;

    static void describe(Class<LCSpline>);

private:
    struct Curve
    {
        const vec3* points;
        float t;
    };

    Curve CurveAt(float t) const;

    Ref<LineRenderer> line;
};

} // namespace quillhaven
