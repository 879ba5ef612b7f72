// A hero who may do research in a lab: who they are, and what they would bring.
#pragma once

#include "engine/ui/label.h"
#include "heroes/hero_skill_item.h"
#include "town/map/field_unit.h"
#include "ui/ui_panel_interface.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

class UIPopupLabHeroSelect : public HVUIPanelInterface
{
public:
    void LabHeroSelectStart(const FieldUnitPtr& lab, const s_UserHeroData&);
    void HeroSelectOk();
    void ExitLabHeroSelect();
    void AndroidBackBtnClick() override { ExitLabHeroSelect(); }
    void SystemCloseCall() override { ExitLabHeroSelect(); }

    static void describe(Class<UIPopupLabHeroSelect>);

private:
    FieldUnitPtr lab;
    s_UserHeroData userHeroData;

    Ref<Object> heroModelFrame, NpcRank, BuffNotSkill;
    Ref<Label> NpcName;
    std::vector<Ref<HeroSkillItem>> BuffGroup;
};

} // namespace quillhaven
