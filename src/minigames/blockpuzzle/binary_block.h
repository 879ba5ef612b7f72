// Bales of hay, which pieces are made of and which fill the board. They are made when they are needed, and kept.
#pragma once

#include <map>

#include "minigames/object_pool.h"

namespace quillhaven
{

class BinaryBlock : public Component
{
public:
    static constexpr int gCloverNum = 100; // the kind of those with a clover

    int gBlockTypeNum = -1; // its kind: a place in blockNameList
};

class BinaryBlockPool
{
public:
    Ref<BinaryBlock> PoolCheck(int kind, const Ref<Object>& parent);
    void Retrieve(const Ref<BinaryBlock>&);
    void RetrieveAll();

    Ref<Object> home;

private:
    ObjectPool& PoolOf(int kind);

    std::map<int, ObjectPool> pools;
    std::vector<Ref<BinaryBlock>> inUse;
};

} // namespace quillhaven
