/*
 * Moves each lab one step further every second, from work through the hero's leaving and the rest
 * to being ready again. While a hero works, a second set of states in the same record lets
 * outbreaks appear, be missed or pay gold. GoOnWithLabs clears isUpdate, GoOn raises it through
 * Enter when a state changes, and ShowChange then updates the model and clears the flags. The
 * records live in LabWorks by building guid and go on without the building, so what needs the unit
 * is checked for it.
 */
#include "heroes/work/buff_lab.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/random.h"
#include "heroes/user_heroes.h"
#include "heroes/work/lab_requests.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/field_drop_item_prefab.h"
#include "rewards/reward_flights.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/field_hud.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Set at second 100 this gives 103: the pass at 102 still waits, the one at 103 goes on.
constexpr int secondsToLeave = 3;

auto& Works()
{
    return My<LabWorks>().userBuffLabWorkList;
}

Instant After(int seconds)
{
    return GameTimeManager::Instance()->g_ServerTime + Duration::ofSeconds(seconds);
}

// Looks up to a second ahead, because the labs are visited only once a second. At second 100 a
// time of 100.5 is due, while 101 isn't.
bool IsDue(Instant time)
{
    return time < After(1);
}

// A lab's building and its work. The work goes on when the building is gone.
struct Lab
{
    std::shared_ptr<FieldUnit> unit;
    // Refers to the stored record, so changes count at once. A Lab must not outlive its entry in
    // the map.
    s_UserBuffLabWork& work;

    Ref<FieldUnitObject> TownObject() const { return PartOf<FieldUnitObject>(unit); }
    Ref<unit_model_script> Model() const { return PartOf<unit_model_script>(unit); }

    // The type of the enum picks the overload, and with it the field that is written. Raising
    // isUpdate brings ShowChange into the same pass.
    void Enter(e_LabWork state)
    {
        work.work_state = state;
        work.isUpdate = work.aniUpdate = true;
    }

    void Enter(e_LabOutbreak state, Instant until)
    {
        work.work_outbraek = state;
        work.outbraek_time = until;
        work.isUpdate = work.aniUpdate = true;
    }
};

// Runs on each pass while the lab is ready and doesn't raise isUpdate.
void ShowThatLabIsReady(const Lab& lab)
{
    const auto townObject = lab.TownObject();
    if (!townObject)
        return;
    townObject->ShowReadyResearch();
    if (const auto model = lab.Model())
        model->PlayZzzEffect(EffectHeight(*lab.unit), lab.unit->unit_type);
    townObject->FieldUnitUpgradeBalloonSet();
}

// Outbreaks

bool BreaksOut(int percent)
{
    // With 30 percent, rolls from 1 to 30 pass. Only one lab at a time may show an outbreak; a lab
    // later in the same pass already sees the one that has just begun.
    return randomInt(1, 100) <= percent && !IsLabOutBreak() && StateManager::Instance()->IsNotActiveUIWork();
}

void CheckForOutbreak(Lab& lab)
{
    const auto game = GameDataManager::Instance();
    const bool isFirst = lab.work.work_outbraek == OUTBREAK_FIRST_CHECK;
    if (BreaksOut(isFirst ? game->lab_first_interact_percent : game->lab_second_interact_percent))
        return lab.Enter(OUTBREAK_SHOWS, After(game->lab_interact_time));
    // Written without Enter, so that aniUpdate isn't raised. From here on the second percentage
    // applies.
    lab.work.work_outbraek = OUTBREAK_CHECK;
    lab.work.outbraek_time = After(game->lab_second_interact_time);
    lab.work.isUpdate = true; // the hero goes on as before
    if (const auto townObject = lab.TownObject())
        townObject->FieldUnitUpgradeBalloonSet();
}

void WaitForNextOutbreak(Lab& lab)
{
    lab.Enter(OUTBREAK_CHECK, After(GameDataManager::Instance()->lab_second_interact_time));
}

void GoOnWithOutbreak(Lab& lab)
{
    switch (lab.work.work_outbraek)
    {
    case OUTBREAK_FIRST_CHECK:
    case OUTBREAK_CHECK:
        return CheckForOutbreak(lab);
    case OUTBREAK_SHOWS:
        // The time is kept although it is already due, so MISSED lasts until the next pass, which
        // plans a new check.
        return lab.Enter(OUTBREAK_MISSED, lab.work.outbraek_time);
    case OUTBREAK_TOUCHED:
        return lab.Enter(OUTBREAK_ENDS, After(1));
    case OUTBREAK_ENDS:
        // PAYS needs no case of its own: ShowChange handles it in this same pass.
        return lab.Enter(OUTBREAK_PAYS, After(0));
    case OUTBREAK_MISSED:
        return WaitForNextOutbreak(lab);
    }
}

