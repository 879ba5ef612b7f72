/*
 * Runs the screen of the building shop: its first menu, the tabs, the marks for news, and its way
 * out of sight while the player works in the town. Categories, links and tabs meet in Open, whose
 * sequence ShowList arranges the menus and has the list fill itself. The list reads castleLevel,
 * filterValue and shopLinkUnitIndex from here, so these must be set before it is filled. While the
 * screen is away closeLockState is true, and the buttons that check it do nothing.
 */
#include "buildings/shop/ui_building.h"

#include <algorithm>

#include "buildings/shop/building_item.h"
#include "buildings/shop/seasonal_buildings.h"
#include "buildings/shop/town_skin_detail_obj.h"
#include "buildings/shop/ui_panel_popup_building_list.h"
#include "buildings/town_skin_manager.h"
#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/panel.h"
#include "production/storehouse/inventory.h"
#include "shops/package_offers.h"
#include "shops/time_sale_requests.h"
#include "shops/ui_cash_store.h"
#include "town/editing/field_input_manager.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/shop_tabs.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/moving_message.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIBuilding> buildingScreen{
    e_UiPanel_Building, "UIPanelBuilding", {.depth = 1100, .leavesDrags = true}};

void UIBuilding::describe(Class<UIBuilding> c)
{
    using T = UIBuilding;
    c.fields<&T::list, &T::back, &T::body, &T::firstMenu>();
    c.field<&T::menuCategory>("firstMenu", CATEGORY_COUNT);
    c.fields<&T::secondMenu, &T::backBtn, &T::filterObj, &T::guideFieldCitizen, &T::title, &T::moveMsg, &T::goldLabel,
             &T::cashLabel, &T::socialPointLabel, &T::storageCount>();
    c.click("backBtn", &T::MoveFirstMenu).click("exitBtn", &T::ExitBtnClick).click("filterObj", &T::FilterBtnClick);
    c.click("gold", &T::GoldClick).lesson().click("cash", &T::CashClick).lesson();
    c.click("guideFieldCitizen", &T::GuideFieldCitizenBtnClick);
}

void UIBuilding::on_create()
{
    // The place of a button is also its category's number, so the buttons must stand in the order
    // of UNITSHOP_FIRSTMENU_CATEGORY.
    for (int i = 0; i < int(menuCategory.size()); ++i)
        menuCategory[size_t(i)]->onClick = {callOf(this, &UIBuilding::CategoryBtnClick, i)};
    // Needed before any tab can fire, as filling the list goes through this reference.
    list->uiBuild = this;
    tabs = secondMenu->getBelow<Toggle>(true);
    for (const auto& tab : tabs)
        tab->onChange = {[list = list, tab] { list->ClickItem(*tab); }};
}

// --- Opening

void UIBuilding::StartUIBuilding()
{
    const auto units = FieldUnitManager::Instance();
    const auto castle = units->GetUnitOfType(FIELD_CASTLE);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    TutorialManager::Instance()->TutorialFingerActiveSet(false);
    GameDataManager::Instance()->InvenBuildSet = false;
    FieldInputManager::Instance()->ResetEventEndReward();
    // Without a castle object the level comes from the units' net list, and is at least 1.
    castleLevel = castle ? castle->level : std::max(1, units->Get_LevelInNetList(FIELD_CASTLE));
    // Forgets the link of an earlier visit. ActiveTab therefore has to be called after this
    // method, not before.
    shopLinkUnitIndex = 0;
    closeLockState = false;
    // A move still waiting would otherwise carry the freshly opened screen away.
    moving.stop();
    WatchMoney(true);
    TabBoxActiveSet();
    back->setActive(true);
    PositionTween::begin(*body, 0, vec3(0)); // it may still have been on its way
    ShowFirstMenu();
    // Brings the season's tab up to date, and refills a list left from the last visit if the
    // season concerns it.
    list->SeasonBuildReset();
}

void UIBuilding::ShowFirstMenu()
{
    constexpr int shop = 792;
    firstMenu->setActive(true);
    for (const auto& part : {secondMenu, backBtn, filterObj, guideFieldCitizen})
        part->setActive(false);
    ShowTitle(shop);
    // Marks may have gone while the player looked at lists, so they are worked out anew.
    BuildingTabNewSet();
}

void UIBuilding::ShowTitle(int text)
{
    title->text = Text(text);
}

void UIBuilding::ActiveTab(const FieldUnitShopData_DB& offer)
{
    // Set before the tab opens, because the list looks for this unit as soon as it is filled.
    shopLinkUnitIndex = offer.unit_index;
    ActiveTabByAttType(offer.unit_att_type);
}

