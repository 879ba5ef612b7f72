// Which actions of the player the present row lets through, and how it goes on when they are done.
#include <algorithm>

#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "heroes/user_heroes.h"
#include "production/product_manager.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "town/fighters/field_event_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/unit_requests.h"
#include "tutorial/finger_types.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using namespace std::string_view_literals;

constexpr auto reap = "MtrlReap"sv, sow = "MtrlProduct"sv;

// "12,3,4,5" means the unit 12 that stands there. Empty for other values.
std::vector<int> NamedPlace(const s_Tutorial& row)
{
    if (row.value.find(',') == std::string::npos)
        return {};
    return ParseStringToIntArray(row.value).value_or(std::vector{0});
}

bool Stands(const FieldUnit& unit, const std::vector<int>& place)
{
    return place == std::vector{unit.unit_index, unit.pos_x, unit.pos_y, unit.pos_z};
}

// A half-free row may wait for any harvest, or any sowing.
std::string_view AsAwaited(std::string_view action, const s_Tutorial& row)
{
    const bool takesAny = row.tutorial_halffree == 1 && (row.value == reap || row.value == sow);
    return takesAny ? action.substr(0, action.find_first_of("0123456789")) : action;
}

bool IsTellingOfProducts()
{
    const auto products = ProductManager::Instance();
    return products->fieldProductSeedDataSendChk || products->fieldProductCollectDataSendChk ||
           products->farmUnitProductStartDataSendChk || products->farmUnitProductCollectDataSendChk;
}

bool IsExpeditionOver(int kind, int eventObject)
{
    const bool isFieldDungeon = kind == s_Tutorial::FieldDungeon;
    const int stage =
        DungeonManager::Instance()->GetUserDungeonBoardStageDataByEventObjIndex(eventObject, isFieldDungeon).stageType;
    return stage > 0;
}

// Messages and quests open by themselves, whatever the tutorial waits for. Nothing else reacts until they are answered.
bool IsAnswerToOther(std::string_view action, const s_Tutorial& row)
{
    if (action == "UserGuideExit")
        return !row.value.starts_with("UserGuide");
    const auto quests = QuestManager::Instance()->MainQuest();
    if (quests && quests->IsBalloonShown())
        return action == "ExitButton" || action == "QuestLinkBtnClick";
    const auto message = FindOpenPanel(e_UiPanel_HVPopup);
    if (action == "PopupOk")
        return message && !message->child("cancelBtn")->active(); // nothing else puts it away
    return action == "ExitButton" && (message || IsOpen(e_UiPanel_HVSpritePopup) || IsOpen(e_UiPanel_HVCash));
}

// From 1; 0: none of the first three.
int MakingSlot(const FieldUnit& factory)
{
    const auto first = factory.pMtrlData.begin(), last = first + 3;
    const auto making = std::find_if(first, last, IsMaking);
    return making == last ? 0 : int(making - first) + 1;
}

auto WaitsFor(std::string action)
{
    return [action = std::move(action)](const s_Tutorial& row) { return row.value == action; };
}

auto WaitsForSlot(int slot)
{
    return WaitsFor("V2SlotClick" + std::to_string(slot));
}

bool IsBusy(const FieldUnit& unit)
{
    return unit.pro_state == PRODUCT_STATE_START || unit.pro_state == BUILDING_STATE_START;
}

// The player has raised the building before the tutorial came to it. What was placed just now waits for the server.
bool IsRaised(const s_Tutorial& row)
{
    const int building = row.finger_position_index;
    const auto units = FieldUnitManager::Instance();
    const auto isMeant = [=](const FieldUnitPtr& unit) { return unit->unit_index == building; };
    return row.kind == s_Tutorial::Build && building > 0 && !units->GetUnitBuildStateByIndex(building) &&
           std::ranges::none_of(units->_fieldUnitList_ready, isMeant);
}

} // namespace

// --- What is it about?

bool TutorialManager::TutorialActionState() const
{
    return TutorialState() && tutorialStep != GameDataManager::Instance()->tutorial_interation_step;
}

bool TutorialManager::TutorialEventState() const
{
    return TutorialState() && tutorialData.kind == s_Tutorial::EventObject;
}

