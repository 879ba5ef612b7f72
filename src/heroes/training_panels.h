// What the training hall shows beside its hero: lists of those who can be chosen, and panels that work with the chosen.
// They know the hall, see ui_panel_training_main_script.h, and not each other. A list tells the hall of each tap; the
// hall hands the hero to the panel and has the list mark whom the panel takes.
//
// A hero is named by its index. Only what the hall calls stands here so far: the lists and panels are still to come.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/object.h"
#include "heroes/hero_requests.h"

namespace quillhaven
{

// --- Lists. A job group of 0 means all heroes. They ask the hall whom to show:
// TrainingHallOf(list)->focus_SelUserIndex.

// The player's heroes. Started, it has the hall show the hero that it showed before, or else the first one.
class UIPanelInnSubManScript : public Component
{
public:
    void StartInnSubManPanel(int /*jobGroup*/) {}
    void SetSeletBoxHeroIndex(int /*hero*/, bool /*isMarked*/) {}
    void UpdateHeroPoint(int /*hero*/, int /*points*/) {}
    void UpdateSlotCnt() {}                          // there is room for more
    void HeroTutorialAutoScroll(int /*heroKind*/) {} // the tutorial points at an idle one of the kind
};

// Who can be used up to strengthen, raise or mix: a tap chooses a hero, another one gives it back.
class UIPanelInnSubReinforceListScript : public Component
{
public:
    void StartInnSubReinforceListPanel(int /*target*/, int /*jobGroup*/) {}
    void SetSeletBoxHeroIndex(int /*hero*/, bool /*isMarked*/) {}
    void UnFocusAllSeletBox() {}
    void HeroTutorialAutoScroll(int /*heroKind*/) {}
};

class UIPanelInnSubGradeListScript : public Component
{
public:
    void StartInnSubGradeListPanel(int /*target*/) {}
    void SetSeletBoxHeroIndex(int /*hero*/, bool /*isMarked*/) {}
};

class UIPanelInnSubMixListScript : public Component
{
public:
    void StartInnSubMixListPanel(int /*target*/, int /*jobGroup*/) {}
    void SetSeletBoxHeroIndex(int /*hero*/, bool /*isMarked*/) {}
    void UnFocusAllSeletBox() {}
};

class UIPanelInnSubPowerItemScript : public Component
{
public:
    void StartInnSubPowerItemPanel() {}
    void SetSelectBoxIndex(int /*item*/, bool /*isMarked*/) {}
    void UsedFocusPowerItem(int /*item*/) {}
    void UpdateSlotCnt() {}
};

class UIPanelInnSubWeaponScript : public Component
{
public:
    void StartInnSubWeaponPanel() {}
    void UpdateSlotCnt() {}
};

// --- Panels. They begin with the hall's hero, and empty unless the choice is to be kept.

// Up to five heroes strengthen the hall's hero. Its button calls the hall's ReinforceSelect.
class TrainHeroReinforcePanelScript : public Component
{
public:
    s_SendReinforceData reinforceData; // what the button has asked for; `rt_hero_index` is the hall's hero
    int selectHeroCnt = 0;

    void SetHeroReinforceInfo(int /*hero*/, bool /*isCleared*/) {}
    bool UpdateFocusSlotReinforceItem(int /*material*/) { return false; } // false: there is no need of it
    void FocusBox(int /*box*/) {}                                         // the next one chosen goes there
    void CancelSelHero(int /*material*/) {}
    void ClearSelReinforceHero() {} // gives all back
    void UpdateReinForceData(const s_SendReinforceData& /*answer*/) {}
    bool DeleteSelReinforceHero() { return false; } // they are used up; false: there were none
    bool IsHeroGradeMax() const { return false; }

    // While the hall shows what the training brings
    Ref<Object> heroIcon, heroNowStarGroup;
    Ref<Object> BoxObject(int /*box*/) const { return {}; }
    void HideSelHero(int /*box*/) {}
    void UpdateHeroPointGauge(int /*pointsSoFar*/) {}
    void GradeMarkSetHide(int /*grade*/) {}
    void PlayGradeMark(int /*grade*/, int /*size*/, int /*star*/) {}
};

// A twin lifts the hall's hero by one grade. Its button calls the hall's GradeUpSelect.
class TrainHeroGradePanelScript : public Component
{
public:
    std::vector<int> selHeroList;

    void SetHeroGradeInfo(int /*hero*/) {} // 0: none
    bool UpdateFocusSlotGradeItem(int /*material*/) { return false; }
    void CancelSelHero(int /*material*/) {}
    void ClearSelHeroSlot() {}
    bool DeleteSelGradeHero() { return false; }
};

// Three heroes become a new one. Its animation holds the hall's SetPlayAniState and ends with its MixUpSelect.
class TrainHeroMixPanelScript : public Component
{
public:
    std::vector<int> selHeroList;

    void SetHeroMixInfo(bool /*isCleared*/) {}
    bool IsNotMaxCount() const { return true; }
    bool IsEqualsHeroGrade(int /*grade*/) const { return true; }
    void ShowMixTitle(int /*text*/) {}
    bool UpdateFocusSlotMixItem(int /*material*/) { return false; }
    void CancelSelHero(int /*material*/) {}
    void ClearSelHeroSlot() {}
    bool DeleteSelMixHero() { return false; }
};

// What a power item would do. Its button calls the hall's PowerUpSelect.
class TrainHeroPowerPanelScript : public Component
{
public:
    void SetHeroPowerInfo(int /*item*/) {} // 0: none
    void UpdateFocusSlotPowerItem(int /*item*/, bool /*isAnew*/) {}
    void UpdatePowerPanelButton() {}
};

// What the hall's hero carries. A tap on a box calls the hall's WeaponSelect.
class TrainHeroWeaponPanelScript : public Component
{
public:
    void SetHeroWeaponInfo(int /*hero*/) {}
    void FocusOnEmptyBoxSlot() {}
    void FocusBox(int /*box*/) {}
    int FocusedWeapon() const { return 0; } // in the box where the next one goes; 0: none
    void UpdateFocusSlotWeapon(int /*weapon*/) {}
    void DeleteFocusSlotWeapon(int /*weapon*/) {} // sells one that nobody carries
};

// One of those in the hall's questions.
class WeaponBoxPrefabScript : public Component
{
public:
    void SetWeaponIcon(int /*weapon*/) {}
};

} // namespace quillhaven
