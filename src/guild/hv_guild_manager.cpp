#include "guild/hv_guild_manager.h"

#include <algorithm>
#include <map>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "guild/chat/socket_io_manager.h"
#include "guild/guild_requests.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "guild/people/ui_panel_guild_search_script.h"
#include "guild/raid/cowork/ui_panel_guild_miss_open_script.h"
#include "guild/ui_panel_guild_main_script.h"
#include "quests/quest_manager.h"
#include "social/friends/visit.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "town/views/unit_taps.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

template const engine::ClassInfo& engine::classOf<quillhaven::HVGuildManager>();

namespace quillhaven
{

namespace
{

// Whether so much game time has passed again.
bool IsDue(double& passed, double period)
{
    passed += Time::frame;
    if (passed <= period)
        return false;
    passed = 0;
    return true;
}

bool IsTutorialQuiet()
{
    return !TutorialManager::Instance()->TutorialState();
}

// When a period is over, the blessing and the games go on: the server knows how. Its clock may be behind, and one that
// doesn't know is asked ever more seldom.
struct PeriodWatch
{
    static constexpr double shortest = 10;
    double pause = shortest;
    Running asking;
};

Sequence AskForPeriod()
{
    constexpr double longest = 3600;
    double& pause = My<PeriodWatch>().pause;
    co_await DBSend_GetUserGuildData(GuildDataFor::Members, false);
    co_await seconds(pause);
    pause = std::min(2 * pause, longest);
}

void HearOfNextPeriod()
{
    const auto guild = HVGuildManager::Instance();
    const auto end = parseInstant(guild->FloorOf(GuildFloor::Blessing).nextPlayEndTime);
    const bool isOver =
        guild->userGuildData.guildIndex != 0 && end && *end <= GameTimeManager::Instance()->g_ServerTime;
    PeriodWatch& watch = My<PeriodWatch>();
    if (!isOver)
        watch.pause = PeriodWatch::shortest;
    else if (!watch.asking.lasts())
        WithSession().restart(watch.asking, AskForPeriod());
}

std::string WaitText(Duration left)
{
    constexpr int hoursLeft = 1433, minutesLeft = 1434, secondsLeft = 1435;
    const int64_t seconds = left.wholeSeconds();
    return seconds >= 3600 ? Text(hoursLeft, seconds / 3600, seconds / 60)
           : seconds >= 60 ? Text(minutesLeft, seconds / 60, seconds % 60)
                           : Text(secondsLeft, seconds);
}

} // namespace

void HVGuildManager::on_update()
{
    const auto state = StateManager::Instance();
    if (state->activeChangeScene)
        return;
    if (IsDue(guildSecond, 1))
    {
        ComputeUserGuildTradeDate();
        ShowBlessing();
        HearOfNextPeriod();
    }
    if (is_UpdateMissionRewardIcon && state->game_Load_Stage == LOAD_DATA_END)
    {
        is_UpdateMissionRewardIcon = false;
        if (myMissionCheckState == 0)
        {
            myMissionCheckState = 1;
            ShowMissionRewardIcon();
        }
    }
    if (isJoinOkAlert && IsDue(joinOkAlerSecond, 1) && state->IsNotActiveUIWork() && IsTutorialQuiet() &&
        UiManager::Instance()->ActivePanelCount() == 0)
    {
        isJoinOkAlert = false;
        if (userGuildData.guildIndex != 0)
            JoinOkPopUp();
    }
    if (userGuildOutData.isShowGameAlert)
        ShowMissionOpenIcon();
}

const SessionEnds guildEnds{{[] {
    HVGuildManager& guild = *HVGuildManager::Instance();
    guild.stopSequences();
    static_cast<GuildPeople&>(guild) = {};
    static_cast<GuildGoods&>(guild) = {};
    static_cast<GuildRanks&>(guild) = {};
    static_cast<GuildMissions&>(guild) = {};
    guild.userGuildData = {};
    guild.userGuildOutData = {};
    guild.toldGame = {};
    guild.hasJustJoined = guild.isJoinOkAlert = guild.isJoinOkAlertSave = false;
}}};

// On the HUD, where its time runs.
void HVGuildManager::ShowBlessing()
{
    if (const auto hud = FindScreen<UIMain>(e_UiPanel_Main))
        hud->SetGuildBless();
}

// The guild's house and its floors

s_UserGuildFloorData HVGuildManager::GetUserFloorDataByFloorIndex(int floor) const
{
    const auto& floors = userGuildData.userFloorData;
    const auto found = std::ranges::find(floors, floor, &s_UserGuildFloorData::floorIndex);
    return found != floors.end() ? *found : s_UserGuildFloorData();
}

void HVGuildManager::AddUserFloorData(const s_UserGuildFloorData& floor)
{
    if (floor.floorIndex == 0)
        return;
    auto& floors = userGuildData.userFloorData;
    const auto found = std::ranges::find(floors, floor.floorIndex, &s_UserGuildFloorData::floorIndex);
    if (found != floors.end())
        *found = floor;
    else
        floors.push_back(floor);
}

// Who was in charge hands their floors to the player, and takes this one.
void HVGuildManager::UserFloorDataMemberChange(const std::string& memberName, int floorIndex)
{
    for (s_UserGuildFloorData& floor : userGuildData.userFloorData)
    {
        if (floor.floorMember == memberName)
            floor.floorMember = UserDataManager::Instance()->NickName();
        if (floor.floorIndex == floorIndex)
            floor.floorMember = memberName;
    }
}

// After a game's end and at the next one's start, for a while.
bool HVGuildManager::IsFloorSettling(const s_UserGuildFloorData& floor) const
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    const auto start = parseInstant(floor.nowPlayStartTime), end = parseInstant(floor.nowPlayEndTime),
               next = parseInstant(floor.nextPlayStartTime);
    if (!start || !end || !next || (*start < now && now < *end))
        return false;
    const Duration lock = std::chrono::seconds(gContentsLockTime);
    return (*end < now && now < *end + lock) || (*next < now && now < *next + lock);
}

