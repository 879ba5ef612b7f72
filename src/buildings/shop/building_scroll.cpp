/*
 * Fills the one list of the building shop and moves it to the row that deserves the player's eye.
 * A tab or a category picks an entry of shopLists, Fill turns its source into rows of type and
 * key, initScroll lays them out, and itemCustom looks the key of a row up again when that row is
 * drawn. The field shown has to point at the entry before rows are filled, since sorting, the text
 * for an empty list and the tabs' logic read it. The shop screen shares its castle level, its
 * filter and the unit it was opened for through uiBuild.
 */
#include "buildings/shop/building_scroll.h"

#include <algorithm>
#include <array>

#include "buildings/castle/castle_packages.h"
#include "buildings/shop/building_item.h"
#include "buildings/shop/building_item_field_citizen.h"
#include "buildings/shop/town_skin_detail_obj.h"
#include "buildings/shop/ui_building.h"
#include "buildings/shop/ui_building_castle_package_detail.h"
#include "buildings/town_skin_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "quests/levels/level_up_manager.h"
#include "shops/package_tables.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/visitor_tables.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// The order matters: searches by category stop at the first match, so AllHouses and AllDecorations
// stand before the narrower lists of their categories. Entries are also told apart by address, and
// shown points into this vector, so it must stay unchanged while the program runs.
const std::vector<ShopList> shopLists{
    {"AgriToggle"_lesson, CATEGORY_PRODUCE, Farming},
    {"DairyToggle"_lesson, CATEGORY_PRODUCE, Barns},
    {"ProduceToggle"_lesson, CATEGORY_PRODUCE, Kitchens},
    {"ResToggle"_lesson, CATEGORY_PRODUCE, Gathering},
    {"ComToggle"_lesson, CATEGORY_PRODUCE, Crafts},
    {"AllHouseToggle"_lesson, CATEGORY_HOUSE, AllHouses},
    {"BasicHouseToggle"_lesson, CATEGORY_HOUSE, Houses},
    {"MergeHouseToggle"_lesson, CATEGORY_HOUSE, MergeHouses},
    {"", CATEGORY_PUBLIC, PublicBuildings},
    {"", CATEGORY_LAB, Labs},
    {"AllDecoToggle"_lesson, CATEGORY_DECO, AllDecorations},
    {"EventToggle"_lesson, CATEGORY_DECO, SeasonBuildings},
    {"RoadToggle"_lesson, CATEGORY_DECO, Roads},
    {"TreeToggle"_lesson, CATEGORY_DECO, Trees},
    {"WallToggle"_lesson, CATEGORY_DECO, Walls},
    {"DecoToggle"_lesson, CATEGORY_DECO, Flowers},
    {"ParkToggle"_lesson, CATEGORY_DECO, Parks},
    {"SocialDecoToggle"_lesson, CATEGORY_DECO, SocialDecorations},
    {"StorageToggle"_lesson, CATEGORY_DECO, 0, ShopList::Storage},
    {"VipCitizenToggle"_lesson, CATEGORY_CASTLE, 0, ShopList::Visitors},
    {"SkinToggle"_lesson, CATEGORY_CASTLE, 0, ShopList::Skins},
};

// Lowers the first letter of the step to get the name of the tab's object: "EventToggle" gives
// "eventToggle".
std::string ShopList::Toggle() const
{
    std::string toggle = step;
    // PublicBuildings and Labs have no step, and an empty string has no first letter that may be
    // changed.
    if (!toggle.empty())
        toggle[0] = char(toggle[0] - 'A' + 'a');
    return toggle;
}

// The search result is dereferenced as it is, so a toggle passed in must bear a name that one of
// the entries yields.
const ShopList& ListOf(const Toggle& tab)
{
    return *std::ranges::find(shopLists, tab.object().name, &ShopList::Toggle);
}

