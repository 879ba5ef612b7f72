// Who the player's friends are, who may become one, and what is known of whom.
#pragma once

#include <map>
#include <set>

#include "core/singletons.h"
#include "engine/ordered_map.h"
#include "engine/time_values.h"
#include "engine/ui/sprite.h"
#include "user/records/friend_data.h"

namespace quillhaven
{

struct s_FaceBookFriendData
{
    std::string name, first_name, last_name, id;
    bool is_silhouette = false; // has no picture
    std::string url;
};

// What a player's card says.
struct s_UserInfoData
{
    int64_t friendUserId = 0;
    int friendLevel = 0;
    int64_t friendExp = 0, friendGold = 0, friendCash = 0, friendSocialPoint = 0;
    int friendFriendsCount = 0, friendFollowCount = 0, friendTopVisitCount = 0;
    int friendLikeCount = 0;
    int frinedLikeMyAction = 0; // not 0: the player has sent a heart
    std::string friendGuildName, friendGuildMark, friendNickName, friendPhotoUrl;
    std::string lsatVisit; // "yyMMddHHmmss"
    std::string friendMent;
    int friendGuildIndex = 0;
    std::set<int64_t> blockedUsers; // may not write into their guest book
};

enum class FriendState
{
    Stranger,
    Mutual,
    OneWay,  // the player asked
    Follower // they asked
};

class SocialManager : public HVSingleton<SocialManager>
{
public:
    int friendMaxCount = 0, gameFriendCount = 0;
    OrderedMap<int64_t, s_FriendData> myFriendsTable;
    std::vector<s_FriendData> myFollowFriendsList, myHelpFriendsList, nominationFriendsList;
    s_UserInfoData visitFriendData; // who was looked up last
    s_UserInfoData hostData;        // whose town is visited, or was last
    Instant RenewalFriendListServerTime;
    std::set<int64_t> visitFriendInfoTable; // whose towns were seen since the start
    int AdView_CareCount = 0;               // so many rewards for care can still be doubled by a video
    int AdView_CareLevel = 0;               // from this level
    Instant AdView_RenewalTime;

    // Lists to keep and to change
    std::vector<s_FriendData> GetMyFriendsList() const;
    std::vector<s_FriendData> GetMyFriendHelpList() const;      // something can be done in their towns
    std::vector<s_FriendData> GetHelpCallFriendsList() const;   // their boards lack something
    std::vector<s_FriendData> GetNominationFriendsList() const; // the house's own player once

    bool IsMyFriendByFriendUserID(int64_t user) const { return myFriendsTable.contains(user); }
    FriendState IsMyFriendState(int64_t user) const;
    int GetProfileIndexByFriendUserID(int64_t user) const;
    std::string GetFBPlatformIDByFriendUserID(int64_t user) const;
    std::string GetFBPlatformIDByNickName(std::string_view nickname) const;

    // The game doesn't wait for the server: the next list of friends tells what it made of this.
    void AddFriend(s_FriendData);
    void RemoveNomiationFollowFriendList(int64_t user, int tab); // of the friend list's screen, which shows it anew
    void DelFriend(int64_t user) { myFriendsTable.erase(user); }
    void SelectFriend(int64_t user);
    void FriendCareUpdate(int64_t user, int care);
    void FriendCareUpdate(int64_t user); // the player has looked after their town
    void FriendBurstUpdate(int64_t user);
    void SetFriendHelpShopList(int64_t user, std::vector<int> orders);
    void UpdateSocialPointData(const s_FriendData&);
    void UpdateFriendLikeInfo();

    void AddVisitFriendInfo(int64_t user) { visitFriendInfoTable.insert(user); }
    void ClearVisitFriendInfo() { visitFriendInfoTable.clear(); }
    void MainMenuFriendAlramCheck(); // marks the HUD's button while a friend waits for a visit

    // Friends on a social network who play, too, become friends here
    std::map<std::string, s_FaceBookFriendData> myFBFriends; // by id
    std::string GetFBFriendName(const std::string& id) const;
    void StartSetFriendInfoFromFBFriends(); // once the server has told the friends
    void SetFriendsInfoFromFBFriends();

    // Pictures: none until it has been loaded. A photo then also replaces what the widget shows.
    TexturePtr GetFBFriendThumbnail(std::string_view id) const;
    TexturePtr GetPhotoProfileThumbnail(int64_t user) const;
    void DeletePhotoProfileThumbnail(int64_t user) { cachePhotoProfileThumbnail.erase(user); }
    void LoadProfileThumbnail(int64_t user, std::string_view photo, Ref<TextureView> widget = {});
    void LoadFBThumbnail(std::string_view id, std::string_view url);

private:
    struct Photo
    {
        std::string name;
        TexturePtr picture;
    };

    Sequence ShowMainMenuAlramCoroutine();
    Sequence CoWaitSetFriendsInfoFromFBFriends();
    Sequence CoLoadProfileThumbnail(int64_t user, std::string photo, Ref<TextureView> widget);
    Sequence CoLoadFBThumbnail(std::string id, std::string url);

    std::map<int64_t, Photo> cachePhotoProfileThumbnail;
    std::map<std::string, TexturePtr, std::less<>> cacheFBFriendsThumbnail;
    Running alarm, matching, pictureLoading;
};

} // namespace quillhaven
