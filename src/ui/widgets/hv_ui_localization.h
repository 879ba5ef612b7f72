// A label whose text never changes: layouts give its number.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVUiLocalization : public Component
{
public:
    int textIndex = 0;

    void LabelChangeByIndex(int textIndex); // until it is shown again

    void on_shown() override { LabelChangeByIndex(textIndex); }

    static void describe(Class<HVUiLocalization>);
};

} // namespace quillhaven
