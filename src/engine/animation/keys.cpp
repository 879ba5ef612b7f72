/*
 * Checks that a key is a pair, reads its time and hands back the value, which the caller reads by
 * its type.
 */
#include "engine/animation/keys.h"

#include "engine/json.h"

namespace engine
{

const Layout* readTime(const Layout& key, float& time, const Place& place)
{
    if (!key.is_array() || key.size() != 2)
    {
        reportMisfit(place, "a time and a value", key);
        return nullptr;
    }
    read(key[0], time, place.at("time"));
    return &key[1];
}

} // namespace engine
