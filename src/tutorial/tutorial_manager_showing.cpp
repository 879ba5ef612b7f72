// What a row of the tutorial shows: its text, the finger, the arrow, and what it opens or brings up to date.
#include <algorithm>
#include <map>

#include "buildings/shop/ui_building.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/json.h"
#include "engine/report.h"
#include "engine/services.h"
#include "engine/text.h"
#include "engine/ui/follow_target.h"
#include "engine/ui/panel.h"
#include "events/gifts/daily_bonus.h"
#include "events/places/hv_event_objects_manager.h"
#include "production/barns/ui_panel_product_v2.h"
#include "production/queues/ui_panel_third_production.h"
#include "production/ui_product_drag.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_field_edit.h"
#include "town/ground/field_map_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/finger_types.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_guide.h"
#include "tutorial/tutorial_guide_animation.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "tutorial/ui_tutorial_explain.h"
#include "tutorial/ui_tutorial_popup.h"
#include "tutorial/ui_user_guide_popup.h"
#include "tutorial/unit_gaps.h"
#include "ui/field_hud.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int overTown = 1000, overHalfFree = 1100;
constexpr float nearest = -5000; // in the UI, before all other panels

vec3 Place(const std::vector<int>& position, float z)
{
    return position.size() == 2 ? vec3(position[0], position[1], z) : vec3(0, 0, z);
}

// --- Screens: the tutorial tells them by name what it wants, as they belong to many features

bool Tell(Object& part, const char* method, const Argument& value)
{
    return part.call(method, value) ||
           std::ranges::any_of(part.children(), [&](const auto& below) { return Tell(*below, method, value); });
}

void TellIfOpen(e_UiPanel type, const char* method, const Argument& value = {})
{
    if (const auto panel = FindOpenPanel(type); panel && !Tell(*panel, method, value))
        report("Lessons ask ", panel->name, " for ", method, ", which it doesn't list among its methods");
}

void OpenAndTell(e_UiPanel type, const char* method, const Argument& value = {})
{
    if (const auto panel = UiManager::Instance()->GetUIPanelGameObjectActive(type))
        Tell(*panel, method, value);
}

// --- Some rows wait for no action of the player: their value is a word that the tutorial answers itself

// These screens show anew what the player holds, and report the word then.
const std::map<std::string, std::pair<e_UiPanel, const char*>> refreshed{
    {"ElephantShopRefresh"_lesson, {e_UiPanel_ElephantShop, "RefreshAllMtrlAmountSet"}},
    {"WhaleShopRefresh"_lesson, {e_UiPanel_WhaleShop, "RefreshAllMtrlAmountSet"}},
    {"MasteryRefresh"_lesson, {e_UiPanel_Mastery, "RefreshAllMtrlAmountSet"}},
    {"CraftingRefresh"_lesson, {e_UiPanel_Crafting, "CraftingRefresh"}},
    {"RecipeRefresh"_lesson, {e_UiPanel_CookBookPopup, "RecipeRefresh"}},
    {"WarehouseRefresh"_lesson, {e_UiPanel_Ware, "WareRefreshScroll"}},
    {"AnimalListRefresh"_lesson, {e_UiPanel_AnimalMuseum, "AnimalMuseumRefresh"}},
    {"AnimalFeedRefresh"_lesson, {e_UiPanel_AnimalUpgrade, "FeedRefresh"}},
};

// Films that show how something is done.
const std::map<std::string, e_GuideAni> films{
    {"MtrlContinueReap"_lesson, GuideAni_Product},   {"MtrlContinueProduct"_lesson, GuideAni_Harvest},
    {"GuideBrickHouse"_lesson, GuideAni_BrickHouse}, {"GuideBakery"_lesson, GuideAni_Bakery},
    {"GuideCowProduct"_lesson, GuideAni_CowProduct}, {"GuideCowHarvest"_lesson, GuideAni_CowHarvest},
    {"GuideReposition"_lesson, GuideAni_Reposition},
};

