/*
 * Shows a message in a popup with one or two buttons, under the first UI root of the world.
 * OpenPopup makes the popup and fills in the text, then SetButton wires each button that is
 * needed. A former popup of the same name is destroyed first, so they don't pile up.
 */
#include "ui/error_popup.h"

#include "engine/layout.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/world.h"

namespace quillhaven
{

namespace
{

Ref<Object> OpenPopup(const std::string& message)
{
    Object& screen = world().first<UIRoot>()->object();
    if (const auto former = screen.child("UIPanelHVPopupNew"))
        former->destroy();
    const auto popup = addChild(screen, "Prefabs/UI_Panel_Prefabs/UIPanelHVPopupNew");
    popup->child("textLabel")->get<Label>()->text = message;
    return popup;
}

void SetButton(const Ref<Object>& popup, const std::string& name, const std::string& text, std::function<void()> click)
{
    const auto button = popup->child(name);
    button->setActive(true);
    // The label's name is built from the button's, as in okBtnLabel.
    button->child(name + "Label")->get<Label>()->text = text;
    button->get<Button>()->onClick = {std::move(click), [popup] { popup->destroy(); }};
}

} // namespace

void ShowErrorPopup(const std::string& button, const std::string& message, std::function<void()> closed)
{
    SetButton(OpenPopup(message), "okBtn", button, std::move(closed));
}

void ShowQuestionPopup(const std::string& yesButton, const std::string& noButton, const std::string& message,
                       std::function<void()> yes, std::function<void()> no)
{
    const auto popup = OpenPopup(message);
    // Only a question shifts okBtn; a lone one keeps the place its template gives it.
    popup->child("okBtn")->setPosition({160, -186, 0});
    SetButton(popup, "okBtn", yesButton, std::move(yes));
    SetButton(popup, "cancelBtn", noButton, std::move(no));
}

} // namespace quillhaven
