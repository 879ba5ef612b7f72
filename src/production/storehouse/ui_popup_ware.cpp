/*
 * Runs the popup where the player picks a material and an amount, to sell on the market, give to
 * the guild or order in a guild trade. Each of the three Start methods stores what its mode needs
 * and calls Open, which resets layout, tabs and list. A pick reaches SelectMtrlItem, which fills
 * the details. From then on changes go through ShowCount and ShowPrice, which keep count,
 * sellPrice and the buttons in step. On confirming, a sale is sent and booked at once; the other
 * modes close and report the choice to UIPopupWareCallback.
 */
#include "production/storehouse/ui_popup_ware.h"

#include <algorithm>

#include "core/lessons.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "guild/goods/help_amounts.h"
#include "production/storehouse/inventory.h"
#include "production/storehouse/mtrl_btn_press.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "social/market/market_requests.h"
#include "social/market/social_market_manager.h"
#include "social/market/social_shop_mtrl_sell_item.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 alone{0}, besideDetails{-260, 0, 0}, details{560, 0, 0}, behindList{295, 0, 0};
constexpr int lastMadeInTown = 2; // category; what comes after it is sold one by one

// Null when the market pays no bonus for it; the sort of the list and the details both rely on
// that.
const int* BonusOf(int material)
{
    return SocialMarketManager::Instance()->marketBonusDataDic.find(material);
}

// Half of it, where halves go to the even neighbour.
int HalfOf(int amount)
{
    // 5 is 2.5 halved and gives 2; 7 is 3.5 halved and gives 3 + 1 = 4, since 7 % 4 is 3.
    return amount / 2 + (amount % 4 == 3);
}

} // namespace

const GameScreen<UIPopupWare> popupWareScreen{e_UiPanel_PopupWare, "UIPanelPopupWare"};
const LayoutClasses popupWareScrollClass{classOf<PopupWareScroll>};

// The list

void PopupWareScroll::describe(Class<PopupWareScroll> c)
{
    c.base<WareList>();
}

// The type has to be stored first, because StartWareScroll reads it to choose the list.
void PopupWareScroll::StartPopupWareScroll(e_PopWareType type)
{
    cur_PopWareType = type;
    StartWareScroll();
}

void PopupWareScroll::StartWareScroll()
{
    // An order may be for goods that the player has none of, so a guild trade lists those too. The
    // other modes can only give what is there.
    MaterialStacks goods = cur_PopWareType == e_PopWareType::GuiddTradeInven
                               ? AllMaterialInvenListByCategoryAndLevel(wareCategory)
                               : MaterialInvenListByCategoryAndLevel(wareCategory);
    // False sorts before true, so goods with a bonus come first. Within each group the larger
    // stack leads, by way of the negated count, and the index settles ties so that the order is
    // the same each time.
    std::ranges::sort(goods, {}, [](const s_MaterialInven& stack) {
        return std::tuple(!BonusOf(stack.material_Inven_Index), -stack.material_Inven_Count,
                          stack.material_Inven_Index);
    });
    ShowGoods(std::move(goods));
    if (IsLed())
        mScroll->setEnabled(false);
}

// The popup

void UIPopupWare::describe(Class<UIPopupWare> c)
{
    using T = UIPopupWare;
    c.field<&T::toggleBtn>(5);
    c.fields<&T::popupWareScroll, &T::toggleStartPosition, &T::toggleSize, &T::main, &T::sub, &T::bonusInfo,
             &T::socialShopGroup, &T::guildInvenGroup>();
    c.field<&T::bonusMtrlIcon>(5);
    c.fields<&T::mtrlIcon, &T::titleLabel, &T::sellBtnLabel, &T::mtrlTitle, &T::mtrlCount, &T::mtrlBouns, &T::price,
             &T::orderLabel, &T::mtrlCountPlus, &T::mtrlCountMinus, &T::priceCountPlus, &T::priceCountMinus>();
    c.field<&T::mtrlAmountPlus>("mtrlCountPlus");
    c.field<&T::mtrlAmountMinus>("mtrlCountMinus");
    c.field<&T::mtrlPricePlus>("priceCountPlus");
    c.field<&T::mtrlPriceMinus>("priceCountMinus");
    c.click("sellBtn", &T::SelectMtrlItemSellAdd).click("exitBtn", &T::ExitBtnClick);
}