bool TutorialManager::Is_FreindVisitOK() const
{
    const auto& steps = GameDataManager::Instance()->social_tuto_step_index;
    return TutorialState() && std::ranges::find(steps, tutorialStep) != steps.end();
}

bool TutorialManager::Is_TrainingLevelOK()
{
    return UserDataManager::Instance()->UserLevel() > 7;
}

// --- May the player do it?

bool TutorialManager::TutorialPassByValue(std::string_view action, const FieldUnit* unit) const
{
    if (tutorialData.tutorial_halffree == 1)
        return true;
    if (UiManager::Instance()->UITouchLockState())
        return false;
    if (!tutorialState || (tutorialData.value != "PopupOk" && IsAnswerToOther(action, tutorialData)))
        return true;
    return !IsTellingOfProducts() && IsAwaited(action, unit);
}

bool TutorialManager::IsAwaited(std::string_view action, const FieldUnit* unit) const
{
    const s_Tutorial& row = tutorialData;
    const std::vector<int> place = NamedPlace(row);
    const bool isMeant = action == toText(row.finger_position_index);
    if (unit && row.value.starts_with(reap) && row.value != reap) // the crop can be gathered once the field is touched
        return isMeant && IsReady(unit->pMtrlData[0]);
    if (unit && !place.empty())
        return Stands(*unit, place) && (row.kind != s_Tutorial::Harvest || IsReady(unit->pMtrlData[0]));
    if (unit && row.value == "ActiveReposition")
        return unit->unit_index == row.finger_position_index;
    if (!place.empty() && row.finger_type != FingerRingOnTile)
        return action == toText(place[0]);
    const bool isBuilt = !unit || unit->BuildOKIcon;
    return action == row.value && (row.kind != s_Tutorial::Build || isBuilt);
}

// --- The player has done it

void TutorialManager::TutorialNextStep(std::string_view action, const FieldUnit* unit)
{
    bool& isTownHeld = StateManager::Instance()->activeForceMoveLockDrag;
    if (!tutorialState || tutorialData.kind != s_Tutorial::HoldsTown)
        isTownHeld = false;
    if (!tutorialState)
    {
        amountCount = 0;
        return;
    }
    const std::vector<int> place = NamedPlace(tutorialData);
    const bool isDone = AsAwaited(action, tutorialData) == tutorialData.value;
    if (tutorialData.tutorial_end >= 1)
        return isDone ? TutorialExit() : void();
    if (unit && !place.empty())
        return Stands(*unit, place) ? GoOnFrom(*unit) : void();
    if (isDone)
        return GoOn();
    if (place.empty() || unit || action != toText(place[0]))
        return UiManager::Instance()->SetUITouchLockState(false);
    isTownHeld |= place.size() == 4 && place[3] < 0;
    Advance();
}

void TutorialManager::TutorialNextStepDelay(std::string action, float delay)
{
    later(delay, [this, action] { TutorialNextStep(action); });
}

void TutorialManager::TutorialNextLvStep(std::string action)
{
    start(CoNextLvStep(std::move(action)));
}

Sequence TutorialManager::CoNextLvStep(std::string action)
{
    while (tutoNextChkLv > 0)
        co_await nextFrame();
    TutorialNextStep(action);
}

// --- From row to row

void TutorialManager::Take(const s_Tutorial& row)
{
    tutorialArrayIndex = size_t(&row - tutorialAllData.rows().data());
    tutorialData = row;
    ResPosParse(tutorialData);
}

bool TutorialManager::GoTo(const s_Tutorial* row)
{
    if (!row)
        return false;
    Take(*row);
    TutorialProgress();
    return true;
}

// The row may ask for its action more than once.
bool TutorialManager::GoToOnceCounted(const s_Tutorial* row)
{
    if (!row || ++amountCount < tutorialData.amount)
        return row;
    amountCount = 0;
    return GoTo(row);
}

// What the row waits for has its time, or is over.
void TutorialManager::GoToTimeRow()
{
    if (!GoTo(tutorialAllData.search(tutorialData.time_jumpto)))
        TutorialProgress();
}

