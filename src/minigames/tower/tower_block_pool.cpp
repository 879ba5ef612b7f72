/*
 * Makes one pool for each name in the tower table, in table order, and lends out blocks by that
 * index.
 */
#include "minigames/tower/tower_block_pool.h"

#include "core/game_res_manager.h"
#include "minigames/mini_game_balance.h"

namespace quillhaven
{

const LayoutClasses towerBlockPoolClass{classOf<TowerBlockPool>};

void TowerBlockPool::on_create()
{
    const auto resources = GameResManager::Instance();
    for (const std::string& name : gTowerGameData.first().blockNameList)
        gBlockObjList.emplace_back(resources->LoadObjectAssetBundle_Sub(e_ResourceType::MINIGAME, "Tower", name),
                                   &object());
}

Ref<TowerBlock> TowerBlockPool::PoolCheck(size_t idx, const Ref<Object>& parent)
{
    ObjectPool& pool = gBlockObjList.at(idx);
    const auto block = pool.Take(parent)->get<TowerBlock>();
    // The block keeps the address of its pool, so the list must not grow once blocks are lent.
    block->SetOriginalParent(pool);
    return block;
}

} // namespace quillhaven
