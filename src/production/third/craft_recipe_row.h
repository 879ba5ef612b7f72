// Recipes of a workshop with a queue, which the player drags onto its slots.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "production/third/craft_recipe.h"

namespace quillhaven
{

class CraftPanel;

class CraftRecipeRow : public Component
{
public:
    s_ThirdProductMakeMaterialData itemData;

    virtual void RefreshItemData() {} // the workshop has learnt it
};

class CraftRecipeList : public Component
{
public:
    virtual void StartList(CraftPanel&) {}         // all rows of its workshop; again once a hero works there
    virtual void ArrowActiveSet(bool /*shown*/) {} // there is room for a recipe
};

} // namespace quillhaven
