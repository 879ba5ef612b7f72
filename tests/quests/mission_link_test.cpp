#include "engine/field/hit_box.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch_events.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "production/storehouse/ui_ware.h"
#include "quests/mission_link.h"
#include "quests/quest_manager.h"
#include "tests/play/in_town.h"
#include "town/editing/ui_touch_state.h"
#include "town/ground/flag_fog_script.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

using MissionLinks = InTown;

TEST_F(MissionLinks, LeadToWhereAMissionCanBeDone)
{
    enum Seen
    {
        Nothing = -3,
        AnotherPlace,
    };
    constexpr int castle = 1, mill = 12, bakery = 13, weaver = 16, henHouse = 42, wheat = 1, barns = 2,
                  publicBuildings = 7;
    const struct
    {
        const char* name;
        int link, value, seen, kind = 0;
    } cases[] = {
        {"what can be built", 1, weaver, e_UiPanel_Building},
        {"what has long been built", 1, bakery, e_UiPanel_ThirdProduction},
        {"anything to build", 1, 0, e_UiPanel_Building},
        {"the storehouse", 2, 0, e_UiPanel_Ware},
        {"the orders of a dragon that the town lacks", 5, 0, e_UiPanel_Building},
        {"an expedition", 8, 0, AnotherPlace},
        {"the next level of the castle", 6, castle, e_UiPanel_CastleUpgrade},
        {"the castle", 7, 0, e_UiPanel_CastleUpgrade},
        {"a tab of the shop", 9, publicBuildings, e_UiPanel_Building},
        {"a market that the town lacks", 10, 0, e_UiPanel_Building},
        {"a barn", 12, henHouse, e_UiPanel_ProductV2},
        {"a mill", 12, mill, e_UiPanel_ThirdProduction},
        {"a building that the town lacks", 12, weaver, e_UiPanel_Building},
        {"anything that is ripe", 12, 0, AnotherPlace, int(eMissionKind::HARVESTING_COUNT)},
        {"any barn", 12, barns, e_UiPanel_ProductV2, int(eMissionKind::PRODUCTION_COUNT)},
        {"the fields", 13, wheat, AnotherPlace},
        {"a workbench that the town lacks", 17, 0, e_UiPanel_Building},
        {"the fog", 28, 0, AnotherPlace},
        {"a lab", 29, 0, e_UiPanel_Lab},
        {"no link", 0, 0, Nothing},
        {"an unknown one", 34, 0, Nothing},
    };
    const auto screens = UiManager::Instance();
    for (const auto& [name, link, value, seen, kind] : cases)
    {
        SCOPED_TRACE(name);
        lookAt({15, 35});
        player->wait(0.2);
        const vec3 before = world().findTagged("LookObject")->worldPosition();
        QuestManager::Instance()->MissionLink(link, kind, value);
        player->wait(1);
        const bool hasMoved = world().findTagged("LookObject")->worldPosition() != before;
        const auto panel = seen >= 0 ? screens->GetUiPanelArr(e_UiPanel(seen)) : nullptr;
        EXPECT_EQ(screens->ActivePanelCount(), seen >= 0);
        EXPECT_EQ(panel && panel->active(), seen >= 0);
        if (seen < 0)
            EXPECT_EQ(hasMoved, seen == AnotherPlace);
        closeAll();
        player->wait(0.5);
    }
}

// Whoever taps where the hand points taps what is meant.
TEST_F(MissionLinks, PointAtPlacesAndWoods)
{
    constexpr int shownTo = 24;
    changeAccount([](Account& account) { account.level = shownTo; });
    enter();
    closeGreetings();
    const auto expectHandAt = [&](const Object& thing, eMissionLink link, int value) {
        SCOPED_TRACE(thing.name);
        QuestManager::Instance()->MissionLink(int(link), 0, value);
        player->wait(2);
        show("hand-" + std::to_string(int(link)) + "-" + std::to_string(value));
        const auto hand = UiManager::Instance()->GetUiRoot2D()->child("TutorialClickFinger");
        ASSERT_TRUE(hand);
        const vec2 tip = pixelOf(*hand);
        const auto hits = hitsAlong(mainCamera()->screenRay(tip));
        ASSERT_FALSE(hits.empty());
        const auto isPartOfIt = [&](Ref<Object> part) {
            while (part && part.get() != &thing)
                part = part->parent();
            return bool(part);
        };
        EXPECT_TRUE(isPartOfIt(hits.front().object)) << hits.front().object->name;
        const auto covering = touchEvents().topmostAt(tip);
        EXPECT_FALSE(covering) << covering->name;
        player->wait(4);
    };
    int places = 0;
    for (const s_EventObjData& kind : eventObjAllData)
        if (const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(kind.event_index))
        {
            expectHandAt(*place, eMissionLink::EVENT_UNIT, kind.event_index);
            ++places;
        }
    EXPECT_GE(places, 8);
    const auto flag = world().findTagged("FogFlagObjects")->getBelow<FlagFogScript>().at(0);
    expectHandAt(flag->object(), eMissionLink::FOG_LOW_INDEX, 0);

    for (const int board : {1, 3}) // whoever asks twice sees the second one
        QuestManager::Instance()->MissionLink(int(eMissionLink::DUNGEON), 0, board);
    player->wait(0.2);
    EXPECT_EQ(std::ranges::count(UiManager::Instance()->GetUiRoot2D()->children(), "TutorialClickFinger",
                                 [](const Ref<Object>& part) { return part->name; }),
              1);
}

