// Tells that a subscription, or the time without advertisements, is about to end: whoever came with it is sad to leave.
#pragma once

#include "engine/time_values.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelFixedChargeAlert : public HVUIPanelInterface
{
public:
    static void StartUI(int subscription, int hero);
    static void StartUINoAds(int package);

    static void describe(Class<UIPanelFixedChargeAlert>);

private:
    void Show(const std::string& name, const std::string& comment, Instant end, int hero, bool noAds);
    void BuyBtnClick();

    bool isAboutAds = false;
    Ref<Label> gPackageNameLabel, gEndCommentLabel, gRemainDaysLabel;
    Ref<Object> gCharTrf;
};

} // namespace quillhaven
