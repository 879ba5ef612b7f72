// Offers of a partner. What the player earns there is spent there at once, and the server brings a reward for it.
// AuthManager shows them, see offerwall.cpp.
#pragma once

#include <string>

namespace quillhaven
{

void SetOfferwallUserID(const std::string&);
void SetOfferwallUserLevel(int);

void ShowNoOffers(); // tells that this device has none

} // namespace quillhaven
