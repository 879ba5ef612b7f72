// A choice among a few texts: a button shows the chosen one, and a tap on it unfolds them all. The layout's rows are
// the most that can be offered.
#pragma once

#include <functional>

#include "engine/classes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

using namespace engine;

class ChoiceList : public Component
{
public:
    std::function<void(size_t place)> onChosen; // by the player, another one than before

    void ShowChoices(const std::vector<std::string>& texts, size_t chosen);
    void SetChangeable(bool);

    void on_create() override;
    void on_hidden() override { Fold(); }

    static void describe(Class<ChoiceList>);

private:
    void Unfold();
    void Fold();
    void Choose(size_t place);
    void Mark(size_t place);

    Ref<Label> chosenLabel;
    Ref<Object> menu; // lies over everything, and closes at a tap beside its card
    Ref<Sprite> card;
    std::vector<Ref<Button>> rows;
    size_t chosen = 0;
};

} // namespace quillhaven
