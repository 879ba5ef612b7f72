// How a player looks to others: an icon, the picture of the linked social account, or a photo of their own.
#pragma once

#include "engine/canvas.h"
#include "engine/ref.h"
#include "social/friends/friend_tables.h"

namespace engine
{
class TextureView;
}

namespace quillhaven
{

inline constexpr int ofSocialAccount = 0, ofOwnPhoto = 20; // profile indexes without an icon

s_ProfileIcon GetProfileInfo(int index);
std::vector<s_ProfileIcon> GetProfileIconList();
bool CheckNewProfileIcon(int userLevel); // this level brings one

// The player's photo once it is there. Until then a face for everybody, which the photo of this name then replaces in
// the widget.
TexturePtr GetProfileTexture(int64_t user, Ref<TextureView> photo, const std::string& photoName);
TexturePtr GetProfileTexture(int index, int64_t user);
TexturePtr FaceOf(int64_t user); // friend or not

} // namespace quillhaven
