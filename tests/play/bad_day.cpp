/*
 * Lists the ways in which a request can go wrong, and plays one of them around an action.
 * listBadDays() makes the cases, and spoil() sets the fault, acts, waits for the ending and lifts
 * the fault again.
 */
#include "tests/play/bad_day.h"

#include "ui/popups/error_popup.h"

using namespace quillhaven;

std::vector<BadDay> listBadDays(std::vector<std::string> modes)
{
    if (modes.empty())
        modes = {""};
    std::vector<BadDay> days;
    // Seven days for each mode, numbered from 0 within it: two modes give 14 days, and the numbers
    // 0 to 6 twice.
    for (const std::string& mode : modes)
        days.insert(days.end(), {{mode, "refused", returnCode(403), BadDay::Popup, 0},
                                 {mode, "garbage", garbage, BadDay::Popup, 1},
                                 {mode, "unanswered", silence, BadDay::Popup, 2},
                                 {mode, "late", silence, BadDay::Late, 3},
                                 {mode, "killed", {}, BadDay::Killed, 4},
                                 {mode, "killed while it waits", silence, BadDay::Killed, 5},
                                 {mode, "never arrives", lostRequest, BadDay::Popup, 6}});
    return days;
}

namespace
{

// It has done what it was asked, but told nobody.
bool isServerKilledOn(const BadDay& day)
{
    return day.name == "server killed";
}

} // namespace

void spoil(const BadDay& day, Player& player, LocalServer& server, const std::function<void()>& act)
{
    // The day called "killed" has no fault, so its request goes out undisturbed.
    if (day.fault)
        server.faults.play(*day.fault, day.mode);
    act();
    if (isServerKilledOn(day))
    {
        server.goAway();
        player.wait(1);
        server.comeBack();
    }
    const auto isToldOf = [&] {
        player.wait(0.25);
        return IsErrorPopupOpen();
    };
    if (day.ending == BadDay::Popup)
        player.waitUntil(isToldOf, 30, "the end");
    server.faults.end();
    // The bool serves as the time to wait: 1 on a late day, otherwise 0.
    player.wait(day.ending == BadDay::Late);
}
