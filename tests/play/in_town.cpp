#include "tests/play/in_town.h"

#include <cstdlib>
#include <limits>

#include "dungeon/dungeon_tables.h"
#include "engine/preferences.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "quests/quest_manager.h"
#include "server/events/battle_pass.h"
#include "server/heroes/heroes.h"
#include "server/quests/quests.h"
#include "server/quests/talks.h"
#include "server/social/mailbox.h"
#include "town/editing/field_build_grid.h"
#include "tutorial/tutorial_manager.h"

using namespace quillhaven;

static constexpr const char* never = "991231235959"; // until then no notice opens by itself

namespace
{

// Whoever is old enough for missions against the clock knows their season, and nothing greets them: popups would come
// in front of a test.
void changeQuietly(Account& account, const std::function<void(Account&)>& change)
{
    change(account);
    if (std::string& greeted = account.part<BattlePass>().greeted; greeted.empty())
        greeted = never;
    std::string& known = account.parts["timeAttack"].text;
    Json clock = known.empty() ? Json::object() : Json::parse(known);
    clock["season"] = std::numeric_limits<int>::max();
    known = clock.dump();
    for (const auto& [area, gift] : {std::pair{3, 10161}, {4, 10165}, {5, 10167}}) // found there, and handed over
        if (account.clearAreas.contains(area))
            account.part<Talks>().paid.insert(gift);
}

} // namespace

InTown::InTown(const Change& prepare, Instant now)
{
    setUtcNow(now);
    changeAccount(prepare);
    enter();
}

void InTown::enter()
{
    if (!std::exchange(hasBegunAnew, false) || !player)
    {
        player.reset(); // the game is killed
        player = begin();
        preferences().set("popupNoticeExit", areNoticesWelcome ? "" : never);
    }
    player->waitUntil(isTownPlayed, 60, "the town");
    CitizenManager::Instance()->GetVipGroup()->setActive(arePeopleOut);
    if (!areOffersWelcome)
        UiManager::Instance()->SetStartPopupFlag(e_StartPopupType_PERIOD_PACKAGE);
    player->wait(1);
    me = UserDataManager::Instance()->UserGuid();
}

void InTown::beginAnew()
{
    tap("OK");
    playOn(*player);
    player->wait(3);
    expectAgreement();
    if (IsOpen(e_UiPanel_Conv) || IsOpen(e_UiPanel_LevelUp) || QuestManager::Instance()->IsActiveQuestBallon() ||
        TutorialManager::Instance()->TutorialState())
        return; // the town has something to say
    closeAll();
    tap("MenuOpen/Build");
    EXPECT_TRUE(IsOpen(e_UiPanel_Building)) << "the town doesn't listen any more";
    closeAll();
}

void InTown::expectAgreement()
{
    const auto user = UserDataManager::Instance();
    const auto heroes = My<HeroList>().userHeroAllData.size();
    server.change(me, [&](Account& account) {
        EXPECT_EQ(user->GetGold(), account.gold);
        EXPECT_EQ(user->GetCash(), account.cash);
        EXPECT_EQ(user->GetCustomMileage(), account.costumeMileage);
        EXPECT_EQ(heroes, account.part<Heroes>().owned.size());
        for (const auto& [material, count] : account.materials)
            EXPECT_EQ(MaterialInvenCountByIndex(material), count) << "of " << material;
    });
}

Purse operator+(Purse purse, const Purse& change)
{
    purse.gold += change.gold;
    purse.cash += change.cash;
    purse.exp += change.exp;
    for (const auto& [material, count] : change.materials)
        if ((purse.materials[material] += count) == 0)
            purse.materials.erase(material);
    return purse;
}

void PrintTo(const Purse& purse, std::ostream* out)
{
    *out << purse.gold << " gold, " << purse.cash << " diamonds, " << purse.exp << " points";
    for (const auto& [material, count] : purse.materials)
        *out << ", " << count << " of " << material;
}

Purse InTown::purse()
{
    Purse purse;
    server.change(me, [&](Account& account) {
        const Purse all{account.gold, account.cash, account.exp, account.materials};
        purse = Purse() + all; // without those of which there are none
    });
    return purse;
}

void InTown::expectAllOrNothing(const Purse& before, const Purse& after)
{
    expectAgreement();
    if (const Purse now = purse(); now != before)
        EXPECT_EQ(now, after);
}

