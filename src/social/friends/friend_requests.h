// What the server is asked about friends.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "net/pending_answer.h"

namespace quillhaven
{

struct s_FriendData;

inline constexpr int hasMovedAway = 886; // the text about somebody who has deleted their account meanwhile
inline constexpr int ForOwnMoney = 10;   // somebody is wanted: the player takes over what the server has counted

PendingAnswer DBSend_GetFriendsList();
PendingAnswer DBSend_FollowFriendsList();
PendingAnswer DBSend_GetMyHelpList();
PendingAnswer DBSend_GetFriendInfo(int64_t user, int visitUpdate, int wanted); // SocialManager::visitFriendData
PendingAnswer DBSend_GetFindFriend(std::string_view name, int first);          // from that one on
std::vector<s_FriendData> FoundPeopleIn(const Answer& rows);

// Whoever adds a friend calls Befriend. It shows them among the friends at once, and takes them back if the server
// refuses. False, with a message, when there can be no more, or when they are friends already.
bool Befriend(const s_FriendData&, int tab); // of the friend list, which shows the change; 0: none
void DBSend_DelFriend(int64_t user);
void DBSend_AddFriendFromSocialPlatform(const std::vector<std::string>& ids);

inline constexpr int64_t housePlayer = 100; // Quilla stays everybody's friend
std::string NameOfPerson(const s_FriendData&);
std::string DateOfVisit(const std::string& visit); // "260131…"

} // namespace quillhaven
