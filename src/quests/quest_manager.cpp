/*
 * Keeps the player's quests, at most one to a line, and lets the others wait in
 * questDataServerList until their line is free. Progress comes in two ways: single steps through
 * QuestStateCT, and recounts of what stands in the town. Changes are first queued with
 * Add_QuestSend_List and sent later, so several can go together. The HUD is redrawn at once if no
 * quest wants attention; otherwise a sequence waits for a quiet moment in the town. A loop that
 * runs about once a second repeats that check.
 */
#include "quests/quest_manager.h"

#include <algorithm>

#include "core/lessons.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/world.h"
#include "net/db_send_manager.h"
#include "quests/main_quest.h"
#include "quests/quest_item.h"
#include "quests/quest_requests.h"
#include "quests/quest_steps.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/editing/field_input_manager.h"
#include "town/ground/field_map_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const TownEnds questsOfTownEnd{{[] { QuestManager::Instance()->Init(); }}};

// May be called again at will: while the loop still runs, no second one is started beside it.
void QuestManager::Init()
{
    if (!questCoroutione.lasts())
        questCoroutione = start(QuestStateCheck());
}

const SessionEnds questsEnd{{[] { QuestManager::Instance()->InitQuest(); }}};

// Forgets everything that belongs to one player, so the next session doesn't begin with the quests
// or unsent progress of the last. The sequences stop too, so Init has to run again before the loop
// is back.
void QuestManager::InitQuest()
{
    if (const auto shown = MainQuest(); shown && shown->questBalloon)
        shown->questBalloon->setActive(false);
    stopSequences();
    questUseDataList.clear();
    questDataServerList.clear();
    userArchiveData.clear();
    battlePassData = {};
    isProgressDue = false;
    bpMissionCallCount = 0;
    changedLines.clear();
    DBSendManager::Instance()->ProgressLost();
}

// Which ones the player has

void QuestManager::ShowCurrentQuesst()
{
    // Waiting quests take their free lines first, so the recount already includes them. It is done
    // only in the player's own town, since it counts what stands there.
    OfferWaitingQuests();
    if (IsOwnTown())
        QuestUseDataRefreshSet();
    MainQuestBalloonSetCheck();
}

// Starts from the table's row and puts the player's own state and amount over it. An index that
// the table doesn't know is passed over.
void QuestManager::QuestListAddByServer(const s_QuestDataServer& known)
{
    const s_QuestData* row = questAllData.search(known.quest_index);
    if (!row || questUseDataList.contains(row->line)) // it waits until its line is free
        return;
    s_QuestData& quest = questUseDataList[row->line] = *row;
    quest.questMarkState = e_QuestState(known.questState);
    quest.quest_complete_amount = known.quest_complete_amount;
}

// Of two quests for the same line, the earlier in the list gets it. Entries stay in the list once
// placed; calling this again does no harm, because their line is then taken.
void QuestManager::OfferWaitingQuests()
{
    for (const s_QuestDataServer& quest : questDataServerList)
        QuestListAddByServer(quest);
}

// It has to leave both lists: if it stayed in the second, OfferWaitingQuests would put it back on
// the line just freed.
void QuestManager::QuestListRemove(int questIndex)
{
    std::erase_if(questUseDataList, [=](const auto& quest) { return quest.second.quest_index == questIndex; });
    std::erase_if(questDataServerList, [=](const auto& quest) { return quest.quest_index == questIndex; });
}

void QuestManager::QuestListAdd(int questIndex)
{
    const s_QuestData* row = questAllData.search(questIndex);
    if (!row ||
        std::ranges::count(questUseDataList, questIndex, [](const auto& quest) { return quest.second.quest_index; }))
        return;
    s_QuestData offered = *row;
    offered.questMarkState = e_QuestState::Quest_New;
    Add_QuestSend_List(offered);
    DBSend_SetQuestUpdate();
    // try_emplace leaves a quest that already holds the line untouched. The new one then joins the
    // waiting list, though the server has been told of it either way.
    if (questUseDataList.try_emplace(row->line, offered).second)
        MainQuestBalloonSetCheck();
    else
        questDataServerList.push_back({questIndex, int(e_QuestState::Quest_New)});
}

bool QuestManager::QuestUseDataListNewCheck() const
{
    return std::ranges::any_of(
        questUseDataList, [](const auto& quest) { return quest.second.questMarkState == e_QuestState::Quest_New; });
}

