#include "shops/fixed_charge_requests.h"

#include "core/game_time_manager.h"
#include "data/game_data_manager.h"

namespace quillhaven
{

namespace
{

Sequence CoCheckFixedCharge()
{
    const auto game = GameDataManager::Instance();
    while (!game->gFixedChargePackge.subscribeFixedChargeList.empty())
    {
        const Instant today = game->gFixedChargePackge.receiveResetTime - Duration(24h);
        for (s_FixedChargeData& subscription : game->gFixedChargePackge.subscribeFixedChargeList)
        {
            subscription.isSubscribing = subscription.fixedChargeEndTime > GameTimeManager::Instance()->g_ServerTime;
            if (subscription.isSubscribing)
                subscription.isReceivedReward = subscription.recentRewardAcceptTime > today;
        }
        co_await seconds(1);
    }
}

} // namespace

void CheckFixedCharge()
{
    const auto game = GameDataManager::Instance();
    game->restart(game->gCheckFixedChargeCoroutine, CoCheckFixedCharge());
}

} // namespace quillhaven
