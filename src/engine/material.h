// Changes the look of something drawn by the names that the game uses; an empty one is the normal look. Each drawn
// thing has its own, at first perhaps a copy of one in content/materials/.
//
//     { "colors": {"_TintColor": "ffffff80"}, "numbers": {"_Selected": 0.5}, "textures": {"_MainTex": "UI/clouds"} }
#pragma once

#include "engine/resources.h"

namespace engine
{

struct Material
{
    static constexpr auto folder = "materials";

    std::map<std::string, Color, std::less<>> colors;
    std::map<std::string, float, std::less<>> numbers;
    std::map<std::string, TexturePtr, std::less<>> textures;

    static void describe(Class<Material>);
};

void read(const Layout&, Material&, const Place&); // also from its path

template <class Map>
typename Map::mapped_type valueOr(const Map& values, std::string_view name, typename Map::mapped_type standard)
{
    const auto found = values.find(name);
    return found == values.end() ? standard : found->second;
}

} // namespace engine
