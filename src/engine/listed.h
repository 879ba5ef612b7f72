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
#pragma once

#include <initializer_list>
#include <vector>

namespace engine
{

template <class Row>
class Listed
{
public:
    Listed(std::initializer_list<Row> part) { whole().insert(whole().end(), part); }
    Listed(const Listed&) = delete;

    static const std::vector<Row>& all() { return whole(); }

private:
    // Made by whoever comes first: nobody knows which source that is.
    static std::vector<Row>& whole()
    {
        static std::vector<Row> rows;
        return rows;
    }
};

} // namespace engine
