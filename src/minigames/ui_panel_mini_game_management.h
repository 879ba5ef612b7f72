// The hub of the mini-game: what it is about, what there is to win, and what the player takes along into a play.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class Countdown;
class MiniGameUseItemPrefab;
class StepPrizeBoard;

class UIPanelMiniGameManagement : public GuidedScreen
{
public:
    void StartMiniGameManagement();
    void GiveWay(bool toPlay); // it can't be seen while a game is played
    void Refresh();            // after a play
    void ExitPanel();

    void GameItemReset(); // nothing is taken along
    void UpdateItemList();
    void UpdateCloverLabel();
    void UpdateTicketLabel();
    void UpdateProgressBar();
    void SetCharModelActive(bool);
    void StartMinigameTicketDropAni(const s_RewardItemData&); // bought tickets fly in

    void OpenStore();

    void ExitBtnClick() override;
    void SystemCloseCall() override { ExitPanel(); }
    void on_hidden() override;

    static void describe(Class<UIPanelMiniGameManagement>);

private:
    void ShowItems();
    void MakeAvatar();
    void DropCurveSingleEnd(const s_RewardItemData&);
    void EventEnds();

    bool EnterBtnClick(); // false: the player is held back
    void OfferTickets();
    void UpgradeBtnClick();
    void RankBtnClick();
    void RewardBtnClick();
    void TicketBtnClick();
    void GuideBtnClick();

    s_MiniGameEventData miniGameEventData;
    std::vector<Ref<MiniGameUseItemPrefab>> itemPrefabList;
    Ref<Object> customChar; // the player
    bool playTicketDropAniState = false, gIsEnterBtnClicked = false;

    Ref<TextureView> backTexture, ticketIcon;
    Ref<Label> titleLabel, cloverLabel, ticketLabel;
    Ref<Countdown> timeLabel;
    Ref<Object> enterBtn, charPos, cloverGroup, itemGroup;
    Ref<StepPrizeBoard> prizes;
};

} // namespace quillhaven
