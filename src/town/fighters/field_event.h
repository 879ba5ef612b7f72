// Places on the map where something waits: a dungeon's door, a den of monsters, a riddle.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

enum FIELD_EVENT_TYPE
{
    EVENT_NONE,
    EVENT_DUNGEON_DOOR,
    EVENT_MON_GEN_POINT,
    EVENT_PUZZLE_GET_HERO,
    EVENT_PUZZLE_GET_ITEM,
    EVENT_PUZZLE_GET_UNLOCK,
    EVENT_STR_GEN_ITEM_PARM,
    EVENT_STR_GEN_ITEM_MINE,
};

struct FieldEventData_DB
{
    int event_index = 0;
    FIELD_EVENT_TYPE event_type = EVENT_NONE;
    int field_att_type = 0;
    std::string name, model_name;
    int init_pos_x = 0, init_pos_z = 0;
    int base_size_type = 0, object_size_type = 0;
    float object_gap_x = 0, object_gap_z = 0; // from the place to where somebody works at it
    double gen_monster_time = 0;              // seconds from one monster to the next
};

struct FieldEventData_S
{
    enum Activity
    {
        Ready,
        Run,
        Complete,
    };

    std::string guid;
    int local_guid = 0, event_index = 0;
    int hp = 0, condition = 0;
    int active_value = Ready;
};

struct FieldEvent : FieldEventData_S
{
    FieldEventData_DB _event_DB;
    int pos_x = 0, pos_z = 0;
    int cur_mob_cnt = 0;         // its monsters that live
    double next_Create_Time = 0; // of a monster, in game time
    Ref<Object> Cur_Prefab;

    Ref<Object> GetLiveMonster() const;

    void Popup_EventUnlockUI() const;
    void Popup_EventDoneUI() const;
    void PopupGetItem() const;
};

using FieldEventPtr = std::shared_ptr<FieldEvent>;

// A place as the map's file lists it.
struct FieldEventData_MAP
{
    int object_id = 0, event_index = 0;
    int pos_x = 0, pos_z = 0, angle = 0; // quarter turns
    int event_step = 0, event_sub_step = 0, event_play = 0, touch_mark = 0;
};

// What a place says and offers.
struct EventBalloon_DB
{
    enum Box
    {
        Dungeon = 1,
        Monster,
        Treasure,
    };

    int index = 0, senario = 0, type = 0;
    std::string title, subject, button;
    int mtrl1 = 0, mtrl1_value = 0, mtrl2 = 0, mtrl2_value = 0;
    std::string image;
    int link = 0, link_value = 0;
    std::string notice;
    int dial_start = 0; // the talk that it begins; below 1: none
};

// On the model of a place: which it is.
class FieldEventObject : public Component
{
public:
    int edit_in_event_index = 0, edit_in_event_level = 0; // given by whoever built the scene
    FieldEventPtr fieldEvent;

    void ChangeShader(int outline); // 0: none, 1: green, 2: red, 3: blue

    static void describe(Class<FieldEventObject>);
};

// For the log
std::string LogText(const FieldEventData_S&);
std::string LogText(const FieldEventData_DB&);
std::string LogText(const FieldEventData_MAP&);
std::string LogText(const EventBalloon_DB&);
std::string LogText(const FieldEvent&);

} // namespace quillhaven
