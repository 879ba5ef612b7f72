/*
 * Shows a round picture that follows a FriendCareScript's object and passes a touch on to it.
 */
#include "social/friends/ui_care_photo_script.h"

#include "core/state_manager.h"
#include "engine/ui/follow_target.h"
#include "ui/texture_tools.h"

namespace quillhaven
{

const LayoutClasses carePhotoClass{classOf<UICarePhotoScript>};

void UICarePhotoScript::describe(Class<UICarePhotoScript> c)
{
    c.fields<&UICarePhotoScript::cur_CareThumbnail>();
}

void UICarePhotoScript::SetCarePhoto(const Ref<FriendCareScript>& shown, const TexturePtr& picture)
{
    care = shown;
    // The script passed in must exist, as its object becomes the target.
    object().get<UIFollowTargetGapPosition>()->target = care->object();
    // Without a picture the texture is cleared, so no earlier face remains.
    cur_CareThumbnail->texture = picture ? CreateCircularTexture(*picture) : nullptr;
}

void UICarePhotoScript::PhotoClick()
{
    // In another player's town a touch does nothing.
    if (IsOwnTown() && care)
        care->CreateHomeReward();
}

} // namespace quillhaven
