#include "guild/people/member_requests.h"

#include "core/analytics.h"
#include "engine/json.h"
#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/guild_requests.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/ui_panel_guild_make_script.h"
#include "guild/people/ui_panel_guild_master_script.h"
#include "guild/people/ui_panel_guild_member_script.h"
#include "guild/ui_panel_guild_main_script.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "quests/quest_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int OwnGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

std::string CodeOf(int language)
{
    return LocalizationManager::Instance()->GetLanguageNameCode(language);
}

constexpr int noticeChanged = 1, looksChanged = 2;

// --- Guilds to join

void DBCallBack_GuildListData(const Answer& answer)
{
    auto& found = HVGuildManager::Instance()->guildSearchData;
    found.clear();
    for (const Answer& row : answer["data"])
        found.push_back({.id = row[0].AsInt(),
                         .totalMember = Number(row[4]),
                         .nowMember = Number(row[3]),
                         .guildMarkNum = Number(row[2]),
                         .name = row[1].AsText(),
                         .joinCheck = Number(row[7]),
                         .guildMSTLevel = Number(row[5]),
                         .guildMSTNickName = row[6].AsText(),
                         .introNotice = row[9].AsText(),
                         .joinLevel = Number(row[8])});
}

void DBCallBack_SearchGuildData(const Answer& answer)
{
    const int code = Number(answer["retcd"]);
    if (code == 0)
        DBCallBack_GuildListData(answer);
    else
        HVGuildManager::Instance()->OpenGuildPopUp(code);
}

void HaveJoined()
{
    const auto guild = HVGuildManager::Instance();
    UiManager::Instance()->CloseUiPanelType(e_UiPanel_GuildSearch);
    SocketIOManager::Instance()->guildJoinMemberName = UserDataManager::Instance()->NickName();
    guild->hasJustJoined = true;
    DBSend_GetUserGuildData(GuildDataFor::Town);
    guild->OpenGuildPopUp(JoinedGuild);
}

// One that they had asked has let them in meanwhile.
void HaveJoinedAnother()
{
    HVGuildManager::Instance()->OpenGuildPopUp(HasGuild);
    DBSend_GetUserGuildData(GuildDataFor::Town);
}

void DBCallBack_ReqJoinGuild(const Answer& answer)
{
    constexpr double theyThink = 65; // seconds
    const auto guild = HVGuildManager::Instance();
    const int refusal = Number(answer["data"][0]);
    const bool isOpen = answer["pong"][1].AsInt() == int(JoinState::Open);
    if (answer["data"].empty() || refusal > 5)
        return;
    guild->is_LoadMyTradeData = false;
    guild->userTradeOwnerData = {};
    if (JoinRefused + refusal - 1 == HasGuild)
        return HaveJoinedAnother();
    if (refusal != 0)
        return guild->OpenGuildPopUp(JoinRefused + refusal - 1);
    guild->ClearGameAlert();
    guild->DeleteMissionRewardIcon();
    OrderedJson values = UserValues();
    values["Join_Type"] = isOpen ? "공개" : "비공개";
    SendAllAnalyticsCustomEvent("GUILD_JOIN", values);
    QuestManager::Instance()->QuestStateChange(eMissionKind::GUILD_JOIN, 0, 1);
    if (isOpen)
        return HaveJoined();
    guild->GuildJoinUpdate(answer["pong"][2].AsInt());
    guild->OpenGuildPopUp(AskedToJoin);
    guild->later(theyThink, [] { DBSend_GetUserGuildData(GuildDataFor::Town, false); });
}

// --- A new guild

