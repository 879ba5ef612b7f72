// A few words beside what is held. One bubble serves all goods of a screen.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class GoodsTooltip : public Component
{
public:
    void SetToolTip(const Object& held, const std::string& title, const std::string& text);

    static void describe(Class<GoodsTooltip>);

private:
    vec3 side{-1, 0, 0}; // of what is held
    Ref<Sprite> tooltipBG;
    Ref<Object> tooltipArrow;
    Ref<Label> tooltipTitle, tooltipDesc;
};

class TooltipOnPress : public Touchable
{
public:
    void SetTooltipOnPress(const std::string& title, const std::string& text = {});

    void on_press(bool) override;
    void on_hidden() override { Hide(); }

    static void describe(Class<TooltipOnPress>);

private:
    void Hide();

    bool clicks = false; // as it comes and goes
    std::string title, desc;
    Ref<GoodsTooltip> shown;
};

} // namespace quillhaven
