// The line breaks in the middle of things, and the player begins anew: nothing is left of the session before.
#include "adventures/night_action/night_action_manager.h"
#include "core/game_time_manager.h"
#include "tests/play/in_town.h"
#include "tests/play/visits.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/sliding_toast.h"

namespace
{

using namespace quillhaven;

class NewSession : public InTown
{
protected:
    static Object& banner() { return *UserDataManager::Instance()->FindMainUILabel()->notiAchieve; }
    static void showBanner() { banner().get<SlidingToast>()->StartToast(); }

    void breakLine()
    {
        server.faults.play(serverError, "", 1);
        GameTimeManager::Instance()->GetServerTime();
        player->waitToSee("Start Menu", 20);
        server.faults.end();
        beginAnew();
    }
};

TEST_F(NewSession, BeginsAnew)
{
    constexpr int alarm = 75;
    const auto sounds = HVSoundManager::Instance();
    sounds->StartSound(alarm);
    showBanner();
    ASSERT_TRUE(sounds->GetLoopAudioSource().playing());
    ASSERT_TRUE(banner().active());
    breakLine();
    EXPECT_FALSE(sounds->GetLoopAudioSource().playing());
    EXPECT_FALSE(banner().active());
}

TEST_F(NewSession, ABannerGoesWithTheTownInWhichItCame)
{
    showBanner();
    visitTown(*player, quilla);
    comeHome(*player);
    EXPECT_FALSE(banner().active());
}

TEST_F(NewSession, LeavesTrollsWhereTheyCame)
{
    constexpr int friendId = 115, trolls = 1;
    visitTown(*player, friendId);
    NightActionManager::Instance()->StartNightFriend(trolls, 0);
    player->waitToSee("Trolls!");
    breakLine();
    player->wait(20);
    const auto monsters = world().find("NightCharGroup");
    EXPECT_TRUE(!monsters || monsters->children().empty());
    EXPECT_FALSE(player->sees("Trolls!"));
    EXPECT_TRUE(StateManager::Instance()->IsTownQuiet());
}

TEST_F(Road, ResidentsAreThereAlsoAfterABrokenStart)
{
    const auto player = begin();
    server.faults.play(serverError, "eventmap");
    player->waitToSee("OK", 60);
    server.faults.end();
    player->tap("OK");
    playOn(*player);
    player->wait(2);
    const auto residents = CitizenManager::Instance()->GetVipGroup();
    EXPECT_TRUE(residents->active());
    EXPECT_FALSE(residents->children().empty());
}

} // namespace
