// What lies in the storehouse.
// The feature itself is still to come.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

struct FieldUnit;

class UIWare : public Component
{
public:
    std::shared_ptr<FieldUnit> upgradeFieldUnit; // the building itself

    void StartWareUI() {}
};

} // namespace quillhaven
