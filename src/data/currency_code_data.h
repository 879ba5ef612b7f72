// The table of currencies.
#pragma once

namespace quillhaven
{

inline void GetCurrencyCodeData()
{} // fills the CurrencySymbolTable of GameUtilManager

} // namespace quillhaven
