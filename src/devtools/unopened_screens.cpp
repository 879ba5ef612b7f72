// Screens to which nothing in the game leads.
#include "buildings/castle/ui_castle.h"
#include "core/state_manager.h"
#include "data/resource_paths.h"
#include <algorithm>

#include "devtools/developer_page.h"
#include "engine/layout.h"
#include "events/gifts/ui_popup_daily.h"
#include "production/workshops/ui_product.h"
#include "production/workshops/ui_product_v1.h"
#include "shops/ui_panel_two_btn_texture_popup.h"
#include "town/fighters/field_event_manager.h"
#include "town/ground/fog_talk.h"
#include "town/ground/map_tables.h"
#include "town/people/citizen_manager.h"
#include "town/people/vip_info_prefab_script.h"
#include "town/people/visitor_tables.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "ui/field_hud.h"
#include "guild/goods/guild_donation_prefab_script.h"
#include "guild/guild_records.h"
#include "guild/small_guild_screens.h"
#include "quests/quest_scroll.h"
#include "shops/ui_panel_two_btn_texture_popup.h"
#include "social/friends/frame_screen_shot.h"
#include "social/market/social_market_manager.h"
#include "social/market/ui_panel_market_map_sell_alarm.h"
#include "social/town_shop/town_shop.h"
#include "social/town_shop/ui_popup_npc_shop.h"
#include "ui/question.h"

namespace quillhaven
{

namespace
{

template <e_UiPanel screen>
void OpenByNumber()
{
    UiManager::Instance()->GetUIPanelGameObjectActive(screen);
}

// Of the first building of the type
template <class Screen>
void OpenInside(FIELD_UNIT_TYPE type)
{
    if (const auto building = FieldUnitManager::Instance()->GetUnitOfType(type))
        OpenScreen<Screen>()->SelectBuilding(building);
    else
        ShowMessage("This town has no such building.");
}

void ShowWhatCanGrow()
{
    OpenScreen<UICastle>()->StartUICastle(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE)->level);
}

void AskWithPictures()
{
    OpenScreen<UIPanelTwoBtnTexturePopup>()->StartUIPanelTwoBtnTexturePopup("Bake?", "It needs these.",
                                                                            {{1, 3}, {2, 1}}, 0);
}

void OfferToClearWoods()
{
    OpenScreen<UIPanelTalkBalloonScript>()->TalkBalloonOpen(UIPanelTalkBalloonScript::ForGold, {.gold = 300});
}

FieldEvent Den()
{
    FieldEventManager::Instance()->_eventBalloon_DB[0] = {.type = EventBalloon_DB::Monster,
                                                          .title = "An old den",
                                                          .subject = "Something snores.",
                                                          .button = "Go in",
                                                          .image = "wolf",
                                                          .notice = "It is quiet now."};
    return {};
}

void LeaveDen()
{
    StateManager::Instance()->SetLevel_3_State(L3_EVENT_UNLOCK_DONE);
    Den().Popup_EventDoneUI();
}

// A touch takes it away.
void ShowResidentsCard()
{
    const auto card = AddFieldHud(e_FieldBalloonGroup::FieldVipInfoHUD, ResourcePaths::fieldVipInfoPrefab)
                          ->get<VipInfoPrefabScript>();
    const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_HOUSE)->cur_Prefab;
    FieldCamMoveToTarget(house);
    card->ShowVipInfo(house, {.vip_grade = 1, .vip_get_count = 1}, *vipInfoDataList.begin());
    card->SetClickCallBack({card, &VipInfoPrefabScript::VipInfoDelete});
}

void ShowWhalesRewards()
{
    constexpr int fountain = 70, bench = 71; // they are only shown
    PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE))
        ->WhaleShopRewardPopStart({{e_RewardType::Building, fountain, 1}, {e_RewardType::Building, bench, 1}});
void OfferGoods()
{
    OpenScreen<UIPopupNpcShop>()->StartUIPopupNpcShop(
        {.slotNum = 1, .mtrlNum = 1, .mtrlCount = 5, .priceType = int(e_RewardType::Gold), .price = 100});
}

// Only they can be thanked.
void ThankWhoHasBought()
{
    const std::vector<s_MarketMapWareData> wares = SocialMarketManager::Instance()->GetMyShopData().wareDataList;
    const auto sold = std::ranges::find(wares, WareSold, &s_MarketMapWareData::wareType);
    if (sold != wares.end())
        OpenScreen<UIPanelMarketMapSellAlarm>()->StartUIPanelMarketMapSellAlarm(*sold);
    else
        ShowMessage("Nobody has bought anything at your stall.");
}

// It comes to stay, or goes.
void ShowCurvedQuests()
{
    static Ref<Object> quests;
    if (quests)
        return quests->destroy();
    quests = instantiate("Prefabs/Q_UI_Prefabs/QuestList", UiManager::Instance()->GetUiRoot2D());
    const auto list = quests->getBelow<QuestScroll>().front();
    list->QuestScrollSet();
    list->QuestScrollStart();
}

} // namespace

const DeveloperTools unopenedScreens{
    {"The ocean", OpenByNumber<e_UiPanel_OceanAdventure>},
    {"The brick tower", OpenByNumber<e_UiPanel_TowerBuilding>},
    {"What can grow", ShowWhatCanGrow},
    {"Inside an older barn", [] { OpenInside<UIProduct>(FIELD_FACTORY_V2); }},
    {"Inside an older sawmill", [] { OpenInside<UIProductV1>(FIELD_FACTORY_V1); }},
    {"Other gifts of the day", [] { OpenScreen<UIPopupDaily>()->StartPopupDailyCash(); }},
    {"Ask with pictures", AskWithPictures},
    {"Clear the woods", OfferToClearWoods},
    {"Find a den", [] { Den().Popup_EventUnlockUI(); }},
    {"Leave a den", LeaveDen},
    {"Find a thing", [] { Den().PopupGetItem(); }},
    {"A resident's card", ShowResidentsCard},
    {"The whale's rewards", ShowWhalesRewards},
    {"A message of the guild",
     [] { OpenScreen<UIPanelGuildEtcScript>()->StartUIPanelGuildEtcScript("Tonight", "Soup"); }},
    {"A floor of the guild's house",
     [] { OpenScreen<UIPanelGuildFloorScript>()->StartUIPanelGuildFloor(int(GuildFloor::Blessing)); }},
    {"Thanks for gold to the guild",
     [] { OpenScreen<UIPanelGuildDonationSubScript>()->StartUIPanelGuildDonationSub("The Early Birds", "500", "5"); }},
    {"Goods of the town's shop", OfferGoods},
    {"Thank who has bought", ThankWhoHasBought},
    {"The player's level in a frame", [] { OpenScreen<FrameScreenShot>()->SetLevelShot(); }},
    {"The quests as a curved list", ShowCurvedQuests},
};

} // namespace quillhaven
