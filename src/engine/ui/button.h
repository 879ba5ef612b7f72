// A button calls its list when it is clicked. It darkens while it is pressed, and is pale while it is disabled.
#pragma once

#include "engine/ui/calls.h"
#include "engine/ui/touch_events.h"

namespace engine
{

class Button : public Touchable
{
public:
    Calls onClick;

    void setNormalSprite(std::string); // the picture of the object's sprite; without a name it keeps the one it has

    void setEnabled(bool) override;
    void on_create() override;
    void on_hidden() override { on_press(false); }
    void on_press(bool) override;
    void on_click() override;

    static void describe(Class<Button>);

private:
    void showState();

    std::string normalSprite_, pressedSprite_;
    bool pressed_ = false;
};

} // namespace engine
