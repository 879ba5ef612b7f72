// The shop for gems.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UICashStore : public Component
{
public:
    void StartUICashStore(bool /*closeOthers*/) {}
    void StartUIGoldStore(bool /*closeOthers*/) {}
    void StartUIPackageStore(int /*highlighted*/) {}
};

} // namespace quillhaven