// Some kinds have no tab of their own, and that of a season may be closed.
void UIBuilding::ActiveTabByAttType(int type)
{
    const bool isSeasonOver = type == SeasonBuildings && FieldUnitManager::BuildingList(type).empty();
    // Offers of this type are not looked for among the decorations; they lead to the castle's
    // category.
    if (type == AllDecorations)
        return MenuCategoryClick(CATEGORY_CASTLE);
    if (type == OtherDecorations || isSeasonOver)
        return MenuCategoryClick(CATEGORY_DECO);
    // The source is checked too, because the storage, the looks and the visitors leave their tab
    // at 0 and are no lists of offers.
    const auto found = std::ranges::find_if(
        shopLists, [&](const ShopList& l) { return l.source == ShopList::Offers && l.tab == type; });
    if (found != shopLists.end())
        Open(*found);
}

void UIBuilding::CategoryBtnClick(int number)
{
    // Lessons count from 1: button 0 is "UnitShopCategory1".
    doGuided("UnitShopCategory"_lesson + std::to_string(number + 1), [&] {
        PlayClick();
        MenuCategoryClick(number);
    });
}

void UIBuilding::MenuCategoryClick(int number)
{
    // The first entry of the category wins; a number without one opens nothing.
    const auto found = std::ranges::find(shopLists, number, [](const ShopList& l) { return int(l.category); });
    if (found != shopLists.end())
        Open(*found);
}

void UIBuilding::InitTabCastleSkin()
{
    Open(*std::ranges::find(shopLists, ShopList::Skins, &ShopList::source));
}

void UIBuilding::Open(const ShopList& opened)
{
    // Replaces a sequence that is still waiting, so after two quick presses the later one decides.
    // The pointer stays good across the wait because it leads into shopLists.
    restart(opening, ShowList(&opened));
}

Sequence UIBuilding::ShowList(const ShopList* opened)
{
    constexpr int looksOfCastle = 1;
    // In the order of the categories: CATEGORY_PUBLIC is 2 and gets 629, CATEGORY_DECO is 4 and
    // gets 628.
    constexpr std::array titles{236, 627, 629, 630, 628, 1543};
    // The discounts are waited for before anything changes on the screen, so the castle's packages
    // appear with them.
    if (opened->category == CATEGORY_CASTLE)
        co_await DBSend_GetPackageDiscountRate(looksOfCastle);
    ShowTitle(titles[opened->category]);
    firstMenu->setActive(false);
    secondMenu->setActive(true);
    backBtn->setActive(true);
    // The category switches the tab's parent, while ShowSeasonTab switches the tab itself. That
    // way neither undoes what the other has hidden.
    for (const auto& tab : tabs)
        tab->object().parent()->setActive(ListOf(*tab).category == opened->category);
    // Comparing addresses works because both sides refer to entries of shopLists.
    const auto tab = std::ranges::find_if(tabs, [&](const auto& each) { return &ListOf(*each) == opened; });
    constexpr float roomOfTabs = 92;
    // A category without tabs moves the menu by half of their room, 46; with tabs it stands at 0.
    secondMenu->setPosition({0, tab == tabs.end() ? roomOfTabs / 2 : 0, 0});
    // There are three ways to fill the list. Without a tab the category does it; a tab that is
    // already on is clicked directly, as switching it on would change nothing; any other tab is
    // switched on and reaches ClickItem through onChange.
    if (tab == tabs.end())
        list->startBuildingScroll(opened->category);
    else if ((*tab)->value())
        list->ClickItem(**tab);
    else
        (*tab)->setValue(true);
    if (opened->source == ShopList::Visitors)
        TeachAboutVisitors();
}

void UIBuilding::TeachAboutVisitors()
{
    constexpr size_t visitorStep = 16, visitorTutorial = 7; // of the tutorial's later steps
    constexpr int fromLevel = 9, fromCastleLevel = 3;
    const auto tutorial = TutorialManager::Instance();
    // Both levels are needed: with a castle of 3 and a player of 8 nothing starts yet.
    const bool isReady = castleLevel >= fromCastleLevel && UserDataManager::Instance()->UserLevel() >= fromLevel;
    if (!isReady || tutorial->TutorialState() || !tutorial->HasYetToTeach(visitorStep))
        return;
    // The step is chosen before the tutorial starts, so that it begins there.
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[visitorTutorial];
    tutorial->TutorialStart(true);
}

// --- Leaving

void UIBuilding::MoveFirstMenu()
{
    if (!closeLockState)
        doGuided("ShopMoveFirstMenu"_lesson, [this] {
            PlayClick();
            ShowFirstMenu();
        });
}

void UIBuilding::ExitBtnClick()
{
    if (!closeLockState)
        doGuided("ExitButton"_lesson, [this] {
            PlayClick();
            BuildingExit();
        });
}

