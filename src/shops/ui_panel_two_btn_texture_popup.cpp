/*
 * Asks a question with two buttons above a row of the materials it is about. The start method
 * fills the row and the texts and keeps a number for the asker. Either button goes through Answer,
 * which hands that number to the matching callback and closes the panel if the question is then
 * over.
 */
#include "shops/ui_panel_two_btn_texture_popup.h"

#include "ui/screen_list.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelTwoBtnTexturePopup> twoBtnTexturePopupScreen{e_UiPanel_TwoBtnTexturePopup,
                                                                     "UIPanelTwoBtnTexturePopup"};

void UIPanelTwoBtnTexturePopup::describe(Class<UIPanelTwoBtnTexturePopup> c)
{
    using T = UIPanelTwoBtnTexturePopup;
    c.fields<&T::itemGroup, &T::titleLabel, &T::subLabel>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick);
}

void UIPanelTwoBtnTexturePopup::StartUIPanelTwoBtnTexturePopup(const std::string& title, const std::string& subText,
                                                               const NeededItems& needs, int value)
{
    constexpr float itemDistance = 130;
    BeginQuestion();
    const auto items = FillItemGroup(itemGroup, needs);
    // Only the pictures are wanted here, not the amounts.
    for (const auto& item : items)
        item->HideCount();
    ItemGroupReposition(items, itemDistance, 0);
    titleLabel->text = title;
    subLabel->text = subText;
    returnValue = value;
}

void UIPanelTwoBtnTexturePopup::Answer(const std::function<void(int)>& asker)
{
    // The callback runs before the panel closes, and the result decides whether it closes at all.
    if (IsOverAfterTelling(asker, returnValue))
        ClosePanel();
}

void UIPanelTwoBtnTexturePopup::ClosePanel()
{
    // Callbacks are dropped on closing, so the next question cannot reach the former asker.
    OkBtnCallback = CancelBtnCallback = nullptr;
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven
