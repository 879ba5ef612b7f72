#include "events/gifts/gift_card.h"

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const LayoutClasses giftCardClass{classOf<GiftCard>};

void GiftCard::describe(Class<GiftCard> c)
{
    using T = GiftCard;
    c.fields<&T::itemTexture, &T::amountLabel, &T::dayLabel, &T::todayObj, &T::takenObj>();
}

std::string GiftAmount(const s_RewardItemData& gift)
{
    using enum e_RewardType;
    const bool isThing = gift.reward_kind != Gold && gift.reward_kind != RouletteStar && gift.reward_kind != Cash &&
                         gift.reward_kind != SocialPoint;
    return (isThing ? "x" : "") + toText(gift.reward_amount);
}

void GiftCard::ShowGift(const s_RewardItemData& gift)
{
    IconTextureSetByRewardDate(itemTexture, gift);
    amountLabel->text = GiftAmount(gift);
    if (const auto info = itemTexture->object().get<HVItemInfoScript>()) // the wheel's have none
        info->SetReward(gift);
}

void GiftCard::ShowDay(int day, int today, bool isGivenNow)
{
    constexpr int dayText = 79114;
    dayLabel->text = Text(dayText, day);
    todayObj->setActive(day == today);
    takenObj->setActive(day < today || (day == today && !isGivenNow));
    if (day == today && isGivenNow)
        start(Stamp());
}

Sequence GiftCard::Stamp()
{
    constexpr double looks = 0.8;
    constexpr int stamp = 28;
    co_await seconds(looks);
    takenObj->setActive(true);
    takenObj->get<ScaleTween>()->replay();
    HVSoundManager::Instance()->StartSound(stamp);
}

} // namespace quillhaven
