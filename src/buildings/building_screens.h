// The screens of buildings, the castle and the lab.
#pragma once

#include "buildings/build_buff.h"
#include "buildings/castle/castle_skin_toast_popup.h"
#include "buildings/castle/castle_town_info_sub.h"
#include "buildings/castle/ui_castle.h"
#include "buildings/castle/ui_castle_upgrade.h"
#include "buildings/castle/ui_panel_castle_skin_cash_popup.h"
#include "buildings/castle/ui_panel_castle_skin_script.h"
#include "buildings/castle/ui_panel_castle_story_ani.h"
#include "buildings/level_build_info.h"
#include "buildings/shop/building_item.h"
#include "buildings/shop/building_item_field_citizen.h"
#include "buildings/shop/town_skin_detail_obj.h"
#include "buildings/shop/ui_building.h"
#include "buildings/shop/ui_building_castle_package_detail.h"
#include "buildings/shop/ui_panel_popup_building_list.h"
#include "buildings/shop/ui_popup_deco_sell.h"
#include "buildings/ui_buil_ok_hv_script.h"
#include "buildings/ui_building_time.h"
#include "buildings/ui_tree_reward.h"
#include "buildings/unit_gauge.h"
#include "buildings/upgrades/info_balloon.h"
#include "buildings/upgrades/ui_build_level_up_popup.h"
#include "buildings/upgrades/ui_merge.h"
#include "buildings/upgrades/ui_popup_merge.h"
#include "buildings/upgrades/ui_upgrade.h"
#include "buildings/upgrades/ui_upgrade_info.h"
#include "heroes/jop_change_scroll.h"
#include "heroes/work/lab_level_group_scroll.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "heroes/work/ui_panel_town_main_script.h"
#include "heroes/work/ui_popup_lab_hero_select.h"
#include "production/third/ui_popup_v3_hero_scroll.h"
#include "ui/screen_list.h"

namespace quillhaven
{

// Each row ties a screen's id to the name of its layout and the class that runs it. The name is
// written out because it can't be derived from the id: e_UiPanel_Castle uses UIPanelTown, and
// e_UiPanel_PopupDecoSell uses UIPanelPopupSell. A row may leave out the class, as
// e_UiPanel_TownCareOK does, which is also listed among the screens to come. The last part holds
// only what differs from the defaults, such as a depth of 1100 for the building shop, or a z of
// -1000 or -1500 for some popups. Whoever adds a row with a class has to include its header above.
inline constexpr ScreenRow buildingScreens[] = {
    {e_UiPanel_Building, "UIPanelBuilding", classOf<UIBuilding>, {.depth = 1100}},
    {e_UiPanel_Upgrade, "UIPanelUpgrade", classOf<UIUpgrade>},
    {e_UiPanel_UpgradeInfo, "UIPanelUpgradeInfo", classOf<UIUpgradeInfo>},
    {e_UiPanel_Castle, "UIPanelTown", classOf<UICastle>},
    {e_UiPanel_TownCareOK, "UIPanelTownCareOK"},
    {e_UiPanel_BuildLevelUp, "UIPanelBuildLevelUpPopup", classOf<UIBuildLevelUpPopup>, {.z = -1000}},
    {e_UiPanel_CastleTownInfoSub, "UIPanelCastleTownInfoSub", classOf<UIPanelCastleTownInfoSubScript>},
    {e_UiPanel_Lab, "UIPanelLab", classOf<UIPanelLabScript>},
    {e_UiPanel_PopupLabHeroScroll, "UIPanelPopupLabHeroScroll", classOf<UIPopupLabHeroScroll>},
    {e_UiPanel_PopupLabHeroSelect, "UIPanelPopupLabHeroSelect", classOf<UIPopupLabHeroSelect>, {.z = -1500}},
    {e_UiPanel_CastleUpgrade, "UIPanelCastleUpgrade", classOf<UICastleUpgrade>},
    {e_UiPanel_CastleSkinChange, "UIPanelCastleSkin", classOf<UIPanelCastleSkinScript>},
    {e_UiPanel_CastleSkinCashPopup, "UIPanelCastleSkinCashPopup", classOf<UIPanelCastleSkinCashPopup>, {.z = -1000}},
    {e_UiPanel_CastleStoryAni, "UIPanelCastleStoryAni", classOf<UIPanelCastleStoryAni>},
    {e_UiPanel_TreeReward, "UIPanelTreeReward", classOf<UITreeReward>},
    {e_UiPanel_Merge, "UIPanelMerge", classOf<UIMerge>},
    {e_UiPanel_PopupMerge, "UIPanelPopupMerge", classOf<UIPopupMerge>, {.z = -1000}},
    {e_UiPanel_PopupBuildingList, "UIPanelPopupBuildingList", classOf<UIPanelPopupBuildingList>},
    {e_UiPanel_PopupDecoSell, "UIPanelPopupSell", classOf<UIPopupDecoSell>},
};

// These classes have no screen id of their own, and none of them appears in the rows above. They
// are the parts that screens and the town are put together from, such as BuildingItem, which
// BuildingScroll fetches from each row it fills, or BuildBuff, the mark over a building. A class
// that has a screen belongs in buildingScreens instead. The order carries no meaning within this
// header, and the size of the array follows from the entries, so a new class needs just its line
// here and its header among the includes.
inline constexpr ClassOf buildingClasses[] = {classOf<BuildBuff>,
                                              classOf<BuildingItem>,
                                              classOf<BuildingItemFieldCitizen>,
                                              classOf<BuildingScroll>,
                                              classOf<CastleInfoItem>,
                                              classOf<CastleInfoScroll>,
                                              classOf<CastleSkinItem>,
                                              classOf<CastleSkinToastPopup>,
                                              classOf<CastleSkinWrapContent>,
                                              classOf<CastleUpgradeStoryItem>,
                                              classOf<CastleUpgradeStoryWrapContent>,
                                              classOf<InfoBalloon>,
                                              classOf<JopChangeScroll>,
                                              classOf<LabLevelGroupScroll>,
                                              classOf<LevelBuildInfo>,
                                              classOf<TownSkinDetailObj>,
                                              classOf<TownSkinItem>,
                                              classOf<TownSkinScroll>,
                                              classOf<TownHeroItem>,
                                              classOf<TownHeroSelectWrapContent>,
                                              classOf<TownWorkPrefabScript>,
                                              classOf<TownWorkWrapContent>,
                                              classOf<UIBuildingCastlePackageDetail>,
                                              classOf<UIBuildingTime>,
                                              classOf<UIBuilOKHVScript>,
                                              classOf<UILabBuffUnit>,
                                              classOf<UILabBuffUnitGroup>,
                                              classOf<UIPanelCastleUpgradeBuildInfo>,
                                              classOf<UIPanelTownInfoScript>,
                                              classOf<UIPanelTownMainScript>,
                                              classOf<UIUpgradeInfoItem>,
                                              classOf<UnitGauge>,
                                              classOf<UpgradeDragDropItem>,
                                              classOf<UpgradeInfoScroll>};

} // namespace quillhaven
