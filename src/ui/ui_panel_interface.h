// What every screen answers to. A screen's class derives from this and stands at the root of its layout.
//
// The ordinary one says no more than which button closes it:
//
//     c.click("exitBtn", &UIPopupMerge::ExitBtnClick);
//
// Where the tutorial may hold the player, it derives from GuidedScreen instead, see tutorial/guided_screen.h.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class HVUIPanelInterface : public Component
{
public:
    virtual void ExitBtnClick();                           // the close button: a click, and it closes
    virtual void AndroidBackBtnClick() { ExitBtnClick(); } // the back key
    virtual void SystemCloseCall() { ExitBtnClick(); }     // others need it closed: at once, without asking

protected:
    virtual void Close(); // it shrinks away where its layout has a PopupMotion
};

} // namespace quillhaven
