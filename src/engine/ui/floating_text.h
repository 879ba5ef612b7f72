// Texts that rise from a place and fade, several at once: gains, damage, notices.
#pragma once

#include "engine/classes.h"

namespace engine
{

class FloatingText : public Component
{
public:
    // Of texts added from now on.
    int fontSize = 50;
    Color effectColor{0, 0, 0, 1};

    void add(std::string text, Color, float stay = 0); // stays for so many seconds before it rises

    void on_update() override;

    static void describe(Class<FloatingText>);

private:
    Ref<Object> texts_; // the first child, hidden while there are none: so a pool knows a free one
};

} // namespace engine
