// The screen of the tower: a tap drops the block that slides over it. It tells of the items that were taken along,
// shows the play and takes it to its result.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace engine
{
class ScaleTween;
}

namespace quillhaven
{

class PlayBanner;
class PlayClock;
class PlayClovers;
class PlayCountdown;
class PlayScore;
class TowerMiniGame;

class UIPanelTowerMiniGame : public HVUIPanelInterface
{
public:
    enum eTowerItem
    {
        LIFE,
        TIME_PLUS,
        DOUBLE_CLOVER,
        COUNT,
    };
    enum eBlockJudge
    {
        GREAT,
        GOOD,
        NICE,
        OOPS,
    };
    enum eGameOverType
    {
        TIME_OVER,
        BOOM,
        NO_CONNECTION, // a block has missed the tower
    };

    void StartUI();
    void ExitUI();
    void AndroidBackBtnClick() override; // a play that counts is played to its end
    void SystemCloseCall() override { ExitUI(); }

    float GameTime() const { return gGameTime; }
    int Life() const { return gLife; }

    // The game tells
    void UpdateTime(float remainTime);
    void UpdateScore(int score);
    void UpdateLife();
    void ShowBlockJudge(eBlockJudge);
    void AcquireClover(vec3 place);
    void SubLifeBillBoard(vec3 place);
    void TutorialText(bool isStart);
    void SetGameOverType(eGameOverType);
    void GameOver();

    void on_create() override;
    static void describe(Class<UIPanelTowerMiniGame>);

private:
    struct sTowerItem
    {
        eMiniItem itemType = eMiniItem::NONE;
        Ref<Sprite> itemTex;
        bool isHave = false, isUse = false; // taken along; announced, and so spent

        static void describe(Class<sTowerItem>);
    };

    struct sTowerSound
    {
        int bgmNum = 0, gItemDescriptionNum = 0, gItemEffArrivedNum = 0, gGameOverNum = 0;

        static void describe(Class<sTowerSound>);
    };

    void InputPress(Object&, bool isPress);
    void TakeItems();
    void ShowLives(int lives) { gLifeLabel->text = std::to_string(lives); }
    void ItemDescription() { start(CoItemDescription()); }
    Sequence CoItemDescription(); // one after the other, and then it begins
    Sequence CoEffMove(eTowerItem);
    void ItemEffect(eTowerItem);
    Sequence CoCountdown();
    Sequence CoShowBlockJudge();
    Sequence CoGameOver();

    Ref<Sprite> gBackTex;
    Ref<Object> gInputObj, gInputBlockObj; // the second covers the first while nobody may drop a block
    Ref<PlayScore> score;
    Ref<PlayClock> clock;
    Ref<PlayClovers> clovers;
    Ref<PlayCountdown> countdown;
    Ref<PlayBanner> gItemDescription, gGameOverDes;
    Ref<Label> gLifeLabel, gNoticeScoreLabel, gTutorialLabel;
    Ref<Object> tutorialTextTrf;
    Ref<ScaleTween> noticePulse, judgeGrowth;
    Ref<Sprite> gBlockJudgeTex;
    Ref<Object> gDisplayActionObj;            // below it: what is seen for a moment
    Ref<Object> scoreTrf, cloverTrf, lifeTrf; // keep to the corners of the screen

    std::vector<sTowerItem> gTowerItemList; // by eTowerItem, as the texts; the pictures end with a clover
    std::vector<std::string> gTowerItemTexNameList;
    std::vector<int> gTowerItemDescriptionNumList;
    sTowerSound gTowerSound;
    int gCountdownNum = 5;
    double gBlockJudgeTime = 1, gItemEffMoveTime = 1, gSubLifeTime = 0.5;
    bool gIsAlwaysTuto = false;

    Ref<TowerMiniGame> gTowerGame;
    float gGameTime = 0;                             // that is left
    int gLife = 0, gLifeOffset = 0, gTimeOffset = 0; // of which items have brought so many
    int gCurrentScore = 0;
    size_t gTutorialIdx = 0;
    eGameOverType gGameOverType = TIME_OVER;
    Running gBlockJudgeCoroutine;
};

} // namespace quillhaven
