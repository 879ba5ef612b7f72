/*
 * Tests how many of a good the popup proposes, how presses raise that number, and what it hands
 * over in the end. The fixture sets up a UI root, a small table and the player's level before it
 * opens the popup, and its callback keeps the last reward in given. amountOf() plays one whole
 * choice, so the popup has to be started in the wanted mode before each call.
 */
#include <gtest/gtest.h>

#include "production/storehouse/ui_popup_ware.h"

#include "engine/json.h"
#include "engine/layout.h"
#include "engine/runtime.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/material_stock.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class PickAGood : public testing::Test
{
protected:
    PickAGood()
    {
        instantiate(Layout::parse(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                                      "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                    "test", {});
        materialAllData.loadText(R"([
            {"material_index": 1, "category": 1, "market": 1, "level": 1, "marketSellCount": 10, "max_cost": 4},
            {"material_index": 2, "category": 2, "market": 1, "level": 1, "marketSellCount": 3, "max_cost": 9},
            {"material_index": 3, "category": 3, "market": 1, "level": 1, "marketSellCount": 10, "max_cost": 40},
            {"material_index": 4, "category": 1, "market": 1, "level": 9}])");
        UserDataManager::Instance()->UserLevel() = 5;
        popup = OpenScreen<UIPopupWare>();
        popup->UIPopupWareCallback = [this](const s_RewardItemData& reward) { given = reward; };
    }

    // What is handed over when the player has so many and presses the button for more so often.
    int amountOf(int material, int held, int presses = 0)
    {
        // Earlier cases leave goods behind; without this the amount held would be more than the
        // case says.
        Clear_materialAllInvenData();
        InsertMaterialInven(material, held, true);
        WareItem& cell = world().create("cell").add<WareItem>();
        cell.wareMtrlInven = {material, held};
        popup->SelectMtrlItem(cell);
        for (; presses > 0; --presses)
            popup->SellMtrlCountPlus(1);
        popup->SelectMtrlItemSellAdd();
        return given.reward_amount;
    }

    Runtime game{{}};
    Ref<UIPopupWare> popup;
    s_RewardItemData given;
};

TEST_F(PickAGood, OffersHalfOfIt)
{
    // Half of 3, 5 and 7 becomes 2, 2 and 4, and a single one is still offered whole. Presses stop
    // at what is held, at marketSellCount and at room: of 90 the half would be 45, but 10 go, or 3
    // when room is 3. Material 3 starts at 1, not at half, and two presses make it 3.
    const struct
    {
        int material, held, presses, amount, room = 100;
    } cases[] = {
        {1, 1, 0, 1},  {1, 1, 3, 1}, {1, 3, 0, 2},   {1, 5, 0, 2}, // halves go to the even neighbour
        {1, 7, 0, 4},  {1, 7, 9, 7}, {1, 90, 0, 10}, {1, 90, 5, 10},
        {2, 10, 0, 3}, {3, 8, 0, 1}, {3, 8, 2, 3},   {1, 90, 5, 3, 3},
    };
    for (const auto& [material, held, presses, amount, room] : cases)
    {
        popup->StartGuildUIPopupWare(room);
        EXPECT_EQ(amountOf(material, held, presses), amount) << material << ", held " << held;
        // Handing over also takes the goods from the stock: 7 held and 4 given leave 3.
        EXPECT_EQ(MaterialInvenCountByIndex(material), held - amount);
    }
}

TEST_F(PickAGood, OrdersAlsoWhatThePlayerHasNot)
{
    popup->StartGuildTradeUIPopupWare();
    // Material 4 asks for level 9 and is missing; the other three show although none is held.
    EXPECT_EQ(popup->object().getBelow<WareItem>().size(), 3u);
    EXPECT_EQ(amountOf(1, 0), 10);
    popup->StartGuildTradeUIPopupWare();
    // Ends at 5, so the marketSellCount of 3 does not limit an order.
    EXPECT_EQ(amountOf(2, 0, 1), 5);
    popup->StartGuildTradeUIPopupWare();
    // Cleared so that the 5 from before cannot pass for a new answer.
    given = {};
    popup->SelectMtrlItemSellAdd();
    EXPECT_EQ(given.reward_amount, 0) << "nothing is chosen yet";
}

} // namespace
