/*
 * Answers a watched video by handing the request to the first listed gift of the kind in data[1],
 * refusing kinds without one.
 */
#include "server/ad_gifts.h"

#include <algorithm>

namespace quillhaven
{

namespace
{

Reply payForVideo(const Request& request)
{
    const auto& gifts = AdGifts::all();
    const auto gift = std::ranges::find(gifts, e_AdRewardType(request.data[1].AsInt()), &AdGift::kind);
    return gift != gifts.end() ? gift->give(request) : refused();
}

} // namespace

const Modes adGiftModes{{"adreward", payForVideo}};

} // namespace quillhaven
