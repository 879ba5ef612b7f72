#include "town/people/hv_hammer_citizen_script.h"

#include <array>
#include <cmath>

#include "engine/animation/animator.h"
#include "engine/camera.h"
#include "engine/random.h"

namespace quillhaven
{

namespace
{

constexpr int points = 10; // where to stand on a ring

int AngleOf(int side) // in degrees
{
    constexpr std::array corners{90, 0, 270, 180};
    if (side >= 1 && side <= int(corners.size()))
        return corners[size_t(side) - 1];
    return 360 / points * (side == 0 ? randomInt(0, points + 1) : side);
}

} // namespace

void HVHammerCitizenScript::SetAniTarget(const Ref<Object>& site, float distans, int angleIndex)
{
    constexpr float nearest = 1;
    EditMovePosition(angleIndex == 0 ? std::max(distans, nearest) : distans, angleIndex);
    cleaning.stop();
    Begin(site, true);
}

void HVHammerCitizenScript::EventObjCleaningAni(const Ref<Object>& found, float distans, int angleIndex,
                                                double playTime)
{
    EditMovePosition(distans, angleIndex);
    phase = 1;
    Begin(found->child(size_t(0)), false);
    restart(cleaning, Clean(playTime));
}

void HVHammerCitizenScript::Begin(const Ref<Object>& target, bool hammers)
{
    hammerTargetObj = target;
    ShowTools(hammers);
    if (const auto animator = object().get<Animator>())
        animator->setFlag("B_build", true);
    restart(work, Work());
}

Sequence HVHammerCitizenScript::Work()
{
    constexpr double repositionTime = 2;
    for (;;)
    {
        ChangePosition();
        co_await seconds(repositionTime);
    }
}

Sequence HVHammerCitizenScript::Clean(double playTime)
{
    co_await seconds(playTime);
    if (CitizenAniEnd)
        CitizenAniEnd();
    object().destroy();
}

void HVHammerCitizenScript::EditMovePosition(float distans, int angleIndex)
{
    distance = distans;
    side = angleIndex;
}

void HVHammerCitizenScript::ChangePosition()
{
    constexpr float inner = 0.8f, scaffold = 0.5f;
    if (!hammerTargetObj || side < 0 || side > points)
        return;
    const int ring = randomInt(0, phase);
    const float radius = distance * std::pow(inner, float(ring)), angle = glm::radians(float(AngleOf(side)));
    const vec3 middle = hammerTargetObj->worldPosition();
    object().setWorldPosition(middle +
                              vec3(radius * std::cos(angle), ring == 0 ? 0 : scaffold, radius * std::sin(angle)));
    TurnTo(middle);
}

// To the left or to the right, as pictures show people from the front only.
void HVHammerCitizenScript::TurnTo(vec3 place)
{
    const auto camera = cameraOfLayer(object().layer);
    if (!camera)
        return;
    const vec3 right(camera->object().worldMatrix()[0]), here = object().worldPosition();
    const vec3 ahead = here + (glm::dot(place - here, right) < 0 ? -right : right);
    const vec3 way = object().parent() ? object().parent()->toLocal(ahead) - object().position() : ahead - here;
    object().setAngles({0, glm::degrees(std::atan2(way.x, way.z)), 0});
}

void HVHammerCitizenScript::HannerBuildAniEnd()
{
    constexpr vec3 beside{1.35f, 0, 0};
    work.stop();
    ShowTools(false);
    if (const auto animator = object().get<Animator>())
        animator->setFlag("B_build", false);
    if (hammerTargetObj)
        object().setWorldPosition(hammerTargetObj->worldPosition() + beside);
    object().setWorldAngles({0, 90, 0});
}

void HVHammerCitizenScript::ShowTools(bool shown)
{
    for (const auto& thing : {ToolObj, WorkEffect})
        if (thing)
            thing->setActive(shown);
}

const LayoutClasses hammerCitizenClass{classOf<HVHammerCitizenScript>};

void HVHammerCitizenScript::describe(Class<HVHammerCitizenScript> c)
{
    using T = HVHammerCitizenScript;
    c.fields<&T::ToolObj, &T::WorkEffect>();
    c.methods<&T::HannerBuildAniEnd, &T::HannerAniEnd>();
}

} // namespace quillhaven
