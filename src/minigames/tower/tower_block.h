// A storey of the tower. It slides to and fro until it is dropped; then it lies on the tower, or falls past it.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class ObjectPool;
class TowerController;
struct s_TowerBlockPropertiesData;

class TowerBlock : public Component
{
public:
    enum eBlockDirType
    {
        NONE = -1,
        LEFT,
        RIGHT,
    };
    enum eBlockStateType // its children, in this order, have the looks of each kind
    {
        NORMAL,
        CLOVER,
        BOOM,
        COUNT,
    };

    void SetOriginalParent(ObjectPool& pool) { gOriginalPool = &pool; }
    void Retrieve(); // back to where it was taken from

    void SetStartBlockSize(); // of the one on the ground, whose children are its widths
    void SpawnBlock(eBlockDirType, const Ref<TowerController>&);
    void SpawnTutorialBlock(eBlockDirType, const Ref<TowerController>&, size_t tutorialIdx);
    void Duck(); // a finger is on the screen
    void SetBlock();
    void FallBlock(bool isRight);
    void BoomEffectDestroy();

    eBlockDirType BlockDirType() const { return gBlockDirType; }
    eBlockStateType BlockStateType() const { return gBlockStateType; }
    bool IsMovingBlock() const { return gIsMovingBlock; }
    float BlockSizeX() const { return gBlockSizeX; } // before it is scaled

private:
    void Spawn(eBlockDirType, const Ref<TowerController>&, eBlockStateType, const s_TowerBlockPropertiesData&);
    void ShowSelectBlock();
    void SetBlockSizePos(const Object& looks, size_t shown);
    Object& Looks() const { return *object().child(size_t(gBlockStateType)); }
    Sequence CoMove();
    Sequence CoFallBlock(float side);

    eBlockDirType gBlockDirType = NONE;
    eBlockStateType gBlockStateType = NORMAL;
    bool gIsMovingBlock = false;
    float gBlockSizeX = 0, gSpeed = 0;
    float gMaxRight = 0; // how far it slides, to both sides
    Ref<TowerController> gTowerController;
    ObjectPool* gOriginalPool = nullptr;
};

} // namespace quillhaven
