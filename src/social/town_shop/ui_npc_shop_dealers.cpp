// Dealers: who can be hired, who is, and what they look for.
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "engine/ui/tween.h"
#include "production/storehouse/ui_popup_ware_npc_shop.h"
#include "services/ad_manager.h"
#include "social/town_shop/npc_shop_dealer.h"
#include "social/town_shop/npc_store_requests.h"
#include "social/town_shop/social_shop_manager.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_npc_shop.h"
#include "social/town_shop/ui_popup_search_npc_shop.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/ask_twice.h"
#include "ui/widgets/moving_message.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr size_t middle = 1;
constexpr std::array<vec3, 3> standPlaces{vec3(-380, 0, 0), vec3(-30, 0, 0), vec3(320, 0, 0)};

bool IsDealerHired()
{
    return My<NpcShop>().npcShopDealerNum > 0;
}

bool IsDealerResting()
{
    return My<NpcShop>().dealerEmployNextBuyTimeSpan > Duration();
}

} // namespace

// --- Who is there

void UINpcShop::ShowDealers()
{
    ShowChoice(false);
    for (const auto& dealer : dealers)
        dealer->Leave();
    NpcEmployButton->setActive(!IsDealerHired());
    timeBack->setActive(IsDealerHired());
    if (!IsDealerHired())
        return;
    dealerModelIndex = middle;
    HiredDealer().Work(My<NpcShop>().npcShopDealerNum);
    HiredDealer().Stand(standPlaces[middle], true, 0);
    ShowDealerTime();
    HiredDealer().React(NpcShopPerson::DealerGreets);
}

void UINpcShop::DealerInit()
{
    ShowDealers();
}

void UINpcShop::ShowDealerTime()
{
    const NpcShop& shop = My<NpcShop>();
    const bool isResting = IsDealerResting();
    DealerTimerSet(isResting ? shop.dealerEmployNextBuyTimeSpan : shop.dealerEmployEndTimeSpan, isResting);
}

void UINpcShop::DealerTimerSet(Duration left, bool isResting)
{
    constexpr int staysFor = 541, restsFor = 890;
    timeTitle->text = Text(isResting ? restsFor : staysFor);
    dealerRefreshTime->text = IntTimeSpanToTimeStringForLab(left, "", false);
    dealerAdBtn->setActive(isResting && My<NpcShop>().npcShopDealerAd.IsOpen());
    HiredDealer().Nap(isResting);
}

// --- Hiring

void UINpcShop::ShowChoice(bool shown)
{
    constexpr vec3 aside{-2180, 0, 0};
    constexpr double way = 0.3;
    PositionTween::begin(*goods, way, shown ? aside : vec3(0));
    choice->setActive(shown);
    guideBtn->setActive(!shown);
    EmployButton->Ask(false);
}

bool UINpcShop::NpcEmploy()
{
    const auto& offers = My<NpcShop>().npcShopEmployDealerInfoList;
    const auto tutorial = TutorialManager::Instance();
    if (offers.empty())
        return false;
    PlayClick();
    NpcEmployButton->setActive(false);
    for (size_t i = 0; i < std::min(dealers.size(), offers.size()); ++i)
        dealers[i]->Offer(offers[i]);
    ShowChoice(true);
    Choose(std::min(middle, offers.size() - 1));

    constexpr size_t lesson = 2; // of the tutorial's later steps
    if (!tutorial->TutorialState() && tutorial->HasYetToTeach(lesson))
    {
        tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[lesson];
        tutorial->TutorialStart(true);
    }
    return true;
}

void UINpcShop::Choose(size_t chosen)
{
    constexpr int free = 1745, diamonds = 30, whatTheyDo = 1252;
    dealerModelIndex = chosen;
    for (size_t i = 0; i < dealers.size(); ++i)
        if (dealers[i]->IsThere())
            dealers[i]->Stand(standPlaces[i], i == chosen);
    EmployButton->Ask(false);
    employNpcPriceLabel->text =
        IsLed() ? Text(free)
                : std::to_string(My<NpcShop>().npcShopEmployDealerInfoList[chosen].employCashPrice) + Text(diamonds);
    employNpcDetailLabel->text = Text(whatTheyDo);
}

