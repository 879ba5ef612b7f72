// Lists of who is ranked, and of what the ranks bring.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "events/ranks/rank_requests.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class PostRewardItem;

std::string MedalOf(int64_t rank); // a picture; from the fourth on all have the same

// A medal for the first three, a number for the others.
class RankMark : public Component
{
public:
    void Show(int64_t rank); // 0: none

    static void describe(Class<RankMark>);

private:
    Ref<Sprite> medal;
    Ref<Label> rankLabel;
};

class SeasonEventRankItem : public Component
{
public:
    void Show(const s_SeasonEventRankData&);

    static void describe(Class<SeasonEventRankItem>);

private:
    Ref<Sprite> card;
    Ref<RankMark> mark;
    Ref<TextureView> photo;
    Ref<Label> nameLabel, levelLabel, pointLabel;
};

class SeasonEventRankWarpContent : public VKScroll
{
public:
    void ShowRanking(std::vector<s_SeasonEventRankData>);

    static void describe(Class<SeasonEventRankWarpContent>);

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<s_SeasonEventRankData> ranked;
};

// From one rank to another. The last group may have no end.
struct RankPrize
{
    int first = 0, last = 0; // 0: and all others
    std::vector<s_RewardItemData> goods;

    bool IsFor(int64_t rank) const { return first <= rank && (rank <= last || last == 0); }
};
std::vector<RankPrize> PrizesOfEvent(EventType, int eventIndex);
std::vector<RankPrize> PrizesOfWorld(EventType, int eventIndex);

class RankPrizeItem : public Component
{
public:
    void Show(const RankPrize&, int64_t ownRank);

    static void describe(Class<RankPrizeItem>);

private:
    Ref<Sprite> card, medal;
    Ref<Label> ranksLabel;
    std::vector<Ref<PostRewardItem>> goods;
};

class SeasonEventRankRewardScroll : public VKScroll
{
public:
    void ShowPrizes(std::vector<RankPrize>, int64_t ownRank);

    static void describe(Class<SeasonEventRankRewardScroll>);

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<RankPrize> prizes;
    int64_t ownRank = 0;
};

} // namespace quillhaven
