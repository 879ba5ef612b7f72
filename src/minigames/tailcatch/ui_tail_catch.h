// Follow the leader: the time, the score and what the player took along around the field.
#pragma once

#include <array>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "minigames/tail_catch_tables.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PlayBanner;
class PlayClock;
class PlayClovers;
class PlayCountdown;
class PlayScore;
class TailCatch;

class UITailCatch : public HVUIPanelInterface
{
public:
    enum eTailCatchItem
    {
        TAILCUT,
        TIME_UP,
        DOUBLE_CLOVER,
        COUNT,
    };

    void StartUI();
    float GameTime() const { return gGameTime; }
    bool IsDoubleClover() const { return gItemArr[DOUBLE_CLOVER]; }

    // Who and what comes at this rank
    std::vector<s_TailCatchObjData> tailCatchObjDataList;
    std::vector<s_TailCatchCrtData> tailCatchCharDataList;
    int cloverPercentage = 0;
    float charRankSpeed = 0; // cells a second
    using Ranks = std::vector<s_TailCatchRankData>;
    int CountOfWave(Ranks s_TailCatchData::*) const;

    void UpdateTime(float remainTime);
    void PointDrop(vec3 worldPlace);
    void CloverDrop(vec3 worldPlace);
    void TutorialText(bool isStart, bool tailAdd);
    void EndTutorial();

    void GameOver();
    void EndGameExitUI();
    void AndroidBackBtnClick() override; // a play that counts is played to its end
    void SystemCloseCall() override { EndGameExitUI(); }

    static void describe(Class<UITailCatch>);

private:
    void GetTailCatchObjDataByRank();
    s_TailCatchRankData OfRank(Ranks s_TailCatchData::*) const;
    void PrepareItems();
    void ItemDescription();
    Sequence CoCountdown();
    Sequence FlyPoint(vec3 from);
    void TailCutItemUse();

    Ref<TailCatch> tcGame;
    Ref<PlayClock> clock;
    Ref<PlayScore> score;
    Ref<PlayClovers> clovers;
    Ref<PlayBanner> banner;
    Ref<PlayCountdown> countdown;
    Ref<Sprite> cloverIcon;
    Ref<Object> tailCutBtn, charArrow;
    Ref<Object> pointIconTr; // points fly here
    Ref<Object> tutorialTextTrf;
    Ref<Label> gTutorialLabel;
    std::vector<int> tutorialIdxList; // texts
    size_t gTutorialIdx = 0;

    std::array<bool, COUNT> gItemArr{}; // taken along
    int tailRank = 1;
    float gGameTime = 0;
    int gCurrentScore = 0, gLabelScoreCount = 0; // earned, and shown
};

} // namespace quillhaven
