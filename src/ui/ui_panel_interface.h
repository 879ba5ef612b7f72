// What every screen answers to. A screen's class derives from this and stands at the root of its layout.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class HVUIPanelInterface : public Component
{
public:
    virtual void AndroidBackBtnClick() = 0; // the back key: as a rule what the screen's own close button does
    virtual void SystemCloseCall() = 0;     // close at once, without asking
};

} // namespace quillhaven
