/*
 * Keeps the score of a night with one kind for each level, in lists that share an index: picture,
 * counter and check mark. Prepare sets them all back, DeleteScoreUpdate writes a new count, and
 * LevelTimeOut marks the level before the base screen goes on. The end goes to NightActionManager
 * in the same way with or without a timeout.
 */
#include "adventures/night_action/ui_panel_night_action_script.h"

#include "adventures/night_action/night_action_manager.h"
#include "core/game_res_manager.h"
#include "engine/text.h"
#include "ui/screen_list.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const GameScreen<UIPanelNightActionScript> nightActionScreen{
    e_UiPanel_NightAction, "UIPanelNightAction", {.coversTown = false}};

void UIPanelNightActionScript::describe(Class<UIPanelNightActionScript> c)
{
    using T = UIPanelNightActionScript;
    c.base<NightActionPlayScreen>();
    c.fields<&T::playGroupTitle, &T::charTexture, &T::deleteLabel, &T::deleteCheckMark>();
}

void UIPanelNightActionScript::Prepare()
{
    const auto pictures = GameResManager::Instance();
    playGroupTitle->text = actionData.night_action_title;
    // deleteLabel sets the number of rounds, so the other two lists and charactorData must be at
    // least as long.
    for (size_t i = 0; i < deleteLabel.size(); ++i)
    {
        deleteLabel[i]->text = "0";
        deleteCheckMark[i]->setActive(false);
        charTexture[i]->texture =
            pictures->LoadTextureResAssetBundle(e_ResourceType::ICON_CHAR, actionData.charactorData.at(i).img);
    }
}

void UIPanelNightActionScript::DeleteScoreUpdate(int level, int count)
{
    // Levels count from 1, the list from 0: level 1 is entry 0. Level 0 would wrap round to a huge
    // index, on which at() throws.
    const auto& label = deleteLabel.at(size_t(level - 1));
    label->text = toText(count);
    if (count > 0)
        ItemScaleEff(label->object());
}

void UIPanelNightActionScript::LevelTimeOut(int endLevel)
{
    deleteCheckMark.at(size_t(endLevel - 1))->setActive(true);
    NightActionPlayScreen::LevelTimeOut(endLevel);
}

void UIPanelNightActionScript::NightActionEnd(bool /*timeout*/)
{
    NightActionManager::Instance()->NightActionPlayEnd();
}

} // namespace quillhaven
