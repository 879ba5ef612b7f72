/*
 * Converts between numbers and short texts: lists split at commas, counts and levels with a
 * prefix, skill descriptions and currency symbols.
 */
#include "ui/number_texts.h"

#include "data/cash_prices.h"
#include "engine/text.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

template <class Number>
std::optional<std::vector<Number>> ParseArray(std::string_view text)
{
    std::vector<Number> numbers;
    // The <= lets a last empty piece through to parseNumber: "1,2," gives "1", "2" and "", and an
    // empty text gives one empty piece. After the last piece start is size + 1, which ends the
    // loop.
    for (size_t start = 0; start <= text.size();)
    {
        const size_t comma = std::min(text.find(',', start), text.size());
        const auto number = parseNumber<Number>(text.substr(start, comma - start));
        if (!number)
            return {};
        numbers.push_back(*number);
        start = comma + 1;
    }
    return numbers;
}

int SkillText(int skillType)
{
    // Indexed by skill type. Entry 0 also serves types outside 1 to 9.
    constexpr std::array texts = {297, 293, 294, 293, 295, 294, 296, 296, 295, 295};
    return skillType > 0 && skillType < int(texts.size()) ? texts[skillType] : texts[0];
}

} // namespace

std::optional<std::vector<int>> ParseStringToIntArray(std::string_view text)
{
    return ParseArray<int>(text);
}

std::optional<std::vector<float>> ParseStringToFloatArray(std::string_view text)
{
    return ParseArray<float>(text);
}

std::string CountText(int64_t pieces)
{
    return "x" + toText(pieces);
}

std::string LevelText(int64_t level)
{
    return "Lv." + toText(level);
}

std::string GetSkillInfoText(int skillType, int skillGradeAmount)
{
    return Text(SkillText(skillType), skillGradeAmount);
}

std::string GetCurrencySymbolByCurrencyCode(std::string currencyCode)
{
    // toupper is undefined for negative values, hence the unsigned char.
    std::ranges::transform(currencyCode, currencyCode.begin(),
                           [](unsigned char letter) { return std::toupper(letter); });
    return currencySymbolTable.find(currencyCode).symbol;
}

} // namespace quillhaven
