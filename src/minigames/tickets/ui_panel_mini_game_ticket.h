// The house where tickets for the mini-game are made.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class Countdown;
class MiniGameMakeTicket;

class UIPanelMiniGameTicket : public GuidedScreen
{
public:
    void StartMiniGameTicket(const s_MiniGameEventData&);
    void UpdateTicketSlot();
    void StartMiniGameTicketDropAni(const Ref<Object>& from, const s_RewardItemData&);
    void ShowVideo(int slot);
    void MiniGameTicketADCallback(); // it was watched

    void ExitBtnClick() override;
    void SystemCloseCall() override { ExitPanel(); }

    static void describe(Class<UIPanelMiniGameTicket>);

private:
    void ShowTicketCount();
    void SetTicketAnimation();
    void UpdateAnimation(bool isOpening);
    void TicketsHaveLanded(const s_RewardItemData&);
    void EventEnds();
    void ExitPanel() { Close(); }

    s_MiniGameEventData miniGameEventData;
    bool ticketDropAniState = false; // some are flying
    int AdSlotIndex = 0;             // whose video runs; 0: none

    Ref<Label> titleLabel, ticketLabel;
    Ref<Countdown> timeLabel;
    Ref<TextureView> backTexture, ticketIcon;
    std::vector<Ref<MiniGameMakeTicket>> makeTicketList;
    Ref<Object> ticketFrameTr, heroTransform; // the press, and who works it
    Ref<Object> frameObj, charObj;
};

} // namespace quillhaven