void UINpcShop::SelectDealer(NpcShopDealer& dealer)
{
    constexpr double aMomentLater = 0.3;
    constexpr int isAsleep = 65003;
    const size_t index = size_t(std::ranges::find(dealers, Ref(dealer)) - dealers.begin());
    PlayClick();
    if (!IsDealerHired())
        return doGuided("DealerNpcClick"_lesson + std::to_string(index + 1), [&] {
            Choose(index);
            later(aMomentLater, [this] {
                skipper->React(NpcShopPerson::SkipperHearsOfDealer);
                HiredDealer().React(NpcShopPerson::DealerIsChosen, false);
            });
        });
    doGuided("DealerNpcSelect"_lesson, [this] {
        const bool isAwake = !IsDealerResting() && !buying.lasts();
        isAwake ? PopupWareNpcShop() : restingMessage->Say(Text(isAsleep));
        return isAwake;
    });
}

void UINpcShop::NpcEmployBuy()
{
    const auto tutorial = TutorialManager::Instance();
    if (IsDealerHired() || !tutorial->TutorialPassByValue("NpcEmployConfirm"_lesson))
        return;
    PlayClick();
    if (!EmployButton->Press())
        return;
    const s_NpcShopEmployDealerInfo hired = My<NpcShop>().npcShopEmployDealerInfoList.at(dealerModelIndex);
    const bool isFree = tutorial->TutorialState();
    if (!isFree && !UserDataManager::Instance()->SpendCash(hired.employCashPrice))
        return;
    if (!isFree)
        SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "해적만물상 딜러 고용", hired.dealerNum, 0,
                                              hired.employCashPrice);
    Hire(hired);
    DBSend_GetNpcStoreHireDealer(hired.dealerNum);
}

// The others go, and whoever was chosen steps into the middle.
void UINpcShop::Hire(const s_NpcShopEmployDealerInfo& hired)
{
    NpcShop& shop = My<NpcShop>();
    shop.npcShopDealerNum = hired.dealerNum;
    shop.dealerEmployEndTime = GameTimeManager::Instance()->g_ServerTime + std::chrono::days(hired.employDayTime);
    shop.dealerEmployEndTimeSpan = std::chrono::days(hired.employDayTime);
    shop.dealerEmployNextBuyTime = {}; // whoever was here before may have been resting
    shop.dealerEmployNextBuyTimeSpan = {};
    SocialShopManager::Instance()->ShowReadyNpcShopSet(NpcShop::NoDealer, 0, false);
    for (const auto& dealer : dealers)
        if (dealer.get() != &HiredDealer())
            dealer->Leave();
    HiredDealer().Work(hired.dealerNum);
    HiredDealer().Stand(standPlaces[middle], true);
    ShowChoice(false);
    timeBack->setActive(true);
    ShowDealerTime();
    React(NpcShopPerson::DealerIsChosen, NpcShopPerson::SkipperHearsOfDealer);
}

void UINpcShop::NpcEmployBack()
{
    PlayClick();
    DealerInit();
}

// --- Searching

void UINpcShop::PopupWareNpcShop()
{
    if (IsDealerHired())
        OpenScreen<UIPopupWareNpcShop>()->StartUIPopupWareNpcShop(*this);
}

void UINpcShop::SearchNpcShopMtrl(const s_Material& material)
{
    searchMtrlInfo = material;
    start(SearchNpcShopMtrlpop());
}

Sequence UINpcShop::SearchNpcShopMtrlpop()
{
    co_await DBSend_GetNpcStoreFindDealerItem(searchMtrlInfo.material_index);
    OpenScreen<UIPopupSearchNpcShop>()->StartUIPopupSearchNpcShop(*this, searchMtrlInfo);
}

void UINpcShop::OfferIsBought(PendingAnswer answer)
{
    buying = answer.Request();
    HiredDealer().React(NpcShopPerson::DealerSellsOffer);
    HiredDealer().Nap(true);
}

// --- A video wakes them

void UINpcShop::DealerTimeAdReward()
{
    PlayClick();
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::NpcShopDealer);
}

void UINpcShop::DealerTimeCallback()
{
    DBSend_AdRewardDealer();
}

} // namespace quillhaven
