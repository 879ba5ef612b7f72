// The screens of the inn, the training hall and the heroes.
#pragma once

#include "heroes/hero_scroll.h"
#include "heroes/hero_skill_item.h"
#include "heroes/popup_grade_box_script.h"
#include "heroes/tooltip_skill.h"
#include "heroes/train_hero_info_panel_script.h"
#include "heroes/training_panels.h"
#include "heroes/training_popup.h"
#include "heroes/ui_hero.h"
#include "heroes/ui_panel_collect_script.h"
#include "heroes/ui_panel_hero_hotel_reward_eff.h"
#include "heroes/ui_panel_hero_hotel_script.h"
#include "heroes/ui_panel_inn_main_script.h"
#include "heroes/ui_panel_train_effect_script.h"
#include "heroes/ui_panel_training_main_script.h"
#include "heroes/ui_town_care_ok.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow heroScreens[] = {
    {e_UiPanel_Inn, "UIPanelInn", classOf<UIPanelInnMainScript>},
    {e_UiPanel_Training, "UIPanelTraining", classOf<UIPanelTrainingMainScript>, {.depth = 1100}},
    {e_UiPanel_HeroHotel, "UIPanelHeroHotel", classOf<UIPanelHeroHotelScript>},
    {e_UiPanel_HeroHotelReward, "UIPanelHeroHotelReward"},
    {e_UiPanel_HeroHotelRewardEff, "UIPanelHeroHotelRewardEff", classOf<UIPanelHeroHotelRewardEff>},
    {e_UiPanel_HeroCollect, "UIPanelCollection", classOf<UIPanelCollectScript>},
    {e_UiPanel_PopupEventGachaInfo, "UIPanelPopupEventGachaInfo"},
};

inline constexpr ClassOf heroClasses[] = {
    classOf<GradeBoxPrefabScript>, classOf<HeroInvenScroll>,     classOf<HeroScroll>,   classOf<HeroSkillItem>,
    classOf<InnHeroPrefabScript>,  classOf<PopupGradeBoxScript>, classOf<TooltipSkill>, classOf<UIHero>,
    classOf<UITownCareOK>};

// In the training hall
inline constexpr ClassOf trainingClasses[] = {
    classOf<TrainHeroGradePanelScript>,
    classOf<TrainHeroInfoPanelScript>,
    classOf<TrainHeroMixPanelScript>,
    classOf<TrainHeroPowerPanelScript>,
    classOf<TrainHeroReinforcePanelScript>,
    classOf<TrainHeroWeaponPanelScript>,
    classOf<TrainingPopup>,
    classOf<UIPanelInnSubGradeListScript>,
    classOf<UIPanelInnSubManScript>,
    classOf<UIPanelInnSubMixListScript>,
    classOf<UIPanelInnSubPowerItemScript>,
    classOf<UIPanelInnSubReinforceListScript>,
    classOf<UIPanelInnSubWeaponScript>,
    classOf<UIPanelTrainEffectScript>,
    classOf<WeaponBoxPrefabScript>,
};

} // namespace quillhaven
