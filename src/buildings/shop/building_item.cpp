/*
 * Draws one entry of the building shop and hands its touches on to the shop. Each itemSet begins
 * with Clear, which stops what still runs, hides the optional parts and notes type and key; after
 * that only the parts that apply are switched on. Touches and the opening of details work from
 * that type and key, so these must match what is shown. The list, the frame and the button are
 * looked up in on_create, which has to run before the first itemSet.
 */
#include "buildings/shop/building_item.h"

#include <algorithm>

#include "buildings/building_tables.h"
#include "buildings/castle/castle_packages.h"
#include "buildings/shop/building_item_field_citizen.h"
#include "buildings/shop/town_skin_detail_obj.h"
#include "buildings/shop/ui_building.h"
#include "buildings/shop/ui_building_castle_package_detail.h"
#include "buildings/town_skin_manager.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/tween.h"
#include "production/storehouse/inventory.h"
#include "shops/package_tables.h"
#include "town/editing/placing_requests.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum // texts
{
    NeedsBlueprint = 245,
    AtCastleLevel,
};

// What already stands in the town isn't locked.
bool IsLevelReached(const FieldUnitShopData_DB& offer)
{
    // HasAll opens an offer whatever the player's level is; IsCastleReached does the same for the
    // castle's.
    return UserDataManager::Instance()->UserLevel() >= offer.user_lv || HasAll(offer);
}

bool IsCastleReached(const FieldUnitShopData_DB& offer, int castleLevel)
{
    return castleLevel >= offer.castle_lv || HasAll(offer);
}

// A negative amount brings its own sign, and zero stays without one.
std::string Signed(int amount)
{
    return (amount > 0 ? "+" : "") + toText(amount);
}

// People who move in, whom the town then has room for, or who will work there.
std::string PeopleOf(const FieldUnitShopData_DB& offer)
{
    const int tab = offer.unit_att_type;
    // Only an increase gets a plus: a house with pop_incr 5 shows "+5", while an offer from a tab
    // below Houses with pop_need 3 shows "3". The test for workers relies on the order of the
    // tabs' numbers. Zero gives an empty text, by which ShowGain hides the part.
    const int comes = tab == Houses ? offer.pop_incr : tab == PublicBuildings ? offer.maxPop_incr : 0;
    const int works = tab < Houses ? offer.pop_need : 0;
    return comes > 0 ? Signed(comes) : works > 0 ? toText(works) : "";
}

// Which of two conditions is met. The one that alone is missing draws the eye.
void ShowCondition(Sprite& check, Label& label, const std::string& text, bool isMet, bool pulses)
{
    check.spriteName = isMet ? "store_checkbox02" : "store_checkbox01";
    label.text = text;
    // A pulse that is switched off may have left the label at some size in between, so it starts
    // from its full size again.
    label.object().setScale(vec3(1));
    label.object().get<ScaleTween>()->setEnabled(pulses);
}

} // namespace

const LayoutClasses buildingItemClass{classOf<BuildingItem>};

void BuildingItem::describe(Class<BuildingItem> c)
{
    using T = BuildingItem;
    // The object vipCitizenObj is bound twice: here for its component, below as the object that is
    // shown and hidden.
    c.field<&T::fieldCitizenInfo>("vipCitizenObj");
    c.fields<&T::itemObj, &T::infoObj, &T::vipCitizenObj, &T::frameDot, &T::edge, &T::buildTexture, &T::title,
             &T::infoTitle, &T::itemDesc, &T::newMark, &T::questionMark, &T::itemMask, &T::arrowObj, &T::infoBtn,
             &T::sellBtn, &T::priceInfo, &T::price, &T::priceIconTexture, &T::popInfo, &T::popInfoImg, &T::popInfoLabel,
             &T::happyInfo, &T::happyPoint, &T::countInfo, &T::buildCount, &T::storageInfo, &T::storageCount,
             &T::seasonInfo, &T::seasonBuildTimeLabel, &T::lockInfo, &T::lockLabel, &T::lockInfo2, &T::lock2CastleLabel,
             &T::castleLevelChk, &T::lock2UserLabel, &T::userLevelChk>();
    c.click("infoBtn", &T::RotateAni).click("sellBtn", &T::ClickItemSell);
}

void BuildingItem::on_create()
{
    buildingScroll = object().getAbove<BuildingScroll>();
    frame = object().get<Sprite>();
    object().get<Button>()->onClick = {callOf(this, &BuildingItem::Tap)};
}

