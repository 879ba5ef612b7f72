#include <cmath>

#include "engine/pictures.h"

#include <SDL_ttf.h>

#include "engine/picture_drawing.h"
#include "engine/world.h"

namespace engine
{

namespace
{

constexpr size_t mostRecent = 1000;  // lines, before those not printed since are let go
constexpr double longestRecent = 60; // seconds; countdowns alone print a new line in each
constexpr float largestFont = 400;

// The first letter of a text in UTF-8, with its length in bytes. A broken one counts as a byte of its own.
std::pair<char32_t, size_t> firstLetter(std::string_view text)
{
    const auto lead = uint8_t(text[0]);
    const size_t length = lead < 0x80 ? 1 : lead >> 5 == 6 ? 2 : lead >> 4 == 14 ? 3 : lead >> 3 == 30 ? 4 : 0;
    if (length == 0 || length > text.size())
        return {U'\uFFFD', 1};
    char32_t letter = length == 1 ? lead : lead & (0x7f >> length);
    for (size_t i = 1; i < length; ++i)
        letter = letter << 6 | (uint8_t(text[i]) & 0x3f);
    return {letter, length};
}

constexpr char32_t emojiLook = 0xFE0F, joiner = 0x200D, keycap = 0x20E3;

// Belongs to the picture before it: joins, skin colours, the letters in a flag's tag.
bool continuesEmoji(char32_t letter)
{
    return letter == emojiLook || letter == joiner || letter == keycap || (letter >= 0x1F3FB && letter <= 0x1F3FF) ||
           (letter >= 0xE0020 && letter <= 0xE007F);
}

int wholeSize(float pixelHeight)
{
    return int(std::lround(std::clamp(pixelHeight, 1.f, largestFont)));
}

} // namespace

void Fonts::load(const std::string& file)
{
    files_.load(file);
    emoji_ = files_.openEmoji();
    opened_.clear();
    recent_.clear();
    older_.clear();
}

vec2 Fonts::measure(std::string_view font, float pixelHeight, std::string_view text)
{
    const int height = wholeSize(pixelHeight);
    TTF_Font* opened = open(font, height);
    if (!opened)
        return {0, 0};
    int width = 0;
    for (const Run& run : split(font, height, text))
        width += run.width;
    return {width, TTF_FontHeight(opened)};
}

float Fonts::lineHeight(std::string_view font, float pixelHeight)
{
    return measure(font, pixelHeight, "").y;
}

const Picture& Fonts::print(std::string_view font, float pixelHeight, std::string_view text, float outline)
{
    const int height = wholeSize(pixelHeight);
    const int width = int(std::lround(std::clamp(outline, 0.f, float(height))));
    return keep({std::string(font), std::string(text), height, width, Ink::Text});
}

const Picture* Fonts::printEmoji(std::string_view font, float pixelHeight, std::string_view text)
{
    const Picture& line = keep({std::string(font), std::string(text), wholeSize(pixelHeight), 0, Ink::Emoji});
    return line.texture ? &line : nullptr;
}

// What was not printed again while the newer half filled up, or grew old, is freed.
const Picture& Fonts::keep(Line line)
{
    if (const auto kept = recent_.find(line); kept != recent_.end())
        return kept->second;
    auto older = older_.extract(line);
    if (recent_.size() >= mostRecent || Time::clock >= turned_ + longestRecent)
    {
        older_ = std::exchange(recent_, {});
        turned_ = Time::clock;
    }
    if (older)
        return recent_.insert(std::move(older)).position->second;
    const Picture picture = draw(line);
    return recent_.emplace(std::move(line), picture).first->second;
}

Picture Fonts::draw(const Line& line)
{
    TTF_Font* font = open(line.font, line.height);
    if (!font)
        return {};
    const auto runs = split(line.font, line.height, line.text);
    if (std::none_of(runs.begin(), runs.end(), [&](const Run& run) { return run.ink == line.ink; }))
        return {};

    int width = 2 * line.outline;
    for (const Run& run : runs)
        width += run.width;
    const int height = TTF_FontHeight(font);
    Picture picture{.texture = std::make_shared<Texture>(width, height + 2 * line.outline)};
    picture.size = {picture.texture->width(), picture.texture->height()};
    int left = 0;
    for (const Run& run : runs)
    {
        if (run.ink == line.ink && run.ink == Ink::Emoji)
        {
            if (const auto printed = engine::printEmoji(*emoji_, run.text))
                drawOver(*picture.texture, *resize(*printed, run.width, height), left, 0);
        }
        else if (run.ink == line.ink)
        {
            const int lower = TTF_FontAscent(font) - TTF_FontAscent(open(run.font, line.height));
            if (const auto printed = printText(*open(run.font, line.height, line.outline), run.text))
                drawOver(*picture.texture, *printed, left, lower);
        }
        left += run.width;
    }
    return picture;
}

TTF_Font* Fonts::open(std::string_view font, int height, int outline)
{
    const auto [opened, isNew] = opened_.try_emplace({std::string(font), height, outline});
    if (isNew)
    {
        opened->second = files_.open(font, height);
        if (opened->second)
            TTF_SetFontOutline(opened->second.get(), outline);
    }
    return opened->second.get();
}

std::vector<Fonts::Run> Fonts::split(std::string_view font, int height, std::string_view text)
{
    const auto has = [](TTF_Font* opened, char32_t letter) { return opened && TTF_GlyphIsProvided32(opened, letter); };
    TTF_Font* wanted = open(font, height);
    const auto choose = [&](char32_t letter, std::string_view rest) -> Run {
        const bool asEmoji = !rest.empty() && firstLetter(rest).first == emojiLook;
        if (has(emoji_.get(), letter) && (asEmoji || !has(wanted, letter)))
            return {Ink::Emoji};
        if (!has(wanted, letter))
            for (const auto& other : files_.fonts())
                if (has(open(other.name, height), letter))
                    return {Ink::Text, other.name};
        return {Ink::Text, std::string(font)};
    };

    std::vector<Run> runs;
    while (!text.empty())
    {
        const auto [letter, length] = firstLetter(text);
        const std::string_view rest = text.substr(length);
        if (runs.empty() || !continuesEmoji(letter))
            if (Run next = choose(letter, rest);
                runs.empty() || next.ink != runs.back().ink || next.font != runs.back().font)
                runs.push_back(std::move(next));
        runs.back().text += text.substr(0, length);
        text = rest;
    }
    for (Run& run : runs)
    {
        const bool isEmoji = run.ink == Ink::Emoji;
        int runHeight = 0;
        TTF_SizeUTF8(isEmoji ? emoji_.get() : open(run.font, height), run.text.c_str(), &run.width, &runHeight);
        if (isEmoji && runHeight > 0)
            run.width = run.width * TTF_FontHeight(wanted) / runHeight;
    }
    return runs;
}

} // namespace engine
