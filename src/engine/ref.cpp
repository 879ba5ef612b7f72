#include "engine/ref.h"

namespace engine
{

Living::Living()
{
    if (freeSlots.empty())
    {
        life_.slot = uint32_t(generations.size());
        generations.push_back(0);
    }
    else
    {
        life_.slot = freeSlots.back();
        freeSlots.pop_back();
    }
    life_.generation = generations[life_.slot];
}

void Living::expire()
{
    if (!lives())
        return;
    ++generations[life_.slot];
    freeSlots.push_back(life_.slot);
}

} // namespace engine
