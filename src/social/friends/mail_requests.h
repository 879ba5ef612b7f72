// What the server is asked about mail and notices.
#pragma once

namespace quillhaven
{

inline void DBSend_GetPostBoxStat()
{}
inline void DBSend_PostCommunityStat()
{}

} // namespace quillhaven
