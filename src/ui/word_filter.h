// Finds forbidden words in what players write, in any letter case.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/game.h"

namespace quillhaven
{

struct WordFilterNode
{
    std::map<char16_t, WordFilterNode> table; // by the next letter
    bool IsLeafNode = false;                  // a word ends here; a longer one may go on

    const WordFilterNode* FindChild(char16_t) const;
    WordFilterNode& AddChild(char16_t letter) { return table[letter]; }
};

class WordFilter
{
public:
    void AddWordFilter(std::string_view word);
    std::string CheckWordFilterForChat(std::string_view text) const; // with a * for each letter of such a word
    bool CheckWordFilterForNickName(std::string_view text) const;    // true: there is none in it

private:
    size_t MatchWordFilter(std::u16string_view text) const; // length of the longest word with which the text starts

    WordFilterNode rootNode;
};

} // namespace quillhaven
