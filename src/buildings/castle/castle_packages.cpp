/*
 * Sells castle looks, in packages or alone, and offers to put them on. A purchase is sent with a
 * ping, which comes back with the server's answer and tells the callback what was bought. The
 * callback then takes the money, asks the server for what the player now owns and leads to
 * OfferToWear. Package prices depend on server time and discounts, so the amount shown, the amount
 * sent and the amount taken are kept in step by hand.
 */
#include "buildings/castle/castle_packages.h"

#include <algorithm>

#include "buildings/castle/ui_panel_castle_skin_cash_popup.h"
#include "buildings/shop/ui_building.h"
#include "buildings/town_skin_manager.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "heroes/hero_requests.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "shops/package_offers.h"
#include "shops/package_tables.h"
#include "town/people/people_requests.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_requests.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"

namespace quillhaven
{

// The mode names must match those given to Send below, as they lead an answer to its callback.
const ServerModes castlePackageModes{
    {"castlesetbuy", Script::SkinChange, DBCallBack_BuyCastlePackage},
    {"castlebuy", Script::SkinChange, DBCallBack_BuyCastleSkin},
};

namespace
{

enum // texts
{
    WearNow = 608,
    MayBeWorn = 620,
    CantBeBought = 21853,
};

// Mileage is taken like other money but not reported as spent. The kind is cast straight to a
// reward type, so the numbers of both enums must agree for the kinds reported.
void Take(const UnitPrice& price, int index)
{
    if (price.kind != PriceKind::Mileage)
        SendAnalyticsCustomEventSpendCurrency(e_RewardType(price.kind), "캐슬패키지", index, 1, price.amount);
    TakeMoney(price.kind, price.amount);
}

// What else is in a package is the player's, too.
void AskForContents(const s_PackageData& package)
{
    // Heroes are asked for once, however many the package holds, but people once for each line, by
    // their own index.
    const auto& lines = package.packageProduct;
    if (std::ranges::any_of(lines, IsHero, &s_RewardItemData::reward_kind))
        DBSend_GetMyHero();
    AskForBuildings(lines);
    for (const s_RewardItemData& line : lines)
        if (line.reward_kind == e_RewardType::FieldCharacter)
            DBSend_MyPeople(line.reward_value);
}

// Leaves the building shop, if it is open, before the castle changes and the camera moves to it.
// The town must have a castle, since its unit is used directly.
void Wear(const FieldCastleSkinData_DB& copy)
{
    constexpr float allOfIt = 1.5f; // of the camera
    const auto units = FieldUnitManager::Instance();
    if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->BuildingExit();
    units->ChangeFieldUnit_CastleSkinChange(copy);
    units->CompleteFieldUnit_BuyCastle(copy);
    FieldCamMoveToTarget(units->GetUnitOfType(FIELD_CASTLE)->cur_Prefab, true, allOfIt);
}

void OfferToWear(const FieldCastleSkinData_DB& skin, int itemNumber)
{
    if (const auto* worn = TownSkinManager::Instance()->WornCastleSkin(); worn && worn->index == skin.index)
        return; // the time of another copy begins after it
    if (itemNumber == 0)
        return FieldUnitManager::Instance()->ShowSkinCastle(); // the castle knows which copy it is
    // The answer to the question may come after this function has returned, so the lambda holds a
    // copy by value. The item number is set on that copy, not on the skin passed in, which is a
    // row shared by the whole table.
    FieldCastleSkinData_DB copy = skin;
    copy.item_number = itemNumber;
    const Asked asked = Ask({.text = Text(WearNow), .yes = Text(MayBeWorn), .no = Text(Cancel)});
    asked.then([copy] { Wear(copy); });
    asked.otherwise([] { FieldUnitManager::Instance()->ShowSkinCastle(); }); // who has tried it on sees it still
}

} // namespace

// A package is offered when its type is 1 and the skin under the same index has sale 1. The order
// is that of the package table.
std::vector<int> GetCastlePackageList()
{
    constexpr int ofCastle = 1;
    std::vector<int> offered;
    for (const s_PackageData& package : gAllPackageDataList)
        if (package.package_type == ofCastle && _fieldCastleSkin_DB.find(package.index).sale == 1)
            offered.push_back(package.index);
    return offered;
}

// Takes the first castle among the products. Without one it looks up 0, an index that dropNone
// keeps out of the skin table, so callers test the result for index 0.
const FieldCastleSkinData_DB& CastleSkinOf(const s_PackageData& package)
{
    const auto castle = std::ranges::find(package.packageProduct, e_RewardType::Castle, &s_RewardItemData::reward_kind);
    return _fieldCastleSkin_DB.find(castle == package.packageProduct.end() ? 0 : castle->reward_value);
}

// The list leaves out copies whose time is over unless the castle still wears them, so such a skin
// counts as not owned and can be bought again.
bool IsOwned(const FieldCastleSkinData_DB& skin)
{
    const auto& wearable = TownSkinManager::Instance()->haveCastleSkinList;
    return std::ranges::count(wearable, skin.index, &FieldCastleSkinData_DB::index) > 0;
}

bool IsOwnedForEver(const FieldCastleSkinData_DB& skin)
{
    return skin.use_day <= 0 && IsOwned(skin);
}

// Works on a copy, so the package table keeps its own sale rate and times; a package without a
// discount comes back unchanged.
s_PackageData WithDiscount(s_PackageData package)
{
    const auto& discounts = My<PackageOffers>().packageDiscounts;
    if (const auto told = discounts.find(package.index); told != discounts.end())
    {
        package.saleRate = told->second.saleRate;
        package.startSaleTime = told->second.startSaleTime;
        package.endSaleTime = told->second.endSaleTime;
    }
    return package;
}

UnitPrice PriceOf(const s_PackageData& package)
{
    // Two calls can give different amounts when a sale begins or ends between them, so code that
    // must hold to a price keeps the amount.
    return {PriceKind(package.cost_type), WithDiscount(package).PriceAt(GameTimeManager::Instance()->g_ServerTime)};
}

UnitPrice PriceOf(const FieldCastleSkinData_DB& skin)
{
    return {PriceKind(skin.pay_type), skin.skin_pay};
}

std::string TimeToWear(const FieldCastleSkinData_DB& skin)
{
    constexpr int timeToWear = 617, forEver = 21854;
    return skin.use_day > 0 ? Text(timeToWear) + " " + skin.GetPeriodDay() : Text(forEver);
}

// --- Packages

void BuyCastlePackagePopup(const s_PackageData& package)
{
    const FieldCastleSkinData_DB& skin = CastleSkinOf(package);
    if (skin.index == 0)
        return ShowMessage(Text(CantBeBought, package.package_name));
    if (IsOwnedForEver(skin))
        return;
    const auto popup = OpenScreen<UIPanelCastleSkinCashPopup>();
    popup->PopupSetting(package);
    // Keeps the index and the amount shown, and works out the price again on the click. If 900 was
    // shown and the price is 1200 by then, nothing is sent.
    popup->OkBtnCallback = [index = package.index, shown = PriceOf(package).amount] {
        const s_PackageData& chosen = gAllPackageDataList.find(index);
        if (PriceOf(chosen).amount == shown) // its sale may have ended meanwhile
            DBSend_BuyCastlePackage(chosen);
    };
}

void DBSend_BuyCastlePackage(const s_PackageData& package)
{
    const UnitPrice price = PriceOf(package);
    // The ping comes back as the pong from place 1 on: the index at 1, the price at 2. The
    // callback relies on this order.
    if (OwnedMoney(price.kind) >= price.amount)
        Send("castlesetbuy", {package.index}, {.ping = {package.index, price.amount}});
    else
        TellOfLack(price);
}

void DBCallBack_BuyCastlePackage(const Answer& answer)
{
    const s_PackageData& package = gAllPackageDataList.find(Number(answer["pong"][1]));
    // Takes the amount that was sent, not today's price, since a sale may have ended while the
    // answer was on its way.
    Take({PriceKind(package.cost_type), Number(answer["pong"][2])}, package.index);
    AskForContents(package);
    // The skin is held by reference because it lies in the skin table, but the item number is read
    // at once, while the answer is at hand. The offer waits for the new list of skins, as it
    // depends on which one is worn.
    const auto offer = [&skin = CastleSkinOf(package), item = Number(answer["data"][1])] { OfferToWear(skin, item); };
    DBSend_GetCastleSkinInfo().Then(offer);
}

// --- One look alone

void DBSend_BuyCastleSkin(const FieldCastleSkinData_DB& skin)
{
    Send("castlebuy", {skin.index}, {.ping = {skin.index}});
}

void DBCallBack_BuyCastleSkin(const Answer& answer)
{
    const FieldCastleSkinData_DB& skin = _fieldCastleSkin_DB.find(Number(answer["pong"][1]));
    // A single look has no discount, so its price is read from the table again instead of
    // travelling in the ping.
    Take(PriceOf(skin), skin.index);
    DBSend_GetCastleSkinInfo();
    OfferToWear(skin, Number(answer["data"][2]));
}

} // namespace quillhaven
