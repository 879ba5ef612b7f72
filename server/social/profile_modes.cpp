/*
 * Keeps the photo and the short text of a player's card, and finds a photo by its file name.
 * saveProfile sorts what comes in: a text, a new photo, or "0" to take the photo away. savePhoto
 * raises a count that becomes part of the name, and photoFile accepts only the name that
 * photoNameOf gives at that moment, so an outdated name finds nothing.
 */
#include <charconv>

#include "engine/cipher.h"
#include "server/modes.h"
#include "server/sign_in.h"
#include "server/social/profiles.h"
#include "server/social/written.h"
#include "server/wardrobe.h"

namespace quillhaven
{

namespace
{

constexpr int ofOwnPhoto = 20; // a profile picture

bool isPhoto(std::string_view base64)
{
    constexpr size_t largest = 300'000;
    // The length is checked before the decoding, so that an oversized text is not decoded at all.
    // 300,000 characters hold about 225,000 bytes. The three bytes below are those that a JPEG
    // begins with.
    const auto bytes = base64.size() <= largest ? fromBase64(base64) : std::nullopt;
    return bytes && bytes->starts_with("\xff\xd8\xff");
}

Reply savePhoto(Account& player, std::string photo)
{
    if (!isPhoto(photo))
        return refused();
    Profile& profile = player.part<Profile>();
    profile.photo = std::move(photo);
    ++profile.photos;
    player.profilePicture = ofOwnPhoto;
    player.hasChosenPicture = true;
    return {.data = {photoNameOf(player)}};
}

Reply removePhoto(Account& player)
{
    player.part<Profile>().photo.clear();
    // The picture becomes the number of the sex, with 0 raised to 1. The count of photos stays, so
    // that the next photo still gets a new name.
    player.profilePicture = std::max(player.part<Wardrobe>().sex, 1);
    return {};
}

Reply saveIntro(Account& player, std::string intro)
{
    // Room for 30 characters of up to four bytes each in UTF-8.
    constexpr size_t longest = 30 * 4; // bytes
    if (intro.size() > longest)
        return refused();
    player.part<Profile>().intro = std::move(intro);
    return {};
}

Reply saveProfile(const Request& request)
{
    const std::string told = request.data[1].AsText();
    if (Number(request.data[2]) == 2)
        return saveIntro(request.player, readable(told));
    return told == "0" ? removePhoto(request.player) : savePhoto(request.player, told);
}

Json tellPhoto(Account& player, const Folder&)
{
    return photoNameOf(player);
}

} // namespace

std::string photoNameOf(Account& player)
{
    const Profile& profile = player.part<Profile>();
    return profile.photo.empty() ? "0" : std::to_string(player.guid) + "_" + std::to_string(profile.photos) + ".jpg";
}

std::optional<std::string> photoFile(Accounts& accounts, std::string_view name)
{
    int64_t guid = 0;
    // Reading stops at the underscore: "1042_3.jpg" gives 1042. Where no number can be read, guid
    // stays 0.
    std::from_chars(name.data(), name.data() + name.size(), guid);
    Account* player = accounts.byGuid(guid);
    return player && photoNameOf(*player) == name ? fromBase64(player->part<Profile>().photo) : std::nullopt;
}

const Modes profileModes{{"saveuserphoto", saveProfile}};
const ToldAtSignIn photoTold{{33, tellPhoto}};

} // namespace quillhaven
