#include "engine/font_files.h"

#include <filesystem>

#include <SDL_ttf.h>

#include "engine/json.h"
#include "engine/picture_drawing.h"
#include "engine/report.h"

namespace engine
{

namespace
{
constexpr int emojiSize = 109; // the only one in the font
}

void FontFiles::Font::describe(Class<Font> c)
{
    c.fields<&Font::name, &Font::file>();
}

void FontFiles::List::describe(Class<List> c)
{
    c.fields<&List::folders, &List::fonts, &List::emoji>();
}

void FontFiles::load(const std::string& file)
{
    source_ = file;
    list_ = {};
    if (const auto list = readJsonFile(file))
        read(*list, list_, {.key = source_});
}

FontPtr FontFiles::open(std::string_view name, int pixelHeight) const
{
    const auto isNamed = [name](const Font& font) { return font.name == name; };
    const auto named = std::find_if(list_.fonts.begin(), list_.fonts.end(), isNamed);
    if (named != list_.fonts.end())
        if (auto font = openFile(named->file, pixelHeight))
            return font;
    if (named == list_.fonts.end() && !name.empty())
        report(source_, ": there is no font ", name);
    for (const Font& other : list_.fonts)
        if (auto font = openFile(other.file, pixelHeight))
            return font;
    return nullptr;
}

FontPtr FontFiles::openEmoji() const
{
    return openFile(list_.emoji, emojiSize);
}

FontPtr FontFiles::openFile(const std::string& file, int pixelHeight) const
{
    for (const std::string& folder : list_.folders)
    {
        const std::string path = std::filesystem::path(folder) / file;
        if (!std::filesystem::is_regular_file(path))
            continue;
        TTF_Init(); // counted: the last font to go ends the library
        if (TTF_Font* font = TTF_OpenFont(path.c_str(), pixelHeight))
            return {font, [](TTF_Font* open) {
                        TTF_CloseFont(open);
                        TTF_Quit();
                    }};
        report(path, ": expected a font: ", TTF_GetError());
        TTF_Quit();
        return nullptr;
    }
    report(source_, ": expected the font ", file, " in one of the folders");
    return nullptr;
}

TexturePtr printText(TTF_Font& font, const std::string& text)
{
    SDL_Surface* surface = TTF_RenderUTF8_Blended(&font, text.c_str(), {255, 255, 255, 255});
    return surface ? Texture::fromSurface(surface) : nullptr;
}

TexturePtr printEmoji(TTF_Font& font, const std::string& text)
{
    auto printed = printText(font, text);
    if (printed)
        divideByAlpha(*printed); // as SDL_ttf hands them on multiplied
    return printed;
}

} // namespace engine
