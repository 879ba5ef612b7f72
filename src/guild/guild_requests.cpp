#include "guild/guild_requests.h"

#include "core/game_time_manager.h"
#include "core/new_day.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "guild/chat/chat_requests.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/hv_guild_manager.h"
#include "guild/ui_panel_guild_main_script.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/tutorial_tables.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

Ref<HVGuildManager> Guild()
{
    return HVGuildManager::Instance();
}

Ref<UIMain> GuildHud() // none before the town is there
{
    return FindScreen<UIMain>(e_UiPanel_Main);
}

s_UserGuildFloorData ReadFloor(const Answer& row)
{
    const Answer& times = row[2];
    const auto time = [&](size_t place, const char* never) {
        const std::string told = times[place].AsText();
        return told.empty() ? never : told;
    };
    // A floor that never opens does so in the year 2099.
    return {.floorIndex = Number(row[0]),
            .floorLevel = Number(row[1]),
            .nowPlayStartTime = time(0, "991212000000"),
            .nowPlayEndTime = time(1, "991213000000"),
            .nextPlayStartTime = time(2, "991214000000"),
            .nextPlayEndTime = time(3, "991215000000"),
            .nowRewardState = Number(row[3])};
}

void LearnAboutRace(const Answer& row)
{
    constexpr size_t raceTutorial = 6;
    const auto guild = Guild();
    const Answer& times = row[2];
    guild->gGuildScoreLeagueIdx = Number(row[1]);
    guild->gIsMissionExceptionTime = times[3].AsText().empty();
    if (times.empty())
        return;
    guild->gCurrentRaceType = Number(times[4]) - 1;
    int& lesson = TutorialManager::Instance()->tutorialActiveEndStep[raceTutorial];
    if (const int step = Number(times[5]); step >= 1 && lesson == 0)
        lesson = step;
}

bool IsPlayed(const s_UserGuildFloorData& floor)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    return readInstant(floor.nowPlayStartTime) <= now && now < readInstant(floor.nowPlayEndTime);
}

s_CoworkMissionUserData ReadOwnMission(const Answer& row)
{
    if (row.empty() || !IsPlayed(Guild()->FloorOf(GuildFloor::Race)))
        return {};
    return {.cm_Index = Number(row[0]),
            .cm_MarkedUserID = UserDataManager::Instance()->UserGuid(),
            .cm_TotalCnt = Number(row[2]),
            .cm_DoingCnt = Number(row[3]),
            .cm_Status = Number(row[4]),
            .cm_CompleteTime = readInstant(row[1].AsText())};
}

void HearOfAcceptance(bool isAccepted)
{
    const auto guild = Guild();
    guild->isJoinOkAlertSave |= isAccepted;
    if (IsOwnTown() && std::exchange(guild->isJoinOkAlertSave, false))
        guild->isJoinOkAlert = true;
}

s_UserGuildData ReadGuild(const Answer& row)
{
    const std::string language = row[11].AsText();
    return {.guildIndex = Number(row[0]),
            .userGrade = Number(row[1]),
            .guildName = row[2].AsText(),
            .guildMark = Number(row[3]),
            .guildMember = Number(row[4]),
            .guildMemberMax = Number(row[5]),
            .guilReqtMember = Number(row[6]),
            .guildNotice = row[7].AsText(),
            .guildIntroNotice = row[8].AsText(),
            .guildJoinType = Number(row[9]),
            .guildJoinLv = Number(row[10]),
            .guildMainLang = LocalizationManager::Instance()->GetLanguageIndexByNameCode(language),
            .userTradeHelpCnt = Number(row[13])};
}

void EnterGuild(const Answer& row)
{
    const auto guild = Guild();
    guild->userGuildData = ReadGuild(row);
    for (const Answer& floor : row[12])
    {
        guild->AddUserFloorData(ReadFloor(floor));
        if (floor[0].AsInt() == int(GuildFloor::Race))
            LearnAboutRace(floor);
    }
    guild->gGuildDonationPercent = guild->FloorOf(GuildFloor::Blessing).nowRewardState;
    guild->myCoworkMissionUserData = ReadOwnMission(row[14]);
    guild->myCoworkMissionInfoData = coworkMissionInfoAllData.find(guild->myCoworkMissionUserData.cm_Index);
    guild->is_UpdateMissionRewardIcon = true;
    HearOfAcceptance(row[15].AsInt() >= 1);
    guild->gContentsLockTime = Number(row[16]);

    const auto chat = SocketIOManager::Instance();
    chat->guildRequestId = guild->userGuildData.guildIndex;
    chat->StartChatConnect(std::exchange(guild->hasJustJoined, false));
}

// What is open there leads nowhere now.
void CloseHall()
{
    if (const auto hall = FindOpenScreen<UIPanelGuildMainScript>())
    {
        UiManager::Instance()->AllPanelCloseNotSelf(e_UiPanel_GuildMain);
        hall->SystemCloseCall();
    }
}

void BeWithoutGuild()
{
    const auto guild = Guild();
    guild->userGuildData = {};
    guild->gGuildDonationPercent = 0;
    guild->myCoworkMissionUserData = {};
    CloseHall();
    SocketIOManager::Instance()->ChatClose();
}

