/*
 * Sells the castle's packages, from the offer to the question whether to wear the new look.
 * BuyCastlePackagePopup opens the popup and gives it the purchase as a callback; OK runs it, and
 * DBSend_BuyCastlePackage checks the money and asks the server. The answer arrives in
 * DBCallBack_BuyCastlePackage, which takes off the price, fetches the looks anew and offers to put
 * the new one on. PriceOf is used both for the label and for the purchase.
 */
#include "buildings/castle_packages.h"

#include <algorithm>
#include <cmath>

#include "buildings/town_skin_manager.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "shops/package_tables.h"
#include "town/map/field_unit_manager.h"
#include "town/map/placing_requests.h"
#include "town/map/unit_requests.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/popups/popup_new.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// The name has to match the one that DBSend_BuyCastlePackage sends, or its answer won't find this
// callback.
const std::vector<ServerMode> castlePackageModes = {{"castlesetbuy", DBCallBack_BuyCastlePackage}};

namespace
{

enum Texts
{
    Cancel = 517,
    WearNow = 608,
    PutOn = 620,
    Buys = 622,
    ForSoLong = 623,
};

bool IsOwnedForEver(const FieldCastleSkinData_DB& skin)
{
    // A look with a time limit never counts, even if a copy is owned, so it can be bought again.
    return skin.use_day <= 0 && std::ranges::count(TownSkinManager::Instance()->haveCastleSkinList, skin.index,
                                                   &FieldCastleSkinData_DB::index) > 0;
}

void AskWhetherToWear(FieldCastleSkinData_DB copy)
{
    const auto popup = OpenScreen<UIPanelHVPopupNewScript>(e_UiPanel_HVPopupNew);
    popup->StartHVPopupNewScriptTwoBtn(Text(PutOn), Text(Cancel), Text(WearNow));
    // The popup outlives this function, so the lambda takes the copy with it.
    popup->OkBtnRetutn = [copy = std::move(copy)](const std::string&) {
        FieldUnitManager::Instance()->CompleteFieldUnit_BuyCastle(copy);
    };
}

} // namespace

std::vector<int> GetCastlePackageList()
{
    constexpr int ofCastle = 1;
    std::vector<int> offered;
    for (const s_PackageData& package : gAllPackageDataList)
        if (package.package_type == ofCastle && _fieldCastleSkin_DB.find(package.index).sale == 1)
            offered.push_back(package.index);
    return offered;
}

const FieldCastleSkinData_DB& CastleSkinOf(const s_PackageData& package)
{
    const auto castle = std::ranges::find(package.packageProduct, e_RewardType::Castle, &s_RewardItemData::reward_kind);
    // A package without a castle among its products looks up index 0, which BuyCastlePackagePopup
    // turns away.
    return _fieldCastleSkin_DB.find(castle == package.packageProduct.end() ? 0 : castle->reward_value);
}

int PriceOf(const s_PackageData& package)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    // Both ends of the sale still belong to it. Without an end time the start isn't looked at
    // either, and the discount holds at all times.
    const bool isOver = package.endSaleTime.isSet() && (now < package.startSaleTime || now > package.endSaleTime);
    // 1000 at a saleRate of 25 gives 750. With the usual rounding mode a half goes to the even
    // number, so 30 at 25 gives 22.5 and costs 22.
    return isOver ? package.cost_value
                  : int(std::nearbyint(float(package.cost_value) * (1 - float(package.saleRate) * 0.01f)));
}

// --- Asking the player

void BuyCastlePackagePopup(const s_PackageData& package)
{
    const FieldCastleSkinData_DB& skin = CastleSkinOf(package);
    if (skin.index == 0 || IsOwnedForEver(skin))
        return;
    const auto popup = OpenScreen<UIPanelCastleSkinCashPopup>(e_UiPanel_CastleSkinCashPopup);
    popup->PopupSetting(package);
    // Keeps only the index and looks the package up again when OK is pressed, so no reference has
    // to last that long.
    popup->OkBtnCallback = [index = package.index] { DBSend_BuyCastlePackage(gAllPackageDataList.find(index)); };
}

