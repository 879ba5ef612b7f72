// The picture of somebody who has helped, over the place where they did. At home the player touches it to see what they
// have left.
#pragma once

#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "social/friends/friend_care_script.h"

namespace quillhaven
{

class UICarePhotoScript : public Touchable
{
public:
    void SetCarePhoto(const Ref<FriendCareScript>&, const TexturePtr&);
    void PhotoClick();
    const Ref<FriendCareScript>& Shown() const { return care; }

    void on_click() override { PhotoClick(); }

    static void describe(Class<UICarePhotoScript>);

private:
    Ref<FriendCareScript> care;
    Ref<TextureView> cur_CareThumbnail;
};

} // namespace quillhaven
