// Asks whether the player wants to pay for a look of the castle.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

struct FieldCastleSkinData_DB;
struct s_PackageData;
struct UnitPrice;

class UIPanelCastleSkinCashPopup : public GuidedScreen
{
public:
    std::function<void()> OkBtnCallback; // forgotten when the popup has closed

    void PopupSetting(const FieldCastleSkinData_DB&);
    void PopupSetting(const s_PackageData&);

    void OkBtnClick();
    void ExitBtnClick() override { LeaveWithClick(); }

    static void describe(Class<UIPanelCastleSkinCashPopup>);

private:
    void Close() override;
    void Ask(const std::string& name, const FieldCastleSkinData_DB&, const UnitPrice&);

    Ref<Label> textLabel, periodLabel, okBtnLabel;
    Ref<Sprite> picture, cashTypeSprite;
};

} // namespace quillhaven
