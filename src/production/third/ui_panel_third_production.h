// The kitchen and its like, where recipes are cooked slot by slot: who runs it.
// The cooking itself is still to come.
#pragma once

#include "buildings/ui_build_level_up_popup.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class TutorialClickFingerScript;

class UIPanelThirdProductionScript : public HVUIPanelInterface
{
public:
    FieldUnitPtr fieldUnit;
    s_ThirdProductMakeMaterialData productLeftItem; // how it makes the chosen product

    void StartUIPanelThirdProduction(const FieldUnitPtr& kitchen, bool /*greets*/);
    void OpenHeroListSelect(); // to choose who runs it
    void HeroIndexSet(int heroUserIndex);
    void HeroMainNewTagChk();        // marks that there is somebody new to choose, and that somebody is missing
    void FieldUnitUpgradeComplete(); // a recipe is learnt
    void ExitBtnClick();
    void AndroidBackBtnClick() override { ExitBtnClick(); }
    void SystemCloseCall() override { ExitBtnClick(); }

    static void describe(Class<UIPanelThirdProductionScript>);

private:
    void HeroSet();
    void SetProdManagerCallBack();

    Ref<Label> tileLabel, npcName;
    Ref<TextureView> npcImg;
    Ref<Object> TagNewHero;
    Ref<TutorialClickFingerScript> _finger;
};

} // namespace quillhaven
