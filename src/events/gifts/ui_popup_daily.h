// Asks about the gifts of the day: to take cash for them, or to draw others.
#pragma once

#include "engine/classes.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPopupDaily : public HVUIPanelInterface
{
public:
    void StartPopupDailyCash();
    void StartPopupDailyReflesh() { Show(false); }

    void PopCancel(); // draws others, if that was the question

    static void describe(Class<UIPopupDaily>);

private:
    void Show(bool cash);

    bool cashPopState = false;
    Ref<Object> CashCont, DailyReflesh, ConfirmCashLabel, ConfirmRefleshLabel;
};

} // namespace quillhaven