void UIPanelCastleSkinCashPopup::describe(Class<UIPanelCastleSkinCashPopup> c)
{
    using T = UIPanelCastleSkinCashPopup;
    c.field("textLabel", &T::textLabel).field("periodLabel", &T::periodLabel).field("okBtnLabel", &T::okBtnLabel);
    c.field("picture", &T::picture).field("cashTypeSprite", &T::cashTypeSprite);
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick);
}

void UIPanelCastleSkinCashPopup::PopupSetting(const s_PackageData& package)
{
    constexpr int side = 230;
    const FieldCastleSkinData_DB& skin = CastleSkinOf(package);
    textLabel->text = Text(Buys, package.package_name);
    periodLabel->text = skin.use_day > 0 ? Text(ForSoLong, skin.GetPeriodDay()) : "";
    ShowBuildingPicture(*picture, skin.img, side);
    cashTypeSprite->spriteName = IconOf(PriceKind(package.cost_type));
    okBtnLabel->text = toText(Amount(PriceOf(package)));
    object().get<PopupMotion>()->Open();
}

void UIPanelCastleSkinCashPopup::OkBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    // If the tutorial refuses, the popup stays open and keeps its callback for a later press.
    if (!tutorial->TutorialPassByValue("PopupOk"))
        return;
    const auto buy = std::exchange(OkBtnCallback, nullptr); // a second press buys nothing
    object().get<PopupMotion>()->Close();
    if (buy)
        buy();
    // The tutorial moves on last, when the popup is closing and the purchase has been sent or
    // turned down.
    tutorial->TutorialNextStep("PopupOk");
}

void UIPanelCastleSkinCashPopup::CancelBtnClick()
{
    constexpr int click = 2;
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("ExitButton"))
        return;
    HVSoundManager::Instance()->StartSound(click);
    // Dropped here so that a purchase that was declined can't be run by a later press.
    OkBtnCallback = nullptr;
    object().get<PopupMotion>()->Close();
    tutorial->TutorialNextStep("ExitButton");
}

// --- Asking the server

void DBSend_BuyCastlePackage(const s_PackageData& package)
{
    const int price = PriceOf(package);
    const auto kind = PriceKind(package.cost_type);
    // Exactly enough will do: 750 owned against a price of 750 is sent. With less, nothing goes to
    // the server and the player is told what is lacking.
    if (OwnedMoney(kind) >= price)
        Send(e_ServerPHPType::SkinChange, "castlesetbuy", {UserDataManager::Instance()->UserGuid(), package.index},
             {.ping = {package.index, price}});
    else
        TellOfLack({kind, price});
}

void DBCallBack_BuyCastlePackage(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    const s_PackageData& package = gAllPackageDataList.find(int(answer["pong"][1].AsInt()));
    // The price sent along with the request, not a new call of PriceOf: if a sale ends before the
    // answer comes, the amount taken off is still the one that was checked.
    const int64_t price = answer["pong"][2].AsInt();
    // Whatever isn't Cash is taken off the gold.
    PriceKind(package.cost_type) == PriceKind::Cash ? user->AddCash(-price, true, false)
                                                    : user->AddGold(-price, true, false);
    // The inventory is fetched only if the package also holds a building; the looks below are
    // fetched after each purchase.
    if (std::ranges::count(package.packageProduct, e_RewardType::Building, &s_RewardItemData::reward_kind) > 0)
        DBSend_GetUserInventory(e_ServerPHPType::Funit);
    DBSend_GetCastleSkinInfo(user->UserGuid());

    // A copy and not a reference, since the next line writes to it and the table's entry must stay
    // as it is.
    FieldCastleSkinData_DB copy = CastleSkinOf(package);
    // The table knows only the kind of look. This number from the answer tells which copy is meant
    // when the player chooses to wear it.
    copy.item_number = int(answer["data"][1].AsInt());
    AskWhetherToWear(std::move(copy));
}

} // namespace quillhaven
