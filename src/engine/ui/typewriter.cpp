#include "engine/ui/typewriter.h"

#include "engine/ui/label.h"
#include "engine/world.h"

namespace engine
{

namespace
{

// The end of the mark that begins here, or else of the letter.
size_t nextAfter(std::string_view text, size_t at)
{
    const size_t close = text[at] == '[' ? text.find(']', at) : text.npos;
    if (close != text.npos && (close == at + 2 || parseColor(text.substr(at + 1, close - at - 1))))
        return close + 1;
    do
        ++at;
    while (at < text.size() && (text[at] & 0xC0) == 0x80);
    return at;
}

bool isMark(std::string_view piece)
{
    return piece.size() > 2 && piece.front() == '[';
}

} // namespace

const LayoutClasses typewriterClass{classOf<Typewriter>};

void Typewriter::describe(Class<Typewriter> c)
{
    c.field<&Typewriter::lettersPerSecond>();
}

void Typewriter::write(std::string text)
{
    text_ = std::move(text);
    due_ = 0;
    show(0);
}

void Typewriter::finish()
{
    show(text_.size());
    callAll(*this, onFinish);
}

void Typewriter::on_update()
{
    if (!writes())
        return;
    due_ += Time::frame * lettersPerSecond;
    size_t end = written_;
    for (; due_ >= 1 && end < text_.size(); due_ -= 1)
        end = nextAfter(text_, end);
    if (end == text_.size())
        finish();
    else if (end != written_)
        show(end);
}

// The rest is there, too, but can't be seen: so lines break where they will in the end.
void Typewriter::show(size_t end)
{
    written_ = end;
    std::string text = text_.substr(0, end);
    if (writes())
        text += "[ffffff00]";
    for (size_t at = end, next; at < text_.size(); at = next)
    {
        next = nextAfter(text_, at);
        const auto piece = std::string_view(text_).substr(at, next - at);
        if (!isMark(piece))
            text += piece;
    }
    object().get<Label>()->text = std::move(text);
}

} // namespace engine