namespace
{

// Decorations and what is in storage have an order of their own.
std::array<int, 3> PlaceOf(const FieldUnitShopData_DB& offer, const ShopList& list)
{
    // Arrays compare from left to right and the places left out are 0, so here the first number
    // alone decides, and equal ones keep the order they came in.
    if (list.source == ShopList::Storage)
        return {offer.sort_mystorage};
    if (list.category == CATEGORY_DECO)
        return {offer.decoSortNum};
    // Where the castle's level does not count, the first place is 0 for all offers and the
    // player's level decides: {0, 5, 310} comes before {0, 7, 120}.
    return {IsForCastleLevel(list.tab) ? offer.castle_lv : 0, offer.user_lv, offer.unit_index};
}

// Those who can be promoted come first, then those who have yet to move in, and last those who have not been won.
auto PlaceOf(const s_VipData& visitor)
{
    // False sorts before true, so each flag names what sends a visitor further back. One who was
    // won, cannot be promoted and has not moved in gives (false, true, false); one who has moved
    // in gives (false, true, true); one not won starts with true. Ties go by the castle level
    // needed, then by index.
    const bool isWon = visitor.vip_guid != 0;
    return std::tuple(!isWon, isWon && !visitor.CanBePromoted(), isWon && visitor.is_Create,
                      vipInfoDataList.find(visitor.vip_index).castle_lv, visitor.vip_index);
}

// Visitors who need a higher castle level are passed over and stay new, so their mark is still
// there when the castle gets that far.
void ReportSeen(const std::vector<s_VipData>& visitors, int castleLevel)
{
    std::vector<int> seen;
    for (const s_VipData& visitor : visitors)
        if (visitor.newState && vipInfoDataList.find(visitor.vip_index).castle_lv <= castleLevel)
            seen.push_back(visitor.vip_index);
    // Without this, opening the tab would send an empty request when there is nobody new.
    if (seen.empty())
        return;
    CitizenManager::Instance()->newMarkList.insert(seen.begin(), seen.end());
    DBSend_NewMarkPeople(seen);
}

} // namespace

const LayoutClasses buildingScrollClass{classOf<BuildingScroll>};

void BuildingScroll::describe(Class<BuildingScroll> c)
{
    using T = BuildingScroll;
    c.base<VKScroll>();
    c.fields<&T::townSkinDetailScript, &T::castlePackageDetail, &T::vipTip, &T::fieldCharInven, &T::fieldCharInvenLabel,
             &T::noCastleSkinLabel>();
    c.method<&BuildingScroll::BuildingAutoScroll>();
}

// --- Filling it

void BuildingScroll::ClickItem(const Toggle& tab)
{
    // A call for a tab that is off must do nothing, or the tab being left would fill the list
    // again.
    if (!tab.value())
        return;
    if (!HVSoundManager::Instance()->GetOneShotAudioSource().playing()) // else the menu has just clicked
        PlayClick();
    const ShopList& list = ListOf(tab);
    Fill(list);
    TutorialManager::Instance()->TutorialNextStep(list.step);
}

// Serves the categories that have no tab to switch on. Each category below CATEGORY_COUNT has at
// least one entry, so the search finds one.
void BuildingScroll::startBuildingScroll(UNITSHOP_FIRSTMENU_CATEGORY category)
{
    Fill(*std::ranges::find(shopLists, category, &ShopList::category));
}

// Expects shown to be the storage entry already, because FillOffers sorts by it. Unlike Fill, it
// leaves the shop's filter alone, so it can be called again after the filter or the stock has
// changed.
void BuildingScroll::UpdateStorageTab(int filterValue)
{
    FillOffers(filterValue == 0 ? FieldUnitManager::InvenBuildingList()
                                : FieldUnitManager::InvenBuildingFilterList(filterValue));
    initScroll();
}

void BuildingScroll::Fill(const ShopList& list)
{
    // Comes first, since FillOffers and initScroll read it.
    shown = &list;
    // The cards are hidden at once instead of folded up, as folding ends by scrolling the list to
    // where it stood, which means nothing for new rows.
    townSkinDetailScript->object().setActive(false);
    castlePackageDetail->object().setActive(false);
    // This also sets the shop's filter back to 0, which fits the unfiltered storage below.
    uiBuild->ShowFilter(list.source == ShopList::Storage);
    switch (list.source)
    {
    case ShopList::Storage:
        // Returns here because UpdateStorageTab calls initScroll itself; going on would lay the
        // rows out twice.
        return UpdateStorageTab(0);
    case ShopList::Visitors:
        FillVisitors();
        break;
    case ShopList::Skins:
        // Looks come before castle packages, both in the order their managers give. The key of a
        // look's row is its group, not a single look.
        rows.clear();
        for (const int looks : TownSkinManager::Instance()->GetSaleTownSkinGroupUIDataList())
            rows.push_back({e_BuildingShopItemType::TownSkin, looks});
        for (const int package : GetCastlePackageList())
            rows.push_back({e_BuildingShopItemType::Castle, package});
        break;
    case ShopList::Offers:
        FillOffers(FieldUnitManager::BuildingList(list.tab));
        break;
    }
    initScroll();
}

