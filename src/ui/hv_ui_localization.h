// A label of a layout that is read in the player's language.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVUiLocalization : public Component
{
public:
    int textIndex = 0; // in the table of texts

    void LabelChangeByIndex(int index); // until it is shown again

    void on_shown() override { LabelChangeByIndex(textIndex); }

    static void describe(Class<HVUiLocalization>);
};

} // namespace quillhaven
