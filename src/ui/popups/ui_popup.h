// Asks about heroes, orders, production and quests. So far only quests ask.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopup : public HVUIPanelInterface
{
public:
    Ref<Object> contentsObject; // what it asks about, and is told of the answer
    Ref<Label> price;

    void HeroBuyPopup() {}
    void QuickQuest(const std::string& question, int quest); // whether to have it done at once

    void PopupConfirm();
    void UIPopupExit();
    void AndroidBackBtnClick() override { UIPopupExit(); }
    void SystemCloseCall() override { UIPopupExit(); }

    static void describe(Class<UIPopup>);

private:
    std::function<void()> confirmed;
    Ref<Label> contLabel;
};

} // namespace quillhaven
