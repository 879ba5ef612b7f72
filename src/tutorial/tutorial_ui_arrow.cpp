#include "tutorial/tutorial_ui_arrow.h"

#include "engine/ui/tween.h"
#include "tutorial/guide_parts.h"
#include "tutorial/guide_places.h"

namespace quillhaven
{

namespace
{

template <class Motion>
void Appear(const Widget& widget, vec2 outward)
{
    widget.object().setPosition(widget.object().position() + vec3(outward, 0));
    widget.object().setActive(true);
    widget.object().get<Motion>()->replay();
}

} // namespace

const LayoutClasses tutorialUiArrowClass{classOf<TutorialUiArrow>};

void TutorialUiArrow::describe(Class<TutorialUiArrow> c)
{
    using T = TutorialUiArrow;
    c.fields<&T::arrow, &T::text, &T::image>();
}

void TutorialUiArrow::Hide()
{
    for (const Ref<Object>& part : object().children())
        part->setActive(false);
}

void TutorialUiArrow::TutorialUiArrowSet(const s_UiTutorialInfo& _info, vec2 maskPosition)
{
    info = _info;
    Hide();
    const vec2 reference = info.type == Box    ? maskPosition
                           : info.type == Text ? PairOf(info.text_postition)
                                               : PairOf(info.image_position);
    const vec2 outward = OutwardFrom(reference, info.resolution);
    const auto tell = [this, outward] {
        SetText(outward);
        SetImage(outward);
    };
    const auto fade = arrow->object().get<AlphaTween>();
    fade->onFinish.clear();
    const bool hasArrow = SetArrow(outward);
    if (info.type == Box || info.type == Text)
        SetText(outward);
    else if (info.type == ArrowThenPicture && hasArrow)
        fade->onFinish = {tell};
    else if (info.type == ArrowThenPicture || info.type == Picture)
        tell();
}

bool TutorialUiArrow::SetArrow(vec2 outward)
{
    if (info.type == Picture || info.type == Text || info.guide_arrow_kind == 0)
        return false;
    PlaceGuideArrow(*arrow, info);
    Appear<AlphaTween>(*arrow, outward);
    return true;
}

void TutorialUiArrow::SetText(vec2 outward)
{
    PlaceGuideText(*text, info);
    Appear<ScaleTween>(*text, outward);
}

void TutorialUiArrow::SetImage(vec2 outward)
{
    PlaceGuideImage(*image, info);
    Appear<ScaleTween>(*image, outward);
}

} // namespace quillhaven
