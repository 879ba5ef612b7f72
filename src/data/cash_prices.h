// What time and missing goods cost in cash, and the signs of the currencies in which cash is bought.
#pragma once

#include "core/session.h"
#include "data/constants.h"
#include "data/table.h"

namespace quillhaven
{

// As the server has set them.
struct CashPrices
{
    int transNeedGoldCashStandard = 0; // gold for one cash
    int gCloverCashPercent = 0;        // clovers for one cash
    int gNickSwapCash = 0;             // for another nickname
};

// Finishing at once what takes up to so many more seconds.
struct s_InstantCash
{
    int time = 0;
    int cash = 0, dungeon_cash = 0;

    static void columns(Columns<s_InstantCash>&);
};
extern Table<s_InstantCash> cash_instant_List; // by time

enum class e_InstatntCashType
{
    NORMAL,
    DUNGEON,
};
int Get_Instant_Cash3(int remain_tm, e_InstatntCashType = e_InstatntCashType::NORMAL);

// The same by started steps, whose length and price change after the first and the second hour. Types: 1 building,
// 2 expedition, 3 dragon board, 4 NPC shop, 5 whale board, 6 guild trade, 7 hero sale.
int Get_Instant_Cash(int remain_tm, int instant_type);
void Ref_CashInfo(InstantPrices& cash_info, int instant_type); // any other type leaves it as it was

// The same for a product, from its full time and price.
int Get_Instant_Cash2(int remain_tm, int mtrl_time, int mtrl_cash);

constexpr int Get_Instant_Lab_Cash()
{
    return 20;
}

int TransNeedGoldCash(int64_t needGold);
int TransNeedSocialpointCash(int64_t needSocialpoint);

struct s_CurrencyCode
{
    std::string code; // in capitals
    std::string symbol;

    static void columns(Columns<s_CurrencyCode>&);
};
extern Table<s_CurrencyCode, std::string> currencySymbolTable;

} // namespace quillhaven
