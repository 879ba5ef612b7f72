// The storehouse from inside: what lies there, how full it is, and what the player sells of it.
#pragma once

#include <memory>

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "engine/ui/tween.h"
#include "production/storehouse/ware_buff.h"
#include "production/storehouse/ware_items.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class WareToolTip;
struct FieldUnit;

class UIWare : public GuidedScreen
{
public:
    std::shared_ptr<FieldUnit> upgradeFieldUnit; // the building itself

    void StartWareUI();
    void GoldCashLabelSet(); // and how full it is

    // What the player sells
    void SellMtrlItem(const WareItem& cell); // asks how much
    void SellMtrlItemOk();
    void HideTooTip();

    // How it grows: for ever, and for a while
    void UIUpgradeLink();
    void ExtraStorageDesc();
    void ExtraStorageClose();

    void ExitBtnClick() override;

    void on_create() override;

    static void describe(Class<UIWare>);

private:
    void Close() override;
    Sequence Sell();
    void UpgradeCheck();

    Running selling;
    bool firstState = false; // it is just opening
    std::vector<Ref<Toggle>> wareToggle;
    Ref<WareItems> wareItems;
    Ref<WareToolTip> wareTooltip;

    Ref<Label> goldLabel, cashLabel, wareVolume, extraWareVolume;
    Ref<Slider> wareVolumeSlider;
    Ref<Button> upgradeBtn;
    Ref<Label> upgradeBtnLabel;
    Ref<ScaleTween> upgradeTweenScale; // it can be had

    Ref<Object> gExtraStorageBtn, gExtraStorageCloseBtn, gExtraStorageDescObj;
    Ref<VKScroll> gExtraStorageScroll;
};

// A buff that makes the storehouse larger for a while.
class WareBuffItem : public Component
{
public:
    void SetItem(const sExtraStorageDBData&);

    static void describe(Class<WareBuffItem>);

private:
    Ref<TextureView> gIconTex;
    Ref<Label> gAddBuffLabel, gRemainTimeLabel;
};

} // namespace quillhaven