void TutorialManager::Advance()
{
    amountCount = 0;
    const auto& rows = tutorialAllData.rows();
    const size_t next = tutorialArrayIndex + 1;
    if (next >= rows.size())
        return TutorialExit();
    const s_Tutorial& row = rows[next];
    if (!IsRaised(row))
        return (void)GoTo(&row);
    if (row.tutorial_end >= 1)
        return TutorialExit();
    Take(row);
    if (!GoTo(tutorialAllData.search(row.jumpto)))
        Advance();
}

FieldUnitPtr TutorialManager::NamedUnit() const
{
    const int index = tutorialData.finger_position_index;
    return index > 0 ? FieldUnitManager::Instance()->FieldUnitByIndex(index) : nullptr;
}

// The player has touched the one building that the row names.
void TutorialManager::GoOnFrom(const FieldUnit& tapped)
{
    const FieldUnitPtr named = NamedUnit();
    if (tutorialData.jumpto > 0 && JumpFrom(tapped))
        return;
    const bool isIdle = named && !IsBusy(*named);
    tutorialData.time_jumpto > 0 && isIdle ? GoToTimeRow() : Advance();
}

bool TutorialManager::JumpFrom(const FieldUnit& tapped)
{
    const FieldUnitPtr named = NamedUnit();
    if (tutorialData.time_jumpto < 1 || !named || named->unit_type != FIELD_FACTORY_V2)
        return GoToOnceCounted(tutorialAllData.search(tutorialData.jumpto));
    const int making = MakingSlot(tapped);
    return making > 0 ? GoTo(FirstTutorialRow(WaitsForSlot(making)))
                      : GoToOnceCounted(tutorialAllData.search(tutorialData.time_jumpto));
}

void TutorialManager::GoOn()
{
    if (tutorialData.jumpto < 1 || !Jump())
        GoOnByWork();
}

bool TutorialManager::Jump()
{
    constexpr int threeDays = 800000;
    const s_Tutorial& row = tutorialData;
    const FieldUnitPtr named = NamedUnit();
    if (row.time_jumpto > 0 && row.finger_position_index > 0 && !named)
        return false;
    if (row.time_jumpto > 0 && named && named->unit_type == FIELD_FACTORY_V2 && MakingSlot(*named) == 0)
        return GoToOnceCounted(tutorialAllData.search(row.time_jumpto));
    if (row.kind == s_Tutorial::HeroAtWork && row.finger_position_index == s_Tutorial::workplace)
        return JumpFromWorkplace();
    if (row.jumpto != threeDays || !FieldEventManager::Instance()->threeDayEventData.threeDayUnit)
        return GoToOnceCounted(tutorialAllData.search(row.jumpto));
    TutorialExit();
    return true;
}

// Who has a hero there is beyond it, and who has none to send is led to one first.
bool TutorialManager::JumpFromWorkplace()
{
    constexpr int worker = 67;
    const auto isHiringRow = [](const s_Tutorial& row) { return row.kind == s_Tutorial::HeroForWork; };
    for (const FieldUnitPtr& unit : FieldUnitManager::Instance()->_fieldUnitList)
    {
        if (unit->unit_index != s_Tutorial::workplace)
            continue;
        if (unit->cur_hero_user_index > 0)
            return GoTo(TutorialNextStepRow(tutorialData.step));
        if (GetTuroHoreCount(worker) == 0)
            return GoToOnceCounted(FirstTutorialRow(isHiringRow));
    }
    return GoToOnceCounted(tutorialAllData.search(tutorialData.jumpto));
}

// Work that takes its time has a row of its own for who finds it done, or not begun.
void TutorialManager::GoOnByWork()
{
    const s_Tutorial& row = tutorialData;
    if (row.time_jumpto < 1)
    {
        Advance();
        return UiManager::Instance()->SetUITouchLockState(false);
    }
    if (row.kind == s_Tutorial::FieldDungeon || row.kind == s_Tutorial::CombatZone)
        return IsExpeditionOver(row.kind, row.finger_position_index) ? GoToTimeRow() : Advance();
    const FieldUnitPtr unit = NamedUnit();
    if (!unit)
        return Advance();
    if (unit->unit_type == FIELD_FACTORY_V2)
        return GoOnToSlot(MakingSlot(*unit));
    const bool isQueue = unit->unit_type == FIELD_FACTORY_V3 || unit->unit_type == FIELD_ADV_CRAFT;
    const bool isOver = isQueue ? std::ranges::any_of(unit->pMtrlData, IsReady) : !IsBusy(*unit);
    isOver ? GoToTimeRow() : Advance();
}

