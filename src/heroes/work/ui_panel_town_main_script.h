// What the castle means to the town: how many people it has room for, and which works heroes do for it. It stands on
// the castle's screen; no list of works comes from the server, so only developers see it yet.
#pragma once

#include "engine/ui/button.h"
#include "heroes/work/town_work_list.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class UIPanelTownInfoScript : public Component
{
public:
    void SetCastleInfo(const FieldUnit& castle);

    static void describe(Class<UIPanelTownInfoScript>);

private:
    Ref<Label> castleLevel, castleMaxPeople, upgradeMaxPeople;
    Ref<TextureView> castleImage;
    Ref<Button> castleUpgradeButton;
    Ref<Object> upgradeBtnInfo, upgradeBtnMax;
};

class UIPanelTownMainScript : public Component
{
public:
    void StartTownMainPanel(std::vector<s_UserTownWork>);
    void InnUiExit(); // not while something is open above it
    void OpenTownUpgradePanel();

    // The works
    void OpenTownHeroSelectPanel(int work);
    void OpenTownWorkCancelPanel(int work);
    void StructInfoClick(int work); // the buildings that it helps
    void WorkOpenDoorLock(int work);

    void ShowPopupSelHero(int heroUserIndex); // asks, if they can do the work
    void ClosePanel();                        // the list of heroes
    void Click_Popup_OK();                    // back
    void Click_Popup_Move();                  // leaves everything as it is

    void on_hidden() override { object().setActive(false); }

    static void describe(Class<UIPanelTownMainScript>);

private:
    void ShowOnly(const Ref<Object>& opened);
    bool IsAsking() const;

    int popup_SelWorkIndex = 0;
    FieldUnitPtr castle;
    Ref<Label> goldLabel, cashLabel, heroTitle, cancelText, priceLabel;
    Ref<UIPanelTownInfoScript> InfoPanel;
    Ref<TownWorkWrapContent> work_WarpContent;
    Ref<TownHeroSelectWrapContent> hero_WarpContent;
    Ref<GradeBoxTownHeroScript> heroCard;
    Ref<Object> HeroSelectPanel, noticePlace, popupHirePanel, WorkCancelPanel;
};

} // namespace quillhaven
