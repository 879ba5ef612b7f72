#include "guild/raid/race/guild_cowork_item_base.h"

#include <algorithm>

#include "custom/hv_char_customize_manager.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/ui_panel_guild_history_popup.h"
#include "heroes/hero_widgets.h"
#include "town/scenes/input_tables.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/widgets/uv_animation_ui.h"

namespace quillhaven
{

const LayoutClasses raceViewClasses{classOf<GuildCoworkItemBase>, classOf<GuildCoworkActionItem>};

// --- A place

void GuildCoworkActionItem::describe(Class<GuildCoworkActionItem> c)
{
    using T = GuildCoworkActionItem;
    c.fields<&T::gGuildNameLabel, &T::gGuildPointLabel, &T::gGuildRankLabel, &T::gGuildSprite, &T::gMyGuildCheckObj,
             &T::gGuildNameObj>();
    c.fields<&T::gCharTrf, &T::gGoalItemObj, &T::gRaceParticle, &T::gEndParticle, &T::gTopRankSprite,
             &T::gNormalRankSprite, &T::gUVAni>();
    c.fields<&T::gCharStartAniName, &T::gCharGoalAniName, &T::gCharActionStartRot, &T::gGoalItemShowDelay,
             &T::gActionStopDelay, &T::gActionItemDelay, &T::gTopRankDelay, &T::gNextItemShowDelay>();
}

void GuildCoworkActionItem::on_click()
{
    if (!gIsBtnCanWork)
        return;
    PlayClick();
    if (object().getAbove<GuildCoworkItemBase>()->ShowsMedals())
        OpenScreen<UIPanelGuildHistoryPopUp>()->StartUI(gItemData.gm_GuildIndex);
}

// Without points, or out of competition, a guild is the last one.
void GuildCoworkActionItem::SetItemGuildData(const s_GuildMissionRankData& guild, int guilds)
{
    gItemData = guild;
    isRanked = guild.gm_GuildPoint >= 1 && guild.gm_MissionPassCheck == 0;
    object().setActive(true);
    MarkOwn(false);
    gGuildNameLabel->text = guild.gm_GuildName;
    gGuildPointLabel->text = toText(guild.gm_GuildPoint);
    gGuildRankLabel->text = toText(isRanked ? guild.gm_rank : guilds);
    gGuildSprite->spriteName = GuildMarkSprite(guild.gm_GuildMark);
}

// Whoever runs for the guild wears its clothes, and never those of the last race.
void GuildCoworkActionItem::DressRunner()
{
    constexpr int firstRunner = 9000; // see DressedCharacter
    const auto wardrobe = HVCharCustomizeManager::Instance();
    const int runner = firstRunner + gItemData.gm_rank;
    wardrobe->MakeCustomChar(runner, gItemData.gm_UserCostumList);
    gActionCharObj = ShowFigure(gCharTrf, wardrobe->GetCopyCustomChar(runner));
}

void GuildCoworkActionItem::TopCharAni(bool isAtGoal)
{
    gRaceParticle->setActive(!isAtGoal);
    gEndParticle->setActive(isAtGoal);
    gGoalItemObj->setActive(isAtGoal);
    if (isAtGoal)
        gUVAni->AnimationStop();
    else
        gUVAni->AnimationPlay();
    if (!gActionCharObj)
        return;
    HVCharCustomizeManager::Instance()->CustomCharFieldAniActionStart(
        gActionCharObj, {.actionIndex = s_FieldAniData::again,
                         .actionValue1 = isAtGoal ? gCharGoalAniName : gCharStartAniName,
                         .leftPrefab = "0",
                         .rightPrefab = "0",
                         .centerPrefab = "0"});
    gActionCharObj->setAngles(isAtGoal ? vec3(0, 180, 0) : gCharActionStartRot);
}

void GuildCoworkActionItem::ShowRank(bool isShown)
{
    gTopRankSprite->setActive(isShown && isRanked);
    gNormalRankSprite->setActive(isShown && !isRanked);
    gGuildRankLabel->object().setActive(isShown);
    if (isShown)
        (isRanked ? gTopRankSprite : gNormalRankSprite)->get<ScaleTween>()->replay();
}

void GuildCoworkActionItem::ShowName(bool isShown)
{
    gGuildNameObj->setActive(isShown);
    if (isShown)
        gGuildNameObj->get<ScaleTween>()->replay();
}

Sequence GuildCoworkActionItem::Arrive(s_GuildMissionRankData guild, int guilds)
{
    SetItemGuildData(guild, guilds);
    if (!IsOnPodium())
    {
        co_await seconds(gNextItemShowDelay);
        co_return;
    }
    ShowRank(false);
    ShowName(false);
    DressRunner();
    TopCharAni(false);
    co_await seconds(gGoalItemShowDelay);
    gGoalItemObj->setActive(true);
    co_await seconds(gActionStopDelay);
    TopCharAni(true);
    co_await seconds(gActionItemDelay);
    ShowRank(true);
    co_await seconds(gTopRankDelay);
    ShowName(true);
    co_await seconds(gNextItemShowDelay);
}

void GuildCoworkActionItem::ShowArrived(const s_GuildMissionRankData& guild, int guilds)
{
    SetItemGuildData(guild, guilds);
    if (!IsOnPodium())
        return;
    DressRunner();
    TopCharAni(true);
    ShowRank(true);
    ShowName(true);
}

void GuildCoworkActionItem::Leave()
{
    gIsBtnCanWork = false;
    if (!IsOnPodium())
        return object().setActive(false);
    if (gActionCharObj)
        gActionCharObj->destroy();
    MarkOwn(false);
    gUVAni->AnimationStop();
    ShowRank(false);
    ShowName(false);
    for (const auto& part : {gGoalItemObj, gRaceParticle, gEndParticle})
        part->setActive(false);
}

// --- All of them

void GuildCoworkItemBase::describe(Class<GuildCoworkItemBase> c)
{
    c.fields<&GuildCoworkItemBase::gTopObjList, &GuildCoworkItemBase::gBottomObjList>();
}

void GuildCoworkItemBase::CheckItemSet()
{
    constexpr int isShown = 1;
    const auto guild = HVGuildManager::Instance();
    auto& guilds = guild->coworkMissionRankList;
    std::ranges::sort(guilds, {}, [](const s_GuildMissionRankData& each) {
        return std::pair(each.gm_ServerRank, each.gm_ListOrder);
    });
    for (int rank = 1; s_GuildMissionRankData & each : guilds)
        each.gm_rank = rank++;
    guild->check_PlaySwimTab = isShown;
    ShowStanding(guilds);
}

void GuildCoworkItemBase::ShowStanding(std::vector<s_GuildMissionRankData> guilds)
{
    gGuildMissionRankDataList = std::move(guilds);
    if (std::exchange(gIsSetItem, true))
        SetedAllItem();
    else
        playing = start(Play());
}

Sequence GuildCoworkItemBase::Play()
{
    const auto places = Places();
    const auto guilds = gGuildMissionRankDataList;
    for (const auto& place : places)
        place->Leave();
    for (size_t i = 0; i < std::min(guilds.size(), places.size()); ++i)
        co_await places[i]->Arrive(guilds[i], int(guilds.size()));
    SetedAllItem();
}

void GuildCoworkItemBase::SetedAllItem()
{
    const auto& guilds = gGuildMissionRankDataList;
    const int own = HVGuildManager::Instance()->userGuildData.guildIndex;
    playing.stop();
    for (size_t i = 0; const auto& place : Places())
    {
        const size_t rank = i++;
        if (rank >= guilds.size())
        {
            place->Leave();
            continue;
        }
        place->ShowArrived(guilds[rank], int(guilds.size()));
        place->MarkOwn(guilds[rank].gm_GuildIndex == own);
        place->gIsBtnCanWork = true;
    }
}

// By rank, the podium first.
std::vector<Ref<GuildCoworkActionItem>> GuildCoworkItemBase::Places() const
{
    std::vector<Ref<GuildCoworkActionItem>> places = gTopObjList;
    places.insert(places.end(), gBottomObjList.begin(), gBottomObjList.end());
    return places;
}

} // namespace quillhaven
