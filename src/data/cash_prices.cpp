/*
 * Works out prices in cash, for ending a wait at once and for gold or social points that are
 * missing. A wait is priced by the rows of a table, by started steps in three bands of time, or by
 * a product's own time and price. The rates come from the table, the game constants and the
 * session, and are looked up at each call.
 */
#include "data/cash_prices.h"

#include "data/game_data_manager.h"
#include "data/missing_money.h"
#include "data/table_reading.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

// Started steps count in full: 25 minutes at {10, 3} are 3 steps and cost 9. A step of 0 makes the
// price flat.
int PriceOfMinutes(int minutes, const std::array<int, 2>& prices)
{
    const auto [step, cash] = prices;
    if (minutes <= 0)
        return 0;
    return step > 0 ? (minutes + step - 1) / step * cash : cash;
}

int InCash(int64_t needed, int standard)
{
    return int(CashForMissing(needed, std::max(standard, 1))); // until the server has told it
}

void capitalise(std::vector<s_CurrencyCode>& rows)
{
    // toupper is undefined for negative values, which a char beyond ASCII may have, hence the
    // uint8_t.
    for (s_CurrencyCode& row : rows)
        for (char& letter : row.code)
            letter = char(std::toupper(uint8_t(letter)));
}

} // namespace

void s_InstantCash::columns(Columns<s_InstantCash>& c)
{
    c.at(1).fields<&s_InstantCash::time, &s_InstantCash::cash>();
    c.mayEnd().field<&s_InstantCash::dungeon_cash>();
}
Table<s_InstantCash> cash_instant_List({"Instantcash"});

void s_CurrencyCode::columns(Columns<s_CurrencyCode>& c)
{
    c.fields<&s_CurrencyCode::code, &s_CurrencyCode::symbol>();
}
Table<s_CurrencyCode, std::string>
    currencySymbolTable({"CurrencyCode", &s_CurrencyCode::code, Repeated::FirstWins, {}, capitalise});

int Get_Instant_Cash3(int remain_tm, e_InstatntCashType type)
{
    const s_InstantCash* price = &cash_instant_List.first();
    // Stops at the first row that lasts long enough, so the rows must rise by time. With rows of
    // 60, 300 and 600 seconds, 200 seconds take the row of 300, and 900 take the last one.
    for (const s_InstantCash& row : cash_instant_List)
    {
        price = &row;
        if (row.time >= remain_tm)
            break;
    }
    return type == e_InstatntCashType::DUNGEON ? price->dungeon_cash : price->cash;
}

void Ref_CashInfo(InstantPrices& cash_info, int instant_type)
{
    using C = GameConstants;
    constexpr InstantPrices C::*kinds[] = {
        &C::cash_instant_build, &C::cash_instant_dungeon,     &C::cash_instant_dragon,   &C::cash_instant_npcshop,
        &C::cash_instant_whale, &C::cash_instant_guild_trade, &C::cash_instant_sell_hero};
    if (instant_type >= 1 && instant_type <= int(std::size(kinds)))
        cash_info = *GameDataManager::Instance().*kinds[instant_type - 1];
}

int Get_Instant_Cash(int remain_tm, int instant_type)
{
    InstantPrices prices{};
    Ref_CashInfo(prices, instant_type);
    // Seconds are rounded up to minutes and split over the bands: 5401 seconds are 91 minutes, 60
    // in the first band, 31 in the second and -29 in the third, which adds nothing. An unknown
    // type keeps the zeroed prices and costs 0.
    const int minutes = remain_tm / 60 + (remain_tm % 60 > 0);
    return PriceOfMinutes(std::min(minutes, 60), prices[0]) + PriceOfMinutes(std::min(minutes - 60, 60), prices[1]) +
           PriceOfMinutes(minutes - 120, prices[2]);
}

int Get_Instant_Cash2(int remain_tm, int mtrl_time, int mtrl_cash)
{
    const auto [freeMinutes, least] = GameDataManager::Instance()->cash_min_product;
    const int paidTime = remain_tm - freeMinutes * 60;
    // The second test also keeps the divisor below above zero.
    if (paidTime <= 0 || mtrl_cash <= least)
        return least;
    const int step = (mtrl_time - freeMinutes * 60) / (mtrl_cash - least);
    return step < 1 ? least : least * (1 + (paidTime + step - 1) / step);
}

int TransNeedGoldCash(int64_t needGold)
{
    return InCash(needGold, My<CashPrices>().transNeedGoldCashStandard);
}

int TransNeedSocialpointCash(int64_t needSocialpoint)
{
    return InCash(needSocialpoint, GameDataManager::Instance()->socialpoint_buy_cash);
}

} // namespace quillhaven
