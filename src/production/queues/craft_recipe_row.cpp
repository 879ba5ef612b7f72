/*
 * Follows a recipe from the press to the drop and decides how its row may be touched. A press
 * starts Carry, which selects the recipe in the panel, calls LookAround on each frame of the drag
 * and leaves the outcome to LetGo. The member drop links these steps: it remembers whether a
 * preview lies in a slot or material was lacking. What the player may press or drag is set by
 * RefreshItemData, which the rows of workshops with levels override.
 */
#include "production/queues/craft_recipe_row.h"

#include "engine/preferences.h"
#include "engine/ui/button.h"
#include "production/queues/craft_panel.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/units/field_unit.h"
#include "ui/number_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

// Dragging it onto a slot

void CraftRecipeRow::on_create()
{
    listenTo(tkDreg->object()).onPress.push_back([this](Object&, bool pressed) {
        // Set before Carry starts, because Carry waits for either a drag or the release and would
        // otherwise take the press for one already over.
        isHeld = pressed;
        if (pressed && CanBeChosen())
            restart(carried, Carry());
    });
}

Sequence CraftRecipeRow::Carry()
{
    const auto isDecided = [this] { return tkDreg->dragging() || !isHeld; };
    // Clears what an earlier carry left, so a mere tap, which skips the loop, reaches LetGo with
    // nothing to do.
    drop = Nothing;
    parentScript->LeftItemClick(*this);
    co_await until(isDecided);
    for (; tkDreg->dragging(); co_await nextFrame())
        LookAround();
    parentScript->LeftItemRelease();
    LetGo();
}

bool CraftRecipeRow::IsNearSlots() const
{
    // The picture's world position is brought into the panel's own space, in which the panel tests
    // its box.
    return parentScript->BoxDisState(parentScript->object().toLocal(tkDreg->object().worldPosition()));
}

void CraftRecipeRow::LookAround()
{
    const bool isNear = IsNearSlots();
    // The preview is removed while drop still says Brews, as the next step forgets it.
    if (!isNear && drop == Brews)
        parentScript->SlotDeleteMaterialSprite();
    if (!isNear)
        drop = Nothing;
    else if (drop != Brews && parentScript->SlotActionActiveState())
    {
        // Asked again on each frame until it is Brews, so material that arrives during the drag
        // still counts, while the preview is inserted just once.
        drop = parentScript->RightItemChack() ? Brews : LacksMaterial;
        if (drop == Brews)
            parentScript->InsertMaterialSprite();
    }
    parentScript->ExclamationMarkSet(isNear);
}

// By then somebody may have taken or brought what it needs.
void CraftRecipeRow::LetGo()
{
    const bool hasAll = parentScript->RightItemChack();
    // Stands before MakeMaterial: the mark's message asks for a free slot, and the new product
    // could have taken the last one.
    parentScript->ExclamationMarkSet(false);
    // Four cases: a preview with everything at hand is made, a preview that now lacks something is
    // removed, a lack that persists opens the purchase, and a lack that has ended does nothing.
    if (drop == Brews && hasAll)
        parentScript->MakeMaterial();
    else if (drop == Brews)
        parentScript->SlotDeleteMaterialSprite();
    else if (drop == LacksMaterial && !hasAll)
        parentScript->StartBuyMaterialPopup();
}

// What it shows

void CraftRecipeRow::SetLeftItemData(const s_ThirdProductMakeMaterialData& recipe, CraftPanel& panel)
{
    itemData = recipe;
    parentScript = panel;
    itemImg->spriteName = materialAllData.find(recipe.material_index).icon;
    // Last, because overrides read both itemData and parentScript.
    RefreshItemData();
}

void CraftRecipeRow::RefreshItemData()
{
    SetTouchable(true, true);
}

void CraftRecipeRow::SetTouchable(bool canTouch, bool canDrag)
{
    itemImg->object().get<TouchArea>()->setEnabled(canTouch);
    tkDreg->interactable = canDrag;
}

const LayoutClasses craftRecipeRowClasses{classOf<AdvCraftProductItemPrefabScript>, classOf<AdvItemGroup>,
                                          classOf<ThirdProductLeftItemPrefabScript>};

// In mills, bakeries and their like

void ThirdProductLeftItemPrefabScript::describe(Class<ThirdProductLeftItemPrefabScript> c)
{
    using T = ThirdProductLeftItemPrefabScript;
    CraftRecipeRow::describe(c);
    c.fields<&T::unlockLabel, &T::upgradeButton, &T::socialIconObj>();
    c.field<&T::buyers>("socialIconObj", 5);
    c.click("upgradeButton", &T::LeftItemUpgrade);
}

bool ThirdProductLeftItemPrefabScript::IsKnown() const
{
    // Depends on the player's level, whereas IsLearnt asks for the level of the workshop. A recipe
    // can be known but not yet learnt.
    return itemData.ofSeason ||
           UserDataManager::Instance()->UserLevel() >= materialAllData.find(itemData.material_index).level;
}

void ThirdProductLeftItemPrefabScript::RefreshItemData()
{
    constexpr Color grey{0.50980f, 0.50980f, 0.50980f, 0.74510f};
    const FieldUnit& workshop = *parentScript->fieldUnit;
    const bool isKnown = IsKnown();
    // With unlock_level 5, a workshop of level 4 gives 1: the upgrade is offered and the picture
    // keeps its colour, but cannot be dragged. Level 3 gives 2 and a grey picture, level 5 or more
    // gives 0 or less.
    const int lessons = itemData.ofSeason ? 0 : itemData.unlock_level - workshop.level; // until it can be made
    const bool isRun = workshop.cur_hero_user_index > 0;
    unlockLabel->text = isKnown ? "" : LevelText(materialAllData.find(itemData.material_index).level);
    upgradeButton->setActive(isKnown && lessons == 1);
    upgradeButton->get<Button>()->setEnabled(isRun); // somebody has to learn it
    itemImg->color = isKnown && lessons <= 1 ? Color() : grey;
    // Dragging needs a worker as well as a known and learnt recipe. Touching is wider: even
    // without a worker, unknown recipes and those one level away react.
    SetTouchable(isRun || !isKnown || lessons == 1, isRun && isKnown && lessons <= 0);
    SocialIconObjChk();
}

bool ThirdProductLeftItemPrefabScript::IsLearnt() const
{
    return itemData.ofSeason || itemData.unlock_level <= parentScript->fieldUnit->level;
}

bool ThirdProductLeftItemPrefabScript::CanBeChosen() const
{
    return parentScript->fieldUnit->cur_hero_user_index > 0 && IsLearnt();
}

void ThirdProductLeftItemPrefabScript::SocialIconObjChk()
{
    const bool isOffered = !itemData.ofSeason && IsKnown() && IsLearnt();
    socialIconObj->setActive(isOffered && preferences().number("SocialToggle") == 0);
    // The buyers' marks are brought up to date even while the player's setting hides their group.
    if (isOffered)
        SocialShopManager::Instance()->SocialMarketNeedMtrlChk(itemData.material_index, buyers);
}

void ThirdProductLeftItemPrefabScript::LeftItemUpgrade()
{
    if (parentScript->fieldUnit->cur_hero_user_index > 0)
        parentScript->UpgreadBtnClick(*this);
}

} // namespace quillhaven
