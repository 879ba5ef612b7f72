// What a row of the tutorial says. Each has one of its own. It stands where the row wants it, as long as it covers
// nothing that the player has to see there, and beside that otherwise.
#pragma once

#include <functional>
#include <memory>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct FieldUnit;

class UITutorialPopup : public Component
{
public:
    std::function<bool()> isDue;                         // it shows only then
    std::function<std::shared_ptr<FieldUnit>()> isAbout; // a building that is to be seen

    void StartTutorialPopup(const std::string& ment, vec3 place);
    void on_update() override;

    static void describe(Class<UITutorialPopup>);

private:
    void StandAside();
    int Covers(vec2 place) const; // so much of what matters

    Ref<Label> label;
    Ref<Sprite> back;
    vec3 wanted{0};
    int covered = 0; // where it stands
    double nextLook = 0;
};

} // namespace quillhaven
