#include "quests/time_attack/ui_panel_popup_time_attack_season_start.h"

#include "core/game_res_manager.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupTimeAttackSeasonStart> timeAttackSeasonStartScreen{e_UiPanel_TimeAttackSeasonStart,
                                                                                "UIPanelPopupTimeAttackSeasonStart"};

void UIPanelPopupTimeAttackSeasonStart::describe(Class<UIPanelPopupTimeAttackSeasonStart> c)
{
    using T = UIPanelPopupTimeAttackSeasonStart;
    c.fields<&T::titleLabel, &T::textLabel, &T::backTexture, &T::iconTexture>();
    c.click("okBtn", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupTimeAttackSeasonStart::SetPopupTimeAttackSeasonStart()
{
    const s_TimeAttackData& season = QuestManager::Instance()->CurrentTimeAttackData();
    const auto picture = [](const std::string& name) {
        return GameResManager::Instance()->LoadTextureRes_Num(e_ResourceType::UI_BG, name);
    };
    titleLabel->text = season._title;
    textLabel->text = season._alarm_text;
    backTexture->texture = picture(season._alarm_bg);
    iconTexture->texture = picture(season._icon);
}

void UIPanelPopupTimeAttackSeasonStart::ExitBtnClick()
{
    HVUIPanelInterface::ExitBtnClick();
    const int talk = QuestManager::Instance()->CurrentTimeAttackData()._start_conv;
    if (talk > 0)
        OpenTalk(talk); // at its end a finger points at the button on the HUD
    else
        QuestManager::Instance()->TimeAttackFingerActive();
}

} // namespace quillhaven
