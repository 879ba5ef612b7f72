// Missions against the clock.
#pragma once

#include "core/game.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_TimeAttackSeasonData
{
    int _index = 0; // 0: there is no season
    Instant _startTime, _endTime;
    Duration _start_timespan, _end_timespan; // left until then
    int _firstOpen = 0;                      // 1: the player has not seen this season yet
    Instant _personalTime;                   // until then the player has missions
    Instant _delayTime;                      // until then there is no other one
    Duration _personal_timespan, _delay_timespan;
    int _currentMissionCount = 0;
    int _mtrl = 0;

    void Init() { *this = {}; }
};

struct s_TimeAttackMissionInfo
{
    int _kind = 0, _value = 0, _amount = 0;
};

struct s_TimeAttackMissionData
{
    int _slotNum = 0;
    s_TimeAttackMissionInfo _missionInfo;
    int _missionTime = 0;
    int _rewardAmount = 0, _missionAmount = 0;
    int _successMission = 0;

    void init() { *this = {}; }
};

struct s_TimeAttackMissionServer
{
    int _type = 0;
    int _amount = 1;

    void init() { *this = {}; }
};

} // namespace quillhaven
