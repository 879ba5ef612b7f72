/*
 * Keeps a stack of message windows, each on a canvas of its own, with the newest at the end of the
 * list. PopupManButtons leads the clicks to PopupMan, which acts only on the newest window, and
 * only if its type fits the button.
 */
#include "ui/popups/popup_man.h"

#include "engine/layout.h"
#include "engine/random.h"
#include "engine/ui/panel.h"
#include "ui/localization_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses popupManButtonsClass{classOf<PopupManButtons>};

void PopupManButtons::describe(Class<PopupManButtons> c)
{
    c.click("Popup_One/OK", &PopupManButtons::OK);
    c.click("Popup_Two/Yes", &PopupManButtons::Yes).click("Popup_Two/No", &PopupManButtons::No);
}

void PopupMan::CreateWindow(POPUP_WINDOW_TYPE window, POPUP_RETURN_TYPE answer, const std::string& title,
                            const std::string& message)
{
    constexpr int overAll = 20000;
    const auto canvas = addChild(UiManager::Instance()->GetUiRoot2D(), "Prefabs/UI_Canvas_Popup");
    // An empty list gives a depth of 20000, a list with two entries 20002.
    canvas->get<Panel>()->depth = overAll + int(windows.size());
    std::erase_if(windows, [](const PopupState& state) { return !state.cur_UI_Canvas; }); // gone with their scene
    windows.push_back({window, answer, canvas});
    // Such a window is in the list all the same: while it is the last, the buttons of those below
    // it do nothing.
    if (window == POP_NONE)
        return;
    const auto body = canvas->child(window == POP_TWO_BTN ? "Popup_Two" : "Popup_One");
    body->setActive(true);
    if (answer == POP_RT_TEST) // so that each can be seen
        body->setPosition(body->position() + vec3(randomInt(0, 10), randomInt(0, 10), 0));
    body->child("Popup_Title/Text")->get<Label>()->text = title;
    body->child("Popup_Text")->get<Label>()->text = message;
}

// The next question is laid over the answered one, which stays in the list.
void PopupMan::Btn_Click_Yes()
{
    constexpr int title = 11, message = 24;
    if (IsCurrent(POP_TWO_BTN) && windows.back().popup_Return_Type == POP_RT_TEST)
        CreateWindow(POP_TWO_BTN, POP_RT_TEST, Text(title), Text(message));
}

void PopupMan::Close(POPUP_WINDOW_TYPE type)
{
    if (!IsCurrent(type))
        return;
    // The canvas may have gone with its scene; the entry is removed either way.
    if (const auto canvas = windows.back().cur_UI_Canvas)
        canvas->destroy();
    windows.pop_back();
}

} // namespace quillhaven
