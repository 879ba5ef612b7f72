// Stands before the title while the servers are under maintenance or this build is too old. What its buttons do is up
// to whoever opens it.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_ServerCheckData;

class UIPanelGameCheckPopup : public HVUIPanelInterface
{
public:
    using VoidDelegateMethod = std::function<void(const std::string& link)>;

    VoidDelegateMethod OkBtnReturn, CancelBtnReturn; // set after each opening. The back key cancels

    void StartGameCheckPopup(const s_ServerCheckData&, bool sound); // the maintenance, with the time that is left
    void StartGameUpdatePopup(const s_ServerCheckData&, bool sound);

    void OkBtnClick() { Answer(OkBtnReturn); }
    void CancelBtnClick() { Answer(CancelBtnReturn); }
    void ExitBtnClick() override { CancelBtnClick(); }

    void on_hidden() override { OkBtnReturn = CancelBtnReturn = nullptr; }

    static void describe(Class<UIPanelGameCheckPopup>);

private:
    void Show(const std::string& title, const std::string& message, const std::string& button,
              const std::string& buttonType);
    Sequence CountDown();
    void ShowRestTime();
    void Answer(const VoidDelegateMethod&);

    Ref<Button> okBtn, cancelBtn;
    Ref<Label> okBtnLabel, titleLabel, mentLabel, timeLabel;
    Ref<Object> timeObj;
    std::string returnValue; // the link that belongs to the message
    bool sound_state = true;
    Running countDown;
};

} // namespace quillhaven
