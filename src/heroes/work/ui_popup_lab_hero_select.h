// A hero who may do research in a lab: who they are, and what they would bring.
#pragma once

#include "engine/ui/label.h"
#include "heroes/hero_choice_popup.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class UIPopupLabHeroSelect : public HeroChoicePopup
{
public:
    void LabHeroSelectStart(const FieldUnitPtr& lab, const s_UserHeroData&);
    void HeroSelectOk();

    static void describe(Class<UIPopupLabHeroSelect>);

private:
    FieldUnitPtr lab;

    Ref<Object> heroModelFrame, NpcRank, BuffNotSkill;
    Ref<Label> NpcName;
    std::vector<Ref<Label>> BuffGroup;
};

} // namespace quillhaven
