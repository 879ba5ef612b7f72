/*
 * Runs the menu and the reload for viewers that supply the names and the models. A click unfolds a
 * list with what NamesOf returns; the chosen row comes back through onChosen, which folds the menu
 * and hands list and place to Choose. menuUI tells whether a list is open, and itemInt which one
 * was opened last.
 */
#include "devtools/viewers/model_browser.h"

#include "devtools/viewers/fresh_content.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

namespace quillhaven
{

const LayoutClasses nameListClass{classOf<NameList>};

void NameList::describe(Class<NameList> c)
{
    c.base<CellScroll>();
}

void NameList::ShowNames(std::vector<std::string> shown)
{
    names = std::move(shown);
    ShowCells(int(names.size()));
}

void NameList::FillCell(Object& cell, int place)
{
    cell.child("name")->get<Label>()->text = names[size_t(place)];
    // Set anew with each filling, so that a cell filled again for another place reports that
    // place.
    cell.get<Button>()->onClick = {[this, place] { onChosen(place); }};
}

void ModelBrowser::describe(Class<ModelBrowser> c)
{
    using T = ModelBrowser;
    c.field<&T::obitCamera>("Cover").field<&T::charFrame>("Cover/lens/table");
    c.field<&T::labelMenu>().field<&T::labelMain>("labelMenu/view/names");
    c.click("reloadBtn", &T::Reload).click("closeBtn", &T::ExitBtnClick);
}

void ModelBrowser::on_create()
{
    labelMain->onChosen = [this](int place) {
        const int list = itemInt;
        Fold();
        Choose(list, place);
    };
}

void ModelBrowser::InsLabelButton(int list)
{
    constexpr float beside = 700, room = 1;
    // While a list is open, the button of any list only folds it; another list takes a second
    // click.
    if (menuUI)
        return Fold();
    itemInt = list;
    menuUI = true;
    // List 0 opens at x -700 and moves the model to 1; any other opens at 700 and moves it to -1.
    const float side = list == 0 ? -1 : 1;
    obitCamera->setEnabled(false);
    labelMenu->setActive(true);
    labelMenu->setPosition({side * beside, 0, 0});
    charFrame->setPosition({-side * room, 0, 0});
    labelMain->ShowNames(NamesOf(list));
}

void ModelBrowser::Fold()
{
    menuUI = false;
    labelMenu->setActive(false);
    charFrame->setPosition(vec3(0));
    obitCamera->setEnabled(true);
}

Sequence ModelBrowser::CoReload()
{
    const auto tables = Tables();
    co_await ReadAnew(tables);
    // The list comes first, because ShowModel looks up its place in it.
    ListModels();
    ShowModel();
}

int ModelBrowser::Step(int place, int step, size_t count)
{
    // Of 5 places, 4 + 1 gives 0 and 0 - 1 gives 4. A longer step beyond an end also lands exactly
    // on the other end: 3 + 4 gives 0.
    const int next = place + step, last = int(count) - 1;
    return next > last ? 0 : next < 0 ? last : next;
}

} // namespace quillhaven
