/*
 * Fills the building shop's list with offers, with visitors, or with town skins followed by castle
 * packages, and scrolls to the row the player should see. A tab or a category picks an entry of
 * shopLists, Fill gathers what belongs to it, and initScroll shows the rows and moves to the
 * target. itemType tells which list holds the present rows; Length, KeyAt and itemCustom branch on
 * it, so it has to be set before initScroll. shown keeps the entry for the sort order and for
 * later refills.
 */
#include "buildings/building_scroll.h"

#include <algorithm>
#include <array>

#include "buildings/building_item.h"
#include "buildings/building_item_field_citizen.h"
#include "buildings/castle_packages.h"
#include "buildings/town_skin_detail_obj.h"
#include "buildings/town_skin_manager.h"
#include "buildings/ui_building.h"
#include "buildings/ui_building_castle_package_detail.h"
#include "engine/text.h"
#include "quests/level_up_manager.h"
#include "shops/package_tables.h"
#include "town/inhabitants/people_requests.h"
#include "town/inhabitants/visitor_tables.h"
#include "town/map/field_unit_manager.h"
#include "town/map/shop_tabs.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// The order matters, as startBuildingScroll opens a category on its first entry: CATEGORY_DECO
// begins with allDecoToggle and CATEGORY_CASTLE with the visitors. Lists without a tab of their
// own have an empty name, and those that don't come from the offers have 0 for their shop tab.
const std::vector<ShopList> shopLists{
    {"agriToggle", CATEGORY_PRODUCE, Farming},
    {"dairyToggle", CATEGORY_PRODUCE, Barns},
    {"produceToggle", CATEGORY_PRODUCE, Kitchens},
    {"resToggle", CATEGORY_PRODUCE, Gathering},
    {"comToggle", CATEGORY_PRODUCE, Crafts},
    {"allHouseToggle", CATEGORY_HOUSE, AllHouses},
    {"basicHouseToggle", CATEGORY_HOUSE, Houses},
    {"mergeHouseToggle", CATEGORY_HOUSE, MergeHouses},
    {"", CATEGORY_PUBLIC, PublicBuildings},
    {"", CATEGORY_LAB, Labs},
    {"allDecoToggle", CATEGORY_DECO, AllDecorations},
    {"eventToggle", CATEGORY_DECO, SeasonBuildings},
    {"roadToggle", CATEGORY_DECO, Roads},
    {"treeToggle", CATEGORY_DECO, Trees},
    {"wallToggle", CATEGORY_DECO, Walls},
    {"decoToggle", CATEGORY_DECO, Flowers},
    {"parkToggle", CATEGORY_DECO, Parks},
    {"socialDecoToggle", CATEGORY_DECO, SocialDecorations},
    {"storageToggle", CATEGORY_DECO, 0, ShopList::Storage},
    {"vipCitizenToggle", CATEGORY_CASTLE, 0, ShopList::Visitors},
    {"skinToggle", CATEGORY_CASTLE, 0, ShopList::Skins},
};

// The tutorial knows a tab by its name with a capital first letter, so agriToggle becomes
// AgriToggle. The sum works only for names that begin with a small letter from a to z.
std::string ShopList::Step() const
{
    std::string step(toggle);
    if (!step.empty())
        step[0] = char(step[0] - 'a' + 'A');
    return step;
}

// The toggle's object has to bear a name from shopLists, since the result is used without a check.
const ShopList& ListOf(const Toggle& tab)
{
    return *std::ranges::find(shopLists, tab.object().name, &ShopList::toggle);
}

