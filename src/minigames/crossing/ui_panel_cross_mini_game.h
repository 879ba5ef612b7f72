// The screen of the road to cross: a tap hops ahead, a swipe to the side. It shows the play and takes it to its result.
#pragma once

#include <array>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/crossing/cross_player_chracter.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class CrossMiniGame;
class PlayBanner;
class PlayClock;
class PlayClovers;
class PlayCountdown;
class PlayScore;

class UIPanelCrossMiniGame : public HVUIPanelInterface
{
public:
    enum eCrossItem
    {
        REBIRTH,
        TIME_UP,
        DOUBLE_CLOVER,
        COUNT,
    };

    void StartUI();
    void ExitUI();
    void AndroidBackBtnClick() override; // a play that counts is played to its end
    void SystemCloseCall() override { ExitUI(); }

    // The game tells
    void UpdateScore(int score);
    void UpdateTime(float remainTime);
    void CloverAcquire(vec3 place, bool isDouble);
    bool TutorialText(bool isStart); // the next line; false: there is none
    void SetGameOverType(eCrossDeadType deadType);
    void GameOver();
    void StartFadeIn() { start(CoRebirth()); }

    float GameTime() const { return gGameTime; }
    bool IsDoubleClover() const { return gItemArr[DOUBLE_CLOVER]; }

    void on_create() override;
    static void describe(Class<UIPanelCrossMiniGame>);

private:
    struct sResTrf // what keeps to the edges of the screen
    {
        Ref<Object> scoreTrf, timeTrf, cloverTrf, middleItemTrf, tutorialTextTrf;

        static void describe(Class<sResTrf>);
    };

    struct sCrossSound
    {
        int bgmNum = 0, gCloverNum = 0;

        static void describe(Class<sCrossSound>);
    };

    void FitToScreen();
    void TakeItems();
    void ItemDescription() { start(CoItem()); }
    void InputPress(Object&, bool press);
    float TouchX() const;

    Sequence CoItem(); // what was taken along, and then it begins
    Sequence CoItemOnce(int item);
    Sequence CoDoubleClover();
    Sequence CoCountdown();
    Sequence CoRebirth();
    Sequence Fade(float alpha);

    Ref<PlayScore> score;
    Ref<PlayClock> clock;
    Ref<PlayClovers> clovers;
    Ref<PlayCountdown> countdown;
    Ref<PlayBanner> banner;
    Ref<Sprite> gCloverTex, gRebirthTex, gFadeSprite;
    Ref<Label> gTutorialLabel;
    Ref<Object> gInputObj;
    sResTrf gResTrf;

    int gCountdownNum = 3;
    float gSideJumpCutOffset = 60;
    double gItemEffMoveTime = 1;
    bool gIsAlwaysTuto = false;
    std::vector<int> gItemLocalNumList;        // texts, by eCrossItem
    std::vector<std::string> gItemTexNameList; // the same, and then a clover
    std::vector<eMiniItem> gCrossItemList;
    sCrossSound gCrossSound;

    Ref<CrossMiniGame> gCrossGame;
    std::array<bool, COUNT> gItemArr{}; // taken along
    bool gIsRebirthUsed = false, gPressCheck = false;
    float gTouchInputPos = 0;
    float gGameTime = 30;
    int gCurrentScore = 0;
    size_t gTutorialIdx = 0;
    eCrossDeadType gCrossDeadType = eCrossDeadType::NONE;
};

} // namespace quillhaven
