#include <cstdlib>

#include "quests/level_requests.h"
#include "tests/play/in_town.h"
#include "town/map/save_activity_requests.h"

namespace
{

using namespace quillhaven;

// What the player sees of new levels, and that game and server agree on what they bring.
class Levels : public InTown
{
protected:
    void gainExp(int amount) // as a touched tree brings it
    {
        Add_SaveActivity_List(e_RewardType::Exp, amount, 0);
        DBSend_Get_SaveActivity(e_ServerPHPType::User, e_SaveActivityType::NONE, {});
        UserDataManager::Instance()->AddExp(amount, true, false);
    }

    void look(const std::string& name) const
    {
        if (const char* folder = std::getenv("PICTURES"))
            player->game.picture()->savePng(folder + ("/" + name + ".png"));
    }
};

TEST_F(Levels, ANewLevelIsCelebrated)
{
    gainExp(14);
    player->waitToSee("Level up!", 10);
    player->wait(0.3);
    look("level_a");
    player->wait(1);
    look("level_b");
    player->wait(2);
    look("level_c");
    tap("Hooray!");
    player->wait(0.3);
    look("level_d");
    player->wait(3);
    look("level_e");
    EXPECT_EQ(gold(), 1100);
}

} // namespace