const std::map<std::string, void (*)(const s_Tutorial&)> openings{
    {"TutorialGuide"_lesson,
     [](const s_Tutorial& row) {
         OpenScreen<UITutorialExplain>()->StartUITutorialExplain(row.finger_position_index, 0);
     }},
    {"UserGuide"_lesson, [](const s_Tutorial& row) { ShowUserGuide(row.finger_position_index, 0); }},
    {"DailyBonusOpen"_lesson, [](const s_Tutorial&) { DBSend_GetDailyBonusInfoForThreeConsecutive(0, 0); }},
    {"NewDailyOpen"_lesson, [](const s_Tutorial&) { DBSend_GetNewbieDailyBonusInfo(0, 0); }},
    {"StarterPopupOpen"_lesson,
     [](const s_Tutorial&) { OpenAndTell(e_UiPanel_CashStore, "StartStarterPackageStore"); }},
    {"MonthlyPopupOpen"_lesson, [](const s_Tutorial&) { OpenAndTell(e_UiPanel_CashStore, "StartFixedChargeStore"); }},
};

// Tabs are locked while a row blocks; a row opens one.
void OpenTab(const std::string& tab)
{
    if (const auto shop = FindOpenScreen<UIBuilding>())
        shop->TabBoxActive(tab);
    for (const e_UiPanel type : {e_UiPanel_FriendList, e_UiPanel_CharCustomize})
        TellIfOpen(type, "TabBoxActive", tab);
}

// It covers everything. What the player is about to sweep up is theirs.
void PlayFilm(e_GuideAni film)
{
    if (UiManager::Instance()->GetUIProductDragState())
        UiManager::Instance()->GetUIProductDragScrt()->ProductDragEnd();
    OpenScreen<TutorialGuide>()->StartGuide(film);
}

// True when that was all.
bool Obey(const s_Tutorial& row, const std::function<void()>& refreshProducts)
{
    const auto refresh = refreshed.find(row.value);
    const auto opening = openings.find(row.value);
    const auto film = films.find(row.value);
    if (film != films.end())
        PlayFilm(film->second);
    else if (refresh != refreshed.end())
        TellIfOpen(refresh->second.first, refresh->second.second, false);
    else if (opening != openings.end())
        opening->second(row);
    else if (row.value == "ProductRefresh" && refreshProducts)
        refreshProducts();
    else if (row.value.ends_with("Toggle") || row.value.ends_with("Tab"))
        OpenTab(row.value);
    return opening != openings.end() || film != films.end();
}

// --- Text

bool IsAboutHarvest(const s_Tutorial& row)
{
    return row.value.starts_with("MtrlReap") || row.value == "MtrlContinueReap" || row.value == "GuideCowHarvest";
}

bool IsAboutFields(const s_Tutorial& row)
{
    return row.kind == s_Tutorial::Harvest || row.kind == s_Tutorial::Sow;
}

// The panel from which the player drags is there by itself.
bool DragsFromPanel(const s_Tutorial& row)
{
    return IsAboutFields(row) && row.finger_position_index > 0 &&
           (row.finger_type == FingerDragToField || row.finger_type == FingerSweepFields ||
            row.finger_type == FingerSweepBarns);
}

bool HidesFinger(const vec3& text, const Ref<Object>& finger)
{
    constexpr vec2 sizeOfBoth{550, 150}; // half of it
    return finger && finger->active() && glm::all(glm::lessThan(glm::abs(vec2(finger->position() - text)), sizeOfBoth));
}

// Wherever the window's edges go. A hint has no button beneath it: it stands below in the town, unless the player has
// moved there what it is about, and above in a workshop, which has its slots there. A large one has its name above.
vec3 PlaceOfText(const TutorialManager& tutorial)
{
    constexpr float belowName = 250;
    s_Tutorial row = tutorialAllData.find(tutorial.tutorialData.index);
    ResPosParse(row);
    const vec3 place = Place(row.explain_position, nearest);
    const bool isTaken = UiManager::Instance()->ActivePanelCount() > 0 || HidesFinger(place, tutorial.finger);
    if (row.tutorial_halffree != 1 || !isTaken)
        return place;
    return vec3(0, IsOpen(e_UiPanel_ThirdProduction) ? belowName : std::abs(place.y), place.z);
}

void Say(TutorialManager& tutorial)
{
    const s_Tutorial& row = tutorial.tutorialData;
    if (row.explain_text == "0")
        return;
    if (!tutorial.tutorialPopup)
        tutorial.tutorialPopup =
            addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/UI_Panel_Prefabs/UITutorialPopup");
    if (!tutorial.tutorialPopup)
        return;
    tutorial.tutorialPopup->get<UITutorialPopup>()->StartTutorialPopup(row.explain_text);
    tutorial.tutorialPopup->setPosition(PlaceOfText(tutorial));
}

