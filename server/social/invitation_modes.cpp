// Players who came because a friend told them of the game.
#include "server/modes.h"
#include "server/rewards.h"
#include "server/social/mailbox.h"
#include "social/friends/invitation.h"

namespace quillhaven
{

namespace
{

struct Invitations
{
    static constexpr auto part = "invitations";

    std::set<int64_t> guests; // who entered the player's code
    int taken = 0;            // rewards for them
    int letter = 0;           // with the present for a friend's code; 0: the player has entered none

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Invitations, guests, taken, letter)
};

// A reward for each step.
const std::vector<int> friendsNeeded{1, 3, 5};

const Json& rewards()
{
    using enum e_RewardType;
    static const Json all{{Gold, 0, 500}, {Cash, 0, 10}, {Cash, 0, 30}};
    return all;
}

// Who was here before that moment isn't new any more.
Instant newcomersSince()
{
    return utcNow() - 30 * 24h;
}

bool isNew(const Account& player)
{
    return readInstant(player.created, wholeTimeForm) > newcomersSince();
}

Reply tellOfInvitations(const Request& request)
{
    const auto& own = request.player.part<Invitations>();
    return {.data = {toText(newcomersSince(), wholeTimeForm), own.guests.size(), own.taken, rewards(),
                     int(own.letter > 0), friendsNeeded}};
}

Reply enterCode(const Request& request)
{
    enum Result
    {
        Good,
        Unknown,
        UsedBefore,
        PresentWaits // since then
    };
    constexpr int title = 73020, text = 73021;
    constexpr auto guest = "3"; // names the first account of a device
    Account& player = request.player;
    auto& own = player.part<Invitations>();
    if (own.letter > 0)
        return {.data = {player.part<Mailbox>().letters.contains(own.letter) ? PresentWaits : UsedBefore}};
    const auto owner = OwnerOfInviteCode(request.data[1].AsText());
    Account* host = owner ? request.accounts.byGuid(*owner) : nullptr;
    if (!host || host == &player || !isNew(player))
        return {.data = {Unknown}};
    if (request.accounts.byPlatform(guest, request.data[2].AsText()) != &player)
        return {.data = {UsedBefore}};
    host->part<Invitations>().guests.insert(player.guid);
    own.letter = player.part<Mailbox>().next;
    sendMail(
        player,
        {.title = title, .text = text, .goods = {{e_RewardType::Cash, 0, 10}}, .kind = ePostKind::FRIEND_RECOMMEND});
    return {.data = {Good}};
}

Reply rewardStep(const Request& request)
{
    constexpr int title = 73022, text = 73023;
    auto& own = request.player.part<Invitations>();
    const int step = Number(request.data[1]);
    if (step != own.taken + 1 || step > int(friendsNeeded.size()) ||
        int(own.guests.size()) < friendsNeeded[size_t(step - 1)])
        return refused();
    own.taken = step;
    sendMail(request.player, {.title = title,
                              .text = text,
                              .goods = Json::array({rewards().at(size_t(step - 1))}),
                              .kind = ePostKind::FRIEND_STEP_RECOMMEND});
    return {.data = {0}};
}

} // namespace

const Modes invitationModes{
    {"friendaddeventinfo", tellOfInvitations}, {"friendaddcode", enterCode}, {"friendaddreward", rewardStep}};

} // namespace quillhaven
