#include "custom/closet/ui_panel_char_customize.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "custom/closet/costume_bill.h"
#include "custom/closet/ui_panel_gender_buy.h"
#include "custom/custom_item_prefab.h"
#include "custom/custom_requests.h"
#include "custom/custom_tables.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/text.h"
#include "engine/world.h"
#include "rewards/reward_flights.h"
#include "rewards/text_hud.h"
#include "shops/ui_cash_store.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr vec3 beforeMirror{0, 145, 0}; // a little aside

} // namespace

const GameScreen<UIPanelCharCustomize> charCustomizeScreen{
    e_UiPanel_CharCustomize, "UIPanelCharCustomize", {.z = -500}};

void UIPanelCharCustomize::describe(Class<UIPanelCharCustomize> c)
{
    using T = UIPanelCharCustomize;
    c.fields<&T::toggleInven, &T::toggleShop, &T::toggleHead, &T::toggleBody, &T::toggleSet, &T::toggleMale,
             &T::toggleFemale, &T::itemScroll, &T::closetBGSprite, &T::shopBGSprite, &T::setItemGroup>();
    c.field<&T::infoItem>(2).field<&T::skinItemArr>(4);
    c.fields<&T::charParent, &T::dragObj, &T::lightObj, &T::effectObj, &T::rotateDuration, &T::rotatePerSec,
             &T::lightPerSec>();
    c.fields<&T::applyBtn, &T::sellBtn, &T::applyLabel, &T::sellBtnLabel, &T::listTitleLabel, &T::infoLabel,
             &T::sellBtnObj, &T::sellCancelBtnObj, &T::sellTextGroup, &T::noticePlace, &T::bottomToggleGroup>();
    c.fields<&T::goldLabel, &T::cashLabel, &T::mileageLabel, &T::goldObj, &T::cashObj, &T::mileageObj>();
    c.click("toggleInven", &T::SetInvenList).click("toggleShop", &T::SetShopList).lesson("ShopBtnClick");
    c.click("toggleHead", &T::ToggleHeadClick).click("toggleBody", &T::ToggleBodyClick);
    c.click("toggleSet", &T::ToggleSetClick);
    c.click("toggleMale", &T::MaleBtnClick).click("toggleFemale", &T::FemaleBtnClick);
    c.click("applyBtn", &T::ApplyBtnClick).lesson("CustomBuyBtn").click("sellBtn", &T::SellPopupCall);
    c.click("sellBtnObj", &T::SellBtnClick).lesson().click("sellCancelBtnObj", &T::SellBtnClick).lesson();
    c.click("goldObj", &T::GoldClick).lesson().click("cashObj", &T::CashClick).lesson();
    c.click("guideBtn", &T::GuideBtnClick).lesson().click("exitBtn", &T::ExitBtnClick);
    c.method<&T::TabBoxActive>();
}

void UIPanelCharCustomize::on_create()
{
    for (const auto& card : infoItem)
        card->ItemCancelClickCallBack = callOf(this, &UIPanelCharCustomize::InfoItemDeleteClick);
    setItemGroup->ItemSetCancleClickCallBack = callOf(this, &UIPanelCharCustomize::PackageDataInfoCallBack);
    for (const auto& skin : skinItemArr)
        skin->ItemClickCallBack = callOf(this, &UIPanelCharCustomize::ItemClickCallback);
    TouchListener& touches = listenTo(*dragObj);
    touches.onClick.push_back([this](Object&) {
        if (customChar)
            customChar->CharFieldAni(CustomCharScript::Greets);
    });
    touches.onDrag.push_back(
        [this](Object&, vec2 way) { charParent->setAngles(charParent->angles() - vec3(0, way.x, 0)); });
}

