// How far the tutorial has come.
#include <algorithm>

#include "server/modes.h"
#include "server/quests/lessons.h"

namespace quillhaven
{

namespace
{

Reply tutorial(const Request& request)
{
    // A copy, so that the taps appended for the reply don't end up in the stored state.
    Json data = request.player.tutorial;
    data.push_back(request.player.part<Lessons>().tapped);
    return {.data = std::move(data)};
}

// What is over isn't taught again.
Reply saveTutorial(const Request& request)
{
    constexpr int over = 2;
    auto& state = request.player.tutorial;
    // A negative field becomes a huge size_t and fails the same comparison as one past the end, so
    // only fields that exist are written.
    for (const Answer& pair : request.data[1])
        if (const size_t field = size_t(pair[0].AsInt()); field < state.size())
            state[field] = Number(pair[1]);
    // Runs after all pairs are stored, so their order in the request doesn't matter. Pending
    // entries equal to state[1] become 0 and keep their place.
    if (state[0] == over)
        std::ranges::replace(request.player.part<Lessons>().pending, state[1], 0);
    return {};
}

Reply firstTap(const Request& request)
{
    request.player.part<Lessons>().tapped.emplace_back(request.data[1].AsText(), Number(request.data[2]));
    return {};
}

} // namespace

const Modes tutorialModes{
    {"gettutorial", tutorial},
    {"settutorial", saveTutorial},
    {"qhstate", firstTap},
};

} // namespace quillhaven
