/*
 * Tests pictures that fall and vanish, the panel depths of a reward in its slot, and a row that is
 * pushed sideways according to its height. The falling ones come from addFall(), whose callback
 * writes each reported value into told, so a test can check both the order and the number of
 * reports. Each test lets time run with player.wait() and then reads the state of the objects.
 */
#include "engine/field/hit_box.h"
#include "events/places/hv_event_object_script.h"
#include "production/hv_material_prefab.h"
#include "production/hv_product_fall_item.h"
#include "tests/ui/screens.h"
#include "ui/widgets/hv_curve_scroll_item.h"

namespace
{

using namespace quillhaven;

class FallingPictures : public Screens
{
protected:
    Ref<HVProductFallItem> addFall()
    {
        const auto fall = addChild(root, "Prefabs/Q_UI_Prefabs/HVProductFallItem")->get<HVProductFallItem>();
        fall->MoveEndCallback = [this](int value) { told.push_back(value); };
        return fall;
    }

    std::vector<int> told;
};

TEST_F(FallingPictures, TellOnceThatTheyAreGone)
{
    auto fall = addFall();
    fall->UIStartHVProductFallItem(1, 7);
    player.wait(0.4);
    // Nothing is told while it still falls. By 1.4 seconds the 7 given at the start has arrived
    // exactly once, and the Ref is empty because the object is gone.
    EXPECT_EQ(told, std::vector<int>{});
    player.wait(1);
    EXPECT_EQ(told, std::vector{7});
    EXPECT_FALSE(fall);
}

TEST_F(FallingPictures, LeaveWhatTheyFellOn)
{
    Object& eye = world().create("eye");
    Camera& camera = eye.add<Camera>();
    camera.main = true;
    Object& place = world().create("Place");
    place.setPosition({0, 0, 20});
    auto& event = place.add<HVEventObjectScript>();
    event.touchIcon = world().create("touch");
    world().create("event_frame", place).add<HitBox>();

    addFall()->StartHVProductFallItem(event, 1, 0.5f, 3);
    // Checked without any wait: the icon goes out as the fall starts, not when it ends.
    EXPECT_FALSE(event.touchIcon->active());
    addFall()->StartAdvProductFallItem(place, 1, 4);
    player.wait(1.5);
    // Both falls run at the same time, and each reports its own last argument.
    EXPECT_EQ(told, (std::vector{3, 4}));
    EXPECT_TRUE(place.active());
}

TEST_F(FallingPictures, ARewardLiesBeforeItsSlot)
{
    const auto slot = add(R"({"name": "Slot", "Panel": {"depth": 40}})");
    const auto reward = addChild(slot, "Prefabs/Q_UI_Prefabs/HVMaterialPrefab")->get<HVMaterialPrefab>();
    reward->StartHVMaterialPrefab(slot, {e_RewardType::Mater, 1});
    const auto depths = [&] {
        return std::pair(reward->object().child("curPanel")->get<Panel>()->depth,
                         reward->object().child("itemPanel")->get<Panel>()->depth);
    };
    // The two panels stand 1 and 2 above the slot's depth of 40.
    EXPECT_EQ(depths(), std::pair(41, 42));
    // The reward is not started again, so it has to follow its slot by itself.
    slot->get<Panel>()->depth = 140; // its screen was stacked
    player.wait(0.6);
    EXPECT_EQ(depths(), std::pair(141, 142));
}

TEST_F(FallingPictures, ARowIsBentTheFartherItIsFromTheMiddle)
{
    const struct
    {
        // At height 0.5 a left row moves by 0.04 and a right one by -0.04. The sign of the height
        // makes no difference, and at 0.9 the row is back at 0.
        bool left;
        float height, x;
    } cases[] = {{true, 0.5f, 0.04f}, {false, 0.5f, -0.04f}, {true, -0.5f, 0.04f}, {true, 0.9f, 0}};
    for (const auto& [left, height, x] : cases)
    {
        const auto row = add(R"({"HVCurveScrollItem": {"curveObj": "."}})");
        row->get<HVCurveScrollItem>()->left = left;
        player.wait(0.1);
        // The row is placed at x 0, so any shift measured below comes from the widget.
        row->setWorldPosition({0, height, 0});
        player.wait(0.1);
        EXPECT_NEAR(row->worldPosition().x, x, 0.001) << height;
    }
}

} // namespace
