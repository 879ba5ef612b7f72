// How likely heroes of each kind are, for gold and for gems.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPopupProbabilityDisclosure : public HVUIPanelInterface
{
public:
    void StartPopupProbabilityDisclosure();

    static void describe(Class<UIPanelPopupProbabilityDisclosure>);

private:
    Ref<Sprite> mainBGSprite, shadow;
    Ref<Label> goldlTitleLabel, cashTitleLabel, goldProbabilityLabel, cashProbabilityLabel, okBtnLabel;
    Ref<Object> top, okBtn; // they stay at the window's edges
};

} // namespace quillhaven
