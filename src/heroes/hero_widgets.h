// How screens show heroes: their figures and portraits, the stars of their grades, and what they can do.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_SkillData;

TexturePtr HeroPortrait(int kind);

// Whoever stood in the frame gives way. Returns none where there is no figure of the kind: a portrait has to do then.
Ref<Object> ShowHeroFigure(const Ref<Object>& frame, int kind);

// As many of the row's children as the grade says, about its middle. Empty ones are still to be earned.
void ShowStars(const Object& row, int grade, int distance, bool isEmpty = false);

// One of the things that a hero can do.
class HeroSkillItem : public Component
{
public:
    int skillNum = 0; // 0: none

    void SetSkill(const s_SkillData&, int heroGrade);
    void ClearData();

    static void describe(Class<HeroSkillItem>);

private:
    Ref<Sprite> skillIcon;
    Ref<Label> skillDesc, skillEffect;
};

std::string SkillEffect(const s_SkillData&, int heroGrade);

// Rows without a skill are hidden.
void ShowSkills(const std::vector<Ref<HeroSkillItem>>& rows, const std::vector<int>& skills, int heroGrade);

} // namespace quillhaven
