// The older message with an OK, which can also lead on: to the store, or to the player's own stall on the market.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupOne : public HVUIPanelInterface
{
public:
    void PopNormal(const std::string& message) { Show(message, nullptr); }
    void DeleteCastleSkin(const std::string& message) { Show(message, nullptr); }
    void BuyNo(const std::string& message); // leads to the store
    void HeroSelectPopup();
    void PotalNo();
    void ProductNo();
    void PopSocAlert(const std::string& message, const std::string& more, Ref<Object> stall); // leads there

    void PopupConfirm();
    void ItemPopupConfirm() { ExitBtnClick(); }

    static void describe(Class<UIPopupOne>);

private:
    void Show(const std::string& message, std::function<void()> next);

    std::function<void()> goOn;
    Ref<Label> ContLabel, subLabel;
};

} // namespace quillhaven