Instant HVGuildManager::NextOpening(int floor) const
{
    return readInstant(GetUserFloorDataByFloorIndex(floor).nextPlayStartTime);
}

std::string HVGuildManager::GetPositionNameByUserTypeIndex(int grade) const
{
    const auto& names = GameGuildData().userTypeNameList;
    return size_t(grade) < names.size() ? names[size_t(grade)] : "";
}

void HVGuildManager::UpdateGuildInfo(const s_UserGuildData& changed)
{
    userGuildData.guildMark = changed.guildMark;
    userGuildData.guildJoinType = changed.guildJoinType;
    userGuildData.guildJoinLv = changed.guildJoinLv;
    userGuildData.guildMainLang = changed.guildMainLang;
    userGuildData.guildNotice = changed.guildNotice;
    userGuildData.guildIntroNotice = changed.guildIntroNotice;
}

void HVGuildManager::ComputeRejoinTime()
{
    if (userGuildOutData.guildOutCnt > 0)
        userGuildOutData.rejoin_RestTime =
            userGuildOutData.rejoin_CompleteTime - GameTimeManager::Instance()->g_ServerTime;
}

void HVGuildManager::ClearGameAlert()
{
    isMissionOpenAlert = false;
    userGuildOutData.isShowGameAlert = false;
}

// The ways in

const UnitTaps guildTaps{
    {FIELD_GUILD, [](const FieldUnitPtr& house) { HVGuildManager::Instance()->AlertCheck(*house); }}};

// Players without a guild hear first that others are at a race, unless they are being shown around.
bool HVGuildManager::MustSeeGame(const FieldUnit& house) const
{
    const auto tutorial = TutorialManager::Instance();
    return isMissionOpenAlert && !tutorial->TutorialState() &&
           !tutorial->tutorialStartUnitInfoList.contains(parseNumber<int>(house.guid).value_or(0));
}

void HVGuildManager::AlertCheck(const FieldUnit& house)
{
    if (MustSeeGame(house))
        OpenGameAlert();
    else
        TouchGuildObject();
}

// Once: then the house opens.
void HVGuildManager::OpenGameAlert()
{
    toldGame = userGuildOutData.game_EndTime;
    ClearGameAlert();
    DeleteMissionRewardIcon();
    OpenScreen<UIPanelGuildMissOpenScript>()->PopupGuildMissionOpen();
}

