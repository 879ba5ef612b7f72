// Notifications that call the player back into the town when something is ready.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/services.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct FieldUnit;

// Each has one notification at most, that of its latest end.
enum e_LocalPushType
{
    PRODUCT_V1,
    PRODUCT_V2,
    PRODUCT_V3,
    DUNGEON_MINE,
    DUNGEON_GRAVEYARD,
    DUNGEON_FOREST,
    DUNGEON_FIELD,
    DELIVERY_WHALESHOP,
    BUILDING,
    NPCSHOP_RESETPRODUCT,
    NPCSHOP_DEALER,
    HEROHOTEL_RESETHERO,
    ADV_CRAFT,
    ANIMAL_FEED,
    MARKET_RESETLIST,
    MARKET_ENDSKIN,
    LAB_COMPLETE,
    LAB_REST,
    DAY_1,
    DAY_2,
    DAY_3,
    DAILY_BONUS,
    LOCALPUSHTYPEEND,
};

struct s_LocalPushData
{
    e_LocalPushType pushType{};
    std::string key;
    Instant sendPushTime; // on the server's clock
};

inline void InitLocalNotification()
{} // at the start of the game
inline void AddLocalPushDataForPushType(e_LocalPushType, Instant /*end*/, std::string_view /*text*/)
{}
inline void RemoveLocalPushDataForPushType(e_LocalPushType, std::string_view /*text*/)
{}
inline void AddLocalPushDataForFieldUnit(const FieldUnit&, int /*slot*/)
{} // in the own town, when what it makes will be done
inline void RemoveLocalPushDataForFieldUnit(const FieldUnit&, int /*slot*/)
{}
inline void AddLocalPushDataForDungeon(int /*board*/, int /*slot*/, Instant /*end*/)
{} // in the own town, when an expedition will be over
inline void RemoveLocalPushDataForDungeon(int /*board*/, int /*slot*/)
{}
inline void SetLocalPushAccessDate()
{} // reminders for the days to come
inline void SetLocalPushNotification(const s_LocalPushData&)
{}

struct LocalNotificationController
{
    static void AllClearLocalNotification() { services().notifications->cancelAll(); }
    static void SetScheduleLocalNotification() {} // hands what was registered to the phone
};

} // namespace quillhaven
