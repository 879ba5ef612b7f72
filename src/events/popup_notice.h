// Notices that open by themselves.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

inline void StopPopupNoticeCoroutine()
{}
inline void CheckPopupNotice(bool /*atStart*/)
{}

} // namespace quillhaven
