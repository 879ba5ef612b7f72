// Asks before an elephant's boxes are filled with coupons.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIElephantPopup : public HVUIPanelInterface
{
public:
    void StartElephantPopup(int special,
                            int general); // so many of those for elephants only, and of those for any goods

    static void describe(Class<UIElephantPopup>);

private:
    void UseButtonClick();

    Ref<Object> couponObj1, couponObj2;
    Ref<Label> couponLabel1, couponLabel2;
};

} // namespace quillhaven
