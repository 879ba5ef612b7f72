// Trouble in the towns: by day something befalls workshops, and at night monsters come. Others help, and leave a trace
// that the owner finds at home. Neighbours whom the player has helped come to help another day.
#pragma once

#include "server/modes.h"

namespace quillhaven
{

struct Trouble
{
    enum State
    {
        None,
        Waits, // for the player
        IsOver // they have helped
    };
    int kind = 0; // its row in friend_care.json, or in NightActionData.json
    State state = None;
};

// What has befallen somebody's town, as the player was told of it, and how far they have come there.
struct CareVisit
{
    std::string day;                     // when it ends
    int care = 0, struck = 0, cared = 0; // workshops
    bool isDoubled = false;              // the reward, by a video
    int night = 0, monsters = 0, drivenOff = 0;
    bool hasPlayed = false;

    Trouble byDay() const;
    Trouble atNight() const;

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(CareVisit, day, care, struck, cared, isDoubled, night, monsters,
                                                drivenOff, hasPlayed)
};

struct Trace
{
    int64_t from = 0;
    bool atNight = false;

    bool operator==(const Trace&) const = default;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Trace, from, atNight)
};

struct Care
{
    static constexpr auto part = "care";
    static constexpr int videosLevel = 3; // from which a video doubles the reward

    std::map<int64_t, CareVisit> visits; // by host
    int64_t host = 0;                    // in whose town the player is; 0: at home
    std::vector<Trace> traces;           // of others, in the player's town
    std::vector<int64_t> helpers;        // whom the player has yet to thank
    std::map<int64_t, std::string> owed; // neighbours whom the player has helped, and the day
    std::string day;                     // until which neighbours have come
    std::string videosDay;
    int videos = 0; // watched on that day

    void leaveTrace(const Trace&);
    int videosLeft();

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Care, visits, host, traces, helpers, owed, day, videosDay, videos)
};

// Tells the player what goes on there. While they are in that town, nothing new happens.
const CareVisit& lookAfter(const Request&, Account& host);

} // namespace quillhaven
