// How places of the town move: ships, say.
// The feature itself is still to come.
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

inline void EventObjAni(e_EventObjAniTarget, e_EventObjAniType)
{}

} // namespace quillhaven
