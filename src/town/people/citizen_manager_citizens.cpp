/*
 * Fills the town with citizens and looks after the player's own figure. InstanceCitizenObjects
 * starts a coroutine that makes people of the first three types, one a turn, and then the
 * companions of running subscriptions. They go through MakeCitizen, which gives them looks and a
 * place and hands the rest to CitizenController. The figures under CitizenGroup show which rows
 * are taken, and vipGoalPosList which places are. A place of zero means that none was found, and
 * whoever asked falls back on a fixed one.
 */
#include <algorithm>

#include "data/game_data_manager.h"
#include "data/reward_item.h"
#include "engine/random.h"
#include "events/season/season_event_manager.h"
#include "heroes/character_models.h"
#include "rewards/reward_flights.h"
#include "shops/fixed_charge_requests.h"
#include "town/effects.h"
#include "town/ground/field_map_manager.h"
#include "town/people/citizen_controller.h"
#include "town/people/citizen_manager.h"
#include "town/scenes/town_camera.h"
#include "town/units/event_units.h"
#include "town/units/field_unit_manager.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int myself = 1003, visitor = 9000; // the player, in their own town and in a friend's

// The values are indices into actions in ChangeAniFieldUserChar, so the two have to keep the same
// order.
enum
{
    Idles,
    Greets,
    Cries,
    IsDone,
};

bool HasDoorForAll(const FieldUnit& unit)
{
    switch (unit.unit_type)
    {
    case FIELD_STORAGE:
    case FIELD_HOUSE:
    case FIELD_FACTORY_V1:
    case FIELD_FACTORY_V2:
    case FIELD_FACTORY_V3:
    case FIELD_FACTORY_V0:
    case FIELD_FACTORY_V10:
        return unit._unit_DB().ground == 1;
    default:
        return false;
    }
}

// The rows of a type whose citizens aren't in the town yet.
std::vector<const s_CitizenNpcData*> FreeRows(const Object& group, e_CitizenType type)
{
    // Worked out from the figures that are there, so a row is free again once its citizen is gone.
    std::set<int> used;
    for (const auto& citizen : group.getBelow<CitizenController>(true))
        used.insert(citizen->citizenIndex);
    std::vector<const s_CitizenNpcData*> free;
    for (const s_CitizenNpcData& row : citizenDataList)
        if (row.type == int(type) && !used.contains(row.index))
            free.push_back(&row);
    return free;
}

// Who comes with an offer stays when it is bought again.
Ref<CitizenController> KnownCitizen(e_CitizenType type, int hero)
{
    for (const auto& citizen : CitizenManager::Instance()->GetCitizenGroup()->getBelow<CitizenController>(true))
        if (citizen->CharIndex == hero && citizenDataList.find(citizen->citizenIndex).type == int(type))
            return citizen;
    return {};
}

bool Strolls(const s_CitizenNpcData& row, int hero)
{
    return hero == myself || row.type == int(e_CitizenType::CitizenType5) ||
           row.type == int(e_CitizenType::CitizenType6);
}

} // namespace

// --- Those who live here

void CitizenManager::InstanceCitizenObjects()
{
    restart(settingUp, FirstCitizenSettingCoroutine());
}

void CitizenManager::ClearCitizenObjects()
{
    // Those already made stay in the town; only the coroutine ends here.
    settingUp.stop();
    create_FirstCitizenSetting = false;
}

Sequence CitizenManager::FirstCitizenSettingCoroutine()
{
    for (const auto type : {e_CitizenType::CitizenType1, e_CitizenType::CitizenType2, e_CitizenType::CitizenType3})
        for (int i = 0; i < GetFieldNpcCount(int(type)); ++i)
        {
            // The free rows are looked up anew each turn because the last citizen has taken one.
            // When they run out, with a count of 5 and 3 rows for instance, the last two turns
            // make nobody.
            if (const auto rows = FreeRows(*GetCitizenGroup(), type); !rows.empty())
                if (const s_CitizenNpcData& row = *anyOf(rows); !row.heroList.empty())
                    MakeCitizen(row, anyOf(row.heroList));
            co_await nextFrame();
        }
    // There is no waiting in this loop, so it never holds on to the list across frames.
    for (const s_FixedChargeData& each : My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList)
        if (each.isSubscribing)
            MakeDirectCitizen(e_CitizenType::CitizenType5, each.fieldCharIdx, each.uniqueIdx, false, -1);
    create_FirstCitizenSetting = true;
}

