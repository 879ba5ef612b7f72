// Photos that players have uploaded, their pictures on the social network, and the friends whom they know from there.
#include "social/friends/social_manager.h"

#include "account/auth_manager.h"
#include "engine/http.h"
#include "net/app_client_manager.h"
#include "social/friends/friend_requests.h"

namespace quillhaven
{

namespace
{

// The photo's name is put straight behind the base address and "pics/", so both cdnUrl and
// serverUrl have to end in a slash. Build types 100 and 30 take the first, all others the second.
std::string PhotoAddress(const std::string& photo)
{
    constexpr int live = 100, inReview = 30;
    const auto client = AppClientManager::Instance();
    const bool hasContentHost = client->buildType == live || client->buildType == inReview;
    return (hasContentHost ? client->cdnUrl : client->serverUrl) + "pics/" + photo;
}

// A failed request gives null. The callers test for it and leave their cache as it was.
TexturePtr Downloaded(const WebRequest& request, const std::string& name)
{
    return request.error().empty() ? Texture::fromBytes(request.body(), name) : nullptr;
}

} // namespace

// --- Photos

TexturePtr SocialManager::GetPhotoProfileThumbnail(int64_t user) const
{
    const auto known = cachePhotoProfileThumbnail.find(user);
    return known != cachePhotoProfileThumbnail.end() ? known->second.picture : nullptr;
}

void SocialManager::LoadProfileThumbnail(int64_t user, std::string_view photo, Ref<TextureView> widget)
{
    // A name that is empty or "0" means no photo: nothing is loaded and the widget keeps what it
    // shows.
    if (user <= 0 || photo.empty() || photo == "0")
        return;
    const auto known = cachePhotoProfileThumbnail.find(user);
    // The cache is checked by name, not only by user, so a player who has changed their photo is
    // loaded again, while an unchanged one goes to the widget at once.
    if (known == cachePhotoProfileThumbnail.end() || known->second.name != photo)
        start(CoLoadProfileThumbnail(user, std::string(photo), widget));
    else if (widget)
        widget->texture = known->second.picture;
}

// Takes the name by value, because the caller's text may be gone while the download runs.
Sequence SocialManager::CoLoadProfileThumbnail(int64_t user, std::string photo, Ref<TextureView> widget)
{
    const auto request = http().get(PhotoAddress(photo));
    co_await finished(request);
    const TexturePtr picture = Downloaded(*request, photo);
    if (!picture)
        co_return;
    // Stored only on success. After a failure the old picture and name remain, so the next call
    // for the new name tries again.
    cachePhotoProfileThumbnail[user] = {photo, picture};
    // Tested again after the wait, since the widget may have been destroyed meanwhile.
    if (widget)
        widget->texture = picture;
}

// --- Pictures on the social network

TexturePtr SocialManager::GetFBFriendThumbnail(std::string_view id) const
{
    // The map compares with std::less<>, so a string_view is looked up without building a string.
    const auto known = cacheFBFriendsThumbnail.find(id);
    return known != cacheFBFriendsThumbnail.end() ? known->second : nullptr;
}

std::string SocialManager::GetFBFriendName(const std::string& id) const
{
    const auto known = myFBFriends.find(id);
    return known != myFBFriends.end() ? known->second.name : "";
}

void SocialManager::LoadFBThumbnail(std::string_view id, std::string_view url)
{
    // Single pictures share the slot pictureLoading, whereas SetFriendsInfoFromFBFriends starts
    // its downloads without one, so that they run side by side.
    restart(pictureLoading, CoLoadFBThumbnail(std::string(id), std::string(url)));
}

Sequence SocialManager::CoLoadFBThumbnail(std::string id, std::string url)
{
    const auto request = http().get(url);
    co_await finished(request);
    if (const TexturePtr picture = Downloaded(*request, id))
        cacheFBFriendsThumbnail[id] = picture;
}

// --- Friends from there

void SocialManager::StartSetFriendInfoFromFBFriends()
{
    restart(matching, CoWaitSetFriendsInfoFromFBFriends());
}

Sequence SocialManager::CoWaitSetFriendsInfoFromFBFriends()
{
    // The time is unset until the list of friends has come. Matching against an empty table before
    // that would ask to add people who are friends already.
    const auto told = [this] { return RenewalFriendListServerTime.isSet(); };
    co_await until(told);
    SetFriendsInfoFromFBFriends();
}

// Whoever plays, too, becomes a friend here.
void SocialManager::SetFriendsInfoFromFBFriends()
{
    const auto account = AuthManager::Instance();
    if (!account->IsFacebookLogined())
        return;
    cacheFBFriendsThumbnail.clear();
    account->FacebookGetUserThumbnail();

    // The player's own id goes in first, which keeps them from being added as their own friend.
    // With own id a, friend b and a, b and c on the network, only c is sent.
    std::set<std::string> friendsHere{account->FacebookUID()};
    for (const auto& [user, one] : myFriendsTable)
        friendsHere.insert(one.socialPlatformID);
    std::vector<std::string> others;
    for (const auto& [id, person] : myFBFriends)
    {
        // Somebody without a picture is skipped for the download only and can still become a
        // friend below.
        if (!person.is_silhouette && id != account->FacebookUID())
            start(CoLoadFBThumbnail(id, person.url));
        if (!friendsHere.contains(id))
            others.push_back(id);
    }
    if (!others.empty())
        DBSend_AddFriendFromSocialPlatform(others);
}

} // namespace quillhaven
