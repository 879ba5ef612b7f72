// The town grows into the woods.
#include "net/db_send_manager.h"
#include "production/storehouse/material_stock.h"
#include "tests/play/bad_day.h"
#include "town/ground/field_fog_manager.h"
#include "town/ground/field_map_manager.h"
#include "town/ground/flag_fog_script.h"
#include "town/ground/map_tables.h"

namespace
{

using namespace quillhaven;

class Woods : public InTown
{
protected:
    static constexpr int area = 3; // which a new player can clear

    static FieldFogData& fog() { return FieldMapManager::Instance()->fieldFogData; }
    static bool isClear() { return fog().Is_FieldAreaOpen(area) == FOG_CLEAR; }

    void touchWoods()
    {
        const FieldFogArea_DB& row = _fieldFogArea_DB.find(area);
        ASSERT_TRUE(fog().SetCurrentTileFog(row.tag_tile_x, row.tag_tile_y));
        player->wait(1);
    }
};

using WoodsOnABadDay = OnABadDay<Woods>;

// However the server answers, and whenever the game ends: they are cleared for their price, or not at all.
TEST_P(WoodsOnABadDay, CostWhatTheyCost)
{
    constexpr int clearWoods = 102;
    const int64_t wealth = gold(), price = _fieldFogArea_DB.find(area).gold;
    takeOn(clearWoods);
    touchWoods();
    spoil([this] { tap("okBtn"); });
    enter();
    EXPECT_EQ(gold(), isClear() ? wealth - price : wealth);
    EXPECT_EQ(doneFor(clearWoods), isClear());
    EXPECT_TRUE(isClear() || day.ending != BadDay::Late);
}

INSTANTIATE_TEST_SUITE_P(Asking, WoodsOnABadDay, badDaysOf("unlockfarea"));

// After the storm somebody has found something.
TEST_F(Woods, GiveSomethingAwayAsTheyGo)
{
    constexpr int deed = 810;
    touchWoods();
    tap("okBtn");
    player->waitUntil([] { return FieldFogManager::Instance()->IsLandShown() && isClear(); }, 10, "the storm");
    player->wait(2.5);
    EXPECT_FALSE(IsOpen(e_UiPanel_Conv));
    player->waitUntil([] { return IsOpen(e_UiPanel_Conv); }, 1, "the talk");
    player->waitToSee("Tansy");
    show("find");
    listen();
    EXPECT_EQ(MaterialInvenCountByIndex(deed), 1);
}

TEST_F(Woods, KeepWhatWasFoundForWhoeverLeavesBefore)
{
    constexpr int deed = 810;
    touchWoods();
    tap("okBtn");
    player->waitUntil(isClear, 10, "the storm");
    enter();
    player->waitToSee("Tansy");
    listen();
    EXPECT_EQ(MaterialInvenCountByIndex(deed), 1);
    expectAgreement();
    enter();
    player->wait(3);
    EXPECT_FALSE(player->sees("Tansy")) << "it was handed over already";
}

TEST_F(Woods, AskAgainOnceTheGameHasBegunAnew)
{
    touchWoods();
    DBSendManager::Instance()->MoveStartScene();
    player->wait(1);
    playOn();
    player->wait(1);
    touchWoods();
    tap("okBtn");
    player->waitUntil(isClear, 10, "the storm");
}

// Whatever grows behind it.
TEST_F(Woods, AreAskedForByTheirFlag)
{
    constexpr int tulips = 65;
    const FieldFogArea_DB& row = _fieldFogArea_DB.find(area);
    lookAt({row.tag_tile_x, row.tag_tile_y});
    player->wait(0.2);
    const auto flags = world().find("FogFlagObjects")->getBelow<FlagFogScript>();
    const auto flag = std::ranges::find(flags, area, [](const auto& each) { return each->fog_index; });
    ASSERT_NE(flag, flags.end());
    const vec3 foot = (*flag)->object().child(size_t(0))->worldPosition();
    const vec2 cloth = mainCamera()->worldToScreen(foot + vec3(0, 1.7f, 0));
    const vec3 behind = groundHit(mainCamera()->screenRay(cloth)).value();
    town()->FieldUnitByIndex(tulips)->cur_Prefab->setPosition(behind - vec3(0.5f, 0, -0.5f));
    player->wait(0.1);
    show("flag");
    sweep(*player, {cloth});
    player->wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_HVCash));
}

TEST_F(Woods, AreNotAskedForThroughAFinishedBuilding)
{
    changeAccount([](Account& account) {
        account.town.units[9000] = {
            .guid = 9000, .kind = cottage, .x = 19, .z = 42, .built = toText(utcNow() - std::chrono::seconds(1))};
    });
    enter();
    const FieldUnitPtr house = town()->FieldUnitByGuid("9000");
    player->waitUntil([&] { return house->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    const FieldFogArea_DB& row = _fieldFogArea_DB.find(area);
    const Cell besideFlag{row.tag_tile_x / 5 * 5 + (row.tag_tile_x % 5 < 2 ? 4 : 0), row.tag_tile_y};
    lookAt(besideFlag);
    house->cur_StagePrefab->setPosition(cellCorner(besideFlag));
    player->wait(0.2);
    show("before-the-woods");
    sweep(*player, {mainCamera()->worldToScreen(cellCentre(besideFlag))});
    player->wait(1);
    EXPECT_EQ(house->pro_state, PRODUCT_STATE_NONE);
    EXPECT_FALSE(IsOpen(e_UiPanel_HVCash));
}

} // namespace
