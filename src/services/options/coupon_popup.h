// Takes the code of a coupon.
#pragma once

#include "engine/ui/input_field.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupCoupon : public HVUIPanelInterface
{
public:
    void StartPopupCoupon();
    void OKBtnClick();
    void PasteBtnClick();

    static void describe(Class<UIPanelPopupCoupon>);

private:
    Sequence Redeem();

    Ref<InputField> input;
};

} // namespace quillhaven
