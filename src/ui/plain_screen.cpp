/*
 * Shows a readable form of a layout's name and closes itself through UiManager.
 */
#include "ui/plain_screen.h"

#include "ui/ui_manager.h"

namespace quillhaven
{

const LayoutClasses plainScreenClass{classOf<PlainScreen>};

void PlainScreen::describe(Class<PlainScreen> c)
{
    c.field<&PlainScreen::nameLabel>();
    c.click("closeBtn", &PlainScreen::ExitBtnClick);
}

void PlainScreen::SetName(std::string_view layoutName)
{
    // Goes through the prefixes once, in this order: "UIPanelGuildMain" loses "UI", then "Panel".
    // A name that is nothing but a prefix stays.
    for (const std::string_view prefix : {"UI", "Ui", "Panel"})
        if (layoutName.starts_with(prefix) && layoutName.size() > prefix.size())
            layoutName.remove_prefix(prefix.size());
    std::string& name = nameLabel->text;
    name.clear();
    for (const char c : layoutName)
    {
        // A space needs a small letter before the capital, so "HVPopup" stays whole.
        if (std::isupper(c) && !name.empty() && std::islower(name.back()))
            name += ' ';
        name += c == '_' ? ' ' : c;
    }
}

void PlainScreen::Close()
{
    UiManager::Instance()->CloseUiPanelGameObj(object(), {.cleanSelectObj = true});
}

} // namespace quillhaven
