// Notifications that call the player back into the town. Features tell here when their timers end. While the player is
// away, each type has one notification at most: that of its latest end.
#pragma once

#include <string>
#include <vector>

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct FieldUnit;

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
    DAY_1, // the days on which the player may come back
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

// What ends when. All this counts in the own town only: elsewhere it does nothing.

void AddLocalPushData(const s_LocalPushData&);
void RemoveLocalPushData(e_LocalPushType, const std::string& key);
void ResetLocalPushData(e_LocalPushType, const std::string& key, int seconds); // it ends that much earlier
std::string CreateLocalPushKey(e_LocalPushType, std::string_view owner, std::string_view slot);

void AddLocalPushDataForFieldUnit(const FieldUnit&, int slot); // what is made in the slot; -1: the building itself
void RemoveLocalPushDataForFieldUnit(const FieldUnit&, int slot);

void AddLocalPushDataForDungeon(int board, int slot, Instant end); // boards 1 to 4
void RemoveLocalPushDataForDungeon(int board, int slot);
void ResetLocalPushDataForDungeon(int board, int slot, int seconds);

void AddLocalPushDataForPushType(e_LocalPushType, Instant end, std::string_view slot);
void RemoveLocalPushDataForPushType(e_LocalPushType, std::string_view slot);

int GetPushMinSec(e_LocalPushType); // what ends sooner than that isn't worth a notification

// What the player wants to be called for, by groups of types.

std::vector<int> IsPushTypeAgreeList(); // the groups
bool GetPushTypeAgree(int group);
bool CheckPushTypeDisagreeAll();
std::string GetLocalPushOptionText(int group);
void SetPushTypeAgree(int group, bool agree);
void SetPushTypeAgreeAll(bool agree);

// The notifications themselves.

void InitLocalNotification(); // at the start of the game: nothing is under way

// Cancels them; with `isSend`, as when the player leaves, the device gets those of all that is under way now.
void ResetAllLocalNotification(bool isSend);

struct LocalNotificationController
{
    static void AllClearLocalNotification();
};

} // namespace quillhaven
