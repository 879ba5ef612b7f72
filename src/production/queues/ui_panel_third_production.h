// The inside of a mill, a bakery and their like: a hero runs it, and makes its products better. With each new level it
// learns a recipe. Arrows lead to the player's other ones.
#pragma once

#include "production/queues/craft_panel.h"
#include "production/queues/craft_recipe.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class FinishOffer;
class TutorialClickFingerScript;

class UIPanelThirdProductionScript : public CraftPanel
{
public:
    s_ThirdProductMakeMaterialData productLeftItem; // the recipe that it learns

    void StartUIPanelThirdProduction(const FieldUnitPtr&);
    bool OpenHeroListSelect(); // to choose who runs it
    void HeroIndexSet(int heroUserIndex);
    void HeroMainNewTagChk(); // marks that there is somebody new to choose, and that somebody is missing
    void AwaitRecipe(const PendingAnswer& agreement); // the player learns one
    void FieldUnitUpgradeComplete();                  // a recipe is learnt

    void UpgreadBtnClick(CraftRecipeRow&) override;
    void OfferToFinish(CraftSlotBox&) override;

    void on_update() override;

    static void describe(Class<UIPanelThirdProductionScript>);

private:
    const char* SlotLayout() const override { return "ThirdProductSlotPrefab"; }
    int Worker() const override;
    int GuideNumber() const override { return 102; }
    bool WaitsForServer() const override { return false; }
    bool MayBuySlot() const override { return Worker() > 0; }

    void ShowManager();
    void ShowHelp(); // the skills that better what is being made now
    void PlayHeroSetCompleteEffect();
    Sequence heroBuffLabelShow();

    void RightArrowBtnClick() { Browse(1); }
    void LeftArrowBtnClick() { Browse(-1); }
    void Browse(int step);
    void SocialToggleClick();
    void SocialToggleSet();
    void ShowSeason();
    void CloseOffer() override;
    void Finish(eCouponItem);
    void TutorialFingerAniMotionV3(int type);

    Ref<Object> npcInfoData, npcEmpty, starGroup, TagNewHero, academyRank;
    Ref<TextureView> npcImg, skin_top;
    Ref<Label> heroCaption, npcJob, npcName, noBuff, academyLabel;
    std::vector<Ref<Label>> buffs;
    Ref<Sprite> socialToggle;
    Ref<FinishOffer> CashCompleteGroup;
    Ref<TutorialClickFingerScript> _finger;
    Running Co_HeroBuffLabel;
};

} // namespace quillhaven
