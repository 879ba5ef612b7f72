// The player gives themselves another name, the first time for free.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupNickName : public HVUIPanelInterface
{
public:
    void StartChangeNickNamePopup();

    void NickNameOnChange();
    void NickNameChangeBtnClick(); // asks once more
    void NickNameChangeOK();
    void LackGoldCashInvoke();
    void SetDescLabel(const std::string& text, bool isShown);
    void SetDescLabel(int returnCode); // why the server has refused the name; 0: it has not
    void SystemCloseCall() override { Close(); }

    void on_create() override;

    static void describe(Class<UIPanelPopupNickName>);

private:
    Sequence ChangeNickName();
    void Close() override;
    const Ref<Button>& ChangeBtn() const; // the one that shows

    Ref<InputField> nickNameInput;
    Ref<Button> okBtn, cashBtn;
    Ref<Label> cashLabel, descLabel;
    Ref<Object> noticePlace, descObj;
    std::string gNickName; // being confirmed
};

} // namespace quillhaven