// How far they have come

namespace
{

// The state follows from the amount alone: of 4 needed, 3 means in progress and 4 or more
// complete. So a new quest counts as begun after this, and a complete one can fall back if the
// amount drops.
void SetAmount(s_QuestData& quest, int amount)
{
    quest.quest_complete_amount = amount;
    quest.questMarkState = amount >= quest.quest1_amount ? e_QuestState::Quest_Complete : e_QuestState::Quest_Ing;
}

} // namespace

// Only queues the change and notes the line for ShowChangedQuests; the caller sees to the sending.
void QuestManager::Advance(s_QuestData& quest, int amount)
{
    SetAmount(quest, amount);
    Add_QuestSend_List(quest);
    changedLines.insert(quest.line);
    if (quest.questMarkState == e_QuestState::Quest_Complete)
        MainQuestBalloonSetCheck();
}

namespace
{

// What was done before the quest came doesn't count, but for the woods: nobody can open them twice. Each area that the
// player has opened counts for one of the quests that ask for it.
int DoneBefore(const s_QuestData& quest)
{
    // A quest in progress gets 0 here, so RecountQuest keeps the amount it has gathered.
    if (eMissionKind(quest.quest1_kind) != eMissionKind::FOG_UNLOCK || quest.questMarkState == e_QuestState::Quest_Ing)
        return 0;
    const FieldFogData& fog = FieldMapManager::Instance()->fieldFogData;
    const auto opened = std::ranges::count_if(_fieldFogArea_DB, [&](const FieldFogArea_DB& area) {
        return area.req_level > 0 && fog.Is_FieldAreaOpen(area.area_index) == FOG_CLEAR;
    });
    const auto counted = std::ranges::count_if(questAllData, [&](const s_QuestData& other) {
        return other.quest1_kind == quest.quest1_kind && other.level < quest.level;
    });
    // Quests of the same kind with a lower level use up one opened area each. With 5 open and 3
    // such quests, 2 are left, and a quest that needs 1 gets 1. The result can be negative, which
    // the caller's max with the earlier amount absorbs.
    return std::min(int(opened - counted), quest.quest1_amount);
}

} // namespace

// What can be counted in the town is taken as it is, even if it fell; anything else never drops
// below the earlier amount. With keepState, or for a quest above the player's level, only the
// amount changes and the state stays. So a goal of 3 met by such a quest doesn't complete it yet.
void RecountQuest(s_QuestData& quest, bool keepState)
{
    const int before = quest.quest_complete_amount;
    const e_QuestState stateBefore = quest.questMarkState;
    const auto counted = CountInTown(eMissionKind(quest.quest1_kind), quest.quest1_value, quest.quest1_amount);
    const int amount = counted.value_or(std::max(before, DoneBefore(quest)));
    if (keepState || quest.level > UserDataManager::Instance()->UserLevel())
        quest.quest_complete_amount = amount;
    else
        SetAmount(quest, amount);
    // With keepState nothing is queued, since the state can't have changed. Sending is left to the
    // caller.
    if (quest.questMarkState != stateBefore || (amount != before && !keepState))
        Add_QuestSend_List(quest);
}

void QuestManager::QuestUseDataRefreshSet()
{
    for (auto& [line, quest] : questUseDataList)
        if (quest.questMarkState != e_QuestState::Quest_New) // the player has yet to begin it
            RecountQuest(quest);
    // Sent once after the loop, so all the recounted quests go together.
    DBSend_SetQuestUpdate();
}

void QuestManager::QuestQuickComplete(int line)
{
    const auto found = questUseDataList.find(line);
    // The cash is spent in the last condition, so an unknown line costs nothing, and a player with
    // too little leaves the quest as it was.
    if (found == questUseDataList.end() || !UserDataManager::Instance()->SpendCash(found->second.quest1_cash))
        return;
    s_QuestData& quest = found->second;
    SetAmount(quest, quest.quest1_amount);
    Add_QuestSend_List(quest, quest.quest1_cash);
    DBSend_SetQuestUpdate();
}

