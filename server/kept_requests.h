// Tests look at what a server has received, see LocalServer::takeReceived. What players send is forgotten once it is
// answered.
#pragma once

namespace quillhaven
{

inline bool areRequestsKept = false;

} // namespace quillhaven
