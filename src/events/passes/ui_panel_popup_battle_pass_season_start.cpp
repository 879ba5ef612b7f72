#include "events/passes/ui_panel_popup_battle_pass_season_start.h"

#include "core/game_res_manager.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/open_screen.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupBattlePassSeasonStart> popupBattlePassSeasonStartScreen{
    e_UiPanel_BattlePassSeasonStart, "UIPanelPopupBattlePassSeasonStart"};

namespace
{

const s_BattlePass& Season()
{
    return bpDataList.find(QuestManager::Instance()->battlePassData.season_mission_index);
}

void PointAtPass()
{
    QuestManager::Instance()->BattlePassFingerActive();
}

} // namespace

void UIPanelPopupBattlePassSeasonStart::describe(Class<UIPanelPopupBattlePassSeasonStart> c)
{
    using T = UIPanelPopupBattlePassSeasonStart;
    c.fields<&T::startTexture, &T::titleLabel, &T::mentLabel>();
    c.click("okBtn", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPopupBattlePassSeasonStart::SetPopupBattlePassSeasonStart()
{
    titleLabel->text = Season().bp_title;
    mentLabel->text = Season().bp_start_ment;
    startTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::BATTLEPASS, Season().bp_start_bg);
}

void UIPanelPopupBattlePassSeasonStart::Close()
{
    HVUIPanelInterface::Close();
    const int guide = Season().bp_start_guide_idx;
    if (guide == 0)
        return PointAtPass();
    const auto explanation = OpenScreen<UITutorialExplain>();
    explanation->closeCallback = PointAtPass;
    explanation->StartUITutorialExplain(guide, 0);
}

void GreetPassSeason()
{
    if (QuestManager::Instance()->battlePassData.newSeason >= 1)
        OpenScreen<UIPanelPopupBattlePassSeasonStart>()->SetPopupBattlePassSeasonStart();
}

} // namespace quillhaven
