// Lists that nobody edits: each part stands where it belongs and is found in the whole.
//
//     struct Medal
//     {
//         std::string_view name;
//         int points;
//     };
//     using Medals = Listed<Medal>;
//
//     const Medals fieldMedals{{"Sower", 5}, {"Reaper", 10}}; // in any source, as many as one likes
//
//     for (const Medal& medal : Medals::all()) // once main has begun, in any order
//     if (const Medal* medal = Medals::find<&Medal::name>("Sower"))
#pragma once

#include <initializer_list>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/report.h"

namespace engine
{

template <class Row>
class Listed
{
public:
    Listed(std::initializer_list<Row> part) { whole().insert(whole().end(), part); }
    Listed(const Listed&) = delete;

    static const std::vector<Row>& all() { return whole(); }

    // By a member that tells all rows apart. Null when there is none.
    template <auto key, class Key = std::decay_t<decltype(std::declval<Row>().*key)>>
    static const Row* find(const std::type_identity_t<Key>& wanted)
    {
        static const auto rows = byKey<Key>(key);
        const auto found = rows.find(wanted);
        return found == rows.end() ? nullptr : found->second;
    }

private:
    // Made by whoever comes first: nobody knows which source that is.
    static std::vector<Row>& whole()
    {
        static std::vector<Row> rows;
        return rows;
    }

    template <class Key>
    static std::unordered_map<Key, const Row*> byKey(auto key)
    {
        std::unordered_map<Key, const Row*> rows;
        for (const Row& row : whole())
            if (!rows.emplace(row.*key, &row).second)
                report("\"", row.*key, "\" is listed twice");
        return rows;
    }
};

} // namespace engine
