// Small settings that outlive the game: whole numbers and texts by key, in one file of the player's folder.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/files.h"

namespace engine
{

class Preferences
{
public:
    explicit Preferences(Folder);
    Preferences(const Preferences&) = delete;
    ~Preferences();

    // A value of the other kind counts as missing.
    int number(std::string_view key, int otherwise = 0) const;
    std::string text(std::string_view key, std::string_view otherwise = "") const;
    bool has(std::string_view key) const { return values_.contains(key); }

    void set(std::string_view key, int value) { change(key, value); }
    void set(std::string_view key, std::string_view value) { change(key, std::string(value)); }
    void erase(std::string_view key);

    // Writes what has changed. Every frame ends with it; the game calls it where it may not live that long.
    void save();

private:
    using Value = std::variant<int, std::string>;

    void change(std::string_view key, Value);

    Folder folder_;
    std::map<std::string, Value, std::less<>> values_;
    bool changed_ = false, isKept_ = true;
};

Preferences& preferences(); // those of the running game

} // namespace engine
