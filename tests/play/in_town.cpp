#include "tests/play/in_town.h"

#include <cstdlib>
#include <limits>

#include "data/game_data_manager.h"
#include "dungeon/dungeon_tables.h"
#include "dungeon/stamina.h"
#include "engine/preferences.h"
#include "events/season/season_event_manager.h"
#include "events/season/season_event_tables.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/hero_items.h"
#include "quests/quest_manager.h"
#include "server/coupons.h"
#include "server/events/battle_pass.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "server/quests/levels.h"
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

// How many of each kind; of some there may be none left.
template <class Stacks>
std::map<int, int64_t> countsOf(const Stacks& stacks)
{
    std::map<int, int64_t> counts;
    for (const auto& [kind, count] : stacks)
        if (count != 0)
            counts[kind] = count;
    return counts;
}

} // namespace

InTown::InTown(const Change& prepare, Instant now)
{
    if (now.isSet())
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
    playOn();
    if (!areOffersWelcome)
        UiManager::Instance()->SetStartPopupFlag(e_StartPopupType_PERIOD_PACKAGE);
    player->wait(1);
    me = UserDataManager::Instance()->UserGuid();
}

void InTown::playOn()
{
    ::playOn(*player);
    CitizenManager::Instance()->GetVipGroup()->setActive(arePeopleOut);
}

void InTown::beginAnew()
{
    tap("OK");
    playOn();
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
    std::map<int, int64_t> coupons;
    for (const auto& [kind, coupon] : user->couponItemDic)
        coupons[int(kind)] = coupon.couponAmount;
    std::multiset<int> weapons;
    for (const s_AccessoryInvenData& weapon : My<HeroItems>().userAccessoryInvenList)
        weapons.insert(weapon.accessor_index);
    using Grades = std::map<int64_t, std::pair<int, int>>; // of each hero, after the kind
    Grades heroes, heroesOfServer;
    for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
        heroes[hero.index] = {hero.heroIndex, hero.grade};

    std::map<int, int> storage, storageOfServer; // buildings
    for (const auto& [building, stored] : GameDataManager::Instance()->buildingInvenAllData)
        storage[building] = int(stored.guidList.size());

    server.change(me, [&](Account& account) {
        const Heroes& known = account.part<Heroes>();
        for (const auto& [guid, building] : account.town.stored)
            ++storageOfServer[building];
        for (const auto& [number, hero] : known.owned)
            heroesOfServer[number] = {hero.kind, hero.grade};
        const Standing standing = standingOf(account, Folder("content/tables")); // the game is there at once
        Stamina stamina = account.part<Stamina>();
        stamina.grow(account.level); // by what has come since the server last looked

        EXPECT_EQ(user->GetGold(), account.gold);
        EXPECT_EQ(user->GetCash(), account.cash);
        EXPECT_EQ(user->GetSocialPoint(), account.socialPoint) << "hearts";
        EXPECT_EQ(user->GetCustomMileage(), account.costumeMileage);
        EXPECT_EQ(user->GetGachaMileage(), account.part<Inn>().mileage);
        EXPECT_EQ(user->UserLevel(), standing.level);
        EXPECT_EQ(user->GetExp(), standing.exp);
        EXPECT_EQ(My<StaminaGauge>().userNowHealthGage, stamina.points);
        EXPECT_EQ(countsOf(GameDataManager::Instance()->materialAllInvenData), countsOf(account.materials));
        EXPECT_EQ(countsOf(coupons), countsOf(account.part<Coupons>().held));
        EXPECT_EQ(countsOf(My<HeroItems>().userPowerItemInvenList), countsOf(known.powerItems));
        EXPECT_EQ(weapons, std::multiset<int>(known.weapons.begin(), known.weapons.end()));
        EXPECT_EQ(heroes, heroesOfServer);
        EXPECT_EQ(storage, storageOfServer);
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

int64_t InTown::goldEarned()
{
    const auto isOfGold = [](const s_UserAchieveData& step) {
        return step.achieveDBData.archiv_kind == ARCHIVE_GoldGet;
    };
    return std::ranges::find_if(QuestManager::Instance()->userArchiveData, isOfGold)->progress;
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