// --- What it shows

void BuildingItem::Clear(e_BuildingShopItemType type, int newKey)
{
    // A turn or a countdown left running would go on changing the faces or the time of what is
    // shown next.
    turn.stop();
    season.stop();
    itemType = type;
    key = newKey;
    const bool isVisitor = type == e_BuildingShopItemType::Character;
    // ShowFace switches the front on, so it must come before the line that hides it for a visitor.
    ShowFace(false);
    itemObj->setActive(!isVisitor);
    vipCitizenObj->setActive(isVisitor);
    // The type is compared as well, because looks, packages and visitors have indices of their own
    // that may equal a unit's.
    edge->object().setActive(type == e_BuildingShopItemType::Building &&
                             key == buildingScroll->uiBuild->shopLinkUnitIndex);
    for (const auto& part : {newMark, questionMark, itemMask, arrowObj, infoBtn, sellBtn, priceInfo, popInfo, happyInfo,
                             countInfo, storageInfo, seasonInfo, lockInfo, lockInfo2})
        part->setActive(false);
    frame->spriteName = "store_frame";
    frameDot->spriteName = "window_frame_back_dot";
    // Takes back the dark tint that an offer without its blueprint gets.
    buildTexture->color = {};
}

void BuildingItem::itemSet(const FieldUnitShopData_DB& offer, int castleLevel)
{
    constexpr int side = 250;
    constexpr Color outline{0, 0, 0, 1.f / 3};
    Clear(e_BuildingShopItemType::Building, offer.unit_index);
    title->text = infoTitle->text = offer.name;
    itemDesc->text = offer.desc2;
    ShowBuildingPicture(*buildTexture, offer.model_name, side);
    // The side is kept in the offer's row, not in this entry, so a building that was turned still
    // shows its back when it is filled in again.
    ShowFace(offer.rotateState == 1);
    // Without the blueprint only a dark shape and the lock are shown. The early return also skips
    // ShowMark, so the offer stays new until it can really be seen.
    if (offer.silhouette == 0)
    {
        buildTexture->color = outline;
        questionMark->setActive(true);
        return ShowLock(Text(NeedsBlueprint));
    }
    ShowMark(offer);
    // Comes before the terms, which may set itemMask again and then have the last word.
    ShowCount(offer, castleLevel);
    if (IsForCastleLevel(offer.unit_att_type))
        ShowTermsOfCastle(offer, castleLevel);
    else
        ShowTerms(offer);
    if (offer.unit_att_type == SeasonBuildings)
    {
        frame->spriteName = "store_frame_g";
        frameDot->spriteName = "window_frame_back_dot_g";
        // The countdown is what switches seasonInfo on, so in the storage list it stays hidden as
        // Clear left it.
        if (!buildingScroll->ShowsStorage())
            restart(season, SeasonBuildTimer(offer.seasonBuildEndTimeDate));
    }
}

// Most offers are new until the player has seen them.
void BuildingItem::ShowMark(const FieldUnitShopData_DB& offer)
{
    // The mark is read before the state is cleared, so it shows this once and is gone the next
    // time. Offers with another newtype and public buildings keep theirs.
    newMark->setActive(offer.new_state == 1);
    if (offer.newtype == 0 && offer.unit_att_type != PublicBuildings)
        _fieldUnitShop_DB.change(offer.unit_index)->new_state = 0;
}

// Outside the storage list an offer with none stored shows either its lock or its price. As soon
// as one is stored, the stored count takes the place of the price and the player's level no longer
// matters. The storage list shows the count even at zero, but then masked and without the button
// for selling.
void BuildingItem::ShowTerms(const FieldUnitShopData_DB& offer)
{
    const int stored = BuildingInvenCountByUnitIndex(offer.unit_index);
    const bool isOfStorage = buildingScroll->ShowsStorage();
    if (!isOfStorage && stored == 0 && !IsLevelReached(offer))
        return ShowLock(Text(FromLevel) + toText(offer.user_lv));
    ShowGain(offer);
    if (!isOfStorage && stored == 0)
        return ShowPrice(PriceOf(offer));
    storageInfo->setActive(true);
    storageCount->text = toText(stored);
    itemMask->setActive(stored == 0);
    sellBtn->setActive(isOfStorage && stored > 0);
}

