// Asks about heroes, orders, production and slots.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPopup : public Component
{
public:
    Ref<Object> contentsObject; // what it asks about

    void HeroBuyPopup() {}
    void QuickQuest(const std::string& /*question*/, int /*line*/) {} // the quest is done at once, for cash
};

} // namespace quillhaven
