// The player's achievements: the next step of each, and those whose reward was taken. What is reached can be claimed.
#pragma once

#include "engine/ui/toggle.h"
#include "quests/achievements/achieve_list.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPanelAchieveHV : public GuidedScreen
{
public:
    enum Tab
    {
        Shown,
        Rewarded,
    };

    void StartUIPanelAchieveHV(bool rewarded);
    void Refresh(); // after a claim

    void on_create() override;

    static void describe(Class<UIPanelAchieveHV>);

private:
    void Close() override;
    void ToggleClick();

    Ref<Label> goldLabel, cashLabel, achieveLabel, emptyText;
    std::vector<Ref<Toggle>> toggleBtn;
    Ref<AchieveList> itemListScroll;
};

} // namespace quillhaven
