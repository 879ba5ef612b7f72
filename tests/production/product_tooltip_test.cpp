// What a workshop's older screen tells of its products.
#include "buildings/ui_upgrade_info.h"
#include "data/game_data_manager.h"
#include "production/product_tooltip.h"
#include "production/ui_product.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

struct ProductTooltip : InTown
{
    ProductTooltip()
    {
        screen = OpenScreen<UIProduct>(e_UiPanel_Product);
        screen->SelectBuilding(FieldUnitManager::Instance()->FieldUnitByIndex(henHouse));
        player->wait(0.5);
    }

    // The tooltip as it stands while the product is held.
    Ref<Tooltip> touchEgg()
    {
        const vec3 egg = engine::world().find("Products")->child("0/item")->worldPosition();
        const vec2 at = engine::cameraOfLayer(screen->object().layer)->worldToScreen(egg);
        player->game.input.press(engine::leftButton, at);
        player->wait(0.1);
        const auto tooltip = engine::world().first<Tooltip>();
        player->game.picture()->savePng("/tmp/popups/tip" + std::to_string(tooltip && tooltip->OffersHelp()) + ".png");
        EXPECT_TRUE(tooltip && tooltip->object().active());
        player->game.input.release(engine::leftButton, at);
        player->wait(0.1);
        return tooltip;
    }

    static constexpr int henHouse = 42, wheat = 1;
    Ref<UIProduct> screen;
};

TEST_F(ProductTooltip, HelpsWhereFoodIsMissing)
{
    GameDataManager::Instance()->materialAllInvenData = {{wheat, 50}};
    auto tooltip = touchEgg();
    EXPECT_FALSE(tooltip->object().active());

    GameDataManager::Instance()->materialAllInvenData = {};
    tooltip = touchEgg();
    EXPECT_TRUE(tooltip->object().active());
    player->tap("Window"); // anywhere else
    player->wait(0.1);
    EXPECT_FALSE(tooltip->object().active());

    touchEgg();
    tap("infoBtn");
    EXPECT_TRUE(IsOpen(e_UiPanel_UpgradeInfo));
    EXPECT_FALSE(tooltip->object().active());
}

} // namespace
