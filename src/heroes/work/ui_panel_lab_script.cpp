#include "heroes/work/ui_panel_lab_script.h"

#include "buildings/town_buff_manager.h"
#include "buildings/ui_building_time.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "core/game_time_manager.h"
#include "data/game_data_manager.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "heroes/work/lab_level_group_scroll.h"
#include "heroes/work/lab_requests.h"
#include "heroes/work/work_skills.h"
#include "production/queues/ui_popup_v3_hero_scroll.h"
#include "rewards/text_hud.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/hv_finger_manager.h"
#include "tutorial/tutorial_click_finger_script.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/moving_message.h"

namespace quillhaven
{

const GameScreen<UIPanelLabScript> labScreen{e_UiPanel_Lab, "UIPanelLab"};

const UnitTaps labTaps{{FIELD_LAB, [](const FieldUnitPtr& lab) {
                            if (!TouchLabDoWork(lab))
                                OpenScreen<UIPanelLabScript>()->StartUIPanelLab(lab);
                        }}};

void UIPanelLabScript::describe(Class<UIPanelLabScript> c)
{
    using T = UIPanelLabScript;
    c.base<UpgradeScreen>();
    c.fields<&T::maxLevelLabel, &T::tipLabel, &T::mainTitle, &T::npcName, &T::npcJob, &T::npcImg, &T::npcRank,
             &T::buffGroup, &T::npcInfoData, &T::npcEmpty, &T::npcCoolData, &T::npcFinished, &T::restLabel, &T::moveMsg,
             &T::buffRestTimeLabel, &T::buffRestGaugeBar, &T::labLevelGroupScroll, &T::chooseBtn>();
    c.click("guideBtn", &T::GuideBtnClick);
    c.click("chooseBtn", &T::OpenHeroListSelect).lesson("OpenHeroList");
    c.click("thankBtn", &T::OpenHeroListSelect).lesson("OpenHeroList");
    c.click("endRestBtn", &T::UseCashEndCoolTime);
    c.click("labUpgradeBtn", &T::UpgreadBtnClick).lesson("BuildUpgadeStartButton");
    c.click("wareUpgradeBtn", &T::WareUpgrade).lesson();
}

void UIPanelLabScript::StartUIPanelLab(const FieldUnitPtr& lab)
{
    constexpr int works = 876, isEmpty = 877, isGrown = 1208, howItGrows = 875;
    Open(lab, true, 0.7f);
    mainTitle->text = LevelText(lab->level) + " " + lab->_unit_DB().name;
    maxLevelLabel->text = lab->IsUpgrage() ? "" : Text(isGrown, lab->_unit_DB().name);
    tipLabel->text = lab->IsUpgrage() ? Text(howItGrows) : "";
    moveMsg->Say(Text(lab->cur_hero_user_index > 0 ? works : isEmpty));
    MakeBuffDataSetting();
    ShowBuffUnit();
    ShowCosts(UITimeSale::NONE);
    PointAtFreePlace();
    restart(timer, UpdateLabRestTime());
}

void UIPanelLabScript::PointAtFreePlace()
{
    constexpr int overScreen = 1201, fromUpperRight = 4;
    if (finger)
        finger->destroy();
    if (TutorialManager::Instance()->TutorialState() || Work().work_state != LAB_READY)
        return;
    finger = instantiate(HVFingerManager::Instance()->GetClickFingerObj(), chooseBtn);
    finger->get<TutorialClickFingerScript>()->StartTutorialClickFingerDepth(overScreen, fromUpperRight);
    finger->setScale(vec3(0.6f)); // so that title and button can be read
    finger->setPosition({185, 0, 0});
}

s_UserBuffLabWork UIPanelLabScript::Work() const
{
    return GetUserBuffLabWorkListByUnitGuid(fieldUnit->guid);
}

void UIPanelLabScript::MakeBuffDataSetting()
{
    const int state = Work().work_state;
    npcEmpty->setActive(state == LAB_READY);
    npcInfoData->setActive(state == LAB_WORKING || state == LAB_FINISHED);
    npcFinished->setActive(state == LAB_FINISHED);
    npcCoolData->setActive(state == LAB_RESTS);
    HeroSet();
}

void UIPanelLabScript::HeroSet()
{
    constexpr int apart = 34, skillHeight = 36;
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(fieldUnit->cur_hero_user_index);
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero.heroIndex);
    npcImg->texture = HeroPortrait(hero.heroIndex);
    npcName->text = kind.name;
    npcJob->text = GetHeroJobNameByJobIndex(kind.job);
    ShowStars(*npcRank, hero.grade, apart);
    ShowWorkSkills(buffGroup, hero, anyWorkshop, SkillWords::OfResearcher, skillHeight);
}

void UIPanelLabScript::ShowBuffUnit()
{
    constexpr int span = 99;
    TownBuffManager::Instance()->cur_BuffUnitList = FieldUnitManager::GetLabLevelGroupUniByGroup(
        fieldUnit->_unit_DB().buff_group, span, fieldUnit->upgrade_max_level);
    labLevelGroupScroll->StartMemberBuffLevelScroll(fieldUnit->level);
}

