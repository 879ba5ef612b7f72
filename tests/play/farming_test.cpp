// Fields under the player's finger, against the local server: sown and harvested in sweeps, and never for nothing or
// twice.
#include "core/state_manager.h"
#include "net/db_send_manager.h"
#include "production/storehouse/material_stock.h"
#include "production/ui_product_drag.h"
#include "tests/play/bad_day.h"
#include "town/editing/field_input_manager.h"
#include "town/scenes/action_cam.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_parts.h"
#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;

class Farming : public InTown
{
protected:
    Farming() { lookAround(); }

    // The town, from the logo on, with the camera over the wheat.
    void enter()
    {
        InTown::enter();
        lookAround();
    }

    void lookAround()
    {
        fields = FieldUnitManager::Instance()->GetProductUnitListByIndex(39);
        std::erase_if(fields, [this](const FieldUnitPtr& field) { return field->pos_x > fieldsOfWheat; });
        std::erase_if(fields, [this](const FieldUnitPtr& field) { return field->pos_z != fields.front()->pos_z; });
        world().findTagged("LookObject")->setWorldPosition(fields.front()->cur_Prefab->worldPosition());
        player->wait(0.2);
        server.takeReceived();
    }

    static vec2 placeOf(const FieldUnit& unit) // on the screen
    {
        return mainCamera()->worldToScreen(unit.cur_Prefab->child(size_t(0))->worldPosition());
    }

    void tap(const FieldUnit& unit) { sweep(*player, {placeOf(unit)}); }

    vec2 placeOfItem(size_t place)
    {
        const auto items = UiManager::Instance()->GetUIProductDrag()->child("productDrag");
        const Object& item = *items->child(place);
        return cameraOfLayer(item.layer)->worldToScreen(item.worldPosition());
    }

    void harvest()
    {
        tap(*fields[0]);
        player->wait(1);
        sweep(*player, {placeOf(*fields[0]), placeOf(*fields[1])});
    }

    void sow()
    {
        tap(*fields[0]);
        player->wait(1);
        sweep(*player, {placeOfItem(0), placeOf(*fields[0]), placeOf(*fields[1])});
    }

    int growing(int material) const
    {
        return int(std::ranges::count_if(
            fields, [=](const FieldUnitPtr& field) { return field->pMtrlData[0].material_index == material; }));
    }

    static constexpr int fieldsOfWheat = 11; // their last column
    std::vector<FieldUnitPtr> fields;
};

TEST_F(Farming, IsASweepToHarvestAndASweepToSow)
{
    const auto experience = [] { return UserDataManager::Instance()->GetExp(); };
    ASSERT_EQ(growing(wheat), 2);
    const int before = MaterialInvenCountByIndex(wheat);
    const int64_t exp = experience();
    ASSERT_GT(before, 0);

    harvest();
    EXPECT_EQ(growing(wheat), 0);
    EXPECT_EQ(fields[0]->cur_farm_index, 0);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + 4);
    EXPECT_EQ(experience(), exp + 2);
    EXPECT_EQ(asked("collectprodtaskfield"), 1);
    EXPECT_FALSE(UiManager::Instance()->GetUIProductDragState());

    sow();
    EXPECT_EQ(growing(wheat), 2);
    EXPECT_EQ(fields[1]->cur_farm_index, 401);
    EXPECT_EQ(fields[0]->pro_state, PRODUCT_STATE_START);
    EXPECT_EQ(asked("setprodtaskfield"), 1);
    player->wait(1);
    EXPECT_EQ(takeReports(), std::vector<std::string>{});

    enter();
    EXPECT_EQ(growing(wheat), 2);
    EXPECT_EQ(fields[0]->pro_state, PRODUCT_STATE_START);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + 4);
    EXPECT_EQ(experience(), exp + 2);

    setUtcNow(utcNow() + 61s);
    player->wait(0.2);
    EXPECT_EQ(fields[0]->pro_state, PRODUCT_STATE_NONE);
    harvest();
    EXPECT_EQ(MaterialInvenCountByIndex(wheat), before + 8);
}

// By its button, and when it is dragged onto a field.
TEST_F(Farming, HasOnePriceForSeeds)
{
    constexpr int corn = 2, price = 8;
    changeAccount([&](Account& account) {
        account.level = 2;
        account.materials[corn] = 0;
    });
    enter();
    harvest();
    const auto user = UserDataManager::Instance();
    const int64_t gold = user->GetGold(), cash = user->GetCash();
    tap(*fields[0]);
    player->wait(1);
    show("seeds");
    EXPECT_TRUE(player->sees(std::to_string(price)));
    sweep(*player, {placeOfItem(1), placeOf(*fields[0])});
    player->wait(1);
    show("seeds_dragged");
    EXPECT_TRUE(player->sees(std::to_string(price)));
    player->tap("okBtn");
    player->wait(1);
    EXPECT_EQ(growing(corn), 1);
    EXPECT_EQ(user->GetGold(), gold - price);
    EXPECT_EQ(user->GetCash(), cash);
    enter();
    EXPECT_EQ(growing(corn), 1);
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), gold - price);
}

TEST_F(Farming, MeetsPlantsWhereTheyAreSeen)
{
    const auto topsOf = [](const FieldUnit& field) { // of the far plants: behind them lies something else
        const vec3 ahead = mainCamera()->screenRay(screenSize() / 2.f).direction;
        const vec3 middle = field.cur_Prefab->child(size_t(0))->worldPosition();
        return mainCamera()->worldToScreen(middle + glm::normalize(vec3(ahead.x, 0, ahead.z)) + vec3(0, 0.3f, 0));
    };
    sweep(*player, {topsOf(*fields[0])});
    player->wait(1);
    const vec2 tool = placeOfItem(0);
    sweep(*player, {tool, tool - vec2(0, 30)}); // over no field: the tool waits again
    EXPECT_EQ(placeOfItem(0), tool);
    sweep(*player, {tool, topsOf(*fields[0]), topsOf(*fields[1])});
    EXPECT_EQ(growing(wheat), 0);
}

using FarmingOnABadDay = OnABadDay<Farming>;

// Whatever the server says and whenever the game ends: a crop is still on its field or in the storehouse, and both
// sides know which.
TEST_P(FarmingOnABadDay, LosesAndDoublesNothing)
{
    const bool sows = day.mode == "setprodtaskfield";
    const int all = MaterialInvenCountByIndex(wheat) + 4;
    if (sows)
        harvest();
    player->wait(1);
    spoil([&] { sows ? sow() : harvest(); });
    enter();

    const int onFields = sows ? 0 : growing(wheat);
    EXPECT_EQ(MaterialInvenCountByIndex(wheat) + 2 * onFields, all);
    EXPECT_EQ(UserDataManager::Instance()->GetExp() + onFields, 2);
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), 1000);

    // The server takes what the game does next.
    setUtcNow(utcNow() + 61s);
    player->wait(0.5);
    growing(wheat) > 0 ? harvest() : sow();
    player->wait(1);
    EXPECT_FALSE(player->sees("OK"));
}

INSTANTIATE_TEST_SUITE_P(Asking, FarmingOnABadDay, badDaysOf("collectprodtaskfield", "setprodtaskfield"));

} // namespace
