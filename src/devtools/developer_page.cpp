/*
 * Builds the scrolling list on the developers' page and runs what is picked there. The list
 * gathers pointers to tools that have listed themselves, and a cell's place is an index into those
 * pointers. A click closes the page first and then calls the tool's open, which counts on the page
 * being gone.
 */
#include "devtools/developer_page.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const LayoutClasses developerToolListClass{classOf<DeveloperToolList>};
const GameScreen<UIPanelDeveloper> developerPage{"UIPanelDeveloper", {.isFresh = true}};

void DeveloperToolList::describe(Class<DeveloperToolList> c)
{
    c.base<CellScroll>();
}

void DeveloperToolList::ShowTools()
{
    tools.clear();
    AddByName(DeveloperTools::all());
    if (FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE)) // these tell of a town
        AddByName(UnopenedScreens::all());
    ShowCells(int(tools.size()));
}

void DeveloperToolList::AddByName(const auto& part)
{
    // Sorting starts where this call began to append, so the second group is ordered by name but
    // stays below the first.
    const auto begin = ptrdiff_t(tools.size());
    for (const DeveloperTool& tool : part)
        tools.push_back(&tool);
    std::ranges::sort(tools.begin() + begin, tools.end(), {}, &DeveloperTool::name);
}

void DeveloperToolList::FillCell(Object& cell, int place)
{
    const DeveloperTool& tool = *tools[size_t(place)];
    cell.child("name")->get<Label>()->text = tool.name;
    // The reference is to the listed tool itself, not to a slot of the vector, so refilling the
    // list does not disturb it.
    cell.get<Button>()->onClick = {[this, &tool] {
        object().getAbove<UIPanelDeveloper>()->ExitBtnClick();
        tool.open();
    }};
}

void UIPanelDeveloper::describe(Class<UIPanelDeveloper> c)
{
    c.field<&UIPanelDeveloper::tools>("view/tools");
    c.click("closeBtn", &UIPanelDeveloper::ExitBtnClick);
}

void OpenDeveloperPage()
{
    if (!world().first<UIPanelDeveloper>())
        OpenScreen<UIPanelDeveloper>();
}

} // namespace quillhaven
