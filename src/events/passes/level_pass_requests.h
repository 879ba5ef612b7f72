#pragma once

namespace quillhaven
{

inline void DBSend_MyLevelPass()
{}

} // namespace quillhaven
