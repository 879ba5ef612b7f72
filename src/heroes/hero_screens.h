// The screens of the inn, the training hall and the heroes.
#pragma once

#include "heroes/book/book_pages.h"
#include "heroes/book/page_flip_script.h"
#include "heroes/book/thema_book_script.h"
#include "heroes/book/ui_panel_collect_script.h"
#include "heroes/hero_scroll.h"
#include "heroes/hero_showcase.h"
#include "heroes/hero_skill_item.h"
#include "heroes/inn/gacha_ani_script.h"
#include "heroes/inn/hero_hotel_widgets.h"
#include "heroes/inn/popup_event_gacha_info.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_eff.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_script.h"
#include "heroes/inn/ui_panel_hero_hotel_script.h"
#include "heroes/inn/ui_panel_inn_main_script.h"
#include "heroes/popup_grade_box_script.h"
#include "heroes/tooltip_skill.h"
#include "heroes/training/train_hero_info_panel_script.h"
#include "heroes/training/training_panels.h"
#include "heroes/training/training_popup.h"
#include "heroes/training/ui_panel_train_effect_script.h"
#include "heroes/training/ui_panel_training_main_script.h"
#include "heroes/ui_hero.h"
#include "heroes/ui_training.h"
#include "heroes/work/ui_town_care_ok.h"
#include "ui/screen_list.h"

namespace quillhaven
{

inline constexpr ScreenRow heroScreens[] = {
    {e_UiPanel_Inn, "UIPanelInn", classOf<UIPanelInnMainScript>},
    {e_UiPanel_Training, "UIPanelTraining", classOf<UIPanelTrainingMainScript>, {.depth = 1100}},
    {e_UiPanel_HeroHotel, "UIPanelHeroHotel", classOf<UIPanelHeroHotelScript>},
    {e_UiPanel_HeroHotelReward, "UIPanelHeroHotelReward", classOf<UIPanelHeroHotelRewardScript>},
    {e_UiPanel_HeroHotelRewardEff, "UIPanelHeroHotelRewardEff", classOf<UIPanelHeroHotelRewardEff>},
    {e_UiPanel_HeroCollect, "UIPanelCollection", classOf<UIPanelCollectScript>},
    {e_UiPanel_PopupEventGachaInfo, "UIPanelPopupEventGachaInfo", classOf<UIPanelPopupEventGachaInfo>},
};

inline constexpr ClassOf heroClasses[] = {classOf<GradeBoxPrefabScript>, classOf<GradeBoxTownHeroScript>,
                                          classOf<HeroInvenScroll>,      classOf<HeroItem>,
                                          classOf<HeroScroll>,           classOf<HeroSkillItem>,
                                          classOf<InnHeroPrefabScript>,  classOf<PopupGradeBoxScript>,
                                          classOf<TooltipSkill>,         classOf<UIHero>,
                                          classOf<UINewHeroScript>,      classOf<UISkillUpgrade>,
                                          classOf<UITownCareOK>,         classOf<UITraining>};

inline constexpr ClassOf innClasses[] = {classOf<EventGachaItem>, classOf<GachaDrawButton>,
                                         classOf<HeroHotelSellHeroScript>, classOf<HeroHotelToggleScript>};

// Where heroes are celebrated, and the book that keeps them
inline constexpr ClassOf showClasses[] = {
    classOf<GachaAniScript>, classOf<HeroHotelRewardPrefabScript>, classOf<HeroShowcase>,   classOf<PageDataLeft>,
    classOf<PageDataRight>,  classOf<PageFlipDragScript>,          classOf<PageFlipScript>, classOf<PageItemHero>,
    classOf<ThemaBookScript>};

// In the training hall
inline constexpr ClassOf trainingClasses[] = {
    classOf<InnHeroManPrefabScript>,
    classOf<InnHeroManWrapContent>,
    classOf<InnItemPrefabScript>,
    classOf<InnItemWrapContent>,
    classOf<ReinforceBoxPrefabScript>,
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
