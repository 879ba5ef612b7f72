// Residents: people whom the player invites into the town, who ask for goods there and bring some.
#pragma once

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_VipGradeData;

enum class RequestState
{
    Expired = -1,
    None = 0,
    Open = 1,
    Asked = 10, // the server is choosing the good
};

// Where a resident is.
enum ResidentPlace
{
    NotOwned = -1,
    OnField = 0,
    InInventory = 1,
    Resting = 2,
};

struct s_VipAskData
{
    int mtrl = 0, amount = 0;
    int xp = 0, gold = 0; // paid for it
    Instant ask_time;     // until then
    RequestState state = RequestState::None;
    int ask_full_time = 0; // seconds that it is open in all
};

struct s_VipData
{
    int64_t vip_guid = 0; // 0: has not been won yet
    int vip_index = 0;    // the row of vipInfoDataList; 0: nobody
    int char_index = 0, move_type = 0;
    int vip_grade = 0, vip_get_count = 0; // requests fulfilled in this grade
    Instant askCoolTime;                  // asks for nothing before
    Instant mtrlMakeTime;                 // brings something then
    s_VipAskData vipAskData;
    bool is_Create = false; // has a figure in the town
    int vip_inven_type = NotOwned;
    bool ui_ok = false;    // stands in the building shop
    bool newState = false; // not seen there yet
    bool event_vip = false;

    const s_VipGradeData& Grade() const; // what it takes and brings; the first one of somebody who isn't owned
    bool CanBePromoted() const;
};

} // namespace quillhaven