bool IsInWorkshopOf(const s_Tutorial& row)
{
    if (row.finger_type == FingerInOven || row.finger_type == FingerFromOven)
        return IsOpen(e_UiPanel_ProductV2);
    const auto workshop = FindOpenScreen<UIPanelThirdProductionScript>();
    return workshop && workshop->fieldUnit && workshop->fieldUnit->unit_index == row.finger_position_index;
}

// A hint stands over the town and inside the workshop that it is about, not over what else the player has opened, nor
// over seeds that it isn't about. Whoever arranges the town or takes its picture has their buttons there.
bool IsHintCovered(const s_Tutorial& row)
{
    const auto state = StateManager::Instance();
    const bool isOnButtons = state->activeFieldEditState || state->activeCastleEditState;
    const int own = IsInWorkshopOf(row);
    const auto screens = UiManager::Instance();
    const bool isOnSeeds = screens->GetUIProductDragState() && !DragsFromPanel(row);
    return row.tutorial_halffree == 1 && (screens->ActivePanelCount() > own || isOnSeeds || isOnButtons);
}

// --- Fingers

// Lists turn to what the row is about and point at it themselves. By `finger_position_type`.
const std::map<int, std::pair<e_UiPanel, const char*>> lists{
    {3, {e_UiPanel_Training, "TrainingTutorialFingerPosSet"}},
    {4, {e_UiPanel_DungeonStart, "DungeonTutorialFingerSet"}},
    {5, {e_UiPanel_PopupV3HeroScroll, "V3AutoScroll"}},
    {6, {e_UiPanel_PopupLabHeroScroll, "V3AutoScroll"}},
    {7, {e_UiPanel_PopupWare, "WareAutoScroll"}},
    {8, {e_UiPanel_PopupWareNpcShop, "PopupWareAutoScroll"}},
    {10, {e_UiPanel_FriendList, "FriendListAutoScroll"}},
    {11, {e_UiPanel_Ware, "WareAutoScroll"}},
};

void PointInTown(TutorialManager&);

// The button that a row names by what it does; none for those at which its numbers point.
Ref<Object> ButtonOf(const s_Tutorial& row)
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    if (row.value == "Build" && hud)
        return hud->object().child("MenuOpen/Build");
    if (row.value == "CloseEditUIOK")
        return UIFieldEdit::Instance()->object().child("Bottom/bottomBar/Buttons/ok");
    return {};
}

// Wherever the button stands, and wherever the window's edges go.
void Follow(Object& finger, const Ref<Object>& button)
{
    auto& follow = finger.add<UIFollowTargetGapPosition>();
    follow.target = button;
    follow.on_late_update();
}

void Point(TutorialManager& tutorial)
{
    constexpr int inTown = 1, atPlace = 2, inBuildingShop = 13;
    const s_Tutorial& row = tutorial.tutorialData;
    const auto list = lists.find(row.finger_position_type);
    const auto shop = FindOpenScreen<UIBuilding>();
    if (row.finger_position_type == inTown)
        PointInTown(tutorial);
    else if (list != lists.end())
        TellIfOpen(list->second.first, list->second.second, NumberIn(row.value));
    else if (row.finger_position_type == inBuildingShop && shop)
    {
        shop->TabBoxActiveSet();
        shop->shopLinkUnitIndex = NumberIn(row.value);
        Tell(shop->object(), "BuildingAutoScroll", {});
    }
    else if (row.finger_position_type == atPlace)
    {
        tutorial.finger = HVFingerManager::Instance()->TutorialFingerAniMotionClick();
        if (!tutorial.finger)
            return;
        tutorial.finger->get<Panel>()->depth = row.tutorial_halffree == 1 ? overHalfFree : fingerDepth;
        if (const auto button = ButtonOf(row))
            Follow(*tutorial.finger, button);
        else
            tutorial.finger->setPosition(Place(row.finger_position, nearest));
    }
}

using Drag = void (HVFingerManager::*)(const Ref<Object>&);

void DragOver(const Ref<Object>& panel, Drag drag)
{
    if (panel && panel->active())
        (*HVFingerManager::Instance().*drag)(panel);
}

