#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "quests/levels/level_up_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "tests/user/asked_server.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace
{

using namespace quillhaven;
using enum e_RewardType;

using Lines = std::vector<std::string>;
using Rewards = std::vector<s_RewardItemData>;

class RewardPopup : public Screens
{
protected:
    RewardPopup()
    {
        setTexts({{69, "Gold"}, {358, "Rubies"}, {359, "Experience"}, {1447, "Thank you!"}});
        UserDataManager::Instance()->SetGold(0, false);
    }

    Ref<UIPanelDGRewardScriptV2> openPopup() { return OpenScreen<UIPanelDGRewardScriptV2>(); }
    void close()
    {
        player.wait(0.4 + 0.3 * 6);
        player.pressBack();
    }
    bool isShown() const { return isOpen(e_UiPanel_DGReward); }
    static int64_t gold() { return UserDataManager::Instance()->GetGold(); }
};

TEST_F(RewardPopup, ShowsOneAfterTheOtherAndThenCloses)
{
    int closed = 0;
    const auto popup = openPopup();
    popup->StartLevelUpContentReward({{Gold, 0, 5}, {Cash, 0, 2}});
    popup->PanelCloseCallback = [&] { ++closed; };
    player.wait(0.4);
    EXPECT_TRUE(player.sees("Gold X 5"));
    EXPECT_FALSE(player.sees("Rubies X 2"));
    player.pressBack();
    player.wait(0.4);
    EXPECT_TRUE(player.sees("Rubies X 2"));
    player.pressBack();
    EXPECT_TRUE(isShown());
    player.wait(0.6);
    player.tap("bottomBtn");
    EXPECT_FALSE(isShown());
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(gold(), 0); // its owner gives it

    openPopup()->StartLevelUpContentReward({{Gold, 0, 5}});
    close();
    EXPECT_EQ(closed, 1);
}

TEST_F(RewardPopup, WhoeverIsToldMayShowTheNext)
{
    const auto popup = openPopup();
    popup->StartCtntReward({{Gold, 0, 5}});
    popup->PanelCloseCallback = [&] { openPopup()->StartCtntReward({{Cash, 0, 7}}); };
    close();
    EXPECT_TRUE(isShown());
    player.wait(0.4);
    EXPECT_TRUE(player.sees("Rubies X 7"));
    close();
    EXPECT_FALSE(isShown());
}

TEST_F(RewardPopup, GivesMoreThanItHasRoomFor)
{
    openPopup()->StartUIWhaleShopReward(Rewards(6, {Gold, 0, 10}));
    EXPECT_EQ(gold(), 60);
    const auto slots = screens->GetUiPanelArr(e_UiPanel_DGReward)->child("itemGroup/itemGroupFour")->children();
    player.wait(2);
    EXPECT_TRUE(slots[3]->active());
    close();
    EXPECT_FALSE(isShown());
}

TEST_F(RewardPopup, PlacesItsSlots)
{
    const struct
    {
        size_t count;
        const char* group;
        float title, firstX;
    } cases[] = {{1, "itemGroupFour", 406, 0}, {3, "itemGroupFour", 406, -400}, {4, "itemGroupFour", 406, -600},
                 {5, "itemGroupFive", 451, 0}, {6, "itemGroupSix", 451, 0},     {7, "itemGroupFive", 451, 0}};
    for (const auto& [count, group, title, firstX] : cases)
    {
        SCOPED_TRACE(count);
        const auto popup = openPopup();
        popup->StartGuildRaidClearReward(Rewards(count, {Gold, 0, 1}));
        player.wait(0.3 * double(count) + 0.1);
        const auto slots = popup->object().child("itemGroup")->child(group);
        EXPECT_EQ(popup->object().child("topGroup")->position().y, title);
        if (count <= 4) // the others have fixed places
        {
            EXPECT_EQ(slots->child(0)->position().x, firstX);
        }
        size_t shown = 0;
        for (const auto& slot : slots->children())
            shown += slot->active();
        EXPECT_EQ(shown, std::min(count, slots->childCount()));
        close();
    }
}

class StageRewards : public RewardPopup
{
protected:
    void finishStage()
    {
        openPopup()->StartUIPanelDGReward(
            3, {.slotIndex = 2,
                .rewardItemList = {{Exp, 0, 10}, {Gold, 0, 10}, {Character, 1}, {Cash, 0, 9}},
                .rewardRateList = {"1.5", "2", "3"},
                .event_hero_buff_count = 3});
    }

    AskedServer server;
};

TEST_F(StageRewards, AreMultiplied)
{
    finishStage();
    player.wait(1.2);
    EXPECT_TRUE(player.sees("Experience X 15"));
    EXPECT_TRUE(player.sees("Gold X 20 + 3"));
    EXPECT_FALSE(player.sees("Rubies")); // has no rate
    EXPECT_EQ(gold(), 23);
    EXPECT_TRUE(LevelUpManager::Instance()->WaitLvCheck);
}

TEST_F(StageRewards, AreAskedForOnceAndEndTheStageOnce)
{
    finishStage();
    player.wait(2);
    server.asked();
    for (int i = 0; i < 3; ++i)
        player.pressBack();
    EXPECT_EQ(server.asked(), (Lines{R"(rewardstage ["0","3","2"])"}));
    player.wait(0.1);
    EXPECT_FALSE(isShown());
    EXPECT_FALSE(LevelUpManager::Instance()->WaitLvCheck);

    openPopup()->StartUIPanelDGDailyReward({Gold, 0, 1}); // belongs to no stage
    close();
    EXPECT_FALSE(isShown());
    EXPECT_EQ(server.asked(), Lines{});
}

} // namespace
