// What watching a video brings. A feature lists its gifts beside its answers, and nothing else has to know of them:
//
//     Reply sendFreshDealer(const Request& request) // a refusal when there is no video today
//     {
//         request.player.part<Dealer>().comes = toText(utcNow());
//         return {};
//     }
//
//     const AdGifts dealerGifts{{e_AdRewardType::NpcShopDealer, sendFreshDealer}};
#pragma once

#include "server/modes.h"
#include "services/ad_reward_type.h"

namespace quillhaven
{

struct AdGift
{
    e_AdRewardType kind;
    Reply (*give)(const Request&); // data[2] says which one, where there are several
};

using AdGifts = Listed<AdGift>;

} // namespace quillhaven
