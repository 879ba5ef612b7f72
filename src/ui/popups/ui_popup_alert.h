// Tells why the login does not go on.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupAlert : public HVUIPanelInterface
{
public:
    void LoginPopupAlert();
    void PopupConfirm(); // the login goes on
    void ExitBtnClick() override { PopupConfirm(); }

    static void describe(Class<UIPopupAlert>);

private:
    Ref<Label> ContLabel;
};

} // namespace quillhaven
