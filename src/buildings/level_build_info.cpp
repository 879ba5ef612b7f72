/*
 * Fetches the names of the buildings for the player's level and draws an icon for each.
 * SetLevelBuildInfo always renews the list but draws only if the object is active; otherwise the
 * drawing waits for on_shown. Each drawing removes the old icons first.
 */
#include "buildings/level_build_info.h"

#include "core/game_res_manager.h"
#include "data/game_data_manager.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses levelBuildInfoClass{classOf<LevelBuildInfo>};

void LevelBuildInfo::describe(Class<LevelBuildInfo> c)
{
    c.field<&LevelBuildInfo::backImg>();
}

void LevelBuildInfo::SetLevelBuildInfo(bool asUsual)
{
    buildings =
        FieldUnitManager::Instance()->LevelUpBuildingNameList(UserDataManager::Instance()->UserLevel(), asUsual);
    if (object().active())
        ShowIcons();
}

void LevelBuildInfo::ShowIcons()
{
    constexpr int inRow = 3, width = 150, height = 110;
    const int count = int(buildings.size());
    object().destroyChildren();
    for (int i = 0; i < count; ++i)
    {
        const auto icon = addChild(object(), GameDataManager::levelBuildInfoPrefab);
        const int row = i / inRow, shown = std::min(count - row * inRow, inRow); // a shorter row stands in the middle
        // With five icons the second row holds two, so it moves right by (3 - 2) * 150 / 2 = 75,
        // and they stand at 75 and 225.
        icon->setPosition({i % inRow * width + (inRow - shown) * width / 2, -row * height, 0});
        icon->setScale(vec3(0.6f));
        icon->get<TextureView>()->texture =
            GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_BUILD, buildings[i]);
    }
    // Rows are rounded up and one more height is added as a margin: five icons make two rows and
    // 330, an empty list leaves 110.
    backImg->height = (count + inRow - 1) / inRow * height + height;
}

} // namespace quillhaven
