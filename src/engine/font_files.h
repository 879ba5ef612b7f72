// The fonts that content/fonts.json names, found in the system's font folders.
#pragma once

#include <SDL_ttf.h>

#include "engine/canvas.h"
#include "engine/classes.h"

namespace engine
{

using FontPtr = std::shared_ptr<TTF_Font>;

class FontFiles
{
public:
    void load(const std::string& file);

    // An unknown name gives the first font, with a report; none when no font can be opened.
    FontPtr open(std::string_view name, int pixelHeight) const;
    FontPtr openEmoji() const; // comes in one size

    struct Font
    {
        std::string name, file;

        static void describe(Class<Font>);
    };
    const std::vector<Font>& fonts() const { return list_.fonts; }

private:
    struct List
    {
        std::vector<std::string> folders;
        std::vector<Font> fonts;
        std::string emoji;

        static void describe(Class<List>);
    };

    FontPtr openFile(const std::string& file, int pixelHeight) const;

    std::string source_;
    List list_;
};

// White text, and emoji in their own colours; none when nothing of it can be printed.
TexturePtr printText(TTF_Font&, const std::string&);
TexturePtr printEmoji(TTF_Font&, const std::string&);

} // namespace engine
