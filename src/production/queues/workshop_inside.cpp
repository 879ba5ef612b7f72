/*
 * Builds the layout of a workshop's room from the path that is asked for, and moves its tools
 * while the craft queue runs. makeWorkshopInside cuts a model name out of the path, finds the
 * building with that model and merges its goods and tools into a common template. The component
 * then compares the end of the queue with the server's time on each update.
 */
#include "production/queues/workshop_inside.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "data/resource_paths.h"
#include "engine/json.h"
#include "engine/pictures.h"
#include "production/queues/craft_panel.h"
#include "production/storehouse/material_tables.h"
#include "town/units/field_unit.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

namespace
{

// Two full shelves of what is made there
Layout goodsOf(const FieldUnitData_DB& workshop)
{
    constexpr int places = 8, onShelf = 4;
    constexpr float apart = 74, betweenShelves = 140;
    const auto& made = workshop.product_info;
    Layout goods = Layout::array();
    // Products repeat until the eight places are full: with three products, place 4 shows number 4
    // % 3 = 1. The check for an empty list also keeps the remainder from dividing by zero.
    for (int i = 0; i < places && !made.empty(); ++i)
    {
        const std::string& icon = materialAllData.find(made[size_t(i) % made.size()].product_index).icon;
        // Place 5 is the second on the lower shelf: x is 74 * (5 % 4) = 74, y is -140 * (5 / 4) =
        // -140, as whole numbers divide without a rest.
        goods.push_back({{"position", {apart * float(i % onShelf), -betweenShelves * float(i / onShelf), 0}},
                         {"Sprite", {{"spriteName", icon}, {"width", 66}, {"height", 66}, {"depth", 3}}}});
    }
    return goods;
}

Layout toolsOf(const std::string& name)
{
    const std::string shown = pictures().find("", name) ? name : "craft_bench";
    const vec2 size = pictures().find("", shown)->size;
    return {{"spriteName", shown}, {"width", int(size.x)}, {"height", int(size.y)}};
}

} // namespace

LayoutPtr makeWorkshopInside(const std::string& path)
{
    constexpr std::string_view ending = "_in";
    // Without a slash, rfind gives npos, and npos + 1 is 0, so the whole path is the name.
    const std::string name = path.substr(path.rfind('/') + 1);
    if (!path.starts_with(ResourcePaths::uI_ProductionUrl) || !name.ends_with(ending))
        return nullptr;
    const std::string model = name.substr(0, name.size() - ending.size());
    const auto workshop = std::ranges::find(_fieldUnit_DB, model, &FieldUnitData_DB::model_name);
    if (workshop == _fieldUnit_DB.end())
        return nullptr;
    // A copy, so that merging leaves the template as it is for the next workshop.
    Layout inside = *findLayout(ResourcePaths::uI_ProductionUrl + "WorkshopInside");
    mergeLayout(inside, {{"name", name},
                         {"children",
                          {{{"name", "Goods"}, {"children", goodsOf(*workshop)}},
                           {{"name", "Work"}, {"children", {{{"name", "Tools"}, {"Sprite", toolsOf(name)}}}}}}}});
    return std::make_shared<const Layout>(std::move(inside));
}

const LayoutClasses thirdProductInStoreClass{classOf<ThirdProductInStoreScript>};

void ThirdProductInStoreScript::describe(Class<ThirdProductInStoreScript> c)
{
    c.field<&ThirdProductInStoreScript::animator>("Work");
}

void ThirdProductInStoreScript::on_update()
{
    const auto screen = object().getAbove<CraftPanel>();
    if (!screen || !screen->fieldUnit)
        return;
    const bool works = CraftQueueEnd(*screen->fieldUnit) > GameTimeManager::Instance()->g_ServerTime;
    // isAtWork is empty at first and so differs from either value: the first update with a
    // building plays an animation, later ones only when the state changes.
    if (std::exchange(isAtWork, works) != works)
        animator->play(works ? "T_Action" : "Idle");
}

} // namespace quillhaven
