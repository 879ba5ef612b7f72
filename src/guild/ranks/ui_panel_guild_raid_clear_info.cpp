#include "guild/ranks/ui_panel_guild_raid_clear_info.h"

#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "rewards/reward_icons.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelGuildRaidClearInfo> guildRaidClearInfoScreen{
    e_UiPanel_GuildRaidClearInfo, "UIPanelGuildRaidClearReward", {.z = -1000}};
const LayoutClasses guildRaidClearInfoItemClass{classOf<GuildRaidClearInfoItem>};

void GuildRaidClearInfoItem::describe(Class<GuildRaidClearInfoItem> c)
{
    using T = GuildRaidClearInfoItem;
    c.fields<&T::gMonsterNameLabel, &T::gClearMedalLabel, &T::gRewardLabel, &T::gRewardTex>();
}

void GuildRaidClearInfoItem::SetItem(const std::string& monster, const sGuildRaidStageServerData& stage)
{
    const s_RewardItemData first = stage.rewardDataList.empty() ? s_RewardItemData() : stage.rewardDataList.front();
    gMonsterNameLabel->text = monster;
    gClearMedalLabel->text = toText(stage.guildPoint);
    gRewardLabel->text = toText(first.reward_amount);
    IconTextureSetByRewardDate(gRewardTex, first);
}

void UIPanelGuildRaidClearInfo::describe(Class<UIPanelGuildRaidClearInfo> c)
{
    using T = UIPanelGuildRaidClearInfo;
    c.fields<&T::gClearInfoItemList>();
    c.click("gExitBtn", &T::ExitBtnClick).click("blockObj", &T::ExitBtnClick);
}

void UIPanelGuildRaidClearInfo::StartUI()
{
    const auto& stages = HVGuildManager::Instance()->gGuildRaidStageServerDataList;
    for (size_t i = 0; i < gClearInfoItemList.size(); ++i)
    {
        const int number = int(i) + 1;
        const auto stage = std::ranges::find(stages, number, &sGuildRaidStageServerData::stageNum);
        gClearInfoItemList[i]->object().setActive(stage != stages.end());
        if (stage != stages.end())
            gClearInfoItemList[i]->SetItem(gGuildRaidStageDataList.find(number).stageBossName, *stage);
    }
}

} // namespace quillhaven
