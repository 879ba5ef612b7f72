// The line breaks in the middle of things, and the player begins anew: nothing is left of the session before.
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
        player->waitToSee("back to the title", 20);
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

} // namespace
