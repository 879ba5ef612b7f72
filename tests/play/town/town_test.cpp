// The first town: what stands in it, and how a player looks around.
#include <cmath>
#include <map>
#include <set>

#include "engine/ui/panel.h"
#include "server/town/first_town.h"
#include "tests/play/road.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/action_cam.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_roles.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "ui/ui_panel_interface.h"

namespace
{

using namespace quillhaven;

struct Town : Road
{
    Town()
    {
        player->waitUntil(isTownPlayed, 60, "the town");
        player->wait(1);
    }

    void swipe(vec2 way)
    {
        constexpr int steps = 10;
        const vec2 from = screenSize() * 0.5f - way * 0.5f;
        player->game.input.press(leftButton, from);
        for (int step = 1; step <= steps; ++step)
        {
            player->wait(0.01);
            player->game.input.move(leftButton, from + way * (float(step) / steps));
        }
        player->game.input.release(leftButton, from + way);
        player->wait(1);
    }

    void tap(const FieldUnit& unit) // in the middle of its picture
    {
        const vec3 middle = unit.cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 1, 0);
        const vec2 at = mainCamera()->worldToScreen(middle);
        player->game.input.press(leftButton, at);
        player->wait(0.1);
        player->game.input.release(leftButton, at);
        player->wait(0.5);
    }

    void lookAt(const Object& thing)
    {
        world().findTagged("LookObject")->setWorldPosition(thing.worldPosition());
        player->wait(0.05);
    }

    std::unique_ptr<Player> player = begin();
};

// Kind, cell, and the look of a road or wall.
using Stands = std::multiset<std::array<int, 4>>;

TEST_F(Town, IsWhatTheServerTellsAndCanBeExplored)
{
    Stands told, stands;
    const auto hasLook = [](int kind) {
        const FIELD_UNIT_TYPE type = _fieldUnit_DB.find(kind).unit_type;
        return type == FIELD_ROAD || type == FIELD_WALL;
    };
    for (const Json& unit : firstTown(Folder("content/tables"), {}))
        told.insert({unit[1], unit[4], unit[6], hasLook(unit[1]) ? unit[7].get<int>() : 1});
    const auto units = FieldUnitManager::Instance();
    for (const FieldUnitPtr& unit : units->_fieldUnitList)
    {
        if (!IsSeasonal(unit->unit_type)) // those come with the calendar
            stands.insert({unit->unit_index, unit->pos_x, unit->pos_z, unit->level});
        EXPECT_EQ(unit->cur_Prefab->worldPosition(), cellCorner({unit->pos_x, unit->pos_z}));
        EXPECT_EQ(FieldMapManager::Instance()->UnitAt(unit->pos_x, unit->pos_z), unit);
    }
    EXPECT_GT(told.size(), 100u);
    EXPECT_EQ(stands, told);

    const auto look = world().findTagged("LookObject");
    for (const auto& [way, corner] : {std::pair(vec2(0, 600), vec3(11, 0, -11)),
                                      {vec2(-1000, 0), vec3(80, 0, 0)},
                                      {vec2(0, -600), vec3(80, 0, -80)},
                                      {vec2(1000, 0), vec3(0, 0, -80)}})
    {
        for (int i = 0; i < 40; ++i)
            swipe(way);
        EXPECT_LT(glm::distance(look->worldPosition(), corner), 1) << corner.x << ", " << corner.z;
    }

    const auto camera = world().first<actionCam>();
    for (const auto& [steps, end] : {std::pair(-1.f, 1.8f), {1.f, 0.5f}})
    {
        for (int i = 0; i < 100; ++i)
        {
            player->game.input.turnWheel(steps);
            player->wait(0.02);
        }
        EXPECT_FLOAT_EQ(camera->cam_dist, end);
    }

    const auto storehouse = units->GetUnitOfType(FIELD_STORAGE);
    lookAt(*storehouse->cur_Prefab);
    tap(*storehouse);
    EXPECT_TRUE(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_Ware));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(Town, EveryKindOfThingBouncesAsSoonAsItIsPressed)
{
    constexpr vec3 aboveFoot{0, 0.5f, 0};
    const auto people = CitizenManager::Instance(); // whoever passes by would take the press
    for (const auto& group : {people->GetVipGroup(), people->GetCitizenGroup()})
        group->setActive(false);
    std::map<int, int> bounces; // by kind; each kind twice
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
    {
        if (bounces[unit->unit_index] == 2)
            continue;
        lookAt(*unit->cur_Prefab);
        const Object& frame = *unit->cur_Prefab->child(size_t(0));
        player->game.input.press(leftButton, mainCamera()->worldToScreen(frame.worldPosition() + aboveFoot));
        player->game.frame(1. / 60);
        player->game.frame(1. / 60); // it may have moved already, and goes over from that
        if (const auto pressed = FieldInputManager::Instance()->selectObj.fieldUnitObject)
        {
            const vec3 size = PartOf<unit_model_script>(pressed->fieldUnit)->object().scale();
            EXPECT_GT(glm::distance(size, vec3(1)), 0.01f) << pressed->object().name;
            ++bounces[pressed->fieldUnit->unit_index];
        }
        player->game.input.letGoOfAll();
        player->wait(0.6); // until it stands still again
    }
    for (const auto& [kind, times] : bounces)
        EXPECT_GT(times, 0) << _fieldUnit_DB.find(kind).model_name;
}