void DragFromPanel(Drag drag)
{
    DragOver(UiManager::Instance()->GetUIProductDrag(), drag);
}

// On the way the player knows where to go.
void DragUnlessDragged(Drag drag)
{
    const auto products = UiManager::Instance()->GetUIProductDragScrt();
    if (products && !products->productDragState)
        DragFromPanel(drag);
}

// On the way there, too. And nobody who follows a hint has to buy the food.
void DragInOven(bool fromFood)
{
    const auto oven = FindOpenScreen<UIPanelProductV2>();
    const auto canFeed = [&] { return !oven->IsFeeding() && (IsLed() || oven->HasFood()); };
    if (oven && (!fromFood || canFeed()))
        DragOver(oven->object(), &HVFingerManager::FingerAniMotionTypeMultiProductionOne);
}

void DragInTown()
{
    const auto group = GetFieldHudGroup(e_FieldBalloonGroup::EventHUD);
    if (group && group->childCount() > 0)
        DragOver(group->child(size_t(0)), &HVFingerManager::FingerAniFieldDrag);
}

// False for rows that show nothing at all.
bool PointOrDrag(TutorialManager& tutorial)
{
    using F = HVFingerManager;
    const int type = tutorial.tutorialData.finger_type;
    switch (type)
    {
    case 0:
    case 1:
    case 2:
    case FingerTapsAndHolds:
    case FingerRing:
        Point(tutorial);
        return true;
    case FingerDrag:
    case FingerDrag + 1:
        DragFromPanel(&F::FingerAniMotionTypeProductionOne);
        return true;
    case FingerDragToField:
        DragUnlessDragged(&F::FingerAniMotionTypeProductionOne);
        return true;
    case FingerSweepFields:
    case FingerSweepBarns:
        DragUnlessDragged(&F::FingerAniMotionTypeMultiProductionOne);
        return true;
    case FingerInOven:
    case FingerFromOven:
        DragInOven(type == FingerInOven);
        return true;
    case FingerSwipe:
        DragOver(FindOpenPanel(e_UiPanel_Roulette), &F::FingerAniMotionTypeMultiProductionOne);
        return true;
    case FingerInQueue:
    case FingerInQueue + 1:
    case FingerRingInQueue:
        TellIfOpen(e_UiPanel_ThirdProduction, "TutorialFingerAniMotionV3", type);
        return true;
    case FingerFeeds:
        TellIfOpen(e_UiPanel_AnimalUpgrade, "TutorialFingerAnimalUpgrade");
        return true;
    case FingerDragInTown:
        DragInTown();
        return true;
    case FingerRingOnTile:
        TellIfOpen(e_UiPanel_ContinentAdventure, "TutorialFingerOnTile", tutorial.tutorialData.value);
        return true;
    default:
        return type == FingerNone;
    }
}

// --- Things in the town

struct Target
{
    Ref<Object> object;
    vec3 gap{0, -0.5, 0};
};

Target EventObjectOf(const s_Tutorial& row)
{
    constexpr int lowOne = 91;
    const int index = parseNumber<int>(row.value).value_or(row.finger_position_index);
    Target target{HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(index)};
    if (index == lowOne)
        target.gap = {0, 1, 0};
    else if (row.value == "DungeonBoxOpen")
        target.gap = {0.27, -2.6, 0};
    return target;
}

// By its place, or by what the row waits for there, or the first of its kind.
FieldUnitPtr UnitOf(const s_Tutorial& row)
{
    const auto units = FieldUnitManager::Instance();
    const auto place = ParseStringToIntArray(row.value);
    FieldUnitPtr unit;
    if (place && place->size() == 4)
        unit = units->FieldUnitByPos((*place)[0], (*place)[1], (*place)[2], (*place)[3]);
    else if (place && place->size() == 1)
        unit = units->FieldUnitByIndex(place->front());
    else if (row.tutorial_halffree == 1 && !(IsAboutHarvest(row) && row.finger_position_index > 0))
        return units->FieldProductStateUnitByIndex(row.finger_position_index, row.value);
    return unit || row.finger_position_index < 1 ? unit : units->FieldUnitByIndex(row.finger_position_index);
}

