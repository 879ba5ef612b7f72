/*
 * Keeps the list of people who can live in the town, and the figures that stand for them there.
 * RenewVipListAll makes an entry for each kind and lays the owned residents over it; MakeVip then
 * walks the list and makes the missing figures of those on the field. A resident is found by
 * vip_guid, a kind by vip_index. is_Create tells whether an entry has its figure, so code that
 * makes or destroys figures must keep it in step. The callbacks change the entry first, then what
 * shows it: figure, popup, shop or season event.
 */
#include <algorithm>
#include <utility>

#include "buildings/shop/ui_building.h"
#include "core/analytics.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "engine/random.h"
#include "events/season/season_event_manager.h"
#include "heroes/character_models.h"
#include "production/storehouse/inventory.h"
#include "quests/levels/level_up_manager.h"
#include "quests/quest_manager.h"
#include "town/effects.h"
#include "town/people/citizen_manager.h"
#include "town/people/people_requests.h"
#include "town/people/ui_panel_popup_field_char.h"
#include "town/people/vip_controller.h"
#include "town/people/visitor_tables.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const s_VipData nobody;

template <class Key>
const s_VipData& Find(const std::vector<s_VipData>& residents, Key s_VipData::*field, Key key)
{
    // The first match wins. The result refers into the list itself, so it must not be kept beyond
    // the next RenewVipListAll, which clears the list.
    const auto found = std::ranges::find(residents, key, field);
    return found == residents.end() ? nobody : *found;
}

void Welcome(Object& newcomer, bool isSeasonGuest)
{
    HVSoundManager::Instance()->StartSound(9);
    if (!isSeasonGuest)
        FieldCamMoveToPosition(newcomer.worldPosition(), true, 0.7f);
    PlayEffect("Eff_CompLight", newcomer.worldPosition());
}

// Around the castle of a new town.
vec3 AnyFreePlace()
{
    // Draws random cells until one is a tile. After 122 misses it gives vec3(0), which PlaceFor
    // passes on as it is.
    for (int tries = 0; tries < 122; ++tries)
        if (const Cell cell{randomInt(11, 24), randomInt(34, 45)}; CFindPath::IsTile(cell))
            return cellCentre(cell);
    return vec3(0);
}

void ShowInPopup(const s_VipData& resident)
{
    if (const auto popup = FindOpenScreen<UIPanelPopupFieldChar>())
        popup->SetPopupFieldChar(resident);
}

// The player has given what was asked for. Returns what flies in exchange.
std::vector<s_RewardItemData> SettleRequest(const s_VipData& resident, const s_VipAskData& request)
{
    DeleteInvenItem(
        {.reward_kind = e_RewardType::Mater, .reward_value = request.mtrl, .reward_amount = request.amount});
    std::vector<s_RewardItemData> rewards{{.reward_kind = e_RewardType::Gold, .reward_amount = request.gold},
                                          {.reward_kind = e_RewardType::Exp, .reward_amount = request.xp}};
    // Runs before the thanks or the heart are appended, so only gold and experience are booked
    // here. The later ones are just returned for the figure to show; progress to the next grade is
    // counted in vip_get_count by UpdateMtrlPeopleReward.
    for (const s_RewardItemData& each : rewards)
    {
        SendAnalyticsCustomEventGetCurrency(each.reward_kind, "필드 주민 요청", resident.char_index, 0,
                                            each.reward_amount);
        AddInvenItem(each);
    }
    // Event people give the season's thanks in place of a heart. A resident who has reached the
    // highest grade gives neither, as no grade is left to work for.
    if (resident.event_vip)
        std::ranges::copy(SeasonEventManager::Instance()->ThanksOf(resident), std::back_inserter(rewards));
    else if (resident.vip_grade < s_VipInfoData::grades)
        rewards.push_back({.reward_kind = e_RewardType::Heart, .reward_amount = 1}); // on the way to the next grade
    return rewards;
}

