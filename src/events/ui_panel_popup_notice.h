// What is new.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelPopupNotice : public Component
{
public:
    void StartUI(int /*kind*/, int /*byPlayer*/) {}
};

} // namespace quillhaven
