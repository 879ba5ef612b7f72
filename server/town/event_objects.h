// Places in the town where something can be done.
#pragma once

#include "server/account.h"

namespace quillhaven
{

// The place has come to the end of its story and makes room for this building. False: it hasn't, or it is another one.
bool becomeBuilding(Account&, const Folder& tables, int64_t place, int building);

bool isStoryOver(Account&, const Folder& tables, int event);

} // namespace quillhaven
