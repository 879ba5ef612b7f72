// The bank that deliveries fill. Once there is enough in it, the player can have it opened.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class Countdown;

class UIPanelPiggyBank : public HVUIPanelInterface
{
public:
    void StartUI();

    static void describe(Class<UIPanelPiggyBank>);

private:
    void TimeOut();
    void PriceBtnClick();
    Sequence CallbackPriceBtnClick(Pending<bool> savings);
    void GuideBtnClick();

    Ref<Label> gExplainLabel, gPointLabel, gMinimumLabel, gMaximumLabel, gPriceLabel;
    Ref<Countdown> gRemainTimeLabel;
    Ref<Object> gStartTrf, gMaximumTrf, gMinimumTrf; // of the gauge: its ends, and the mark from which on it opens
    Ref<Widget> gProgressSprite;
    Ref<TextureView> gPiggyBankTex;
    Ref<Button> gPriceBtn;
};

} // namespace quillhaven
