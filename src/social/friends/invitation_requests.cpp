#include "social/friends/invitation_requests.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "data/game_data_manager.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "social/friends/invitation.h"
#include "social/mail/mail_requests.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/question.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

void RefreshInviteButton()
{
    UiManager::Instance()->GetUiMainScript()->CheckShowInviteFriend();
}

void DBCallBack_FriendAddEventInfo(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    const std::string newcomersSince = data[0].AsText();
    s_InviteData& told = My<InviteInfo>().InviteData = {
        .use_code_limite_date = newcomersSince,
        .invite_count = Number(data[1]),
        .invite_reward_step = Number(data[2]),
        .use_invite_code = Number(data[4]),
        .use_invite_code_flag = user->CreateCharDate > readInstant(newcomersSince, "yyyyMMddHHmmss")};
    told.reward_list = RewardsIn(data[3]);
    auto& steps = GameDataManager::Instance()->invite_reward_steps;
    for (size_t i = 0; i < std::min(steps.size(), data[5].size()); ++i)
        steps[i] = Number(data[5][i]);
    if (My<InviteInfo>().curInviteState == InviteInfo::Asked)
        My<InviteInfo>().curInviteState = InviteInfo::Answered;
}

void DBCallBack_FriendAddCode(const Answer& answer)
{
    enum Result
    {
        Good,
        Unknown,
        UsedBefore,
        PresentWaits
    };
    constexpr int unknown = 1691, used = 1689, inMailbox = 1694;
    const auto tell = [](const std::string& message) { ShowMessage(message); };
    if (answer["data"].empty())
        return;
    switch (answer["data"][0].AsInt())
    {
    case Good:
        My<InviteInfo>().InviteData.use_invite_code = 1;
        DBSend_GetPostBoxStat(); // there lies the present
        return RefreshInviteButton();
    case Unknown:
        return tell(Text(unknown));
    case UsedBefore:
        return tell(Text(used));
    case PresentWaits:
        return tell(Text(used) + "\n\n" + Text(inMailbox));
    }
}

bool IsPresentGiven(const Answer& answer)
{
    return !answer["data"].empty() && answer["data"][0].AsInt() == 0;
}

void DBCallBack_FriendAddReward(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    int& taken = My<InviteInfo>().InviteData.invite_reward_step;
    taken = std::max(taken, Number(answer["pong"][1]) - !IsPresentGiven(answer));
    if (IsPresentGiven(answer))
        DBSend_GetPostBoxStat();
    RefreshInviteButton();
}

const ServerModes invitationModes{
    {"friendaddeventinfo", Script::Social, DBCallBack_FriendAddEventInfo},
    {"friendaddcode", Script::Social, DBCallBack_FriendAddCode},
    {"friendaddreward", Script::Social, DBCallBack_FriendAddReward},
};

} // namespace

void DBSend_FriendAddEventInfo()
{
    Send("friendaddeventinfo", {}, {.netLock = false}); // nobody waits for it
}

PendingAnswer DBSend_FriendAddCode(std::string_view code)
{
    return Send("friendaddcode", {code, AuthManager::Instance()->UUID});
}

Pending<bool> DBSend_FriendAddReward(int step)
{
    return {Send("friendaddreward", {step}, {.ping = {step}}), IsPresentGiven};
}

} // namespace quillhaven
