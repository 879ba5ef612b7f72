// Offers cash for what the player lacks. Of its questions, that about social points is here so far.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelHVMaterialCashPopup : public HVUIPanelInterface
{
public:
    void StartSocialpointCashPopup(int missing);
    void OkBtnClick();
    void ExitBtnClick();
    void AndroidBackBtnClick() override { ExitBtnClick(); }
    void SystemCloseCall() override { ExitBtnClick(); }

    static void describe(Class<UIPanelHVMaterialCashPopup>);

private:
    int needSocialpoint = 0, needCash = 0;
    Ref<Label> socialPointAmount, okBtnLabel;
};

} // namespace quillhaven
