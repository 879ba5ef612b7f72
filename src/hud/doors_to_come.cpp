#include "hud/doors_to_come.h"

#include "engine/ui/touch_events.h"
#include "ui/plain_screen.h"

namespace quillhaven
{

namespace
{

struct Door
{
    const char* button;
    e_UiPanel screen;
};

constexpr Door doors[] = {
    {"optionGObj", e_UiPanel_Option},
    {"mailbox", e_UiPanel_Post},
    {"Customize_Button", e_UiPanel_CharCustomize},
    {"gPopupNoticeBtn", e_UiPanel_PopupNotice},
    {"todayMission", e_UiPanel_DailyBingo},
    {"battlePass", e_UiPanel_BattlePass},
    {"dailyAdObj", e_UiPanel_DailyAd},
    {"gPiggyBankBtn", e_UiPanel_PiggyBank},
    {"gMotivation", e_UiPanel_LevelReward},
    {"threeDayEvent", e_UiPanel_TreeReward},
    {"newbieDailyObj", e_UiPanel_NewbieDailyBonus},
    {"inviteFriendBtn", e_UiPanel_FriendInvite},
    {"periodPackageObj", e_UiPanel_CashStore},
    {"gTimeSaleObj", e_UiPanel_TimeSalePackage},
    {"gLevelPassBtn", e_UiPanel_LevelPass},
    {"Event", e_UiPanel_SeasonEvent},
    {"Button_Friend", e_UiPanel_FriendList},
    {"guestBookButton", e_UiPanel_GuestBook},
    {"noticeIcon", e_UiPanel_SellNotice},
    {"noticeWhaleShopIcon", e_UiPanel_WhaleShop},
    {"noticeElephantShopIcon", e_UiPanel_ElephantShop},
    {"nickNameAlram", e_UiPanel_UserInfo},
};

} // namespace

void HideWhatLeadsNowhere(const Object& hud)
{
    for (const char* counter : {"Gold", "Ruby"}) // they stay, but are no buttons
        hud.child(counter)->get<TouchArea>()->setEnabled(IsScreenMade(e_UiPanel_CashStore));
    for (const auto& [name, screen] : doors)
        if (const auto button = hud.child(name); button && !IsScreenMade(screen) && !button->get<LeadsNowhere>())
        {
            button->add<LeadsNowhere>();
            button->setActive(false);
        }
}

} // namespace quillhaven
