#include "quests/quest_manager.h"
#include "tests/play/in_town.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class Achievements : public InTown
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

TEST_F(Achievements, AreClaimedOnceAndMoveToTheSecondTab)
{
    earn(1200); // of the 1,000 of the first step
    player->wait(0.5);
    open();
    EXPECT_TRUE(player->sees("1200/1000"));
    player->tap("Claim");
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

TEST_F(Achievements, AClaimIsPaidOnceOnBadDays)
{
    for (const BadDay& day : badDays)
    {
        SCOPED_TRACE(day.name);
        earn(1200);
        player->wait(0.5);
        spoil(day, "achvreward", [&] {
            open();
            player->tap("Claim");
            player->wait(0.5);
        });
        enter();
        if (quests()->ArchiveCompleteCount() == 0) // the player claims it again
        {
            open();
            player->tap("Claim");
            player->wait(1);
            enter();
        }
        EXPECT_EQ(gold(), 1100);
        forget();
        enter();
    }
}

TEST_F(Achievements, AreShownByTheHallOfFame)
{
    constexpr int hallOfFame = 6;
    server.change(UserDataManager::Instance()->UserGuid(), [](Account& player) {
        Town& town = player.town;
        const int64_t guid = town.nextGuid++;
        town.units[guid] = {.guid = guid, .kind = hallOfFame, .x = 23, .z = 33};
    });
    enter();
    earn(1200);
    player->waitToSee("Full purse", 10); // the banner
    player->wait(1);
    player->tap("Collect");
    player->wait(1.5);
    const auto hall = town()->FieldUnitByIndex(hallOfFame);
    const vec2 at = mainCamera()->worldToScreen(hall->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.3f, 0));
    player->game.input.press(leftButton, at);
    player->wait(0.05);
    player->game.input.release(leftButton, at);
    player->waitToSee("Claim", 5);
}

} // namespace
