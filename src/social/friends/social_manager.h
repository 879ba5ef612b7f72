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

class SocialManager : public HVSingleton<SocialManager>
{
public:
    std::map<std::string, s_FaceBookFriendData> myFBFriends; // by id

    void AddVisitFriendInfo(int64_t /*user*/) {}
    void ClearVisitFriendInfo() {}
    void MainMenuFriendAlramCheck() {}
    bool IsMyFriendByFriendUserID(int64_t /*user*/) const { return false; }
    std::string GetFBPlatformIDByFriendUserID(int64_t /*user*/) const { return ""; }

    // None until it has been loaded. A photo then also replaces what the widget shows.
    TexturePtr GetFBFriendThumbnail(std::string_view /*id*/) const { return nullptr; }
    TexturePtr GetPhotoProfileThumbnail(int64_t /*user*/) const { return nullptr; }
    void LoadProfileThumbnail(int64_t /*user*/, std::string_view /*photo*/, Ref<TextureView> /*widget*/ = {}) {}
    void LoadFBThumbnail(std::string_view /*id*/, std::string_view /*url*/) {}
};

} // namespace quillhaven