Target TargetOf(const s_Tutorial& row)
{
    constexpr int expeditions[] = {s_Tutorial::EventObject, 700, 3000};
    if (std::ranges::find(expeditions, row.kind) != std::end(expeditions))
        return EventObjectOf(row);
    if (row.kind == s_Tutorial::Fog)
        return {FieldMapManager::Instance()->FieldBushObjectByAraeIndex(NumberIn(row.value)), {0, -3, 0}};
    const FieldUnitPtr unit = UnitOf(row);
    if (!unit)
        return {};
    constexpr int farOne = 1230, asFar = 881; // for lessons alone
    return {unit->cur_Prefab, GapOver(unit->unit_index == farOne ? asFar : unit->unit_index)};
}

void Follow(TutorialManager& tutorial, const Target& target)
{
    tutorial.fieldUnitObj = target.object;
    tutorial.fingerGap = target.gap;
    tutorial.finger = target.object ? HVFingerManager::Instance()->TutorialFingerAniMotionClick() : nullptr;
    if (!tutorial.finger)
        return;
    tutorial.finger->get<Panel>()->depth = overTown;
    auto& follow = tutorial.finger->add<UIFollowTargetGapPosition>();
    follow.target = target.object;
    follow.targetGapPos = target.gap;
    follow.on_late_update();
}

void PointInTown(TutorialManager& tutorial)
{
    Follow(tutorial, TargetOf(tutorial.tutorialData));
}

// The finger gives way to what hangs over a building that is touched.
std::optional<vec3> GapOverBubble()
{
    const auto root = UiManager::Instance()->GetUiRoot2D();
    const auto time = root ? root->child("UIBuildingTime") : nullptr;
    if (time && time->active())
        return vec3(0, 1.9, 0);
    if (FieldInputManager::Instance()->fieldDgCashCompActive)
        return vec3(0, 1.35, 0);
    return {};
}

// --- The rest

void ShowArrow(TutorialManager& tutorial)
{
    const s_Tutorial& row = tutorial.tutorialData;
    if (row.arrow_position.empty() || row.arrow_position[0] <= 0)
        return;
    tutorial.tutorialArrow = addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/UI_Tutorial/TutorialArrow");
    if (!tutorial.tutorialArrow)
        return;
    tutorial.tutorialArrow->setPosition(Place(row.arrow_position, -550));
    tutorial.tutorialArrow->setAngles({0, 0, row.arrow_rotate});
}

// The one that the player has touched, or the first one.
FieldUnitPtr FieldToWorkOn(const s_Tutorial& row, const FieldUnitPtr& touched)
{
    const auto isWaiting = [&row](const FieldUnitPtr& unit) {
        const s_Material& slot = unit->pMtrlData[0];
        return unit->unit_index == row.finger_position_index &&
               (row.kind == s_Tutorial::Harvest ? IsReady(slot) : IsEmpty(slot));
    };
    if (touched && isWaiting(touched))
        return touched;
    const auto& units = FieldUnitManager::Instance()->_fieldUnitList;
    const auto found = std::ranges::find_if(units, isWaiting);
    return found == units.end() ? nullptr : *found;
}

void TellAnalytics(const s_Tutorial& row)
{
    if (row.offerwall_category.empty() || row.offerwall_event_name.empty())
        return;
    auto values = UserValues();
    values["Tutorial_Step_Index"] = row.index;
    values["Tutorial_Step_EventName"] = row.offerwall_event_name;
    SendAllAnalyticsCustomEvent("TUTORIAL_STEP", values);
    services().offerwall->report(row.offerwall_category, row.offerwall_event_name);
}

} // namespace

void TutorialManager::TutorialProgress()
{
    if (!tutorialState)
        return;
    GiveLevel();
    const auto state = StateManager::Instance();
    const auto& standsStill = GameDataManager::Instance()->tutorial_anti_drag;
    state->activeForceMoveLockDragTuto = standsStill[0] <= tutorialData.index && tutorialData.index <= standsStill[1];
    if (state->activeTutorial)
    {
        tutorialStep = tutorialData.step;
        tutorialSubStep = 1;
        tutorialConv = 0;
        tutorialRunState = UnderWay;
        TutorialServerSendChk();
    }
    ClearShown();
    const int shown = shows;
    if (tutorialData.conv_index > 0)
    {
        if (FindOpenPanel(e_UiPanel_HVPopupError))
            return;
        OpenTalk(tutorialData.conv_index);
    }
    if (const std::string word = tutorialData.value; Obey(tutorialData, ProductRefreshCallback))
        TutorialNextStep(word);
    if (shown != shows) // by now there is another row, or none
        return;
    const auto products = UiManager::Instance()->GetUIProductDragScrt();
    if (DragsFromPanel(tutorialData) && products && !products->productDragState)
        TutorialProductProgress();
    else if (PointOrDrag(*this))
        Say(*this);
    ShowArrow(*this);
    TellAnalytics(tutorialData);
}

