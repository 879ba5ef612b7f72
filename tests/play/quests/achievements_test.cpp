#include "quests/quest_manager.h"
#include "tests/play/bad_day.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class HallOfFame : public InTown
{
protected:
    static void earn(int goldEarned) { quests()->ArchiveStateChange(ARCHIVE_GoldGet, 0, 0, goldEarned); }
    static Ref<QuestManager> quests() { return QuestManager::Instance(); }

    void open()
    {
        UiManager::Instance()->GetUiMainScript()->UIPanelAchieve();
        player->wait(1);
    }

    const int64_t before = gold();
};

TEST_F(HallOfFame, AreClaimedOnceAndMoveToTheSecondTab)
{
    earn(1200); // of the 1,000 of the first step
    player->wait(0.5);
    open();
    EXPECT_TRUE(player->sees("1200/1000"));
    player->tap("Collect");
    player->wait(2);
    EXPECT_TRUE(player->sees("1200/10000"));
    EXPECT_FALSE(player->sees("1200/1000\n"));
    player->tap("Rewarded");
    player->wait(0.5);
    EXPECT_TRUE(player->sees("Done"));
    EXPECT_EQ(gold(), before + 100);
    closeAll();
    enter();
    EXPECT_EQ(gold(), before + 100);
    EXPECT_EQ(quests()->ArchiveCompleteCount(), 1);
}

TEST_F(HallOfFame, CountsFlowersAmongWhatWasBuilt)
{
    constexpr int builder = 3, tulips = 65;
    const size_t before = town()->_fieldUnitList.size();
    town()->CreateFieldUnit_Buy(tulips, town()->GetAsidePosForSameUnit(tulips, 0));
    player->wait(0.5);
    placeHeld();
    EXPECT_GT(town()->_fieldUnitList.size(), before);
    for (const s_UserAchieveData& step : quests()->userArchiveData)
        if (step.achieveIndex == builder)
            EXPECT_EQ(step.progress, 1);
}

using HallOfFameOnABadDay = OnABadDay<HallOfFame>;

TEST_P(HallOfFameOnABadDay, AClaimIsPaidOnce)
{
    earn(1200);
    player->wait(0.5);
    spoil([this] {
        open();
        player->tap("Collect");
        player->wait(0.5);
    });
    enter();
    EXPECT_EQ(quests()->ArchiveShowList().front().achieveSubIndex, 1 + quests()->ArchiveCompleteCount())
        << "what was not paid can still be claimed";
    if (quests()->ArchiveCompleteCount() == 0) // the player claims it again
    {
        open();
        player->tap("Collect");
        player->wait(1);
        enter();
    }
    EXPECT_EQ(gold(), 1100);
}

INSTANTIATE_TEST_SUITE_P(Asking, HallOfFameOnABadDay, badDaysOf("achvreward"));

TEST_F(HallOfFame, AreShownByTheHallOfFame)
{
    constexpr int hallOfFame = 6;
    server.change(UserDataManager::Instance()->UserGuid(), [](Account& player) {
        Town& town = player.town;
        const int64_t guid = town.nextGuid++;
        town.units[guid] = {.guid = guid, .kind = hallOfFame, .x = 23, .z = 33};
    });
    enter();
    const auto tapHall = [&] {
        const auto hall = town()->FieldUnitByIndex(hallOfFame);
        lookAt({hall->pos_x, hall->pos_z});
        player->wait(0.2);
        const vec3 door = hall->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.3f, 0);
        player->game.input.press(leftButton, mainCamera()->worldToScreen(door));
        player->wait(0.05);
        player->game.input.release(leftButton, mainCamera()->worldToScreen(door));
        player->waitToSee("Steps rewarded: 0/9", 5);
    };
    tapHall(); // nothing waits there
    closeAll();
    earn(1200);
    player->waitToSee("Full purse", 10); // the banner
    player->wait(1);
    player->tap("Show me");
    player->wait(1.5);
    tapHall();
    EXPECT_TRUE(player->sees("Collect"));
}

TEST_F(HallOfFame, TellsOfThemOnceItIsOpen)
{
    constexpr int hallOfFame = 6;
    changeAccount([](Account& player) {
        player.town.units[9000] = {
            .guid = 9000, .kind = hallOfFame, .x = 23, .z = 33, .built = toText(utcNow() + std::chrono::minutes(1))};
    });
    enter();
    const FieldUnitPtr hall = town()->FieldUnitByGuid("9000");
    earn(1200);
    player->wait(5);
    EXPECT_FALSE(player->sees("Full purse"));
    EXPECT_FALSE(hall->ItemBalloonBack_Prefab);
    setUtcNow(utcNow() + std::chrono::minutes(1));
    player->waitUntil([&] { return hall->pro_state == BUILDING_STATE_COMPLET_TOUCH; }, 10, "the finished site");
    hall->CompleteBuilding(false);
    player->waitToSee("Full purse", 10);
    EXPECT_TRUE(hall->ItemBalloonBack_Prefab);
}

} // namespace
