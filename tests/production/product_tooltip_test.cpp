// What a workshop's older screen tells of its products.
#include "buildings/upgrades/ui_upgrade_info.h"
#include "data/game_data_manager.h"
#include "production/product_tooltip.h"
#include "production/workshops/ui_product.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

struct ProductTooltip : InTown
{
    ProductTooltip()
    {
        screen = OpenScreen<UIProduct>();
        screen->SelectBuilding(FieldUnitManager::Instance()->FieldUnitByIndex(henHouse));
        player->wait(0.5);
    }

    // With showsIt the tooltip is checked while the button is still down, because it may vanish on
    // release.
    void touch(vec2 pixel, bool showsIt = false)
    {
        player->game.input.press(engine::leftButton, pixel);
        player->wait(0.1);
        if (showsIt)
        {
            EXPECT_TRUE(isShown());
        }
        player->game.input.release(engine::leftButton, pixel);
        player->wait(0.1);
    }
    void touchEgg()
    {
        // The pixel is worked out from the product's place in the world through the camera that
        // draws the screen's layer, so the touch follows the layout.
        const vec3 egg = engine::world().find("Products")->child("0/item")->worldPosition();
        touch(engine::cameraOfLayer(screen->object().layer)->worldToScreen(egg), true);
    }
    static bool isShown()
    {
        // A tooltip that was never made and one that is switched off both count as not shown.
        const auto tooltip = engine::world().first<Tooltip>();
        return tooltip && tooltip->object().active();
    }

    static constexpr int henHouse = 42, wheat = 1;
    Ref<UIProduct> screen;
};

TEST_F(ProductTooltip, HelpsWhereFoodIsMissing)
{
    GameDataManager::Instance()->materialAllInvenData = {{wheat, 50}};
    touchEgg();
    // With food at hand the tooltip lasts only as long as the press.
    EXPECT_FALSE(isShown());

    GameDataManager::Instance()->materialAllInvenData = {};
    touchEgg();
    // With none it stays after the release, until another touch closes it.
    EXPECT_TRUE(isShown());
    touch({850, 480}); // the window
    EXPECT_FALSE(isShown());

    touchEgg();
    tap("infoBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_UpgradeInfo));
    // Opening the info screen also puts the tooltip away.
    EXPECT_FALSE(isShown());
}

} // namespace
