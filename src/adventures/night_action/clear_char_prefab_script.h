// How many monsters of a kind went home, and what they were worth.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class ClearCharPrefabScript : public Component
{
public:
    // Told when the numbers have rolled to their end, the first with the count and the gold.
    std::function<void(int, int)> LabelUpdete;
    std::function<void()> LabelUpdeteEnd;

    void SetClearCharPrefab(const std::string& model, const std::string& name, const std::string& picture, int count,
                            int gold); // gold for each
    void StartLabelUpdateAni();
    void StartLabelUpdateEnd(); // at once, and tells nobody

    static void describe(Class<ClearCharPrefabScript>);

private:
    Sequence LabelTextUpdateAction();
    void Write(int count);

    Ref<Object> modelPosition;
    Ref<Label> charNameLabel, charCountLabel, goldLabel;
    Ref<TextureView> charTexture;
    int delCount = 0, goldValue = 0;
};

} // namespace quillhaven
