// What hangs over a workshop that somebody looks after: first what has befallen it, then the picture of who has helped.
// At home such pictures also hang over monsters of the night and over gifts.
#pragma once

#include "engine/canvas.h"
#include "engine/classes.h"
#include "engine/field/hit_box.h"
#include "social/friends/friend_care.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class FriendCareScript : public Component
{
public:
    // In a friend's town
    void ShowCare(const s_FriendCareTypeData&);
    bool WaitsForCare() const { return CareCollider->enabled(); }
    void StartCareGuage(); // the player has come to help
    void CreateCarePhoto();

    // At home
    void CreateMyCarePhoto(const s_HomeCareFriend&);
    void CreateHomeReward(); // the picture is touched
    const s_HomeCareFriend& Helper() const { return cur_HomeCareFriend; }

    static void describe(Class<FriendCareScript>);

private:
    void CreateCareEffect(const std::string& name);
    void StopCareEffect();
    Sequence Care();
    Sequence TakeHomeReward();
    void ShowPhoto(const TexturePtr&);

    Ref<HitBox> CareCollider;
    Ref<Object> cur_PlayCareEffect, cur_CarePhoto;
    s_FriendCareTypeData cur_FcareTypeData;
    s_HomeCareFriend cur_HomeCareFriend;
    bool isTouched = false; // the server opens it
};

// New ones; none while there is no layout.
Ref<FriendCareScript> AddFriendCare(const Ref<Object>& parent, vec3 place);
Ref<FriendCareScript> PlaceFriendCare(const FieldUnitPtr& workshop); // in place of its former one

} // namespace quillhaven
