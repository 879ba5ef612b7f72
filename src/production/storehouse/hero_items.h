// What heroes can be given: accessories, an entry for each, and power items, one for each kind. See inventory.h.
#pragma once

#include <vector>

#include "core/session.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct HeroItems
{
    std::vector<s_AccessoryInvenData> userAccessoryInvenList;
    std::vector<s_PowerItemInvenData> userPowerItemInvenList;
};

} // namespace quillhaven
