#include "town/inhabitants/figures.h"

#include "data/resource_paths.h"
#include "engine/field/unit_layout.h"
#include "engine/resources.h"

namespace quillhaven
{

namespace
{

struct Figure
{
    std::vector<std::string> head, body; // the parts, from the lowest
    std::map<std::string, std::string, std::less<>> colors;
    float size = 1;

    static void describe(Class<Figure> c)
    {
        c.field("head", &Figure::head).field("body", &Figure::body);
        c.field("colors", &Figure::colors).field("size", &Figure::size);
    }
};

// The layers of parts name their colours by what is coloured: "hair", or "hair 80" for a darker shade of it. They may
// say on which "side" they are seen, and a "behind" puts them below all others: long hair, say.
struct Figures
{
    static constexpr auto folder = "town";

    std::map<std::string, Layout, std::less<>> parts;
    std::map<std::string, std::string, std::less<>> colors; // of who has no others
    std::map<std::string, Figure, std::less<>> people;

    static void describe(Class<Figures> c)
    {
        c.field("parts", &Figures::parts).field("colors", &Figures::colors).field("people", &Figures::people);
    }
};

const Figures& figures()
{
    static const auto read = findResource<Figures>("figures");
    static const Figures none;
    return read ? *read : none;
}

enum class Side
{
    Front,
    Back
};

class Drawing
{
public:
    explicit Drawing(const Figure& figure) : figure_(figure) {}

    void frame(vec2 size)
    {
        layers.push_back({{"box",
                           {{"size", {size.x, size.y}},
                            {"radius", 0},
                            {"border", 0},
                            {"shadow", 0},
                            {"top", "00000000"},
                            {"bottom", "00000000"}}}});
    }

    void add(const std::vector<std::string>& parts, Side side, vec2 at = vec2(0), float scale = 1)
    {
        for (const bool behind : {true, false})
            for (const std::string& part : parts)
                if (const auto found = figures().parts.find(part); found != figures().parts.end())
                    for (const Layout& layer : found->second)
                        if (layer.value("behind", false) == behind && isSeen(layer, side))
                            layers.push_back(painted(layer, at, scale));
    }

    Layout layers = Layout::array();

private:
    static bool isSeen(const Layout& layer, Side side)
    {
        const std::string seen = layer.value("side", "");
        return seen.empty() || seen == (side == Side::Front ? "front" : "back");
    }

    Layout painted(Layout layer, vec2 at, float scale) const
    {
        layer.erase("side");
        layer.erase("behind");
        for (const char* key : {"color", "below"})
            if (layer.contains(key))
                layer[key] = colorOf(layer[key]);
        for (const char* key : {"radius", "height"})
            if (layer.contains(key))
                layer[key] = layer[key].get<float>() * scale;
        const auto move = [scale](Layout& place, vec2 by) {
            place = {place[0].get<float>() * scale + by.x, place[1].get<float>() * scale + by.y};
        };
        layer.emplace("at", Layout{0, 0});
        move(layer["at"], at);
        for (const auto& [places, by] : {std::pair("shape", vec2(0)), {"again", at}})
            if (layer.contains(places))
                for (Layout& place : layer[places])
                    move(place, by);
        return layer;
    }

    std::string colorOf(const std::string& name) const
    {
        const size_t end = std::min(name.find(' '), name.size());
        const std::string thing = name.substr(0, end);
        for (const auto* colors : {&figure_.colors, &figures().colors})
            if (const auto found = colors->find(thing); found != colors->end())
                return end == name.size() ? found->second : shade(found->second, std::stof(name.substr(end)) / 100);
        return name;
    }

    static std::string shade(const std::string& color, float light)
    {
        const Color from = parseColor(color).value_or(Color());
        char text[16];
        std::snprintf(text, sizeof text, "%02x%02x%02x%02x", toByte(from.r * light), toByte(from.g * light),
                      toByte(from.b * light), toByte(from.a));
        return text;
    }

    const Figure& figure_;
};

} // namespace

std::optional<Layout> drawFigure(const std::string& atlas, const std::string& picture)
{
    const bool isPortrait = atlas == "UI/IconCharTb_Texture";
    if (!isPortrait && atlas != "People")
        return {};
    const size_t end = isPortrait ? picture.size() : std::min(picture.find(' '), picture.size());
    const auto found = figures().people.find(picture.substr(0, end));
    if (found == figures().people.end())
        return {};
    const Figure& figure = found->second;
    Drawing drawing(figure);
    const std::string what = picture.substr(end);
    const Side side = what.ends_with("back") ? Side::Back : Side::Front;
    if (isPortrait)
    {
        drawing.frame({128, 128});
        drawing.add(figure.body, side, {0, 46}, 1.6f);
        drawing.add(figure.head, side, {-3, -8}, 1.15f);
    }
    else if (what.starts_with(" head"))
    {
        drawing.frame({100, 110});
        drawing.add(figure.head, side);
    }
    else if (what.starts_with(" body"))
    {
        drawing.frame({80, 70});
        drawing.add(figure.body, side);
    }
    else if (what == " hand")
    {
        drawing.frame({20, 30});
        drawing.add({"hand"}, side);
    }
    else if (what == " foot")
    {
        drawing.frame({24, 36});
        drawing.add({"foot"}, side);
    }
    else
    {
        drawing.frame({100, 190});
        drawing.add({"foot"}, side, {-9, 77});
        drawing.add({"foot"}, side, {9, 77});
        drawing.add(figure.body, side, {0, 40});
        drawing.add({"hand"}, side, {-21, 42});
        drawing.add({"hand"}, side, {21, 42});
        drawing.add(figure.head, side, {0, -30});
    }
    return drawing.layers;
}

} // namespace quillhaven