// The work goes on by itself, and the screen follows.
Sequence UIPanelLabScript::UpdateLabRestTime()
{
    int shown = Work().work_state;
    bool isRested = false;
    for (;;)
    {
        const int former = std::exchange(shown, Work().work_state);
        isRested = shown == LAB_READY && (isRested || former == LAB_RESTS);
        ShowTime(Work(), isRested);
        if (shown != former)
            MakeBuffDataSetting();
        co_await seconds(1);
    }
}

void UIPanelLabScript::ShowTime(const s_UserBuffLabWork& work, bool isRested)
{
    constexpr int isDone = 65, hasRested = 66;
    const bool rests = work.work_state == LAB_RESTS;
    const int whole = rests ? fieldUnit->_unit_DB().lab_resttime : fieldUnit->_unit_DB().lab_activetime;
    const int left = int(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(work.Complete_DateTime));
    const std::string time = IntSecondToTimeStringForLab(left);
    const bool isReady = work.work_state == LAB_READY, isOver = work.work_state >= LAB_FINISHED && !rests;
    buffRestTimeLabel->text = isRested ? Text(hasRested) : isReady ? "" : isOver ? Text(isDone) : time;
    restLabel->text = rests ? time : "";
    buffRestGaugeBar->setValue(isReady ? 0 : 1 - std::clamp(float(left) / float(std::max(whole, 1)), 0.f, 1.f));
}

void UIPanelLabScript::OpenHeroListSelect()
{
    PlayClick();
    const int state = Work().work_state;
    if (finger)
        finger->destroy();
    if (state == LAB_READY)
        OpenScreen<UIPopupLabHeroScroll>()->LabHeroScrollStart(fieldUnit);
    if (state == LAB_FINISHED && TouchLabDoWork(fieldUnit))
        start(SlowExitLab());
}

Sequence UIPanelLabScript::SlowExitLab()
{
    MakeBuffDataSetting();
    co_await seconds(2);
    GoBack();
}

void UIPanelLabScript::HeroIndexSet(int hero)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const auto model = PartOf<unit_model_script>(fieldUnit);
    s_UserBuffLabWork work = Work();
    if (work.work_state != LAB_READY)
        return;
    model->StopZzzEffect();
    PartOf<FieldUnitObject>(fieldUnit)->DeleteBalloonVisible();
    fieldUnit->cur_hero_user_index = hero;
    work.use_hero_user_index = hero;
    work.work_state = LAB_WORKING;
    work.Complete_DateTime = now + std::chrono::seconds(fieldUnit->_unit_DB().lab_activetime);
    work.work_outbraek = OUTBREAK_CHECK;
    work.outbraek_time = now + std::chrono::seconds(GameDataManager::Instance()->lab_second_interact_time);
    UpdateUserBuffLabWork(work);
    DBSend_SetLabHero(fieldUnit->unit_index, fieldUnit->guid, hero);
    UseDungeonHeroListByUserIndex(hero, HERO_IN_LAB);
    RenewHeroListAll();

    model->DeleteUnitNpc();
    fieldUnit->cur_CitizenPrefab = instantiate(GetCharacterPrefabByUserCharIndex(hero), model->GetCharPostion());
    model->PlayNpcLabDial(work, true);
    MakeBuffDataSetting();
    start(heroBuffLabelShow(hero));
}

// What the hero's research brings rises from the lab, one thing after the other.
Sequence UIPanelLabScript::heroBuffLabelShow(int hero)
{
    const s_UserHeroData who = GetUserHeroDataByUserIndex(hero);
    for (const int index : who.own_skillList)
    {
        if (const std::string gain = WorkSkillText(skillAllData.find(index), who.grade); !gain.empty())
            UiTextHud(fieldUnit->cur_Prefab, gain);
        co_await seconds(0.8);
    }
}

void UIPanelLabScript::UseCashEndCoolTime() // its price stands in the town
{
    GoBack();
    TouchLabDoWork(fieldUnit);
}

void UIPanelLabScript::GuideBtnClick()
{
    constexpr int aboutLabs = 56;
    if (!TutorialManager::Instance()->TutorialState())
        PlayClick();
    OpenGuide(aboutLabs);
}

void UIPanelLabScript::UpgreadBtnClick()
{
    PlayClick();
    OpenUpgrade(fieldUnit);
}

void UIPanelLabScript::WareUpgrade()
{
    OpenUpgrade(FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE));
}

void UIPanelLabScript::OpenUpgrade(const FieldUnitPtr& building)
{
    GoBack();
    OpenScreen<UIUpgrade>()->UIUpgradeStart(building, true);
}

bool TouchLabDoWork(const FieldUnitPtr& lab)
{
    constexpr int light = 2;
    s_UserBuffLabWork work = GetUserBuffLabWorkListByUnitGuid(lab->guid);
    if (work.work_state == LAB_WORKING && work.work_outbraek == OUTBREAK_SHOWS)
    {
        work.work_outbraek = OUTBREAK_TOUCHED;
        work.outbraek_time = GameTimeManager::Instance()->g_ServerTime;
        PartOf<unit_model_script>(lab)->CreateEffect(light);
        return UpdateUserBuffLabWork(work);
    }
    if (work.work_state == LAB_FINISHED)
    {
        work.work_state = LAB_ENDING;
        return UpdateUserBuffLabWork(work);
    }
    if (work.work_state == LAB_RESTS)
        UIBuildingTime::StartUILabCoolTime(lab, work);
    return work.work_state == LAB_RESTS;
}

} // namespace quillhaven
