#include "engine/field/unit_layout.h"
#include "engine/json.h"

#include <cmath>
#include <cstdio>

namespace engine
{

namespace
{

struct Size
{
    int columns, rows;
    float height;

    float toCorner() const { return std::sqrt(0.5f) * float(std::min(columns, rows)); } // from the middle
    float front() const { return 0.33f * toCorner(); }
};

Layout sprite(const std::string& picture, float height, float front = 0)
{
    return {{"picture", picture}, {"height", height}, {"front", front}};
}

Layout standing(const std::string& picture, float height, float front = 0)
{
    Layout inTheOpen = sprite(picture, height, front);
    inTheOpen["isInTheOpen"] = true;
    return inTheOpen;
}

constexpr float flatness = 0.55f, steepness = 0.84f; // of the ground and of what stands on it, as the town is seen
constexpr float lowestFloor = 0.6f;                  // of a tower: its height in cells

Layout hitBox(const Size& size, float height)
{
    return {{"centre", {0, height / 2, 0}}, {"size", {size.columns, height, size.rows}}};
}

// On the screen its far corner ends where the picture does, so that what stands behind can be touched.
Layout buildingBox(const Size& size)
{
    return hitBox(size, std::max(0.1f, (size.height - flatness * (size.front() + size.toCorner())) / steepness));
}

// On the screen it ends where its farthest plants do, but the middle of another field behind it can be touched.
Layout fieldBox(const Size& size, int plants)
{
    const float toCorner = std::sqrt(0.5f) / float(plants); // from the first of them
    const float highest = 0.42f * float(std::min(size.columns, size.rows));
    return hitBox(size, std::min(highest, (size.height - flatness * toCorner) / steepness));
}

// A finger comes back to where the plants stood, and that is a little beyond the far edge of what they have left bare.
Layout soilBox(const Size& size)
{
    return hitBox(size, 0.2f * float(std::min(size.columns, size.rows)));
}

Layout touchedBox(const UnitFacts& facts, Size size)
{
    if (facts.plants > 0)
        return fieldBox(size, facts.plants);
    if (size.height == 0 && facts.shape != UnitShape::Road)
        return soilBox(size);
    if (facts.shape == UnitShape::Tower)
        size.height += steepness * (lowestFloor + 1); // up to its roof
    return buildingBox(size);
}

Layout patches(const Layout& list, const Size& size)
{
    return {{"patches", list}, {"columns", size.columns}, {"rows", size.rows}};
}

Layout shadow(const std::string& picture, const Size& size)
{
    Layout cast = sprite(picture, size.height, size.front());
    cast["isShadow"] = true;
    return {{"name", "unit_shadow"}, {"FieldSprite", cast}};
}

std::string partName(int number)
{
    char name[16];
    std::snprintf(name, sizeof name, "unit_sub_%02d", number);
    return name;
}

Layout part(int number, Layout picture, vec3 position = vec3(0))
{
    return {{"name", partName(number)},
            {"position", {position.x, position.y, position.z}},
            {"FieldSprite", std::move(picture)}};
}

Layout tree(const std::string& name, const Size& size, Layout parts)
{
    const Layout model{{"name", "Model"}, {"Animator", {{"controller", "unit"}}}, {"children", std::move(parts)}};
    const Layout holder{{"name", "Holder"},
                        {"position", {float(size.columns) / 2, 0, -float(size.rows) / 2}},
                        {"Footprint", {{"columns", size.columns}, {"rows", size.rows}}},
                        {"children", Layout::array({model})}};
    return {{"name", name}, {"children", Layout::array({holder})}};
}

// A road draws itself; its pieces only tell which neighbours it joins.
void makeRoad(Layout& parts)
{
    Layout& base = parts[0];
    base["RoadSurface"] = base["CellPatches"];
    base["RoadSurface"]["kerb"] = "5a3c1e38";
    base.erase("CellPatches");
    constexpr int pieces = 16;
    for (int piece = 1; piece <= pieces; ++piece)
        parts.push_back({{"name", partName(piece)}, {"active", piece == 1}});
}

// A storey is a cell high. The roof comes first and the first storey fourth: the game shows a tower's first parts, up
// to the last storey that it has, and lifts the roof.
void addStoreys(Layout& parts, const std::string& picture, const Size& size)
{
    constexpr int storeys = 5;
    const auto piece = [&](int number, const char* kind, float up) {
        return part(number, standing(picture + kind, size.height, size.front()), {0, up, 0});
    };
    parts.push_back(piece(1, "_roof", lowestFloor + 1));
    parts.push_back(shadow(picture, size));
    for (int storey = 0; storey < storeys; ++storey)
    {
        parts.push_back(piece(storey + 2, "_storey", lowestFloor + float(storey)));
        parts.back()["active"] = storey == 0;
    }
}

void addJoins(Layout& parts, const std::string& picture, float height, vec3 first, vec3 second)
{
    parts.push_back(part(1, standing(picture, height), first));
    parts.push_back(part(2, standing(picture, height), second));
    for (const size_t join : {1, 2})
        parts[join]["active"] = false;
}

Layout plantPlaces(const Size& size, int plants)
{
    Layout places = Layout::array();
    const auto middleOf = [plants](int index, int cells) {
        return (float(index) + 0.5f) / float(plants) - float(cells) / 2;
    };
    for (int row = 0; row < size.rows * plants; ++row)
        for (int column = 0; column < size.columns * plants; ++column)
            places.push_back({middleOf(column, size.columns), 0, -middleOf(row, size.rows)});
    return places;
}

void addStates(Layout& parts, const UnitFacts& facts, const Size& size)
{
    for (const std::string& picture : facts.states)
    {
        parts.push_back(part(int(parts.size()), standing(picture, facts.height, size.front())));
        parts.back()["active"] = false;
    }
}

// In a group of their own, so that the first one is switched as the first.
Layout plants(const UnitFacts& facts, const Size& size)
{
    Layout stages = Layout::array();
    for (const std::string& picture : facts.states)
    {
        Layout plant = sprite(picture, facts.height);
        plant["pieces"] = plantPlaces(size, facts.plants);
        stages.push_back(part(int(stages.size()) + 1, std::move(plant)));
        stages.back()["active"] = stages.size() == 1;
    }
    return {{"name", "axis_plants"}, {"children", std::move(stages)}};
}

} // namespace

void UnitFacts::describe(Class<UnitFacts> c)
{
    c.fields<&UnitFacts::pictures, &UnitFacts::height, &UnitFacts::states, &UnitFacts::plants, &UnitFacts::ground>();
}

Layout unitLayout(const UnitFacts& facts, std::string_view suffix)
{
    const bool flipped = suffix == "_flip";
    const int look = flipped || suffix.empty() ? 1 : std::atoi(std::string(suffix.substr(1)).c_str());
    Size size{facts.columns, facts.rows, facts.height};
    if (flipped)
        std::swap(size.columns, size.rows);

    // The first part always shows and is what can be touched; the others are switched by their order or number.
    Layout base{{"name", "unit_base"}, {"HitBox", touchedBox(facts, size)}};
    std::string picture;
    if (!facts.pictures.empty())
    {
        picture = facts.pictures[size_t(std::clamp(look, 1, int(facts.pictures.size()))) - 1];
        base["FieldSprite"] = standing(picture, size.height, size.front());
    }
    if (!facts.ground.empty() || facts.shape == UnitShape::Road)
        base["CellPatches"] = patches(facts.ground, size);
    if (flipped)
        base["scale"] = {-1, 1, 1};
    Layout parts = Layout::array({base});

    const std::string& join = facts.states.empty() ? picture : facts.states.front();
    const float column = float(size.columns) / 2, row = float(size.rows) / 2;
    if (facts.shape == UnitShape::Road)
        makeRoad(parts);
    else if (facts.shape == UnitShape::Wall)
        addJoins(parts, join, size.height, {0, 0, -row}, {column, 0, 0});
    else if (facts.shape == UnitShape::Gate && flipped)
        addJoins(parts, join, size.height, {0, 0, row}, {0, 0, -row});
    else if (facts.shape == UnitShape::Gate)
        addJoins(parts, join, size.height, {-column, 0, 0}, {column, 0, 0});
    else if (facts.shape == UnitShape::Tower)
        addStoreys(parts, picture, size);
    else if (facts.plants > 0)
        parts.push_back(plants(facts, size));
    else
        addStates(parts, facts, size);
    if (!picture.empty() && facts.shape != UnitShape::Tower)
        parts.push_back(shadow(picture, size));
    return tree(facts.name + std::string(suffix), size, std::move(parts));
}

std::optional<Layout> coverLayout(const std::string& name)
{
    int stage = 0;
    Size size{0, 0, 0};
    const bool isSite = std::sscanf(name.c_str(), "U_work_%3d_%dX%d", &stage, &size.columns, &size.rows) == 3;
    if (!isSite && std::sscanf(name.c_str(), "U_ScreenCurtain_%3d_%dX%d", &stage, &size.columns, &size.rows) != 3)
        return {};
    const int width = std::min(size.columns, size.rows);
    if (!isSite)
    {
        size.height = 1.1f * float(width);
        const Layout curtain{{"name", "unit_curtain"}, {"FieldSprite", sprite("curtain", size.height, size.front())}};
        return tree(name, size, Layout::array({curtain, shadow("curtain", size)}));
    }
    size.height = float(width) * (0.5f + 0.15f * float(stage));
    const Layout frame{
        {"name", "work_frame"},
        {"HitBox", buildingBox(size)},
        {"FieldSprite", sprite(stage <= 2 ? "foundations" : "building_site", size.height, size.front())}};
    const Layout earth{{"name", "work_ground"}, {"CellPatches", patches({{{"color", "b48c5a"}}}, size)}};
    const Layout planks{
        {"name", "work_water"}, {"active", false}, {"CellPatches", patches({{{"color", "a0784b"}}}, size)}};
    return tree(name, size, Layout::array({frame, earth, planks}));
}

} // namespace engine
