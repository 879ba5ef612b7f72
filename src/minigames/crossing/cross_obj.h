// What stands and moves on the rows of the road: trees and fences, carts, rafts, clovers. Each has a template in
// content/layouts/MiniGame/Cross.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "minigames/boxes.h"
#include "minigames/mini_games.h"

namespace quillhaven
{

enum class eObjDir
{
    NONE,
    LEFT,
    RIGHT,
};

class CrossObj : public Component
{
public:
    vec3 size{1.6, 2, 1.2}; // of what the player bumps into, or stands on

    void SetModel(eObjDir, const s_CrossMapTileData&, size_t model); // `NONE`: it looks to either side
    Box Body() const;                                                // as its row's neighbours see it

    static void describe(Class<CrossObj>);
};

class CrossMoveObjParent : public CrossObj
{
public:
    float gMoveSpeed = 2;
    float way = 0; // from where its row begins

    virtual void Reset() {}
    void SetMoveObj(eObjDir, float speed, const s_CrossMapTileData&, size_t model);

    static void describe(Class<CrossMoveObjParent>);
};

// Whoever is in its way is thrown off the road.
class CrossNPCObj : public CrossMoveObjParent
{
public:
    void SetMoveRotAttribute(eObjDir, const s_CrossMapTileData&, size_t model);

    void on_update() override;
    static void describe(Class<CrossNPCObj>);

private:
    vec3 gCurrentToRot{0}; // in each frame
    Ref<Object> gRotTrf;   // what rolls of it
};

// Carries a player over the water.
class CrossWaterFootBoard : public CrossMoveObjParent
{
public:
    float gYOffset = 1.5; // at which a player stands on it
    float gPlayerOnDownOffset = 0.05f;
    double gOnDownTime = 0.3;

    void Reset() override;
    void SetPlayerOn(); // it dips

    float Height() const;

    static void describe(Class<CrossWaterFootBoard>);

private:
    double landed = -1;
};

class CrossClover : public CrossObj
{
public:
    void SetModel(bool isDouble);
    bool IsDouble() const { return gIsDoubleClover; }

    static void describe(Class<CrossClover>);

private:
    Ref<Object> gSingleClover, gDoubleClover;
    bool gIsDoubleClover = false;
};

} // namespace quillhaven