// Each slot has a row of its own, in each step that has them; the last ones serve all others.
void TutorialManager::GoOnToSlot(int slot)
{
    if (slot == 0)
        return GoToTimeRow();
    const auto& rows = tutorialAllData.rows();
    const auto isSlotRow = WaitsForSlot(slot);
    const s_Tutorial* first = FirstTutorialRow(isSlotRow);
    if (first && first->step == tutorialData.step && tutorialArrayIndex + 1 < rows.size())
        return (void)GoTo(&rows[tutorialArrayIndex + 1]);
    const auto last = std::find_if(rows.rbegin(), rows.rend(), isSlotRow);
    last == rows.rend() ? GoToTimeRow() : (void)GoTo(&*last);
}

// --- What was under way is over

void TutorialManager::TutorialNextStepTimeJumpto(const FieldUnit& ready)
{
    const s_Tutorial& row = tutorialData;
    if (!TutorialState() || row.time_jumpto < 1 || ready.unit_index != row.finger_position_index)
        return;
    if (ready.unit_type != FIELD_FACTORY_V2 || row.sub_step <= 1)
        amountCount = 0;
    else if (MakingSlot(ready) > 0)
        return (void)GoToOnceCounted(tutorialAllData.search(row.jumpto));
    GoTo(tutorialAllData.search(row.time_jumpto));
}

void TutorialManager::TutorialNextStepTimeJumpto(int dgKind)
{
    const s_Tutorial* next = TutorialState() ? tutorialAllData.search(tutorialData.time_jumpto) : nullptr;
    if (!next || next->kind != dgKind || !IsExpeditionOver(dgKind, next->finger_position_index))
        return;
    if (const auto talk = FindOpenScreen<UIConv>())
        talk->NextConvSearch();
    amountCount = 0;
    GoTo(next);
}

// Half-free rows lead to what is at hand.
void TutorialManager::TurnTo(std::string_view action, int unitIndex)
{
    if (tutorialState && tutorialData.tutorial_halffree != 0)
        GoTo(FirstTutorialRow([=](const s_Tutorial& row) {
            return row.tutorial_halffree == 1 && row.value == action &&
                   (unitIndex == 0 || row.finger_position_index == unitIndex);
        }));
}

void TutorialManager::TutorialLevelupChangeData(int userlevel)
{
    TurnTo("UserLevelUpOk" + std::to_string(userlevel), 0);
}

void TutorialManager::TutorialBuildOkChangeData(const FieldUnit& built)
{
    TurnTo("BuildOk", built.unit_index);
}

// --- Taps on buildings

void TutorialManager::TutorialUnitClickCheck(const FieldUnit& clicked)
{
    if (IsFriendTown())
        return;
    const FieldUnitPtr dressed =
        clicked.CastleSkinData ? FieldUnitManager::Instance()->GetUnitOfType(clicked.unit_type) : nullptr;
    const FieldUnit& meant = dressed ? *dressed : clicked;
    TutorialMenuClickCheck(meant, toText(meant.unit_index));
}

void TutorialManager::TutorialMenuClickCheck(const FieldUnit& opened, std::string_view action)
{
    if (IsFriendTown())
        return;
    if (TutorialState())
        return TutorialNextStep(action);
    const int guid = parseNumber<int>(opened.guid).value_or(0);
    const bool isClosed = IsOpen(e_UiPanel_HVPopupNew); // as it has just said
    if (isClosed || !tutorialStartUnitInfoList.contains(guid))
        return;
    FieldUnitFirstClickFingerDelete(guid);
    if (opened._unit_DB().tutorial > 0)
        StartClickTutorial(opened);
}

void TutorialManager::StartClickTutorial(const FieldUnit& unit)
{
    tutorialFieldUnitFirstClickInfo.push_back({unit.guid, unit.unit_index});
    DBSend_GetQhState(unit.guid, unit.unit_index);
    tutorialStep = unit._unit_DB().tutorial;
    TutorialStart(false);
}

} // namespace quillhaven
