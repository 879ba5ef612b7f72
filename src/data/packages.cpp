#include "data/packages.h"

namespace quillhaven
{

void s_FixedCharge::Init()
{
    subscribeFixedChargeList.clear();
    fixedChargeOpenLevel = 0;
    receiveResetTime = utcNow();
}

void s_FixedCharge::JsonInit()
{
    fixedChargeList.clear();
    fixedChargeLocalList.clear();
}

} // namespace quillhaven
