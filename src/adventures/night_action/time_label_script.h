// The time that is left of a short game: seconds and hundredths. In the last ten seconds it beats in red.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class TimeLabelScript : public Component
{
public:
    // In digits. With minutes, the pair is minutes and seconds, and never red.
    void UpdateTimeLabel(const std::string& second, const std::string& milliscond, bool isMinutes);
    void StopTimeLabel();

    static void describe(Class<TimeLabelScript>);

private:
    Sequence StartCountLabel();
    void Rest();

    Ref<Label> secondLabel, centerLabel, millisecondLabel;
    Running beating;
};

} // namespace quillhaven
