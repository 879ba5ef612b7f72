// The player's wardrobe.
// The feature itself is still to come.
#pragma once

#include "custom/costumes.h"
#include "engine/object.h"

namespace quillhaven
{

class UIPanelCharCustomize : public Component
{
public:
    void StartUIPanelCharCustomize() {}

    // What the server has answered
    void UIPanelCharCustomizeServerCallback(std::vector<s_CharCustomData> /*all*/) {}
    void UIPanelCharCustomizeBuyServerCallback(std::vector<s_CharCustomData> /*all*/) {}
    void GetCustomMileageBezierCallback() {}
    void SellCustomCallback(int64_t /*gold*/, int64_t /*cash*/) {}
};

} // namespace quillhaven
