// Friends look after one another's towns.
// The feature itself is still to come.
#pragma once

#include <string>

#include "core/singletons.h"

namespace quillhaven
{

class FriendCareManager : public NamedManager<FriendCareManager>
{
public:
    static constexpr const char* objectName = "FriendCareManager";

    bool load_CareInfo = false;

    void Init_CareData() {}
    void Init_FriendCare() {}
    void StartFriendCareWork(bool /*friendTown*/) {}
    void UserInfoUpdateCheck() {}
    void ClearCorutine() {}
    void Touch_Care_Unit(const std::string& /*unitGuid*/, int /*unitIndex*/) {} // the player helps there
};

} // namespace quillhaven
