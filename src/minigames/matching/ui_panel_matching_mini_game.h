// A play with pairs of cards: the time, the score and what the player took along around the board.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "minigames/mini_games.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class MatchingCard;
class MatchingMiniGame;
class PlayBanner;
class PlayClock;
class PlayClovers;
class PlayScore;

class MatchingItemButton : public Component
{
public:
    eMiniItem itemType = eMiniItem::NONE;
    bool isUse = false; // spent

    void Show(bool isReady);
    bool IsReady() const { return count->activeSelf(); }

    static void describe(Class<MatchingItemButton>);

private:
    void ItemClick();

    std::string picture;
    Ref<Sprite> itemTex;
    Ref<Object> itemBtn, count;
    Ref<ScaleTween> pulse;
};

class UIPanelMatchingMiniGame : public HVUIPanelInterface
{
public:
    enum eMatchingGameOverType
    {
        GAME_CLEAR,
        TIME_OVER,
    };

    void StartUI();
    float GameTime() const { return gGameTime; }
    bool IsCheat() const { return isCheat; }

    // What happens on the board
    void UpdateTime(float remainTime);
    void UpdateScore(int points);
    void AddClover(vec3 worldPlace);
    void AddTimeItem(vec3 worldPlace, float remainTime);
    void AddMatchEff(vec3 one, vec3 other);
    void AddItemEff(vec3 one, vec3 other);
    void ItemClick(MatchingItemButton&);

    void SetGameOverType(eMatchingGameOverType);
    void GameOver();
    void ExitUI();
    void AndroidBackBtnClick() override; // a play that counts is played to its end
    void SystemCloseCall() override { ExitUI(); }

    static void describe(Class<UIPanelMatchingMiniGame>);

private:
    void CheatBtnClick();
    void PrepareItems();
    void SetItemComplete();
    Sequence Announce();
    void StartGame();
    Sequence CoTutoFinger();
    void PointAt(const Ref<MatchingCard>&, int text);
    void EndTutorial();
    Sequence CoEffMove(vec3 from);
    Sequence GameOverAfter();

    Ref<MatchingMiniGame> gMatchingGame;
    Ref<Sprite> gBackStage, gPointIcon;
    Ref<Object> gBlockObj; // over the board while nobody may touch it
    Ref<PlayClock> clock;
    Ref<PlayScore> score;
    Ref<PlayClovers> clovers;
    Ref<PlayBanner> banner;
    Ref<Object> gTimePlusGroup; // a pair has brought time
    Ref<Label> gTimePlusLabel;
    std::vector<Ref<MatchingItemButton>> gMatchingItemList;

    Ref<Object> gTutorialTextTrf, gTutorialFingerTrf;
    Ref<Label> gTutorialTextLabel;
    Running lesson;

    Ref<Object> cheatBtn;
    bool isCheat = false; // a developer sees what lies face down
    float gGameTime = 0, gFullGameTime = 0;
    int secondsMore = 0; // that an item has brought
    int gCurrentScore = 0;
    eMatchingGameOverType gGameOverType = TIME_OVER;
};

} // namespace quillhaven
