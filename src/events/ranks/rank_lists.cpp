#include "events/ranks/rank_lists.h"

#include <algorithm>

#include "events/season/season_event_tables.h"
#include "minigames/mini_game_event_tables.h"
#include "social/friends/profile_pictures.h"
#include "social/mail/post_reward_item.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr auto plainCard = "friend_card", ownCard = "rank_own";

std::string RanksOf(const RankPrize& prize)
{
    constexpr int one = 67010, several = 67011, others = 67012;
    if (prize.last == 0)
        return Text(others, prize.first);
    return prize.first == prize.last ? Text(one, prize.first) : Text(several, prize.first, prize.last);
}

std::vector<RankPrize> PrizesIn(const RankGroups& groups)
{
    std::vector<RankPrize> prizes;
    for (const s_SeasonEventRankRewardData& group : groups)
    {
        if (!prizes.empty())
            prizes.back().last = group.minRank - 1;
        prizes.push_back({.first = group.minRank, .goods = group.rewardList});
    }
    return prizes;
}

} // namespace

std::string MedalOf(int64_t rank)
{
    return "rank_medal_" + std::to_string(std::clamp<int64_t>(rank, 1, 4));
}

const LayoutClasses rankListClasses{classOf<RankMark>, classOf<SeasonEventRankItem>, classOf<RankPrizeItem>,
                                    classOf<SeasonEventRankWarpContent>, classOf<SeasonEventRankRewardScroll>};

void RankMark::describe(Class<RankMark> c)
{
    c.fields<&RankMark::medal, &RankMark::rankLabel>();
}

void RankMark::Show(int64_t rank)
{
    const bool isMedal = 1 <= rank && rank <= 3;
    medal->object().setActive(isMedal);
    medal->spriteName = MedalOf(rank);
    rankLabel->text = isMedal ? "" : rank == 0 ? "–" : std::to_string(rank);
}

// --- Who is ranked

void SeasonEventRankItem::describe(Class<SeasonEventRankItem> c)
{
    using T = SeasonEventRankItem;
    c.fields<&T::card, &T::mark, &T::photo, &T::nameLabel, &T::levelLabel, &T::pointLabel>();
}

void SeasonEventRankItem::Show(const s_SeasonEventRankData& one)
{
    const auto user = UserDataManager::Instance();
    const bool isOwn = one.user_id == user->UserGuid();
    card->spriteName = isOwn ? ownCard : plainCard;
    mark->Show(one.rank);
    photo->texture = isOwn ? GetProfileTexture(user->ProfileIndex(), one.user_id) : FaceOf(one.user_id);
    nameLabel->text = one.nickName;
    levelLabel->text = "LV." + toText(one.level) + (one.guildName.empty() ? "" : "  " + one.guildName);
    pointLabel->text = toText(one.rankPoint);
}

void SeasonEventRankWarpContent::describe(Class<SeasonEventRankWarpContent> c)
{
    c.base<VKScroll>();
}

void SeasonEventRankWarpContent::ShowRanking(std::vector<s_SeasonEventRankData> all)
{
    ranked = std::move(all);
    ShowRows(int(ranked.size()));
}

void SeasonEventRankWarpContent::itemCustom(Object& row, int realIndex)
{
    if (const auto place = size_t(-realIndex); place < ranked.size())
        row.get<SeasonEventRankItem>()->Show(ranked[place]);
}

// --- What the ranks bring

std::vector<RankPrize> PrizesOfEvent(EventType type, int eventIndex)
{
    return PrizesIn(type == EventType::MiniGame ? miniGameEventData.find(eventIndex).rankRewardList
                                                : seasonEventData.find(eventIndex).rankRewardDataList);
}

std::vector<RankPrize> PrizesOfWorld(EventType type, int eventIndex)
{
    std::vector<RankPrize> prizes;
    for (const s_SeasonEventGlobalRankRewardInfo& group : GetGlobalRankRewardData(type, eventIndex).rankRewardList)
        prizes.push_back({group.minRank, group.maxRank, group.rewardItemList});
    return prizes;
}

void RankPrizeItem::describe(Class<RankPrizeItem> c)
{
    c.fields<&RankPrizeItem::card, &RankPrizeItem::medal, &RankPrizeItem::ranksLabel>();
    c.field<&RankPrizeItem::goods>("goods", 3);
}

void RankPrizeItem::Show(const RankPrize& prize, int64_t ownRank)
{
    card->spriteName = ownRank != 0 && prize.IsFor(ownRank) ? ownCard : plainCard;
    medal->spriteName = MedalOf(prize.first);
    ranksLabel->text = RanksOf(prize);
    ShowGoods(goods, prize.goods);
}

void SeasonEventRankRewardScroll::describe(Class<SeasonEventRankRewardScroll> c)
{
    c.base<VKScroll>();
}

void SeasonEventRankRewardScroll::ShowPrizes(std::vector<RankPrize> all, int64_t rank)
{
    prizes = std::move(all);
    ownRank = rank;
    ShowRows(int(prizes.size()));
}

void SeasonEventRankRewardScroll::itemCustom(Object& row, int realIndex)
{
    if (const auto place = size_t(-realIndex); place < prizes.size())
        row.get<RankPrizeItem>()->Show(prizes[place], ownRank);
}

} // namespace quillhaven
