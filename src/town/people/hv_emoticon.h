// What somebody in the town has in mind: little clouds rise, and in the last one is a picture.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class HVEmoticon : public Component
{
public:
    void StartHVEmoticon(const Ref<Object>& thinker, const std::string& itemName);
    void on_shown() override;

    static void describe(Class<HVEmoticon>);

private:
    Sequence EmoticonAni();

    Ref<Sprite> itemSprite;
    std::vector<Ref<Object>> aniBg; // the clouds, the lowest first
    Running thinking;
};

} // namespace quillhaven
