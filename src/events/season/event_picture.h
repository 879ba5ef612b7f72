// Pictures of the seasons and of offers for a while.
#pragma once

#include "core/game_res_manager.h"

namespace quillhaven
{

inline TexturePtr EventPicture(const std::string& name, const std::string& folder = "")
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, name, 0, folder);
}

} // namespace quillhaven