// The gain and the price appear only when both levels are reached; otherwise both conditions are
// listed, the met one with its check mark. With castle level 3 of 5 and player level 12 of 10, the
// castle's line pulses. If both are missing, the entry is masked and neither pulses. A lab can be
// turned over even while it is locked.
void BuildingItem::ShowTermsOfCastle(const FieldUnitShopData_DB& offer, int castleLevel)
{
    const bool isLevelReached = IsLevelReached(offer), isCastleReached = IsCastleReached(offer, castleLevel);
    infoBtn->setActive(offer.unit_att_type == Labs);
    if (isLevelReached && isCastleReached)
    {
        ShowGain(offer);
        return ShowPrice(PriceOf(offer));
    }
    const bool isFar = !isLevelReached && !isCastleReached;
    lockInfo2->setActive(true);
    itemMask->setActive(isFar);
    ShowCondition(*castleLevelChk, *lock2CastleLabel, Text(AtCastleLevel) + toText(offer.castle_lv), isCastleReached,
                  !isFar && !isCastleReached);
    ShowCondition(*userLevelChk, *lock2UserLabel, Text(FromLevel) + toText(offer.user_lv), isLevelReached,
                  !isFar && !isLevelReached);
}

void BuildingItem::ShowPrice(UnitPrice newDue)
{
    due = newDue;
    priceInfo->setActive(true);
    priceIconTexture->spriteName = IconOf(due.kind);
    price->text = due.amount > 0 ? toText(due.amount) : Text(CostsNothing);
    // Sets the colour at once, so that the new price isn't drawn with that of the former one.
    on_update();
}

// Money comes and goes while the shop is open.
void BuildingItem::on_update()
{
    // Having exactly the amount is enough. While priceInfo is hidden this goes on with the last
    // price kept in due, colouring a text that isn't seen.
    constexpr Color enough{0.325f, 0.14f, 0.05f, 1}, lacking{0.82f, 0.19f, 0.11f, 1};
    price->color = OwnedMoney(due.kind) >= due.amount ? enough : lacking;
}

void BuildingItem::ShowGain(const FieldUnitShopData_DB& offer)
{
    constexpr float distance = 150;
    const std::string people = PeopleOf(offer);
    popInfo->setActive(!people.empty());
    popInfoLabel->text = people;
    popInfoImg->spriteName = offer.unit_att_type == PublicBuildings ? "icon_worker_max" : "icon_worker";
    // Happiness needs a value other than zero, a tab that doesn't go by the castle's level, and a
    // player at happyPointShowLevel or above. A negative value is shown too.
    happyInfo->setActive(offer.hp_point != 0 && !IsForCastleLevel(offer.unit_att_type) &&
                         UserDataManager::Instance()->UserLevel() >= GameDataManager::happyPointShowLevel);
    happyPoint->text = Signed(offer.hp_point);
    LineUp({popInfo, happyInfo}, distance);
}

// Of public buildings there is but one.
void BuildingItem::ShowCount(const FieldUnitShopData_DB& offer, int castleLevel)
{
    // Labs open by the castle's level, all others by the player's.
    const bool isOpen = offer.unit_att_type == Labs ? IsCastleReached(offer, castleLevel) : IsLevelReached(offer);
    // When HasAll holds, the number built serves as its own limit, so three built read "3/3".
    const int most = HasAll(offer) ? offer.buildCount : FieldUnitManager::MostBuildings(offer);
    // countInfo then stays hidden, and so does the mask, since Clear has switched off both.
    if (!isOpen || most == 0)
        return;
    countInfo->setActive(offer.unit_att_type != PublicBuildings);
    buildCount->text = formatText("{0}/{1}", offer.buildCount, most);
    // At the limit the entry is masked, unless one is still in storage and can be placed. This
    // holds for public buildings too, though their count isn't shown.
    itemMask->setActive(offer.buildCount >= most && BuildingInvenCountByUnitIndex(offer.unit_index) == 0);
}

void BuildingItem::ShowLock(const std::string& reason)
{
    lockInfo->setActive(true);
    lockLabel->text = reason;
    itemMask->setActive(true);
}

Sequence BuildingItem::SeasonBuildTimer(Instant end)
{
    constexpr int soon = 100; // days
    const auto clock = GameTimeManager::Instance();
    // The server's time is read anew in each round, so a corrected clock is followed. The loop
    // ends when end is reached, or earlier when Clear stops the sequence. An end already past goes
    // straight to SeasonBuildReset.
    while (clock->g_ServerTime < end)
    {
        const Duration left = end - clock->g_ServerTime;
        // A long time isn't shown: with 100 days left the part is hidden, with 99 days and 23
        // hours it appears.
        seasonInfo->setActive(left.days() < soon);
        seasonBuildTimeLabel->text = IntTimeSpanToTimeStringForLab(left, "", false);
        co_await seconds(1);
    }
    buildingScroll->SeasonBuildReset();
}

