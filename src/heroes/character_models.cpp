#include "heroes/character_models.h"

#include "core/game_res_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"

namespace quillhaven
{

LayoutPtr GetCharacterPrefabByCharIndex(int charIndex)
{
    const auto dressed = HVCharCustomizeManager::Instance();
    if (dressed->CharCustomCheck(charIndex))
        return dressed->GetCopyCustomChar(charIndex);
    const std::string& model = charAllDataTable.find(charIndex).model;
    return model.empty() ? nullptr : GetCharacterPrefabByModelName(model);
}

LayoutPtr GetCharacterPrefabByModelName(const std::string& modelName)
{
    return GameResManager::Instance()->LoadFieldObjectRes_Sub(e_ResourceType::CHARACTER, modelName, modelName);
}

LayoutPtr GetCharacterPrefabByUserCharIndex(int userCharIndex)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(userCharIndex);
    return hero.index != 0 ? GetCharacterPrefabByCharIndex(hero.heroIndex) : nullptr;
}

std::string GetCharacterThumb(int charIndex)
{
    const std::string dressed = HVCharCustomizeManager::Instance()->PortraitOf(charIndex);
    return dressed.empty() ? charAllDataTable.find(charIndex).thumb : dressed;
}

} // namespace quillhaven