void TellThatTownIsFull()
{
    constexpr int isFull = 1166;
    const auto shop = FindOpenScreen<UIBuilding>();
    if (!shop)
        return;
    shop->UpdateVisitors();
    shop->ShowMaxPlacedFieldCharMsg(isFull);
}

} // namespace

const s_VipData& CitizenManager::GetVipData(int64_t resident) const
{
    return Find(myAllVipList, &s_VipData::vip_guid, resident);
}

const s_VipData& CitizenManager::GetVipDataByIndex(int kind) const
{
    return Find(myAllVipList, &s_VipData::vip_index, kind);
}

s_VipData* CitizenManager::FindResident(int64_t resident)
{
    const auto found = std::ranges::find(myAllVipList, resident, &s_VipData::vip_guid);
    return found == myAllVipList.end() ? nullptr : &*found;
}

// Counts residents on the field with a request in any state beyond None; event people are left
// out, as in GetPlacedFieldCitizenCount.
int CitizenManager::GetRequestedVipCount() const
{
    return int(std::ranges::count_if(myAllVipList, [](const s_VipData& resident) {
        return resident.vip_inven_type == OnField && resident.vipAskData.state > RequestState::None &&
               !resident.event_vip;
    }));
}

bool CitizenManager::UpdateRequestState(int64_t resident, RequestState state, bool isEvent)
{
    s_VipData* found = FindResident(resident);
    if (!found)
        return false;
    found->vipAskData.state = state;
    found->event_vip = isEvent;
    return true;
}

void CitizenManager::UpdateVipAskData(int64_t resident, const s_VipAskData& request)
{
    if (s_VipData* found = FindResident(resident))
        found->vipAskData = request;
}

// The result tells whether the resident exists, not whether there was a request to clear.
bool CitizenManager::ClearVipAskData(int64_t resident)
{
    s_VipData* found = FindResident(resident);
    if (found)
        found->vipAskData = {};
    return found != nullptr;
}

// --- The list

// The list has an entry for every kind, also for those who don't live here.
void CitizenManager::RenewVipListAll(const std::vector<s_VipData>& owned)
{
    // Forgets is_Create too, though the figures may still stand in the town; UpdateVipData finds
    // that out again for the owned residents.
    myAllVipList.clear();
    for (const s_VipInfoData& kind : vipInfoDataList)
        myAllVipList.push_back({.vip_index = kind.index,
                                .char_index = kind.char_index,
                                .move_type = kind.move_type,
                                .ui_ok = kind.ui_ok != 0,
                                .newState = !newMarkList.contains(kind.index),
                                .event_vip = kind.event_type == 1});
    for (const s_VipData& resident : owned)
        UpdateVipData(resident);
}

void CitizenManager::UpdateVipData(const s_VipData& owned)
{
    const auto entry = std::ranges::find(myAllVipList, owned.vip_index, &s_VipData::vip_index);
    if (entry == myAllVipList.end())
        return;
    // The row from outside replaces the whole entry, then what came from the table of kinds is put
    // back from the former one. A field added to the table part of RenewVipListAll has to be
    // restored here as well, or it is lost with the first update.
    const s_VipData former = std::exchange(*entry, owned);
    entry->char_index = former.char_index;
    entry->move_type = former.move_type;
    // Asks the town itself instead of trusting either row. With a wrong false, RunVipProc would
    // make a second figure for the same resident.
    entry->is_Create = bool(FigureOf(owned.vip_guid));
    entry->event_vip = former.event_vip;
    entry->ui_ok = !former.event_vip;
    entry->newState = !newMarkList.contains(owned.vip_index);
    if (!IsSeasonGuest(*entry))
        return;
    // The step is set before the guest is created, so that CreateSeasonEventFieldChar already
    // finds the grade reached so far.
    SeasonEventManager::Instance()->CurrentEventStep = entry->vip_grade;
    SeasonEventManager::Instance()->CreateSeasonEventFieldChar(entry->vip_guid);
}