// Only for show. The gold has been added before this is called, so a missing icon costs the player
// nothing.
void FlyToHud(const s_RewardItemData& reward, const Ref<Object>& from)
{
    const auto icon =
        AddFieldHud(e_FieldBalloonGroup::FieldItemDropHUD, GameDataManager::Instance()->fieldDropItemPrefab);
    if (const auto flight = icon ? icon->get<FieldDropItemPrefab>() : nullptr)
    {
        flight->ItemBezierCurveSingleEndCallBack = DropCurveSingleEnd;
        flight->StartDropItemPrefab(from, reward);
    }
}

// Needs the building, whose index is read at once; ShowChange makes sure of it.
void PayForOutbreak(const Lab& lab)
{
    const int building = lab.unit->unit_index;
    const s_RewardItemData gold{e_RewardType::Gold, 0, GameDataManager::Instance()->lab_interact_gold};
    const auto quests = QuestManager::Instance();
    quests->QuestStateChange(eMissionKind::LAB_NIGHT_ACTION, building, 1);
    quests->QuestStateChange(eMissionKind::LAB_NIGHT_ACTION_GOLD, building, gold.reward_amount);
    SendAnalyticsCustomEventGetCurrency(gold.reward_kind, "돌발 보상", 0, 0, gold.reward_amount);
    AddInvenItem(
        gold,
        {.IsUpdateServer = true, .saveType = e_SaveActivityType::LAB, .saveList = {building, lab.work.use_unit_guid}});
    FlyToHud(gold, lab.unit->cur_Prefab);
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->SetGold();
}

// The work

void Work(Lab& lab)
{
    const int outbreak = lab.work.work_outbraek;
    const bool isQuiet = outbreak == OUTBREAK_FIRST_CHECK || outbreak == OUTBREAK_CHECK;
    // An outbreak under way is seen through first, even past Complete_DateTime. When it is quiet
    // and both times are due, finishing comes before another check.
    if (isQuiet && IsDue(lab.work.Complete_DateTime))
        lab.Enter(LAB_FINISHED);
    else if (IsDue(lab.work.outbraek_time))
        GoOnWithOutbreak(lab);
}

void ReleaseHero(Lab& lab)
{
    lab.Enter(LAB_RESTS);
    // With 0 in the record, ResetHeroUserBuffLabWork no longer marks this hero as in the lab. The
    // old index is still needed for the request.
    const int hero = std::exchange(lab.work.use_hero_user_index, 0);
    if (!lab.unit)
        return;
    // From here Complete_DateTime times the rest instead of the work.
    lab.work.Complete_DateTime = After(lab.unit->_unit_DB().lab_resttime);
    DBSend_UnSetLabHero(lab.unit->unit_index, lab.unit->guid, hero);
    if (const auto model = lab.Model())
    {
        model->DeleteNpc();
        model->CreateNpc();
    }
}

void GetReady(Lab& lab)
{
    lab.Enter(LAB_READY);
    lab.work.outbraek_time = After(secondsToLeave);
    if (const auto model = lab.Model())
        model->DeleteNpc();
}

void GoOn(Lab& lab)
{
    const bool isTimeUp = IsDue(lab.work.Complete_DateTime);
    // LAB_FINISHED has no case, so these passes leave such a lab as it is.
    switch (lab.work.work_state)
    {
    case LAB_READY:
        return ShowThatLabIsReady(lab);
    case LAB_WORKING:
        return Work(lab);
    case LAB_ENDING:
        if (isTimeUp)
        {
            lab.Enter(LAB_HERO_LEAVES);
            // outbraek_time serves as the clock for leaving here, which is possible because
            // outbreaks are handled only in LAB_WORKING.
            lab.work.outbraek_time = After(secondsToLeave);
        }
        return;
    case LAB_HERO_LEAVES:
        if (IsDue(lab.work.outbraek_time))
            ReleaseHero(lab);
        return;
    case LAB_RESTS:
        if (isTimeUp)
            GetReady(lab);
        return;
    }
}

