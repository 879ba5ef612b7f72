// Some of the player's heroes in a row, each in a box with their grade.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class GradeBoxPrefabScript : public Component
{
public:
    void SetHeroIcon(int heroUserIndex);

    static void describe(Class<GradeBoxPrefabScript>);

private:
    Ref<TextureView> heroTexture;
    Ref<Label> heroGradeLabel;
};

class PopupGradeBoxScript : public Component
{
public:
    void SetHeroIconChild(int box, int heroUserIndex); // 0: the box stays as it is
};

} // namespace quillhaven
