#include "heroes/popup_grade_box_script.h"

#include "heroes/user_heroes.h"
#include "ui/reward_icons.h"

namespace quillhaven
{

void GradeBoxPrefabScript::describe(Class<GradeBoxPrefabScript> c)
{
    c.field("heroTexture", &GradeBoxPrefabScript::heroTexture);
    c.field("heroGradeLabel", &GradeBoxPrefabScript::heroGradeLabel);
}

void GradeBoxPrefabScript::SetHeroIcon(int heroUserIndex)
{
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(heroUserIndex);
    IconTextureSetByRewardDate(heroTexture, {.reward_kind = e_RewardType::Character, .reward_value = hero.heroIndex});
    heroGradeLabel->text.clear();
    for (int star = 0; star < hero.grade; ++star)
        heroGradeLabel->text += "★";
}

void PopupGradeBoxScript::SetHeroIconChild(int box, int heroUserIndex)
{
    if (heroUserIndex > 0)
        object().child(size_t(box))->get<GradeBoxPrefabScript>()->SetHeroIcon(heroUserIndex);
}

} // namespace quillhaven
