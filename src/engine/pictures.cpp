#include "engine/pictures.h"

#include <bit>
#include <cmath>
#include <filesystem>

#include "engine/field/town_dress.h"
#include "engine/jobs.h"
#include "engine/joined_files.h"
#include "engine/picture_drawing.h"
#include "engine/picture_layers.h"
#include "engine/picture_maker.h"
#include "engine/report.h"
#include "engine/world.h"

namespace engine
{

namespace
{

// Sixteen sizes from each height to its double: sharp, and few enough to keep.
int sizeStep(float pixelHeight)
{
    const auto height = unsigned(std::ceil(pixelHeight));
    const unsigned step = std::max(1u, std::bit_floor(height) / 16);
    return int((height + step - 1) / step * step);
}

// How many times as large as it comes a picture is drawn; what lies between them needn't be as exact as below 1.
constexpr float enlargements[] = {1.5f, 2, 3, 4, 6, 8};

std::optional<Layout> make(std::string_view atlas, std::string_view name)
{
    if (name.ends_with(inSnow))
        return Layout{{"picture", std::string(atlas) + '/' + std::string(name.substr(0, name.size() - inSnow.size()))},
                      {"hasSnow", true}};
    return pictureMaker ? pictureMaker(std::string(atlas), std::string(name)) : std::nullopt;
}

// A picture of one layer needs no list.
void readLayers(const Layout& described, std::vector<PictureLayer>& layers, const Place& place)
{
    if (described.is_array())
        read(described, layers, place);
    else
        read(described, layers.emplace_back(), place);
}

std::vector<PictureLayer> madeLayers(const std::string& atlas, const std::string& name)
{
    std::vector<PictureLayer> layers;
    if (const auto made = make(atlas, name))
        readLayers(*made, layers, {.key = name});
    return layers;
}

} // namespace

struct Pictures::Described
{
    std::string place;
    std::vector<PictureLayer> layers;
    mutable std::map<std::string, std::shared_ptr<const Described>> bySeason{};

    static std::shared_ptr<const Described> inSeason(const std::shared_ptr<const Described>&, std::string_view name);
};

struct Pictures::Entry
{
    struct Size : Picture
    {
        double asked = Time::clock; // when it last was

        const Picture* find()
        {
            asked = Time::clock;
            return this;
        }
    };

    std::shared_ptr<const Described> described;
    bool drawn = false;
    double asked = 0; // for any size, when it last was
    float scale = 1;  // pixels of the whole in a natural one
    Picture whole, shadow;
    std::map<int, Size> reduced;    // by height
    std::map<float, Size> enlarged; // by how much
    bool isReducing = false;        // a worker does it

    static const Picture* findReduced(const std::shared_ptr<Entry>&, int height, Jobs* workers);

