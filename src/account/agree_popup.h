// Asks the player to agree to the terms before the first game. There is no way past it.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/ui/label.h"

namespace quillhaven
{

using HV_VoidDelegate = std::function<void()>;

class UIPanelPopupAgree : public Component
{
public:
    HV_VoidDelegate urlLinkBtnCallback, agreeBtnCallback;

    void StartPopupAgree(bool useLabelTable); // the texts are built in, too, for the time before there is a table

    void UrlLinkBtnClick();
    void AgreeBtnClick();

    static void describe(Class<UIPanelPopupAgree>);

private:
    Ref<Label> titleLabel, descLabel, urlLinkBtnLabel, agreeBtnLabel;
};

} // namespace quillhaven