void CitizenManager::MakeDirectCitizen(e_CitizenType type, int hero, int subscription, bool focus, int noAds)
{
    const auto rows = FreeRows(*GetCitizenGroup(), type);
    const auto fits = [hero](const s_CitizenNpcData* row) {
        return !row->heroList.empty() && row->heroList.front() == hero;
    };
    const auto row = std::ranges::find_if(rows, fits);
    // No free row means that this hero is here already or has no row at all. In the second case
    // KnownCitizen finds nobody and nothing more happens.
    const bool isHere = row == rows.end();
    const auto made = isHere ? KnownCitizen(type, hero) : MakeCitizen(**row, hero, subscription, noAds);
    if (made && isHere)
        made->StayLonger(noAds);
    if (!made || !focus)
        return;
    made->CitizenAiSetting(); // there is news for who was here before
    HVSoundManager::Instance()->StartSound(9);
    const auto events = SeasonEventManager::Instance();
    // The camera stays put for the character of a running season event; sound and effect come all
    // the same.
    if (!events->IsActiveSeasonEvent() || events->CurrentSeasonEventData.fieldCharacter != hero)
        FieldCamMoveToPosition(made->object().position(), true, 0.7f);
    PlayEffect("Eff_CompLight", made->object().worldPosition());
}

Ref<CitizenController> CitizenManager::MakeCitizen(const s_CitizenNpcData& row, int hero, int subscription, int noAds)
{
    const auto made = instantiate(GetCharacterPrefabByCharIndex(hero), GetCitizenGroup());
    if (!made)
        return {};
    vec3 place = Strolls(row, hero) ? PlaceToStroll() : vec3(0);
    if (row.move_check == 0 && IsHidden(cellUnder(place)))
        place = vec3(0); // who never walks has to be within reach
    made->setPosition(place == vec3(0) ? row.start_position : place);
    made->setAngles({0, row.spawn_rotation, 0});
    CitizenController& citizen = made->add<CitizenController>();
    citizen.CitizenDataSetting(row.index, hero, subscription, noAds);
    // myNpcObj moves on to the newest figure, which is hidden at once if first_MyNpc_Flag says so.
    if (hero == myself)
    {
        myNpcObj = made;
        SetVisibleMyNpc(first_MyNpc_Flag);
    }
    return citizen;
}

Ref<Object> CitizenManager::GetCitizenGroup()
{
    const Ref<Object> group = world().find("CitizenGroup");
    // Made when it isn't found, so callers dereference the result without asking.
    return group ? group : Ref<Object>(world().create("CitizenGroup"));
}

vec3 CitizenManager::PlaceToStroll() const
{
    const vec3 road = FieldUnitManager::Instance()->GetRandomRoad();
    // Only one piece of road is tried. If somebody is heading there, or there is none, a door has
    // to do, and that may be zero too.
    return road == vec3(0) || HaveAGoal(road) ? Find_Start_FiedUnit() : road;
}

vec3 CitizenManager::Find_Start_FiedUnit() const
{
    const auto& units = FieldUnitManager::Instance()->_fieldUnitList;
    const auto map = FieldMapManager::Instance();
    // Draws at random and may hit the same unit twice: 10 units give at most 11 draws, and a door
    // can be missed although there is one. Callers have to reckon with zero.
    for (size_t tries = 0; !units.empty() && tries <= units.size(); ++tries)
    {
        const FieldUnit& unit = *anyOf(units);
        const vec3 door = map->GetObjectDoorPosition(unit);
        if (HasDoorForAll(unit) && !HaveAGoal(door) && CFindPath::IsTile(cellUnder(door)))
            return door;
    }
    return vec3(0);
}

// What can be heard at any time, or else what the player's level has brought, if that is worth a word.
std::string CitizenManager::GetNpcMentByLevel() const
{
    const int level = UserDataManager::Instance()->UserLevel();
    std::vector<std::string> common, news;
    for (const s_CitizenMentData& each : citizenMentList)
        if (each.type == 0)
            common.push_back(each.ment);
        else if (each.level == level)
            news.push_back(each.ment);
    // With news, either list is as likely; without, it is always common. At level 12 only the
    // lines for exactly level 12 are news.
    const auto& lines = news.empty() || randomInt(0, 2) == 0 ? common : news;
    return lines.empty() ? "" : anyOf(lines);
}

// --- The player's own figure

