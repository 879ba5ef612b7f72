#pragma once

namespace quillhaven
{

struct s_GuestBookInfo;

void OpenGuestBook(); // of the town that is shown
s_GuestBookInfo& ShownGuestBook();

} // namespace quillhaven
