// What an idle animal dreams of, in a bubble over its head for a moment.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class ProductV2Emoticon : public Component
{
public:
    void StartProductV2Emoticon(const std::string& itemName);

    static void describe(Class<ProductV2Emoticon>);

private:
    Sequence Dream();

    Ref<Sprite> itemSprite;
    Ref<Object> aniBgOne, aniBgTwo;
};

} // namespace quillhaven
