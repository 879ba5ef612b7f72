// The developers' page, with a button for each of their tools. A tool lists itself beside its class: a screen with its
// layout, anything else with what it does.
//
//     const DeveloperScreen<UnitViewer> unitViewerScreen{"Buildings", "UIPanelUnitViewer"};
//     const DeveloperTools rain{{"Let it rain", StartRain}};
//
// "developer": true in settings.json shows the button "Tools", which opens the page.
#pragma once

#include "ui/open_screen.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

struct DeveloperTool
{
    std::string name;
    std::function<void()> open; // the page has closed
};
using DeveloperTools = Listed<DeveloperTool>;

// Below them, what nothing in the game leads to. At the title, where there is no town, they are left out.
struct UnopenedScreen : DeveloperTool
{
};
using UnopenedScreens = Listed<UnopenedScreen>;

// A tool is made anew for each opening.
template <class Screen>
struct DeveloperScreen : GameScreen<Screen>, DeveloperTools
{
    DeveloperScreen(const char* name, const char* layout)
        : GameScreen<Screen>{layout, {.isFresh = true}}, DeveloperTools{{name, [] { OpenScreen<Screen>(); }}}
    {}
};

class DeveloperToolList : public CellScroll
{
public:
    void ShowTools();

    static void describe(Class<DeveloperToolList>);

protected:
    void FillCell(Object& cell, int place) override;

private:
    void AddByName(const auto& part);

    std::vector<const DeveloperTool*> tools;
};

class UIPanelDeveloper : public HVUIPanelInterface
{
public:
    void on_start() override { tools->ShowTools(); }

    static void describe(Class<UIPanelDeveloper>);

private:
    Ref<DeveloperToolList> tools;
};

void OpenDeveloperPage(); // unless it is open

} // namespace quillhaven
