// Recipes of a workshop with a queue, which the player drags onto its slots.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/queues/craft_recipe.h"
#include "production/workshops/recipe_drag_drop_items.h"

namespace quillhaven
{

class CraftPanel;

class CraftRecipeRow : public Component
{
public:
    s_ThirdProductMakeMaterialData itemData;
    Ref<RecipeDragDropItem> tkDreg; // the recipe's picture

    void SetLeftItemData(const s_ThirdProductMakeMaterialData&, CraftPanel&);
    virtual void RefreshItemData();               // the workshop has learnt it
    virtual bool IsKnown() const { return true; } // to a player of this level

    void on_create() override;

protected:
    template <class Row>
    static void describe(Class<Row> c)
    {
        c.field("tkDreg", &CraftRecipeRow::tkDreg, "itemBtn").field("itemImg", &CraftRecipeRow::itemImg, "itemBtn");
    }

    void SetTouchable(bool canTouch, bool canDrag);
    virtual bool CanBeChosen() const { return true; }

    Ref<CraftPanel> parentScript;
    Ref<Sprite> itemImg;

private:
    // What happens if it is let go here.
    enum Drop
    {
        Nothing,
        Brews,
        LacksMaterial,
    };

    Sequence Carry();
    bool IsNearSlots() const;
    void LookAround();
    void LetGo();

    Running carried;
    bool isHeld = false;
    Drop drop = Nothing;
};

// In mills, bakeries and their like: they learn recipes, and somebody has to run the place.
class ThirdProductLeftItemPrefabScript : public CraftRecipeRow
{
public:
    void RefreshItemData() override;
    bool IsKnown() const override;
    void SocialIconObjChk(); // shows who wants what is made here, unless the player has switched that off
    void LeftItemUpgrade();

    static void describe(Class<ThirdProductLeftItemPrefabScript>);

private:
    bool CanBeChosen() const override; // somebody runs the place, and has learnt it
    bool IsLearnt() const;

    Ref<Label> unlockLabel;
    Ref<Object> upgradeButton, socialIconObj;
    std::vector<Ref<Object>> buyers; // a mark for each: the dragon, the elephant, the whale, bingo, the pass
};

class AdvCraftProductItemPrefabScript : public CraftRecipeRow
{
public:
    static void describe(Class<AdvCraftProductItemPrefabScript> c) { CraftRecipeRow::describe(c); }
};

// To both sides of the workshop
class CraftRecipeList : public Component
{
public:
    static constexpr int inHalf = 4;

    virtual void StartList(CraftPanel&); // all rows of its workshop; again once a hero works there
    void ArrowActiveSet(bool shown);     // there is room for a recipe

    const std::vector<Ref<CraftRecipeRow>>& Rows() const { return rows; } // also those that are hidden

protected:
    template <class List>
    static void describe(Class<List> c)
    {
        using T = CraftRecipeList;
        c.field("rows", &T::rows, "", 8);
        c.field("leftMtrlArrow", &T::leftMtrlArrow).field("rightMtrlArrow", &T::rightMtrlArrow);
    }

private:
    std::vector<Ref<CraftRecipeRow>> rows;
    Ref<Object> leftMtrlArrow, rightMtrlArrow; // from either half of the rows towards the slots
};

// The season's event may add a recipe.
class V3LeftItemScroll : public CraftRecipeList
{
public:
    void StartList(CraftPanel&) override;

    static void describe(Class<V3LeftItemScroll>);

private:
    Ref<CraftRecipeRow> seasonEventPrefabScript;
};

class AdvItemGroup : public CraftRecipeList
{
public:
    static void describe(Class<AdvItemGroup> c) { CraftRecipeList::describe(c); }
};

} // namespace quillhaven
