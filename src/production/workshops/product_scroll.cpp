/*
 * Lists a building's products, one row for each line of its product_info, and fills a row when the
 * scroll asks for it. The building is read only at the start, so a change in its work shows on the
 * buttons after StartProductScroll runs again.
 */
#include "production/workshops/product_scroll.h"

#include "core/game_res_manager.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "production/product_start.h"
#include "town/units/field_unit.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

const LayoutClasses productScrollClass{classOf<ProductScroll>};

void ProductScroll::describe(Class<ProductScroll> c)
{
    c.base<VKScroll>();
}

void ProductScroll::StartProductScroll(const FieldUnit& building)
{
    enum Texts
    {
        Idle = 236,
        // Guards and AtWork count on from here as 286 and 287, so a name put between them would
        // shift their texts.
        GuardsAway = 285,
        Guards,
        AtWork,
    };
    const bool isBusy = building.timeSpan() > Duration(), isHouse = building.unit_type == FIELD_HOUSE;
    productName = Text(isHouse ? (isBusy ? GuardsAway : Guards) : isBusy ? AtWork : Idle);
    ProductList.clear();
    for (int line = 0; line < int(building._unit_DB().product_info.size()); ++line)
        ProductList.push_back(NewProduct(building, line));
    // Comes last, because the rows are filled from the list and the button text set above.
    ShowRows(int(ProductList.size()));
}

void ProductScroll::itemCustom(Object& row, int index)
{
    // The scroll's index may be negative; its size alone picks the product, so -3 shows the same
    // one as 3.
    const s_Material& product = ProductList[size_t(std::abs(index))];
    const auto icon = row.child("Texture")->get<Sprite>();
    row.child("Name")->get<Label>()->text = product.name;
    row.child("Button")->getBelow<Label>().front()->text = productName;
    icon->atlas = GameResManager::Instance()->GetUiItemAtlas();
    icon->spriteName = product.icon;
}

} // namespace quillhaven
