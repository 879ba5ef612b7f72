// How the tutorial begins, ends and is kept.
#include "tutorial/tutorial_manager.h"

#include <algorithm>

#include "buildings/ui_building_time.h"
#include "core/lessons.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "devtools/consoles/input_conv_cheat.h"
#include "engine/guide.h"
#include "engine/ui/refusal.h"
#include "engine/world.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/chat/ui_chat.h"
#include "net/db_send_manager.h"
#include "production/product_manager.h"
#include "quests/levels/level_requests.h"
#include "town/units/field_unit_manager.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/hv_finger_manager.h"
#include "ui/field_hud.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

// Carries the tutorial from its first row to its end and keeps the server told. The guide asks
// on_create's hooks before an action and reports to them after it. TutorialStart takes the row of
// the stored step, lets TutorialStepCompleteChk move past what is done, and Begin raises the flag
// and shows the row. TutorialExit lowers the flag, drops the pending step, sends the progress and
// clears the screen, while TutorialInit clears without sending.
template const engine::ClassInfo& engine::classOf<quillhaven::TutorialManager>();

namespace quillhaven
{

namespace
{

// By the level that they wait for.
const std::map<int, size_t> placesOfLevels{{4, 7},   {5, 8},   {6, 9},   {7, 10}, {8, 11},
                                           {10, 12}, {11, 13}, {13, 14}, {24, 15}};

// 0 when none waits for the player's level.
int TakePendingOfLevel(TutorialManager& tutorial)
{
    // Taking empties the place: at level 4 place 7 is read and set to 0, so a second call gives 0.
    // A level outside the map, such as 9, changes nothing.
    const auto place = placesOfLevels.find(UserDataManager::Instance()->UserLevel());
    return place == placesOfLevels.end() ? 0 : std::exchange(tutorial.tutorialActiveEndStep[place->second], 0);
}

void EndWorkGuide(const Ref<Object>& bubble)
{
    if (bubble)
        bubble->get<WorkGuideBubble>()->WorkBubbleEnd(true);
}

void SlideChatAway()
{
    if (const auto chat = ScreenOf<UIChat>(SocketIOManager::Instance()->uiChat); chat && chat->openState)
        chat->ChatUiSlide();
}

void ShowFirstClickFingers(bool shown)
{
    if (GetHudRoot())
        UiHudActive(shown, GetHudGroupName(e_FieldBalloonGroup::TutoStartHUD));
}

// The second castle's step asks for a workshop with a level: who has one, is beyond it.
bool IsWorkshopRaised()
{
    constexpr int workshop = 13;
    // One raised workshop is enough, whatever the level of the others.
    return std::ranges::any_of(FieldUnitManager::Instance()->_fieldUnitList, [](const FieldUnitPtr& unit) {
        return unit->unit_index == workshop && unit->level >= 2;
    });
}

} // namespace

void TutorialManager::on_create()
{
    NamedManager::on_create();
    guide().allows = [this](const std::string& action) {
        // An action without a name can't be matched to a row, so it passes just when no row
        // blocks.
        if (action.empty())
            return !TutorialState();
        // The refusal is shown only while a row blocks; otherwise a "no" is returned without it.
        const bool passes = TutorialPassByValue(action);
        if (!passes && TutorialState())
            refusePressed();
        return passes;
    };
    guide().hears = [this](const std::string& action) { TutorialNextStep(action); };
}

const s_Tutorial& TutorialManager::TutorialFindStep(int step)
{
    // A step that the table lacks gives the row of zeros, so callers test for index 0 and need no
    // null check.
    const s_Tutorial* row = TutorialStepRow(step);
    return row ? *row : tutorialAllData.none();
}

const SessionEnds tutorialEnds{{[] { TutorialManager::Instance()->TutorialInit(); }}};

void TutorialManager::TutorialInit()
{
    // Stopped first, so that a send still waiting for the production reports doesn't go out after
    // the state is reset.
    Co_TutorialServerSendChk.stop();
    FieldUnitFirstClickFingerDelete(0);
    GameDataManager::Instance()->FieldUnitUpgradeBalloonInit();
    tutorialState = false;
    tutoNextChkLv = 0;
    ForgetPending();
    Clear();
    tutorialEventUseItemList.clear();
    if (workGuideIconObj)
        workGuideValue.clear();
    EndWorkGuide(workGuideIconObj);
}

void TutorialManager::TutorialStart(bool)
{
    constexpr int raisesWorkshop = 130200, raisedWorkshop = 130300, threeDays = 800000, threeDaysLevel = 3;
    // A half-free row doesn't count here, so another step may begin over it.
    if (TutorialState())
        return;
    SlideChatAway();
    if (tutorialStep == raisesWorkshop && IsWorkshopRaised())
    {
        // Set before TutorialExit, because ForgetPending goes by the present step.
        tutorialStep = raisedWorkshop;
        return TutorialExit();
    }
    const s_Tutorial& row = TutorialFindStep(tutorialStep);
    if (row.index == 0 && !tutorialState && tutorialRunState == UnderWay)
        return TutorialExit(); // it was saved in a lesson that has since gone
    // Below level 3 the step 800000 stays pending, as nothing has been cleared yet.
    if (row.index == 0 || (tutorialStep == threeDays && UserDataManager::Instance()->UserLevel() < threeDaysLevel))
        return;
    // The check reads the row taken here and may take a later one itself, so Begin shows whichever
    // was taken last.
    Take(row);
    if (TutorialStepCompleteChk())
        return;
    Begin();
}

void TutorialManager::TutorialStartByIndex(int _index)
{
    // Goes around TutorialStepCompleteChk, so a row whose goal is already reached is shown too. An
    // unknown index does nothing.
    if (const s_Tutorial* row = tutorialAllData.search(_index))
    {
        Take(*row);
        Begin();
    }
}

void TutorialManager::Begin()
{
    // Must come before the test below, which reads this flag; the price is then reset for a
    // blocking row, but not for a half-free one.
    tutorialState = true;
    if (TutorialState())
        UIBuildingTime::ResetData(); // its price is another one in a lesson
    EndWorkGuide(workGuideIconObj);
    ShowFirstClickFingers(false);
    TutorialPassCheatSet();
    TutorialProgress();
    TutorialProductProgress();
}

void TutorialManager::TutorialExit()
{
    // Lowered before Clear, which passes the flag on to the developers' panel.
    tutorialState = false;
    tutorialRunState = Over;
    ForgetPending();
    TutorialServerSendChk();
    Clear();
    WorkGuideStartChk();
}

// All places that name it, as a feature and a level may bring the same step.
void TutorialManager::ForgetPending()
{
    std::ranges::replace(tutorialActiveEndStep, tutorialStep, 0);
}

void TutorialManager::Clear()
{
    const auto state = StateManager::Instance();
    state->activeForceMoveLockDrag = state->activeForceMoveLockDragTuto = false;
    amountCount = 0;
    ClearShown();
    ShowFirstClickFingers(true);
    TutorialPassCheatSet();
    GameDataManager::Instance()->FieldUnitUpgradeBalloonSetAll();
}

void TutorialManager::TutorialPassCheatSet()
{
    // Either the panel or its console may be absent, and then nothing is shown.
    const auto panel = world().find("TutorialPassCheat");
    if (const auto console = panel ? panel->get<InputConvCheat>() : nullptr)
        console->ShowTutorial(tutorialData.index, tutorialState);
}

// --- The server

void TutorialManager::TutorialServerSendChk()
{
    restart(Co_TutorialServerSendChk, CoTutorialServerSendChk());
}

// What was made and gathered on the way arrives first: who comes back finds the town as the step expects it.
Sequence TutorialManager::CoTutorialServerSendChk()
{
    const auto isAllTold = [] { return ProductManager::Instance()->ProductSendStateChk(); };
    co_await until(isAllTold);
    DBSend_Set_Tutorial();
}

// --- Levels

void TutorialManager::TutorialLevelUpChk()
{
    // The place is already emptied when the step begins, so the same level can't begin it twice.
    const int step = TakePendingOfLevel(*this);
    if (step < 1)
        return;
    tutorialStep = step;
    tutorialSubStep = 1;
    tutorialRunState = UnderWay;
    // Sent before TutorialStart, which may find the step done and exit at once.
    DBSend_Set_Tutorial();
    TutorialStart(false);
}

void TutorialManager::TutorialLevelUpStepChk()
{
    TakePendingOfLevel(*this);
}

} // namespace quillhaven
