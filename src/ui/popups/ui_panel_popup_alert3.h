// Tells the player something by texts of the text table, with one button.
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "ui/popups/asking_popup.h"

namespace quillhaven
{

class UIPanelPopupAlert3 : public AskingPopup
{
public:
    static Ref<UIPanelPopupAlert3> Get();   // and opens it
    static Ref<UIPanelPopupAlert3> NAGet(); // as it is

    std::function<void(bool)> gBoolDel; // with the value that it was started with
    std::function<void()> gVoidDel;

    void StartUI(int titleNum, int mainNum, int btnNum, bool isBoolValue);
    void OKBtnClick();
    void ExitUI();
    void AndroidBackBtnClick() override { OKBtnClick(); }
    void SystemCloseCall() override { ExitUI(); }

    static void describe(Class<UIPanelPopupAlert3>);

private:
    Ref<Label> gTitleLabel, gMainLabel, gButtonLabel;
    bool gBoolValue = false;
};

} // namespace quillhaven
