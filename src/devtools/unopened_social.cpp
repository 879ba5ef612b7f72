// Screens about guilds, trade and quests to which nothing in the game leads.
#include <algorithm>

#include "devtools/developer_page.h"
#include "engine/layout.h"
#include "guild/goods/guild_donation_prefab_script.h"
#include "guild/guild_records.h"
#include "guild/small_guild_screens.h"
#include "quests/quest_scroll.h"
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

// One made-up slot: five pieces of material 1 for 100 gold. The kind of price is stored as a plain
// number, hence the cast.
void OfferGoods()
{
    OpenScreen<UIPopupNpcShop>()->StartUIPopupNpcShop(
        {.slotNum = 1, .mtrlNum = 1, .mtrlCount = 5, .priceType = int(e_RewardType::Gold), .price = 100});
}

// Only they can be thanked.
void ThankWhoHasBought()
{
    // The list is copied, so the entry found below stays valid while the screen opens, even if the
    // shop's data change.
    const std::vector<s_MarketMapWareData> wares = SocialMarketManager::Instance()->GetMyShopData().wareDataList;
    // Takes the first ware marked as sold; later ones are not shown. An empty stall ends in the
    // message too.
    const auto sold = std::ranges::find(wares, WareSold, &s_MarketMapWareData::wareType);
    if (sold != wares.end())
        OpenScreen<UIPanelMarketMapSellAlarm>()->StartUIPanelMarketMapSellAlarm(*sold);
    else
        ShowMessage("Nobody has bought anything at your stall.");
}

// It comes to stay, or goes.
void ShowCurvedQuests()
{
    // Kept between presses, which makes the entry a switch: the first press builds the list, the
    // second destroys it, the third builds it again. This relies on a reference to a destroyed
    // object counting as empty.
    static Ref<Object> quests;
    if (quests)
        return quests->destroy();
    quests = instantiate("Prefabs/Q_UI_Prefabs/QuestList", UiManager::Instance()->GetUiRoot2D());
    // The script may sit anywhere below the root of the prefab, so it is searched for. It is set
    // up before it is started.
    const auto list = quests->getBelow<QuestScroll>().front();
    list->QuestScrollSet();
    list->QuestScrollStart();
}

} // namespace

const UnopenedScreens unopenedSocial{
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