namespace
{

// Decorations and what is in storage have an order of their own.
std::array<int, 3> PlaceOf(const FieldUnitShopData_DB& offer, const ShopList& list)
{
    // The places left out are zero, so these lists go by a single number, and the stable sort
    // leaves equal offers in the order they came.
    if (list.source == ShopList::Storage)
        return {offer.sort_mystorage};
    if (list.category == CATEGORY_DECO)
        return {offer.decoSortNum};
    return {IsForCastleLevel(list.tab) ? offer.castle_lv : 0, offer.user_lv, offer.unit_index};
}

// Those who can be promoted come first, then those who have yet to move in, and last those who have not been won.
auto PlaceOf(const s_VipData& visitor)
{
    // False sorts before true, so a visitor who can be promoted starts with (false, false),
    // another who has been won with (false, true), and one not yet won with (true, false). Castle
    // level and index settle what is still equal.
    const bool isWon = visitor.vip_guid != 0;
    return std::tuple(!isWon, isWon && !visitor.CanBePromoted(), isWon && visitor.is_Create,
                      vipInfoDataList.find(visitor.vip_index).castle_lv, visitor.vip_index);
}

void ReportSeen(const std::vector<s_VipData>& visitors, int castleLevel)
{
    std::vector<int> seen;
    // Visitors above the castle's level are left out, so their mark as new stays until the castle
    // has grown enough.
    for (const s_VipData& visitor : visitors)
        if (visitor.newState && vipInfoDataList.find(visitor.vip_index).castle_lv <= castleLevel)
            seen.push_back(visitor.vip_index);
    if (seen.empty())
        return;
    CitizenManager::Instance()->newMarkList.insert(seen.begin(), seen.end());
    DBSend_NewMarkPeople(e_ServerPHPType::People, seen);
}

} // namespace

void BuildingScroll::describe(Class<BuildingScroll> c)
{
    using T = BuildingScroll;
    c.base<VKScroll>();
    c.field("townSkinDetailScript", &T::townSkinDetailScript).field("castlePackageDetail", &T::castlePackageDetail);
    c.field("vipTip", &T::vipTip).field("fieldCharInven", &T::fieldCharInven);
    c.field("fieldCharInvenLabel", &T::fieldCharInvenLabel).field("noCastleSkinLabel", &T::noCastleSkinLabel);
}

// --- Filling it

void BuildingScroll::ClickItem(const Toggle& tab)
{
    constexpr int click = 2;
    const auto sounds = HVSoundManager::Instance();
    // A tab that is being switched off must not fill the list in place of the one that was chosen.
    if (!tab.value())
        return;
    if (!sounds->GetOneShotAudioSource().playing()) // else the menu has just clicked
        sounds->StartSound(click);
    const ShopList& list = ListOf(tab);
    Fill(list);
    TutorialManager::Instance()->TutorialNextStep(list.Step());
}

void BuildingScroll::startBuildingScroll(UNITSHOP_FIRSTMENU_CATEGORY category)
{
    Fill(*std::ranges::find(shopLists, category, &ShopList::category));
}

void BuildingScroll::UpdateStorageTab(int filterValue)
{
    FillOffers(filterValue == 0 ? FieldUnitManager::InvenBuildingList()
                                : FieldUnitManager::InvenBuildingFilterList(filterValue));
    initScroll();
}

void BuildingScroll::Fill(const ShopList& list)
{
    // This comes before the offers are fetched because FillOffers sorts them by the entry in
    // shown.
    shown = &list;
    townSkinDetailScript->object().setActive(false);
    castlePackageDetail->object().setActive(false);
    uiBuild->ShowFilter(list.source == ShopList::Storage);
    activeStorageTab = list.source == ShopList::Storage;
    switch (list.source)
    {
    case ShopList::Storage:
        // UpdateStorageTab ends with initScroll itself, so going on to the call below would build
        // the rows twice.
        return UpdateStorageTab(0);
    case ShopList::Visitors:
        FillVisitors();
        break;
    case ShopList::Skins:
        itemType = e_BuildingShopItemType::TownSkin;
        TownSkinGroupUIList = TownSkinManager::Instance()->GetSaleTownSkinGroupUIDataList();
        castlePackageList = GetCastlePackageList();
        break;
    case ShopList::Offers:
        FillOffers(FieldUnitManager::BuildingList(list.tab));
        break;
    }
    initScroll();
}

