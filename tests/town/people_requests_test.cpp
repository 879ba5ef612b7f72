/*
 * Checks the requests about the town's people from both ends: what the server receives, and what
 * changes in CitizenManager afterwards. Each test fills myAllVipList, calls a DBSend function, and
 * then waits a moment before it looks.
 */
#include "town/people/people_requests.h"

#include "core/game_time_manager.h"
#include "engine/json.h"
#include "tests/play/in_town.h"
#include "town/people/citizen_manager.h"

namespace
{

using namespace quillhaven;

class PeopleRequests : public InTown
{
protected:
    static constexpr int64_t postwoman = 1; // whom everybody has
    static constexpr int kind = 4;

    // Gives the data of the first request of this mode without its first entry, or an empty text
    // if none was sent. The wait also leaves time for the answer, and taking the requests keeps
    // earlier ones out of later calls.
    std::string told(const std::string& mode) // besides who tells it
    {
        player->wait(0.3);
        for (const auto& request : server.takeReceived())
            if (request.json.find("\"mode\":\"" + mode + '"') != std::string::npos)
            {
                Json data = Json::parse(request.json).at("data");
                data.erase(0);
                return data.dump();
            }
        return {};
    }

    const Ref<CitizenManager> town = CitizenManager::Instance();
};

TEST_F(PeopleRequests, BringWhatSomebodyWishesFor)
{
    town->myAllVipList = {{.vip_guid = postwoman, .vip_index = kind}};
    DBSend_MtrlPeople(postwoman);
    EXPECT_EQ(told("mtrlpeople"), R"(["1","0"])");
    const s_VipAskData wish = town->GetVipData(postwoman).vipAskData;
    EXPECT_EQ(wish.state, RequestState::Open);
    EXPECT_GT(wish.amount, 0);
    // ask_time is a moment on the server's clock, so the time left is about the full span, give or
    // take five seconds.
    EXPECT_NEAR((wish.ask_time - GameTimeManager::Instance()->g_ServerTime).totalSeconds(), wish.ask_full_time, 5);

    DBSend_MtrlPeopleReward(postwoman, true, kind);
    EXPECT_EQ(told("mtrlpeoplereward"), R"(["1","1","0"])");
    // Without a guid nothing is sent, and the player gets a message instead.
    DBSend_MtrlPeopleReward(0, true, kind);
    EXPECT_EQ(told("mtrlpeoplereward"), "");
    EXPECT_TRUE(player->sees("VIP GUID is EMPTY"));
}

TEST_F(PeopleRequests, TellWhoHasBeenSeen)
{
    town->myAllVipList = {{.vip_index = 2, .newState = true}, {.vip_index = 3, .newState = true}};
    // Both numbers are sent, though nobody here has index 4. Locally only the mark of index 3 goes
    // out.
    DBSend_NewMarkPeople({3, 4});
    EXPECT_EQ(told("peoplenewmarks"), R"([["3","4"]])");
    EXPECT_TRUE(town->myAllVipList[0].newState);
    EXPECT_FALSE(town->myAllVipList[1].newState);
    DBSend_MyPeople(kind);
    player->wait(0.3);
    EXPECT_EQ(town->newMarkList, (std::set{3, 4}));
}

} // namespace