TEST_F(MissionLinks, LeadToTheWorkbenchThatTheTownHas)
{
    constexpr int workbench = 3;
    changeAccount(
        [](Account& account) { account.town.units[9000] = {.guid = 9000, .kind = workbench, .x = 13, .z = 45}; });
    enter();
    QuestManager::Instance()->MissionLink(17, 0, 0);
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_Crafting));
    closeAll();
    town()->FieldUnitByIndex(workbench)->pro_state = BUILDING_STATE_COMPLET_TOUCH;
    QuestManager::Instance()->MissionLink(17, 0, 0);
    player->wait(1);
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 0); // the player has yet to open it
}

TEST_F(MissionLinks, PointWithTheOnlyHandInSight)
{
    constexpr int link = 13;
    changeAccount([](Account& account) { account.level = 16; });
    enter();
    QuestManager::Instance()->BattlePassFingerActive();
    const auto isSeen = [] {
        const auto hands = world().find("battlePass")->getBelow<TutorialClickFingerScript>();
        const Object& hand = hands.at(0)->object();
        return hand.get<Panel>()->alpha > 0 && hand.child("Body")->active();
    };
    player->wait(0.2);
    EXPECT_TRUE(isSeen());
    OpenScreen<UIWare>();
    player->wait(0.2);
    EXPECT_FALSE(isSeen()) << "through the screen";
    closeAll();
    player->wait(0.2);
    EXPECT_TRUE(isSeen());
    QuestManager::Instance()->MissionLink(link, 0, wheat);
    player->wait(0.2);
    EXPECT_FALSE(isSeen());
    player->waitUntil(isSeen, 10, "the button's hand again");

    const auto race = UserDataManager::Instance()->FindMainUILabel()->gTimeAttackStartObj;
    for (auto part = race; part; part = part->parent())
        part->setActive(true);
    QuestManager::Instance()->TimeAttackFingerActive();
    player->wait(0.2);
    EXPECT_FALSE(isSeen()) << "the newer one shows";
    race->setActive(false);
    player->waitUntil(isSeen, 10, "the older one");
}

// Whoever is asked for tomatoes finds the field for them, and not the wheat beside it.
TEST_F(MissionLinks, LeadToTheFieldThatIsReadyForIt)
{
    constexpr int link = 13, pumpkin = 10, field = 39;
    const auto fields = town()->GetProductUnitListByIndex(field);
    const FieldUnitPtr& bare = fields.back();
    bare->pMtrlData[0] = {};
    const auto shown = [&](int crop) {
        QuestManager::Instance()->MissionLink(link, 0, crop);
        player->wait(1);
        return world().findTagged("LookObject")->worldPosition();
    };
    const auto isBeside = [](vec3 place, const FieldUnit& unit) {
        return glm::distance(place, cellCentre({unit.pos_x, unit.pos_z})) < 3;
    };
    EXPECT_TRUE(isBeside(shown(pumpkin), *bare));
    const auto ripe = std::ranges::find_if(fields, [](const FieldUnitPtr& unit) {
        return unit->pMtrlData[0].material_index == wheat && unit->pMtrlData[0].MtrlTimeSpan() == Duration();
    });
    ASSERT_NE(ripe, fields.end());
    EXPECT_TRUE(isBeside(shown(wheat), **ripe));
}

TEST_F(MissionLinks, LeadToTheInnsLatestEventAndToTheTowerThatStands)
{
    constexpr int inn = 4, brickTower = 274, hire = 4, play = 22;
    changeAccount([](Account& account) {
        account.level = 13;
        account.town.units[9000] = {.guid = 9000, .kind = brickTower, .x = 13, .z = 45};
    });
    enter();
    ASSERT_TRUE(town()->FieldUnitByIndex(inn));
    QuestManager::Instance()->MissionLink(hire, int(eMissionKind::HERO_BUY), 0);
    player->waitToSee("Draw");
    EXPECT_TRUE(world().find("eventGachaTapObj"));
    closeAll();
    QuestManager::Instance()->MissionLink(play, int(eMissionKind::MINIGAME_PLAY_COUNT), 0);
    player->waitUntil([] { return IsOpen(e_UiPanel_TowerGame); }, 10, "the tower's game");
}

} // namespace
