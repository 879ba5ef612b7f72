// What visitors wrote.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelGuestBook : public Component
{
public:
    void StartGeustBook() {} // of the town in UserDataManager::GuestBookInfo
};

} // namespace quillhaven
