// The shop of the seasons: each tab takes a material of its own.
#pragma once

#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

enum class e_SeasonShopType
{
    A = 1,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    COUNT,
};

struct s_SeasonShopData
{
    int _index = 0;
    s_RewardItemData _product, _price;
    std::string _desc;
    int _count = 0; // how often it can be bought
    int _type = 0;
    Instant _startTime, _endTime;
    Duration _start_timespan, _end_timespan; // left until then
    int _sort = 0;
    e_SeasonShopType _category{};

    void Init() { *this = {._type = _type}; }

    static void columns(Columns<s_SeasonShopData>&);
};

// What the player has bought there.
struct s_SeasonShopServer
{
    int _index = 0;
    s_RewardItemData _product, _price;
    Instant _buyTIme;
    int _buyCount = 0;
    int _type = 0;

    void Init() { *this = {._buyCount = _buyCount}; }
};

struct s_SeasonShopTapData
{
    e_SeasonShopType _index{};
    std::string _name;
    int _sort = 0;
    int _mtrl = 0; // the material that it takes
    int _sort_ori = 0;

    void Init() { *this = {}; }

    static void columns(Columns<s_SeasonShopTapData>&);
};

} // namespace quillhaven
