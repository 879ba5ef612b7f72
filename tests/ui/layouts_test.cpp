// What all layouts have in common, read as data, with their templates.
#include <algorithm>
#include <filesystem>
#include <map>

#include <gtest/gtest.h>

#include "engine/joined_files.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "engine/picture_maker.h"
#include "engine/runtime.h"
#include "engine/vectors.h"
#include "town/people/figures.h"
#include "ui/widgets/screen_fit.h"

namespace
{

using namespace quillhaven;

constexpr vec2 screen{1920, 1080};
constexpr float tallest = 3000; // of such a width

Layout withTemplate(const Layout& node)
{
    if (!node.contains("template"))
        return node;
    const LayoutPtr below = findLayout(node["template"]);
    Layout whole = below ? withTemplate(*below) : Layout::object();
    mergeLayout(whole, node);
    return whole;
}

// `find` adds the places in a layout that are wrong. It is given one above the layout's own objects.
std::vector<std::string> findInAll(void (*find)(const Layout&, const std::string& path, std::vector<std::string>&))
{
    const std::filesystem::path folder = "content/layouts";
    setLayoutFolder(folder);
    std::vector<std::string> found;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
        {
            const std::string name = std::filesystem::relative(file.path(), folder).replace_extension();
            if (const LayoutPtr layout = findLayout(name))
                find({{"children", Layout::array({*layout})}}, name, found);
        }
    return found;
}

// --- A scene that fills a screen of 16:9 fills a tall window, too: else the town shows above and below it

// What fades towards its edges hides nothing.
bool isLight(const std::string& picture)
{
    return picture.ends_with("_light") || picture.ends_with("_rays") || picture.ends_with("_shadow");
}

// Of a picture from the screen's left edge to its right one: from where to where it reaches upwards.
std::optional<vec2> stripOf(const Layout& node)
{
    for (const char* kind : {"Sprite", "TextureView"})
    {
        const Layout look = node.value(kind, Layout::object());
        const Layout place = node.value("position", Layout{0, 0, 0}), scale = node.value("scale", Layout{1, 1, 1});
        const vec2 size = vec2(look.value("width", 0.f), look.value("height", 0.f)) *
                          vec2(scale[0].get<float>(), scale[1].get<float>());
        if (size.x / 2 < screen.x / 2 + std::abs(place[0].get<float>()) || isLight(look.value("spriteName", "")))
            continue;
        const float middle = place[1], height = node.contains("UIBackResolution") ? tallest * 2 : size.y;
        return vec2(middle - height / 2, middle + height / 2);
    }
    return {};
}

bool areFilled(std::vector<vec2> strips, float height)
{
    float reached = -height / 2;
    std::ranges::sort(strips, {}, &vec2::x);
    for (const vec2 strip : strips)
        if (strip.x <= reached)
            reached = std::max(reached, strip.y);
    return reached >= height / 2;
}

// Pictures side by side make a scene. Some classes fit theirs themselves.
void findGaps(const Layout& unread, const std::string& path, std::vector<std::string>& gaps)
{
    const Layout node = withTemplate(unread);
    if (node.contains("FrameScreenShot"))
        return;
    std::vector<vec2> strips;
    for (const Layout& child : node.value("children", Layout::array()))
    {
        const Layout whole = withTemplate(child);
        if (const auto strip = stripOf(whole); strip && !whole.contains("RaidBackdrop"))
            strips.push_back(*strip);
        findGaps(child, path + '/' + child.value("name", "?"), gaps);
    }
    if (areFilled(strips, screen.y) && !areFilled(strips, tallest))
        gaps.push_back(path);
}

TEST(Layouts, ScenesFillTallWindows)
{
    EXPECT_EQ(findInAll(findGaps), std::vector<std::string>())
        << "give their pictures a UIBackResolution, or a SceneBelow";
}

// --- A picture keeps its shape

// By name and by "atlas/name", where the first of a name counts.
std::map<std::string, OrderedJson> readPictures()
{
    std::map<std::string, OrderedJson> pictures;
    const OrderedJson atlases = readJoinedFiles("content/pictures", 2);
    for (const auto& [atlas, entries] : atlases.items())
        if (entries.is_object())
            for (const auto& [name, layers] : entries.items())
                for (const std::string& known : {name, atlas + "/" + name})
                    pictures.emplace(known, layers);
    return pictures;
}

// Everybody knows how a thing, a face or a letter looks. Plates have borders, and walls, light and shadows are made of
// plain shapes: these are there to be stretched.
bool hasShape(const std::string& picture)
{
    static const std::map<std::string, OrderedJson> pictures = readPictures();
    const auto found = pictures.find(picture);
    const auto shows = [](const OrderedJson& layer) {
        return layer.contains("emoji") || layer.contains("text") || hasShape(layer.value("picture", ""));
    };
    if (found == pictures.end())
        return !picture.empty(); // somebody of the town
    return found->second.is_array() ? std::ranges::any_of(found->second, shows) : shows(found->second);
}

// In square places, as icons have, they keep it by themselves.
void findSquashed(const Layout& unread, const std::string& path, std::vector<std::string>& squashed)
{
    const auto isSquare = [](vec2 size) { return std::max(size.x, size.y) <= 1.1f * std::min(size.x, size.y); };
    const Layout node = withTemplate(unread), look = node.value("Sprite", Layout::object());
    const std::string name = look.value("spriteName", "");
    const vec2 place(look.value("width", 100.f), look.value("height", 100.f));
    if (!isSquare(place) && hasShape(name) && !isSquare(place / pictures().find(look.value("atlas", ""), name)->size))
        squashed.push_back(path + ": " + name);
    for (const Layout& child : node.value("children", Layout::array()))
        findSquashed(child, path + '/' + child.value("name", "?"), squashed);
}

TEST(Layouts, PicturesKeepTheirShape)
{
    pictureMaker = drawFigure;
    Runtime game{{.contentFolder = "content"}};
    EXPECT_EQ(findInAll(findSquashed), std::vector<std::string>())
        << "give the sprite its picture's shape, or a square";
}

// --- Whatever floats over the town lets a finger drag it

void findStuck(const Layout& unread, const std::string& path, std::vector<std::string>& stuck)
{
    const Layout node = withTemplate(unread);
    const bool isTouched = node.contains("Button") || node.contains("TouchArea");
    if (isTouched && !node.contains("TownDrag") && !node.contains("HVDragItemScript"))
        stuck.push_back(path);
    for (const Layout& child : node.value("children", Layout::array()))
        findStuck(child, path + '/' + child.value("name", "?"), stuck);
}

void findStuckBalloons(const Layout& layouts, const std::string& path, std::vector<std::string>& stuck)
{
    for (const Layout& layout : layouts["children"])
        if ((layout.contains("UIFollowTargetGapPosition") && !layout.contains("UIProductDrag")) ||
            layout.contains("UIBuildingTime"))
            findStuck(layout, path, stuck);
}

TEST(Layouts, BalloonsLetTheTownBeDragged)
{
    EXPECT_EQ(findInAll(findStuckBalloons), std::vector<std::string>()) << "give these a TownDrag";
}

} // namespace
