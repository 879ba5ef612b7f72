// Trade by the load.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void StopBlockTradeCoroutine()
{}

} // namespace quillhaven
