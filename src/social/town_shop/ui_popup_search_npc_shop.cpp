#include "social/town_shop/ui_popup_search_npc_shop.h"

#include "core/lessons.h"
#include "engine/random.h"
#include "engine/text.h"
#include "production/storehouse/inventory.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "social/town_shop/npc_shop_person.h"
#include "social/town_shop/npc_store_requests.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/ask_twice.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPopupSearchNpcShop> searchNpcShopScreen{e_UiPanel_PopupSearchNpcShop, "UIPanelPopupSearchNpcShop"};
const LayoutClasses npcShopOfferClass{classOf<NpcShopOffer>};

// --- An offer

void NpcShopOffer::describe(Class<NpcShopOffer> c)
{
    using T = NpcShopOffer;
    c.fields<&T::mtrlIcon, &T::mtrlCount, &T::mtrlPrice, &T::searchBtn>();
    c.click("searchBtn", &T::SearchBtnClick);
}

void NpcShopOffer::Show(int material, int count, const std::string& price)
{
    IconTextureSetByRewardDate(mtrlIcon, {.reward_kind = e_RewardType::Mater, .reward_value = material});
    mtrlCount->text = "X" + toText(count);
    mtrlPrice->text = price;
}

void NpcShopOffer::SearchBtnClick()
{
    object().getAbove<UIPopupSearchNpcShop>()->NpcShopSearchMtrlAdd(*this);
}

// --- The three of them

void UIPopupSearchNpcShop::describe(Class<UIPopupSearchNpcShop> c)
{
    using T = UIPopupSearchNpcShop;
    c.fields<&T::dealer, &T::gNpcShopItemList>();
    c.click("exitBtn", &T::ExitBtnClick).click("otherBtn", &T::OtherSearchNpcShop).lesson("OtherMtrlSearch");
}

void UIPopupSearchNpcShop::StartUIPopupSearchNpcShop(Ref<UINpcShop> shop, const s_Material& material)
{
    npcShop = shop;
    npcShopMtrlInfo = material;
    for (const auto& offer : gNpcShopItemList)
    {
        offer->object().setActive(false);
        offer->searchBtn->Ask(false);
    }
    HVSoundManager::Instance()->StartSound(129);
    dealer->Come(My<NpcShop>().npcShopDealerNum);
    dealer->React(NpcShopPerson::DealerShowsOffers);
    restart(search, SearchMtrl());
}

// Anything may lie in a dealer's bag, until it is what was wanted.
Sequence UIPopupSearchNpcShop::SearchMtrl()
{
    constexpr int looks = 10, free = 1745;
    const auto tutorial = TutorialManager::Instance();
    const auto found = My<NpcShop>().npcShopMtrlSearchInfoList;
    for (randomCountIndex = 0; randomCountIndex < std::min(gNpcShopItemList.size(), found.size()); ++randomCountIndex)
    {
        const auto offer = gNpcShopItemList[randomCountIndex];
        offer->object().setActive(true);
        for (int look = 0; look < looks; ++look)
        {
            ShowDecoy(*offer);
            co_await seconds(0.1);
        }
        const auto& [material, count, price] = found[randomCountIndex];
        const bool isFree = tutorial->TutorialState() && randomCountIndex == 0;
        offer->Show(material, count, isFree ? Text(free) : toText(price));
    }
    tutorial->TutorialNextStep("MtrlSearchAction"_lesson);
}

void UIPopupSearchNpcShop::ShowDecoy(NpcShopOffer& offer) const
{
    const auto& all = materialAllData.rows();
    const int count = randomInt(1, 10), price = randomInt(npcShopMtrlInfo.min_cost, npcShopMtrlInfo.max_cost);
    offer.Show(all[size_t(randomInt(0, int(all.size())))].material_index, count, toText(price * count));
}

void UIPopupSearchNpcShop::NpcShopSearchMtrlAdd(NpcShopOffer& chosen)
{
    const auto tutorial = TutorialManager::Instance();
    const auto& found = My<NpcShop>().npcShopMtrlSearchInfoList;
    const size_t place = size_t(std::ranges::find(gNpcShopItemList, Ref(chosen)) - gNpcShopItemList.begin());
    const std::string action = "SearchMtrlClick" + std::to_string(place + 1);
    const bool areAllRevealed = randomCountIndex >= std::min(gNpcShopItemList.size(), found.size());
    if (!areAllRevealed || !tutorial->TutorialPassByValue(action))
        return;
    PlayClick();
    const s_NpcShopMtrlSearchInfo offer = found.at(place);
    if (!chosen.searchBtn->Press() || !npcShop->HasRoomFor(offer.mtrlCount) || !Pay(offer.mtrlPrice))
        return;
    const PendingAnswer answer = DBSend_GetNpcStoreBuyDealerItem(int(place)).IfEnded([offer, isPaid = !IsLed()] {
        DeleteMaterialInven(offer.mtrlNum, offer.mtrlCount);
        if (isPaid)
            UserDataManager::Instance()->AddGold(offer.mtrlPrice, true, false, GoldFrom::Refunds);
        DBSend_GetNpcStore();
    });
    InsertMaterialInven(offer.mtrlNum, offer.mtrlCount, false);
    FlyReward(chosen.mtrlIcon->object(), {e_RewardType::Mater, offer.mtrlNum, offer.mtrlCount}, true,
              GetBezierCurveEndWorldPosition(e_RewardType::Mater));
    object().get<PopupMotion>()->Close();
    npcShop->OfferIsBought(answer);
}

bool UIPopupSearchNpcShop::Pay(int price) const
{
    return IsLed() || UserDataManager::Instance()->SpendGold(price);
}

void UIPopupSearchNpcShop::OtherSearchNpcShop()
{
    PlayClick();
    object().get<PopupMotion>()->Close();
    npcShop->PopupWareNpcShop();
}

} // namespace quillhaven
