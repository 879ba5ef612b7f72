/*
 * Asks whether to complete a quest at once and, on a yes, tells contentsObject the quest's number.
 */
#include "ui/popups/ui_popup.h"

#include "ui/popups/popup_motion.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

void UIPopup::describe(Class<UIPopup> c)
{
    c.field("contLabel", &UIPopup::contLabel).field("price", &UIPopup::price);
    c.click("okBtn", &UIPopup::PopupConfirm).click("cancelBtn", &UIPopup::UIPopupExit);
}

void UIPopup::QuickQuest(const std::string& question, int quest)
{
    object().get<PopupMotion>()->Open();
    contLabel->text = question;
    // Takes contentsObject as it is now, so it must be set before this call. It is checked on the
    // answer, as it may be gone by then.
    confirmed = [asker = contentsObject, quest] {
        if (asker)
            asker->call("QuestQuickComplete", quest);
    };
}

void UIPopup::PopupConfirm()
{
    UIPopupExit();
    if (const auto confirm = std::exchange(confirmed, nullptr))
        confirm();
}

void UIPopup::UIPopupExit()
{
    HVSoundManager::Instance()->StartSound(2);
    object().get<PopupMotion>()->Close();
}

} // namespace quillhaven