void ShowChange(Lab& lab)
{
    if (lab.work.work_outbraek == OUTBREAK_PAYS)
    {
        // Moves on even without a building, in which case no gold is paid. Enter raises both flags
        // again, so they are cleared after this.
        WaitForNextOutbreak(lab);
        if (lab.unit)
            PayForOutbreak(lab);
    }
    if (const auto model = lab.Model())
        model->PlayNpcLabDial(lab.work, false);
    lab.work.isUpdate = lab.work.aniUpdate = false;
}

void GoOnWithLabs()
{
    for (auto& [guid, work] : Works())
    {
        Lab lab{FieldUnitManager::Instance()->FieldUnitByGuid(guid), work};
        // Cleared first, so that a raised flag stems from this pass. rest_time is taken before
        // GoOn, so a new Complete_DateTime shows in it one pass later; once the time is over it
        // turns negative.
        work.isUpdate = false;
        work.rest_time = work.Complete_DateTime - After(0);
        GoOn(lab);
        if (work.isUpdate)
            ShowChange(lab);
    }
}

Sequence ComputeBuffLabSystem()
{
    for (;;)
    {
        GoOnWithLabs();
        // Hands control back between passes; without it the loop would never let go.
        co_await seconds(1);
    }
}

} // namespace

void ClearBuffLabWork()
{
    Works().clear();
}

// A record with the same guid is replaced. The marks are then set again for the heroes of all
// labs.
void AddBuffLabWork(const s_UserBuffLabWork& work)
{
    Works()[work.use_unit_guid_s] = work;
    ResetHeroUserBuffLabWork();
}

s_UserBuffLabWork GetUserBuffLabWorkListByUnitGuid(const std::string& guid)
{
    const s_UserBuffLabWork* work = Works().find(guid);
    return work ? *work : s_UserBuffLabWork();
}

// Replaces the whole record, with its times and flags, and never adds one. Pass a fresh copy,
// since one taken before a pass would undo what that pass changed.
bool UpdateUserBuffLabWork(const s_UserBuffLabWork& changed)
{
    s_UserBuffLabWork* work = Works().find(changed.use_unit_guid_s);
    if (work)
        *work = changed;
    return work;
}

// Only sets marks; heroes who have left a lab are not freed here.
void ResetHeroUserBuffLabWork()
{
    for (const auto& [guid, work] : Works())
        if (work.use_hero_user_index > 0)
            UseDungeonHeroListByUserIndex(work.use_hero_user_index, HERO_IN_LAB);
}

// Once touched, an outbreak no longer counts, and another lab may have one.
bool IsLabOutBreak()
{
    return std::ranges::any_of(Works(), [](const auto& entry) {
        return entry.second.work_state == LAB_WORKING && entry.second.work_outbraek == OUTBREAK_SHOWS;
    });
}

void StartBuffLabTimer()
{
    WithSession().restart(My<LabWorks>().Co_BuffSystem, ComputeBuffLabSystem());
}

// Two separate steps: stopping ends the loop but keeps the records, clearing empties the records
// but doesn't stop the loop.
const TownEnds labOfTownEnds{{StopBuffLabTimer}, {ClearBuffLabWork}};

void StopBuffLabTimer()
{
    My<LabWorks>().Co_BuffSystem.stop();
}

// Groups of products

void MakeGroupProductTotal()
{
    constexpr int groups = 6;

    auto& totals = My<LabWorks>().groupProductTotal;
    // Filled only when empty, so a later call keeps what has been counted.
    if (totals.empty())
        for (int group = 1; group <= groups; ++group)
            totals.push_back({group, 0});
}

// Also -1 before MakeGroupProductTotal has run; a group that has brought nothing yet gives 0.
int GetGroupProductTotalByIndex(int group)
{
    const auto& totals = My<LabWorks>().groupProductTotal;
    const auto found = std::ranges::find(totals, group, &s_GroupProduct::group_index);
    return found == totals.end() ? -1 : found->tot_product;
}

// Adds to the total rather than replacing it: 5 and then 3 make 8. An unknown group is passed
// over.
void SetGroupProductTotalAddByIndex(int group, int count)
{
    for (s_GroupProduct& total : My<LabWorks>().groupProductTotal)
        if (total.group_index == group)
            total.tot_product += count;
}

} // namespace quillhaven
