#include "quests/main_quest.h"

#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/ui/button.h"
#include "quests/level_up_manager.h"
#include "quests/quest_balloon.h"
#include "quests/quest_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

using enum e_QuestState;

constexpr float distance = 190; // from one quest to the next

std::map<int, s_QuestData>& Quests()
{
    return QuestManager::Instance()->questUseDataList;
}

bool IsOpenToPlayer(const s_QuestData& quest)
{
    return quest.level <= UserDataManager::Instance()->UserLevel();
}

bool IsOffered(const s_QuestData& quest)
{
    return quest.questMarkState == Quest_New && IsOpenToPlayer(quest);
}

bool IsScreenOpen()
{
    const auto state = StateManager::Instance();
    return state->activeFullUI || state->activeFullDragUI || state->activeLevelUpUI;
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

} // namespace

void MainQuest::describe(Class<MainQuest> c)
{
    c.field("questBalloon", &MainQuest::questBalloon).field("itemEffectFrame", &MainQuest::itemEffectFrame);
}

void MainQuest::on_create()
{
    for (int line = 1; line <= lines; ++line)
    {
        const Ref<QuestItem> slot = SlotOf(line);
        slot->object().get<Button>()->onClick = {[=, this] { QuestItemClick(slot); }};
        ResolutionManager::Instance()->SetResXPos(slot->object(), false);
    }
    const Object& balloon = *questBalloon;
    for (const auto& [button, press] : {std::pair{"questLink", &MainQuest::QuestLinkBtnClick},
                                        std::pair{"quickBtn", &MainQuest::QuestQuickBtnClick}})
        for (const auto& found : balloon.getBelow<Button>(true))
            if (found->object().name == button)
                found->onClick = {[this, press] { (this->*press)(); }};
}

QuestItem& MainQuest::SlotOf(int line) const
{
    return *object().child(size_t(line - 1))->get<QuestItem>();
}

s_QuestData* MainQuest::PickedQuest() const
{
    const auto quest = questItem ? Quests().find(questItem->questItemData.line) : Quests().end();
    return quest == Quests().end() ? nullptr : &quest->second;
}

void MainQuest::MainQuestSet()
{
    if (claimed != 0)
        return; // its end shows them anew
    questBalloon->setActive(false);
    for (int line = 1; line <= lines; ++line)
    {
        const auto quest = Quests().find(line);
        const bool isShown = quest != Quests().end() && quest->second.questMarkState != Quest_New;
        SlotOf(line).object().setActive(isShown); // a new one has yet to fly there
        if (quest != Quests().end())
            SlotOf(line).itemMenuSet(quest->second);
    }
    QuestIconPositionSort();
    if (const s_QuestData* waiting = WaitingQuest())
        OpenBalloon(waiting->line);
    else
        PlaceTimeAttackButton();
}

void MainQuest::QuestIconPositionSort()
{
    float y = distance;
    for (const auto& [line, quest] : Quests())
    {
        if (quest.questMarkState == Quest_New && !IsOffered(quest))
            continue;
        SlotOf(line).object().setPosition({0, y, 0});
        y -= distance;
    }
}

// Beside the quests, or in their place while there are none.
void MainQuest::PlaceTimeAttackButton()
{
    const auto hud = UiManager::Instance()->GetUiMainScript();
    const vec3 top = object().position() + vec3(0, 166, 0);
    const auto slots = object().children();
    const bool hasQuests = std::ranges::any_of(slots, [](const auto& slot) { return slot->activeSelf(); });
    hud->gTimeAttackBasicTrf->setPosition(top + vec3(200, 0, 0));
    hud->gTimeAttackBtnTrf->setPosition(hasQuests ? hud->gTimeAttackBasicTrf->position() : top);
}

void MainQuest::OpenBalloon(int line)
{
    questItem = SlotOf(line);
    questBalloon->get<QuestBalloon>()->QuestBalloonSet(questItem);
}

void MainQuest::MainQuestBalloonSet(int line)
{
    if (!IsBalloonShown() && Quests().contains(line))
        OpenBalloon(line);
}

void MainQuest::InitQuestItemForPindleRestart()
{
    for (const auto& slot : object().children())
        slot->setActive(false);
}

// The player touches one

void MainQuest::QuestItemClick(Ref<QuestItem> slot)
{
    const bool isBusy = cur_EffectCtrl.eff_state > 0 || IsScreenOpen() || DungeonManager::Instance()->IsStart_FieldReward;
    if (isBusy || QuestManager::Instance()->QusetCompleteChk(false))
        return;
    const auto tutorial = TutorialManager::Instance();
    const std::string action = "QuestClickLine" + std::to_string(slot->questItemData.line);
    if (!tutorial->TutorialPassByValue(action))
        return;
    questItem = slot;
    ItemClick();
    tutorial->TutorialNextStep(action);
}

void MainQuest::ItemClick()
{
    const s_QuestData* quest = PickedQuest();
    if (!quest)
        return;
    if (quest->questMarkState == Quest_Complete)
        TakeReward();
    else
        OpenBalloon(quest->line);
}

} // namespace quillhaven
