// The end of a demonstration: two people come along and say goodbye. Whoever plays next begins anew.
#pragma once

#include "engine/ui/panel.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelStartEndGameAniScript : public HVUIPanelInterface
{
public:
    void StartUIPanelEndPopupStartAni();

    void RestartGame(); // the exit button: the only way out
    void ExitBtnClick() override {}

    static void describe(Class<UIPanelStartEndGameAniScript>);

private:
    Sequence SayGoodbye();
    void Gather();
    void Act(const char* clip, float speed, bool again);

    Ref<Object> startGroup, stageStartCharGroup, stageStartPosition, popup_end_title, exitBtn;
};

} // namespace quillhaven
