// Small aids for whoever builds a scene.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/input_field.h"

namespace quillhaven
{

class TestLabel : public Component // shows its object's name
{
public:
    void on_start() override;
};

// A field that takes only what a name may have: letters and digits.
class TextTestPanel : public Component
{
public:
    void InputText();

    void on_start() override;

    static void describe(Class<TextTestPanel>);

private:
    Ref<InputField> input;
    std::string inputText; // as it was last accepted
};

class NetTimeCheckScript : public Component // has nothing to tell yet
{
public:
    void on_start() override;

    static void describe(Class<NetTimeCheckScript>);

private:
    Ref<Label> NetTimeLabel, NetTimeLabel2, StatusLabel, InfoLabel;
};

} // namespace quillhaven