void HVGuildManager::TouchGuildObject()
{
    SetUiGuildDonation({});
    if (const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_GUILD); house && house->cur_Prefab)
        PartOf<FieldUnitObject>(house)->DeleteBalloonVisible();
    DBSend_GetUserGuildData(GuildDataFor::House);
}

void HVGuildManager::OpenGuildMainUI()
{
    if (userGuildData.guildIndex == 0)
        return OpenScreen<UIPanelGuildSearchScript>()->StartUIPanelGuildRank();
    isJoinOkAlert = isJoinOkAlertSave = false;
    UiManager::Instance()->AllPanelCloseNotSelf(e_UiPanel_GuildMain);
    OpenScreen<UIPanelGuildMainScript>()->StartGuildMainPanel();
}

void HVGuildManager::JoinOkPopUp()
{
    const auto popup = OpenScreen<UIPanelGuildJoinPopupScript>();
    popup->StartUIPanelJoinOKPopup();
    popup->OkbtnClickCallBack = callOf(this, &HVGuildManager::Button_Join_OK);
}

void HVGuildManager::Button_Join_OK()
{
    if (const auto house = FieldUnitManager::Instance()->GetUnitOfType(FIELD_GUILD))
        FieldCamMoveToTarget(house->cur_Prefab);
}

void HVGuildManager::OpenGuildPopUp(int popUpType)
{
    constexpr int wentWrong = 143;
    static const std::map<int, int> texts{
        {SettingsSaved, 1105},  {JoinedGuild, 900},  {JoinRefused, 351},
        {JoinRefused + 1, 352}, {HasGuild, 1117},    {JoinRefused + 3, 1118},
        {AskedToJoin, 1119},    {LevelTooLow, 1120}, {NameTooShort, 1121},
        {GuildNameTaken, 169},  {77, 1218},          {78, 399},
        {2501, 1122},           {2502, 1123},        {2505, 1106},
    };
    const auto text = texts.find(popUpType);
    ShowMessage(popUpType == HasToWait ? WaitText(userGuildOutData.rejoin_RestTime)
                : text != texts.end()  ? Text(text->second)
                                       : Text(wentWrong));
}

void HVGuildManager::OpenGuildMainPopUp(int popUpType)
{
    OpenScreen<UIPanelGuildMainScript>();
    OpenGuildPopUp(popUpType);
}

void HVGuildManager::VisitMemberHome(const s_GuildMListData& member)
{
    UiManager::Instance()->CloseUIExceptMain();
    s_FriendData host{
        .friendUserId = member.userid, .friendLevel = member.userlevel, .friendNickName = member.username};
    if (const int board = SocketIOManager::Instance()->guildHelpUnit)
        host.shopList.push_back(board);
    VisitTown(host);
    QuestManager::Instance()->QuestStateChange(eMissionKind::VISIT_FRIEND_FIELD, 0, 1);
}

std::string MemberCountText(const s_UserGuildData& guild)
{
    constexpr int members = 1230, withAskers = 550;
    return guild.guilReqtMember > 0 ? Text(withAskers, guild.guildMember, guild.guildMemberMax, guild.guilReqtMember)
                                    : Text(members, guild.guildMember, guild.guildMemberMax);
}

std::string GuildMarkSprite(int mark)
{
    return "guild_mark_00" + std::to_string(mark);
}

std::string GradeMark(int grade)
{
    return grade == int(GuildGrade::Master)      ? "guild_master"
           : grade == int(GuildGrade::SubMaster) ? "guild_master2"
                                                 : "";
}

std::string RankedGradeMark(int grade)
{
    return grade == int(GuildGrade::Member) ? "guild_members" : GradeMark(grade);
}

std::string GradeTitle(int grade)
{
    constexpr int member = 1097, master = 559, subMaster = 560, unknown = 99999;
    constexpr std::array titles{member, master, subMaster};
    return Text(size_t(grade) < titles.size() ? titles[size_t(grade)] : unknown);
}

} // namespace quillhaven
