#include "tutorial/tutorial_ui_arrow.h"

#include "core/game_res_manager.h"
#include "engine/ui/tween.h"
#include "tutorial/guide_places.h"

namespace quillhaven
{

namespace
{

void PutAt(const Widget& widget, vec2 centre)
{
    widget.object().setPosition(vec3(centre, 0));
}

template <class Motion>
void Appear(const Widget& widget)
{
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
    const vec2 size = PairOf(info.guide_arrow_scale);
    const bool lies = info.guide_arrow_rotate % 2 == 0;
    arrow->spriteName = info.guide_arrow_name;
    arrow->width = int(size.x);
    arrow->height = int(size.y);
    PutAt(*arrow, CentreFrom(info.guide_arrow_position, lies ? vec2(size.y, size.x) : size) + outward);
    arrow->object().setAngles({0, 0, 90 - 90 * info.guide_arrow_rotate});
    arrow->object().setScale({1, info.guide_arrow_type == 1 ? 1 : -1, 1});
    Appear<AlphaTween>(*arrow);
    return true;
}

void TutorialUiArrow::SetText(vec2 outward)
{
    constexpr Pivot sides[] = {Pivot::Left, Pivot::Center, Pivot::Right};
    const bool hasSize = info.text_size.size() >= 2;
    text->setPivot(Pivot::Center);
    text->overflow = hasSize ? Overflow::Shrink : Overflow::Grow;
    if (hasSize)
    {
        text->width = info.text_size[0];
        text->height = info.text_size[1];
    }
    text->text = info.text;
    text->spacingY = info.spacingY;
    const vec2 spacing{0, (info.spacingY + 1) / 2};
    PutAt(*text, CentreFrom(info.text_postition, text->size()) - spacing + outward);
    if (info.text_allign_type >= 1 && info.text_allign_type <= int(std::size(sides)))
        text->setPivot(sides[info.text_allign_type - 1]);
    Appear<ScaleTween>(*text);
}

void TutorialUiArrow::SetImage(vec2 outward)
{
    image->texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, info.image);
    image->makeNaturalSize();
    if (info.guide_box_scale.size() == 2)
    {
        image->width = info.guide_box_scale[0];
        image->height = info.guide_box_scale[1];
    }
    PutAt(*image, CentreFrom(info.image_position, image->size()) + outward);
    Appear<ScaleTween>(*image);
}

} // namespace quillhaven
