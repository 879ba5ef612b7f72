// The end of a demonstration: two people come along and say goodbye. Whoever plays next begins anew.
#pragma once

#include "engine/layout.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

inline constexpr auto princess = "C_fu_princess_t004_002"; // sees players off, also from the popup that asks them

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
    void Enter(const char* place, const LayoutPtr& person);
    void Act(const char* clip, float speed, bool again);

    Ref<Object> startGroup, stageStartCharGroup, stageStartPosition, popup_end_title, exitBtn;
};

} // namespace quillhaven
