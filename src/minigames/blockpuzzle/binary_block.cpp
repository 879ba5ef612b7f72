/*
 * Hands out hay blocks from one object pool for each kind and notes which are in use, so that a
 * single block or the whole lot can be taken back for the next round.
 */
#include "minigames/blockpuzzle/binary_block.h"

#include "core/game_res_manager.h"
#include "minigames/mini_game_balance.h"

namespace quillhaven
{

const LayoutClasses binaryBlockClass{classOf<BinaryBlock>};

ObjectPool& BinaryBlockPool::PoolOf(int kind)
{
    const auto [place, isNew] = pools.try_emplace(kind);
    if (isNew)
    {
        const s_BinaryGameData& game = gBinaryGameData.first();
        const std::string& name =
            kind == BinaryBlock::gCloverNum ? game.cloverBlockName : game.blockNameList.at(size_t(kind));
        place->second = {
            GameResManager::Instance()->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Binary", name), home};
    }
    return place->second;
}

Ref<BinaryBlock> BinaryBlockPool::PoolCheck(int kind, const Ref<Object>& parent)
{
    const Ref<BinaryBlock> block = PoolOf(kind).Take(parent)->get<BinaryBlock>();
    block->gBlockTypeNum = kind;
    // Vanish leaves a block shrunk to nothing and perhaps turned, so a used one must be set
    // straight here.
    block->object().setPosition(vec3(0));
    block->object().setAngles(vec3(0));
    block->object().setScale(vec3(1));
    return inUse.emplace_back(block);
}

void BinaryBlockPool::Retrieve(const Ref<BinaryBlock>& block)
{
    std::erase(inUse, block);
    PoolOf(block->gBlockTypeNum).GiveBack(&block->object());
}

void BinaryBlockPool::RetrieveAll()
{
    // The copy matters: Retrieve erases from inUse, and a reference into that list would change
    // under it.
    while (!inUse.empty())
        Retrieve(Ref(inUse.back()));
}

} // namespace quillhaven
