/*
 * Lets a developer pick a level above the player's own and gain it. LevelUpCheat sets the mode and
 * the first number, the buttons move it within bounds, and LevelCheatOk applies it to the local
 * user data before telling the server.
 */
#include "devtools/consoles/ui_level_up_cheat.h"

#include "data/game_data_manager.h"
#include "devtools/developer_page.h"
#include "engine/text.h"
#include "quests/levels/level_requests.h"
#include "quests/levels/level_up_manager.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UILevelUpCheat> levelUpCheatScreen{e_UiPanel_LevelUpCheat, "UIPanelLevelUpCheat"};
const DeveloperTools levelTools{
    {"Choose a level", [] { UiManager::Instance()->GetUiMainScript()->UIPanelLevelUp(); }},
    {"Gain a level", [] { OpenScreen<UILevelUpCheat>()->LevelUpCheat(true); }},
};

void UILevelUpCheat::describe(Class<UILevelUpCheat> c)
{
    using T = UILevelUpCheat;
    c.field<&T::levelNumLabel>("number").field<&T::DownBtnL>("minusBtn").field<&T::DownBtnR>("plusBtn");
    c.click("minusBtn", &T::LevelNumMinus).click("plusBtn", &T::LevelNumPlus);
    c.click("okBtn", &T::LevelCheatOk).click("closeBtn", &T::PopupExit);
}

void UILevelUpCheat::LevelUpCheat(bool isOne)
{
    oneLevelUp = isOne;
    // In the mode for a single level the number is fixed, so both step buttons vanish.
    DownBtnL->setActive(!isOne);
    DownBtnR->setActive(!isOne);
    // The bool adds as 1 or 0: at level 12 the single mode offers 13, the free mode starts at 12.
    ShowLevel(UserDataManager::Instance()->UserLevel() + isOne);
}

void UILevelUpCheat::ShowLevel(int level)
{
    levelNum = level;
    levelNumLabel->text = toText(level);
}

void UILevelUpCheat::LevelNumMinus()
{
    // The lower end is the player's own level, but never under 1.
    if (!oneLevelUp && levelNum > std::max(1, UserDataManager::Instance()->UserLevel()))
        ShowLevel(levelNum - 1);
}

void UILevelUpCheat::LevelNumPlus()
{
    if (!oneLevelUp && levelNum < GameDataManager::Instance()->user_max_level)
        ShowLevel(levelNum + 1);
}

void UILevelUpCheat::LevelCheatOk()
{
    PopupExit();
    const auto user = UserDataManager::Instance();
    // Levels only go up: confirming the current one closes the screen and sends nothing.
    if (levelNum <= user->UserLevel())
        return;
    user->AddExpSetLevel(levelNum);
    DBSend_Get_UserTestLevelUp(levelNum);
    LevelUpManager::Instance()->Is_Cheat_LV = true;
}

} // namespace quillhaven
