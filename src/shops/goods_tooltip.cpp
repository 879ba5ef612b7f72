#include "shops/goods_tooltip.h"

#include <algorithm>

#include "engine/layout.h"
#include "ui/sound_manager.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

const LayoutClasses goodsTooltipClasses{classOf<GoodsTooltip>, classOf<TooltipOnPress>};

void GoodsTooltip::describe(Class<GoodsTooltip> c)
{
    using T = GoodsTooltip;
    c.fields<&T::side, &T::tooltipBG, &T::tooltipArrow, &T::tooltipTitle, &T::tooltipDesc>();
}

void GoodsTooltip::SetToolTip(const Object& held, const std::string& title, const std::string& text)
{
    constexpr float margin = 30, toArrow = 9, toGoods = 74, least = 230;
    tooltipTitle->text = title;
    tooltipDesc->text = text;
    const vec2 name = tooltipTitle->printedSize(), more = text.empty() ? vec2(0) : tooltipDesc->printedSize();
    const vec2 half = vec2(std::max({least, name.x + 2 * margin, more.x + 2 * margin}), name.y + more.y + margin) / 2.f;
    tooltipBG->width = int(half.x * 2);
    tooltipBG->height = int(half.y * 2);
    tooltipTitle->object().setPosition({0, more.y / 2, 0});
    tooltipDesc->object().setPosition({0, -name.y / 2, 0});
    tooltipArrow->setPosition(-side * vec3(half + toArrow, 0));
    object().setWorldPosition(held.worldPosition());
    object().setPosition(object().position() + side * vec3(half + toGoods, 0));
    object().setActive(true);
}

void TooltipOnPress::SetTooltipOnPress(const std::string& name, const std::string& text)
{
    title = name;
    desc = text;
}

void TooltipOnPress::describe(Class<TooltipOnPress> c)
{
    c.field<&TooltipOnPress::clicks>();
}

void TooltipOnPress::Hide()
{
    if (shown)
        shown->object().setActive(false);
    shown = nullptr;
}

void TooltipOnPress::on_press(bool pressed)
{
    if (clicks)
        PlayClick();
    Hide();
    const auto screen = object().getAbove<HVUIPanelInterface>();
    if (!pressed || !screen)
        return;
    const auto bubbles = screen->object().getBelow<GoodsTooltip>(true);
    if (bubbles.empty())
        return;
    shown = bubbles.front();
    shown->SetToolTip(object(), title, desc);
}

} // namespace quillhaven
