// Explains why the phone is about to ask whether the game may track the player.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupATT : public HVUIPanelInterface
{
public:
    std::function<void()> okBtnCallback;

    void StartPopupBtn(const std::string& title, const std::string& description, const std::string& ok);

    void OkBtnClick();
    void AndroidBackBtnClick() override {} // the phone asks in any case
    void SystemCloseCall() override {}

    static void describe(Class<UIPanelPopupATT>);

private:
    Ref<Label> titleLabel, descLabel, okBtnLabel;
};

} // namespace quillhaven