// From a list it leads to the first menu, and from there out of the shop.
void UIBuilding::AndroidBackBtnClick()
{
    backBtn->activeSelf() ? MoveFirstMenu() : ExitBtnClick();
}

void UIBuilding::BuildingExit()
{
    // A second call for a closed shop must not switch the money and the finger again.
    if (!object().active())
        return;
    WatchMoney(false);
    TutorialManager::Instance()->TutorialFingerActiveSet(true);
    FieldUnitManager::Instance()->BuildShopNewMarkCheck();
    opening.stop();
    moving.stop();
    // A screen that has slid away is closed at once, as there is nothing to see of a closing
    // motion.
    if (closeLockState)
        UiManager::Instance()->CloseUiPanelGameObj(object());
    else
        object().get<PopupMotion>()->Close();
}

// It comes back as the player left it, with new prices and counts.
void UIBuilding::BuildingMenuActiveMove(bool shown, float delay, bool storageChanged)
{
    // A newer move replaces one still running, so showing and hiding cannot pull at the body
    // together.
    restart(moving, BuildingMenuActiveMoveCor(shown, delay, storageChanged));
}

Sequence UIBuilding::BuildingMenuActiveMoveCor(bool shown, float delay, bool storageChanged)
{
    constexpr double way = 0.25;
    // With a window height of 1280 this gives 2780.
    const float away = 1500 + ResolutionManager::Instance()->ResVec().y; // below a tall window, too
    const vec3 below(0, -away, 0), place = shown ? vec3(0) : below;
    const vec3 outOfAnyWindow(0, -100'000, 0); // however the player pulls it meanwhile
    back->setActive(shown);
    if (shown) // it darkens the town at once: who presses OK too often touches nothing there
    {
        back->get<Panel>()->alpha = 0;
        AlphaTween::begin(*back, delay + way, 1);
    }
    if (delay > 0)
        co_await seconds(delay);
    // Set after the delay: until then the shop still takes presses when it leaves. On its return
    // it takes them again before it has arrived.
    closeLockState = !shown;
    // Starts the way back from just below the window; from the parking place the body would race
    // through almost its whole way unseen.
    if (body->position() == outOfAnyWindow)
        body->setPosition(below);
    PositionTween::begin(*body, way, place).curve = {{0, 0}, {1, 1}}; // gently
    if (!shown)
    {
        // Waits 0.5 seconds for a way of 0.25, since setting the position while the tween runs
        // would be overwritten.
        co_await seconds(2 * way); // the tween has let go of it
        body->setPosition(outOfAnyWindow);
        co_return;
    }
    GameDataManager::Instance()->InvenBuildSet = false;
    WatchMoney(true);
    // The storage is filled anew only if its contents changed, and with the player's filter kept.
    // Otherwise the rows stay and are just drawn again.
    if (storageChanged && GetActiveStorageTab())
        list->UpdateStorageTab(filterValue);
    else
        list->ResetChildItems();
}

// --- What it shows

void UIBuilding::WatchMoney(bool watches)
{
    watches ? ResetGoldCash() : StopShowingMoney();
    // On leaving, the callback is replaced by one with an empty list, which does nothing, so a
    // change of season no longer reaches the closed shop's list.
    My<SeasonalBuildings>().SeasonBuildChkCallback = [list = watches ? list : nullptr] {
        if (list)
            list->SeasonBuildReset();
    };
}

void UIBuilding::ResetGoldCash()
{
    ShowMoneyOn(goldLabel, cashLabel, socialPointLabel);
    storageCount->text = toText(BuildingInvenCount());
}

void UIBuilding::ShowSeasonTab(bool shown)
{
    constexpr float distance = 186;
    std::vector<Ref<Object>> decorations;
    for (const auto& tab : tabs)
        if (ListOf(*tab).category == CATEGORY_DECO)
            decorations.push_back(&tab->object());
    // The season's tab is dereferenced unchecked, so the layout has to contain an object of this
    // name.
    const auto season = std::ranges::find(decorations, "eventToggle", &Object::name);
    (*season)->setActive(shown);
    // Comes after the switch, so that the row of tabs suits those now shown.
    LineUp(decorations, distance);
}

void UIBuilding::ShowFilter(bool shown)
{
    // Each list starts unfiltered, whether or not it shows the filter.
    filterValue = 0;
    filterObj->setActive(shown);
}

void UIBuilding::FilterBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupBuildingList>()->BuildingListSet(filterValue, this);
}

void UIBuilding::ShowStorage(int newFilter)
{
    // Stored first, because the list reads it to choose its text when nothing matches.
    filterValue = newFilter;
    list->UpdateStorageTab(newFilter);
}

void UIBuilding::SetGuidFieldCitizenActive(bool shown)
{
    guideFieldCitizen->setActive(shown);
}

