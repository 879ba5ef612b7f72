#include "guild/ranks/guild_reward_rank.h"

#include "engine/text.h"
#include "ui/number_texts.h"

namespace quillhaven
{

const LayoutClasses guildRewardRankClass{classOf<GuildRewardRank>};

void GuildRewardRank::describe(Class<GuildRewardRank> c)
{
    using T = GuildRewardRank;
    c.fields<&T::DefineRank, &T::RewardCount, &T::gUpgradeObj, &T::gDowngradeObj>();
}

void GuildRewardRank::SetItem(const sGuildMissionRewardInfo& place)
{
    RewardCount->text = CountText(place.keyAmount);
    gUpgradeObj->setActive(place.grade == 1);
    gDowngradeObj->setActive(place.grade == -1);
}

void GuildKeysScreen::describe(Class<GuildKeysScreen> c)
{
    c.fields<&GuildKeysScreen::RankInfoTR>();
    c.click("exitBtn", &GuildKeysScreen::ExitBtnClick);
}

void GuildKeysScreen::ShowPlaces(const std::vector<sGuildMissionRewardInfo>& places)
{
    for (const auto& band : RankInfoTR)
    {
        const size_t first = size_t(band->DefineRank - 1);
        band->SetItem(first < places.size() ? places[first] : sGuildMissionRewardInfo());
    }
}

} // namespace quillhaven
