// A bench of the ticket house: it takes materials, and after a while there are tickets. One of them wants a video.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

class AskTwice;
class HVItemInfoScript;
class UIPanelMiniGameTicket;
template <class Record>
class Pending;

class MiniGameMakeTicket : public Component
{
public:
    void SetMakeTicketInfo(const s_MiniGameEventData&, int slot_index, const Ref<UIPanelMiniGameTicket>&);
    void UpdateMakeTicketState(); // from what the game knows of it
    bool IsMaking() const { return ticketState == Start; }
    void Collect(bool isPaid);

    void on_update() override;
    static void describe(Class<MiniGameMakeTicket>);

private:
    enum e_TicketState
    {
        Wait,
        Start,
        End,
    };

    struct Need
    {
        Ref<Object> place;
        Ref<TextureView> icon;
        Ref<HVItemInfoScript> tooltip;
        Ref<Label> heldLabel, needLabel;

        static void describe(Class<Need>);
    };

    void ShowNeeds();
    void ShowTime(int seconds);
    void MakeTicketStartBtnClick();
    void AskMtrlItemOK();
    Sequence CoMakeAni();
    Sequence ShowBegun(Pending<bool>);
    Sequence ShowCollected(Pending<std::optional<s_RewardItemData>>);
    void MakeTicketEndBtnClick();
    void CashBtnClick();
    void AdBtnClick();

    Ref<UIPanelMiniGameTicket> parentScript;
    int minigameIndex = 0, slot_index = 0;
    s_MiniGameTicketMakeData makeData;
    e_TicketState ticketState = Wait;
    int buyCash = 0;
    int shownSeconds = -1;
    Running fall;

    Ref<TextureView> ticketTexture;
    Ref<Label> ticketLabel, startBtnLabel, endBtnLabel, cashBtnLabel, progressLabel;
    Ref<Object> waitGroup, makeGroup, videoGroup, progressObj, startBtn, endBtn, effectBtn;
    Ref<Slider> progressBar;
    Ref<AskTwice> cashBtn;
    std::vector<Need> needs;
    std::vector<Ref<TextureView>> makingIcons;
};

} // namespace quillhaven
