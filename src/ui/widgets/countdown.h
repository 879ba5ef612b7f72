// A label that counts down to a moment of the game's clock. It is written only when its second changes.
//
//     timeLabel->CountTo(sale.end, IntSecondToTimeStringForLab); // on the label: "Countdown": {}
//     timeLabel->onEnd = {callOf(this, &Sale::ExitBtnClick)};
#pragma once

#include "core/game.h"
#include "engine/time_values.h"
#include "engine/ui/calls.h"
#include "engine/ui/label.h"
#include "ui/time_texts.h"

namespace quillhaven
{

class Countdown : public Component
{
public:
    using Form = std::string (*)(int seconds);

    Calls onEnd; // once for each moment, also for one that has passed already

    void CountTo(Instant, Form = IntSecondToTimeString);

    void on_update() override;

private:
    Duration Left() const;
    void Write(Duration left);

    Instant end;
    Form form = nullptr; // none: there is nothing to count
    int64_t written = 0; // seconds
};

} // namespace quillhaven
