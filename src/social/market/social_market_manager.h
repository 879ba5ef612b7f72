// The market, where players sell to one another.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class SocialMarketManager : public HVSingleton<SocialMarketManager>
{
public:
    int marketMapDataByMapArrayIndex = 0; // where the map that was looked up last stands in its list

    void MainAlramCheck(bool) {}
    void OpenMarketMap(int /*map*/, int /*mode*/) {}
};

} // namespace quillhaven
