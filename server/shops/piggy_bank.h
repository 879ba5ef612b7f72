// The bank that deliveries fill. It pays in cash what is in it. It lasts for a month, which takes along what is left.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct PiggyBank
{
    static constexpr auto part = "piggyBank";
    static constexpr int forDragon = 3, forElephant = 5, forWhale = 10; // points for a delivery
    static constexpr int least = 100, most = 300;                       // to be opened; that it holds

    std::string month; // "yyMM"
    int points = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(PiggyBank, month, points)
};

void feedPiggyBank(Account&, int points);

} // namespace quillhaven
