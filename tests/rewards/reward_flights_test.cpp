#include "rewards/reward_flights.h"

#include "data/game_data_manager.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_item_ui_event.h"
#include "tests/ui/screens.h"
#include "ui/field_hud.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;
using enum e_RewardType;

constexpr double flight = 2.2; // with all that comes before it

class RewardFlights : public Screens
{
protected:
    RewardFlights()
    {
        screens->GetUIPanelGameObjectActive(e_UiPanel_Main);
        UserDataManager::Instance()->SetGold(100, false);
    }

    static size_t flying() { return GetFieldHudGroup(e_FieldBalloonGroup::FieldItemDropHUD)->childCount(); }

    Ref<FieldDropItemPrefab> addDrop()
    {
        const auto drop = AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, GameDataManager::fieldDropItemPrefab);
        return drop->get<FieldDropItemPrefab>();
    }

    Ref<Object> start = add(R"({"name": "Bakery", "position": [-300, -200, 0]})");
};

TEST_F(RewardFlights, CountAtOnceAndLandLater)
{
    GetItemEffect(start, {Gold, 0, 40});
    EXPECT_EQ(UserDataManager::Instance()->GetGold(), 140);
    player.wait(0.3);
    EXPECT_TRUE(player.sees("40"));
    EXPECT_GT(flying(), 0);
    player.wait(flight);
    EXPECT_EQ(flying(), 0);
}

TEST_F(RewardFlights, FollowTheirCounterAndTellInOrder)
{
    std::string told;
    vec3 last{0};
    const auto drop = addDrop();
    drop->StartDropItemPrefab(start, {Cash, 0, 3}, true);
    drop->fieldDropItemDelay = true;
    drop->ItemBezierCurveStartCallBack = [&](const s_RewardItemData&) { told += "starts "; };
    drop->ItemBezierCurveSingleEndCallBack = [&](const s_RewardItemData& reward) {
        told += "lands with " + std::to_string(reward.reward_amount);
        last = drop->object().child("itemObjParent")->worldPosition();
    };
    drop->ItemBezierCurveAllEndCallBack = [&](const s_RewardItemData&) { told += " ends"; };
    player.wait(6);
    EXPECT_EQ(told, "");

    drop->fieldDropItemDelay = false;
    const auto cash = HudCounter(Cash);
    player.wait(0.5);
    EXPECT_EQ(told, "starts ");
    cash->setWorldPosition({-1, 0.8, 0});
    player.wait(flight);
    EXPECT_EQ(told, "starts lands with 3 ends");
    EXPECT_NEAR(last.x, cash->worldPosition().x, 0.1);
    EXPECT_EQ(flying(), 0);
}

TEST_F(RewardFlights, NobodyWaitsForOneThatCannotBeSeen)
{
    Object& hidden = world().create("Elsewhere");
    hidden.layer = 9;
    addDrop()->StartDropItemPrefab(hidden, {Cash, 0, 1});
    addDrop()->StartDropItemPrefab(nullptr, {Gold, 0, 1});
    player.wait(1);
    EXPECT_EQ(flying(), 0);
}

TEST_F(RewardFlights, PackagesGoIntoTheMailbox)
{
    const std::vector<s_RewardItemData> package(4, {Mater, 1, 2});
    PackageItemInsert(package);
    EXPECT_EQ(flying(), 1);
    player.wait(0.65);
    EXPECT_EQ(flying(), 3);
    player.wait(flight);
    EXPECT_EQ(flying(), 0);

    TimeAttackItemInsert(package);
    TimeAttackItemInsert({});
    player.wait(0.5);
    EXPECT_EQ(flying(), 1);
}

TEST_F(RewardFlights, IconsShrinkFlyAndTell)
{
    const auto picture = add(R"({"name": "Slot", "TextureView": {"width": 200, "height": 200}})")->get<TextureView>();
    const auto icon = AddFieldHud(e_FieldBalloonGroup::RewarItemEventDropHUD, rewardItemUiEventPrefab);
    std::vector<int> arrived;
    const auto event = icon->get<RewardItemUiEvent>();
    event->StartRewardItemUiEvent(picture, GetBezierCurveEndWorldPosition(Gold), {Medal, 0, 15}, false, true);
    event->ItemBezierCurveAllEndCallBack = [&](const s_RewardItemData& reward) {
        arrived.push_back(reward.reward_amount);
    };
    player.wait(0.3);
    EXPECT_TRUE(player.sees("x15"));
    EXPECT_NEAR(icon->child(0)->scale().x, 0.6, 0.01);
    player.wait(flight);
    EXPECT_EQ(arrived, std::vector{15});
    EXPECT_FALSE(icon);
}

} // namespace
