// Who lives in the town or visits it.
// The feature itself is still to come.
#pragma once

#include <set>

#include "core/singletons.h"

namespace quillhaven
{

struct s_VipData
{
    int64_t vip_guid = 0; // 0: has not been won yet
    int vip_index = 0;    // 0: nobody
    int vip_grade = 0, vip_get_count = 0;
    int vip_inven_type = 0; // 1 and 2: could move in
    bool is_Create = false; // lives in the town
    bool newState = false;

    bool CanBePromoted() const;
};

// What the player can do in the building shop about visitors.
struct VisitorMarks
{
    bool isNew = false, canRise = false, canMoveIn = false;
};
VisitorMarks MarksOfVisitors(int castleLevel);

class CitizenManager : public NamedManager<CitizenManager>
{
public:
    static constexpr const char* objectName = "CitizenManager";

    bool load_myVipList = false;
    bool create_FirstCitizenSetting = false;

    std::vector<s_VipData> myAllVipList;
    std::set<int> newMarkList; // whom the player has already seen in the building shop
    std::vector<s_VipData> GetFieldCitizenListOnBuildingShop() const;
    int GetPlacedFieldCitizenCount() const { return 0; }
    s_VipData GetVipDataByIndex(int /*visitor*/) const { return {}; }

    void InstanceCitizenObjects() { create_FirstCitizenSetting = true; }
    void SetVisibleMyNpc(bool) {}
    void MakeVip(bool /*focus*/) {}
    void MakeFieldUserChar() {} // the friend whose town this is
    void StopAllVipGroup() {}
    void DeleteAllVipGroup() {}
};

} // namespace quillhaven
