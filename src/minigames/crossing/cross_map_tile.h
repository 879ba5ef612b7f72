// A row of the road to cross. Rows lie one behind the other along z, each along x, and are laid out anew whenever they
// come into sight: with trees to walk around, as a lane with traffic, or as water with rafts. Whoever crosses has a
// place to go to in each of them.
//
// cross_map_tile.cpp lays the ground out, cross_map_tile_traffic.cpp lets things travel.
#pragma once

#include <vector>

#include "engine/ui/sprite.h"
#include "minigames/crossing/cross_obj.h"

namespace quillhaven
{

class CrossMapTileController;

struct CrossMapTileBlock
{
    enum eMapTileBlockType
    {
        GROUND,
        WATER,
    };

    eMapTileBlockType gMapTileBlockType = GROUND;
    bool gIsHasBlockObj = false; // nobody can hop there
};

class CrossMapTile : public Component
{
public:
    enum eCrossMapType
    {
        GROUND_BLOCK, // with what stands in the way
        GROUND_NPC,   // a lane
        WATER_FOOT,
    };

    eCrossMapType gMapType = GROUND_BLOCK;

    // What comes before the road is ground without anything on it.
    void SetActiveBlockList(const Ref<CrossMapTileController>&, const Ref<CrossMapTile>& behind, bool isStart);
    void AllRetrieve(); // takes all that is on it away
    void Travel(float time);

    float Z() const { return object().position().z; }
    int ColumnAt(float x) const; // the nearest one
    float ColumnX(int column) const;
    const std::vector<CrossMapTileBlock>& Blocks() const { return gMapTileBlockList; }
    eObjDir MoveObjDir() const { return gMoveObjDir; }
    const std::vector<Ref<CrossMoveObjParent>>& Travellers() const { return travellers; }
    Ref<CrossWaterFootBoard> BoardAt(float x, float reach) const; // the nearest one

    Ref<CrossClover> Clover() const { return gCloverObj; } // none, or taken
    void CloverRetrieve();

    static void describe(Class<CrossMapTile>);

private:
    struct Placed
    {
        std::string model;
        Ref<Object> thing;
    };

    void ShowGround();
    void SetObj();
    Ref<Object> Place(const s_CrossMapTileData&, size_t model, float x);
    const s_CrossMapTileData& Models() const;
    int RightSide() const; // the closed columns on both sides of those where one can walk
    int LeftSide() const { return int(gMapTileBlockList.size()) - 1 - RightSide(); }

    void SetGroundBlock(const Ref<CrossMapTile>& behind);
    void Decorate();
    std::vector<int> BlockObjMake() const;
    std::vector<int> BlockTypePrevCheck(const CrossMapTile& behind) const;

    bool CloverMakeCheck() const;
    void MakeClover(vec3 place);

    void SetTraffic(const Ref<CrossMapTile>& behind);
    void SetMoveDirAndCol(const Ref<CrossMapTile>& behind);
    void MakeMoveObj();
    void Spawn(float way);
    void FootBoardCloverMake(const Ref<CrossMoveObjParent>& board);
    void Move(CrossMoveObjParent&, float way);
    void RetrieveObj(const Ref<CrossMoveObjParent>&);
    float Heading() const { return gMoveObjDir == eObjDir::RIGHT ? 1 : -1; }
    float Start() const; // where things come from

    Ref<CrossMapTileController> gMapTileController;
    std::vector<Ref<Sprite>> ground;
    std::vector<CrossMapTileBlock> gMapTileBlockList; // the first one is on the right
    std::vector<Placed> placed;
    Ref<CrossClover> gCloverObj;
    Ref<CrossMoveObjParent> cloverCarrier;

    float gLevelOffset = 0; // the level: more of everything, and quicker
    int gLevelStopObjMax = 0;

    // Traffic. The next one sets out when the last one has come so far.
    size_t gPoolActiveIdx = 0; // which model
    eObjDir gMoveObjDir = eObjDir::NONE;
    float gMoveObjSpeed = 0, makeWay = 0, checkWay = 0;
    int gMaxMakeObjCount = 0, gEachChunkObjCount = 1;
    int gChunkObjCheckNum = 0; // of the last ones, those that haven't come to `checkWay`
    float untilFirst = 0;      // seconds
    std::vector<Ref<CrossMoveObjParent>> travellers;
};

} // namespace quillhaven
