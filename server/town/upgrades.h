// A building's next level.
#pragma once

#include "engine/files.h"
#include "server/account.h"

namespace quillhaven
{

bool mayRise(const Account&, const Folder& tables, const TownUnit&); // whatever it costs

} // namespace quillhaven
