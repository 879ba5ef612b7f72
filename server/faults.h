// What can go wrong between the game and its servers, for tests that see how the game takes it:
//
//     server.faults.play(wrongSessionKey, "uinfo", 1); // the next answer
//     server.faults.play(serverError);                 // every answer, until end()
#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/json.h"

namespace quillhaven
{

struct Fault
{
    enum Body
    {
        Whole,
        Half, // then the connection breaks
        Garbage,
        HtmlPage,
        Silence, // nothing comes until the faults end
    };

    Body body = Whole;
    int status = 200;
    Json members = Json::object(); // these take the place of the answer's own
    bool isRequestLost = false;    // the server never hears of it
};

inline const Fault serverError{.status = 500}, noSuchFile{.status = 404};
inline const Fault signInPage{Fault::HtmlPage}, errorPage{Fault::HtmlPage, 502}; // of something between game and server
inline const Fault halfBody{Fault::Half}, garbage{Fault::Garbage}, silence{Fault::Silence};
inline const Fault lostRequest{.body = Fault::Silence, .isRequestLost = true};

// Of modes
inline const Fault wrongSessionKey{.members = {{"retcd", 6}}};
inline const Fault unknownMode{.members = {{"mode", "dance"}}};
inline Fault returnCode(int64_t code)
{
    return {.members = {{"retcd", code}}};
}

// Of "gameinfo_1.json"
inline const Fault maintenance{.members = {{"serverType", "2"}}};
inline const Fault forcedUpdate{.members = {{"clientVer", "999.0.0"}}};

class Faults
{
public:
    // A target is a mode, or a file as its name alone; an empty one is every answer.
    static constexpr int always = -1;
    void play(Fault, std::string target = {}, int times = always);
    void end();

    // For the server
    bool loses(std::string_view target);
    Fault take(std::string_view target); // keeps it waiting while there is to be silence

    static int silences() { return silences_; } // how many answers are kept back now, by all servers here

private:
    struct Play
    {
        Fault fault;
        std::string target;
        int times;
    };

    std::vector<Play>::iterator find(std::string_view target);

    static inline std::atomic<int> silences_ = 0;

    std::mutex mutex_;
    std::condition_variable ended_;
    int ends_ = 0, silenced_ = 0;
    std::vector<Play> plays_;
};

} // namespace quillhaven
