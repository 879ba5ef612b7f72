/*
 * Puts things to touch into the player's own town and removes those that get built over or hidden.
 * StartTouchPlayWork starts a coroutine that waits for ComputePassTime, places a first batch
 * according to the time away, and then looks once a second whether another is due. The group
 * object is the shared record: its children are counted, and their itemIndex tells which rows are
 * out already. ResetAllTouchPlay ends the work and clears the group.
 */
#include "town/scenes/touch_play_manager.h"

#include <climits>
#include <cmath>
#include <set>

#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/session.h"
#include "data/game_data_manager.h"
#include "engine/field/cells.h"
#include "engine/random.h"
#include "engine/world.h"
#include "social/friends/social_gifts.h"
#include "town/ground/field_map_manager.h"
#include "town/scenes/field_touch_object.h"
#include "town/scenes/input_tables.h"
#include "town/units/event_units.h"

namespace quillhaven
{

// Rows grow towards negative z, hence the sign: x 3.2 and z -4.6 give column 3, row 5.
bool IsBuiltOver(vec3 place)
{
    return bool(FieldMapManager::Instance()->UnitAt(int(std::lround(place.x)), int(std::lround(-place.z))));
}

namespace
{

bool IsOutOfReach(vec3 place)
{
    // The place is the corner of a cell; half a cell along each axis leads to its middle, so the
    // corner (3, 0, -5) is looked up at (3.5, 0, -5.5).
    return IsBuiltOver(place) || IsHidden(cellUnder(place + vec3(0.5f, 0, -0.5f)));
}

bool IsFree(Cell cell)
{
    const auto map = FieldMapManager::Instance();
    return map->Get_Map_ATT_FOG_value(cell.column, cell.row) == FOG_CLEAR &&
           map->Get_Map_ATT_BASE(cell.column, cell.row) && !map->UnitAt(cell.column, cell.row) && !IsHidden(cell);
}

// In the rectangle between two corners; none where all is taken.
std::optional<vec3> FreePlace(vec3 from, vec3 to)
{
    // Both corners belong to the rectangle, and the first must have the smaller x and the larger
    // z, or the loops find nothing. From (2, 0, -3) to (4, 0, -5) they try columns 2 to 4 and rows
    // 3 to 5, nine cells. The height is that of the first corner.
    std::vector<vec3> places;
    for (int column = int(from.x); column <= int(to.x); ++column)
        for (int row = int(-from.z); row <= int(-to.z); ++row)
            if (IsFree({column, row}))
                places.push_back(cellCorner({column, row}) + vec3(0, from.y, 0));
    if (places.empty())
        return {};
    // Relies on randomInt leaving out its upper bound, as an index equal to the size would lie
    // past the end.
    return places[size_t(randomInt(0, int(places.size())))];
}

std::optional<vec3> PlaceFor(const s_TouchPlayItem& item)
{
    enum
    {
        InRectangle = 1,
        AtPoint,
    };
    const auto& places = item.position_value;
    if (item.position_type == InRectangle && places.size() > 1)
        return FreePlace(places[0], places[1]);
    if (item.position_type != AtPoint || places.empty())
        return vec3(0);
    return IsOutOfReach(places[0]) ? std::nullopt : std::optional(places[0]);
}

} // namespace

void TouchPlayManager::StartTouchPlayWork(bool visiting)
{
    // Comes before the check for a visit, so that a visit leaves no work running and a second
    // start doesn't make two.
    touchplay_coroutine.stop();
    if (visiting)
        return;
    touchplay_coroutine = start(UpdateHomeTouchPlayWork());
    SocialGiftManager::Instance()->StartSocialGiftWork(false);
}

Sequence TouchPlayManager::UpdateHomeTouchPlayWork()
{
    constexpr double pause = 1;
    const auto isReady = [this] { return isTimeKnown; };
    co_await until(isReady);
    const auto game = GameDataManager::Instance();
    const Duration away = GameTimeManager::Instance()->g_ServerTime - Complete_DateTime;
    // The time away is counted in 64 bits; it is capped before the cast, which could otherwise
    // turn a very long absence into a wrong number.
    const int atOnce = game->GetPreCreateTouchPlay(int(std::min<int64_t>(away.wholeSeconds(), INT_MAX)));
    // Creates first and counts afterwards, so one thing is tried even if atOnce is 0. With atOnce
    // 3 and an empty town, three come a second apart, and the loop ends right after the third.
    while (CreateTouchPlayObject() && CountOnMap() < atOnce)
        co_await seconds(pause);
    for (double since = Time::game;;)
    {
        co_await seconds(pause);
        MakeRoomForBuildings();
        const bool isFull = CountOnMap() >= game->max_touchItem_amount;
        const bool isDue = Time::game >= since + game->touchItem_time_term;
        if (isDue && !isFull)
            CreateTouchPlayObject();
        // While the town is full the clock keeps being set back, so a freed place is filled only
        // after a whole term, not at the next look. A due attempt that fails also waits a whole
        // term.
        if (isDue || isFull)
            since = Time::game;
    }
}

void TouchPlayManager::MakeRoomForBuildings()
{
    if (touchPlayGroup)
        for (const auto& thing : touchPlayGroup->children())
            if (IsOutOfReach(thing->position()))
                thing->destroy();
}

int TouchPlayManager::CountOnMap() const
{
    return touchPlayGroup ? int(touchPlayGroup->childCount()) : 0;
}

// Those that have room.
std::vector<const s_TouchPlayItem*> TouchPlayManager::NotOnMap() const
{
    std::set<int> there;
    if (touchPlayGroup)
        for (const auto& thing : touchPlayGroup->getBelow<FieldTouchObject>(true))
            there.insert(thing->itemIndex);
    std::vector<const s_TouchPlayItem*> items;
    // PlaceFor may pick a random place here, which is dropped: only whether there is one counts,
    // and CreateTouchPlayObject asks again for the row it has drawn.
    for (const s_TouchPlayItem& item : touchPlayTypeDB)
        if (!there.contains(item.index) && PlaceFor(item))
            items.push_back(&item);
    return items;
}

bool TouchPlayManager::CreateTouchPlayObject()
{
    const auto items = NotOnMap();
    if (items.empty())
        return false;
    const s_TouchPlayItem& item = *items[size_t(randomInt(0, int(items.size())))];
    const auto place = PlaceFor(item);
    if (!touchPlayGroup)
        touchPlayGroup = world().create("TouchPlayGroup");
    const auto made =
        place ? instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::TOUCHPLAY, item.model),
                            touchPlayGroup)
              : nullptr;
    if (!made)
        return false;
    made->setPosition(*place);
    made->child(size_t(0))->setScale({randomInt(0, 2) == 0 ? 1 : -1, 1, 1}); // it looks to either side
    made->get<FieldTouchObject>()->SetTouchObject(item);
    return true;
}

const SessionEnds touchPlayEnds{{[] { TouchPlayManager::Instance()->ResetAllTouchPlay(); }}};

void TouchPlayManager::ResetAllTouchPlay()
{
    touchplay_coroutine.stop();
    if (touchPlayGroup)
        touchPlayGroup->destroy();
    SocialGiftManager::Instance()->ResetAllSocialGift();
}

} // namespace quillhaven
