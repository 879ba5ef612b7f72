// Whatever is written on a screen can be read.
#include <cmath>

#include "engine/canvas.h"
#include "engine/ui/above.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "net/db_send_manager.h"
#include "tests/ui/screens.h"
#include "ui/screen_list.h"

namespace
{

using namespace quillhaven;

// As web pages reckon it: from 1, the same, to 21, black on white.
float contrast(Color one, Color other)
{
    const auto light = [](float part) {
        return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
    };
    const auto brightness = [&](Color color) {
        return 0.2126f * light(color.r) + 0.7152f * light(color.g) + 0.0722f * light(color.b) + 0.05f;
    };
    const auto [dark, bright] = std::minmax({brightness(one), brightness(other)});
    return bright / dark;
}

std::string nameOf(Color color)
{
    char text[7];
    std::snprintf(text, sizeof text, "%02x%02x%02x", int(color.r * 255), int(color.g * 255), int(color.b * 255));
    return text;
}

Rect pixelsOf(const Label& label) // of what is printed
{
    const vec2 size = label.printedSize(), low = -shareOf(label.pivot()) * size;
    std::array<vec2, 2> corners{low, low + size};
    for (vec2& corner : corners)
        corner = cameraOfLayer(label.object().layer)->worldToScreen(label.object().toWorld(vec3(corner, 0)));
    return boundsOf(corners);
}

bool overlap(const Label& one, const Label& other)
{
    const auto [low, high] = pixelsOf(one).cutTo(pixelsOf(other));
    return low.x < high.x && low.y < high.y;
}

// What lies below the letters, where the picture changed when they went. None where they are hidden or lie across
// several things: parts that never stand together do so until a screen knows what it shows.
std::optional<Color> groundOf(const Label& label, const Texture& with, const Texture& without)
{
    constexpr float fewest = 10, most = 0.01f; // pixels, and variance of their colours
    const auto [from, to] = pixelsOf(label).cutTo({{0, 0}, {with.width(), with.height()}});
    vec3 sum{0}, squares{0};
    float count = 0;
    for (int y = int(from.y); y < int(to.y); ++y)
        for (int x = int(from.x); x < int(to.x); ++x)
            if (const Color ground = without.pixel(x, y); with.pixel(x, y) != ground)
            {
                const vec3 color{ground.r, ground.g, ground.b};
                sum += color, squares += color * color, ++count;
            }
    const vec3 mean = sum / count, variance = squares / count - mean * mean;
    if (count < fewest || variance.x + variance.y + variance.z > most)
        return {};
    return Color{mean.x, mean.y, mean.z};
}

// Letters stand out by 4.5 to 1 from what surrounds them: the ground, or where they have an outline, which is thin, the
// middle between it and the ground.
void expectReadable(const std::string& screen, const Label& label, Color ground)
{
    const Color outline = label.effectColor, around = outline.a > 0 ? mix(ground, outline, 0.5f) : ground;
    for (const auto& line : layOut(label.text, label, label.size()).lines)
        for (const auto& run : line)
        {
            const Color ink = run.color.value_or(label.color);
            EXPECT_GE(contrast(ink, around), 4.5f)
                << screen << ": " << label.object().name << " writes \"" << run.text << "\" in " << nameOf(ink)
                << " on " << nameOf(ground) << (outline.a > 0 ? " with the outline " + nameOf(outline) : "");
        }
}

TEST_F(Screens, CanBeRead)
{
    player.resize(960, 540);                          // enough to see the colours, and quicker
    DBSendManager::Instance()->isNetworkError = true; // nobody is asked, so no failure covers a screen
    for (const ScreenRow& screen : Listed<ScreenRow>::all())
    {
        if (!screen.type)
            continue;
        const auto panel = open(screen.number);
        panel->setActive(true); // the town's HUD waits for a town,
        if (const auto whole = panel->get<Panel>())
            whole->alpha = 1; // and fades while other screens are open
        player.wait(0.5);
        std::vector<Ref<Label>> labels;
        for (const auto& label : panel->getBelow<Label>())
        {
            const auto picture = label->object().getAbove<TextureView>();
            if (label->counts() && shownAlpha(label->object()) > 0.9f && !(picture && !picture->texture))
                labels.push_back(label);
        }
        for (const auto& label : labels)
            if (label->text.empty())
                label->text = "12";
        const auto with = player.game.picture();
        for (const auto& label : labels)
            label->setEnabled(false);
        const auto without = player.game.picture();
        for (const auto& label : labels)
        {
            const bool isCovered = std::any_of(labels.begin(), labels.end(), [&](const auto& other) {
                return other->object().name != label->object().name && overlap(*label, *other);
            });
            if (const auto ground = groundOf(*label, *with, *without); ground && !isCovered)
                expectReadable(screen.layout, *label, *ground);
        }
        if (const char* folder = std::getenv("PICTURES"))
            with->savePng(folder + ("/" + std::string(screen.layout) + ".png"));
        panel->setActive(false);
        screens->HideAllActiveUiObject();
    }
}

} // namespace