TEST_F(Town, AllThatIsSeenOfTheHudTakesTheClick)
{
    const auto hud = world().find("UIPanelMain")->get<Panel>();
    const auto with = player->game.picture();
    hud->alpha = 0;
    const auto without = player->game.picture();
    hud->alpha = 1;
    const auto isHud = [&](int x, int y) {
        const Color a = with->pixel(x, y), b = without->pixel(x, y);
        return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > 0.3f;
    };
    constexpr int step = 4;
    int seen = 0, missed = 0, taken = 0;
    for (int y = step; y < with->height() - step; y += step)
        for (int x = step; x < with->width() - step; x += step)
        {
            const auto touched = touchEvents().topmostAt({x, y});
            const bool isTaken = bool(touched);
            const bool isSeen = isHud(x, y) && isHud(x - 2, y) && isHud(x + 2, y) && isHud(x, y - 2) && isHud(x, y + 2);
            seen += isSeen;
            taken += isTaken && touched->getAbove<UIMain>();
            missed += isSeen && !isTaken;
        }
    EXPECT_GT(seen, 2000);
    EXPECT_EQ(missed, 0);
    EXPECT_LT(taken, 2 * seen); // and little beside it
}

TEST_F(Town, ADoubleClickOnTheWoodsOpensTheirPriceAndNoMore)
{
    const auto map = FieldMapManager::Instance();
    const auto isOnWoods = [&](vec2 at) {
        const auto ground = groundHit(mainCamera()->screenRay(at));
        const Cell cell = ground ? cellUnder(*ground) : Cell();
        return ground && map->Get_Map_ATT_FOG_value(cell.column, cell.row) == FOG_OPEN && !touchEvents().topmostAt(at);
    };
    vec2 woods{20, 20};
    while (woods.y < 720 && !isOnWoods(woods))
        woods = woods.x < 1250 ? woods + vec2(20, 0) : vec2(20, woods.y + 20);
    ASSERT_LT(woods.y, 720) << "no woods are in sight";
    const auto click = [&] {
        player->game.input.press(leftButton, woods);
        player->wait(0.08);
        player->game.input.release(leftButton, woods);
        player->wait(0.12);
    };
    const auto isPriceShown = [] { return bool(FindOpenScreen<HVUIPanelInterface>(e_UiPanel_HVCash)); };
    click();
    EXPECT_TRUE(isPriceShown());
    click();
    player->wait(1);
    EXPECT_TRUE(isPriceShown());
    player->pressBack();
    player->waitUntil([&] { return !isPriceShown(); });
    click();
    click();
    player->wait(1);
    EXPECT_TRUE(isPriceShown());
}

// One press for each, and only then it asks whether to leave.
TEST_F(Town, TheBackKeyClosesWhatIsOpen)
{
    const auto units = FieldUnitManager::Instance();
    const auto isShown = [](const char* name) {
        const auto part = world().find(name);
        return part && part->active();
    };
    const auto tapOn = [&](int kind) {
        const FieldUnit& unit = *units->FieldUnitByIndex(kind);
        lookAt(*unit.cur_Prefab);
        sweep(*player, {mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition())});
    };
    const struct
    {
        const char* name;
        std::function<void()> open;
        std::function<bool()> isOpen;
    } cases[] = {
        {"crops", [&] { tapOn(39); }, [] { return UiManager::Instance()->GetUIProductDragState(); }},
        {"a tree's name", [&] { tapOn(61); }, [&] { return isShown("UIBuildingTime"); }},
    };
    for (const auto& [name, open, isOpen] : cases)
    {
        SCOPED_TRACE(name);
        open();
        player->wait(0.5);
        EXPECT_TRUE(isOpen());
        player->pressBack();
        player->wait(0.5);
        EXPECT_FALSE(IsOpen(e_UiPanel_PopupGamePlayEnd));
    }
    player->pressBack();
    player->wait(0.5);
    EXPECT_TRUE(IsOpen(e_UiPanel_PopupGamePlayEnd));
}

} // namespace
