// The player chooses who is to run a workshop, or to do research in a lab.
#pragma once

#include "engine/ui/label.h"
#include "town/units/field_unit.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class PopupV3HeroScroll;
class V3HeroItem;
struct s_UserHeroData;

class UIPopupV3HeroScroll : public GuidedScreen
{
public:
    void V3HeroScrollStart(const FieldUnitPtr& workshop);
    void OpenHeroPop(V3HeroItem&); // was touched

    static void describe(Class<UIPopupV3HeroScroll>);

protected:
    virtual void ShowHero(const s_UserHeroData&); // an idle one, in full
    virtual bool ClicksWhenBusy() const { return true; }
    void InnBtnClick(); // nobody knows the work

    FieldUnitPtr building;
    Ref<Label> heroScrollTitle;
    Ref<PopupV3HeroScroll> heroList;

private:
    void Close() override;
};

class UIPopupLabHeroScroll : public UIPopupV3HeroScroll
{
public:
    void LabHeroScrollStart(const FieldUnitPtr& lab);

    static void describe(Class<UIPopupLabHeroScroll>);

private:
    void ShowHero(const s_UserHeroData&) override;
    bool ClicksWhenBusy() const override { return false; }
};

} // namespace quillhaven
