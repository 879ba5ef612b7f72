/*
 * Shows a set of texts in the layout's fixed rows and keeps one of them marked. ShowChoices fills
 * the rows and marks without a call to onChosen; a tap on a row goes through Choose, which folds
 * the menu, marks the row and then reports it.
 */
#include "ui/widgets/choice_list.h"

#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses choiceListClass{classOf<ChoiceList>};

void ChoiceList::describe(Class<ChoiceList> c)
{
    c.fields<&ChoiceList::chosenLabel, &ChoiceList::menu, &ChoiceList::card>();
    c.field<&ChoiceList::rows>(8);
    c.click("button", &ChoiceList::Unfold).click("menu", &ChoiceList::Fold);
}

void ChoiceList::on_create()
{
    // Each row's call carries its own place, so Choose knows which one was tapped.
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i]->onClick = {callOf(this, &ChoiceList::Choose, i)};
}

void ChoiceList::ShowChoices(const std::vector<std::string>& texts, size_t chosenPlace)
{
    constexpr int rowHeight = 64, border = 24;
    for (size_t i = 0; i < rows.size(); ++i)
    {
        rows[i]->object().setActive(i < texts.size());
        rows[i]->object().child("Caption")->get<Label>()->text = i < texts.size() ? texts[i] : "";
    }
    // Three texts make 3 * 64 + 24 = 216.
    card->height = int(texts.size()) * rowHeight + border;
    // Last, because Mark copies the row's caption to chosenLabel. A place beyond the rows throws
    // in at().
    Mark(chosenPlace);
}

void ChoiceList::Mark(size_t place)
{
    chosen = place;
    chosenLabel->text = rows.at(chosen)->object().child("Caption")->get<Label>()->text;
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i]->object().child("On")->setActive(i == chosen);
}

void ChoiceList::SetChangeable(bool isChangeable)
{
    object().child("button")->get<Button>()->setEnabled(isChangeable);
}

void ChoiceList::Unfold()
{
    PlayClick();
    menu->setActive(true);
    ItemScaleEff(card->object());
}

void ChoiceList::Fold()
{
    menu->setActive(false);
}

void ChoiceList::Choose(size_t place)
{
    PlayClick();
    Fold();
    // A tap on the marked row only folds the menu.
    if (place == chosen)
        return;
    Mark(place);
    if (onChosen)
        onChosen(place);
}

} // namespace quillhaven
