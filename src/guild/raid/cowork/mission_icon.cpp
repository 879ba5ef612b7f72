#include "guild/raid/cowork/mission_icon.h"

#include "core/game_res_manager.h"
#include "guild/guild_tables.h"

namespace quillhaven
{

void ShowMissionIcon(const s_CoworkMissionInfoData& task, const Ref<Sprite>& sprite, const Ref<TextureView>& texture)
{
    const auto pictures = GameResManager::Instance();
    const std::string& icon = task.cm_Icon;
    const bool isGood = icon.starts_with('m');
    const bool isBuilding = icon.starts_with('E') || icon.starts_with('N') || icon.starts_with('U');
    texture->object().setActive(isGood || isBuilding);
    sprite->object().setActive(!isGood && !isBuilding && !icon.empty());
    if (isGood || isBuilding)
        texture->texture =
            pictures->LoadTextureResAssetBundle(isGood ? e_ResourceType::ICON_ITEM : e_ResourceType::ICON_BUILD, icon);
    else
        pictures->QuestIconSprite(sprite, icon);
}

} // namespace quillhaven
