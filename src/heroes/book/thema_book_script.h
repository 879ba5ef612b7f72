// A book on the shelf: the heroes of one theme. It tells how many of its rewards the player has, and whether there is
// something new in it, and opens there.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class ThemaBookScript : public Component
{
public:
    void SetBookInfo(int theme); // hides itself when there is no such theme
    void OpenSelectBook();

    static void describe(Class<ThemaBookScript>);

private:
    int themaType = 0;
    int firstPage = 0, focusBox = 1; // where it opens
    Ref<TextureView> bookCover;
    Ref<Label> itemNameLabel, itemNumberLabel;
    Ref<Object> bookCompleteObj, bookNewObj, bookNewHeroObj;
};

} // namespace quillhaven
