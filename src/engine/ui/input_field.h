// One line of text that the player types. A press selects a field: it gets the keys until the next press elsewhere.
// A syllable that is still being put together counts at once.
#pragma once

#include "engine/services.h"
#include "engine/ui/calls.h"
#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"

namespace engine
{

class InputField : public Touchable
{
public:
    Ref<Label> label; // shows the value or, until the field is selected, the hint
    std::string hint;
    int characterLimit = 0; // in UTF-16 units; 0: none
    KeyboardLook keyboard;

    Calls onChange; // also when it is set by code; they may rewrite the value, which starts no further calls
    Calls onSubmit; // the return key

    const std::string& value() const { return value_; }
    void setValue(const std::string&);
    bool selected() const;
    void select(bool = true);

    void on_hidden() override { select(false); }
    void on_press(bool) override;
    void on_update() override;
    void on_late_update() override;

    static void describe(Class<InputField>);

private:
    void takeKeys();

    std::string value_;
    size_t composed_ = 0; // bytes at its end that may still change
    bool telling_ = false;
};

} // namespace engine
