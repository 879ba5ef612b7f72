// Friends who enter the player's code.
#include "user/user_data_manager.h"

#include "data/game_data_manager.h"
#include "engine/random.h"
#include "engine/text.h"
#include "social/friends/invitation.h"
#include "social/friends/invitation_requests.h"
#include "ui/ui_main.h"

namespace quillhaven
{

namespace
{

// The number in an invite code is the user's own and this. Two characters of chance follow it.
constexpr int64_t codeOffset = 2020;

char GetRandomChar()
{
    const int kind = randomInt(1, 100);
    if (kind < 34)
        return char('0' + randomInt(0, 10));
    return char((kind < 67 ? 'a' : 'A') + randomInt(0, 26));
}

Sequence LookUpInvitations()
{
    InviteInfo& invitations = My<InviteInfo>();
    co_await seconds(1);
    while (invitations.curInviteState > InviteInfo::Idle)
    {
        co_await seconds(1);
        if (invitations.curInviteState == InviteInfo::Answered)
        {
            invitations.isLoad_InviteInfo = true;
            invitations.curInviteState = InviteInfo::Idle;
            if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
                hud->CheckShowInviteFriend();
        }
        else if (invitations.curInviteState == InviteInfo::ToAsk)
        {
            co_await seconds(1);
            DBSend_FriendAddEventInfo();
            invitations.curInviteState = InviteInfo::Asked;
        }
    }
}

} // namespace

std::optional<int64_t> OwnerOfInviteCode(std::string_view code)
{
    const size_t first = code.find_first_not_of(' ');
    if (first == code.npos)
        return {};
    code = code.substr(first, code.find_last_not_of(' ') + 1 - first);
    const auto number = code.size() > 2 ? parseNumber<int64_t>(code.substr(0, code.size() - 2)) : std::nullopt;
    return number > codeOffset ? std::optional(*number - codeOffset) : std::nullopt;
}

void UserDataManager::ClearInviteData()
{
    My<InviteInfo>().InviteData = {};
}

std::string UserDataManager::GetInviteCode() const
{
    return std::to_string(cur_UserData.user_guid + codeOffset) + GetRandomChar() + GetRandomChar();
}

bool UserDataManager::Is_MyInviteCode(std::string_view code) const
{
    return OwnerOfInviteCode(code) == cur_UserData.user_guid;
}

bool UserDataManager::Is_OkInviteCode(std::string_view code)
{
    return OwnerOfInviteCode(code).has_value();
}

bool UserDataManager::Can_InviteReward() const
{
    const auto& steps = GameDataManager::Instance()->invite_reward_steps;
    const s_InviteData& invitations = My<InviteInfo>().InviteData;
    for (int step = std::max(invitations.invite_reward_step, 0); step < int(steps.size()); ++step)
        if (invitations.invite_count >= steps[step])
            return true;
    return false;
}

void UserDataManager::StartInviteInfo()
{
    WithSession().restart(My<InviteInfo>().Co_InviteInfoCheck, LookUpInvitations());
}

} // namespace quillhaven
