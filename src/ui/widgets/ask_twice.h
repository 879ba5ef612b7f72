// A button that asks before it pays: the first press shows `confirm` in the place of `contents`, the second one counts.
//
//     void Stall::BuyBtnClick()
//     {
//         if (buyBtn->Press())
//             DBSend_BuyTicket();
//     }
//
//     {"name": "buyBtn", "AskTwice": {}, "template": "Prefabs/Q_UI_Prefabs/ButtonGreen",
//      "children": [{"name": "contents", "children": […]}, {"template": "Prefabs/Q_UI_Prefabs/Confirm"}]}
//
// Labels in `contents` are the screen's own.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class AskTwice : public Component
{
public:
    bool Press();   // whether it counts
    void Ask(bool); // as if it had been pressed once, or not at all
    bool Asks() const;
};

} // namespace quillhaven