void UIPanelCharCustomize::StartUIPanelCharCustomize()
{
    PlayClick();
    fitting = {};
    isClosetNext = false;
    Co_BuyCharAni.stop();
    effectObj->setActive(false);
    lightObj->setActive(true);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    charParent->destroyChildren();
    for (const auto& card : infoItem)
        card->object().setActive(false);
    setItemGroup->object().setActive(false);
    itemScroll->SetCharCustomScroll(std::vector<const s_CharCustomData*>());
    applyBtn->setEnabled(false);

    const auto user = UserDataManager::Instance();
    ShowMoneyOn(goldLabel, cashLabel);
    mileageLabel->text = toText(user->GetCustomMileage());
    user->CustomMileageLabelCallBack = callOf(this, &UIPanelCharCustomize::MileageLabelUpdate);
    DBSend_CharCustomDefault();
    start(UIPanelCharCustomizeServerCallback());
    TabBoxActiveSet(false);
}

Sequence UIPanelCharCustomize::UIPanelCharCustomizeServerCallback()
{
    const Answer answer = co_await DBSend_GetUserCustomData(true, CallForCloset);
    if (answer["data"].empty())
        co_return;
    fitting.Begin(CostumesIn(answer["data"][1]), HVCharCustomizeManager::Instance()->userCharCustomData);
    MakeFigure();
    ShowCustomInven();
    customChar->CharFieldAni(CustomCharScript::Greets);
}

// Counts up as a purchase's points land.
void UIPanelCharCustomize::MileageLabelUpdate(int64_t amount)
{
    const int64_t shown = parseNumber<int64_t>(mileageLabel->text).value_or(0);
    if (shown == amount)
        return;
    LabelStepUpdate(mileageLabel, shown, amount);
    ItemScaleEff(*mileageObj->child("Icon"));
}

void UIPanelCharCustomize::Close()
{
    StopShowingMoney();
    UserDataManager::Instance()->CustomMileageLabelCallBack = nullptr;
    for (const auto kind : {e_RewardType::Gold, e_RewardType::Cash})
        DropCurveSingleEnd({.reward_kind = kind}); // the HUD needn't wait for what hasn't landed yet
    GuidedScreen::Close();
}

// --- Closet and shop

void UIPanelCharCustomize::ShowFace(Fitting::Face face)
{
    constexpr int inCloset[] = {788, 751, 768}, inShop[] = {774, 728, 760};
    const bool isShop = face == Fitting::Shop;
    const auto& texts = isShop ? inShop : inCloset;
    if (!fitting.IsOwnSex())
        fitting.ShowGender(fitting.userSex);
    fitting.GoTo(face);
    applyLabel->text = Text(texts[0]);
    listTitleLabel->text = Text(texts[1]);
    infoLabel->text = Text(texts[2]);
    (isShop ? toggleShop : toggleInven)->setValue(true);
    toggleSet->object().setActive(isShop);
    ShowGenderToggle();
    ShopBtnCheck();
    OpenTab(HeadCostume);
}

bool UIPanelCharCustomize::SetShopList()
{
    if (fitting.nowPanelType != Fitting::Closet)
        return false;
    PlayClick();
    ShowCustomShop();
    return true;
}

void UIPanelCharCustomize::SetInvenList()
{
    if (fitting.nowPanelType != Fitting::Shop || !TutorialManager::Instance()->TutorialPassByValue("ShopBtnClick"))
        return;
    PlayClick();
    if (fitting.HasChanges())
        ShowAlertPopup();
    else
        ShowCustomInven();
}

// What was tried on isn't bought yet.
void UIPanelCharCustomize::ShowAlertPopup()
{
    constexpr int buy = 765, leave = 766, question = 767;
    toggleShop->setValue(true);
    Ask({.text = Text(question), .yes = Text(buy), .no = Text(leave)})
        .then(callOf(this, &UIPanelCharCustomize::AlertPopupCallbackOk))
        .otherwise(callOf(this, &UIPanelCharCustomize::AlertPopupCallbackCancel));
}

void UIPanelCharCustomize::AlertPopupCallbackOk()
{
    isClosetNext = true;
    CustomBuyPopup();
}

