// The blocks that nobody needs at the moment, by the names in their table.
#pragma once

#include "minigames/object_pool.h"
#include "minigames/tower/tower_block.h"

namespace quillhaven
{

class TowerBlockPool : public Component
{
public:
    Ref<TowerBlock> PoolCheck(size_t idx, const Ref<Object>& parent);
    size_t Kinds() const { return gBlockObjList.size(); }

    void on_create() override;

private:
    std::vector<ObjectPool> gBlockObjList;
};

} // namespace quillhaven
