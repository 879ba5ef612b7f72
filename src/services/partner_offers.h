// Offers of a second partner, beside those of AuthManager.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void ShowOfferwall()
{} // where the device has them

} // namespace quillhaven