    size_t pixels() const
    {
        const auto of = [](const Picture& size) {
            return size.texture ? size_t(size.texture->width()) * size_t(size.texture->height()) : 0;
        };
        size_t all = of(whole);
        for (const auto& [height, size] : reduced)
            all += of(size);
        return all;
    }
};

// Pictures of the open air change, all others stay as they are.
std::shared_ptr<const Pictures::Described> Pictures::Described::inSeason(const std::shared_ptr<const Described>& drawn,
                                                                         std::string_view name)
{
    const TownDress* dress = TownDress::worn();
    if (!drawn || !dress || drawn->layers.empty() || !drawn->layers.front().isOpenAir)
        return drawn;
    auto& dressed = drawn->bySeason[dress->season];
    if (!dressed)
        dressed = std::make_shared<Described>(
            Described{.place = drawn->place, .layers = dress->dressed(std::string(name), drawn->layers)});
    return dressed;
}

std::pair<std::string, Pictures::Atlases> Pictures::ahead_;

void Pictures::load(const std::string& folder)
{
    folder_ = folder;
    fonts_.load(std::filesystem::path(folder) / "fonts.json");
    emoji_ = fonts_.openEmoji();
    atlases_ = !folder.empty() && folder == ahead_.first ? ahead_.second : read(folder);
}

void Pictures::readAhead(const std::string& folder)
{
    ahead_ = {folder, folder.empty() ? Atlases() : read(folder)};
}

Pictures::Atlases Pictures::read(const std::string& folder)
{
    const std::string path = folder + "/pictures";
    const Place place{.key = path};
    constexpr int atlasAndName = 2;
    const OrderedJson files = readJoinedFiles(path, atlasAndName);
    Atlases atlases;
    std::vector<std::pair<std::string, std::string>> otherNames;
    for (const auto& [atlas, entries] : files.items())
        if (entries.is_object())
            for (const auto& [name, entry] : entries.items())
                add(atlases, atlas, name, entry, place.at(atlas));
        else if (entries.is_string())
            otherNames.emplace_back(atlas, entries);
        else
            reportMisfit(place.at(atlas), "pictures by name, or the name of another atlas", entries);
    for (const auto& [atlas, same] : otherNames)
        if (atlases.contains(same))
            atlases[atlas] = atlases[same];
        else
            reportMisfit(place.at(atlas), "the name of another atlas", same);
    return atlases;
}

void Pictures::add(Atlases& atlases, const std::string& atlas, const std::string& name, const Layout& layers,
                   const Place& outer)
{
    const Place place = outer.at(name);
    const auto picture = std::make_shared<Described>(Described{.place = place.text()});
    readLayers(layers, picture->layers, place);
    if (picture->layers.empty() || !std::ranges::all_of(picture->layers, &PictureLayer::isUsable))
        return reportMisfit(place, "an emoji, a text, a file, a box with its size, a shape or a color", layers);
    atlases[atlas][name] = picture;
    atlases[""].emplace(name, picture);
}

const Picture* Pictures::find(std::string_view atlas, std::string_view name, float pixelHeight)
{
    if (!findDescribed(atlas, name))
        if (const auto layers = make(atlas, name))
            add(atlases_, std::string(atlas), std::string(name), *layers, {.key = "made"});
    const auto entry = findDrawn(atlas, name);
    if (!entry)
        return nullptr;
    const Picture& whole = entry->whole;
    if (pixelHeight <= 0 || whole.left > 0)
        return &whole;
    if (pixelHeight > float(whole.texture->height()))
        return enlarged(entry, pixelHeight / float(whole.texture->height()));

    const int height = sizeStep(pixelHeight);
    if (height >= whole.texture->height())
        return &whole;
    return Entry::findReduced(entry, height, workers_);
}

// While somebody zooms, each frame asks for another size. Where workers make them, the next one that there is serves in
// the meantime.
const Picture* Pictures::Entry::findReduced(const std::shared_ptr<Entry>& entry, int height, Jobs* workers)
{
    auto& sizes = entry->reduced;
    if (const auto found = sizes.find(height); found != sizes.end())
        return found->second.find();

    Picture smaller = entry->whole;
    const int width = (smaller.texture->width() * height + smaller.texture->height() / 2) / smaller.texture->height();
    const auto reduce = [from = smaller.texture, width, height] {
        const TexturePtr drawn = resize(*from, width, height);
        spreadColors(*drawn);
        return drawn;
    };
    const int largest = sizes.empty() ? 0 : sizes.rbegin()->first;
    if (!workers || largest * 2 < height) // it would be a blot, as of what pops up out of nothing
    {
        smaller.texture = std::make_shared<Texture>(width, height, reduce);
        return sizes.emplace(height, Size{smaller}).first->second.find();
    }
    if (!std::exchange(entry->isReducing, true))
    {
        smaller.texture->bytes(); // are drawn here, if nobody has seen them yet
        workers->run(entry->described->place, reduce, [entry, height, smaller](TexturePtr drawn) mutable {
            smaller.texture = std::move(drawn);
            entry->reduced[height] = {smaller};
            entry->isReducing = false;
        });
    }
    const auto next = sizes.lower_bound(height);
    return (next == sizes.end() ? std::prev(next) : next)->second.find();
}

const Picture* Pictures::findShadow(std::string_view atlas, std::string_view name)
{
    const auto entry = findDrawn(atlas, name);
    if (!entry)
        return nullptr;
    if (!entry->shadow.texture)
    {
        const Picture& caster = entry->whole;
        const TexturePtr shadow = castShadow(*caster.texture);
        const vec2 pixels(shadow->width(), shadow->height());
        entry->shadow = {.texture = shadow, .size = pixels * caster.size.y / float(caster.texture->height())};
    }
    return &entry->shadow;
}

std::shared_ptr<const Pictures::Described> Pictures::findDescribed(std::string_view atlas, std::string_view name) const
{
    const auto pictures = atlases_.find(atlas);
    if (pictures == atlases_.end())
        return nullptr;
    const auto found = pictures->second.find(name);
    return found == pictures->second.end() ? nullptr : found->second;
}

std::shared_ptr<Pictures::Entry> Pictures::findDrawn(std::string_view atlas, std::string_view name)
{
    const auto described = Described::inSeason(findDescribed(atlas, name), name);
    if (!described)
        return nullptr;
    auto& entry = entries_[described.get()];
    if (!entry)
        entry = std::make_shared<Entry>(Entry{.described = described});
    entry->asked = Time::clock;
    if (!entry->drawn)
        draw(*entry);
    return entry->whole.texture ? entry : nullptr;
}

// Where workers do it, the largest that there is serves in the meantime.
const Picture* Pictures::enlarged(const std::shared_ptr<Entry>& entry, float times)
{
    Picture picture = entry->whole;
    const float most = std::min(largestPicture / float(std::max(picture.texture->width(), picture.texture->height())),
                                std::ranges::max(enlargements));
    const float step = std::min(most, *std::ranges::lower_bound(enlargements, std::min(times, most)));
    if (!entry->enlarged.empty())
        picture.texture = entry->enlarged.rbegin()->second.texture;
    const auto [found, isNew] = entry->enlarged.try_emplace(step, Entry::Size{picture});
    if (!isNew)
        return found->second.find();

    const auto draw = [parts = print(entry->described->layers), scale = entry->scale * step] {
        const TexturePtr drawn = compose(parts, scale);
        spreadColors(*drawn);
        return drawn;
    };
    if (workers_)
        workers_->run(entry->described->place, draw, [entry, step, size = picture.size](TexturePtr drawn) {
            entry->enlarged[step] = {{.texture = std::move(drawn), .size = size}};
        });
    else
        found->second.texture = draw();
    return found->second.find();
}

// Whoever zooms asks for many sizes: they go once others have taken their place. What is large, and drawn by workers,
// goes soon after its screen has closed; all else waits until nobody is likely to open that again. Where too much
// waits, the oldest goes first.
void Pictures::freeUnused()
{
    constexpr double toZoom = 2, toComeBack = 10, toForget = 120; // seconds
    constexpr size_t mostWaiting = 16 << 20;                      // pixels
    std::vector<std::shared_ptr<Entry>> waiting;
    for (const auto& [described, entry] : entries_)
    {
        const auto isOlder = [](double than) { return [than](const auto& size) { return size.second.asked < than; }; };
        std::erase_if(entry->reduced, isOlder(entry->asked - toZoom));
        std::erase_if(entry->enlarged, isOlder(Time::clock - toComeBack));
        if (entry->asked < Time::clock - toComeBack)
            waiting.push_back(entry);
    }
    std::ranges::sort(waiting, std::greater(), &Entry::asked);
    size_t kept = 0;
    for (const auto& entry : waiting)
    {
        kept += entry->pixels();
        if (kept <= mostWaiting && entry->asked >= Time::clock - toForget)
            continue;
        entry->reduced.clear(); // which may hold the whole, to be drawn from it
        if (entry->whole.texture.use_count() <= 1)
            entries_.erase(entry->described.get());
    }
}

std::vector<PicturePart> Pictures::print(const std::vector<PictureLayer>& layers, int depth) const
{
    constexpr int deepest = 8; // a picture that stands in itself has no end
    std::vector<PicturePart> parts;
    for (const PictureLayer& layer : layers)
    {
        PicturePart part{layer, engine::print(layer, folder_, fonts_, emoji_.get())};
        if (!layer.picture.empty() && depth < deepest)
        {
            const size_t slash = std::min(layer.picture.rfind('/'), layer.picture.size());
            const std::string atlas = layer.picture.substr(0, slash), name = layer.picture.substr(slash + 1);
            auto other = findDescribed(atlas, name);
            if (layers.front().isOpenAir)
                other = Described::inSeason(other, name);
            part.parts = print(other ? other->layers : madeLayers(atlas, name), depth + 1);
        }
        if ((layer.isPrinted() && !part.printed) || (!layer.picture.empty() && part.parts.empty()))
            return {};
        if (layer.hasShade)
            parts.push_back(shadeOf(part));
        parts.push_back(std::move(part));
    }
    return parts;
}

void Pictures::draw(Entry& entry) const
{
    const std::string& place = entry.described->place;
    const std::vector<PictureLayer>& layers = entry.described->layers;
    entry.drawn = true;
    const std::vector<PicturePart> parts = print(layers);
    if (parts.empty())
        return report(place, ": can't be drawn");
    const TexturePtr& first = parts.front().printed;
    entry.scale = first ? float(first->height()) / parts.front().area().size().y : 1;
    const vec2 size = areaOf(parts).size();
    if (std::max(size.x, size.y) * entry.scale > largestPicture)
        return report(place, ": is too large to be drawn");

    Picture whole{.texture = composeWhenSeen(parts, entry.scale), .size = glm::max(glm::round(size), 1.f)};
    if (layers.size() == 1 && layers[0].box.size.x > 0)
        whole.left = whole.right = whole.top = whole.bottom = layers[0].box.corner();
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

    const vec2 bottomLeft = corners[0], topLeft = corners[1], topRight = corners[2], bottomRight = corners[3];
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
