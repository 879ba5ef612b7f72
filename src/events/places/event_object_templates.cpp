#include "events/places/event_object_templates.h"

#include <algorithm>

#include "data/resource_paths.h"
#include "engine/field/unit_layout.h"
#include "engine/resources.h"
#include "events/places/event_object_tables.h"

namespace quillhaven
{

namespace
{

// A place looks as a unit does; around its middle more can stand.
struct PlaceLooks
{
    static constexpr auto folder = "town";

    std::map<std::string, Layout, std::less<>> models, parts;

    static void describe(Class<PlaceLooks> c) { c.fields<&PlaceLooks::models, &PlaceLooks::parts>(); }
};

bool HasFight(const s_EventObjData& place)
{
    constexpr int always = 2, inASeason = 16;
    return place.event_type == always || place.event_type == inASeason;
}

const PlaceLooks& looks()
{
    static const std::shared_ptr<const PlaceLooks> all = findResource<PlaceLooks>("place_looks");
    return *all;
}

void addLook(const std::string& model, UnitFacts& facts)
{
    if (const auto look = looks().models.find(model); look != looks().models.end())
        read(look->second, facts, {.key = model});
}

Layout shapeOf(const s_EventObjData& place)
{
    UnitFacts facts{
        .name = place.model_name, .columns = std::max(1, place.build_size_x), .rows = std::max(1, place.build_size_z)};
    addLook(place.model_name, facts);
    facts.height *= float(std::min(facts.columns, facts.rows));
    Layout shape = unitLayout(facts);
    Layout& parts = shape["children"][0]["children"][0]["children"];
    parts[0]["name"] = "event_frame"; // fingers find it by this name
    if (const auto more = looks().parts.find(place.model_name); more != looks().parts.end())
        parts.insert(parts.end(), more->second.begin(), more->second.end());
    return shape;
}

Layout hidden(const char* name, const std::string& path)
{
    Layout part = *findLayout(path);
    mergeLayout(part, {{"name", name}, {"active", false}});
    return part;
}

// Around the middle of the place: who fights there, the chest, and what floats over them.
void addFight(Layout& root, Layout& middle)
{
    Layout scene{{"name", "scene"}, {"StageScene", Layout::object()}};
    for (const char* group : {"heroGroup", "monsterGroup", "subModelGroup", "subCharGroup", "subEffGroup"})
        scene["children"].push_back({{"name", group}});
    middle.push_back(std::move(scene));
    middle.push_back({{"name", "rewardBoxPosition"}});
    middle.push_back({{"name", "uiHudPosition"}, {"position", {0, 2.8, 0}}});
    root["HVFieldCombatScript"] = Layout::object();
}

Layout behaviourOf(const s_EventObjData& place)
{
    const Layout shine = hidden("Shine", "FieldObject/Effect/Eff_PlaceShine");
    const Layout icon = hidden("TouchIcon", "FieldObject/Event/TouchIcon");
    const Layout model{{"name", "Model"}, {"event_model_script", Layout::object()}};
    Layout root{{"HVEventObjectScript", {{"touchIcon", "Holder/TouchIcon"}, {"effect", "Holder/Shine"}}}};
    Layout middle = Layout::array({model, shine, icon});
    if (HasFight(place))
        addFight(root, middle);
    root["children"] = Layout::array({{{"name", "Holder"}, {"children", std::move(middle)}}});
    return root;
}

} // namespace

std::string PictureOfPlace(const std::string& model, int stepsDone)
{
    UnitFacts facts;
    addLook(model, facts);
    return facts.pictures.empty() ? "" : facts.pictures[std::min(size_t(stepsDone), facts.pictures.size() - 1)];
}

LayoutPtr makeEventObjectTemplate(const std::string& path)
{
    if (!path.starts_with(ResourcePaths::eventPrefabUrl))
        return nullptr;
    const std::string model = path.substr(ResourcePaths::eventPrefabUrl.size());
    const auto place = std::ranges::find(eventObjAllData, model, &s_EventObjData::model_name);
    if (place == eventObjAllData.end())
        return nullptr;
    Layout layout = shapeOf(*place);
    mergeLayout(layout, behaviourOf(*place));
    return std::make_shared<const Layout>(std::move(layout));
}

} // namespace quillhaven
