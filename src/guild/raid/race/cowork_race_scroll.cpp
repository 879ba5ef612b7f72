#include "guild/raid/race/cowork_race_scroll.h"

#include <algorithm>

#include "core/log_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "heroes/hero_widgets.h"
#include "town/scenes/input_tables.h"

namespace quillhaven
{

namespace
{

constexpr int isSwimming = 1, hasFinished = 2;
constexpr int raceWasLeft = 2; // whoever comes back finds it over

// How far the pool moves to the left while the swimmer moves half as far to the right.
constexpr float poolSpeed = 150, poolEnd = -800, startOfSwim = -660, endOfSwim = 270;

} // namespace

const LayoutClasses raceLaneClasses{classOf<CoworkRaceScroll>, classOf<CoworkRaceItem>, classOf<CoworkRaceItemDev>};

// --- A lane

void CoworkRaceItem::describe(Class<CoworkRaceItem> c)
{
    using T = CoworkRaceItem;
    c.fields<&T::guildMark, &T::medalSprite, &T::guildName, &T::medalLabel, &T::rankPointLabel, &T::swimpoolObj,
             &T::modelGroupObj, &T::modelObj, &T::waterFXObj>();
}

void CoworkRaceItem::itemSet(const s_GuildMissionRankData& guild)
{
    const auto manager = HVGuildManager::Instance();
    const bool isOwn = guild.gm_GuildIndex == manager->userGuildData.guildIndex;
    missionRankData = guild;
    missionRankData.gm_moton_state = isSwimming;
    if (manager->check_PlaySwimTab >= raceWasLeft)
        missionRankData.gm_StartTime = 0; // long ago
    guildName->text = (isOwn ? "[DB4900FF]" : "[054165FF]") + guild.gm_GuildName + "[-]";
    guildMark->spriteName = GuildMarkSprite(guild.gm_GuildMark);
    rankPointLabel->text = toText(guild.gm_GuildPoint);
    medalLabel->text = toText(guild.gm_rank);
    medalSprite->spriteName = "race_place_" + std::to_string(std::min(guild.gm_rank, 4));
    medalLabel->object().setActive(guild.gm_rank > 3);
    medalSprite->object().setActive(false);
    MakeRacePlayer();
    on_update();
    TimeLogManager::Instance()->TimeLog("SwimTabEnd! Call Many Times");
}

void CoworkRaceItem::MakeRacePlayer()
{
    constexpr int firstSwimmer = 9000;
    const auto wardrobe = HVCharCustomizeManager::Instance();
    const int character = firstSwimmer + missionRankData.gm_rank;
    wardrobe->MakeCustomChar(character, missionRankData.gm_UserCostumList);
    swimmer = ShowFigure(modelObj, wardrobe->GetCopyCustomChar(character));
    MakeRaceFinishAction(Swims);
}

void CoworkRaceItem::MakeRaceFinishAction(Action action)
{
    waterFXObj->setActive(action == Swims);
    if (swimmer)
        HVCharCustomizeManager::Instance()->CustomCharFieldAniActionStart(
            swimmer, {.actionRotation = action == Swims ? 105 : -175,
                      .actionIndex = s_FieldAniData::again,
                      .actionValue1 = action == Swims    ? "None_Walk"
                                      : action == Cheers ? "None_Hello"
                                                         : "None_Cry",
                      .leftPrefab = "0",
                      .rightPrefab = "0",
                      .centerPrefab = "0"});
}

void CoworkRaceItem::on_update()
{
    if (missionRankData.gm_moton_state != isSwimming)
        return;
    const float swum = (float(Time::game) - missionRankData.gm_StartTime) * poolSpeed * missionRankData.gm_AccelSpeed;
    const vec3 pool = swimpoolObj->position(), lane = modelGroupObj->position();
    const float place = std::min(startOfSwim + swum / 2, endOfSwim);
    swimpoolObj->setPosition({std::max(-swum, poolEnd), pool.y, pool.z});
    modelGroupObj->setPosition({place, lane.y, lane.z});
    if (place < endOfSwim)
        return;
    missionRankData.gm_moton_state = hasFinished;
    medalSprite->object().setActive(true);
    MakeRaceFinishAction(missionRankData.gm_rank <= 3 ? Cheers : Cries);
}

void CoworkRaceItemDev::on_start()
{
    itemSet({.gm_GuildIndex = 191919,
             .gm_GuildName = "test",
             .gm_GuildMark = 1,
             .gm_UserCostumList = {1, 2, 3},
             .gm_rank = 1,
             .gm_StartTime = float(Time::game),
             .gm_AccelSpeed = 3});
}

// --- All of them

void CoworkRaceScroll::StartCoworkRaceScroll(UIPanelGuildCoworkScript& screen)
{
    guildCoworkScript = Ref<UIPanelGuildCoworkScript>(screen);
    ShowRows(0);
    if (!HVGuildManager::Instance()->IsGuildMissionCalculating(true))
        restart(loading, Load());
}

Sequence CoworkRaceScroll::Load()
{
    guildCoworkScript->SetLoadingObjState(true);
    co_await DBSend_GuildMissionRank();
    guildCoworkScript->SetLoadingObjState(false);
    OpenCoworkRaceScroll();
}

void CoworkRaceScroll::OpenCoworkRaceScroll()
{
    const auto guild = HVGuildManager::Instance();
    auto& guilds = guild->coworkMissionRankList;
    if (guilds.empty())
        return guildCoworkScript->ShowNoGameChar();
    std::ranges::sort(guilds, {}, [](const s_GuildMissionRankData& each) {
        return std::pair(-each.gm_GuildPoint, each.gm_ListOrder);
    });
    for (int rank = 1; s_GuildMissionRankData & each : guilds)
    {
        each.gm_rank = rank;
        each.gm_StartTime = float(Time::game);
        each.gm_AccelSpeed = std::max(1.f, 3.5f - 0.5f * float(rank++));
    }
    ShowRows(int(guilds.size()));
    ShowOwn();
    guild->check_PlaySwimTab = std::max(guild->check_PlaySwimTab, 1);
}

// Where the player's guild is far behind, it comes into view.
void CoworkRaceScroll::ShowOwn()
{
    constexpr float strength = 8;
    const auto guild = HVGuildManager::Instance();
    const auto& guilds = guild->coworkMissionRankList;
    const auto own = std::ranges::find(guilds, guild->userGuildData.guildIndex, &s_GuildMissionRankData::gm_GuildIndex);
    if (own == guilds.end())
        return;
    const float below = float(own->gm_rank * itemSize) - mPanel->clipSize.y;
    if (below > 0)
        mScroll->springTo(vec2(mPanel->object().position()) + vec2(0, below), strength);
}

void CoworkRaceScroll::itemCustom(Object& row, int realIndex)
{
    row.get<CoworkRaceItem>()->itemSet(HVGuildManager::Instance()->coworkMissionRankList.at(size_t(-realIndex)));
}

} // namespace quillhaven
