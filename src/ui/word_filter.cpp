/*
 * Keeps the words as a tree of letters and tries it at successive places of a text. Words and
 * texts pass through the same LowerCase, so letter case doesn't matter. Chat gets its matches
 * starred out, while a nickname is only accepted or refused.
 */
#include "ui/word_filter.h"

#include <algorithm>
#include <cwctype>
#include <locale.h>

#include "engine/text.h"

namespace quillhaven
{

namespace
{

locale_t EveryScript()
{
    const locale_t all = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    // Where the UTF-8 locale can't be had, the plain one still lowers A to Z.
    return all ? all : newlocale(LC_CTYPE_MASK, "C", nullptr);
}

// Letter by letter, so that places stay the same.
std::u16string LowerCase(std::u16string text)
{
    static const locale_t letters = EveryScript();
    for (char16_t& letter : text)
        letter = char16_t(towlower_l(letter, letters));
    return text;
}

} // namespace

const WordFilterNode* WordFilterNode::FindChild(char16_t letter) const
{
    const auto found = table.find(letter);
    return found != table.end() ? &found->second : nullptr;
}

void WordFilter::AddWordFilter(std::string_view word)
{
    if (word.empty())
        return;
    WordFilterNode* node = &rootNode;
    for (const char16_t letter : LowerCase(toUtf16(word)))
        node = &node->AddChild(letter);
    node->IsLeafNode = true;
}

size_t WordFilter::MatchWordFilter(std::u16string_view text) const
{
    size_t longest = 0;
    const WordFilterNode* node = &rootNode;
    // The walk goes on past the end of a short word: with "ab" and "abcd" in the tree, "abcd"
    // gives 4 and "abce" gives 2.
    for (size_t i = 0; i < text.size() && (node = node->FindChild(text[i])); ++i)
        if (node->IsLeafNode)
            longest = i + 1;
    return longest;
}

std::string WordFilter::CheckWordFilterForChat(std::string_view text) const
{
    std::u16string shown = toUtf16(text);
    const std::u16string lower = LowerCase(shown);
    for (size_t i = 0; i < lower.size();)
    {
        const size_t length = MatchWordFilter(std::u16string_view(lower).substr(i));
        // Places found in `lower` hold in `shown` because both have the same length. A length of 0
        // fills nothing, and the step of at least 1 keeps the loop moving.
        std::fill_n(shown.begin() + i, length, u'*');
        i += std::max(length, size_t(1));
    }
    return toUtf8(shown);
}

bool WordFilter::CheckWordFilterForNickName(std::string_view text) const
{
    const std::u16string lower = LowerCase(toUtf16(text));
    for (size_t i = 0; i < lower.size(); ++i)
        if (MatchWordFilter(std::u16string_view(lower).substr(i)) > 0)
            return false;
    return true;
}

} // namespace quillhaven
