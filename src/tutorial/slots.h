// What a slot of a building does.
#pragma once

#include "production/material_tables.h"

namespace quillhaven
{

inline bool IsEmpty(const s_Material& slot)
{
    return slot.material_index == 0;
}

inline bool IsReady(const s_Material& slot)
{
    return !IsEmpty(slot) && slot.MtrlTimeSpan() == Duration();
}

inline bool IsMaking(const s_Material& slot)
{
    return !IsEmpty(slot) && slot.MtrlTimeSpan() > Duration();
}

} // namespace quillhaven
