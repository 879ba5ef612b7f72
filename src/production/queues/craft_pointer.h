// The balloon beside the chosen recipe of a workshop: what it needs, how long it takes, and how many the player has.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class CraftRecipeRow;
struct s_ThirdProductMakeMaterialData;

// One thing that the chosen recipe needs
class ThirdProductNeedMtrl : public Component
{
public:
    void NeedItemSet(int material, int needed);

    static void describe(Class<ThirdProductNeedMtrl>);

private:
    Ref<Sprite> mtrlTexture;
    Ref<Label> mtrlCount, mtrlSaveCount;
};

// Stands beside the chosen recipe, also while that is dragged.
class ThirdProductPointerGroupScript : public Component
{
public:
    void on_shown() override { on_update(); }
    void on_update() override;

    static void describe(Class<ThirdProductPointerGroupScript>);

private:
    void SetPointer(const s_ThirdProductMakeMaterialData&);
    void PointAt(const CraftRecipeRow&);

    Ref<Label> itemNameLabel, itemTimeLabel, invenMtrlCountLabel;
    Ref<Sprite> backSprite;
    Ref<Object> uiArrow;
    std::vector<Ref<ThirdProductNeedMtrl>> mtrlInfo;
};

} // namespace quillhaven
