#include "guild/ui_panel_guild_main_script.h"

#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "engine/ui/touch_events.h"
#include "guild/goods/goods_requests.h"
#include "guild/goods/ui_panel_guild_trade_script.h"
#include "guild/guild_floor_h_prefab_script.h"
#include "guild/guild_floor_h_scroll.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "guild/people/ui_panel_guild_history_popup.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "guild/people/ui_panel_guild_make_script.h"
#include "guild/people/ui_panel_guild_master_script.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "guild/raid/ui_panel_guild_raid.h"
#include "guild/ranks/ui_panel_guild_donation.h"
#include "guild/ranks/ui_panel_guild_rank_script.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/game_alert_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "ui/ui_main.h"
#include "ui/widgets/pulse.h"

namespace quillhaven
{

namespace
{

constexpr int longestNotice = 130; // of Latin letters; others count twice

std::string FittingNotice(std::string_view text)
{
    const std::u16string units = toUtf16(text);
    int width = 0;
    size_t length = 0;
    while (length < units.size() && (width += units[length] < 256 ? 1 : 2) <= longestNotice)
        ++length;
    return firstCharacters(text, length);
}

// Over the hall.
template <class Screen>
Ref<Screen> OpenInHall(float nearer = 500)
{
    const auto screen = OpenScreen<Screen>();
    screen->object().setPosition({0, 0, -nearer});
    return screen;
}

void TellInHall(int text)
{
    GameAlertManager::Instance()->StartGameAlert(SLIDE_RIGHT, Text(text), 1, 50, 9500);
}

} // namespace

const GameScreen<UIPanelGuildMainScript> guildMainScreen{e_UiPanel_GuildMain, "UIPanelGuildMain"};

void UIPanelGuildMainScript::describe(Class<UIPanelGuildMainScript> c)
{
    using T = UIPanelGuildMainScript;
    c.fields<&T::memberListBtn, &T::masterBtn, &T::councilBtn, &T::infoSendBtn, &T::guildNameLabel,
             &T::guildMemberLabel, &T::guildMarkSprite, &T::inputInfo, &T::guildFloorHScroll>();
    c.click("exitBtn", &T::ExitBtnClick).click("rankBtn", &T::RankBtnClick).click("invenBtn", &T::GuildInvenPanel);
    c.click("memberListBtn", &T::MemberListBtnClick).lesson().click("guildOutBtn", &T::GuildOutBtnClick).lesson();
    c.click("masterBtn", &T::MasterBtnClick).lesson().click("councilBtn", &T::CouncilBtnClick).lesson();
    c.click("guideBtn", &T::GuideBtnClick).lesson().click("gMyGuildHistoryBtn", &T::MyGuildHistory).lesson();
    c.click("infoSendBtn", &T::UpdateGuild).lesson();
}

void UIPanelGuildMainScript::StartGuildMainPanel()
{
    const auto guild = HVGuildManager::Instance();
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    inputInfo->onChange = {callOf(this, &UIPanelGuildMainScript::InputText)};
    inputInfo->onSubmit = {callOf(this, &UIPanelGuildMainScript::UpdateGuild)};
    StartGuildMainPanelUpdate();
    guild->is_LoadMyTradeData = false;
    guild->UpdateMyData(1);
    guildFloorHScroll->StartCoworkRaceScroll(*this);
}

void UIPanelGuildMainScript::StartGuildMainPanelUpdate()
{
    Show_GuildMember();
    ShowNotice();
}

void UIPanelGuildMainScript::Show_GuildMember()
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    guildNameLabel->text = guild.guildName;
    guildMarkSprite->spriteName = GuildMarkSprite(guild.guildMark);
    Pulse(*memberListBtn, guild.guilReqtMember > 0);
    guildMemberLabel->text = MemberCountText(guild);
    if (!guild.IsLed() || !infoSendBtn->activeSelf()) // or who leads the guild may be typing another one
        ShowNotice();
    masterBtn->setActive(guild.IsLed());
    councilBtn->setActive(guild.IsLed());
    infoSendBtn->setActive(guild.IsLed());
    inputInfo->object().get<TouchArea>()->setEnabled(guild.IsLed() && !TutorialManager::Instance()->TutorialState());
}

void UIPanelGuildMainScript::Close()
{
    const auto guild = HVGuildManager::Instance();
    const auto screens = UiManager::Instance();
    const auto hud = screens->GetUiMainScript();
    guild->is_LoadCoworkMissionList = guild->is_CallGuildMission = false;
    screens->DequeueStartPopup();
    hud->UiPanelAlpha(1, false);
    hud->SetMyMissionUI(true);
    GuidedScreen::Close();
}

// The notice. Who leads the guild changes the one that holds.

void UIPanelGuildMainScript::ShowNotice()
{
    constexpr int aWordToAll = 87001;
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    inputInfo->hint = guild.IsLed() ? Text(aWordToAll) : guild.guildNotice;
    inputInfo->setValue(guild.IsLed() ? guild.guildNotice : "");
}

