// What comes and goes by itself in the town: the ship that takes goods to the market, and the dolphin that leaps before
// the whale.
#pragma once

namespace quillhaven
{

enum e_EventObjAniTarget
{
    e_EventObjAniTarget_None,
    e_EventObjAniTarget_Dolphin,
    e_EventObjAniTarget_MarketShip,
};

enum e_EventObjAniType
{
    e_EventObjAniType_None,
    e_EventObjAniType_Action,
    e_EventObjAniType_Wait,
};

void EventObjAni(e_EventObjAniTarget, e_EventObjAniType); // does nothing where their building is missing

} // namespace quillhaven
