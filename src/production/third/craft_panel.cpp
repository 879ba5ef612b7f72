/*
 * Answers the questions of rows and boxes with false and takes their actions without effect, so
 * that callers find a panel that is not busy, has no place for a recipe and collects nothing.
 */
#include "production/third/craft_panel.h"

#include "production/third/craft_recipe_row.h"

namespace quillhaven
{

bool CraftPanel::IsBusy() const
{
    return false;
}

void CraftPanel::LeftItemClick(CraftRecipeRow&)
{}

void CraftPanel::LeftItemRelease()
{}

bool CraftPanel::BoxDisState(vec3) const
{
    return false;
}

bool CraftPanel::RightItemChack() const
{
    return false;
}

bool CraftPanel::SlotActionActiveState() const
{
    return false;
}

void CraftPanel::InsertMaterialSprite()
{}

void CraftPanel::SlotDeleteMaterialSprite()
{}

void CraftPanel::ExclamationMarkSet(bool)
{}

void CraftPanel::MakeMaterial()
{}

void CraftPanel::StartBuyMaterialPopup()
{}

bool CraftPanel::MakeMaterialComplete(int)
{
    return false;
}

} // namespace quillhaven