void UIBuilding::GuideFieldCitizenBtnClick()
{
    if (closeLockState)
        return;
    constexpr int aboutVisitors = 127;
    PlayClick();
    OpenGuide(aboutVisitors);
}

void UIBuilding::CashStoreClick(bool forGold)
{
    if (closeLockState)
        return;
    PlayClick();
    const auto store = OpenScreen<UICashStore>();
    forGold ? store->StartUIGoldStore(false) : store->StartUICashStore(false);
}

void UIBuilding::UpdateTownSkinItem()
{
    if (const auto detail = list->townSkinDetailScript; detail->object().active())
        detail->UpdateScrollItem();
}

void UIBuilding::UpdateCastleSkins()
{
    list->BuildingScrollPackageBuyCallback();
}

// A category has the marks of its tabs.
void UIBuilding::UpdateVisitors()
{
    // A tab that is on already would not report a change, so its list is filled directly;
    // otherwise switching it on does that.
    for (const auto& tab : tabs)
        if (tab->object().name == "vipCitizenToggle")
            tab->value() ? list->ClickItem(*tab) : tab->setValue(true);
}

// All season long, a mark leads there.
bool UIBuilding::HasSeasonBuildings()
{
    const int level = UserDataManager::Instance()->UserLevel();
    return std::ranges::any_of(FieldUnitManager::BuildingList(SeasonBuildings),
                               [level](const auto* offer) { return level >= offer->user_lv; });
}

void UIBuilding::BuildingTabNewSet()
{
    // isNew goes by the kind of an offer, from 1 to AllHouses - 1, and isNewIn by category. Tabs
    // that gather several kinds have no place in isNew and are worked out through Gathers.
    std::array<bool, AllHouses> isNew{}, isNewIn{};
    for (const FieldUnitShopData_DB& offer : _fieldUnitShop_DB)
        if (const int tab = offer.unit_att_type; offer.new_state > 0 && tab > 0 && tab < AllHouses && IsListed(offer))
            isNew[size_t(tab)] = true;
    // Asked once and used for the tabs, the categories and the further marks below.
    const VisitorMarks visitors = MarksOfVisitors(castleLevel);
    const auto hasNew = [&](const ShopList& shopList) {
        if (shopList.source == ShopList::Visitors)
            return visitors.isNew;
        if (shopList.source == ShopList::Skins)
            return TownSkinManager::Instance()->GetAllTownSkinNewState();
        for (int tab = 1; tab < AllHouses; ++tab)
            if (isNew[size_t(tab)] && Gathers(shopList.tab, tab))
                return true;
        return false;
    };
    // One list with news is enough to mark its category.
    for (const ShopList& shopList : shopLists)
        isNewIn[shopList.category] |= hasNew(shopList);
    isNewIn[CATEGORY_DECO] |= HasSeasonBuildings();
    for (const auto& tab : tabs)
        Show(tab->object().child("newMark"), hasNew(ListOf(*tab)));
    for (size_t i = 0; i < menuCategory.size(); ++i)
        Show(menuCategory[i]->object().child("newMark"), isNewIn[i]);

    const auto markVisitors = [&visitors](const Object& marked) {
        Show(marked.child("upMark"), visitors.canRise);
        // The weakest mark: it gives way to a possible promotion and to new visitors, so that they
        // are not crowded out.
        Show(marked.child("roomMark"), visitors.canMoveIn && !visitors.canRise && !visitors.isNew);
    };
    markVisitors(menuCategory[CATEGORY_CASTLE]->object());
    for (const auto& tab : tabs)
        if (tab->object().name == "vipCitizenToggle")
            markVisitors(tab->object());
}

void UIBuilding::ShowMaxPlacedFieldCharMsg(int text)
{
    moveMsg->Say(Text(text));
}

// --- The tutorial

void UIBuilding::TabBoxActive(std::string_view step)
{
    // Frees the tab of one step after TabBoxActiveSet has locked them all for a player who is led.
    for (const auto& tab : tabs)
        if (ListOf(*tab).step == step)
            tab->object().get<TouchArea>()->setEnabled(true);
}

void UIBuilding::TabBoxActiveSet()
{
    for (const auto& tab : tabs)
        tab->object().get<TouchArea>()->setEnabled(!IsLed());
}

std::string UIBuilding::GetActiveToggleTab() const
{
    // Being on is not enough: a tab of another category can still be on while its parent is
    // hidden. Categories without tabs thus give "none".
    const auto isShown = [](const Ref<Toggle>& tab) { return tab->value() && tab->object().active(); };
    const auto tab = std::ranges::find_if(tabs, isShown);
    return tab == tabs.end() ? "none" : (*tab)->object().name;
}

} // namespace quillhaven
