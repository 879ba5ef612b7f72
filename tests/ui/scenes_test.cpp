// A scene that fills a screen of 16:9 fills a tall window, too: else the town shows above and below it.
#include <algorithm>
#include <filesystem>

#include <gtest/gtest.h>

#include "engine/json.h"
#include "engine/layout.h"
#include "engine/vectors.h"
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

TEST(SceneLayouts, FillTallWindows)
{
    const std::filesystem::path folder = "content/layouts";
    setLayoutFolder(folder);
    std::vector<std::string> gaps;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().extension() == ".json")
        {
            const std::string name = std::filesystem::relative(file.path(), folder).replace_extension();
            if (const LayoutPtr layout = findLayout(name))
                findGaps({{"children", Layout::array({*layout})}}, name, gaps);
        }
    EXPECT_EQ(gaps, std::vector<std::string>()) << "give their pictures a UIBackResolution, or a SceneBelow";
}

} // namespace
