// The town grows into the woods.
#include "net/db_send_manager.h"
#include "tests/play/bad_day.h"
#include "town/ground/field_map_manager.h"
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
    const int64_t wealth = gold(), price = _fieldFogArea_DB.find(area).gold;
    touchWoods();
    spoil([this] { tap("okBtn"); });
    enter();
    EXPECT_EQ(gold(), isClear() ? wealth - price : wealth);
    EXPECT_TRUE(isClear() || day.ending != BadDay::Late);
}

INSTANTIATE_TEST_SUITE_P(Asking, WoodsOnABadDay, badDaysOf("unlockfarea"));

TEST_F(Woods, AskAgainOnceTheGameHasBegunAnew)
{
    touchWoods();
    DBSendManager::Instance()->MoveStartScene();
    player->wait(1);
    playOn(*player);
    player->wait(1);
    touchWoods();
    tap("okBtn");
    player->waitUntil(isClear, 10, "the storm");
}

} // namespace
