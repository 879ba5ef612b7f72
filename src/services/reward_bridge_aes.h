// Points that the player earns with partners.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class RewardBridgeAES : public HVSingleton<RewardBridgeAES>
{
};

} // namespace quillhaven
