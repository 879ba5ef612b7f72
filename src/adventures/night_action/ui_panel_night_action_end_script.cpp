/*
 * Shows what a night has earned, kind by kind, and passes the sum to the base screen.
 * StartNightActionEndPanel fills every entry before it starts the sequences for the total and for
 * the entries. NightActionEndAni sets the entries off one after another and closes with
 * EndAniSkip, which takes them all to their end before the base does its part.
 */
#include "adventures/night_action/ui_panel_night_action_end_script.h"

#include "adventures/night_action/clear_char_prefab_script.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelNightActionEndScript> nightActionEndScreen{
    e_UiPanel_NightActionEnd, "UIPanelNightActionEnd", {.z = -1000}};

void UIPanelNightActionEndScript::describe(Class<UIPanelNightActionEndScript> c)
{
    c.base<NightActionEndScreen>();
    c.fields<&UIPanelNightActionEndScript::delCharObj>();
}

void UIPanelNightActionEndScript::StartNightActionEndPanel(const s_NightActionData& action,
                                                           const std::vector<int>& deleteCount)
{
    int gold = 0;
    for (size_t i = 0; i < delCharObj.size(); ++i)
    {
        // The data and deleteCount need a value for each entry of the layout, as at() throws on a
        // shorter list. With 3 gone at 20 gold and 2 at 50, the sum is 60 + 100 = 160.
        const s_NightActionCharactorData& kind = action.charactorData.at(i);
        const int each = action.nightActionRewardData.reward_gold.at(i), count = deleteCount.at(i);
        delCharObj[i]->SetClearCharPrefab(kind.model, kind.name, kind.img, count, each);
        gold += count * each;
    }
    Begin(action, gold);
    start(TotalGoldLabelAin());
    start(NightActionEndAni());
}

Sequence UIPanelNightActionEndScript::NightActionEndAni()
{
    constexpr int counting = 85;
    constexpr double apart = 0.5, rolling = 1;
    HVSoundManager::Instance()->StartSound(counting);
    for (const auto& kind : delCharObj)
    {
        kind->StartLabelUpdateAni();
        co_await seconds(apart);
    }
    Stamp();
    // The last entry has been rolling for half a second by now, so the other half completes its
    // second.
    co_await seconds(rolling - apart);
    EndAniSkip();
}

void UIPanelNightActionEndScript::EndAniSkip()
{
    for (const auto& kind : delCharObj)
        kind->StartLabelUpdateEnd();
    NightActionEndScreen::EndAniSkip();
}

} // namespace quillhaven