// The gold goes now: whoever is refused keeps it.
void DBCallBack_CreateGuild(const Answer& answer)
{
    constexpr int isTaken = 35, isTakenToo = 76, belongsToOne = 75;
    const auto guild = HVGuildManager::Instance();
    const auto user = UserDataManager::Instance();
    const Answer& data = answer["data"];
    const int64_t code = answer["retcd"].AsInt();
    if (code == isTaken || code == isTakenToo)
        return guild->OpenGuildPopUp(GuildNameTaken);
    if (code == belongsToOne)
        return HaveJoinedAnother();
    if (code != 0 || data.empty())
        return;
    user->SpendGold(user->guildCreateGold);
    BeginToLead(Number(data[0]));
    guild->ClearGameAlert();
    guild->DeleteMissionRewardIcon();
    SendAllAnalyticsCustomEvent("GUILD_MAKE", UserValues());
    QuestManager::Instance()->QuestStateChange(eMissionKind::GUILD_JOIN, 0, 1);
    for (const e_UiPanel screen : {e_UiPanel_GuildSearch, e_UiPanel_GuildMake})
        UiManager::Instance()->CloseUiPanelType(screen);
    DBSend_GetUserGuildData(GuildDataFor::Town);
    OpenScreen<UIPanelGuildMakeCompleteScript>()->StartGuildMakeComplete(data[1].AsText(), Number(data[2]));
}

void DBCallBack_UpdateGuild(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    guild->UpdateGuildInfo(
        {.guildMark = Number(data[2]),
         .guildNotice = data[6].AsText(),
         .guildIntroNotice = data[7].AsText(),
         .guildJoinType = Number(data[3]),
         .guildJoinLv = Number(data[4]),
         .guildMainLang = LocalizationManager::Instance()->GetLanguageIndexByNameCode(data[5].AsText())});
    SocketIOManager::Instance()->UiChatReset(); // which shows the crest, too
    if (const auto hall = FindOpenScreen<UIPanelGuildMainScript>())
        hall->StartGuildMainPanelUpdate();
    if (answer["pong"][1].AsInt() == looksChanged)
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_GuildMake);
    else
        guild->OpenGuildPopUp(SettingsSaved);
}

// --- Members

// Wherever they are shown.
void ReloadMembers()
{
    if (const auto list = FindOpenScreen<UIPanelGuildMemberScript>())
        list->UpdateGuildMemberPanel();
    else
        DBSend_GetUserGuildData(GuildDataFor::Members);
    if (const auto council = FindOpenScreen<UIPanelGuildMasterScript>())
        council->MembersHaveChanged();
}

void DBCallBack_GuildMList(const Answer& answer)
{
    constexpr int isMember = 10;
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    std::vector<s_GuildMListData> people;
    for (const Answer& row : data[0])
        people.push_back({.userid = row[0].AsInt(),
                          .userlevel = Number(row[1]),
                          .username = row[2].AsText(),
                          .connectDay = row[3].AsText(),
                          .usergrade = Number(row[4]),
                          .userNew = Number(row[5]),
                          .joinState = isMember,
                          .missionClearCount = Number(row[6][0]),
                          .tradeHelpCount = Number(row[6][1]),
                          .donationCount = Number(row[6][2])});
    for (const Answer& row : data[1])
        people.push_back({.userid = row[0].AsInt(),
                          .userlevel = Number(row[1]),
                          .username = row[2].AsText(),
                          .usergrade = int(GuildGrade::Asks)});
    if (!data.empty())
        guild->guildMListData = std::move(people);
    SocketIOManager::Instance()->guildMemberListLoadState = false;
}

void DBCallBack_KickOutGuildMenber(const Answer& answer)
{
    const int64_t expelled = answer["data"][0].AsInt();
    if (expelled == UserDataManager::Instance()->UserGuid())
    {
        DBSend_GetUserGuildData(GuildDataFor::Town);
        return;
    }
    SocketIOManager::Instance()->ChatSendDataSet(eChatType::TRADE_HELP_DELETE, toText(expelled));
    ReloadMembers();
}

// Only one can be the sub-master.
void DBCallBack_SetGuildMenberGrade(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    const Answer& data = answer["data"];
    const int grade = Number(data[2]);
    int& own = guild->userGuildData.userGrade;
    if (data[0].AsInt() == UserDataManager::Instance()->UserGuid())
        own = grade;
    else if (grade != int(GuildGrade::Member) && own == grade)
        own = int(GuildGrade::Member);
    guild->UserFloorDataMemberChange(data[1].AsText(), grade);
    ReloadMembers();
}

