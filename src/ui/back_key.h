// Screens ask here for the back key, not the input itself.
#pragma once

namespace quillhaven
{

// In this frame. As touches are held off until the server has answered, so the key waits: what was asked for is about
// to come.
bool IsBackPressed();

} // namespace quillhaven
