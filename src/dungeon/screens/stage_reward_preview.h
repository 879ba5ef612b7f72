// What the chosen heroes can win: the rank that their power reaches and, while a finger rests on it, what that brings.
#pragma once

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_UserDungeonStageData;

class StageRewardPreview : public Component
{
public:
    static constexpr int noRank = -1, tooWeak = -2; // nobody is chosen; who is will come home with nothing
    int rewardIndex = noRank;

    void Begin(int board, int slot);
    void SetRewardNRankInfo(int rank);

    void on_create() override;
    static void describe(Class<StageRewardPreview>);

private:
    struct Line
    {
        Ref<TextureView> icon;
        Ref<Label> text;

        static void describe(Class<Line> c) { c.fields<&Line::icon, &Line::text>(); }
    };
    struct Gain
    {
        s_RewardItemData reward;
        std::string text;
    };

    std::vector<Gain> GainsOf(const s_UserDungeonStageData&, int rank) const;
    void ShowBox(int rank);
    void ShowSeasonPrize(int rank);
    void ShowGains(const std::vector<Gain>&);
    void RewardBoxPressed(bool isPressed);
    Sequence CoShowRewardNRankInfo();

    int board = 0, slot = 0;
    Ref<Object> rewardObj, emptyHeroLabel, tooWeakLabel, rewardTooltipObj;
    Ref<Object> rewardBox;         // that is pressed
    Ref<Object> eventTooltipGroup; // what a season gives, by ranks
    Ref<Label> rankRateLabel, rewardTitleLabel;
    Ref<Sprite> rankBoxSprite, rewardTooltipBackground;
    std::vector<Line> lines;
    Running Co_ShowRewardNRankInfo;
};

} // namespace quillhaven
