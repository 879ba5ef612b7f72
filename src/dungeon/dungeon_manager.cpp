#include "dungeon/dungeon_manager.h"

#include "heroes/hero_tables.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

bool DungeonManager::CheckDungeonRequire(const s_DungeonRequireData& required, const s_UserHeroData& hero) const
{
    return CheckDungeonRequire(required.requireKind_1, required.requireValue_1, hero) &&
           CheckDungeonRequire(required.requireKind_2, required.requireValue_2, hero);
}

bool DungeonManager::CheckDungeonRequire(e_DungeonRequire kind, int value, const s_UserHeroData& hero) const
{
    using enum e_DungeonRequire;
    const s_HeroData& data = charAllDataTable.find(hero.heroIndex);
    switch (kind)
    {
    case JOB:
        return hero.job == value;
    case GENDER:
        return data.gender == value;
    case BODY:
        return data.modelSize == value;
    case TRIBE:
        return data.tribe == value;
    case GRADE:
        return hero.grade >= value;
    case RARE:
        return hero.rare >= value;
    default:
        return true;
    }
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::DungeonManager>();
