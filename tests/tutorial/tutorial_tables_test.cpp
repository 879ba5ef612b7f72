#include <gtest/gtest.h>

#include <sstream>

#include "tutorial/tutorial_tables.h"

#include "core/resolution_manager.h"
#include "engine/json.h"
#include "game/start_game.h"

namespace
{

using namespace quillhaven;

TEST(Tutorial, FingersKeepToTheEdgesOfAWideScreen)
{
    RuntimeSettings settings = gameSettings();
    settings.width = 2160;
    settings.height = 1080;
    Runtime game(settings);
    startGame();
    game.frame(0.02);
    game.frame(0.02);
    ASSERT_EQ(int(ResolutionManager::Instance()->ResVec().x), 120);

    using Position = std::vector<int>;
    const struct
    {
        int resolution;
        Position finger, explain, movedFinger, movedExplain;
    } cases[] = {
        {0, {100, 50}, {100, 50}, {100, 50}, {100, 50}}, {1, {100, 50}, {-100, 50}, {220, 50}, {-220, 50}},
        {3, {100, 50}, {100, 50}, {100, 50}, {100, 50}}, // y alone
        {5, {-1, 0}, {100, 0}, {-121, 0}, {100, 0}},     {5, {0, 0}, {100, 0}, {0, 0}, {100, 0}},
        {8, {100, 0}, {1, 0}, {100, 0}, {121, 0}},       {8, {}, {}, {}, {}},
        {12, {100, 0}, {100, 0}, {100, 0}, {100, 0}},
    };
    for (const auto& [resolution, finger, explain, movedFinger, movedExplain] : cases)
    {
        s_Tutorial row{.explain_position = explain, .finger_position = finger, .resolution = resolution};
        ResPosParse(row);
        EXPECT_EQ(row.finger_position, movedFinger) << resolution;
        EXPECT_EQ(row.explain_position, movedExplain) << resolution;
    }
}

// These words stand beside buttons. A tutorial whose row names one would wait for ever once the button had lost it.
TEST(Tutorial, RowsCanWaitForTheseButtons)
{
    std::istringstream words(
        "AnimalBuild BattlePassClick BuildUpgadeStartButton ClearSelReinforceItemSlot ClickHeroManage "
        "ClickStartPowerUpButton ClickWeaponChange CtntStart CustomBtnClick CustomBuyBtn DungeonStageCombat "
        "FbPhotoLoad HeroSlotBuy ItemInfoBtnClick MarketItemBuyButtonClick MarketMyShopManagement "
        "MiniGameStart More MtrlSearchClick MyPhotoDel NpcEmployPanelClick OpenHeroList OtherMtrlSearch "
        "PostIconClick ProfileMenu ProfileMenuLoad RenewHeroSlot ShopBtnClick TodayMissionClick "
        "TowerGameContinue TowerGamePlayEnd TowerGameRank TowerGameReward TowerGameRotate TowerGameStart "
        "WeaponSlotBuy WhaleShopMtrlDelivery WhaleShopMtrlDeliveryPopOk");
    Json rows = Json::array();
    for (std::string word; words >> word;)
        rows.push_back({int(rows.size()) + 1, 1, 1, 0, word});
    takeReports();
    tutorialAllData.loadText(rows.dump());
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

} // namespace
