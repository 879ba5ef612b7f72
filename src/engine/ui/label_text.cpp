#include "engine/ui/label_text.h"

#include <algorithm>
#include <limits>
#include <span>

#include "engine/pictures.h"

namespace engine
{

namespace
{

constexpr float unlimited = std::numeric_limits<float>::infinity();

struct Part // of a text, in bytes
{
    size_t begin, end;
};

struct Word : Part
{
    float width;
    char after; // a space, a line break, or 0 where a long word goes on
};

using Words = std::span<const Word>;

class Typesetter
{
public:
    Typesetter(std::string_view text, const LabelStyle&);

    LabelText layOut(vec2 box);

private:
    void readMarks(std::string_view marked);
    void splitWords(float widest);
    void cutWord(Part, float widest, char after);
    std::vector<Part> breakLines(Words, float width) const;
    std::vector<Part> breakParagraph(Words, float width) const;
    std::vector<Part> breakParagraphs(float width) const;
    bool fits(const std::vector<Part>& lines, float scale, vec2 box) const;
    LabelText take(const std::vector<Part>& lines, float scale) const;
    std::vector<LabelText::Run> runsOf(Part line) const;
    float widthOf(Part part) const { return fonts().measure(style_.font, size_, view(part)).x; }
    float heightOf(size_t lines) const { return float(lines) * step_ - float(style_.spacingY); }
    std::string_view view(Part part) const { return std::string_view(text_).substr(part.begin, part.end - part.begin); }

    struct Mark
    {
        size_t from;
        std::optional<Color> color;
    };

    std::string text_;
    std::vector<Mark> marks_{{0, {}}};
    std::vector<Word> words_;
    const LabelStyle& style_;
    float size_, space_, step_; // from line to line
};

Typesetter::Typesetter(std::string_view text, const LabelStyle& style)
    : style_(style), size_(float(std::max(1, style.fontSize))), space_(fonts().measure(style.font, size_, " ").x),
      step_(fonts().lineHeight(style.font, size_) + float(style.spacingY))
{
    if (style.marks)
        readMarks(text);
    else
        text_ = text;
}

void Typesetter::readMarks(std::string_view marked)
{
    std::vector<std::optional<Color>> colors{{}};
    while (!marked.empty())
    {
        const size_t close = marked.front() == '[' ? marked.find(']') : marked.npos;
        const std::string_view inside = close == marked.npos ? "" : marked.substr(1, close - 1);
        const auto color = parseColor(inside);
        if (color)
            colors.push_back(color);
        else if (inside == "-" && colors.size() > 1)
            colors.pop_back();
        else if (inside != "-")
        {
            text_ += marked.front();
            marked.remove_prefix(1);
            continue;
        }
        marks_.push_back({text_.size(), colors.back()});
        marked.remove_prefix(close + 1);
    }
}

void Typesetter::splitWords(float widest)
{
    for (size_t begin = 0; begin <= text_.size();)
    {
        const size_t end = std::min(text_.find_first_of(" \n", begin), text_.size());
        cutWord({begin, end}, widest, end < text_.size() ? text_[end] : '\0');
        begin = end + 1;
    }
}

// A word wider than a line goes on in the next one.
void Typesetter::cutWord(Part word, float widest, char after)
{
    const auto nextLetter = [&](size_t at) {
        do
            ++at;
        while (at < word.end && (text_[at] & 0xC0) == 0x80);
        return at;
    };
    float width = widthOf(word);
    while (width > widest)
    {
        size_t end = nextLetter(word.begin);
        for (size_t next = end; next < word.end && widthOf({word.begin, next}) <= widest; next = nextLetter(next))
            end = next;
        if (end >= word.end)
            break;
        words_.push_back({{word.begin, end}, widthOf({word.begin, end}), '\0'});
        word.begin = end;
        width = widthOf(word);
    }
    words_.push_back({word, width, after});
}

std::vector<Part> Typesetter::breakLines(Words words, float width) const
{
    std::vector<Part> lines;
    float filled = 0;
    char before = '\n';
    for (const Word& word : words)
    {
        const float gap = before == ' ' ? space_ : 0;
        if (before == '\n' || filled + gap + word.width > width)
        {
            lines.push_back(word);
            filled = word.width;
        }
        else
        {
            lines.back().end = word.end;
            filled += gap + word.width;
        }
        before = word.after;
    }
    return lines;
}

// A word alone on its last line gets company, if that takes no further line.
std::vector<Part> Typesetter::breakParagraph(Words words, float width) const
{
    const auto endsAlone = [&](const std::vector<Part>& lines) {
        return lines.size() > 1 && lines.back().begin == words.back().begin;
    };
    const std::vector<Part> lines = breakLines(words, width);
    std::vector<Part> evener = lines;
    while (endsAlone(evener) && evener.size() == lines.size() && width > 0)
        evener = breakLines(words, width -= size_ / 2);
    return evener.size() == lines.size() && !endsAlone(evener) ? evener : lines;
}

std::vector<Part> Typesetter::breakParagraphs(float width) const
{
    std::vector<Part> lines;
    for (auto begin = words_.begin(); begin != words_.end();)
    {
        auto end = std::ranges::find(begin, words_.end(), '\n', &Word::after);
        end += end != words_.end();
        const std::vector<Part> paragraph = breakParagraph({begin, end}, width);
        lines.insert(lines.end(), paragraph.begin(), paragraph.end());
        begin = end;
    }
    return lines;
}

bool Typesetter::fits(const std::vector<Part>& lines, float scale, vec2 box) const
{
    const auto isTooWide = [&](const Word& word) { return word.width * scale > box.x; };
    const float height = float(lines.size() - 1) * step_ + size_; // what hangs below the last line may stick out
    return height * scale <= box.y && std::none_of(words_.begin(), words_.end(), isTooWide);
}

std::vector<LabelText::Run> Typesetter::runsOf(Part line) const
{
    std::vector<LabelText::Run> runs;
    for (size_t i = 0; i < marks_.size(); ++i)
    {
        const size_t until = i + 1 < marks_.size() ? marks_[i + 1].from : text_.size();
        const Part part{std::max(line.begin, marks_[i].from), std::min(line.end, until)};
        if (part.begin < part.end)
            runs.push_back({std::string(view(part)), marks_[i].color});
    }
    return runs;
}

LabelText Typesetter::take(const std::vector<Part>& lines, float scale) const
{
    LabelText taken{.scale = scale};
    for (const Part line : lines)
    {
        taken.lines.push_back(runsOf(line));
        taken.size.x = std::max(taken.size.x, widthOf(line) * scale);
    }
    taken.size.y = heightOf(lines.size()) * scale;
    return taken;
}

LabelText Typesetter::layOut(vec2 box)
{
    const Overflow overflow = style_.overflow;
    splitWords(overflow == Overflow::Wrap || overflow == Overflow::Clamp ? box.x : unlimited);
    float size = size_, width = overflow == Overflow::Grow ? unlimited : box.x;
    auto lines = breakLines(words_, width);
    if (overflow == Overflow::Shrink)
        while (size > 1 && !fits(lines, size / size_, box))
            lines = breakLines(words_, width = box.x * size_ / --size);
    if (overflow == Overflow::Clamp)
        while (lines.size() > 1 && heightOf(lines.size()) > box.y)
            lines.pop_back();
    else if (!style_.isTyped)
        lines = breakParagraphs(width);
    return take(lines, size / size_);
}

} // namespace

LabelText layOut(std::string_view text, const LabelStyle& style, vec2 box)
{
    return Typesetter(text, style).layOut(box);
}

} // namespace engine
