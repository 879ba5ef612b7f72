// Values over time, as clips and the curves of tweens hold them. In a layout: [[0, 1], [0.3, 1.2], [0.5, 1]]
#pragma once

#include "engine/classes.h"

namespace engine
{

inline float blend(float from, float to, float share)
{
    return glm::mix(from, to, share);
}
inline int blend(int from, int to, float share)
{
    return int(glm::mix(float(from), float(to), share));
}
inline vec3 blend(vec3 from, vec3 to, float share)
{
    return glm::mix(from, to, share);
}
inline Color blend(Color from, Color to, float share)
{
    const auto between = [share](float x, float y) { return glm::mix(x, y, share); };
    return {between(from.r, to.r), between(from.g, to.g), between(from.b, to.b), between(from.a, to.a)};
}
inline std::string blend(const std::string& from, const std::string& to, float share)
{
    return share < 1 ? from : to;
}

template <class T>
struct Key
{
    float time = 0;
    T value{};
};

template <class T>
using Keys = std::vector<Key<T>>;

// Eases from key to key; before the first and after the last it rests. There must be one.
template <class T>
T valueAt(const Keys<T>& keys, float time)
{
    const auto next = std::find_if(keys.begin(), keys.end(), [time](const Key<T>& key) { return key.time > time; });
    if (next == keys.begin())
        return next->value;
    const Key<T>& last = *std::prev(next);
    return next == keys.end() ? last.value
                              : blend(last.value, next->value, glm::smoothstep(last.time, next->time, time));
}

// Reads the time of a key and returns its value; none, with a report, for anything but these two.
const Layout* readTime(const Layout& key, float& time, const Place&);

template <class T>
void read(const Layout& values, Key<T>& key, const Place& place)
{
    if (const Layout* value = readTime(values, key.time, place))
        read(*value, key.value, place.at("value"));
}

} // namespace engine
