// A package of the store: all that is in it, and its price. The window is as high as that takes.
#pragma once

#include "data/packages.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class PackageItem;
class PackageMoney;

class UIPackagePopup : public HVUIPanelInterface
{
public:
    void UIPackagePopupStart(const s_PackageData&);
    void ExitBtnClick() override;

    static void describe(Class<UIPackagePopup>);

private:
    void SetContents();
    void SetHeight(int lines);
    void BuyPackage();

    s_PackageData packageData;
    bool gIsClosing = false;
    Ref<TextureView> packageImg;
    Ref<Label> packageName, packageDesc, buyLimitName, buyDesc, packageCostValue;
    Ref<Button> buyBtn;
    Ref<PackageMoney> cashGoldGroup;
    std::vector<Ref<PackageItem>> mtrlGroup;
    Ref<Object> things, topGroup, centerGroup, BottomGroup;
    Ref<Sprite> backImg, shadow;
};

} // namespace quillhaven
