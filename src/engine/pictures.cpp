#include "engine/pictures.h"

#include <bit>
#include <cmath>
#include <filesystem>

#include "engine/json.h"
#include "engine/picture_drawing.h"
#include "engine/report.h"

namespace engine
{

namespace
{

// Shows an emoji, a text, a file or a box, tinted with the colour, or the plain colour.
struct PictureLayer
{
    std::string emoji, text, file;
    BoxStyle box;
    Color color{0, 0, 0, 0};
    float height = 0; // natural; standard: as drawn
    vec2 at{0, 0};    // of its centre, from the centre of the first layer

    static void describe(Class<PictureLayer> c)
    {
        c.field("emoji", &PictureLayer::emoji).field("text", &PictureLayer::text);
        c.field("file", &PictureLayer::file).field("box", &PictureLayer::box).field("color", &PictureLayer::color);
        c.field("height", &PictureLayer::height).field("at", &PictureLayer::at);
    }
};

constexpr float largest = 2048; // that a description may ask for, in pixels
constexpr int textHeight = 128;

bool isBox(const BoxStyle& box)
{
    const auto [least, most] = std::minmax({box.radius, box.border, box.shadow});
    return box.size.x >= 1 && box.size.y >= 1 && std::max(box.size.x, box.size.y) <= largest && least >= 0 &&
           most <= largest / 4;
}

bool isUsable(const PictureLayer& layer)
{
    const int shown = !layer.emoji.empty() + !layer.text.empty() + !layer.file.empty() + isBox(layer.box);
    const bool hasHeight = layer.height == 0 || (layer.height >= 1 && layer.height <= largest);
    return hasHeight && (shown == 1 || (shown == 0 && layer.color.a > 0));
}

TexturePtr drawLayer(const PictureLayer& layer, const std::filesystem::path& folder, const FontFiles& fonts,
                     _TTF_Font* emoji)
{
    TexturePtr drawn;
    if (!layer.file.empty())
        drawn = Texture::fromFile(folder / layer.file);
    else if (!layer.emoji.empty())
        drawn = emoji ? printEmoji(*emoji, layer.emoji) : nullptr;
    else if (!layer.text.empty())
    {
        const FontPtr font = fonts.open("", textHeight);
        drawn = font ? printText(*font, layer.text) : nullptr;
    }
    else if (layer.box.size.x > 0)
        drawn = drawBox(layer.box);
    else
        drawn = drawBox({.size = {4, 4}, .radius = 0, .border = 0, .shadow = 0});
    if (drawn && !(layer.emoji + layer.text).empty())
        drawn = cutToInk(*drawn); // so that feet stand on the ground
    if (drawn && layer.color.a > 0)
        tint(*drawn, layer.color);
    return drawn;
}

// Sixteen sizes from each height to its double: sharp, and few enough to keep.
int sizeStep(float pixelHeight)
{
    const auto height = unsigned(std::ceil(pixelHeight));
    const unsigned step = std::max(1u, std::bit_floor(height) / 16);
    return int((height + step - 1) / step * step);
}

} // namespace

struct Pictures::Entry
{
    std::string place;
    std::vector<PictureLayer> layers;
    bool drawn = false;
    Picture whole;
    std::map<int, Picture> reduced; // by height
};

void Pictures::load(const std::string& file)
{
    const auto content = readJsonFile(file);
    if (!content)
        return;
    const Place place{.key = file};
    const auto atlases = content->find("atlases");
    const auto fonts = content->find("fonts");
    if (atlases == content->end() || !atlases->is_object() || fonts == content->end() || !fonts->is_string())
        return reportMisfit(place, "\"fonts\", the name of a file, and \"atlases\", an object", *content);

    folder_ = std::filesystem::path(file).parent_path();
    fonts_.load(std::filesystem::path(folder_) / fonts->get<std::string>());
    emoji_ = fonts_.openEmoji();
    for (const auto& [atlas, entries] : atlases->items())
        if (entries.is_object())
            for (const auto& [name, entry] : entries.items())
                addEntry(atlas, name, entry, place.at(atlas));
        else if (entries.is_string() && hasAtlas(entries.get<std::string>()))
            atlases_[atlas] = atlases_[entries.get<std::string>()];
        else
            reportMisfit(place.at(atlas), "pictures by name, or the name of an atlas above", entries);
}

void Pictures::addEntry(const std::string& atlas, const std::string& name, const Layout& layers, const Place& outer)
{
    const Place place = outer.at(name);
    auto entry = std::make_shared<Entry>();
    entry->place = place.text();
    if (layers.is_array())
        read(layers, entry->layers, place);
    else
        read(layers, entry->layers.emplace_back(), place);
    if (entry->layers.empty() || !std::all_of(entry->layers.begin(), entry->layers.end(), isUsable))
        return reportMisfit(place, "an emoji, a text, a file, a box with its size or a color", layers);
    atlases_[atlas][name] = entry;
    atlases_[""].emplace(name, entry);
}

const Picture* Pictures::find(std::string_view atlas, std::string_view name, float pixelHeight)
{
    const auto pictures = atlases_.find(atlas);
    if (pictures == atlases_.end())
        return nullptr;
    const auto found = pictures->second.find(name);
    if (found == pictures->second.end())
        return nullptr;
    Entry& entry = *found->second;
    if (!entry.drawn)
        draw(entry);
    const Picture& whole = entry.whole;
    if (!whole.texture)
        return nullptr;
    if (pixelHeight <= 0 || whole.left > 0 || sizeStep(pixelHeight) >= whole.texture->height())
        return &whole;

    const int height = sizeStep(pixelHeight);
    const auto [reduced, isNew] = entry.reduced.try_emplace(height, whole);
    if (isNew)
    {
        const int width = (whole.texture->width() * height + whole.texture->height() / 2) / whole.texture->height();
        reduced->second.texture = resize(*whole.texture, width, height);
        spreadColors(*reduced->second.texture);
    }
    return &reduced->second;
}

void Pictures::freeUnused()
{
    const auto isUnused = [](const Picture& picture) { return picture.texture.use_count() <= 1; };
    for (auto& [atlasName, atlas] : atlases_)
        for (auto& [name, entry] : atlas)
        {
            std::erase_if(entry->reduced, [&](const auto& reduced) { return isUnused(reduced.second); });
            if (isUnused(entry->whole))
                entry->whole = {}, entry->drawn = false;
        }
}

void Pictures::draw(Entry& entry) const
{
    entry.drawn = true;
    Picture whole;
    float scale = 1; // pixels of the texture in a natural one
    for (const PictureLayer& layer : entry.layers)
    {
        const TexturePtr drawn = drawLayer(layer, folder_, fonts_, emoji_.get());
        if (!drawn)
            return report(entry.place, ": can't be drawn");
        const vec2 pixels(drawn->width(), drawn->height());
        if (!whole.texture)
        {
            whole.texture = drawn;
            scale = layer.height > 0 ? pixels.y / layer.height : 1;
            whole.size = glm::max(glm::round(pixels / scale), 1.f);
            continue;
        }
        const vec2 size = layer.height > 0 ? glm::round(pixels * layer.height * scale / pixels.y) : pixels;
        if (std::max(size.x, size.y) > largest)
            return report(entry.place, ": is too large to be drawn over the first layer");
        const vec2 corner = (whole.size * 0.5f + layer.at) * scale - size * 0.5f;
        drawOver(*whole.texture, *resize(*drawn, int(size.x), int(size.y)), int(corner.x), int(corner.y));
    }
    spreadColors(*whole.texture);
    if (entry.layers.size() == 1 && entry.layers[0].box.size.x > 0)
        whole.left = whole.right = whole.top = whole.bottom = entry.layers[0].box.corner();
    entry.whole = whole;
}

void drawPicture(Canvas& canvas, const Picture& picture, const std::array<vec2, 4>& corners, vec2 size, Color color)
{
    if (picture.left + picture.right + picture.top + picture.bottom <= 0)
        return canvas.quad(picture.texture, corners, color, picture.part);

    // A widget smaller than the borders shrinks them evenly, so that round corners stay round.
    const vec2 borders{picture.left + picture.right, picture.top + picture.bottom};
    const float shrink = std::min({1.f, size.x / borders.x, size.y / borders.y});
    const auto cuts = [](float low, float high, float length) {
        return std::array{0.f, low / length, 1 - high / length, 1.f};
    };
    const auto across = cuts(picture.left * shrink, picture.right * shrink, size.x);
    const auto down = cuts(picture.top * shrink, picture.bottom * shrink, size.y);
    const auto u = cuts(picture.left, picture.right, picture.size.x);
    const auto v = cuts(picture.top, picture.bottom, picture.size.y);

    const auto& [bottomLeft, topLeft, topRight, bottomRight] = corners;
    const auto place = [&](float x, float y) {
        return glm::mix(glm::mix(topLeft, topRight, x), glm::mix(bottomLeft, bottomRight, x), y);
    };
    for (size_t y = 0; y < 3; ++y)
        for (size_t x = 0; x < 3; ++x)
        {
            if (across[x] >= across[x + 1] || down[y] >= down[y + 1])
                continue;
            const vec2 low{u[x], v[y]}, high{u[x + 1], v[y + 1]};
            canvas.quad(picture.texture,
                        {place(across[x], down[y + 1]), place(across[x], down[y]), place(across[x + 1], down[y]),
                         place(across[x + 1], down[y + 1])},
                        color,
                        {picture.part.low + low * picture.part.size(), picture.part.low + high * picture.part.size()});
        }
}

} // namespace engine
