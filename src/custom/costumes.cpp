#include "custom/costumes.h"

namespace quillhaven
{

std::vector<int> s_UserCharCustomData::GetListIndex() const
{
    std::vector<int> indices;
    for (const s_CharCustomData& costume : userCustomDataIndexList)
        indices.push_back(costume.customIndex);
    return indices;
}

} // namespace quillhaven
