// Asks before the player changes what they ask the members for: for cash as long as it is new.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

class UIPanelGuildTradePopupScript : public HVUIPanelInterface
{
public:
    std::function<void()> OkbtnClickCallBack;

    void StartUIPanelGuildTradePopup(int cash); // 0: free

    void PopupOk();
    void on_create() override;
    void on_update() override;

    static void describe(Class<UIPanelGuildTradePopupScript>);

private:
    Ref<Label> centerLabel, freeBtnLabel, cashBtnLabel;
    Ref<Countdown> downdLabel;
};

int PriceOfNewWish(); // in place of the player's own, at this moment; 0: free

} // namespace quillhaven