void BuildingScroll::FillOffers(std::vector<const FieldUnitShopData_DB*> offers)
{
    itemType = e_BuildingShopItemType::Building;
    // Sorting is done on the offers, as KeyAt later has nothing but their indices.
    std::ranges::stable_sort(offers, {}, [this](const auto* offer) { return PlaceOf(*offer, *shown); });
    BuildingList.clear();
    for (const FieldUnitShopData_DB* offer : offers)
        BuildingList.push_back(offer->unit_index);
}

void BuildingScroll::FillVisitors()
{
    itemType = e_BuildingShopItemType::Character;
    VipCitizenList = CitizenManager::Instance()->GetFieldCitizenListOnBuildingShop();
    std::ranges::stable_sort(VipCitizenList, {}, [](const s_VipData& visitor) { return PlaceOf(visitor); });
    ReportSeen(VipCitizenList, uiBuild->castleLevel);
}

void BuildingScroll::initScroll()
{
    constexpr int placedOfMost = 1167;
    const bool isOfVisitors = itemType == e_BuildingShopItemType::Character;
    for (const auto& part : {vipTip, fieldCharInven})
        part->setActive(isOfVisitors);
    fieldCharInvenLabel->text =
        Text(placedOfMost, CitizenManager::Instance()->GetPlacedFieldCitizenCount(),
             LevelUpManager::Instance()->getMaxVipCapa(UserDataManager::Instance()->UserLevel()));
    uiBuild->SetGuidFieldCitizenActive(isOfVisitors && Length() > 0);
    noCastleSkinLabel->text = Length() == 0 ? WhyEmpty() : "";

    const int target = FindTarget(); // a mark is taken away once its row has been shown
    ShowRows(Length());
    mScroll->setEnabled(!TutorialManager::Instance()->TutorialState());
    uiBuild->BuildingTabNewSet();
    // The panel's position with fresh rows is the zero point for scrolling, so it is taken before
    // BuildingScrollCenterOn reckons from it.
    start = mPanel->object().position().x;
    BuildingScrollCenterOn(target);
}

std::string BuildingScroll::WhyEmpty() const
{
    enum Texts
    {
        NoSkins = 21830,
        NothingStored,
        NoVisitors,
        NothingLikeThatStored = 21834,
    };
    if (itemType == e_BuildingShopItemType::Character)
        return Text(NoVisitors);
    if (itemType == e_BuildingShopItemType::TownSkin)
        return Text(NoSkins);
    return activeStorageTab ? Text(uiBuild->filterValue > 0 ? NothingLikeThatStored : NothingStored) : "";
}

int BuildingScroll::Length() const
{
    switch (itemType)
    {
    case e_BuildingShopItemType::Character:
        return int(VipCitizenList.size());
    case e_BuildingShopItemType::TownSkin:
        // Skins and packages form one run of rows, skins first. With 3 skin groups and 2 packages
        // there are 5 rows, and row 3 is package 0.
        return int(TownSkinGroupUIList.size() + castlePackageList.size());
    default:
        return int(BuildingList.size());
    }
}

int BuildingScroll::KeyAt(int index) const
{
    switch (itemType)
    {
    case e_BuildingShopItemType::Character:
        return VipCitizenList[size_t(index)].vip_index;
    case e_BuildingShopItemType::TownSkin:
        return IsCastlePackage(index) ? castlePackageList[size_t(index) - TownSkinGroupUIList.size()]
                                      : TownSkinGroupUIList[size_t(index)];
    default:
        return BuildingList[size_t(index)];
    }
}

void BuildingScroll::itemCustom(Object& row, int index)
{
    const auto item = row.get<BuildingItem>();
    switch (itemType)
    {
    case e_BuildingShopItemType::Character:
        return item->itemSet(VipCitizenList[size_t(index)], uiBuild->castleLevel);
    case e_BuildingShopItemType::TownSkin:
        if (IsCastlePackage(index))
            return item->itemSet(gAllPackageDataList.find(KeyAt(index)));
        return item->itemSet(townSkinGroupUITable.find(KeyAt(index)));
    default:
        return item->itemSet(_fieldUnitShop_DB.find(KeyAt(index)), uiBuild->castleLevel);
    }
}

