// The boss of a board enters, or a banner tells that the next stage has a condition.
#pragma once

#include <string>

#include "engine/classes.h"
#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_DungeonBoardData;

class UIPanelDGStartBossAniScript : public HVUIPanelInterface
{
public:
    // The first time a board is seen, its screen opens behind the boss.
    void StartUIPanelDGStartBoss(int board, bool withTitle, bool firstAni);
    void StartUIPanelDGStartRequire(const std::string& title);
    void BlockObjClick(); // the player has seen enough

    void AndroidBackBtnClick() override { BlockObjClick(); }
    void SystemCloseCall() override { ExitUi(); }

    static void describe(Class<UIPanelDGStartBossAniScript>);

private:
    void Begin(int board);
    Sequence PlayBoss(bool withTitle);
    Sequence ShowTitle(const s_DungeonBoardData&);
    Sequence Enter(const s_DungeonBoardData&);
    Sequence PlayRequire();
    Sequence FadeOut();
    void ExitUi();

    int boardIndex = 0; // whose boss enters; 0: none does
    bool firstAni = false;
    Ref<Object> titleGroup, bossGroup, bossBubble, bossPosition, bossDust, requireGroup;
    Ref<Label> titleLabel, bossNameLabel, bossTextLabel, requireLabel;
    Running play;
};

// Its children go past in an endless row.
class DGBossStartLabelAni : public Component
{
public:
    int childDistance = 190;
    float moveSpeed = 160; // units a second; below 0: to the left

    void on_late_update() override;

    static void describe(Class<DGBossStartLabelAni>);
};

} // namespace quillhaven
