/*
 * Checks how texts become numbers and numbers become texts: lists split at commas, descriptions of
 * skills and symbols of currencies. The last two look into tables, so their tests start a Runtime
 * before filling these.
 */
#include <gtest/gtest.h>

#include "ui/number_texts.h"

#include "data/cash_prices.h"
#include "engine/runtime.h"
#include "tests/core/label_texts.h"

namespace
{

using namespace quillhaven;

TEST(NumberTexts, AreReadWholeOrNotAtAll)
{
    EXPECT_EQ(ParseStringToIntArray("1,-2,30"), (std::vector{1, -2, 30}));
    EXPECT_EQ(ParseStringToFloatArray("2.5,3"), (std::vector{2.5f, 3.f}));
    // One bad part refuses the whole list, be it empty, a fraction or too large for an int.
    for (const char* bad : {"", "1,,3", "1,2,", "1,x", "1.5", "99999999999"})
        EXPECT_FALSE(ParseStringToIntArray(bad)) << bad;
}

TEST(NumberTexts, TellWhatASkillDoes)
{
    Runtime game({});
    setTexts({{293, "+{0} power"}, {294, "+{0}% speed"}, {295, "{0} more"}, {296, "{0} less"}, {297, "nothing"}});
    // The place in the array is the type. Several types share a text, and 0 and 10, at the ends,
    // get the one for nothing.
    const char* const texts[] = {"nothing", "+5 power", "+5% speed", "+5 power", "5 more", "+5% speed",
                                 "5 less",  "5 less",   "5 more",    "5 more",   "nothing"};
    for (int type = 0; type <= 10; ++type)
        EXPECT_EQ(GetSkillInfoText(type, 5), texts[type]) << type;
}

TEST(NumberTexts, KnowCurrenciesInAnyLetterCase)
{
    Runtime game({});
    // If letter case is ignored, the first and the last row are the same currency, and the first
    // must win.
    currencySymbolTable.loadText(R"([["usd", "$"], ["KRW", "₩"], ["USD", "?"]])");
    EXPECT_EQ(GetCurrencySymbolByCurrencyCode("usd"), "$");
    EXPECT_EQ(GetCurrencySymbolByCurrencyCode("XYZ"), "");
}

} // namespace
