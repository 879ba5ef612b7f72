/*
 * Fills a balloon with the details of the recipe selected in the enclosing CraftPanel and keeps it
 * beside that recipe. Each update reads the selection and the stock anew, so changes show without
 * any notice from outside. SetPointer has to run before PointAt, because it sets the height of the
 * background, from which PointAt works out how far up or down the balloon may go.
 */
#include "production/queues/craft_pointer.h"

#include "engine/text.h"
#include "production/queues/craft_panel.h"
#include "production/queues/craft_recipe_row.h"
#include "production/storehouse/material_stock.h"
#include "ui/localization_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/held_count.h"

namespace quillhaven
{

const LayoutClasses craftPointerClasses{classOf<ThirdProductNeedMtrl>, classOf<ThirdProductPointerGroupScript>};

void ThirdProductNeedMtrl::describe(Class<ThirdProductNeedMtrl> c)
{
    using T = ThirdProductNeedMtrl;
    c.fields<&T::mtrlTexture, &T::mtrlCount, &T::mtrlSaveCount>();
}

void ThirdProductNeedMtrl::NeedItemSet(int material, int needed)
{
    const int held = MaterialInvenCountByIndex(material);
    mtrlTexture->spriteName = materialAllData.find(material).icon;
    mtrlSaveCount->text = toText(held);
    MarkShort(*mtrlSaveCount, held < needed);
    mtrlCount->text = "/" + toText(needed);

    // Two labels form one centred text, such as "3/5", so that the held part can be marked by
    // itself. With widths of 30 and 50 their middles go to -25 and 15, and the whole reaches from
    // -40 to 40.
    const float owned = mtrlSaveCount->printedSize().x, all = owned + mtrlCount->printedSize().x;
    mtrlSaveCount->object().setPosition({(owned - all) / 2, mtrlSaveCount->object().position().y, 0});
    mtrlCount->object().setPosition({owned / 2, mtrlCount->object().position().y, 0});
}

void ThirdProductPointerGroupScript::describe(Class<ThirdProductPointerGroupScript> c)
{
    using T = ThirdProductPointerGroupScript;
    c.fields<&T::itemNameLabel, &T::itemTimeLabel, &T::invenMtrlCountLabel, &T::backSprite, &T::uiArrow>();
    c.field<&T::mtrlInfo>(4);
}

void ThirdProductPointerGroupScript::on_update()
{
    const auto screen = object().getAbove<CraftPanel>();
    // Without a selection the balloon keeps its last content and place.
    if (!screen || !screen->SelectedRecipe())
        return;
    SetPointer(screen->SelectedRecipe()->itemData);
    PointAt(*screen->SelectedRecipe());
}

void ThirdProductPointerGroupScript::SetPointer(const s_ThirdProductMakeMaterialData& recipe)
{
    constexpr int has = 229, low = 306, high = 408;
    constexpr float apart = 120, rowHeight = 102;
    const s_Material& made = materialAllData.find(recipe.material_index);
    const NeededItems needed = IngredientsOf(made);
    itemNameLabel->text = made.name + "x" + toText(recipe.product_material);
    // product_time is already shortened, so the saving is added back to get the full time. A
    // recipe of 240 seconds with 60 saved passes 300 and -60.
    itemTimeLabel->text = IntSecondToTimeLabel2(recipe.product_time + recipe.reduce_time, -recipe.reduce_time);
    invenMtrlCountLabel->text = Text(has) + toText(MaterialInvenCountByIndex(recipe.material_index));

    // Two stand in a row. What is left over stands in the middle.
    const size_t rows = (needed.size() + 1) / 2;
    for (size_t i = 0; i < mtrlInfo.size(); ++i)
    {
        mtrlInfo[i]->object().setActive(i < needed.size());
        // With no ingredients rows is 0, and this skip keeps rows - 1 from being worked out.
        if (i >= needed.size())
            continue;
        const bool isAlone = i % 2 == 0 && i + 1 == needed.size();
        mtrlInfo[i]->NeedItemSet(needed[i].index, needed[i].value);
        // Three ingredients make two rows: the first two stand at x -60 and 60 with y 51, the
        // third alone at x 0 with y -51.
        mtrlInfo[i]->object().setPosition(
            {isAlone ? 0 : apart * (float(i % 2) - 0.5f), rowHeight * (float(rows - 1) / 2 - float(i / 2)), 0});
    }
    backSprite->height = rows > 1 ? high : low;
    const float edge = float(backSprite->height) / 2;
    itemNameLabel->object().setPosition({0, edge - 38, 0});
    itemTimeLabel->object().setPosition({0, edge - 82, 0});
    invenMtrlCountLabel->object().setPosition({0, 36 - edge, 0});
}

// On the side that is turned away from the workshop, where the slots can be seen. A season's recipe has no room there.
void ThirdProductPointerGroupScript::PointAt(const CraftRecipeRow& recipe)
{
    constexpr float distance = 236, edge = 530; // of the screen
    const vec3 place = object().parent()->toLocal(recipe.tkDreg->object().worldPosition());
    const bool isLeft = recipe.itemData.index < CraftRecipeList::inHalf && !recipe.itemData.ofSeason;
    const float side = isLeft ? -1 : 1;
    // The balloon stays within the screen's height: at a height of 408 its middle may reach 326.
    const float highest = edge - float(backSprite->height) / 2, y = std::clamp(place.y, -highest, highest);
    object().setPosition({place.x + side * distance, y, 0});
    // The arrow makes up for the clamping. With the recipe at 400 and the balloon held at 326 it
    // sits 74 above the balloon's middle and still points at the recipe.
    uiArrow->setPosition({-side * float(backSprite->width) / 2, place.y - y, 0});
    uiArrow->setScale({-side, 1, 1});
}

} // namespace quillhaven