bool CitizenManager::IsSeasonGuest(const s_VipData& resident) const
{
    const auto season = SeasonEventManager::Instance();
    // Depends on the running event, unlike event_vip, which stays set after the event is over.
    // MakeVipCitizen needs that difference to recognise guests whose time has passed.
    return season->IsActiveSeasonEvent() && season->CurrentSeasonEventData.type == 0 &&
           season->CurrentSeasonEventData.fieldCharacter == resident.vip_index;
}

// --- In the town

Ref<Object> CitizenManager::GetVipGroup()
{
    if (!vipGroup)
    {
        vipGroup = world().create("VipGroup");
        vipGroup->survive();
    }
    return vipGroup;
}

// Id 0 never matches: it belongs to entries nobody has moved into, and a figure without a resident
// must not pass for one of them.
Ref<VipController> CitizenManager::FigureOf(int64_t resident)
{
    for (const auto& figure : GetVipGroup()->getBelow<VipController>(true))
        if (resident != 0 && figure->Resident() == resident)
            return figure;
    return {};
}

// Counts figures made, not entries marked OnField. Someone whose figure is still waiting for its
// turn in RunVipProc is not included yet.
int CitizenManager::GetPlacedFieldCitizenCount() const
{
    return int(std::ranges::count_if(
        myAllVipList, [](const s_VipData& resident) { return resident.is_Create && !resident.event_vip; }));
}

// May be called again at any time: the run begins at the first entry, and is_Create makes it pass
// over those who already have a figure.
void CitizenManager::MakeVip(bool focus)
{
    restart(Co_RunVipProc, RunVipProc(focus));
}

// One a frame. The list may change meanwhile.
Sequence CitizenManager::RunVipProc(bool focus)
{
    // Goes by index and reads the size anew in each round, because an iterator would not survive a
    // change of the list during the wait. The reference to the entry is likewise taken afresh and
    // not used after co_await. Entries passed over cost no frame.
    for (size_t i = 0; i < myAllVipList.size(); ++i)
    {
        s_VipData& resident = myAllVipList[i];
        if (resident.vip_guid == 0 || resident.is_Create || resident.vip_inven_type != OnField)
            continue;
        const auto made = MakeVipCitizen(resident);
        resident.is_Create = bool(made);
        // The focus goes to the first figure really made in this run and is used up by it; the
        // others appear without a welcome.
        if (made && std::exchange(focus, false))
            Welcome(made->object(), IsSeasonGuest(resident));
        co_await nextFrame();
    }
    FieldUnitManager::Instance()->BuildShopNewMarkCheck();
}

Ref<VipController> CitizenManager::MakeVipCitizen(const s_VipData& resident)
{
    // An event guest whose event is over gets no figure. In the player's own town the server is
    // also asked to send them to rest, and UpdatePeopleCallBack takes the answer; in another town
    // they are just left out.
    const bool isOver = resident.event_vip && !SeasonEventManager::Instance()->IsActiveSeasonEvent();
    if (isOver && IsOwnTown())
        DBSend_UpdatePeople(resident.vip_guid, Resting);
    const auto made = isOver ? nullptr : instantiate(GetCharacterPrefabByCharIndex(resident.char_index), GetVipGroup());
    // The caller then leaves is_Create false, so a later MakeVip tries this resident again.
    if (!made)
        return {};
    constexpr int roams = 0;
    const vec3 place = PlaceFor(resident);
    made->setPosition(place);
    made->setAngles({0, 180, 0});
    if (resident.move_type == roams)
        AddGoalPos({resident.vip_guid, place});
    VipController& figure = made->add<VipController>();
    figure.VipDataSetting(resident.vip_guid);
    return figure;
}

