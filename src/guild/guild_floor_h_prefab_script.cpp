#include "guild/guild_floor_h_prefab_script.h"

#include <algorithm>

#include "core/game_res_manager.h"
#include "guild/goods/member_trade_item.h"
#include "guild/guild_floor_h_scroll.h"
#include "guild/guild_main_raid_item.h"
#include "guild/guild_npc_position_group_script.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/member_mission_item.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/ranks/guild_main_donation_item.h"
#include "ui/localization_manager.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

const LayoutClasses guildFloorClass{classOf<GuildFloorHPrefabScript>};

void s_RaceTypeImage::describe(Class<s_RaceTypeImage> c)
{
    using T = s_RaceTypeImage;
    c.fields<&T::raceType, &T::imgNum, &T::topNameTextNum, &T::startRaceTextNum>();
}

void GuildFloorHPrefabScript::describe(Class<GuildFloorHPrefabScript> c)
{
    using T = GuildFloorHPrefabScript;
    c.fields<&T::gRaceTypeImageList, &T::gBackTexBasicName, &T::singLabel, &T::mainBackTex, &T::npc, &T::myTradeItem,
             &T::myMissionItem, &T::gDonationItem, &T::myRaceItem>();
}

void GuildFloorHPrefabScript::on_create()
{
    for (const Object* part : {&myMissionItem->object(), &gDonationItem->object(), &myRaceItem->object()})
        for (const auto& clock : part->getBelow<Countdown>(true))
            clock->onEnd = {callOf(this, &GuildFloorHPrefabScript::TimeHasCome)};
}

void GuildFloorHPrefabScript::on_click()
{
    guildFloorHScroll->ClickFloor(*this);
}

void GuildFloorHPrefabScript::StartGuildFloorPrefab(int index)
{
    const auto kind = GuildFloor(index);
    floorIndex = index;
    ShowRoom();
    npc->NpcAniStart(guildFloorAllDataList.find(index).floorCharIndex);
    myTradeItem->object().setActive(kind == GuildFloor::Trade);
    myMissionItem->object().setActive(kind == GuildFloor::Race);
    gDonationItem->object().setActive(kind == GuildFloor::Blessing);
    myRaceItem->object().setActive(kind == GuildFloor::Raid);
    coming.stop();
    if (kind == GuildFloor::Trade)
        coming = start(ShowTrade());
    else if (kind == GuildFloor::Race)
    {
        ShowRaceRoom();
        coming = start(ShowMission());
    }
    else if (kind == GuildFloor::Blessing)
        gDonationItem->SetItem();
    else if (kind == GuildFloor::Raid)
        myRaceItem->SetItem();
}

void GuildFloorHPrefabScript::ShowRoom()
{
    const s_GuildFloorData& room = guildFloorAllDataList.find(floorIndex);
    mainBackTex->texture = GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, room.floorImg);
    singLabel->text = room.floorName;
}

// A kind that nobody has drawn leaves the last one's.
void GuildFloorHPrefabScript::ShowRaceRoom()
{
    const int kind = HVGuildManager::Instance()->gCurrentRaceType + 1;
    const auto known = std::ranges::find(gRaceTypeImageList, kind, &s_RaceTypeImage::raceType);
    if (known != gRaceTypeImageList.end())
        gRaceTypeIndex = size_t(known - gRaceTypeImageList.begin());
    const s_RaceTypeImage& race = gRaceTypeImageList.at(gRaceTypeIndex);
    singLabel->text = Text(race.topNameTextNum);
    mainBackTex->texture = GameResManager::Instance()->LoadTextureRes_Num(
        e_ResourceType::UI_BG, gBackTexBasicName + std::to_string(race.imgNum));
}

// What a floor waited for begins while the player looks.
Sequence GuildFloorHPrefabScript::LoadAnew()
{
    const Instant opening = HVGuildManager::Instance()->NextOpening(floorIndex);
    const auto mayAsk = [this, opening] { return nextOpening.MayLeave(opening); };
    co_await seconds(HVGuildManager::clocksDiffer);
    co_await until(mayAsk);
    co_await DBSend_GetUserGuildData(GuildDataFor::Floor);
    StartGuildFloorPrefab(floorIndex);
}

// What the player asks for

Sequence GuildFloorHPrefabScript::ShowTrade()
{
    co_await until([] { return HVGuildManager::Instance()->is_LoadMyTradeData; });
    UpdateFloorMyTradeItem();
}

void GuildFloorHPrefabScript::UpdateFloorMyTradeItem()
{
    const auto guild = HVGuildManager::Instance();
    guild->UpdateTradeOwnerData();
    myTradeItem->itemSet(guild->userTradeOwnerData);
}

// The player's mission

Sequence GuildFloorHPrefabScript::ShowMission()
{
    const auto guild = HVGuildManager::Instance();
    if (guild->IsGuildMissionCalculating(true))
        guild->is_JoinedLeagueCowork = false;
    else
        co_await DBSend_GuildMission();
    SetMissionItem();
}

void GuildFloorHPrefabScript::SetMissionItem()
{
    myMissionItem->itemSet();
    myMissionItem->SetStartRaceLabel(gRaceTypeImageList.at(gRaceTypeIndex).startRaceTextNum);
}

void GuildFloorHPrefabScript::UpdateFloorMyCoworkItem()
{
    DBSend_GetUserGuildData(GuildDataFor::Floor).Then(callOf(this, &GuildFloorHPrefabScript::SetMissionItem));
}

// The raid

void GuildFloorHPrefabScript::UpdateRaidReward()
{
    DBSend_GetUserGuildData(GuildDataFor::Floor).Then(callOf(this, &GuildFloorHPrefabScript::CheckRaidReward));
}

void GuildFloorHPrefabScript::CheckRaidReward()
{
    myRaceItem->SetItem();
}

} // namespace quillhaven