void CitizenManager::SetVisibleMyNpc(bool shown)
{
    // Kept even when there is no figure yet; MakeCitizen applies it as soon as there is.
    first_MyNpc_Flag = shown;
    if (!myNpcObj || myNpcObj->activeSelf() == shown)
        return;
    myNpcObj->get<CitizenController>()->SetVisibleBubble(shown);
    myNpcObj->setActive(shown);
}

void CitizenManager::ReloadMyUserChar()
{
    const auto former = myNpcObj ? myNpcObj->get<CitizenController>() : nullptr;
    // Made from the same row while the former still stands, so that the old figure stays if no new
    // one can be made. MakeCitizen moves myNpcObj on, which is why former is held separately.
    const auto made = former ? MakeCitizen(citizenDataList.find(former->citizenIndex), myself) : nullptr;
    if (!made)
        return;
    made->TakeOver(*former);
    made->object().setPosition(former->object().position());
    made->object().setAngles(former->object().angles());
    former->object().destroy();
}

bool CitizenManager::SetMyNpcSkillReward(int type)
{
    if (!myNpcObj || !myNpcObj->active())
        return false;
    myNpcObj->get<CitizenController>()->SetRewardSkill(type);
    return true;
}

void CitizenManager::CollectMyNpcSkillReward()
{
    if (myNpcObj)
        myNpcObj->get<CitizenController>()->CollectSkillReward();
}

void CitizenManager::MakeFieldUserChar()
{
    constexpr vec3 beforeCastle{4.5f, 0, -38.5f};
    userNpcObj = instantiate(GetCharacterPrefabByCharIndex(visitor), GetCitizenGroup());
    if (!userNpcObj)
        return;
    const vec3 place = PlaceToStroll();
    userNpcObj->setPosition(place == vec3(0) ? beforeCastle : place);
    ChangeAniFieldUserChar(Idles);
}

void CitizenManager::ChangeAniFieldUserChar(int type)
{
    constexpr int towardsViewer = 105;
    constexpr const char* actions[] = {"Idle01", "Hello", "Cry", "Comp"};
    if (!userNpcObj)
        return;
    // Remembered as given, so that VisibleFieldUserChar can start it again. A type outside 1 to 3,
    // such as 7, plays "Idle01".
    userNpcActionType = type;
    ControllerOf(*userNpcObj)
        .CharFieldAniStart(visitor, "None", actions[type >= Greets && type <= IsDone ? type : Idles], towardsViewer,
                           type != IsDone, true);
}

void CitizenManager::VisibleFieldUserChar(bool shown)
{
    if (!userNpcObj)
        return;
    userNpcObj->setActive(shown);
    if (shown)
        ChangeAniFieldUserChar(userNpcActionType);
}

void CitizenManager::FlyRewards(const Ref<Object>& giver, const std::vector<s_RewardItemData>& rewards, double apart,
                                float lower)
{
    // The coroutine takes its arguments by value, as the caller's list may be gone before the last
    // reward flies.
    start(CoDelayCustomSkillReward(giver, rewards, apart, lower));
}

// All of them, also if the giver has dressed anew or left before the last one.
Sequence CitizenManager::CoDelayCustomSkillReward(Ref<Object> giver, std::vector<s_RewardItemData> rewards,
                                                  double apart, float lower)
{
    // The rewards fly from an object of their own at the giver's place, so the giver is needed
    // only until its position has been read.
    const Ref<Object> place = &world().create("Giver", GetCitizenGroup());
    place->layer = giver->layer;
    place->setWorldPosition(giver->worldPosition());
    for (const s_RewardItemData& each : rewards)
    {
        FlyReward(place, each);
        co_await seconds(apart);
        // With lower at 0.5 three rewards start at 0, -0.5 and -1; with the default of 0 they
        // share one spot.
        place->setPosition(place->position() - vec3(0, lower, 0));
    }
    place->destroy();
}

// --- Where people are going

bool CitizenManager::HaveAGoal(vec3 place) const
{
    constexpr float near = 2;
    // A goal 1.9 away blocks the place, one exactly 2 away doesn't.
    return std::ranges::any_of(vipGoalPosList,
                               [place](const s_VipPos& goal) { return distance(goal.vipPos, place) < near; });
}

void CitizenManager::AddGoalPos(const s_VipPos& goal)
{
    vipGoalPosList.push_back(goal);
}

void CitizenManager::SubGoalPos(int64_t owner)
{
    // One owner may have several entries, since AddGoalPos doesn't look for earlier ones; they all
    // go together.
    std::erase_if(vipGoalPosList, [owner](const s_VipPos& goal) { return goal.vipGuid == owner; });
}

} // namespace quillhaven
