// Who runs a workshop, beside the hero who could take over, and what each does for it.
#pragma once

#include "engine/ui/label.h"
#include "heroes/hero_choice_popup.h"
#include "heroes/work/work_skills.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

// One of the two
class WorkshopHero : public Component
{
public:
    void Show(const s_UserHeroData&, int workshop, SkillWords);

    static void describe(Class<WorkshopHero>);

private:
    Ref<Object> NpcFrame, NpcRank, BuffNotLabel, TagEventHero;
    Ref<Label> NpcName;
    std::vector<Ref<Label>> BuffSkillGroup;
};

class UIPopupV3HeroSelect : public HeroChoicePopup
{
public:
    void V3HeroSelectStart(const FieldUnit& workshop, const s_UserHeroData&);
    void V3HeroSelectOk();

    static void describe(Class<UIPopupV3HeroSelect>);

private:
    Ref<WorkshopHero> beforeNpc, afterNpc;
    Ref<Object> arrow;
};

} // namespace quillhaven
