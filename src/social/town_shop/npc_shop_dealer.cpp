#include "social/town_shop/npc_shop_dealer.h"

#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses npcShopDealerClass{classOf<NpcShopDealer>};

void NpcShopDealer::describe(Class<NpcShopDealer> c)
{
    using T = NpcShopDealer;
    c.base<NpcShopPerson>();
    c.fields<&T::charName, &T::dealerNpcMentDay, &T::hireDays, &T::chosenMark>();
}

void NpcShopDealer::on_create()
{
    listenTo(object()).onClick = {[this](Object&) { object().getAbove<UINpcShop>()->SelectDealer(*this); }};
}

void NpcShopDealer::Offer(const s_NpcShopEmployDealerInfo& offer)
{
    constexpr int days = 611;
    Appear(offer.dealerNum);
    dealerNpcMentDay->text = Text(days, offer.employDayTime);
    hireDays->setActive(true);
}

void NpcShopDealer::Work(int character)
{
    Appear(character);
    hireDays->setActive(false);
}

void NpcShopDealer::Appear(int character)
{
    object().setActive(true);
    Come(character);
    charName->text = GetCharAllDataByCharIndex(character).name;
}

void NpcShopDealer::Stand(vec3 place, bool isChosen, double seconds)
{
    constexpr vec3 forward{-30, 35, 0};
    constexpr float larger = 1.3f;
    chosenMark->setActive(isChosen && hireDays->activeSelf());
    PositionTween::begin(object(), seconds, isChosen ? place + forward : place);
    ScaleTween::begin(object(), seconds, vec3(isChosen ? larger : 1));
}

void NpcShopDealer::Leave()
{
    NpcShopPerson::Leave();
    object().setActive(false);
}

} // namespace quillhaven
