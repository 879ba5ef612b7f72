/*
 * Shows the quests on the HUD and answers clicks on them. MainQuestSet redraws the column from
 * QuestManager's map and then either opens the balloon of the quest that waits or lets a new level
 * go first. A click on a slot, or an opening balloon, puts the slot into questItem, and the later
 * steps find the quest again through its line. From there the balloon's link button sends out the
 * star that starts a new quest, takes the reward of a finished one, or leads to where the quest
 * can be done. Lines count from 1 and match the children of this object.
 */
#include "quests/main_quest.h"

#include "core/lessons.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "events/places/hv_event_objects_manager.h"
#include "quests/levels/level_up_manager.h"
#include "quests/power_up_effect.h"
#include "quests/quest_balloon.h"
#include "quests/quest_manager.h"
#include "quests/quest_steps.h"
#include "shops/ui_popup.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_QuestState;

constexpr int turns = 35, powersUp = 134, begins = 135; // sounds

// The manager's own map, not a copy: what is changed through it stays changed. Being keyed by
// line, it is walked from the top of the column down.
std::map<int, s_QuestData>& Quests()
{
    return QuestManager::Instance()->questUseDataList;
}

// The one whose balloon opens. A level may bring one that comes before all others.
const s_QuestData* WaitingQuest()
{
    const int level = UserDataManager::Instance()->UserLevel();
    const int first = LevelUpManager::Instance()->GetLevelUp_DataByLevel(level).first_quest;
    const s_QuestData* waiting = nullptr;
    for (const auto& [line, quest] : Quests())
    {
        if (IsOffered(quest) && quest.quest_index == first)
            return &quest;
        if (!waiting && (IsOffered(quest) || quest.questMarkState == Quest_Complete))
            waiting = &quest;
    }
    return waiting;
}

bool IsTownBusy()
{
    const auto state = StateManager::Instance();
    return state->activeFullUI() || state->activeFullDragUI() || DungeonManager::Instance()->IsStart_FieldReward ||
           QuestManager::Instance()->QusetCompleteChk(false);
}

} // namespace

const LayoutClasses mainQuestClass{classOf<MainQuest>};

void MainQuest::describe(Class<MainQuest> c)
{
    c.fields<&MainQuest::questBalloon, &MainQuest::itemEffectFrame>();
    c.method<&MainQuest::QuestQuickComplete>();
}

void MainQuest::on_create()
{
    for (int line = 1; line <= lines; ++line)
    {
        // Captured by value, so that the click handler of a button keeps its own slot after the
        // loop has moved on.
        const Ref<QuestItem> slot = SlotOf(line);
        slot->object().get<Button>()->onClick = {[=, this] { QuestItemClick(slot); }};
        ResolutionManager::Instance()->SetResXPos(slot->object(), false);
    }
    const auto balloon = questBalloon->get<QuestBalloon>();
    balloon->onLink = [this] { QuestLinkBtnClick(); };
    balloon->onQuick = [this] { QuestQuickBtnClick(); };
}

// --- The column

QuestItem& MainQuest::SlotOf(int line) const
{
    return *object().child(size_t(line - 1))->get<QuestItem>();
}

s_QuestData* MainQuest::PickedQuest() const
{
    // Looked up anew at each call rather than kept as a pointer, because the entry can be erased
    // while a star flies or a popup is open. No picked slot and an empty line both give null.
    const auto quest = questItem ? Quests().find(questItem->questItemData.line) : Quests().end();
    return quest == Quests().end() ? nullptr : &quest->second;
}

void MainQuest::MainQuestSet()
{
    if (IsQuestEnding())
        return; // what comes next shows them
    // Closed before the column is redrawn, so no balloon is left open for a quest that has gone
    // when nothing waits any more.
    questBalloon->setActive(false);
    ShowColumn();
    const s_QuestData* waiting = WaitingQuest();
    if (!waiting)
        return;
    if (UserDataManager::Instance()->levelupChkStart)
        GoOnAfterQuest(); // a new level comes first
    else
        OpenBalloon(waiting->line);
}

void MainQuest::ShowColumn()
{
    // Hidden first, because the loop below reaches just those lines that have a quest; a line that
    // lost its own would otherwise stay visible.
    for (int line = 1; line <= lines; ++line)
        SlotOf(line).object().setActive(false);
    for (const auto& [line, quest] : Quests())
    {
        SlotOf(line).itemMenuSet(quest);
        SlotOf(line).object().setActive(quest.questMarkState != Quest_New); // such a one has yet to fly there
    }
    QuestIconPositionSort();
}

// They close up, but for the place of one that is offered: its star flies there.
void MainQuest::QuestIconPositionSort()
{
    constexpr float distance = 190;
    float y = distance;
    for (const auto& [line, quest] : Quests())
        if (quest.questMarkState != Quest_New || IsOffered(quest))
        {
            SlotOf(line).object().setPosition({0, y, 0});
            y -= distance;
        }
}

void MainQuest::InitQuestItemForPindleRestart()
{
    // Touches the slots alone: the quests stay in the map, and the next ShowColumn brings them
    // back.
    for (const auto& slot : object().children())
        slot->setActive(false);
}

