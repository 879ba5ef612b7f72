// The town's wheel of fortune: a free turn a day, one for a video, and more for cash or for stars that it has given.
#pragma once

#include "core/next_question.h"
#include "data/reward_item.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "events/gifts/roulette_requests.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class AskTwice;
class Countdown;
class GiftCard;

class UIPanelRoulette : public GuidedScreen
{
public:
    void StartUIPanelRoulette();
    void ServerViewMoreCallback(); // a video has brought another turn

    void ShowWheel(); // as the server has told of it

    static void describe(Class<UIPanelRoulette>);

private:
    void Close() override;
    void SpinBtnClick();
    void VideoBtnClick();
    void CashBtnClick();
    void StarBtnClick();
    Sequence TakeTurn(PendingAnswer gained);
    Sequence Spin(RouletteTurn);
    Sequence AskForNextDay();

    Running turning, nextDay;
    NextQuestion newDay;

    Ref<Object> wheel, spinBtn, paidTurns;
    std::vector<Ref<GiftCard>> slots; // clockwise, from the top
    Ref<Button> videoBtn, starBtn;
    Ref<AskTwice> cashBtn;
    Ref<Label> cashLabel, starPriceLabel, starLabel, potLabel;
    Ref<Countdown> nextLabel; // until the next free turn
    s_RewardItemData prize;   // what the wheel gives, while it turns
};

// What it has given. The player has it already.
class UIPanelRouletteReward : public HVUIPanelInterface
{
public:
    void StartRouletteReward(const s_RewardItemData&);
    void ExitBtnClick() override;

    static void describe(Class<UIPanelRouletteReward>);

private:
    s_RewardItemData reward;
    Ref<GiftCard> item;
    Ref<Label> nameLabel;
};

} // namespace quillhaven