void UIPanelCharCustomize::AlertPopupCallbackCancel()
{
    ShowCustomInven();
}

// --- Tabs

void UIPanelCharCustomize::TabClick(int tab)
{
    if (fitting.nowPanelType == Fitting::NotYet || fitting.nowSelectToggle == tab)
        return;
    PlayClick();
    if (fitting.nowSelectToggle == Fitting::setTab)
        fitting.TakeOffAll();
    OpenTab(tab);
    if (tab == BodyCostume)
        TutorialManager::Instance()->TutorialNextStep("CustomClothTab"_lesson);
}

void UIPanelCharCustomize::OpenTab(int tab)
{
    fitting.nowSelectToggle = tab;
    (tab == HeadCostume ? toggleHead : tab == BodyCostume ? toggleBody : toggleSet)->setValue(true);
    FillList();
    ShowTriedOn();
}

void UIPanelCharCustomize::FillList()
{
    bool isEmpty = false;
    if (fitting.nowSelectToggle == Fitting::setTab)
    {
        auto packages = HVCharCustomizeManager::Instance()->GetCustomPackageDataByGenderType(fitting.nowGenderIndex);
        isEmpty = packages.empty();
        itemScroll->SetCharCustomScroll(std::move(packages));
    }
    else
    {
        auto costumes = fitting.Offered();
        isEmpty = costumes.empty();
        itemScroll->SetCharCustomScroll(std::move(costumes));
    }
    closetBGSprite->setActive(isEmpty && fitting.nowPanelType == Fitting::Closet);
    shopBGSprite->setActive(isEmpty && fitting.nowPanelType == Fitting::Shop);
}

void UIPanelCharCustomize::MakeItemPrefab(CustomItemPrefab& cell, const s_CharCustomData& costume)
{
    const bool isMarked = fitting.IsMarked(costume);
    cell.sellCheck = fitting.sellMode && isMarked;
    if (fitting.nowPanelType == Fitting::Shop)
        cell.StartCreateCharItem(costume, isMarked);
    else if (fitting.sellMode)
        cell.StartCreateCharItemInvenSell(costume, isMarked);
    else
        cell.StartCreateCharItemInven(costume, isMarked);
    cell.ItemClickCallBack = callOf(this, &UIPanelCharCustomize::ItemClickCallback);
}

void UIPanelCharCustomize::MakeItemPackagePrefab(CustomItemPrefab& cell, const s_PackageData& package)
{
    cell.StartCreateCharItemPackage(package, package.index == fitting.nowSelectPackage.index);
    cell.PackageDataCallBack = callOf(this, &UIPanelCharCustomize::PackageDataCallBack);
}

// --- The mirror

void UIPanelCharCustomize::MakeFigure()
{
    Co_BuyCharAni.stop();
    effectObj->setActive(false);
    charParent->destroyChildren();
    charParent->setAngles(beforeMirror);
    customChar = HVCharCustomizeManager::Instance()
                     ->GetCopyCustomCharSetParent(charParent, PlayerCharacter)
                     ->get<CustomCharScript>();
}

void UIPanelCharCustomize::ShowTriedOn()
{
    ShowFigure();
    ShowCards();
    ShowSkins();
    itemScroll->ResetChildItems();
    applyBtn->setEnabled(fitting.HasChanges());
}

void UIPanelCharCustomize::ShowFigure()
{
    WornCostumes shown = customChar->worn;
    for (const int type : {HeadCostume, BodyCostume, SkinCostume})
    {
        const s_CharCustomData costume = fitting.TriedOn(type);
        shown.PutOn(costume);
        if (shown != customChar->worn)
            customChar->SetCustomParts(costume);
    }
}

