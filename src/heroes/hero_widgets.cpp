#include "heroes/hero_widgets.h"

#include "core/game_res_manager.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "town/people/char_ani_controller.h"
#include "town/people/character_script.h"
#include "town/people/citizen_tables.h"
#include "ui/widgets/hv_model_render_queue.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

TexturePtr HeroPortrait(int kind)
{
    return GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, GetCharacterThumb(kind));
}

Ref<Object> ShowFigure(const Ref<Object>& frame, const LayoutPtr& layout)
{
    constexpr vec3 leans{-35, 0, 0}; // towards the player, who sees people from above as in the town
    frame->destroyChildren();
    frame->setAngles(leans);
    const auto figure = instantiate(layout, frame);
    if (!figure)
        return {};
    ChangeLayersRecursively(*figure, "UI");
    if (const auto look = figure->get<CharacterScript>())
        look->EnableShadow(false);
    figure->add<HVModelRenderQueue>().SetUiModelRenderQueue(frame);
    return figure;
}

Ref<Object> ShowHeroFigure(const Ref<Object>& frame, int kind)
{
    const auto figure = ShowFigure(frame, GetCharacterPrefabByCharIndex(kind));
    if (figure)
        figure->setAngles({0, 180, 0}); // looks at the player
    return figure;
}

Ref<Object> ShowArmedHero(const Ref<Object>& frame, int kind)
{
    const auto figure = ShowHeroFigure(frame, kind);
    if (const auto hands = figure ? figure->get<CharacterScript>() : nullptr)
        hands->EnableWeapon(true);
    return figure;
}

void PoseAtWork(Object& figure, const s_UiNpc& pose)
{
    ControllerOf(figure).CitizenFieldAniStart("None", pose.ani);
    figure.get<CharacterScript>()->ChangeWeapon(pose.weapon, pose.weapon_right);
}

void ShowHeroAtWork(const Ref<Object>& frame, int kind, int building, int interaction)
{
    const s_UiNpc& pose = UiNpcDataByInteractionKind(building, interaction, 0);
    const auto figure = ShowHeroFigure(frame, kind);
    if (figure && pose.index > 0)
        PoseAtWork(*figure, pose);
}

void ShowStars(const Object& row, int grade, int distance, bool isEmpty)
{
    GradeMarkReposition(row, grade, distance, 0);
    for (const auto& star : row.children())
        star->get<Sprite>()->spriteName = isEmpty ? "inn_star_empty" : "inn_star";
}

void ShowSkills(const std::vector<Ref<HeroSkillItem>>& rows, const std::vector<int>& skills, int heroGrade)
{
    for (size_t i = 0; i < rows.size(); ++i)
    {
        const s_SkillData* skill = i < skills.size() ? skillAllData.search(skills[i]) : nullptr;
        rows[i]->object().setActive(skill);
        skill ? rows[i]->SetSkill(*skill, heroGrade) : rows[i]->ClearData();
    }
}

} // namespace quillhaven