void BuildingScroll::FillOffers(std::vector<const FieldUnitShopData_DB*> offers)
{
    // The sort is stable, so offers with the same place keep the order of the list handed in. It
    // works on this function's own vector of pointers, not on the caller's.
    std::ranges::stable_sort(offers, {}, [this](const auto* offer) { return PlaceOf(*offer, *shown); });
    rows.clear();
    for (const FieldUnitShopData_DB* offer : offers)
        rows.push_back({e_BuildingShopItemType::Building, offer->unit_index});
}

void BuildingScroll::FillVisitors()
{
    auto visitors = CitizenManager::Instance()->GetFieldCitizenListOnBuildingShop();
    std::ranges::stable_sort(visitors, {}, [](const s_VipData& visitor) { return PlaceOf(visitor); });
    // Listing the visitors counts as having seen them.
    ReportSeen(visitors, uiBuild->castleLevel);
    rows.clear();
    for (const s_VipData& visitor : visitors)
        rows.push_back({e_BuildingShopItemType::Character, visitor.vip_index});
}

// Needs shown and rows to be complete. It runs for each new filling and sets all the parts around
// the list, also those that an earlier list left switched on.
void BuildingScroll::initScroll()
{
    constexpr int placedOfMost = 1167;
    const bool isOfVisitors = shown->source == ShopList::Visitors;
    for (const auto& part : {vipTip, fieldCharInven})
        part->setActive(isOfVisitors);
    fieldCharInvenLabel->text =
        Text(placedOfMost, CitizenManager::Instance()->GetPlacedFieldCitizenCount(),
             LevelUpManager::Instance()->getMaxVipCapa(UserDataManager::Instance()->UserLevel()));
    uiBuild->SetGuidFieldCitizenActive(isOfVisitors && !rows.empty());
    // Set in both cases, so that the text of an earlier empty list goes away once there are rows.
    noCastleSkinLabel->text = rows.empty() ? WhyEmpty() : "";

    const int target = FindTarget(); // a mark is taken away once its row has been shown
    ShowRows(int(rows.size()));
    // While the player is led, the list cannot be pulled away from under the finger.
    mScroll->setEnabled(!IsLed());
    // Comes after ShowRows, because showing a row may have taken its mark away, and the tabs
    // should agree with that.
    uiBuild->BuildingTabNewSet();
    // Taken before any spring begins. Later targets are counted from this point, so reading it in
    // the middle of a scroll would shift them all.
    start = mPanel->object().position().x;
    BuildingScrollCenterOn(target);
}

std::string BuildingScroll::WhyEmpty() const
{
    // Counting on gives NothingStored 21831 and NoVisitors 21832. 21833 is not used here, hence
    // the second explicit number.
    enum Texts
    {
        NoSkins = 21830,
        NothingStored,
        NoVisitors,
        NothingLikeThatStored = 21834,
    };
    switch (shown->source)
    {
    case ShopList::Visitors:
        return Text(NoVisitors);
    case ShopList::Skins:
        return Text(NoSkins);
    case ShopList::Storage:
        return Text(uiBuild->filterValue > 0 ? NothingLikeThatStored : NothingStored);
    default:
        return "";
    }
}

void BuildingScroll::itemCustom(Object& row, int index)
{
    const auto item = row.get<BuildingItem>();
    // Rows hold no data of their own, so drawing one again picks up changes in the tables without
    // refilling the list.
    const auto [itemType, key] = rows[size_t(index)];
    switch (itemType)
    {
    case e_BuildingShopItemType::Character:
        // Looks in the list of all visitors, and the result is dereferenced unchecked: a row's key
        // must still be found there.
        return item->itemSet(*std::ranges::find(CitizenManager::Instance()->myAllVipList, key, &s_VipData::vip_index),
                             uiBuild->castleLevel);
    case e_BuildingShopItemType::TownSkin:
        return item->itemSet(townSkinGroupUITable.find(key));
    case e_BuildingShopItemType::Castle:
        return item->itemSet(gAllPackageDataList.find(key));
    default:
        return item->itemSet(_fieldUnitShop_DB.find(key), uiBuild->castleLevel);
    }
}

bool BuildingScroll::IsDetailOpen() const
{
    return townSkinDetailScript->object().active() || castlePackageDetail->object().active();
}