bool BuildingScroll::IsDetailOpen() const
{
    return townSkinDetailScript->object().active() || castlePackageDetail->object().active();
}

void BuildingScroll::OnMove(Panel& panel)
{
    // While a detail is open the rows are left as they are, since the detail belongs to one of
    // them and the panel moves to make room for it.
    if (!IsDetailOpen())
        VKScroll::OnMove(panel);
}

void BuildingScroll::BuildingScrollPackageBuyCallback()
{
    if (itemType != e_BuildingShopItemType::TownSkin)
        return;
    ResetChildItems();
    if (castlePackageDetail->object().active())
        castlePackageDetail->PackageBuyCallback();
}

void BuildingScroll::SeasonBuildReset()
{
    const bool isOpen = !FieldUnitManager::BuildingList(SeasonBuildings).empty();
    uiBuild->ShowSeasonTab(isOpen);
    // Before the first Fill there is no entry to refill, so only the tab is shown or hidden.
    if (!counts() || !shown)
        return;
    // If the season ends while its own tab is open, the player is taken to the decorations. The
    // list of all decorations is just filled again, and other lists stay untouched.
    if (!isOpen && shown->tab == SeasonBuildings)
        uiBuild->MenuCategoryClick(CATEGORY_DECO);
    else if (shown->tab == SeasonBuildings || shown->tab == AllDecorations)
        Fill(*shown);
}

// --- Leading the player's eye

int BuildingScroll::FindTarget() const
{
    // A link takes precedence: if it is set but not in this list, the result is -1 even when there
    // are new buildings. Without a link the first new building counts, and visitors and skins give
    // no target.
    const int link = uiBuild->shopLinkUnitIndex;
    for (int i = 0; i < Length(); ++i)
    {
        const bool isNew =
            itemType == e_BuildingShopItemType::Building && _fieldUnitShop_DB.find(KeyAt(i)).new_state == 1;
        if (link > 0 ? KeyAt(i) == link : isNew)
            return i;
    }
    return -1;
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
    const float beyondWindow = float(Length() * itemSize) - mPanel->clipSize.x;
    // With 10 rows of 200 in a window of 900, the list can move by 1100. Row 5 asks for 600 and
    // gets it, and row 9 asks for 1400 and stops at 1100. Rows 0 to 2, a missing target of -1 and
    // a list that fits the window give nothing above zero, so the finger is placed without
    // scrolling.
    const float way = std::min(float((index - before) * itemSize), beyondWindow);
    if (way > 0)
        mScroll->springTo({start - way, mPanel->object().position().y}, strength,
                          callOf(this, &BuildingScroll::TutorialFingerPos));
    else
        TutorialFingerPos();
}

void BuildingScroll::BuildingScrollTarget(BuildingItem& row)
{
    constexpr float strength = 20;
    // The position is noted before the spring moves the panel and handed to the row, so that
    // closing the detail can bring the list back to it.
    const vec2 resetPosition(mPanel->object().position());
    mScroll->springTo({start - row.object().position().x, resetPosition.y}, strength, [=, row = Ref(row)] {
        // The row may be gone by the time the spring arrives.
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
    // Only rows that exist as objects are searched, which is why the finger waits for the
    // scrolling to end.
    const auto found = std::ranges::find(mChildren, uiBuild->shopLinkUnitIndex,
                                         [](const Ref<Object>& row) { return row->get<BuildingItem>()->key; });
    if (found != mChildren.end())
        PointTutorialFingerAt(**found);
}

void PointTutorialFingerAt(const Object& row)
{
    constexpr int overScreens = 3000;
    if (!TutorialManager::Instance()->TutorialState())
        return;
    if (const auto finger = HVFingerManager::Instance()->TutorialFingerAniMotionClick())
    {
        // The finger has to be drawn above the shop, or the row it points at could cover it.
        finger->get<Panel>()->depth = overScreens;
        finger->setWorldPosition(row.worldPosition());
    }
}

} // namespace quillhaven
