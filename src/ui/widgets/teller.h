// Somebody of the town who stands beside a few words, so that nobody reads them in an empty window or list. The same
// words always come from the same person, and without words nobody is there.
//
//     {"template": "Prefabs/Q_UI_Prefabs/Teller", "position": [-420, -80, 0], "Teller": {"words": "../textLabel"}}
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class Teller : public Sprite
{
public:
    Ref<Label> words;
    std::vector<std::string> people; // their pictures

    void draw(Brush&) override;

    static void describe(Class<Teller>);

private:
    void drawShade(const Brush&) const;
};

} // namespace quillhaven
