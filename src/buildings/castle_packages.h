// Packages that bring a look of the castle. The building shop sells them after the looks of other buildings.
#pragma once

#include "buildings/castle_skins.h"
#include "data/packages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

std::vector<int> GetCastlePackageList(); // on sale, by index
const FieldCastleSkinData_DB& CastleSkinOf(const s_PackageData&);
int PriceOf(const s_PackageData&); // now; a sale may have its time

void BuyCastlePackagePopup(const s_PackageData&); // asks the player first

class UIPanelCastleSkinCashPopup : public HVUIPanelInterface
{
public:
    std::function<void()> OkBtnCallback; // forgotten when the popup has closed

    void PopupSetting(const s_PackageData&);

    void OkBtnClick();
    void CancelBtnClick();
    void AndroidBackBtnClick() override { CancelBtnClick(); }
    void SystemCloseCall() override { CancelBtnClick(); }

    static void describe(Class<UIPanelCastleSkinCashPopup>);

private:
    Ref<Label> textLabel, periodLabel, okBtnLabel;
    Ref<Sprite> picture, cashTypeSprite;
};

// Its price is taken once the server has agreed.
void DBSend_BuyCastlePackage(const s_PackageData&);
void DBCallBack_BuyCastlePackage(const Answer&);

extern const std::vector<ServerMode> castlePackageModes;

} // namespace quillhaven
