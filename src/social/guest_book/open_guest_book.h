#pragma once

namespace quillhaven
{

void OpenGuestBook(); // of the town that is shown

} // namespace quillhaven