vec3 CitizenManager::PlaceFor(const s_VipData& resident) const
{
    constexpr int roams = 0;
    // vec3(0) means "no place" throughout. Who roams gets a place to stroll, then the fixed place
    // of the kind, then a random one; the others begin with the fixed place. For example, a
    // standing resident with pos_1 at (3, 0, 5) is put there, but with pos_1 at zero goes to
    // AnyFreePlace.
    const vec3 place = resident.move_type == roams ? PlaceToStroll() : vec3(0);
    const vec3 own = vipInfoDataList.find(resident.vip_index).pos_1;
    return place != vec3(0) ? place : own != vec3(0) ? own : AnyFreePlace();
}

// Gives back the goal even if there is no figure. is_Create is left as it was, so the caller has
// to reset it.
void CitizenManager::RemoveFigure(int64_t resident)
{
    SubGoalPos(resident);
    if (const auto figure = FigureOf(resident))
        figure->object().destroy();
}

// Keeps a resident company.
Ref<Object> CitizenManager::CreateFieldSubVip(const s_VipAniData& ani, vec3 place)
{
    const auto made = ani.sub_char_index > 0
                          ? instantiate(GetCharacterPrefabByCharIndex(ani.sub_char_index), GetVipGroup())
                          : nullptr;
    if (!made)
        return {};
    // sub_char_pos is an offset from the given place, not a position in the town.
    made->setPosition(place + ani.sub_char_pos);
    made->setAngles({0, float(ani.sub_char_rotate), 0});
    ControllerOf(*made).CitizenFieldAniStart(ani.sub_anitype, ani.sub_aniname);
    return made;
}

// Only hides the figures and halts the making of new ones; is_Create stays set because they still
// exist. DeleteAllVipGroup is what removes them.
void CitizenManager::StopAllVipGroup()
{
    GetVipGroup()->setActive(false);
    ClearCitizenObjects();
    Co_RunVipProc.stop();
    ClearGoalPosList();
}

void CitizenManager::DeleteAllVipGroup()
{
    const Ref<Object> group = GetVipGroup();
    // Takes the front child anew each time, since destroying one changes the list being walked.
    // The loop ends only because destroy() takes the child out of the group.
    while (!group->children().empty())
        group->children().front()->destroy();
    // Undoes the hiding by StopAllVipGroup, or figures made later would stay invisible in the
    // group.
    group->setActive(true);
    for (s_VipData& resident : myAllVipList)
        resident.is_Create = false;
}

void CitizenManager::VipPeopleRemoveSpeechBubble()
{
    for (const auto& figure : GetVipGroup()->getBelow<VipController>(true))
        figure->DeleteSpeechBubble();
}

// --- What the server has answered

// Who has been invited moves in at once, if there is room.
void CitizenManager::BuyPeopleCallBack(int64_t resident, Instant coolTime, Instant taskTime)
{
    // The new resident's id is not in the list yet, so the entry is found by the kind remembered
    // at the purchase. Setting that to -1 uses it up: a second answer for the same purchase finds
    // no entry.
    const auto entry = std::ranges::find(myAllVipList, std::exchange(buy_vipIndex, -1), &s_VipData::vip_index);
    if (entry == myAllVipList.end())
        return;
    const bool isGuest = IsSeasonGuest(*entry);
    entry->vip_guid = resident;
    entry->vip_grade = 1;
    entry->askCoolTime = coolTime;
    entry->mtrlMakeTime = taskTime;
    entry->is_Create = false;
    entry->vip_inven_type = InInventory;
    entry->ui_ok = !isGuest;
    ShowInPopup(*entry);
    if (isGuest)
    {
        SeasonEventManager::Instance()->CurrentEventStep = 1;
        // A season guest leaves here and so counts for no quest and takes none of the room for
        // residents.
        return SeasonEventManager::Instance()->CreateSeasonEventFieldChar(resident);
    }
    QuestManager::Instance()->QuestStateChange(eMissionKind::FIELD_CHARACTER_BUY, entry->vip_index, 1);
    const int level = UserDataManager::Instance()->UserLevel();
    // With room for 5, a fifth resident still goes to the field (4 < 5), while a sixth stays in
    // the inventory (5 < 5 fails). The figure comes later, when UpdatePeopleCallBack hears that
    // the place was accepted.
    const bool hasRoom = GetPlacedFieldCitizenCount() < LevelUpManager::Instance()->getMaxVipCapa(level);
    if (!hasRoom)
        TellThatTownIsFull();
    DBSend_UpdatePeople(resident, hasRoom ? OnField : InInventory);
}