// Rows about a level give the player what is missing to it, and give way once it is reached.
void TutorialManager::GiveLevel()
{
    const auto user = UserDataManager::Instance();
    const bool isOneOfMany = tutorialData.kind > s_Tutorial::UserLevels;
    const int level = isOneOfMany                                  ? tutorialData.kind - s_Tutorial::UserLevels
                      : tutorialData.kind == s_Tutorial::UserLevel ? NumberIn(tutorialData.value)
                                                                   : 0;
    if (level == 0)
        return;
    const bool isMissing = level > user->UserLevel();
    if (isOneOfMany)
        tutoNextChkLv = isMissing ? level : 0;
    if (isMissing && user->GetExp() < user->GetExpMax())
        user->AddExp(user->GetExpMax(), true, true);
    if (isOneOfMany || level > user->UserLevel() || user->levelupChkStart)
        return;
    const int jump = tutorialData.jumpto;
    if (const s_Tutorial* next = jump > 0 ? tutorialAllData.search(jump) : TutorialNextStepRow(tutorialData.step))
        Take(*next);
}

void TutorialManager::ClearShown()
{
    ++shows;
    for (Ref<Object>* part : {&tutorialPopup, &tutorialArrow})
        if (const auto gone = std::exchange(*part, {}))
            gone->destroy();
    HVFingerManager::Instance()->DeleteAllFinger();
    finger = fieldUnitObj = nullptr;
}

void TutorialManager::TutorialProductProgress()
{
    const auto products = UiManager::Instance()->GetUIProductDragScrt();
    if (!tutorialState || !products)
        return;
    const FieldUnitPtr field =
        DragsFromPanel(tutorialData) ? FieldToWorkOn(tutorialData, products->fieldUnit) : nullptr;
    if (field)
        products->StartProductDrag(field, tutorialData.kind == s_Tutorial::Harvest);
    else
        products->ProductDragInit();
    if (DragsFromPanel(tutorialData))
    {
        Say(*this);
        PointOrDrag(*this);
    }
    if (!field)
        TutorialFingerActiveSet(true);
}

// Who has touched a field sees how the tool or the seeds are used, and who puts them away, where the field is.
void TutorialManager::TutorialFingerActiveSet(bool shown)
{
    if (!tutorialState)
        return;
    const auto products = UiManager::Instance()->GetUIProductDrag();
    if (!shown && IsAboutFields(tutorialData) && products && products->active())
        return DragFromPanel(&HVFingerManager::FingerAniMotionTypeProductionOne);
    if (shown && !finger && IsAboutFields(tutorialData))
        Point(*this);
    if (!finger || finger->active() == shown)
        return;
    finger->setActive(shown);
    if (shown)
        finger->get<TutorialClickFingerScript>()->StartTutorialClickFinger(tutorialData.finger_direction, false);
}

void TutorialManager::TutorialNightActionFingerSet(const Ref<Object>& charObj)
{
    Follow(*this, {charObj, GapOver(0)});
}

// --- Each frame

void TutorialManager::on_late_update()
{
    if (StateManager::Instance()->activeChangeScene)
        return;
    MarkForFirstTap();
    if (tutorialPopup)
    {
        tutorialPopup->setActive(!IsHintCovered(tutorialData));
        tutorialPopup->setPosition(PlaceOfText(*this));
    }
    if (fieldUnitObj.gone()) // it has a new look
        PointInTown(*this);
    if (finger.gone() && !HVFingerManager::Instance()->HasFinger()) // another one took its place for a while
        Follow(*this, {fieldUnitObj, fingerGap});
    const auto follow = finger && fieldUnitObj ? finger->get<UIFollowTargetGapPosition>() : nullptr;
    if (follow)
        follow->targetGapPos = tutorialData.tutorial_halffree == 0 ? GapOverBubble().value_or(fingerGap) : fingerGap;
}

} // namespace quillhaven
