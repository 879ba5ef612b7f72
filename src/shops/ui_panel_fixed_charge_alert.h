// Tells that a subscription, or the time without advertisements, is about to end.
// The feature itself is still to come.
#pragma once

namespace quillhaven
{

struct UIPanelFixedChargeAlert
{
    static void StartUI(int /*subscription*/, int /*hero*/) {}
    static void StartUINoAds(int /*package*/) {}
};

} // namespace quillhaven