void UIPopupWare::on_create()
{
    // The list knows nothing of the popup; it reports a chosen cell through this callback.
    popupWareScroll->onChosen = [this](WareItem& chosen) { SelectMtrlItem(chosen); };
    for (const Ref<Toggle>& tab : toggleBtn)
        tab->onChange = {[this, tab] {
            if (!tab->value())
                PlayClick();
            popupWareScroll->ClickItem(*tab);
        }};
    mtrlAmountPlus->onStep = [this](int step) { SellMtrlCountPlus(step); };
    mtrlAmountMinus->onStep = [this](int step) { SellMtrlCountMinus(step); };
    mtrlPricePlus->onStep = [this](int step) { SellPriceCountPlus(step); };
    mtrlPriceMinus->onStep = [this](int step) { SellPriceCountMinus(step); };
}

// The slot must be stored before Open, which reads its slotIdex for the tutorial step.
void UIPopupWare::StartUIPopupWare(Ref<SocialShopMtrlSellItem> slot)
{
    constexpr int sell = 183, putUp = 184;
    addMtrlSellItem = slot;
    Open(e_PopWareType::SocialShop, sell, putUp, WARE_CATEGORY_ALL, WARE_CATEGORY_DG);
}

// The room is the number of pieces that the guild still takes; MostCount caps the amount with it.
void UIPopupWare::StartGuildUIPopupWare(int room)
{
    constexpr int donate = 132, give = 133;
    guildRoom = room;
    Open(e_PopWareType::GuildInven, donate, give, WARE_CATEGORY_RES, WARE_CATEGORY_TOOL);
}

void UIPopupWare::StartGuildTradeUIPopupWare()
{
    constexpr int order = 985, place = 42307;
    Open(e_PopWareType::GuiddTradeInven, order, place, WARE_CATEGORY_ALL, WARE_CATEGORY_DG);
}

void UIPopupWare::Open(e_PopWareType type, int title, int confirm, WARE_CATEGORY firstTab, WARE_CATEGORY lastTab)
{
    nowPopupType = type;
    // Makes the next pick slide the details out again, from the starting positions set below.
    isChosen = false;
    titleLabel->text = Text(title);
    sellBtnLabel->text = Text(confirm);
    socialShopGroup->setActive(type == e_PopWareType::SocialShop);
    guildInvenGroup->setActive(type != e_PopWareType::SocialShop);
    main->setPosition(alone);
    sub->setPosition(behindList);
    sub->setActive(false);
    ShowBonuses();

    for (int tab = 0; tab < int(toggleBtn.size()); ++tab)
    {
        const bool isShown = firstTab <= tab && tab <= lastTab;
        toggleBtn[size_t(tab)]->object().setActive(isShown);
        // Counted from the first tab shown, so that no gap is left. For the guild, tab 1 stands at
        // the start position and tab 4 three widths further.
        toggleBtn[size_t(tab)]->object().setPosition(toggleStartPosition +
                                                     vec3(float(tab - firstTab) * toggleSize, 0, 0));
        toggleBtn[size_t(tab)]->setEnabled(!IsLed());
    }
    toggleBtn[firstTab]->setValue(true);
    popupWareScroll->StartPopupWareScroll(type);
    if (type == e_PopWareType::SocialShop)
        TutorialManager::Instance()->TutorialNextStep("MarketMyShopSlot"_lesson +
                                                      std::to_string(addMtrlSellItem->slotIdex));
}

// What the market pays more for just now.
void UIPopupWare::ShowBonuses()
{
    const auto& bonuses = SocialMarketManager::Instance()->marketBonusDataDic;
    // Shown only if there is a bonus for each icon. The loop below moves through both together and
    // would otherwise run past the last bonus.
    const bool isShown = nowPopupType == e_PopWareType::SocialShop && bonuses.size() >= bonusMtrlIcon.size();
    bonusInfo->setActive(isShown);
    auto bonus = bonuses.begin();
    for (size_t i = 0; isShown && i < bonusMtrlIcon.size(); ++i, ++bonus)
        IconTextureSetByRewardDate(bonusMtrlIcon[i],
                                   {.reward_kind = e_RewardType::Mater, .reward_value = bonus->first});
}

