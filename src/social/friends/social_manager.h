// Friends, their pictures and the visits to them.
// The feature itself is still to come.
#pragma once

#include <map>

#include "core/singletons.h"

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
    void LoadProfileThumbnail(int64_t /*user*/, std::string_view /*photo*/) {}
    void LoadFBThumbnail(std::string_view /*id*/, std::string_view /*url*/) {}
};

} // namespace quillhaven
