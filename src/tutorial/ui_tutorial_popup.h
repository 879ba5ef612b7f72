// What a row of the tutorial says. Each has one of its own.
#pragma once

#include <optional>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panels.h"

namespace quillhaven
{

class UITutorialPopup : public Component
{
public:
    std::optional<e_UiPanel> screen; // it shows only there

    void StartTutorialPopup(const std::string& ment);
    void on_update() override;

    static void describe(Class<UITutorialPopup>);

private:
    Ref<Label> label;
    Ref<Sprite> back;
};

} // namespace quillhaven