void CitizenManager::UpgradePeopleCallBack(int64_t resident, int grade, int eventKind)
{
    s_VipData* entry = FindResident(resident);
    if (!entry || grade > s_VipInfoData::grades)
        return;
    entry->vip_grade = grade;
    // Thanks are counted from zero again for each grade.
    entry->vip_get_count = 0;
    if (eventKind == entry->vip_index && IsSeasonGuest(*entry))
        SeasonEventManager::Instance()->ReachStep(grade);
    else
        ShowInPopup(*entry);
    FieldUnitManager::Instance()->BuildShopNewMarkCheck();
}

void CitizenManager::UpdatePeopleCallBack(int64_t resident, int place, bool eventEnds)
{
    const auto shop = FindOpenScreen<UIBuilding>();
    s_VipData* entry = FindResident(resident);
    const bool isGuest = entry && IsSeasonGuest(*entry);
    if (entry)
        entry->vip_inven_type = place;
    if (place == OnField)
    {
        // Runs even for an unknown resident, but then without moving the camera. A season guest
        // doesn't get the focus either.
        MakeVip(entry && !isGuest);
        if (shop && !isGuest)
            shop->BuildingExit();
        if (!isGuest)
            TutorialManager::Instance()->TutorialNextStep("PopupOk"_lesson);
    }
    if (place != Resting)
        return;
    // Figure and flag go together: with is_Create left true, the resident would keep counting as
    // placed and could not be made again.
    RemoveFigure(resident);
    if (entry)
        entry->is_Create = false;
    if (eventEnds)
        SeasonEventManager::Instance()->WaitDestroyEventFieldChar = false;
    else if (shop)
        shop->UpdateVisitors();
    FieldUnitManager::Instance()->BuildShopNewMarkCheck();
}

void CitizenManager::UpdateMtrlPeopleReward(int64_t resident, bool isExpired, Instant coolTime)
{
    s_VipData* entry = FindResident(resident);
    if (!entry)
        return;
    // Copied because ClearVipAskData empties the entry's request, while SettleRequest still needs
    // its material and amounts.
    const s_VipAskData request = entry->vipAskData;
    ClearVipAskData(resident);
    // Adds 1 for a fulfilled request and 0 for an expired one, which also takes no material and
    // brings no rewards.
    entry->vip_get_count += !isExpired;
    entry->askCoolTime = coolTime;
    const auto rewards = isExpired ? std::vector<s_RewardItemData>() : SettleRequest(*entry, request);
    if (const auto figure = FigureOf(resident)) // may have gone to rest meanwhile
        isExpired ? figure->CallbackExpired() : figure->CallbackAskReward(rewards);
    SeasonEventManager::Instance()->UpdateSeasonEventStep(*entry);
}

void CitizenManager::UpdatePeopleTimeTask(int64_t resident, Instant next)
{
    s_VipData* entry = FindResident(resident);
    if (!entry)
        return;
    entry->mtrlMakeTime = next;
    const s_VipGradeData& grade = entry->Grade();
    const s_RewardItemData made{
        .reward_kind = e_RewardType::Mater, .reward_value = grade.reward_value, .reward_amount = grade.reward_amount};
    // The goods are booked whether or not the resident has a figure; the figure only shows them.
    AddInvenItem(made);
    if (const auto figure = FigureOf(resident))
        figure->CallbackTaskTime(made);
}

} // namespace quillhaven
