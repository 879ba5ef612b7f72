#include "guild/raid/raid_map.h"

#include "engine/text.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/raid_party.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "heroes/hero_tables.h"
#include "ui/localization_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses raidMapClasses{classOf<RaidMapStageInfo>, classOf<RaidMapStageItem>, classOf<RaidMapStageTop3>};

std::string RaidQualification(int stage)
{
    constexpr int gradeOrHigher = 1673;
    return GetHeroJobNameByJobIndex(gGuildRaidStageDataList.find(stage).stageClass) + "\n" +
           Text(gradeOrHigher, LowestRaidGrade(stage));
}

// --- A stage

void RaidMapStageItem::describe(Class<RaidMapStageItem> c)
{
    using T = RaidMapStageItem;
    c.fields<&T::gStageNameLabel, &T::gClassQualificationLabel, &T::gStagePointLabel, &T::gStageHPLabel,
             &T::gStageBossSprite, &T::gPointGroupObj, &T::gTimeGroupObj, &T::gStageOpenRemainTimeLabel, &T::gSelectObj,
             &T::gLockGuildObj>();
    c.click("gItemBtn", &T::ItemBtnClick);
}

void RaidMapStageItem::on_create()
{
    gStageOpenRemainTimeLabel->onEnd = {callOf(this, &RaidMapStageItem::OpenStage)};
}

void RaidMapStageItem::SetItem(int stage)
{
    StageNum = stage;
    gisOpened = false;
    const sGuildRaidStageData& row = gGuildRaidStageDataList.find(stage);
    const sGuildRaidStageServerData& state = HVGuildManager::Instance()->GetRaidStageServerData(stage);
    gStageNameLabel->text = row.stageBossName;
    gStageBossSprite->spriteName = row.bossTexName;
    gClassQualificationLabel->text = RaidQualification(stage);
    gStagePointLabel->text = toText(state.guildPoint);
    SelectObjCheck(false);
    ShowState();
    gStageOpenRemainTimeLabel->CountTo(state.isFirstOpen ? state.firstOpenTime : state.nextOpenTime);
}

void RaidMapStageItem::ShowState()
{
    const auto guild = HVGuildManager::Instance();
    const sGuildRaidStageServerData& state = guild->GetRaidStageServerData(StageNum);
    const bool isFallen = state.clearData.myClearCheck != 0;
    gStageHPLabel->text = toText(state.maxHP);
    gPointGroupObj->setActive(gisOpened);
    gTimeGroupObj->setActive(!gisOpened);
    gLockGuildObj->object().setActive(isFallen);
    gLockGuildObj->spriteName = GuildMarkSprite(guild->userGuildData.guildMark);
    gStageBossSprite->color = gisOpened ? Color{1, 1, 1} : Color{0.45f, 0.42f, 0.5f};
}

void RaidMapStageItem::OpenStage()
{
    gisOpened = true;
    HVGuildManager::Instance()->RaiseMonster(StageNum);
    ShowState();
}

void RaidMapStageItem::SelectObjCheck(bool isSelected)
{
    gSelectObj->setActive(isSelected);
}

void RaidMapStageItem::ItemBtnClick()
{
    if (gisOpened && !gSelectObj->activeSelf())
        object().getAbove<UIPanelGuildRaid>()->SelectStage(*this);
}

// --- Who has hit hardest

void RaidMapStageTop3::describe(Class<RaidMapStageTop3> c)
{
    using T = RaidMapStageTop3;
    c.fields<&T::gGuildMarkSprite, &T::gGuildNameLabel, &T::gGuildPointLabel>();
}

void RaidMapStageTop3::SetItem(const sGuildRaidMapTop3Data& member)
{
    object().setActive(true);
    gGuildMarkSprite->spriteName = GuildMarkSprite(HVGuildManager::Instance()->userGuildData.guildMark);
    gGuildNameLabel->text = member.memberName;
    gGuildPointLabel->text = toText(member.attackPoint);
}

// --- The chosen stage

void RaidMapStageInfo::describe(Class<RaidMapStageInfo> c)
{
    using T = RaidMapStageInfo;
    c.fields<&T::gMyGuildSprite, &T::gMyGuildNameLabel, &T::gMyGuildParticipateLabel, &T::gMyGuildTotalMemberLabel,
             &T::gMyGuildTotalAttackLabel, &T::gTop3EmptyCheckObj, &T::gEnterBtn>();
    c.field<&T::gRaidMapStageTop3List>(3);
}

void RaidMapStageInfo::Init()
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    gMyGuildNameLabel->text = UserDataManager::Instance()->NickName();
    gMyGuildSprite->spriteName = GuildMarkSprite(guild.guildMark);
    gMyGuildTotalMemberLabel->text = toText(guild.guildMember);
    gMyGuildParticipateLabel->text = gMyGuildTotalAttackLabel->text = "0";
    gEnterBtn->setActive(false);
    gTop3EmptyCheckObj->setActive(true);
    for (const auto& row : gRaidMapStageTop3List)
        row->Empty();
}

void RaidMapStageInfo::SelectStage(int stage)
{
    const sGuildRaidStageServerData& state = HVGuildManager::Instance()->GetRaidStageServerData(stage);
    const auto& best = state.stageTop3DataList;
    gMyGuildParticipateLabel->text = toText(state.myGuildPeople);
    gMyGuildTotalAttackLabel->text = toText(state.maxHP - state.remainHP);
    gEnterBtn->setActive(true);
    gTop3EmptyCheckObj->setActive(best.empty());
    for (size_t i = 0; i < gRaidMapStageTop3List.size(); ++i)
        if (i < best.size())
            gRaidMapStageTop3List[i]->SetItem(best[i]);
        else
            gRaidMapStageTop3List[i]->Empty();
}

} // namespace quillhaven
