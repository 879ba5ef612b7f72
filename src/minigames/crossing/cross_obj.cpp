/*
 * Sets up and works the pieces on the rows. SetMoveObj gives a moving piece its looks and speed
 * and then resets it, while SetMoveRotAttribute picks the turn that a cart's on_update adds in
 * each frame. Both read their tables with at(), so a model out of range throws. Body and Height
 * work out their answers from the present state when asked and change nothing.
 */
#include "minigames/crossing/cross_obj.h"

#include <algorithm>

#include "engine/random.h"
#include "engine/world.h"

namespace quillhaven
{

const LayoutClasses crossObjClasses{classOf<CrossObj>, classOf<CrossNPCObj>, classOf<CrossWaterFootBoard>,
                                    classOf<CrossClover>};

void CrossObj::describe(Class<CrossObj> c)
{
    c.fields<&CrossObj::size>();
}

void CrossObj::SetModel(eObjDir dir, const s_CrossMapTileData& tileData, size_t model)
{
    const bool toRight = dir == eObjDir::RIGHT || (dir == eObjDir::NONE && randomInt(0, 2) == 0);
    object().setAngles((toRight ? tileData.modelRightQuaArr : tileData.modelLeftQuaArr).at(model));
}

Box CrossObj::Body() const
{
    // Its position is counted from its row, so the row's is added. Angles and scale are left out,
    // and there has to be a parent.
    return {object().position() + object().parent()->position(), size};
}

void CrossMoveObjParent::describe(Class<CrossMoveObjParent> c)
{
    c.base<CrossObj>();
}

void CrossMoveObjParent::SetMoveObj(eObjDir dir, float speed, const s_CrossMapTileData& tileData, size_t model)
{
    SetModel(dir, tileData, model);
    gMoveSpeed = speed;
    // Virtual: a raft forgets its last landing here.
    Reset();
}

// --- On the road

void CrossNPCObj::describe(Class<CrossNPCObj> c)
{
    c.base<CrossMoveObjParent>().fields<&CrossNPCObj::gRotTrf>();
}

void CrossNPCObj::SetMoveRotAttribute(eObjDir dir, const s_CrossMapTileData& tileData, size_t model)
{
    gCurrentToRot = (dir == eObjDir::RIGHT ? tileData.npcToRightRotArr : tileData.npcToLeftRotArr).at(model);
}

void CrossNPCObj::on_update()
{
    if (gRotTrf && gCurrentToRot != vec3(0))
        gRotTrf->setAngles(gRotTrf->angles() + gCurrentToRot * gMoveSpeed);
}

// --- On the water

void CrossWaterFootBoard::describe(Class<CrossWaterFootBoard> c)
{
    using T = CrossWaterFootBoard;
    c.base<CrossMoveObjParent>().fields<&T::gPlayerOnDownOffset, &T::gOnDownTime>();
}

void CrossWaterFootBoard::Reset()
{
    landed = -1;
}

void CrossWaterFootBoard::SetPlayerOn()
{
    landed = Time::game;
}

// It sinks and rises by a unit a second, and rests below in between.
float CrossWaterFootBoard::Height() const
{
    const double since = Time::game - landed;
    if (landed < 0 || since > gOnDownTime)
        return 0;
    // With the defaults it is 0.02 down 0.02 s after a landing, rests at 0.05 from 0.05 s to 0.25
    // s, and is back at 0.02 after 0.28 s.
    return -float(std::min({since, gOnDownTime - since, double(gPlayerOnDownOffset)}));
}

// --- Clovers

void CrossClover::describe(Class<CrossClover> c)
{
    c.base<CrossObj>().fields<&CrossClover::gSingleClover, &CrossClover::gDoubleClover>();
}

void CrossClover::SetModel(bool isDouble)
{
    gIsDoubleClover = isDouble;
    gSingleClover->setActive(!isDouble);
    gDoubleClover->setActive(isDouble);
}

} // namespace quillhaven
