// What the server is asked about packages that are offered for a while.
#pragma once

namespace quillhaven
{

inline void DBSend_BuyPkgTimeSale(int /*type*/, int /*package*/)
{}

} // namespace quillhaven