void UIPanelCharCustomize::ShowCards()
{
    const bool isPackage = fitting.nowSelectPackage.index > 0;
    const auto kind = fitting.nowPanelType == Fitting::Closet ? CustomInfoItem::InCloset
                      : fitting.IsOwnSex()                    ? CustomInfoItem::InShop
                                                              : CustomInfoItem::AsOtherSex;
    setItemGroup->object().setActive(isPackage);
    for (const int type : {HeadCostume, BodyCostume})
    {
        const auto& card = infoItem[size_t(type - HeadCostume)];
        const s_CharCustomData costume = fitting.TriedOn(type);
        card->object().setActive(!isPackage && costume.customIndex != 0);
        card->StartCustomInfoItem(kind, costume, fitting.Chosen(type));
    }
    if (isPackage)
        setItemGroup->StartCustomInfoSetItem(fitting.nowSelectPackage);
}

void UIPanelCharCustomize::ShowSkins()
{
    const auto skins = fitting.GetUserInvenItemListByCustomType(SkinCostume, 0);
    const int shown = fitting.TriedOn(SkinCostume).customIndex;
    for (size_t i = 0; i < skinItemArr.size(); ++i)
    {
        skinItemArr[i]->object().setActive(i < skins.size());
        if (i < skins.size())
            skinItemArr[i]->StartCustomSkinItem(*skins[i], skins[i]->customIndex == shown);
    }
}

void UIPanelCharCustomize::ItemClickCallback(const s_CharCustomData& costume)
{
    constexpr int enough = 1253;
    PlayClick();
    if (fitting.sellMode && costume.customType != SkinCostume)
    {
        if (!fitting.MarkToSell(costume))
            UiTextHudMulti(noticePlace, Text(enough), {.fontSize = 38, .depth = overScreens});
        itemScroll->ResetChildItems();
        return ShopBtnCheck();
    }
    if (!fitting.Choose(costume))
        return;
    ShowTriedOn();
    customChar->CharFieldAni(costume.customType);
}

void UIPanelCharCustomize::PackageDataCallBack(const s_PackageData& package)
{
    PlayClick();
    fitting.ChoosePackage(package);
    ShowTriedOn();
    customChar->CharFieldAni(BodyCostume);
}

void UIPanelCharCustomize::PackageDataInfoCallBack()
{
    fitting.TakeOffAll();
    OpenTab(HeadCostume);
}

void UIPanelCharCustomize::InfoItemDeleteClick(const s_CharCustomData& costume)
{
    fitting.TakeOff(costume.customType);
    ShowTriedOn();
    customChar->CharFieldAni(costume.customType);
}

// New clothes are turned in the light.
Sequence UIPanelCharCustomize::CoBuyCharAni()
{
    constexpr float wholeTurn = 360;
    effectObj->setActive(true);
    for (double passed = 0; passed < rotateDuration; passed += Time::frame)
    {
        charParent->setAngles(beforeMirror + vec3(0, wholeTurn * rotatePerSec * float(passed), 0));
        lightObj->setActive(int(passed * 2 * lightPerSec) % 2 == 1);
        co_await nextFrame();
    }
    effectObj->setActive(false);
    lightObj->setActive(true);
    charParent->setAngles(beforeMirror);
    customChar->CharFieldAni(CustomCharScript::IsDone);
}

// --- A man or a woman

void UIPanelCharCustomize::GenderToggleEvent(int sex)
{
    if (IsLed() || fitting.nowPanelType == Fitting::NotYet)
        return ShowGenderToggle();
    if (sex == fitting.nowGenderIndex)
        return;
    fitting.sellMode ? SellBtnClick() : PlayClick(); // which ends the selling
    if (!fitting.CheckGenderItem(sex))
    {
        const auto popup = OpenScreen<UIPanelGenderBuy>();
        popup->StartUIPanelGenderBuy(customAllData.find(CostumeOfSex(sex)), sex);
        popup->ApplyClickCallBack = callOf(this, &UIPanelCharCustomize::GenderBuyApply);
        popup->CancelClickCallBack = callOf(this, &UIPanelCharCustomize::ShowGenderToggle);
        return;
    }
    fitting.ShowGender(sex);
    FillList();
    ShowTriedOn();
    customChar->CharFieldAni(CustomCharScript::Greets);
}

