/*
 * Finds points, velocities and directions along a chain of cubic Bezier curves and draws the chain
 * as short lines. A t for the whole route goes through CurveAt, which picks the curve and the t
 * within it; LCBezier then works around the object, and the result is taken into the world. These
 * queries need at least four points. DrawSpline hands over points that are still around the
 * object, as LineRenderer takes them into the world itself.
 */
#include "adventures/ocean/lc_spline.h"

namespace quillhaven
{

namespace
{

constexpr int gIterCount = 10; // lines for each curve
constexpr float stillness = 1e-5f;

} // namespace

vec3 LCBezier::GetPoint(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t)
{
    return LCSpline::CalculateBezierPoint(p0, p1, p2, p3, glm::clamp(t, 0.f, 1.f));
}

vec3 LCBezier::GetFirstDerivative(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t)
{
    t = glm::clamp(t, 0.f, 1.f);
    const float u = 1 - t;
    return 3 * u * u * (p1 - p0) + 6 * u * t * (p2 - p1) + 3 * t * t * (p3 - p2);
}

vec3 LCSpline::CalculateBezierPoint(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t)
{
    const float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

LCSpline::Curve LCSpline::CurveAt(float t) const
{
    // Seven points make two curves: t = 0.75 gives along = 1.5, which is curve 1, from point 3, at
    // 0.5. At t = 1 the same sum would give a curve past the last, so the end is a case of its
    // own. The pointer holds only until gPoints changes.
    if (t >= 1)
        return {&gPoints[gPoints.size() - 4], 1};
    const float along = std::max(t, 0.f) * float(CurveCount());
    const int curve = int(along);
    return {&gPoints[size_t(curve) * 3], along - float(curve)};
}

vec3 LCSpline::GetPoint(float t) const
{
    const auto [p, along] = CurveAt(t);
    return object().toWorld(LCBezier::GetPoint(p[0], p[1], p[2], p[3], along));
}

vec3 LCSpline::GetVelocity(float t) const
{
    const auto [p, along] = CurveAt(t);
    // A velocity has no place, so the object's position, which toWorld adds, is taken off again.
    return object().toWorld(LCBezier::GetFirstDerivative(p[0], p[1], p[2], p[3], along)) - object().worldPosition();
}

vec3 LCSpline::GetDirection(float t) const
{
    const vec3 velocity = GetVelocity(t);
    const float speed = glm::length(velocity);
    return speed > stillness ? velocity / speed : vec3(0);
}

void LCSpline::AddCurve()
{
    // Copied, as push_back may move the points. The new curve shares this one, so three more are
    // enough, and there must be one already.
    const vec3 end = gPoints.back();
    for (int i = 1; i <= 3; ++i)
        gPoints.push_back(end + vec3(i, 0, 0));
}

void LCSpline::DrawSpline()
{
    line->positions.clear();
    for (int i = 0; i < LineCount(); ++i)
        for (int j = 1; j <= gIterCount; ++j)
        {
            const vec3* p = &gPoints[size_t(i) * 3];
            line->positions.push_back(CalculateBezierPoint(p[0], p[1], p[2], p[3], float(j) / gIterCount));
        }
}

void LCSpline::on_start()
{
    line = object().get<LineRenderer>();
    if (!line)
        line = &object().add<LineRenderer>();
    line->width = 0.05f;
    line->cornerVertices = 10;
    DrawSpline();
}

void LCSpline::on_update()
{
    if (gIsUpdate)
        DrawSpline();
}

const LayoutClasses lcSplineClass{classOf<LCSpline>};

void LCSpline::describe(Class<LCSpline> c)
{
    c.fields<&LCSpline::gPoints, &LCSpline::gTopParentTrf, &LCSpline::gIsUpdate>();
}

} // namespace quillhaven
