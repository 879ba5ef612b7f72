#include "town/units/unit_templates.h"

#include "buildings/building_tables.h"
#include "buildings/castle/castle_skins.h"
#include "data/resource_paths.h"
#include "engine/field/unit_layout.h"
#include "engine/pictures.h"
#include "engine/resources.h"
#include "town/people/figures.h"
#include "town/units/unit_tables.h"

namespace quillhaven
{

namespace
{

// How units look: what a model has of its own counts over what its kind has. Heights are for each cell of the narrower
// side, grounds go by name.
struct UnitLooks
{
    static constexpr auto folder = "town";

    Layout grounds = Layout::object();
    std::map<std::string, Layout, std::less<>> kinds, models;

    static void describe(Class<UnitLooks> c) { c.fields<&UnitLooks::grounds, &UnitLooks::kinds, &UnitLooks::models>(); }
};

const char* kindOf(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_ROAD:
        return "road";
    case FIELD_WALL:
        return "wall";
    case FIELD_JOIN_DECO:
        return "gate";
    case FIELD_FACTORY_V0:
        return "field";
    case FIELD_FACTORY_ACT_V0:
        return "crop";
    case FIELD_DECO:
    case FIELD_EVENT_DECO:
    case FIELD_DECO_3DAY:
        return "decoration";
    default:
        return "building";
    }
}

UnitShape shapeOf(FIELD_UNIT_TYPE type)
{
    switch (type)
    {
    case FIELD_ROAD:
        return UnitShape::Road;
    case FIELD_WALL:
        return UnitShape::Wall;
    case FIELD_JOIN_DECO:
        return UnitShape::Gate;
    case FIELD_BRICK_TOWER:
        return UnitShape::Tower;
    default:
        return UnitShape::Building;
    }
}

using UnitsByModel = std::unordered_map<std::string, int>;

UnitsByModel nameModels(const std::vector<FieldUnitData_DB>& units)
{
    UnitsByModel named;
    for (const FieldUnitData_DB& unit : units)
        named.emplace(unit.model_name, unit.unit_index);
    return named;
}

// With the castle, other buildings change their clothes, too.
FIELD_UNIT_TYPE typeInCastleSkin(const std::string& model)
{
    using Worn = std::pair<const std::string*, FIELD_UNIT_TYPE>;
    for (const FieldCastleSkinData_DB& skin : _fieldCastleSkin_DB)
        for (const auto& [worn, type] :
             {Worn(&skin.model_name, FIELD_CASTLE), Worn(&skin.warehouse, FIELD_STORAGE), Worn(&skin.inn, FIELD_INN),
              Worn(&skin.achiv, FIELD_ACHIEVE), Worn(&skin.trainning, FIELD_TRAINING)})
            if (*worn == model)
                return type;
    return FIELD_NONE;
}

// Null when nothing in the tables has that model.
const FieldUnitData_DB* findUnit(const std::string& model)
{
    static MadeFromTable<UnitsByModel, FieldUnitData_DB> units(_fieldUnit_DB, nameModels);
    if (const auto unit = units->find(model); unit != units->end())
        return _fieldUnit_DB.search(unit->second);
    for (const s_TownSkinData& skin : townSkinTable)
        if (skin.modelName == model && !skin.unitIndexHash.empty())
            return _fieldUnit_DB.search(*skin.unitIndexHash.begin());
    if (const FIELD_UNIT_TYPE type = typeInCastleSkin(model))
        for (const FieldUnitData_DB& unit : _fieldUnit_DB)
            if (unit.unit_type == type)
                return &unit;
    return nullptr;
}

std::shared_ptr<const UnitLooks> looks;

UnitFacts factsOf(const FieldUnitData_DB& unit, const std::string& model)
{
    if (!looks)
        looks = findResource<UnitLooks>("unit_looks");
    UnitFacts facts{.name = model,
                    .shape = shapeOf(unit.unit_type),
                    .columns = std::max(1, unit.build_size_x),
                    .rows = std::max(1, unit.build_size_z)};
    const auto add = [&](const auto& from, const std::string& name) {
        if (const auto look = from.find(name); look != from.end())
            read(look->second, facts, {.key = name});
    };
    if (looks)
    {
        add(looks->kinds, kindOf(unit.unit_type));
        add(looks->models, model);
        if (facts.ground.is_string())
            facts.ground = looks->grounds.value(facts.ground.get<std::string>(), Layout::array());
    }
    facts.height *= float(std::min(facts.columns, facts.rows));
    return facts;
}

// The unit's own behaviour, over its shape. Who works there stands before its door; the hero of a workshop waits there,
// works at its right side, and shows at the left one what is done.
Layout behaviour(const FieldUnitData_DB* unit)
{
    constexpr float nearest = 0.45f; // share of the way to the nearest corner
    const auto place = [&](const char* name, float x, float z) {
        return Layout{{"name", name}, {"position", {float(unit->build_size_x) * x, 0, -float(unit->build_size_z) * z}}};
    };
    const bool isRoad = unit && unit->unit_type == FIELD_ROAD;
    Layout model{{"name", "Model"}, {"unit_model_script", Layout::object()}};
    if (unit && kindOf(unit->unit_type) == std::string_view("building"))
        model["children"] = Layout::array({place("char_place", nearest, nearest)});
    if (unit && unit->unit_type == FIELD_MARKET)
        model["children"].push_back({{"name", "shop_place"}}); // of the player's stall
    if (unit && unit->unit_type == FIELD_FACTORY_V3)
        for (const Layout& stand :
             {place("fp_1", nearest, nearest), place("fp_2", nearest, 0), place("fp_3", 0, nearest)})
            model["children"].push_back(stand);
    const Layout holder{
        {"name", "Holder"}, {"unit_frame_script", Layout::object()}, {"children", Layout::array({model})}};
    Layout root{{"FieldUnitObject", Layout::object()}, {"children", Layout::array({holder})}};
    if (isRoad)
        root["FieldRoadScript"] = Layout::object();
    return root;
}

// Behind the curtain of "U_ScreenCurtain_001_3X4" somebody hammers.
Layout hammering(const std::string& name)
{
    const int size = std::min(name[name.size() - 3], name.back()) - '0';
    const Layout curtain{{"name", "unit_curtain"},
                         {"Animator", {{"controller", "curtain"}}},
                         {"upgrade_ani", {{"upgrade_start_time", 0.1}}},
                         {"upgrade_dust", {{"upgrade_start_time", 0.2}, {"upgrade_size", size}}}};
    const Layout model{{"name", "Model"}, {"children", Layout::array({curtain})}};
    return {{"children", {{{"name", "Holder"}, {"children", Layout::array({model})}}}}};
}

// What people hold
LayoutPtr makeWeaponTemplate(const std::string& path)
{
    const std::string name = path.substr(path.rfind('/') + 1);
    if (!pictures().find("", name))
        return nullptr;
    return std::make_shared<const Layout>(
        Layout{{"name", name}, {"FigurePart", {{"atlas", ""}, {"picture", name}, {"height", 0.4}, {"isHeld", true}}}});
}

} // namespace

void forgetUnitLooks()
{
    looks = nullptr;
}

LayoutPtr makeUnitTemplate(const std::string& path)
{
    if (path.starts_with(ResourcePaths::characterPrefabUrl))
        return makeFigure(path);
    if (path.starts_with(ResourcePaths::weaponPrefabUrl))
        return makeWeaponTemplate(path);
    if (!path.starts_with(ResourcePaths::unitPrefabResUrl))
        return nullptr;
    const std::string name = path.substr(path.rfind('/') + 1);
    std::optional<Layout> layout = coverLayout(name);
    const FieldUnitData_DB* unit = nullptr;
    if (!layout)
    {
        unit = findUnit(name);
        const size_t end = unit ? name.size() : std::min(name.rfind('_'), name.size()); // of the model's name
        const std::string model = name.substr(0, end);
        if (!unit)
            unit = findUnit(model);
        if (!unit)
            return nullptr;
        layout = unitLayout(factsOf(*unit, model), name.substr(end));
    }
    mergeLayout(*layout, behaviour(unit));
    if (name.starts_with("U_ScreenCurtain"))
        mergeLayout(*layout, hammering(name));
    return std::make_shared<const Layout>(std::move(*layout));
}

} // namespace quillhaven
