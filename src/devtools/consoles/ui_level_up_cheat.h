// Chooses a level, which the player then gains in the ordinary way.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UILevelUpCheat : public HVUIPanelInterface
{
public:
    void LevelUpCheat(bool oneLevelUp); // or any
    void LevelNumMinus();
    void LevelNumPlus();
    void LevelCheatOk();
    void PopupExit() { ExitBtnClick(); }

    static void describe(Class<UILevelUpCheat>);

private:
    void ShowLevel(int level);

    int levelNum = 1;
    bool oneLevelUp = false;
    Ref<Label> levelNumLabel;
    Ref<Object> DownBtnL, DownBtnR;
};

} // namespace quillhaven
