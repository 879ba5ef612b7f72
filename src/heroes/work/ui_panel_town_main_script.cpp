#include "heroes/work/ui_panel_town_main_script.h"

#include <algorithm>

#include "buildings/building_tables.h"
#include "buildings/castle/castle_town_info_sub.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/upgrades/ui_popup_merge.h"
#include "core/game_time_manager.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "heroes/work/lab_requests.h"
#include "heroes/work/town_care.h"
#include "rewards/text_hud.h"
#include "town/editing/field_input_manager.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool Fits(const s_UserHeroData& hero, const s_TownCareData& work)
{
    return hero.job == work.character_job && hero.grade >= work.character_grade && hero.useHero == HERO_IDLE;
}

} // namespace

const LayoutClasses townMainClasses{classOf<UIPanelTownInfoScript>, classOf<UIPanelTownMainScript>};

void UIPanelTownInfoScript::describe(Class<UIPanelTownInfoScript> c)
{
    using T = UIPanelTownInfoScript;
    c.fields<&T::castleLevel, &T::castleMaxPeople, &T::upgradeMaxPeople, &T::castleImage, &T::castleUpgradeButton,
             &T::upgradeBtnInfo, &T::upgradeBtnMax>();
}

void UIPanelTownInfoScript::SetCastleInfo(const FieldUnit& castle)
{
    constexpr int level = 92, room = 93, more = 94;
    const auto people = [&](int at) { return UpgradeDataByIndexLevel(castle.unit_index, at).pop_qty; };
    const bool canRise = castle.level < castle.upgrade_max_level;
    castleLevel->text = Text(level, castle.level);
    castleMaxPeople->text = Text(room, people(castle.level));
    upgradeMaxPeople->text = canRise ? Text(more, people(castle.level + 1) - people(castle.level)) : "";
    castleImage->texture = HousePicture(castle.unit_index, castle.cur_skin_index);
    castleUpgradeButton->setEnabled(canRise);
    upgradeBtnInfo->setActive(canRise);
    upgradeBtnMax->setActive(!canRise);
}

void UIPanelTownMainScript::describe(Class<UIPanelTownMainScript> c)
{
    using T = UIPanelTownMainScript;
    c.fields<&T::goldLabel, &T::cashLabel, &T::InfoPanel, &T::work_WarpContent, &T::hero_WarpContent,
             &T::HeroSelectPanel, &T::noticePlace, &T::popupHirePanel, &T::WorkCancelPanel, &T::heroCard, &T::heroTitle,
             &T::cancelText, &T::priceLabel>();
    c.click("closeTownBtn", &T::InnUiExit);
    c.click("InfoPanel/castleUpgradeButton", &T::OpenTownUpgradePanel);
    c.click("HeroSelectPanel/closeBtn", &T::ClosePanel);
    for (const char* popup : {"popupHirePanel", "WorkCancelPanel"})
    {
        c.click(popup + std::string("/noBtn"), &T::Click_Popup_OK);
        c.click(popup + std::string("/yesBtn"), &T::Click_Popup_Move);
    }
}

// One thing at a time stands above the panel: none, or the one that is opened.
void UIPanelTownMainScript::ShowOnly(const Ref<Object>& opened)
{
    for (const auto& panel : {HeroSelectPanel, popupHirePanel, WorkCancelPanel})
        panel->setActive(panel == opened);
}

bool UIPanelTownMainScript::IsAsking() const
{
    return HeroSelectPanel->active() || popupHirePanel->active() || WorkCancelPanel->active();
}

void UIPanelTownMainScript::StartTownMainPanel(std::vector<s_UserTownWork> works)
{
    const auto user = UserDataManager::Instance();
    castle = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE);
    object().setActive(true);
    goldLabel->text = toText(user->GetGold());
    cashLabel->text = toText(user->GetCash());
    ShowOnly({});
    InfoPanel->SetCastleInfo(*castle);
    work_WarpContent->SetWorkGroup(std::move(works), castle->level);
}

void UIPanelTownMainScript::InnUiExit()
{
    if (!IsAsking())
        UiManager::Instance()->CloseUiPanelGameObj(*FindOpenPanel(e_UiPanel_Castle));
}

void UIPanelTownMainScript::OpenTownUpgradePanel()
{
    if (IsAsking())
        return;
    InnUiExit();
    if (FieldInputManager::Instance()->MoveToCameraAndSelect_UnitObject(FIELD_CASTLE))
        OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(castle, false, -1);
}

void UIPanelTownMainScript::OpenTownHeroSelectPanel(int work)
{
    popup_SelWorkIndex = work;
    ShowOnly(HeroSelectPanel);
    UserHeroes heroes = My<HeroList>().userHeroAllData;
    std::ranges::stable_sort(heroes, std::greater(), &s_UserHeroData::point);
    hero_WarpContent->SetHeroGroup(std::move(heroes));
}

void UIPanelTownMainScript::OpenTownWorkCancelPanel(int work)
{
    constexpr int price = 95;
    popup_SelWorkIndex = work;
    cancelText->text = GetTownCareAllDataByCareIndex(work).ok_text;
    priceLabel->text = Text(price, 1);
    ShowOnly(WorkCancelPanel);
}

void UIPanelTownMainScript::StructInfoClick(int work)
{
    OpenScreen<UIPanelCastleTownInfoSubScript>()->StartUIPanelCastleTownInfoSubScript(
        GetTownCareAllDataByCareIndex(work).effect_value);
}

void UIPanelTownMainScript::WorkOpenDoorLock(int work)
{
    auto& works = work_WarpContent->userWorkList;
    const auto opened = std::ranges::find(works, work, &s_UserTownWork::work_index);
    if (opened != works.end() && opened->rest_DateTime - GameTimeManager::Instance()->g_ServerTime < Duration(1s))
    {
        opened->work_state = WORK_LOCKED;
        opened->hero_index = 0;
        Add_TownWorkSend_List(work, 0);
        DBSend_SetTownCare();
    }
    work_WarpContent->UpdateWorkView(castle->level);
}

void UIPanelTownMainScript::ShowPopupSelHero(int heroUserIndex)
{
    constexpr int needs = 96, overAll = 2000;
    const s_TownCareData work = GetTownCareAllDataByCareIndex(popup_SelWorkIndex);
    if (!Fits(GetUserHeroDataByUserIndex(heroUserIndex), work))
        return UiTextHudMulti(noticePlace, Text(needs, GetHeroJobNameByJobIndex(work.character_job)),
                              {.color = {1, 0, 0}, .effectColor = {1, 1, 1}, .depth = overAll});
    heroTitle->text = formatText("[{0}]", work.name);
    heroCard->SetHeroIcon(heroUserIndex);
    ShowOnly(popupHirePanel);
}

void UIPanelTownMainScript::ClosePanel()
{
    ShowOnly({});
}

void UIPanelTownMainScript::Click_Popup_OK()
{
    ShowOnly(popupHirePanel->active() ? HeroSelectPanel : Ref<Object>());
}

void UIPanelTownMainScript::Click_Popup_Move()
{
    ShowOnly({});
}

} // namespace quillhaven
