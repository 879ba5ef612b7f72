// A server's answer, read by key and by position. Nothing in it can be missing: what the server left out reads as 0, ""
// or an empty list, so that
//
//     const int64_t gold = answer["data"][0].AsInt();
//
// is all that it takes.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine
{

class Answer
{
public:
    const Answer& operator[](std::string_view key) const; // in any letter case; the first match wins
    const Answer& operator[](size_t position) const;

    int64_t AsInt() const;
    std::string AsText() const;

    size_t size() const { return list().size(); }
    bool empty() const { return list().empty(); }
    auto begin() const { return list().begin(); }
    auto end() const { return list().end(); }

private:
    friend class AnswerDecoder;
    struct Member;
    using List = std::vector<Answer>;

    const List& list() const;

    std::variant<std::monostate, int64_t, double, std::string, List, std::vector<Member>> value_;
};

struct Answer::Member
{
    std::string key;
    Answer value;
};

inline int Number(const Answer& value)
{
    return int(value.AsInt());
}

// Decodes MessagePack. Bytes that are no whole value give an empty answer, with a report.
Answer decodeAnswer(std::string_view bytes);

// JSON text, to be read by the same rules.
Answer parseAnswer(std::string_view json, std::string_view nameOfSource);

} // namespace engine