s_GuildOutData ReadDepartures(const Answer& row, const Answer& game)
{
    s_GuildOutData out{.guildOutCnt = Number(row[0][0]),
                       .rejoin_CompleteTime = readInstant(row[0][1].AsText()),
                       .nextJoinCnt = Number(row[1][0]),
                       .nextJoinTime = Number(row[1][1])};
    if (game.empty() || Guild()->userGuildData.guildIndex != 0)
        return out;
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    out.game_StartTime = readInstant(game[0].AsText());
    out.game_EndTime = readInstant(game[1].AsText());
    out.isShowGameAlert = out.game_StartTime <= now && now < out.game_EndTime && out.game_EndTime != Guild()->toldGame;
    return out;
}

// The lesson that leads here gives way to the game that is on.
void EndLessonForGame()
{
    constexpr int guildLesson = 500;
    const auto tutorial = TutorialManager::Instance();
    const int step = tutorial->tutorialStep;
    if (tutorial->TutorialState() && Guild()->isMissionOpenAlert &&
        FirstTutorialRow([=](const s_Tutorial& row) { return row.step == step && row.kind == guildLesson; }))
        tutorial->TutorialExit();
}

void OpenGuildHouse()
{
    const auto guild = Guild();
    if (guild->userGuildOutData.isShowGameAlert)
        guild->ShowMissionOpenIcon();
    const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_GUILD);
    if (house && guild->MustSeeGame(*house))
        return guild->OpenGameAlert();
    EndLessonForGame();
    guild->OpenGuildMainUI();
}

void DBCallBack_GetUserGuildData(const Answer& answer)
{
    const auto guild = Guild();
    const Answer& data = answer["data"];
    My<ChatRules>().areLinesCounted = answer["linesCounted"].AsInt() != 0;
    if (data[0].empty())
        BeWithoutGuild();
    else
        EnterGuild(data[0]);
    guild->isMissionOpenAlert = false;
    guild->userGuildOutData = ReadDepartures(data[1], data[2]);

    const auto hud = GuildHud();
    switch (GuildDataFor(answer["pong"][1].AsInt()))
    {
    case GuildDataFor::Members:
        if (const auto hall = FindOpenScreen<UIPanelGuildMainScript>())
            hall->Show_GuildMember();
        break;
    case GuildDataFor::Floor:
        break;
    case GuildDataFor::House:
        OpenGuildHouse();
        break;
    case GuildDataFor::Town:
        if (hud)
            hud->SetMyMissionUI(IsOwnTown());
        if (guild->userGuildData.guildIndex != 0)
            DBSend_CheckGuildMaster();
        break;
    }
}

void DBCallBack_MyGuildId(const Answer& answer)
{
    const auto guild = Guild();
    if (const int number = Number(answer["data"]); number >= 1)
        guild->userGuildData.guildIndex = number;
}

// Some servers name a new master once, others name theirs at each start.
void DBCallBack_CheckGuildMaster(const Answer& answer)
{
    if (answer["retcd"].AsInt() != 0)
        return;
    const bool isMaster = answer["data"][0].AsInt() == UserDataManager::Instance()->UserGuid();
    if (!BeginToLead(isMaster ? Guild()->userGuildData.guildIndex : 0))
        return;
    Guild()->gIsGuildMasterChange = true;
    Guild()->CheckGuildMaster(); // what greets at a start may be over
}

// What the player has asked the others for goes with them, and they hear of it.
void DBCallBack_OutGuild(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    const auto guild = Guild();
    CloseHall();
    guild->GuildOut();
    if (const auto hud = GuildHud())
        hud->SetMyMissionUI(false);
    const auto chat = SocketIOManager::Instance();
    if (const s_TradeMemberData& asked = guild->userTradeOwnerData; asked.mtrlIndex > 0)
        chat->StartChatConnectHide(formatText("{0},{1},{2}", asked.mtrlIndex, asked.mtrlCount, int(eChatType::TRADE)),
                                   -1);
    chat->ChatSendDataSet(eChatType::EXIT_GUILD, "");
}

} // namespace

const TownNews guildNews{{.mode = "myguild", .ask = [] { return DBSend_GetUserGuildData(GuildDataFor::Town); }}};

// Each day members may help one another anew.
const NewDays newHelps{{[] {
    return Guild()->userGuildData.guildIndex != 0 ? DBSend_GetUserGuildData(GuildDataFor::Floor, false)
                                                  : PendingAnswer::Here();
}}};

bool BeginToLead(int guild)
{
    constexpr auto led = "LedGuild";
    const bool isNews = preferences().number(led) != guild;
    preferences().set(led, guild);
    return isNews && guild != 0;
}

PendingAnswer DBSend_GetUserGuildData(GuildDataFor purpose, bool netLock)
{
    return Send("myguild", {}, {.ping = {purpose}, .netLock = netLock});
}

PendingAnswer DBSend_MyGuildId()
{
    return Send("myguildid");
}

void DBSend_CheckGuildMaster()
{
    Send("checkguildmaster", {Guild()->userGuildData.guildIndex});
}

void DBSend_OutGuild()
{
    Send("outguild", {Guild()->userGuildData.guildIndex});
}

const ServerModes guildModes{
    {"myguild", Script::Guild, DBCallBack_GetUserGuildData},
    {"myguildid", Script::Guild, DBCallBack_MyGuildId},
    {"checkguildmaster", Script::Guild, DBCallBack_CheckGuildMaster, {.judgesItself = true}},
    {"outguild", Script::Guild, DBCallBack_OutGuild},
};

} // namespace quillhaven
