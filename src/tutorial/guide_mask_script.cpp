#include "tutorial/guide_mask_script.h"

#include "engine/ui/tween.h"
#include "tutorial/guide_places.h"

namespace quillhaven
{

const LayoutClasses guideMaskClass{classOf<GuideMaskScript>};

void GuideMaskScript::describe(Class<GuideMaskScript> c)
{
    using T = GuideMaskScript;
    c.fields<&T::mask, &T::outline, &T::arrowGroup>();
}

void GuideMaskScript::StartGuideMask(const s_UiTutorialInfo& info)
{
    constexpr int litBox = 1;
    m_info = info;
    m_isEndAnimation = false;
    const vec2 size = info.type == litBox ? PairOf(info.guide_box_scale) : vec2(0);
    const vec2 centre = info.type == litBox ? CentreFrom(info.guide_spawn_position, size) : vec2(0);
    object().setActive(true);
    arrowGroup->Hide();
    for (const auto& part : {mask, outline})
    {
        part->width = int(size.x);
        part->height = int(size.y);
        part->object().setPosition(vec3(centre + OutwardFrom(centre, info.resolution), 0));
        part->object().get<Tween>()->replay();
    }
    outline->object().setActive(info.type == litBox);
    mask->object().get<Tween>()->onFinish = {[this] { EndTweenAnimation(); }};
}

void GuideMaskScript::EndTweenAnimation()
{
    m_isEndAnimation = true;
    arrowGroup->TutorialUiArrowSet(m_info, mask->object().position());
}

void GuideMaskScript::SkipGuideMask()
{
    if (m_isEndAnimation)
        return;
    mask->object().get<Tween>()->setEnabled(false);
    mask->object().setScale(vec3(1));
    EndTweenAnimation();
}

void GuideMaskScript::EndGuideMask()
{
    mask->object().get<Tween>()->onFinish.clear();
    arrowGroup->Hide();
    object().setActive(false);
}

} // namespace quillhaven
