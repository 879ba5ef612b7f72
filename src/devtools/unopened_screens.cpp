// Screens to which nothing in the game leads.
#include <algorithm>

#include "devtools/developer_page.h"
#include "engine/layout.h"
#include "events/gifts/ui_popup_daily.h"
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

void AskWithPictures()
{
    OpenScreen<UIPanelTwoBtnTexturePopup>()->StartUIPanelTwoBtnTexturePopup("Bake?", "It needs these.",
                                                                            {{1, 3}, {2, 1}}, 0);
}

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
    {"Other gifts of the day", [] { OpenScreen<UIPopupDaily>()->StartPopupDailyCash(); }},
    {"Ask with pictures", AskWithPictures},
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
