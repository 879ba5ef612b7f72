// The player deletes their account, and types their name so that nobody does it by mistake.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupWithdrawal : public HVUIPanelInterface
{
public:
    std::function<void()> continueBtnCallback, withdrawalBtnCallback, exitBtnCallback;

    void StartPopupWithdrawal();

    void CheckWithdrawalBtnState();
    void ContinueBtnClick(); // to play
    void WithdrawalBtnClick();
    void ExitBtnClick() override;
    void SystemCloseCall() override { Close(); }

    void on_create() override;

    static void describe(Class<UIPanelPopupWithdrawal>);

private:
    void Leave(const std::function<void()>& told);

    Ref<Sprite> background; // as high as the text needs
    Ref<Object> upperEdge, lowerEdge;
    Ref<Button> withdrawalBtn;
    Ref<Label> titleLabel, descLabel, continueBtnLabel, withdrawalBtnLabel;
    Ref<InputField> nickNameInput;
    bool inputState = false; // the name is right
};

} // namespace quillhaven
