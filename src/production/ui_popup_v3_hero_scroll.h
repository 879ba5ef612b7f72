// The player chooses who is to run a workshop, or to do research in a lab.
#pragma once

#include "engine/ui/label.h"
#include "town/map/field_unit.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PopupV3HeroScroll;
struct s_UserHeroData;

class UIPopupV3HeroScroll : public HVUIPanelInterface
{
public:
    void V3HeroScrollStart(const FieldUnitPtr& workshop);
    virtual void OpenHeroPop(const s_UserHeroData&) {} // an idle hero was touched
    void ExitV3HeroScroll();
    void AndroidBackBtnClick() override { ExitV3HeroScroll(); }
    void SystemCloseCall() override { ExitV3HeroScroll(); }

    static void describe(Class<UIPopupV3HeroScroll>);

protected:
    Ref<Label> heroScrollTitle;
    Ref<PopupV3HeroScroll> heroList;
};

class UIPopupLabHeroScroll : public UIPopupV3HeroScroll
{
public:
    void LabHeroScrollStart(const FieldUnitPtr& lab);
    void OpenHeroPop(const s_UserHeroData&) override;

    static void describe(Class<UIPopupLabHeroScroll>);

private:
    FieldUnitPtr lab;
};

} // namespace quillhaven
