// Asks the screen to show a hero's tooltip while the hero's icon is held for long.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class LongPressToolTip : public Touchable
{
public:
    using ActiveToolTip = std::function<void(Object& icon, int heroUserIndex, bool shown)>;

    ActiveToolTip ActiveTooltipCallback;

    void SetHeroUserIndex(int index) { heroUserIndex = index; } // of the player's hero; 0: none

    void on_long_press() override;
    void on_press(bool pressed) override;

private:
    void Tell(bool shown);

    int heroUserIndex = 0;
};

} // namespace quillhaven