void MainQuest::QuestItemClick(Ref<QuestItem> slot)
{
    // While the star flies, questItem must keep pointing at its target, since MainQuestStateChange
    // reads it on arrival.
    if (cur_EffectCtrl.eff_state > 0 || IsTownBusy())
        return;
    doGuided("QuestClickLine"_lesson + std::to_string(slot->questItemData.line), [&] {
        // Set before PickedQuest, which reads it. A finished quest gives its reward right from the
        // column, without a balloon.
        questItem = slot;
        if (const s_QuestData* quest = PickedQuest(); quest && quest->questMarkState == Quest_Complete)
            TakeReward();
        else
            MainQuestBalloonSet(slot->questItemData.line);
    });
}

// --- The balloon

void MainQuest::OpenBalloon(int line)
{
    // The balloon's buttons act on questItem, so it has to change together with what the balloon
    // shows.
    questItem = SlotOf(line);
    questBalloon->get<QuestBalloon>()->QuestBalloonSet(questItem);
}

void MainQuest::MainQuestBalloonSet(int line)
{
    // A balloon that is already open stays as it is, and a line without a quest opens none.
    if (!IsBalloonShown() && Quests().contains(line))
        OpenBalloon(line);
}

void MainQuest::QuestLinkBtnClick()
{
    const auto tutorial = TutorialManager::Instance();
    UiManager::Instance()->GetUiMainScript()->UIGoldCashEffect(true);
    // A tutorial that waits for something else stops the click here, before the sound and before
    // the balloon closes.
    if (!tutorial->TutorialPassByValue("QuestLinkBtnClick"_lesson))
        return;
    PlayClick();
    if (IsFriendTown())
        return;
    questBalloon->setActive(false);
    const s_QuestData* quest = PickedQuest();
    if (!quest)
        return;
    if (quest->questMarkState == Quest_Complete)
        return TakeReward();
    // The quest stays Quest_New during the flight; it begins in MainQuestStateChange, once the
    // star has arrived.
    if (quest->questMarkState == Quest_New)
    {
        TellAnalyticsOfQuest("QUEST_START", *quest);
        HVEventObjectsManager::Instance()->UserLevelUpTouchIconCheck();
        return PowerUp(questItem->object(), [this] { MainQuestStateChange(); });
    }
    QuestManager::Instance()->MissionLink(quest->quest1_link, quest->quest1_kind, quest->quest1_value);
    tutorial->TutorialNextStep("QuestLinkBtnClick"_lesson);
}

void MainQuest::QuestQuickBtnClick()
{
    constexpr int question = 138;
    PlayClick();
    const auto popup = OpenScreen<UIPopup>();
    popup->contentsObject = object();
    popup->price->text = "x " + toText(questItem->questItemData.quest1_cash);
    popup->QuickQuest(Text(question), questItem->questItemData.line);
}

void MainQuest::QuestQuickComplete(int line)
{
    // Closed first, as MainQuestBalloonSet opens nothing while a balloon is shown.
    questBalloon->setActive(false);
    QuestManager::Instance()->QuestQuickComplete(line);
    QuestManager::Instance()->MainQuestBalloonSetCheck();
}

// The star has brought it.
void MainQuest::MainQuestStateChange()
{
    // Checked again, because the quest may have gone or changed its state since the star set out.
    s_QuestData* quest = PickedQuest();
    if (!quest || quest->questMarkState != Quest_New)
        return;
    HVSoundManager::Instance()->StartSound(begins);
    // BeginQuest gets the entry itself, so the slot drawn after it shows the quest as begun.
    BeginQuest(*quest);
    questItem->itemMenuSet(*quest);
    questItem->object().setActive(true);
    TutorialManager::Instance()->TutorialNextStep("QuestLinkAction"_lesson);
    GoOnAfterStart(quest->start_conv);
}

void MainQuest::TakeReward()
{
    // Keeps a second click from claiming a reward while one is still being handed out. Callers
    // have made sure that PickedQuest is not null.
    if (IsQuestEnding())
        return;
    // A copy, because the steps that follow may outlive the entry in the map.
    const s_QuestData quest = *PickedQuest();
    // Kept apart from questItem, which may point to another slot by the time the rotation ends.
    const Ref<QuestItem> slot = questItem;
    TellAnalyticsOfQuest("QUEST_COMP", quest);
    HVSoundManager::Instance()->StartSound(turns);
    slot->QuestCompleteRotation([slot, this] {
        slot->object().setActive(false);
        QuestIconPositionSort();
    });
    EndQuest(quest, slot->object(), this);
}

// --- The star

void MainQuest::PowerUp(Ref<Object> target, std::function<void()> arrived)
{
    const PowerUpWay way{.glow = itemEffectFrame, .star = itemEffectFrame, .target = target, .speed = 12};
    HVSoundManager::Instance()->StartSound(powersUp);
    restart(powerUp, PowerUpEffect(cur_EffectCtrl, way, std::move(arrived)));
}

// The HUD has a new button.
void MainQuest::LevelRewardEffect()
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    const auto arrive = [hud] {
        hud->LevelRewardCheck();
        TutorialManager::Instance()->TutorialNextStepDelay("ScrollCloseAni"_lesson, 0.5);
    };
    // Both flights would use the same cur_EffectCtrl and powerUp. If one is under way, the button
    // appears at once instead of cutting that flight short, as a quest may depend on its arrival.
    cur_EffectCtrl.eff_state > 0 ? arrive() : PowerUp(hud->MotivateTrf(), arrive); // the star may bring a quest
}

} // namespace quillhaven
