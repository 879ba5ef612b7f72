// A message with one or two buttons, and one to leave it. Start it, then set the callbacks.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/popups/asking_popup.h"

namespace quillhaven
{

class UIPanelPopupThree : public AskingPopup
{
public:
    std::function<void()> leftBtnCallback, rightBtnCallback, exitBtnCallback; // one of them is called, once

    void StartPopupBtnThree(const std::string& title, const std::string& desc, const std::string& leftBtn,
                            const std::string& rightBtn);
    void StartPopupBtnOK(const std::string& desc, const std::string& leftBtn);

    void LeftBtnClick() { Answer(leftBtnCallback); }
    void RightBtnClick() { Answer(rightBtnCallback); }
    void ExitBtnClick() override { Answer(exitBtnCallback); }
    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelPopupThree>);

private:
    void ForgetCallbacks() { leftBtnCallback = rightBtnCallback = exitBtnCallback = nullptr; }
    void Answer(const std::function<void()>& asker);

    Ref<Button> leftBtn, rightBtn;
    Ref<Label> leftBtnLabel, rightBtnLabel, titleLabel, descLabel;
};

} // namespace quillhaven