void UIPanelCharCustomize::GenderBuyApply(int sex)
{
    if (sex == 0)
        return ShowGenderToggle();
    const Fitting::Order order = fitting.ToBecome(sex);
    start(ShowBought(DBSend_GetCustomBuy(order.worn, order.bought, order.sex, order.points), order.points));
}

void UIPanelCharCustomize::ShowGenderToggle()
{
    (fitting.nowGenderIndex == 2 ? toggleFemale : toggleMale)->setValue(true);
}

// --- Wearing and buying

void UIPanelCharCustomize::ApplyBtnClick()
{
    PlayClick();
    if (fitting.nowPanelType == Fitting::Closet)
        CustomCharChangeParts();
    else
        CustomBuyPopup();
}

void UIPanelCharCustomize::CustomCharChangeParts()
{
    const std::vector<int> keys = fitting.ToWear();
    DBSend_UserCustomChange(keys);
    s_UserCharCustomData worn{PlayerCharacter, fitting.nowGenderIndex, {}};
    for (s_CharCustomData& each : fitting.userCustomInvenList)
    {
        each.customUse = int(std::ranges::count(keys, each.customServerKey));
        if (each.customUse == 1)
            worn.userCustomDataIndexList.push_back(each);
    }
    ChangeClothes(worn);
    fitting.Begin(std::move(fitting.userCustomInvenList), worn);
    ShowTriedOn();
    customChar->CharFieldAni(CustomCharScript::Greets);
}

void UIPanelCharCustomize::CustomBuyPopup()
{
    constexpr int buy = 41069, buyAgain = 41072;
    const auto popup = OpenScreen<UIPanelCustomBuy>();
    popup->titleLabel->text = Text(fitting.HasSomeOfBasket() ? buyAgain : buy);
    popup->ApplyClickCallBack = callOf(this, &UIPanelCharCustomize::CustomBuyPopupOk);
    popup->CancelClickCallBack = callOf(this, &UIPanelCharCustomize::CustomBuyPopupCancel);
    if (fitting.nowSelectPackage.index > 0)
        return popup->StartUIPanelCustomBuySet(fitting.nowSelectPackage);
    popup->StartUIPanelCustomBuy(fitting.Basket());
}

void UIPanelCharCustomize::CustomBuyPopupOk()
{
    const Fitting::Order order = fitting.ToBuy();
    const s_PackageData& package = fitting.nowSelectPackage;
    if (package.index > 0)
    {
        SendAnalyticsCustomEventSpendCurrency(e_RewardType(package.cost_type), "의상 세트 구입", package.index, 0,
                                              package.cost_value);
        const auto all = DBSend_GetCustomBuySet(order.worn, order.bought, package.index, order.sex, order.points);
        start(ShowBought(all, order.points, true));
        return;
    }
    for (const s_CharCustomData& costume : fitting.Basket())
        SendAnalyticsCustomEventSpendCurrency(e_RewardType(costume.costType), "의상 구입", costume.customIndex,
                                              costume.customType, costume.costValue);
    start(ShowBought(DBSend_GetCustomBuy(order.worn, order.bought, order.sex, order.points), order.points));
}

void UIPanelCharCustomize::ShowCostumes(std::vector<s_CharCustomData> all)
{
    fitting.Begin(std::move(all), HVCharCustomizeManager::Instance()->userCharCustomData);
    MakeFigure();
    if (std::exchange(isClosetNext, false))
        ShowCustomInven();
    else
        OpenTab(fitting.nowSelectToggle);
}

