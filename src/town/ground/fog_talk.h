// What the player is told at the edge of the woods.
#pragma once

#include "engine/ui/label.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

struct FieldFogArea_DB;

// Offers to clear an area.
class UIPanelTalkBalloonScript : public GuidedScreen
{
public:
    enum Offer
    {
        ForGold = 1,
        LevelTooLow,
    };
    void TalkBalloonOpen(int type, const FieldFogArea_DB&);

    void UIBuy_Gold();
    void UIBuy_Cash();
    void UIUpgrade_Castle();
    void ExitBtnClick() override { Leave(); }
    void SystemCloseCall() override { Close(); }

    static void describe(Class<UIPanelTalkBalloonScript>);

private:
    Ref<Object> goldBtn, cashBtn, upgreadBtn;
    Ref<Label> goldBtnLabel, cashBtnLabel, contLabel, contLabel2;
};

// Tells that an area stays closed, or that something was found there.
class UITalkFog : public Component
{
public:
    void UITalkFogExit();

    static void describe(Class<UITalkFog>);
};

} // namespace quillhaven