// Has an arrow instead of a price. The key is the group's index, by which the detail view finds
// the group again.
void BuildingItem::itemSet(const s_TownSkinGroupUIData& skins)
{
    constexpr int side = 260;
    Clear(e_BuildingShopItemType::TownSkin, skins.index);
    title->text = skins.skinName;
    ShowBuildingPicture(*buildTexture, skins.thumbnail, side);
    arrowObj->setActive(true);
    newMark->setActive(TownSkinManager::Instance()->GetGroupTownSkinNewState(skins.index));
    if (skins.index == GameDataManager::Instance()->newBuildSkin)
        preferences().set("NewBuildSkin", skins.index); // the player has seen what was announced
}

// The key is the package's index, not the look's, since the details are later looked up among the
// packages. A look without a limit has use_day 0, so its time stays hidden. Either the arrow or
// the price is shown, never both.
void BuildingItem::itemSet(const s_PackageData& package)
{
    constexpr int side = 250;
    const FieldCastleSkinData_DB& skin = CastleSkinOf(package);
    Clear(e_BuildingShopItemType::Castle, package.index);
    title->text = package.package_name;
    ShowBuildingPicture(*buildTexture, skin.img, side);
    seasonInfo->setActive(skin.use_day > 0);
    seasonBuildTimeLabel->text = skin.GetPeriodDay();
    if (IsOwnedForEver(skin))
        arrowObj->setActive(true);
    else
        ShowPrice(PriceOf(package));
}

void BuildingItem::itemSet(const s_VipData& visitor, int castleLevel)
{
    Clear(e_BuildingShopItemType::Character, visitor.vip_index);
    // Comes after Clear, which gives the frame its usual picture; a visitor who is placed then
    // gets another.
    fieldCitizenInfo->SetVipCitizneInfo(visitor, castleLevel);
}

// --- Its two faces

void BuildingItem::ShowFace(bool isBack)
{
    object().setAngles(vec3(0));
    itemObj->setActive(!isBack);
    infoObj->setActive(isBack);
}

// Needs the key of a building, as it changes that row of the table; the button is switched on only
// for labs. The state flips between 0 and 1 at once, and a further touch during the turn starts a
// new one towards the other side.
void BuildingItem::RotateAni()
{
    FieldUnitShopData_DB* offer = _fieldUnitShop_DB.change(key);
    offer->rotateState = 1 - offer->rotateState;
    restart(turn, Turn(offer->rotateState == 1));
}

// Turns to 90 degrees in 0.15 seconds, swaps the faces while the entry is seen edge-on, and comes
// back from -90 to 0 in as long again. Coming from the other side keeps the new face from being
// mirrored.
Sequence BuildingItem::Turn(bool toBack)
{
    constexpr double half = 0.15;
    const vec3 edgeOn(0, 90, 0), flat(0);
    RotationTween::begin(object(), half, edgeOn);
    co_await seconds(half);
    ShowFace(toBack);
    // Has to follow ShowFace, which sets the angles to zero.
    object().setAngles(-edgeOn);
    RotationTween::begin(object(), half, flat);
}

// --- Touches

void BuildingItem::Tap()
{
    buildingScroll->uiBuild->BuyBuildingListItem(*this);
}

void BuildingItem::ClickItemSell()
{
    buildingScroll->uiBuild->DecoSellPopup(key);
}

// Only has the list move to this entry; the details are opened by StartpackageDetailOpenAni, which
// needs the position to return to.
void BuildingItem::StartPackageDetailOpen()
{
    PlayClick();
    buildingScroll->BuildingScrollTarget(*this);
}

void BuildingItem::StartpackageDetailOpenAni(vec2 resetPosition)
{
    BuildingScroll& list = *buildingScroll;
    // Whatever isn't a castle look is searched for among the town's looks, so this must not be
    // called for a building or a visitor, whose key belongs to another table.
    if (itemType == e_BuildingShopItemType::Castle)
        list.castlePackageDetail->StartPackageDetailOpenAni(list, gAllPackageDataList.find(key), resetPosition);
    else
        list.townSkinDetailScript->StartTownSkinDetailOpenAni(list, townSkinGroupUITable.find(key), resetPosition);
}

} // namespace quillhaven
