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
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i]->onClick = {callOf(this, &ChoiceList::Choose, i)};
}

void ChoiceList::ShowChoices(const std::vector<std::string>& texts, size_t chosenPlace)
{
    constexpr int rowHeight = 64, border = 24;
    chosen = chosenPlace;
    chosenLabel->text = texts.at(chosen);
    for (size_t i = 0; i < rows.size(); ++i)
    {
        const Object& row = rows[i]->object();
        rows[i]->object().setActive(i < texts.size());
        row.child("Caption")->get<Label>()->text = i < texts.size() ? texts[i] : "";
        row.child("On")->setActive(i == chosen);
    }
    card->height = int(texts.size()) * rowHeight + border;
}

void ChoiceList::SetChangeable(bool isChangeable)
{
    object().child("button")->get<Button>()->setEnabled(isChangeable);
}

void ChoiceList::Unfold()
{
    HVSoundManager::Instance()->StartSound(2);
    menu->setActive(true);
    ItemScaleEff(card->object());
}

void ChoiceList::Fold()
{
    menu->setActive(false);
}

void ChoiceList::Choose(size_t place)
{
    HVSoundManager::Instance()->StartSound(2);
    Fold();
    if (place != chosen && onChosen)
        onChosen(place);
}

} // namespace quillhaven
