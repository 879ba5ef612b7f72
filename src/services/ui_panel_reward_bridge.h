// Points that the player earns with a partner: how to take part, or what brings them.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelRewardBridge : public HVUIPanelInterface
{
public:
    void StartPopupGuideRewardBridge(); // for those who have no account there
    void StartPopupRewardBridge();
    void UpdateInfo();
    void RewardBridgeCallBack(); // a video was watched

    void LoginBtnClick();
    void ADBtnClick();
    void APPBtnClick();

    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelRewardBridge>);

private:
    void Open(bool guide);

    Ref<Object> guideObj, infoObj;
    Ref<Label> memberLabel, dragonLabel, adBtnLabel;
};

} // namespace quillhaven