// The choice

void UIPopupWare::SelectMtrlItem(const WareItem& cell)
{
    constexpr double slide = 0.25;
    const auto tutorial = TutorialManager::Instance();
    const bool isSale = nowPopupType == e_PopWareType::SocialShop;
    const std::string action = "MarketMyShopSellMtrl"_lesson + std::to_string(cell.wareMtrlInven.material_Inven_Index);
    HVSoundManager::Instance()->StartSound(137);
    // Asked before anything is changed, so a pick that the tutorial turns down leaves the earlier
    // choice standing.
    if (isSale && !tutorial->TutorialPassByValue(action))
        return;
    // The exchange gives the old value, so the panels slide only at the first pick after opening.
    // Later picks just replace the contents.
    if (!std::exchange(isChosen, true))
    {
        sub->setActive(true);
        PositionTween::begin(*main, slide, besideDetails);
        PositionTween::begin(*sub, slide, details);
    }
    // These three come before ShowCount at the end: FirstCount and MostCount work from the stack,
    // the row and orderCount.
    wareMtrlInven = cell.wareMtrlInven;
    wareMtrl = materialAllData.find(wareMtrlInven.material_Inven_Index);
    orderCount = MostToAskFor(wareMtrl.category);
    IconTextureSetByRewardDate(mtrlIcon, {.reward_kind = e_RewardType::Mater, .reward_value = wareMtrl.material_index});
    mtrlIcon->object().get<HVItemInfoScript>()->SetItemInfo(wareMtrl.material_index, e_UITooltipType::ACQUISITION);
    mtrlTitle->text = wareMtrl.name;
    const int* bonus = isSale ? BonusOf(wareMtrl.material_index) : nullptr;
    mtrlBouns->text = bonus ? CountText(*bonus) : "";
    // The price starts at the highest allowed for each piece; the player can only lower it from
    // there.
    ShowCount(FirstCount(), wareMtrl.max_cost);
    if (isSale)
        tutorial->TutorialNextStep(action);
}

// Half the stack as a start, within what is allowed: of 10 pieces 5, or 3 if no more than 3 go in
// one sale. Goods sold singly start at 1, an order at its full amount.
int UIPopupWare::FirstCount() const
{
    if (nowPopupType == e_PopWareType::GuiddTradeInven)
        return orderCount;
    if (wareMtrl.category > lastMadeInTown || IsLed())
        return 1;
    // MostCount can be 0, for instance when the guild has no room. The upper bound is then raised
    // to 1, because std::clamp needs it to be no lower than the lower one.
    return std::clamp(HalfOf(wareMtrlInven.material_Inven_Count), 1, std::max(MostCount(), 1));
}

// What the player owns doesn't limit an order. Otherwise the smallest limit wins: with 50 owned,
// 20 to a sale and room for 8, the market allows 20 and the guild 8.
int UIPopupWare::MostCount() const
{
    if (nowPopupType == e_PopWareType::GuiddTradeInven)
        return orderCount;
    if (nowPopupType == e_PopWareType::SocialShop && wareMtrl.category > lastMadeInTown)
        return 1;
    const int most = std::min(wareMtrl.marketSellCount, wareMtrlInven.material_Inven_Count);
    return nowPopupType == e_PopWareType::GuildInven ? std::min(most, guildRoom) : most;
}

// The price given is for one piece. The count has to be stored before ShowPrice runs, which
// derives the price limits from it.
void UIPopupWare::ShowCount(int chosen, int unitPrice)
{
    constexpr int asksFor = 986, keepsThere = 81002;
    count = chosen;
    mtrlCount->text = "X" + toText(count);
    mtrlCountPlus->setEnabled(count < MostCount());
    mtrlCountMinus->setEnabled(count > 1);
    orderLabel->text = nowPopupType == e_PopWareType::GuiddTradeInven ? Text(asksFor, count) : Text(keepsThere);
    ShowPrice(count * unitPrice);
}