Json InTown::posted()
{
    Json goods = Json::array();
    server.change(me, [&](Account& account) {
        for (const auto& [number, letter] : account.part<Mailbox>().letters)
            for (const Json& good : letter.goods)
                goods.push_back(good);
    });
    return goods;
}

void InTown::takeOn(int quest)
{
    changeAccount([quest](Account& account) {
        account.part<Quests>().hasBegun = true;
        account.part<Quests>().known[quest] = {.state = Quests::UnderWay};
    });
    enter();
}

int InTown::doneFor(int quest)
{
    for (const auto& [line, known] : QuestManager::Instance()->questUseDataList)
        if (known.quest_index == quest)
            return known.quest_complete_amount;
    return -1;
}

void InTown::changeAccount(const Change& change)
{
    const auto changeAll = [change](Account& account) { changeQuietly(account, change); };
    player.reset();
    if (me != 0)
        server.change(me, changeAll);
    else
        server.prepareNewPlayer(changeAll);
}

void InTown::restoreAccount(const Account& former)
{
    changeAccount([&](Account& account) {
        const std::string socialId = account.socialId;
        account = former;
        account.socialId = socialId;
    });
}

void InTown::show(const std::string& name)
{
    if (const char* folder = std::getenv("PICTURES"))
        player->game.picture()->savePng(folder + ("/" + name + ".png"));
}

void InTown::enlargeStorehouse(Account& account)
{
    constexpr int storehouse = 7, largest = 6;
    for (auto& [guid, unit] : account.town.units)
        if (unit.kind == storehouse)
            unit.level = largest;
}

void InTown::beginSeason(int board)
{
    constexpr int first = 1, seasonBoard = 5;
    const auto season = SeasonEventManager::Instance();
    season->CurrentEventIndex = season->CurrentEventStep = first;
    season->CurrentSeasonEventData = seasonEventData.find(first);
    season->EventDungeonStageTime = 5400;
    season->CurrentEventEnd = utcNow() + 24h;
    dungeonBoardAllDataTable.change(board)->Type = seasonBoard;
}

void InTown::lookAt(Cell cell)
{
    world().findTagged("LookObject")->setWorldPosition(cellCentre(cell));
}

void InTown::pickUp(const FieldUnitPtr& unit)
{
    lookAt({unit->pos_x, unit->pos_z});
    player->wait(0.2);
    const bool isFlat = unit->unit_type == FIELD_ROAD;
    const vec3 place = isFlat ? cellCentre({unit->pos_x, unit->pos_z})
                              : unit->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.3f, 0);
    const vec2 at = mainCamera()->worldToScreen(place);
    player->game.input.press(leftButton, at);
    player->wait(0.7);
    player->game.input.release(leftButton, at);
    player->wait(0.3);
    ASSERT_EQ(held(), unit);
}

void InTown::dragHeld(Cell to)
{
    const Cell from{held()->pos_x, held()->pos_z};
    const auto pixel = [](Cell cell) { return mainCamera()->worldToScreen(cellCentre(cell)); };
    auto& input = player->game.input;
    lookAt(from);
    player->wait(0.1);
    input.press(leftButton, pixel(from));
    player->wait(0.05);
    constexpr int steps = 10;
    for (int step = 1; step <= steps; ++step)
    {
        input.move(leftButton, glm::mix(pixel(from), pixel(to), float(step) / steps));
        player->wait(0.02);
    }
    input.release(leftButton, pixel(to));
    player->wait(0.1);
}

// No farther at once than the player can see.
void InTown::placeHeld()
{
    constexpr int width = 30, height = 50, far = 5;
    const FieldUnitData_DB& kind = held()->_unit_DB();
    const auto isFree = [&](Cell cell) {
        return FieldBuildGrid::Instance()->Is_BuidableArea(cellCorner(cell), kind.build_size_x, kind.build_size_z,
                                                           held()->rotate_y, kind.ground);
    };
    Cell to{held()->pos_x, held()->pos_z};
    for (int place = 0; !isFree(to); ++place)
    {
        ASSERT_LT(place, width * height) << "the town is full";
        to = {place % width, height - 1 - place / width};
    }
    while (Cell{held()->pos_x, held()->pos_z} != to)
    {
        if (IsOpen(e_UiPanel_HVPopupError)) // it covers the town
            return;
        dragHeld({std::clamp(to.column, held()->pos_x - far, held()->pos_x + far),
                  std::clamp(to.row, held()->pos_z - far, held()->pos_z + far)});
    }
    ASSERT_FALSE(FieldBuildGrid::Instance()->is_crash_area);
    tap("Buttons/ok");
}
