// Render layers: which camera draws an object.
#pragma once

#include <optional>
#include <string_view>

namespace engine
{

constexpr int defaultLayer = 0; // the town
constexpr int uiLayer = 5;
constexpr int screenshotLayer = 16; // drawn by the screenshot's own camera only

constexpr std::optional<int> layerNamed(std::string_view name)
{
    if (name == "Default")
        return defaultLayer;
    if (name == "UI")
        return uiLayer;
    if (name == "Screenshot")
        return screenshotLayer;
    return {};
}

} // namespace engine
