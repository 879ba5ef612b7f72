#include "shops/ui_panel_hv_material_cash_popup.h"

#include "core/lessons.h"
#include "data/cash_prices.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "production/storehouse/inventory.h"
#include "shops/cash_swaps.h"
#include "shops/season_shop_item.h"
#include "town/units/material_requests.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelHVMaterialCashPopup> hvMaterialCashPopupScreen{
    e_UiPanel_HVMaterialCashPopup, "UIPanelHVMaterialCashPopup", {.z = -4500}};

void UIPanelHVMaterialCashPopup::describe(Class<UIPanelHVMaterialCashPopup> c)
{
    using T = UIPanelHVMaterialCashPopup;
    c.field<&T::mainBackSprite>("Window").field<&T::shadow>("Shadow");
    c.fields<&T::gNonSeasonShopObj, &T::itemGroup, &T::titleLabel, &T::subLabel, &T::socialPointAmount,
             &T::cloverPointLabel, &T::okBtnLabel, &T::okBtnCashSprite, &T::exitBtn>();
    c.click("okBtn", &T::OkBtnClick).lesson("PopupOk");
    c.click("exitBtn", &T::ExitBtnClick).click("Cover", &T::BlockObjClick);

    c.fields<&T::gSeasonShopObj, &T::gMtrlObj, &T::gCashGoldObj, &T::gTitleLabel, &T::gDescLabel, &T::gMtrlNameLabel,
             &T::gMtrlTexture, &T::priceTexture, &T::gMtrlHaveLabel, &T::gMtrlCountLabel, &T::gCashGoldLabel,
             &T::gCashBtnLabel, &T::gOKBtn, &T::gCashBtn, &T::gConfirmBtn>();
    c.click("gOKBtn", &T::ShopOKBtnClick).click("gCashBtn", &T::ShopOKBtnClick);
    c.click("gConfirmBtn", &T::ConfirmBtnClick);
}

// --- What it can ask

void UIPanelHVMaterialCashPopup::Open(bool seasonShop, int itemCount)
{
    state = Asking;
    OkBtnClickCallback = nullptr;
    OkCancelClickCallback = nullptr;
    gSeasonShopObj->setActive(seasonShop);
    gNonSeasonShopObj->setActive(!seasonShop);
    PopupType(itemCount);
}

void UIPanelHVMaterialCashPopup::PopupType(int itemCount)
{
    constexpr int shadowWidth = 64;
    const bool isWide = itemCount > 2;
    mainBackSprite->width = isWide ? 270 * itemCount + 100 : 702;
    shadow->width = mainBackSprite->width + shadowWidth;
    exitBtn->object().setPosition({isWide ? 135 * itemCount : 300, 286, 0});
}

void UIPanelHVMaterialCashPopup::AskInCash(int title, int body, int cash)
{
    titleLabel->text = Text(title);
    subLabel->text = Text(body);
    needCash = cash;
    okBtnLabel->text = toText(cash);
    okBtnCashSprite->object().setPosition({-okBtnLabel->printedSize().x / 2, 0, 0});
    FillItemGroup(itemGroup, {});
    socialPointAmount->object().setActive(false);
    cloverPointLabel->object().setActive(false);
}

void UIPanelHVMaterialCashPopup::StartMaterialCashPopup(const NeededItems& needs, int returnValue, int use_cash_type,
                                                        bool buyMtrlPass)
{
    Open(false, int(needs.size()));
    int cash = 0;
    for (const s_NeedItemData& need : needs)
        cash += need.needCash;
    AskInCash(67, 68, cash);
    const auto items = FillItemGroup(itemGroup, needs);
    for (size_t i = 0; i < items.size(); ++i)
        items[i]->MtrlCountLabelDefaltSet(needs[i]);
    ItemGroupReposition(items, 270, 0);

    buy = [=, this] {
        const OkDelegate call = std::exchange(OkBtnClickCallback, nullptr);
        if (buyMtrlPass)
            return Answer(call, returnValue, cash);
        const auto take = [=, popup = Ref(this)] {
            for (const s_NeedItemData& need : needs)
                InsertMaterialInven(need.index, need.value, false);
            UserDataManager::Instance()->SpendCash(cash);
            popup->Answer(call, returnValue, cash);
        };
        Clear_Mtrl_list();
        for (const s_NeedItemData& need : needs)
            Add_Mtrl_List(need.index, need.value);
        buying = DBSend_Get_BuyMtrl(use_cash_type, MaterialPrice::InCash).Then(take).Request();
    };
}

void UIPanelHVMaterialCashPopup::StartSocialpointCashPopup(int needSocialpoint)
{
    Open(false, 0);
    AskInCash(1359, 1360, TransNeedSocialpointCash(needSocialpoint));
    socialPointAmount->text = formatText("X {0}", needSocialpoint);
    socialPointAmount->object().setActive(true);
    buy = [=, this] {
        DBSend_GetSwapCashForSp(needSocialpoint);
        Close();
    };
}

void UIPanelHVMaterialCashPopup::StartCloverCashPopUp(int needCloverPoint, int subClover)
{
    const int forOneCash = std::max(1, My<CashPrices>().gCloverCashPercent);
    Open(false, 0);
    AskInCash(1449, 1450, (needCloverPoint + forOneCash - 1) / forOneCash);
    cloverPointLabel->text = toText(needCloverPoint);
    cloverPointLabel->object().setActive(true);
    buy = [=, this] { Answer(std::exchange(OkBtnClickCallback, nullptr), subClover, needCash); };
}

// --- What becomes of it

bool UIPanelHVMaterialCashPopup::OkBtnClick()
{
    if (state != Asking || !buy)
        return false;
    if (UserDataManager::Instance()->GetCash() < needCash)
    {
        Close();
        OpenScreen<UIPopupLackGoldCash>()->UIPopupLackCash();
        return false;
    }
    state = Answered;
    std::exchange(buy, nullptr)();
    return true;
}

// Who is told may ask the next question right here, or has done so while the server was thinking: then the popup stays.
void UIPanelHVMaterialCashPopup::Answer(const OkDelegate& call, int returnValue, int cash)
{
    if (call)
        call(returnValue, cash);
    if (state == Answered)
        Close();
}

void UIPanelHVMaterialCashPopup::Leave(const char* action)
{
    if (state != Closed && !buying.lasts())
        doGuided(action, [this] { Close(); });
}

void UIPanelHVMaterialCashPopup::Close()
{
    state = Closed;
    PlayClick();
    if (const auto call = std::exchange(OkCancelClickCallback, nullptr))
        call();
    if (state == Closed)
        object().get<PopupMotion>()->Close();
}

// Also when the town is left: nobody is asked any more.
void UIPanelHVMaterialCashPopup::on_hidden()
{
    state = Closed;
    OkBtnClickCallback = nullptr;
    OkCancelClickCallback = nullptr;
}

void OfferMaterials(const NeededItems& missing, std::function<void()> onBought)
{
    const auto popup = OpenScreen<UIPanelHVMaterialCashPopup>();
    popup->StartMaterialCashPopup(missing);
    popup->OkBtnClickCallback = [onBought = std::move(onBought)](int, int) { onBought(); };
}

} // namespace quillhaven
