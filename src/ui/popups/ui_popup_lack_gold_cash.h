// Tells the player that gold or cash is short, and leads to the store.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupLackGoldCash : public HVUIPanelInterface
{
public:
    enum LACK_KIND
    {
        LACK_GOLD,
        LACK_CASH,
    };

    LACK_KIND lackKind = LACK_GOLD;
    std::function<void()> gConfirmDel; // once, in place of the store

    void UIPopupLackGold() { Show(LACK_GOLD); }
    void UIPopupLackCash() { Show(LACK_CASH); }

    void PopupConfirm();
    void ExitBtnClick() override;

    void on_hidden() override { gConfirmDel = nullptr; }

    static void describe(Class<UIPopupLackGoldCash>);

private:
    void Show(LACK_KIND);

    Ref<Label> contLabel;
};

} // namespace quillhaven
