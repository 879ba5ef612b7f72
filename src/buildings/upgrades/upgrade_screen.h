// What the screens share in which the player raises a building: its costs, each in a slot, packages that have what is
// missing, and the way from the press to the building, which pays and changes by itself.
#pragma once

#include "buildings/upgrades/upgrade_drag_drop_item.h"
#include "engine/ui/button.h"
#include "engine/ui/tween.h"
#include "shops/ui_time_sale.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UpgradeScreen : public GuidedScreen
{
public:
    void UpgradeCheck(); // what the player has may have changed

    // The button, or a material that was carried from its slot to the building
    virtual void UpgradeBtnClick() { UpgardeItemInsertCheck(); }
    void UpgardeItemInsertCheck();
    void PakcageLinkBtnClick();
    void ExitBtnClick() override;

    static void describe(Class<UpgradeScreen>);

protected:
    FieldUnitPtr fieldUnit = std::make_shared<FieldUnit>();
    bool upgradeBtnHide = false; // the building is being raised: the screen closes by itself

    void Open(const FieldUnitPtr&, bool zoom, float distance); // beside the building
    void ShowCosts(UITimeSale::eSaleType); // none at the highest level; NONE: without offers of the store
    void GoBack();                         // closes it, and the town is as far away as before
    void Close() override;

    virtual bool CanBeRaised() const; // the player's level is high enough
    virtual void Raise(const s_UpgradeData& next);
    virtual void LeaveForStore() { GoBack(); }

    Ref<Button> UpgradeBtn;

private:
    void OfferPackage(UITimeSale::eSaleType);
    void UpgradeItemAllBuy();
    void UIUpgrading();
    Sequence UpgradeAndClose();

    bool hasComeNear = false; // the town's camera
    Ref<Object> upgradeItemList;
    std::vector<Ref<UpgradeDragDropItem>> slots;
    Ref<ScaleTween> upgradeBtnTween; // while it can be pressed
    Ref<Object> userLVInfo, linkBtnObj, gTimeSaleTrans;
    Ref<Label> userLVInfoLabel, linkBtnLabel;

    Ref<Object> gTimeSale;    // a banner beside the screen
    int packageLinkIndex = 0; // 0: no package has what is missing
};

} // namespace quillhaven
