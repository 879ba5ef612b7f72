// What the store sells for money.
#pragma once

namespace quillhaven
{

enum class e_IAPProductType
{
    NONE,
    GOLD,
    CASH,
    PACKAGE,
    PERIOD_PACKAGE,
    TYPE_PACKAGE, // for a condition
    FIXED_CHARGE,
    START_PACKAGE,
    SPECIAL_PACKAGE,
    BATTLE_PASS,
    PIGGY_BANK,
    NO_ADS,
    LEVEL_PASS = 20,
};

} // namespace quillhaven
