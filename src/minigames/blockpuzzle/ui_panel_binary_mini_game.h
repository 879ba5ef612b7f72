// A play of hay bales: the board, the time, the score and the missions around it, and what the player took along.
#pragma once

#include <map>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class BinaryMiniGame;
class PlayBanner;
class PlayClock;
class PlayClovers;
class PlayScore;

// Bales of one kind that are to be cleared, and how many.
class BinaryMissionView : public Component
{
public:
    int missionBlockIndex = -1;

    void Show(int kind, int amount);
    void ShowLeft(int amount);
    bool IsDone() const { return done->activeSelf(); }

    static void describe(Class<BinaryMissionView>);

private:
    Ref<Sprite> icon;
    Ref<Label> missionAmount;
    Ref<Object> done;
};

class BinaryItemButton : public Component
{
public:
    eMiniItem itemType = eMiniItem::NONE;
    bool isHave = false, isUse = false; // chosen for this play, and spent in it

    void Show(const std::string& picture, bool isChosen);
    void ShowArmed(bool on) { highlight->setActive(on); }
    void Spend();

    static void describe(Class<BinaryItemButton>);

private:
    void ItemClick();
    void ShowReady(bool);

    std::string name;
    Ref<Sprite> itemTex;
    Ref<Label> itemCountLabel;
    Ref<Button> itemBtn;
    Ref<ScaleTween> pulse;
    Ref<Object> highlight;
};

class UIPanelBinaryMiniGame : public HVUIPanelInterface
{
public:
    enum eBinaryGameOverType
    {
        BLOCK_FULL,
        TIME_OVER,
    };

    float gGameTime = 0;

    void StartUI();
    void ShowMissions(const std::map<int, int>& amountByKind, int bonus);

    void UpdateScore(int points);
    void UpdateTime(float seconds);
    void UpdateMission(int kind, int left);
    void AddClover(vec3 worldPlace);
    void ItemClick(BinaryItemButton&);
    void ItemUseComplete(eMiniItem);
    void TutorialText(bool start);

    void SetGameOverType(eBinaryGameOverType);
    void GameOver();
    void ExitUI();
    void AndroidBackBtnClick() override; // a play that counts is played to its end
    void SystemCloseCall() override { ExitUI(); }

    static void describe(Class<UIPanelBinaryMiniGame>);

private:
    void PrepareItems();
    Sequence Announce();
    void StartGame();
    Sequence GameOverAfter();

    Ref<BinaryMiniGame> gBinaryGame;
    Ref<Object> gBlockObj; // over the board while nobody may touch it
    Ref<PlayClock> clock;
    Ref<PlayScore> score;
    Ref<PlayClovers> clovers;
    Ref<PlayBanner> banner, missionBanner;

    std::vector<Ref<BinaryMissionView>> gMissionList, gMissionDesList; // beside the board, and as they are announced
    Ref<Object> missionBoard;
    Ref<Label> bonusLabel;
    int gMissionScore = 0; // for all of them

    std::vector<Ref<BinaryItemButton>> gBinaryItemList;
    Ref<Object> gMapHighlightObj; // an item waits for a tap on the board
    int secondsMore = 0;          // that an item has brought

    Ref<Object> gTutorialTextTrf, gTutorialFingerTrf;
    Ref<Label> gTutorialTextLabel;
    size_t gTutorialIdx = 0;

    int gCurrentScore = 0;
    eBinaryGameOverType gGameOverType = BLOCK_FULL;
};

} // namespace quillhaven
