// Packages that are offered for a while: a page for those that are sold together. The arrows lead to the other pages,
// and to the time sale.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shops/package_offers.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;
class PeriodPackageItem;

class UIPanelPeriodPackage : public HVUIPanelInterface
{
public:
    void StartPeriodPackage(const PackageOffer&, bool isStartPopup); // true: it opens by itself
    void ExitPanel();                                                // the server hears that the player has seen it
    void ExitBtnClick() override;
    void SystemCloseCall() override { ExitPanel(); }

    static void describe(Class<UIPanelPeriodPackage>);

private:
    void ShowRows();
    void ShowModels();
    Ref<Object> ShowModel(const Ref<Object>& stand, int number);
    Ref<Object> ShowCostumes(const Ref<Object>& stand, int sex);
    void LeftArrowBtnClick();
    void RightArrowBtnClick();
    void Turn(int way);
    void TimeOut();

    PackageOffer currentPeriodList;
    bool isStartPopup = false;
    int showIndex = 0; // among the pages
    Ref<Label> titleLabel;
    Ref<Countdown> timeLabel;
    Ref<TextureView> bgTexture;
    Ref<Object> arrows, modelGroup;
    std::vector<Ref<PeriodPackageItem>> itemArr;
};

} // namespace quillhaven
