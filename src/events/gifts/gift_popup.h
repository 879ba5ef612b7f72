// A row of days, each with its gift. Today's flies into the mailbox when the popup closes, and then whatever else
// greets the player may come.
#pragma once

#include <vector>

#include "data/reward_item.h"
#include "engine/time_values.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class GiftCard;

class GiftPopup : public HVUIPanelInterface
{
public:
    void on_hidden() override;

    static void describe(Class<GiftPopup>);

protected:
    virtual void HandOver(const std::vector<s_RewardItemData>&); // they are in the mailbox

    void ShowDays(const std::vector<s_RewardItemData>& days, int today, bool isGiven, Instant reset, bool byPlayer);

    std::vector<s_RewardItemData> given;
    Ref<Countdown> nextLabel;

private:
    bool greets = false; // it has opened by itself
    std::vector<Ref<GiftCard>> cards;
    Ref<Label> okLabel;
};

} // namespace quillhaven