// Takes the price of the whole lot, not of a piece. For 4 pieces worth 10 to 20 each, minus goes
// off at 40 and plus at 80.
void UIPopupWare::ShowPrice(int all)
{
    sellPrice = all;
    price->text = toText(sellPrice);
    priceCountPlus->setEnabled(sellPrice < count * wareMtrl.max_cost);
    priceCountMinus->setEnabled(sellPrice > count * wareMtrl.min_cost);
}

void UIPopupWare::SellMtrlCountPlus(int step)
{
    // A held button calls this in each frame. Returning here also ends the click sound once the
    // limit is reached.
    if (count >= MostCount())
        return;
    PlayClick();
    // Keeps the price of a piece while the count changes, with the fraction dropped: 4 pieces for
    // 50 are 12 each, so 5 cost 60. Rounding down can't fall below min_cost, as the total was at
    // least count times that.
    ShowCount(StepUp(count, step, MostCount()), sellPrice / count);
}

void UIPopupWare::SellMtrlCountMinus(int step)
{
    // Also guards the division below, which needs a count above 0.
    if (count <= 1)
        return;
    PlayClick();
    ShowCount(StepDown(count, step, 1), sellPrice / count);
}

// Steps move the total, not the price of a piece: from 30 a long press goes to 60, or to the limit
// if that comes first.
void UIPopupWare::SellPriceCountPlus(int step)
{
    const int most = count * wareMtrl.max_cost;
    if (sellPrice >= most)
        return;
    PlayClick();
    ShowPrice(StepUp(sellPrice, step, most));
}

// Mirrors the way up: a long press halves the total until it meets the lowest price for this
// count.
void UIPopupWare::SellPriceCountMinus(int step)
{
    const int least = count * wareMtrl.min_cost;
    if (sellPrice <= least)
        return;
    PlayClick();
    ShowPrice(StepDown(sellPrice, step, least));
}

// The end

void UIPopupWare::SelectMtrlItemSellAdd()
{
    PlayClick();
    if (!isChosen)
        return;
    // A sale goes through the lesson's guidance and ends there; UIPopupWareCallback is told only
    // of the two guild modes.
    if (nowPopupType == e_PopWareType::SocialShop)
        return doGuided("MarketMyShopSellMtrlConfirm"_lesson, [this] {
            PutUpForSale();
            Close();
        });
    // Only a gift leaves the stock here. An order takes nothing from the player.
    if (nowPopupType == e_PopWareType::GuildInven)
        DeleteMaterialInvenCount(wareMtrl.material_index, count);
    Close();
    // Runs after Close, so closing must leave wareMtrl and count as they are.
    if (UIPopupWareCallback)
        UIPopupWareCallback(
            {.reward_kind = e_RewardType::Mater, .reward_value = wareMtrl.material_index, .reward_amount = count});
}

// Doesn't wait for the answer: the request goes out, then stock, market record and slot are
// changed at once so that the player sees the sale immediately.
void UIPopupWare::PutUpForSale()
{
    constexpr int onSale = 1;
    const auto market = SocialMarketManager::Instance();
    const int slot = addMtrlSellItem->slotIdex, material = wareMtrl.material_index;
    // The handler takes back what is done below: the goods return to the stock, and the record and
    // the sale are removed. It holds copies and asks for the market anew instead of using this
    // popup, which is closed right after sending and may by then show another choice.
    DBSend_GetMarketAddSale(slot, material, count, sellPrice, market->lastOpenMapIndex)
        .IfEnded([slot, material, returned = count] {
            InsertMaterialInven(material, returned, false);
            TheMarket()->marketMapWareMtrlAllData.erase(slot);
            TheMarket()->UserMarketSaleDelete(slot);
        });
    const s_MarketMapWareData sale{
        .slotIndex = slot, .wareIndex = material, .wareCount = count, .totalGold = sellPrice, .wareType = onSale};
    // Records are kept by slot, so a new sale replaces whatever the slot held, and the handler
    // above can find it by the slot alone.
    market->marketMapWareMtrlAllData[slot] = sale;
    market->UserMarketSaleAdd(sale);
    // Has to take exactly the count that the handler would return, or a sale taken back would
    // change the stock.
    DeleteMaterialInvenCount(material, count);
    addMtrlSellItem->itemAdd();
}

} // namespace quillhaven
