// The game of the town's brick tower: a few free games a day, and more for cash or a video. Every twentieth floor
// brings a reward, and the tower in the town grows along.
//
// ui_panel_tower_game.cpp runs the games, ui_panel_tower_game_rewards.cpp pays for the floors.
#pragma once

#include "core/next_question.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"
#include "user/records/tower_game.h"

namespace quillhaven
{

class AskTwice;
class Countdown;
class TowerGameRewardItem;
class TowerView;

class UIPanelTowerGame : public GuidedScreen
{
public:
    void UserTowerGameDataServerCallback(); // the server has told of today's tower
    void ServerViewBtnCallback();           // a video has brought another game

    void ExitBtnClick() override;
    void SystemCloseCall() override;

    void on_create() override;
    void on_shown() override { isBusy = gamePlay = nowRotationDelay = false; } // nothing goes on while it is hidden
    static void describe(Class<UIPanelTowerGame>);

private:
    enum Popup
    {
        None,
        EndPopup,
        MessagePopup,
        StartPopup,
    };
    enum FloorOverType
    {
        MayPlay,
        ReplaysUsedUp,
        TopReached,
    };

    static s_UserTowerGameData& Tower(); // the player's
    static int TopFloor() { return Tower().floorLevel * 100; }
    static int FloorsBelow() { return TopFloor() - 100; } // of lower levels
    static FloorOverType FloorOver();

    // --- Between games

    void ShowChildPopup(Popup);
    void SetStartButtons();
    void ShowMessage(int text);
    void HideMessage();
    void ResetQuestions(); // whether the player is sure
    Sequence DayEnds();
    bool TakeYesterdays();
    void ResetDay(); // the server tells of the next one as soon as nothing is under way

    bool StartBtnClick();
    void ViewBtnClick();
    void RankBtnClick();
    void GuideBtnClick();

    bool RotationBtnClick();
    Sequence UIRotationCheck();

    void Close() override;

    // --- A game

    void StartNewGame();
    void SetBlocks();
    void BeginPlay();
    Sequence PlayReadyGame();
    void TouchZoneClick();
    void TowerGameNowScore(int floorValue); // within the level
    void TowerGameEnd(bool overFloor);
    void SaveUnitFloor();

    void EndPopupViewType(bool overFloor);
    bool MayContinue() const;
    int SavedFloors() const; // with which a game goes on
    void PlayEndBtnClick();
    bool ContinuBtnClick();

    // --- Rewards, numbered from 1 over all levels

    static int SlotsReached() { return Tower().todayTopFloor / 20; }
    static bool RewardCheck() { return SlotsReached() > Tower().rewardServerIndex; } // some wait
    void ShowRewards();
    bool GetRewardBtnClick();
    void ItemDropMove(const TowerGameRewardItem&);
    void RewardItemMoveEnd();

    int nowScore = 0;
    bool isBusy = false;   // from the countdown to the end
    bool gamePlay = false; // taps count
    double lastTouch = 0;
    bool panelEndRewardCheck = true; // the player can still be reminded of rewards
    bool gIsCanReset = false;        // the day is over
    bool nowRotation = false, nowRotationDelay = false;
    std::vector<vec3> gOutPatternOriPosList;
    int64_t shownGold = 0, shownCash = 0; // while rewards fly
    Running message, followingMoney, dayEnd;
    NextQuestion newDay;

    Ref<TowerView> towerView;
    Ref<Object> touchZone;
    std::vector<Ref<Object>> groupPopup; // in the order of Popup; the first one is always there

    // What goes elsewhere when the screen is turned, and what only the upright one has
    std::vector<Ref<Object>> gOutPatternTrfList;
    std::vector<vec3> gOutPatternPotraitPosList;
    Ref<Object> gTitleObj, gGuideBtn;

    Ref<Label> topRecordLabel, scoreLabel, playReadyLabel, playOverLabel;
    Ref<Object> stageScoreObj, playReadyObj;
    Ref<Widget> gResetTimeObj; // hidden by its alpha: it goes on counting
    Ref<Countdown> gResetTimeLael;
    Ref<Button> exitBtn, rankBtn;

    Ref<AskTwice> startBtn, continuBtn;
    Ref<Label> gameStartBtnLabel, gameStartBtnGoldLabel, continuePriceLabel;
    Ref<Object> gameStartBtnGoldSprite, viewBtn;

    Ref<Label> endPopupTitleLabel, endPopupFloorLabel, endPopupTextLabel;
    Ref<TextureView> endPopupItemTexture;
    Ref<Object> completeBtn, playEndBtn;

    std::vector<Ref<TowerGameRewardItem>> rewardItemParent;
    std::vector<Ref<Object>> rewardIconParent;
    Ref<Object> getRewardBtn;
    Ref<Label> goldLabel, cashLabel;
    Ref<Object> goldIcon, cashIcon;
};

} // namespace quillhaven