void BuildingScroll::OnMove(Panel& panel)
{
    // ShopDetail hides its card before it sends the list back, so the base class handles that way
    // back again.
    if (!IsDetailOpen())
        VKScroll::OnMove(panel);
}

void BuildingScroll::BuildingScrollPackageBuyCallback()
{
    // The shop may be open without a list having been filled yet, in which case shown is null.
    if (!shown || shown->source != ShopList::Skins)
        return;
    ResetChildItems();
    if (castlePackageDetail->object().active())
        castlePackageDetail->PackageBuyCallback();
}

void BuildingScroll::SeasonBuildReset()
{
    const bool isOpen = !FieldUnitManager::BuildingList(SeasonBuildings).empty();
    uiBuild->ShowSeasonTab(isOpen);
    if (!counts() || !shown)
        return;
    // When the season's tab vanishes while it is open, the player is led to the category's first
    // list. The list of all decorations is refilled either way, since what is on sale has changed.
    if (!isOpen && shown->tab == SeasonBuildings)
        uiBuild->MenuCategoryClick(CATEGORY_DECO);
    else if (shown->tab == SeasonBuildings || shown->tab == AllDecorations)
        Fill(*shown);
}

// --- Leading the player's eye

int BuildingScroll::FindTarget() const
{
    const int link = uiBuild->shopLinkUnitIndex;
    // A link above 0 is compared with the key alone, whatever the row's type. Without a link, the
    // first building still marked as new is taken.
    const auto found = std::ranges::find_if(rows, [link](const Row& row) {
        return link > 0
                   ? row.key == link
                   : row.itemType == e_BuildingShopItemType::Building && _fieldUnitShop_DB.find(row.key).new_state == 1;
    });
    return found == rows.end() ? -1 : int(found - rows.begin());
}

void BuildingScroll::BuildingAutoScroll()
{
    BuildingScrollCenterOn(FindTarget());
}

// It comes to stand as the third one, unless the list ends before.
void BuildingScroll::BuildingScrollCenterOn(int index)
{
    constexpr int before = 2;
    constexpr float strength = 8;
    // Say a row is 200 wide, there are 10 rows and the window is 900: the list can move by 2000 -
    // 900 = 1100. Row 4 asks for (4 - 2) * 200 = 400 and gets it; row 9 asks for 1400 and is held
    // at 1100.
    const float beyondWindow = float(int(rows.size()) * itemSize) - mPanel->clipSize.x;
    const float way = std::min(float((index - before) * itemSize), beyondWindow);
    // Rows 0 to 2, a target of -1 and a list shorter than the window give 0 or less. Nothing moves
    // then, and the finger is placed at once; otherwise it waits for the spring, as it needs the
    // row's final position.
    if (way > 0)
        mScroll->springTo({start - way, mPanel->object().position().y}, strength,
                          callOf(this, &BuildingScroll::TutorialFingerPos));
    else
        TutorialFingerPos();
}

void BuildingScroll::BuildingScrollTarget(BuildingItem& row)
{
    constexpr float strength = 20;
    // Remembered before the spring moves the panel; the card hands it back when it closes.
    const vec2 resetPosition(mPanel->object().position());
    // The row is held as a Ref because it may be gone by the time the spring arrives, which is why
    // it is tested before use.
    mScroll->springTo({start - row.object().position().x, resetPosition.y}, strength, [=, row = Ref(row)] {
        if (row)
            row->StartpackageDetailOpenAni(resetPosition);
    });
}

void BuildingScroll::BuildingScrollTargetByDetailClose(vec2 resetPosition)
{
    constexpr float strength = 20;
    mScroll->springTo(resetPosition, strength);
}

void BuildingScroll::TutorialFingerPos()
{
    // Searches the row objects, not the rows vector, since the finger needs an object to stand on.
    // If no object has that key, no finger is placed.
    const auto found = std::ranges::find(mChildren, uiBuild->shopLinkUnitIndex,
                                         [](const Ref<Object>& row) { return row->get<BuildingItem>()->key; });
    if (found != mChildren.end())
        PointTutorialFingerAt(**found);
}

void PointTutorialFingerAt(const Object& row)
{
    if (!IsLed())
        return;
    if (const auto finger = HVFingerManager::Instance()->TutorialFingerAniMotionClick())
    {
        finger->get<Panel>()->depth = fingerDepth;
        finger->setWorldPosition(row.worldPosition());
    }
}

} // namespace quillhaven
