// A switch that is on or off: a check mark, or one of the tabs of a screen.
#pragma once

#include "engine/ui/calls.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/widget.h"

namespace engine
{

class Toggle : public Touchable
{
public:
    int group = 0;            // of those with the same number on a screen only one is on; 0: it stands alone
    Ref<Widget> activeSprite; // seen only while it is on
    Calls onChange;           // also when it is set by code

    bool value() const { return value_; }
    void setValue(bool); // in a group, the one that is on goes off only when another one goes on

    void on_create() override;
    void on_click() override;

    static void describe(Class<Toggle>);

private:
    void change(bool);
    void showValue();

    bool value_ = false;
};

} // namespace engine