void UIPanelGuildMainScript::InputText()
{
    inputInfo->setValue(FittingNotice(CheckInputTextWithSpace(inputInfo->value())));
}

void UIPanelGuildMainScript::UpdateGuild()
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    PlayClick();
    const std::string notice = FittingNotice(WordFilteringChat(inputInfo->value()));
    if (!guild.IsLed())
        return ShowNotice();
    if (notice != guild.guildNotice)
        DBSend_UpdateGuild_InfoNotice(notice);
}

// The ways on

void UIPanelGuildMainScript::MemberListBtnClick()
{
    PlayClick();
    OpenInHall<UIPanelGuildMemberScript>()->StartGuildMemberPanel();
}

void UIPanelGuildMainScript::GuildOutBtnClick()
{
    constexpr int leaves = 2;
    PlayClick();
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    const auto question = OpenInHall<UIPanelGuildJoinPopupScript>(1000);
    question->StartUIPanelGuildPopup({.guildMarkNum = guild.guildMark, .name = guild.guildName}, leaves,
                                     guild.userGrade);
    question->OkbtnClickCallBack = DBSend_OutGuild;
}

void UIPanelGuildMainScript::RankBtnClick()
{
    PlayClick();
    OpenInHall<UIPanelGuildRankScript>()->StartUIPanelGuildRank();
}

void UIPanelGuildMainScript::MasterBtnClick()
{
    PlayClick();
    OpenInHall<UIPanelGuildMakeScript>(1000)->StartUIPanelGuildModify();
}

void UIPanelGuildMainScript::CouncilBtnClick()
{
    PlayClick();
    OpenInHall<UIPanelGuildMasterScript>()->StartGuildMasterUI();
}

void UIPanelGuildMainScript::GuildInvenPanel()
{
    PlayClick();
    DBSend_GuildWareHouse();
}

void UIPanelGuildMainScript::GuideBtnClick()
{
    constexpr int guideOfHall = 134;
    PlayClick();
    guildFloorHScroll->ResetScrollPos();
    OpenScreen<UITutorialExplain>()->StartUITutorialExplain(guideOfHall, 0);
}

void UIPanelGuildMainScript::MyGuildHistory()
{
    PlayClick();
    OpenScreen<UIPanelGuildHistoryPopUp>()->StartUI(HVGuildManager::Instance()->userGuildData.guildIndex);
}

// The floors. The tutorial leads to two of them.

void UIPanelGuildMainScript::GuildFloorClick(GuildFloorHPrefabScript& floor)
{
    const auto kind = GuildFloor(floor.floorIndex);
    const std::string lesson = kind == GuildFloor::Race       ? "GuildCompetition"_lesson
                               : kind == GuildFloor::Blessing ? "GuildDonation"_lesson
                                                              : "";
    doGuided(lesson, [&] {
        PlayClick();
        HVGuildManager::Instance()->SetUiGuildDonation({});
        const Ref<GuildFloorHPrefabScript> row(floor);
        if (kind == GuildFloor::Trade)
            OpenTrade(row);
        else if (kind == GuildFloor::Race)
            OpenRace(row);
        else if (kind == GuildFloor::Blessing)
            OpenBlessing();
        else if (kind == GuildFloor::Raid)
            OpenRaid(row);
    });
}

void UIPanelGuildMainScript::OpenTrade(const Ref<GuildFloorHPrefabScript>& floor)
{
    OpenInHall<UIPanelGuildTradeScript>()->StartGuildTradePanel(floor);
}

void UIPanelGuildMainScript::OpenRace(const Ref<GuildFloorHPrefabScript>& floor)
{
    const auto screen = OpenInHall<UIPanelGuildCoworkScript>();
    if (HVGuildManager::Instance()->Is_GuildMissionReward())
        screen->StartGuildCoworkPanelReward(floor);
    else
        screen->StartGuildCoworkPanel(floor);
}

void UIPanelGuildMainScript::OpenBlessing()
{
    constexpr int notNow = 1632;
    const s_UserGuildFloorData floor = HVGuildManager::Instance()->FloorOf(GuildFloor::Blessing);
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    if (floor.floorLevel == 1 && readInstant(floor.nowPlayStartTime) < now && now < readInstant(floor.nowPlayEndTime))
        OpenInHall<UIPanelGuildDonation>()->StartUI();
    else
        TellInHall(notNow);
}

void UIPanelGuildMainScript::OpenRaid(const Ref<GuildFloorHPrefabScript>& floor)
{
    constexpr int notYet = 1899, isOver = 1900;
    const auto guild = HVGuildManager::Instance();
    if (const int level = guild->FloorOf(GuildFloor::Raid).floorLevel; level <= 0)
        TellInHall(level == 0 ? notYet : isOver);
    else if (!guild->IsGuildRaidCalculating(true))
        OpenInHall<UIPanelGuildRaid>()->StartUI(floor);
}

} // namespace quillhaven