void DBCallBack_ConfirmJoinGuild(const Answer& answer)
{
    constexpr int accepted = 1;
    const int64_t refusal = answer["data"][0].AsInt();
    if (answer["data"].empty() || refusal > 2)
        return;
    if (refusal != 0)
        return HVGuildManager::Instance()->OpenGuildPopUp(JoinRefused + int(refusal) - 1);
    if (const auto screen = FindScreen<UIPanelGuildMasterScript>())
        screen->GuildJoinListDelete(answer["pong"][1].AsInt());
    ReloadMembers();
    if (answer["pong"][2].AsInt() == accepted)
        SocketIOManager::Instance()->ChatSendDataSet(eChatType::ENTER_GUILD, "");
}

void DBCallBack_GuildHistory(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    guild->gHistoryDataList.clear();
    for (const Answer& row : answer["data"])
        guild->gHistoryDataList.push_back({Number(row[0]), Number(row[1]), Number(row[2]), Number(row[3])});
}

} // namespace

PendingAnswer DBSend_GuildListData()
{
    return Send("guildlist");
}

PendingAnswer DBSend_SearchGuildData(std::string_view name)
{
    return Send("searchguild", {name});
}

PendingAnswer DBSend_ReqJoinGuild(const s_GuildListData& guild)
{
    return Send("reqjoinguild", {guild.id}, {.ping = {guild.joinCheck, guild.id}});
}

PendingAnswer DBSend_CheckGuildName(std::string_view name)
{
    return Send("checkguildnm", {name});
}

void DBSend_CreateGuild(std::string_view name, int mark, int joinType, int joinLv, int lang, std::string_view intro)
{
    Send("createguild", {name, mark, joinType, joinLv, CodeOf(lang), intro});
}

void DBSend_UpdateGuild(int mark, int joinType, int joinLv, int lang, std::string_view intro)
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    Send("updateguild", {guild.guildIndex, mark, joinType, joinLv, CodeOf(lang), guild.guildNotice, intro},
         {.ping = {looksChanged}});
}

void DBSend_UpdateGuild_InfoNotice(std::string_view notice)
{
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    Send("updateguild",
         {guild.guildIndex, guild.guildMark, guild.guildJoinType, guild.guildJoinLv, CodeOf(guild.guildMainLang),
          notice, guild.guildIntroNotice},
         {.ping = {noticeChanged}});
}

PendingAnswer DBSend_GuildMList()
{
    SocketIOManager::Instance()->guildMemberListLoadState = true;
    return Send("guildmlist", {OwnGuild()});
}

void DBSend_KickOutGuildMenber(int64_t member)
{
    Send("kickoutguildm", {member});
}

void DBSend_SetGuildMenberGrade(int64_t member, int grade)
{
    Send("setguildmgrade", {OwnGuild(), member, grade});
}

PendingAnswer DBSend_ReqJoinGuildList()
{
    return Send("reqjoinguildli", {OwnGuild()});
}

void DBSend_ConfirmJoinGuild(int64_t asker, bool accepts)
{
    const int choice = accepts ? 1 : 2;
    Send("confirmjoinguild", {asker, OwnGuild(), choice}, {.ping = {asker, choice}});
}

PendingAnswer DBSend_GuildLog()
{
    return Send("guildlog", {OwnGuild()});
}

PendingAnswer DBSend_GuildHistory(int guild)
{
    return Send("missionhistory", {guild});
}

const ServerModes memberModes{
    {"guildlist", Script::Guild, DBCallBack_GuildListData},
    {"searchguild", Script::Guild, DBCallBack_SearchGuildData, {.judgesItself = true, .accepted = {0, 2501, 2502}}},
    {"reqjoinguild", Script::Guild, DBCallBack_ReqJoinGuild},
    {"checkguildnm", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"createguild", Script::Guild, DBCallBack_CreateGuild, {.judgesItself = true, .accepted = {0, 35, 75, 76}}},
    {"updateguild", Script::Guild, DBCallBack_UpdateGuild},
    {"guildmlist", Script::Guild, DBCallBack_GuildMList},
    {"kickoutguildm", Script::Guild, DBCallBack_KickOutGuildMenber},
    {"setguildmgrade", Script::Guild, DBCallBack_SetGuildMenberGrade},
    {"reqjoinguildli", Script::Guild},
    {"confirmjoinguild", Script::Guild, DBCallBack_ConfirmJoinGuild},
    {"guildlog", Script::Guild},
    {"missionhistory", Script::Guild, DBCallBack_GuildHistory, {.beginsWith = NoId}},
};

} // namespace quillhaven
