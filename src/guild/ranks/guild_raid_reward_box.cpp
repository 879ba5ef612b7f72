#include "guild/ranks/guild_raid_reward_box.h"

#include "engine/text.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "rewards/reward_icons.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses guildRaidRewardBoxClass{classOf<GuildRaidRewardBox>};

void GuildRaidRewardBox::describe(Class<GuildRaidRewardBox> c)
{
    using T = GuildRaidRewardBox;
    c.fields<&T::gRewardTex, &T::gRewardLabel, &T::gBoxObj, &T::gRewardObj>();
}

void GuildRaidRewardBox::SetRaidUI(UIPanelGuildRaid& raid)
{
    raidUI = Ref<UIPanelGuildRaid>(raid);
}

void GuildRaidRewardBox::Show(bool isOpen)
{
    IsOpened = isOpen;
    gBoxObj->setActive(!isOpen);
    gRewardObj->setActive(isOpen);
}

void GuildRaidRewardBox::SetRewardBox(const sGuildRaidRewardBoxData& box)
{
    BoxIdx = box.boxIdx;
    gRewardLabel->text =
        formatText("{0}X{1}", IconNameByRewardDate(box.rewardItemData, false), box.rewardItemData.reward_amount);
    IconTextureSetByRewardDate(gRewardTex, box.rewardItemData);
    Show(box.openCheck == 1);
}

void GuildRaidRewardBox::OpenBox()
{
    constexpr int lid = 32;
    HVSoundManager::Instance()->StartSound(lid);
    Show(true);
}

void GuildRaidRewardBox::on_click()
{
    raidUI->RewardBoxClick(*this);
}

} // namespace quillhaven