void QuestManager::QuestStateCT()
{
    // One deed counts for every quest that IsCounting accepts. A quest completed here makes
    // DoesQuestWait true, so Advance at most starts the waiting sequence and doesn't redraw the
    // HUD in the middle of this loop.
    for (auto& [line, quest] : questUseDataList)
        if (IsCounting(quest))
            Advance(quest, quest.quest_complete_amount + 1);
    isProgressDue = true;
}

// On the HUD

Ref<quillhaven::MainQuest> QuestManager::MainQuest() const
{
    // Null while there is no HUD, so callers have to check it.
    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    return hud ? hud->mainQuest : Ref<quillhaven::MainQuest>();
}

bool QuestManager::IsActiveQuestBallon() const
{
    const auto shown = MainQuest();
    return shown && shown->IsBalloonShown();
}

void QuestManager::ShowChangedQuests()
{
    const auto shown = MainQuest();
    for (const int line : std::exchange(changedLines, {}))
        if (const auto slot = shown ? shown->object().child(size_t(line - 1)) : nullptr)
            if (const auto quest = questUseDataList.find(line); quest != questUseDataList.end())
                slot->get<QuestItem>()->itemMenuSet(quest->second);
}

namespace
{

bool DoesQuestWait()
{
    return std::ranges::any_of(QuestManager::Instance()->questUseDataList, [](const auto& entry) {
        return entry.second.questMarkState == e_QuestState::Quest_Complete || IsOffered(entry.second);
    });
}

} // namespace

// Until its balloon opens, a quest holds nobody up.
bool QuestManager::QusetCompleteChk(bool levelUp) const
{
    // A quest holds up the game only if its balloon is open in the player's own town, with no
    // level-up, no guidance and nothing being edited.
    if (levelUp || !IsActiveQuestBallon() || !IsOwnTown() || IsLed() ||
        FieldInputManager::Instance()->selectObj.editMode != e_EditMode::None)
        return false;
    return DoesQuestWait();
}

// Many calls in a row end in one opening, because a sequence that already waits is not started
// twice.
void QuestManager::MainQuestBalloonSetCheck()
{
    if (!DoesQuestWait())
        ShowMainQuest();
    else if (!questBalloonSetCheckCo.lasts())
        questBalloonSetCheckCo = start(MainQuestBalloonSetCheckCor());
}

void QuestManager::ShowMainQuest()
{
    if (const auto shown = MainQuest())
        shown->MainQuestSet();
}

namespace
{

// Neither the player nor the game does anything in the town.
bool IsTownIdle()
{
    // Without a HUD nothing can be flying to it, so that condition counts as met.
    const auto quests = QuestManager::Instance()->MainQuest();
    const e_EditMode mode = FieldInputManager::Instance()->selectObj.editMode;
    return IsOwnTown() && StateManager::Instance()->IsNotActiveUIWork() &&
           !DungeonManager::Instance()->IsStart_FieldReward && !IsLed() &&
           (!quests || quests->cur_EffectCtrl.eff_state == 0) && mode != e_EditMode::Havesting &&
           mode != e_EditMode::Seeding;
}

} // namespace

Sequence QuestManager::MainQuestBalloonSetCheckCor()
{
    // Waits at least a second and then asks once a second. An open balloon ends the wait as well,
    // but then the HUD is left alone so as not to disturb it.
    do
        co_await seconds(1);
    while (!IsActiveQuestBallon() && !IsTownIdle());
    if (!IsActiveQuestBallon())
        ShowMainQuest();
}

// Once a second

Sequence QuestManager::QuestStateCheck()
{
    for (;;)
    {
        co_await seconds(1);
        // Away from the field a round takes two seconds instead of one, but the checks below still
        // run.
        if (StateManager::Instance()->GetLevel_2_State() != L2_PLAY_FIELD_GAME)
            co_await seconds(1);
        ShowReachedAchievement();
        // Repeating this each round is cheap while a sequence waits. During a level-up it holds
        // back, and a later round catches up.
        if (DoesQuestWait() && !UserDataManager::Instance()->levelupChkStart)
            MainQuestBalloonSetCheck(); // a talk or a hidden HUD may have come between
        SocialShopManager::Instance()->SocialShopTimerStart();
    }
}

} // namespace quillhaven

// Puts the code of this instance into this file's object, where other files can link to it. It
// stands outside quillhaven because an explicit instantiation has to be in a namespace that
// encloses the template's own.
template const engine::ClassInfo& engine::classOf<quillhaven::QuestManager>();
