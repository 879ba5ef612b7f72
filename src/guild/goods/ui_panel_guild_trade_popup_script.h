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

    static void describe(Class<UIPanelGuildTradePopupScript>);

private:
    Ref<Label> centerLabel, freeBtnLabel, cashBtnLabel;
    Ref<Countdown> downdLabel;
};

} // namespace quillhaven
