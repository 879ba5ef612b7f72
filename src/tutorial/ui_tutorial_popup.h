// What a row of the tutorial says. Each has one of its own, and places it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class UITutorialPopup : public Component
{
public:
    void StartTutorialPopup(const std::string& ment);

    static void describe(Class<UITutorialPopup>);

private:
    Ref<Label> label;
    Ref<Sprite> back;
};

} // namespace quillhaven
