// What the server is asked about the account, and about the platforms on which its player signs in.
#pragma once

#include "account/auth_manager.h"
#include "core/game.h"
#include "engine/answer.h"
#include "net/pending_answer.h"

namespace quillhaven
{

// The account of this device
void DBSend_Get_Newsid(); // the key of an account that is still to be made
void DBCallBack_Get_Newsid(const Answer&);
void DBSend_Get_Account_HV(); // makes it
void DBCallBack_Get_Account_HV(const Answer&);
void DBSend_DeleteAccount();
void DBCallBack_DeleteAccount(const Answer&);
// False when it can't be saved: then the device keeps the one that it has.
bool ChangeAccountOfDevice(const std::string& socialId);

// Platforms
void DBSend_SocialAccountConnect(e_SocialPlatformType, const std::string& id, e_SocialConnectType);
void DBCallBack_SocialAccountConnect(const Answer&);
void DBSend_CrashSocialAccount(const std::string& socialId, int kind); // what the other account has
void DBCallBack_CrashSocialAccount(const Answer&);

// The reward for linking Facebook
enum FacebookInterwork
{
    AskForOffer,
    RefuseOffer, // for good
    ClaimReward,
    GrantReward,
    OpenOffer,
};
PendingAnswer DBSend_FacebookInterwork(FacebookInterwork, const std::string& facebookId = "");
void DBCallBack_FacebookInterwork(const Answer&);
void HideFacebookShortcut(); // on the HUD

// What the server notes of the player
void DBSend_SetProfile(int picture);
void DBSend_UpdateTerms(); // who wants push messages

// For the publisher's own platform, on which no screen signs in
void DBSend_SocialAccountFreeze();
void DBSend_GetValidateQLToken(std::string_view service, std::string_view serialNumber, std::string_view token);
void DBSend_OrvaneSendPush(std::string_view service, std::string_view messageType, std::string_view serialNumber,
                           const std::vector<std::string>& receivers, std::string_view message, std::string_view meta,
                           std::string_view platformMeta, std::string_view reserveTime);
void DBSend_OrvaneAccountLink(int accountState);
void DBSend_SetOrvanePushState(int pushState);
void DBCallBack_CheckPindleLoginToken(const Answer&); // the game only hears of it

} // namespace quillhaven
