// One thing that a hero can do, as screens about heroes list it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_SkillData;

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

} // namespace quillhaven
