#include "tutorial/guide_parts.h"

#include "core/game_res_manager.h"
#include "tutorial/guide_places.h"

namespace quillhaven
{

namespace
{

void PutAt(const Widget& widget, vec2 centre)
{
    widget.object().setPosition(vec3(centre, 0));
}

} // namespace

void PlaceGuideArrow(Sprite& arrow, const s_UiTutorialInfo& info)
{
    const vec2 size = PairOf(info.guide_arrow_scale);
    const bool lies = info.guide_arrow_rotate % 2 == 0;
    arrow.spriteName = info.guide_arrow_name;
    arrow.width = int(size.x);
    arrow.height = int(size.y);
    PutAt(arrow, CentreFrom(info.guide_arrow_position, lies ? vec2(size.y, size.x) : size));
    arrow.object().setAngles({0, 0, 90 - 90 * info.guide_arrow_rotate});
    arrow.object().setScale({1, info.guide_arrow_type == 1 ? 1 : -1, 1});
}

void PlaceGuideText(Label& text, const s_UiTutorialInfo& info)
{
    constexpr Pivot sides[] = {Pivot::Left, Pivot::Center, Pivot::Right};
    const bool hasSize = info.text_size.size() >= 2;
    text.setPivot(Pivot::Center);
    text.overflow = hasSize ? Overflow::Shrink : Overflow::Grow;
    if (hasSize)
    {
        text.width = info.text_size[0];
        text.height = info.text_size[1];
    }
    text.text = info.text;
    text.spacingY = info.spacingY;
    const vec2 spacing{0, (info.spacingY + 1) / 2};
    PutAt(text, CentreFrom(info.text_postition, text.size()) - spacing);
    if (info.text_allign_type >= 1 && info.text_allign_type <= int(std::size(sides)))
        text.setPivot(sides[info.text_allign_type - 1]);
}

void PlaceGuideImage(TextureView& image, const s_UiTutorialInfo& info)
{
    image.texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, info.image);
    image.makeNaturalSize();
    if (info.guide_box_scale.size() == 2)
    {
        image.width = info.guide_box_scale[0];
        image.height = info.guide_box_scale[1];
    }
    PutAt(image, CentreFrom(info.image_position, image.size()));
}

} // namespace quillhaven
