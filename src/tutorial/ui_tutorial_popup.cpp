#include "tutorial/ui_tutorial_popup.h"

#include "engine/ui/panel.h"

namespace quillhaven
{

const LayoutClasses tutorialPopupClass{classOf<UITutorialPopup>};

void UITutorialPopup::describe(Class<UITutorialPopup> c)
{
    c.fields<&UITutorialPopup::label, &UITutorialPopup::back>();
}

void UITutorialPopup::StartTutorialPopup(const std::string& ment)
{
    constexpr int overAll = 5000, besides = 160, aboveAndBelow = 60;
    object().get<Panel>()->depth = overAll;
    label->text = ment;
    back->width = int(label->size().x) + besides;
    back->height = int(label->size().y) + aboveAndBelow;
}

} // namespace quillhaven
