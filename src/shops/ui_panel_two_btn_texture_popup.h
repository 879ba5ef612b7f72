// A question about materials, which it shows.
#pragma once

#include <functional>
#include <string>

#include "shops/hv_cash_popup_item.h"
#include "ui/popups/asking_popup.h"

namespace quillhaven
{

// The asker starts the popup first, then sets the callbacks. Whichever button is clicked, its
// callback gets the number passed at the start, so one function can serve several questions.
class UIPanelTwoBtnTexturePopup : public AskingPopup
{
public:
    std::function<void(int returnValue)> OkBtnCallback, CancelBtnCallback; // set after each start

    void StartUIPanelTwoBtnTexturePopup(const std::string& title, const std::string& subText, const NeededItems&,
                                        int returnValue);

    void OkBtnClick() { Answer(OkBtnCallback); }
    void CancelBtnClick() { Answer(CancelBtnCallback); }
    void ClosePanel();
    // Leaving by the exit counts as a refusal, so the asker hears of it through CancelBtnCallback.
    void ExitBtnClick() override { CancelBtnClick(); }

    static void describe(Class<UIPanelTwoBtnTexturePopup>);

private:
    void Answer(const std::function<void(int)>& asker);

    Ref<Object> itemGroup;
    Ref<Label> titleLabel, subLabel;
    // Kept from the start until the answer, and handed to both callbacks.
    int returnValue = 0;
};

} // namespace quillhaven
