// Pictures and printed text. All art is described in content/pictures: an emoji, a drawn box, or a file.
#pragma once

#include <string>
#include <string_view>

#include "engine/canvas.h"
#include "engine/font_files.h"

namespace engine
{

class Jobs;
struct PictureLayer;
struct PicturePart;

// A part of a texture with a natural size. Borders (left, right, top, bottom, in natural pixels) keep their size when
// the picture is stretched, so that one drawn box serves widgets of every size.
struct Picture
{
    TexturePtr texture;
    Rect part{{0, 0}, {1, 1}};
    vec2 size{0, 0};
    float left = 0, right = 0, top = 0, bottom = 0;
};

// Stretched over the corners (as in `Canvas::quad`) of a widget of `size`, in the units of the picture's natural size.
void drawPicture(Canvas&, const Picture&, const std::array<vec2, 4>& corners, vec2 size, Color = {});

class Pictures
{
public:
    // With workers, what is drawn larger or in another size gets sharp a few frames later.
    explicit Pictures(Jobs* workers = nullptr) : workers_(workers) {}

    // Reads what all files of the folder's "pictures" say, by atlas and name; a bad one is reported with its name and
    // leaves the others usable. An atlas may be given as the name of another, whose pictures it has, too.
    void load(const std::string& contentFolder);
    // Reads them now, for all that will be loaded from this folder in this process: many games begin in the tests. "":
    // reads none ahead.
    static void readAhead(const std::string& contentFolder);

    // `atlas` may be empty: then all are searched, in the order of their files. None when the name is unknown. With a
    // height in pixels, a picture drawn for about that height: smooth when small and sharp when large.
    const Picture* find(std::string_view atlas, std::string_view name, float pixelHeight = 0);
    // What it casts on the ground when it stands there: from its left foot on, to the right and away from the viewer.
    const Picture* findShadow(std::string_view atlas, std::string_view name);
    bool hasAtlas(std::string_view name) const { return atlases_.contains(name); }
    void freeUnused(); // what nobody has asked for in a while; so keep none of the pointers over frames

private:
    struct Described;
    struct Entry; // one that has been asked for
    using Atlas = std::map<std::string, std::shared_ptr<const Described>, std::less<>>;
    using Atlases = std::map<std::string, Atlas, std::less<>>; // the one without a name holds all

    static Atlases read(const std::string& contentFolder);
    static void add(Atlases&, const std::string& atlas, const std::string& name, const Layout&, const Place&);
    std::shared_ptr<const Described> findDescribed(std::string_view atlas, std::string_view name) const;
    std::shared_ptr<Entry> findDrawn(std::string_view atlas, std::string_view name);
    const Picture* enlarged(const std::shared_ptr<Entry>&, float times);
    std::vector<PicturePart> print(const std::vector<PictureLayer>&, int depth = 0) const; // none when one can't be
    void draw(Entry&) const;

    static std::pair<std::string, Atlases> ahead_; // and of which folder

    Atlases atlases_;
    std::map<const Described*, std::shared_ptr<Entry>> entries_;
    std::string folder_;
    FontFiles fonts_;
    FontPtr emoji_;
    Jobs* workers_;
};

// Fonts by name and size; each size of a font is opened once. A letter that the font lacks comes from the emoji font,
// or from the first font that has it.
class Fonts
{
public:
    // Fonts by name, from content/fonts.json; an unknown name gives the standard font, with a report.
    void load(const std::string& file);

    vec2 measure(std::string_view font, float pixelHeight, std::string_view text);
    // One line of white text, to be tinted. With an outline, that alone, larger by so many pixels on each side. Kept
    // while in use.
    const Picture& print(std::string_view font, float pixelHeight, std::string_view text, float outline = 0);
    // The emoji of the same line, for which `print` leaves room: they keep their own colours. None when it has none.
    const Picture* printEmoji(std::string_view font, float pixelHeight, std::string_view text);
    float lineHeight(std::string_view font, float pixelHeight);

private:
    enum class Ink
    {
        Text,
        Emoji
    };

    struct Run
    {
        Ink ink;
        std::string font, text;
        int width = 0;
    };

    struct Line
    {
        std::string font, text;
        int height, outline;
        Ink ink;

        auto operator<=>(const Line&) const = default;
    };

    TTF_Font* open(std::string_view font, int height, int outline = 0);
    std::vector<Run> split(std::string_view font, int height, std::string_view text);
    const Picture& keep(Line);
    Picture draw(const Line&);

    FontFiles files_;
    FontPtr emoji_;
    std::map<std::tuple<std::string, int, int>, FontPtr> opened_;
    std::map<Line, Picture> recent_, older_;
    double turned_ = 0; // when the recent ones last became older
};

Pictures& pictures();
Fonts& fonts();

} // namespace engine
