#include "ui/error_popup.h"

#include "engine/layout.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/world.h"

namespace quillhaven
{

void ShowErrorPopup(const std::string& button, const std::string& message, std::function<void()> closed)
{
    Object& screen = world().first<UIRoot>()->object();
    if (const auto former = screen.child("UIPanelHVPopupNew"))
        former->destroy();
    const auto popup = addChild(screen, "Prefabs/UI_Panel_Prefabs/UIPanelHVPopupNew");
    popup->child("textLabel")->get<Label>()->text = message;
    popup->child("okBtn/okBtnLabel")->get<Label>()->text = button;
    popup->child("okBtn")->get<Button>()->onClick = {std::move(closed), [popup] { popup->destroy(); }};
}

} // namespace quillhaven