Sequence UIPanelCharCustomize::ShowBought(Pending<std::vector<s_CharCustomData>> all, int points, bool isSet)
{
    ShowCostumes(co_await all);
    if (IsLed())
        itemScroll->ShowCell(0, [](Object& cell) { cell.get<CustomItemPrefab>()->CustomItemPriceUpdate(); });
    ShowGenderToggle();
    TabBoxActiveSet(true);
    if (fitting.nowPanelType == Fitting::Shop)
        Co_BuyCharAni = start(CoBuyCharAni());
    if (points > 0)
        FlyReward(charParent->parent(), {.reward_kind = e_RewardType::CustomMileage, .reward_amount = points}, true,
                  mileageObj->worldPosition());
    if (!isSet)
        TutorialManager::Instance()->TutorialNextStep("CustomBuyOk"_lesson);
}

// --- Selling

void UIPanelCharCustomize::SellBtnClick()
{
    PlayClick();
    if (fitting.nowPanelType != Fitting::Closet)
        return;
    fitting.sellItemList.clear();
    fitting.sellMode = !fitting.sellMode;
    ShopBtnCheck();
    OpenTab(fitting.nowSelectToggle);
    if (fitting.sellMode)
        customChar->CharFieldAni(CustomCharScript::Greets);
}

void UIPanelCharCustomize::ShopBtnCheck()
{
    constexpr int sell = 758;
    const bool isCloset = fitting.nowPanelType == Fitting::Closet, sells = fitting.sellMode;
    sellTextGroup->setActive(sells);
    bottomToggleGroup->setActive(!sells);
    sellBtnObj->setActive(isCloset && !sells);
    sellCancelBtnObj->setActive(sells);
    applyBtn->object().setActive(!sells);
    sellBtn->object().setActive(sells);
    sellBtn->setEnabled(!fitting.sellItemList.empty());
    sellBtnLabel->text = Text(sell);
}

void UIPanelCharCustomize::SellPopupCall()
{
    PlayClick();
    const auto popup = OpenScreen<UIPanelCustomSell>();
    popup->StartUIPanelCustomSell(fitting.sellItemList);
    popup->ApplyClickCallBack = callOf(this, &UIPanelCharCustomize::SellPopupOk);
}

void UIPanelCharCustomize::SellPopupOk(int64_t gold)
{
    constexpr int coins = 81;
    start(ShowSold(fitting.Sell()));
    ShopBtnCheck();
    OpenTab(HeadCostume);
    if (gold > 0)
        HVSoundManager::Instance()->StartSound(coins);
}

Sequence UIPanelCharCustomize::ShowSold(std::vector<int> sold)
{
    constexpr double between = 0.5;
    const auto fly = [this](e_RewardType kind, int amount, const Ref<Object>& counter) {
        if (amount > 0)
            FlyReward(charParent->parent(), {.reward_kind = kind, .reward_amount = amount}, true,
                      counter->worldPosition());
    };
    const auto [gold, cash] = co_await DBSend_GetCustomSell(sold);
    fly(e_RewardType::Gold, gold, goldObj);
    if (gold > 0 && cash > 0)
        co_await seconds(between);
    fly(e_RewardType::Cash, cash, cashObj);
}

// --- The tutorial, and what else there is

void UIPanelCharCustomize::TabBoxActive(const std::string& step)
{
    if (step == "CustomClothTab")
        toggleBody->object().get<TouchArea>()->setEnabled(true);
}

void UIPanelCharCustomize::TabBoxActiveSet(bool always)
{
    for (const auto& tab : {toggleHead, toggleBody, toggleSet})
        tab->object().get<TouchArea>()->setEnabled(always || !IsLed());
}

void UIPanelCharCustomize::GuideBtnClick()
{
    constexpr int guide = 111;
    PlayClick();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(guide, 0);
}

void UIPanelCharCustomize::CashStoreClick(bool gold)
{
    PlayClick();
    const auto store = OpenScreen<UICashStore>();
    gold ? store->StartUIGoldStore(false) : store->StartUICashStore(false);
}

} // namespace quillhaven
