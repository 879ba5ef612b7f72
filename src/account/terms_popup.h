// Asks the player to agree to the terms one by one.
#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct TermsRow
{
    Ref<Label> label, checkLabel, moreLabel;
    Ref<Object> checkMark;

    static void describe(Class<TermsRow>);
};

class UIPanelPopupTerms : public HVUIPanelInterface
{
public:
    std::function<void()> OkBtnCallback, CancelBtnCallback; // forgotten when the popup closes

    void StartTermsPopup();
    void CheckTerms();

    void GameTermsCheckBox();
    void PersnalInfoCheckBox();
    void AdPushCheckBox();
    void AllAgreeBtnClick();
    void GameTermsMoreBtn();
    void PersnalInfoMoreBtn();
    void AdPushMoreBtn() {} // the row says it all
    void OkBtnClick();
    void CancelBtnClick();
    void ExitBtnClick() override { CancelBtnClick(); }

    static void describe(Class<UIPanelPopupTerms>);

private:
    void SetTexts();
    void Close() override;

    Ref<Label> titleLabel, gameTermsSubLabel, okBtnLabel, allAgreeBtnLabel;
    Ref<Button> okBtn;
    TermsRow gameTerms, persnalInfo, adPush;
};

} // namespace quillhaven
