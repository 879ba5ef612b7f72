// Friends, their pictures and the visits to them.
// The feature itself is still to come.
#pragma once

#include <map>

#include "core/singletons.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_FaceBookFriendData
{
    std::string name, first_name, last_name, id;
    bool is_silhouette = false; // has no picture
    std::string url;
};

// A player whose town is visited.
struct s_UserInfoData
{
    int64_t friendUserId = 0;
    int friendLevel = 0;
    int64_t friendExp = 0;
    int friendLikeCount = 0;
    int frinedLikeMyAction = 0; // not 0: the player has sent a heart
    std::string friendNickName;
};

class SocialManager : public HVSingleton<SocialManager>
{
public:
    std::map<std::string, s_FaceBookFriendData> myFBFriends; // by id
    s_UserInfoData visitFriendData;
    int AdView_CareLevel = 0; // from which a video doubles what care for a friend's town brings
    int AdView_CareCount = 0; // so many of them are left
    std::string GetFBFriendName(const std::string& id) const
    {
        const auto known = myFBFriends.find(id);
        return known != myFBFriends.end() ? known->second.name : "";
    }

    void AddVisitFriendInfo(int64_t /*user*/) {}
    void ClearVisitFriendInfo() {}
    void FriendBurstUpdate(int64_t /*user*/) {} // nothing happens there at night any more
    void MainMenuFriendAlramCheck() {}
    bool IsMyFriendByFriendUserID(int64_t /*user*/) const { return false; }
    std::string GetFBPlatformIDByFriendUserID(int64_t /*user*/) const { return ""; }

    std::map<std::string, TexturePtr> cacheFriendsThumbnail; // how friends have dressed, by their ids
    TexturePtr userThumbnail;                                // how the player was dressed at first

    // None until it has been loaded. A photo then also replaces what the widget shows.
    TexturePtr GetFBFriendThumbnail(std::string_view /*id*/) const { return nullptr; }
    TexturePtr GetPhotoProfileThumbnail(int64_t /*user*/) const { return nullptr; }
    void LoadProfileThumbnail(int64_t /*user*/, std::string_view /*photo*/, Ref<TextureView> /*widget*/ = {}) {}
    void LoadFBThumbnail(std::string_view /*id*/, std::string_view /*url*/) {}
};

} // namespace quillhaven
