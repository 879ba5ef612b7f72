// The player's own character and its clothes.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "custom/costumes.h"
#include "data/reward_item.h"
#include "engine/layout.h"

namespace quillhaven
{

struct s_FieldAniData;

class HVCharCustomizeManager : public HVSingleton<HVCharCustomizeManager>
{
public:
    bool userData = true; // the player has made one
    bool isLoadCustomData = false;

    s_UserCharCustomData userCharCustomData; // what they wear

    bool CharCustomCheck(int /*charIndex*/) const { return false; } // a character of this number has been dressed
    LayoutPtr GetCopyCustomChar(int /*charIndex*/) const { return {}; }

    void CustomCharAllDelete() {}

    std::vector<s_RewardItemData> GetCustomReward() { return {}; } // what it has earned; asks the server for it

    // In the little scenes of the town
    bool FieldCharPartsChange(int /*charIndex*/) { return false; } // since the last time
    bool CustomCharFieldAniWeaponCheck(const Ref<Object>& /*character*/, const s_FieldAniData&) { return true; }
    void CustomCharDefultFieldAni(const Ref<Object>& /*character*/, const s_FieldAniData&) {}
    void FieldAni_AddChar(const Ref<Object>& /*character*/, const s_FieldAniData&) {}
};

} // namespace quillhaven
