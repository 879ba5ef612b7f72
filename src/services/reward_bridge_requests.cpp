#include "services/reward_bridge_requests.h"

#include "core/town_news.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "services/reward_bridge_aes.h"

namespace quillhaven
{

namespace
{

void BeginRewardBridge()
{
    RewardBridgeAES::Instance()->InitRB();
    DBSend_RB_rewardad();
}

} // namespace

const TownOpenings rewardBridgeOpens{{BeginRewardBridge, TownOf::Player}};

void DBSend_RB_rewardad()
{
    Send("rewardad", {}, {.netLock = false});
}

void DBSend_RB_rewardadlog(int64_t member, int kind, int points)
{
    Send("rewardadlog", {member, kind, points}, {.netLock = false});
}

namespace
{

void DBCallBack_RB_rewardad(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const std::string market = AppClientManager::Instance()->Market_Type();
    const size_t store = market == "5" ? 4 : market == "4" ? 5 : 3;
    const auto bridge = RewardBridgeAES::Instance();
    bridge->SetRewardData({.state = Number(data[7]),
                           .dragon = Number(data[0]),
                           .video = Number(data[1]),
                           .mostVideos = Number(data[2]),
                           .videosToday = Number(data[6]),
                           .store = data[store].AsText(),
                           .app = market == "5" ? bridge->partner.appOfMarket5 : bridge->partner.app});
    bridge->RBStart();
}

} // namespace

const ServerModes rewardBridgeModes{
    {"rewardad", Script::User, DBCallBack_RB_rewardad},
    {"rewardadlog", Script::User},
};

} // namespace quillhaven
