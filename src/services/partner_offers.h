// Offers of a second partner, beside those of AuthManager. A desktop has none.
#pragma once

namespace quillhaven
{

inline void ShowOfferwall()
{} // where the device has them

} // namespace quillhaven
