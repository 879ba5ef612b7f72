// What the server is asked about the player's character and name.
#pragma once

#include "custom/hv_char_customize_manager.h"

namespace quillhaven
{

inline void DBSend_GetUserCustomData(int /*type*/, int /*callType*/, int64_t /*marketSeller*/)
{
    HVCharCustomizeManager::Instance()->isLoadCustomData = true;
}

inline void DBSend_SwapNickName(std::string_view /*nickname*/, bool /*paid*/)
{}

} // namespace quillhaven
