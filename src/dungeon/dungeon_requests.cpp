#include "dungeon/dungeon_requests.h"

#include <algorithm>
#include <span>

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/lessons.h"
#include "core/local_push.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "dungeon/board_view.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/screens/ui_panel_dg_start_stage_ani_script.h"
#include "dungeon/stage_rules.h"
#include "dungeon/stamina.h"
#include "engine/json.h"
#include "events/places/event_object_tables.h"
#include "events/places/hv_event_objects_manager.h"
#include "guild/hv_guild_manager.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/ui_panel_dg_reward_script_v2.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int bossStage = 1;

Ref<DungeonManager> Dungeons()
{
    return DungeonManager::Instance();
}

Instant TimeOf(const Answer& value)
{
    const std::string text = value.AsText();
    return text == "0" ? Instant() : readInstant(text);
}

std::vector<int> HeroesOf(const Answer& list)
{
    std::vector<int> heroes;
    for (const Answer& hero : list)
        if (GetUserHeroDataByUserIndex(Number(hero)).heroIndex != 0)
            heroes.push_back(Number(hero));
    return heroes;
}

std::vector<s_RewardItemData> RewardsOf(const Answer& list)
{
    std::vector<s_RewardItemData> rewards;
    for (const Answer& line : list)
        if (const auto kind = e_RewardType(line[0].AsInt()); kind != e_RewardType::None)
            rewards.push_back({.reward_kind = kind,
                               .reward_value = Number(line[1]),
                               .reward_amount = Number(line[2]),
                               .rewardKey = Number(line[3])});
    return rewards;
}

s_RewardItemData RewardOf(const Answer& data, size_t first)
{
    return {.reward_kind = e_RewardType(data[first].AsInt()),
            .reward_value = Number(data[first + 1]),
            .reward_amount = Number(data[first + 2])};
}

// The stage that a slot holds, as a row tells it from that column on.
void ReadStage(s_UserDungeonStageData& stage, const Answer& row, size_t first)
{
    stage.stageIndex = Number(row[first]);
    stage.stagePlayTime = Number(row[first + 2]);
    stage.stageEndTime_DateTime = TimeOf(row[first + 3]);
    stage.stageType = Number(row[first + 5]);
    stage.heroIndexList = HeroesOf(row[first + 6]);
    stage.rewardItemList = RewardsOf(row[first + 7]);
    stage.stageDelayTime_DateTime = TimeOf(row[first + 9]);
    stage.requireIndex = Number(row[first + 10]);
}

const s_DungeonStageData& RowOf(const s_UserDungeonStageData& stage)
{
    return dungeonStageAllDataTable.find(stage.stageIndex);
}

} // namespace

// How the boards stand

namespace
{

PendingAnswer AskForExpeditions()
{
    Dungeons()->IsStart_FieldReward = false;
    if (IsFriendTown())
    {
        Dungeons()->UserDungeonDataClear(false);
        return PendingAnswer::Here();
    }
    My<StaminaGauge>().StartHealthGage();
    return DBSend_GetUserDungeonPlayData();
}

bool IsEntranceOpen(const s_DungeonBoardData& board)
{
    return HVEventObjectsManager::Instance()->MapEventObjDataByEventObjID(board.eventObjectIndex).event_play != 0;
}

template <int board>
PendingAnswer AskForBoard()
{
    return IsEntranceOpen(dungeonBoardAllDataTable.find(board))
               ? DBSend_GetUserDungeonBoardData(board, false, true, false)
               : PendingAnswer::Here();
}

} // namespace

const TownNews expeditionNews{
    {.mode = "dungeontimeinfo", .ask = AskForExpeditions},
    {.mode = "stagelist", .ask = AskForBoard<1>, .of = TownOf::Player, .onceBuilt = true},
    {.mode = "stagelist", .ask = AskForBoard<2>, .of = TownOf::Player, .onceBuilt = true},
    {.mode = "stagelist", .ask = AskForBoard<3>, .of = TownOf::Player, .onceBuilt = true},
    {.mode = "stagelist", .ask = AskForBoard<4>, .of = TownOf::Player, .onceBuilt = true},
    {.mode = "stagelist", .ask = AskForBoard<11>, .of = TownOf::Player, .onceBuilt = true},
};

PendingAnswer DBSend_GetUserDungeonPlayData(bool netLock)
{
    return Send("dungeontimeinfo", {}, {.netLock = netLock});
}

namespace
{

void DBCallBack_GetUserDungeonPlayData(const Answer& answer)
{
    for (const Answer& board : answer["data"])
        for (int slot = 0; const Answer& row : board[1])
        {
            const int index = Number(board[0]);
            s_UserDungeonStageData stage = Dungeons()->GetUserDungeonBoardStageDataBySlotIndex(index, slot);
            stage.slotIndex = slot++;
            stage.stageIndex = Number(row[0]);
            stage.stageType = Number(row[1]);
            stage.stageEndTime_DateTime = TimeOf(row[2]);
            stage.stageDelayTime_DateTime = TimeOf(row[3]);
            stage.requireIndex = Number(row[4]);
            Dungeons()->AddUserDungeonStageData(index, stage);
            if (stage.stageEndTime_DateTime.isSet())
                AddLocalPushDataForDungeon(index, stage.slotIndex, stage.stageEndTime_DateTime);
        }
    Dungeons()->ServerUserDungeonDataCallBack();
}

} // namespace

PendingAnswer DBSend_GetUserDungeonBoardData(int board, bool openUI, bool loading, bool netLock)
{
    if (!IsOwnTown())
    {
        Dungeons()->UserDungeonDataClear(false);
        return PendingAnswer::Here();
    }
    return Send("stagelist", {board},
                {.ping = {"HV_<" + std::to_string(board), int(openUI), int(loading), board}, .netLock = netLock});
}

void AskForOpenBoards()
{
    for (const s_DungeonBoardData& board : dungeonBoardAllDataTable)
        if (IsEntranceOpen(board))
            DBSend_GetUserDungeonBoardData(board.dungeonIndex, false, false, true);
}

namespace
{

// It was over, and all that the party had won was taken, when the game was left. A boss counts only on its board.
bool IsSettled(int board, const s_UserDungeonStageData& stage)
{
    const int kind = RowOf(stage).stageConceptType;
    const size_t won = Dungeons()->GetRewardCount(stage, board, stage.rewardRank, kind);
    return PlayOf(stage) == e_StagePlay::Succeeded && kind != bossStage &&
           std::ranges::all_of(std::span(stage.rewardItemList).first(won),
                               [](const s_RewardItemData& line) { return line.rewardKey != 0; });
}

void DBCallBack_GetUserDungeonBoardData(const Answer& answer)
{
    const auto dungeons = Dungeons();
    const Answer &data = answer["data"], &pong = answer["pong"];
    const int board = Number(pong[4]);
    const bool opensUI = pong[2].AsInt() == 1, isLoading = pong[3].AsInt() == 1;
    if (data.empty())
        return;
    dungeons->AddUserDungeonBoardData({.boardIndex = board,
                                       .dgIntoCount = Number(data[2]),
                                       .bossNowPoint = Number(data[3]),
                                       .dailyCheckCount = Number(data[7]),
                                       .dailySuccess = Number(data[8]),
                                       .floorCheck = Number(data[9])});
    for (int slot = 0; const Answer& row : data[4])
    {
        s_UserDungeonStageData stage = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
        stage.slotIndex = slot++;
        ReadStage(stage, row, 0);
        stage.rewardRank = std::max(0, Number(row[11]));
        stage.event_hero_buff_count = Number(row[12]);
        dungeons->AddUserDungeonStageData(board, stage);
        if (isLoading && IsSettled(board, stage))
            DBSend_GetRewardStageData(board, stage.slotIndex, false, false, false);
    }
    dungeons->ServerUserDungeonDataCallBack();
    const auto state = StateManager::Instance();
    if (state->GetLevel_2_State() != L2_PLAY_FIELD_GAME || state->activeLoading)
        return;
    dungeons->FieldDungeonObjAddBalloon();
    if (opensUI)
        dungeons->DungeonBoardUIStart(board);
}

} // namespace

// Heroes set out

namespace
{

// Nobody is let in.
void TurnBack(int board, int slot)
{
    Dungeons()->HeroesComeBack(board, slot);
    if (const auto show = FindScreen<UIPanelDGStartStageAniScript>())
        show->EnterFailed();
    DBSend_GetUserDungeonBoardData(board, true, false, true);
}

EnteredStage EnteredIn(const Answer& answer)
{
    return {Number(answer["pong"][1]), Number(answer["pong"][2])};
}

void BeginUnseen(const Answer& answer)
{
    const EnteredStage stage = EnteredIn(answer);
    if (!answer["data"].empty())
        Dungeons()->DungeonStagePlayStart(stage.board, stage.slot);
}

} // namespace

Pending<EnteredStage> DBSend_GetDungeonEnterStage(int board, int slot, const DungeonParty& party)
{
    constexpr int percent = 100;
    const auto user = UserDataManager::Instance();
    const auto& stage = Dungeons()->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    const bool isSeason = dungeonBoardAllDataTable.find(board).isOfSeason();
    auto values = UserValues();
    values.update({{"User_Current_Exp", user->GetExp()},
                   {"Dungeon_Index", board},
                   {"Dungeon_Stage_Index", slot},
                   {"Dungeon_Stage_Citizen_Quantity", party.heroes.size()},
                   {"Dungeon_Stage_Success_Percent", DungeonManager::GetRewardRateName(party.rewardRank)},
                   {"Dungeon_Start_Time", toDateTime(localNow()).hour},
                   {"Stamina_Pt", RowOf(stage).stageStamina}});
    SendAllAnalyticsCustomEvent(isSeason ? "EVENT_DUNGEON_STATS" : "DUNGEON_STATS", values);
    const PendingAnswer welcome =
        Send("enterstage",
             {board, slot, party.heroes, percent, My<StaminaGauge>().GetUserHealthGage()[0],
              int(My<StaminaGauge>().GetHealthTime()), party.secondsSaved, party.rewardRank, party.eventHeroes},
             {.ping = {board, slot}})
            .IfEnded([=] { TurnBack(board, slot); })
            .IfUnseen(BeginUnseen);
    return {welcome, EnteredIn};
}

namespace
{

void DBCallBack_GetDungeonEnterStage(const Answer& answer)
{
    const auto dungeons = Dungeons();
    const Answer& data = answer["data"];
    const auto [board, slot] = EnteredIn(answer);
    if (data.empty())
        return TurnBack(board, slot);
    s_UserDungeonStageData stage = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    stage.stageEndTime_DateTime = TimeOf(data[2]);
    stage.stageDelayTime_DateTime = {};
    stage.stageType = Number(data[3]);
    stage.rewardRank = std::max(0, Number(data[5]));
    stage.event_hero_buff_count = Number(data[6]);
    dungeons->AddUserDungeonStageData(board, stage);
    s_UserDungeonBoardData entered = dungeons->GetUserDungeonBoardData(board);
    ++entered.dgIntoCount;
    dungeons->AddUserDungeonBoardData(entered);
    dungeons->ServerUserDungeonDataCallBack();
    const auto quests = QuestManager::Instance();
    const s_DungeonStageData& row = RowOf(stage);
    quests->ArchiveStateChange(ARCHIVE_DungeonPlay, board, 0, 1);
    quests->QuestStateChange(eMissionKind::STAGE_CLEAR, board, 1);
    quests->QuestStateChange(eMissionKind::SPECIAL_DUNGEON_SPECIAL_STAGE, row.stageTypeIndex, 1);
    quests->QuestStateChange(eMissionKind::SPECIAL_STAGE, row.stageConceptType, 1);
    AddLocalPushDataForDungeon(board, slot, stage.stageEndTime_DateTime);
    TutorialManager::Instance()->TutorialNextStep("DungeonPlayStart"_lesson);
}

} // namespace

// On the way

void DBSend_GetInstantdoneStage(int board, int slot, bool isDelay, eCouponItem coupon)
{
    const bool isTaught = TutorialManager::Instance()->TutorialState();
    const bool isZone = Dungeons()->KindOf(dungeonBoardAllDataTable.find(board)) == e_BoardKind::Zone;
    Send("instantdone", {board, slot, int(isDelay), int(isTaught), UserDataManager::Instance()->GetData(), int(coupon)},
         {.ping = {coupon, board, slot, int(isDelay)}, .isAwaited = isZone && !isDelay && coupon == eCouponItem::NONE});
    RemoveLocalPushDataForDungeon(board, slot);
}

void DBSend_GetStageEventReward(int board, int stage, int slot, int accident)
{
    Send("stageeventreward", {board, stage, slot, accident}, {.ping = {board, slot}}).IfEnded([=] {
        Dungeons()->ServerAccidentCallBack(board, slot, {});
    });
}

namespace
{

void DBCallBack_GetInstantdoneStage(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    if (data.empty())
        return;
    const int board = Number(pong[3]), slot = Number(pong[4]);
    const auto user = UserDataManager::Instance();
    if (!TutorialManager::Instance()->TutorialState())
        user->SpendCash(data[0].AsInt());
    if (const auto coupon = eCouponItem(pong[1].AsInt()); coupon != eCouponItem::NONE)
        user->AddCoupon(coupon, -1, false);
    if (const bool isDelay = pong[5].AsInt() == 1; !isDelay)
    {
        s_UserDungeonStageData stage = Dungeons()->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
        stage.stageType = s_UserDungeonStageData::Succeeded;
        Dungeons()->AddUserDungeonStageData(board, stage);
    }
    Dungeons()->PlayDungeonEndCallBack(board, slot);
}

// The party saves time, but not all of it: the player still sees it come home.
void ShortenWay(int board, int slot, int most)
{
    constexpr int least = 4;
    s_UserDungeonStageData stage = Dungeons()->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    const Duration left = stage.stageEndTime_DateTime - GameTimeManager::Instance()->g_ServerTime;
    const int saved = std::clamp(int(left.wholeSeconds()) - least, 0, most);
    stage.stageEndTime_DateTime -= std::chrono::seconds(saved);
    Dungeons()->AddUserDungeonStageData(board, stage);
    ResetLocalPushDataForDungeon(board, slot, saved);
}

void DBCallBack_GetStageEventReward(const Answer& answer)
{
    constexpr int tooLate = 354;
    const Answer &data = answer["data"], &pong = answer["pong"];
    const int board = Number(pong[2]), slot = Number(pong[3]);
    const s_RewardItemData reward = data.empty() ? s_RewardItemData() : RewardOf(data, 2);
    if (reward.reward_kind == e_RewardType::BonusTime)
        ShortenWay(board, slot, reward.reward_amount);
    else if (reward.reward_kind != e_RewardType::None)
        AddInvenItem(reward, {.IsNetLock = true});
    else
        ShowMessage(Text(tooLate));
    Dungeons()->ServerAccidentCallBack(board, slot, reward);
}

} // namespace

// When all is over

PendingAnswer DBSend_GetStageBoxReward(int board, int slot, const std::vector<std::string>& rates, int guildBlessExp)
{
    PostDataMaker data{board, slot};
    if (!rates.empty())
        data.Add(rates);
    data.Add(guildBlessExp);
    const PendingAnswer given = Send("stagereward", data);
    Dungeons()->rewarding = given.Request();
    return given;
}

void DBSend_GetRewardStageData(int board, int slot, bool hasNoRewards, bool givesUp, bool netLock)
{
    Dungeons()->rewarding =
        Send("rewardstage", {board, slot}, {.ping = {int(hasNoRewards), int(givesUp), board, slot}, .netLock = netLock})
            .Request();
}

void DBSend_GetRefreshStageList(int board, int slot)
{
    Send("refreshstagelist", {board, slot});
}

void DBSend_GetStageDailyReward(int board)
{
    Send("stagerewarddaily", {board, UserDataManager::Instance()->UserLevel()}, {.ping = {board}}).IfEnded([board] {
        DBSend_GetUserDungeonBoardData(board, true, false, true); // a new day has begun there
    });
}

namespace
{

void AddHero(const Answer& line)
{
    const int kind = Number(line[1]), grade = Number(line[3]);
    std::vector<int> skills;
    for (const Answer& skill : line[4])
        if (skill.AsInt() > 0)
            skills.push_back(Number(skill));
    AddHeroUserHeroList(kind, Number(line[2]), true, std::max(grade, 1), skills);
    DBSend_GetMyHeroCollect();
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_HeroGetByJob, charAllDataTable.find(kind).job, 0, 1);
}

void DBCallBack_GetStageBoxReward(const Answer& answer)
{
    for (const Answer& line : answer["data"])
        if (IsHero(e_RewardType(line[0].AsInt())))
            AddHero(line);
}

// The slot gets its next stage, and the party rests.
void BeginNextStage(int board, const Answer& row, Instant restsUntil)
{
    s_UserDungeonStageData stage = Dungeons()->GetUserDungeonBoardStageDataBySlotIndex(board, Number(row[0]));
    const std::vector<int> back = stage.heroIndexList;
    stage.slotIndex = Number(row[0]);
    ReadStage(stage, row, 1);
    UnUseDungeonHeroListByUserIndex(stage.heroIndexList.empty() ? back : stage.heroIndexList, restsUntil);
    Dungeons()->AddUserDungeonStageData(board, stage);
    Dungeons()->ServerUserDungeonDataCallBack();
}

void DBCallBack_GetRewardStageData(const Answer& answer)
{
    constexpr int stageMission = 28;
    const auto dungeons = Dungeons();
    const Answer &data = answer["data"], &pong = answer["pong"];
    const bool hadNoRewards = pong[1].AsInt() == 1, givesUp = pong[2].AsInt() == 1;
    if (data.empty())
        return;
    const int board = Number(data[0]), slot = Number(data[2][0]);
    const s_DungeonBoardData& row = dungeonBoardAllDataTable.find(board);
    s_UserDungeonBoardData known = dungeons->GetUserDungeonBoardData(board);
    if (hadNoRewards && !givesUp && dungeons->KindOf(row) == e_BoardKind::Four)
        UserDataManager::Instance()->SpendCash(cashToGoOn);
    const int formerBossPoint = std::exchange(known.bossNowPoint, Number(data[1]));
    known.boardIndex = board;
    known.dailyCheckCount = Number(data[3]);
    dungeons->AddUserDungeonBoardData(known);
    BeginNextStage(board, data[2], TimeOf(data[6]));

    const auto& next = dungeons->GetUserDungeonBoardStageDataBySlotIndex(board, slot);
    if (RowOf(next).stageConceptType == bossStage)
        dungeons->SetBossAniPlayValue(board, dungeons->KindOf(row) != e_BoardKind::Four);
    if (hadNoRewards && givesUp)
        DBSend_GetRefreshStageList(board, -1);
    else if (hadNoRewards)
        dungeons->DungeonStagePlayEnd(board, slot, true);
    if (known.bossNowPoint > formerBossPoint)
        dungeons->DungeonStagePlayEndGageEff(board, slot, e_BoardGauge::Boss);
    if (known.dailyCheckCount < row.daily)
        dungeons->DungeonStagePlayEndGageEff(board, slot, e_BoardGauge::Daily);
    dungeons->ShortcutCheck();
    HVGuildManager::Instance()->UpdateMyMissionUI(stageMission);
}

void DBCallBack_GetRefreshStageList(const Answer& answer)
{
    if (const Answer& data = answer["data"]; !data.empty())
        DBSend_GetUserDungeonBoardData(Number(data[0]), true, false, true);
}

void DBCallBack_GetStageDailyReward(const Answer& answer)
{
    const Answer& data = answer["data"];
    if (data.empty())
        return;
    if (const auto popup = OpenScreen<UIPanelDGRewardScriptV2>())
        popup->StartUIPanelDGDailyReward(RewardOf(data, 0));
    s_UserDungeonBoardData board = Dungeons()->GetUserDungeonBoardData(Number(answer["pong"][1]));
    board.dailySuccess = 1;
    Dungeons()->AddUserDungeonBoardData(board);
    Dungeons()->DungeonBoardGageUpdate(board.boardIndex);
}

} // namespace

const ServerModes dungeonModes{
    {"dungeontimeinfo", Script::Dungeon, DBCallBack_GetUserDungeonPlayData},
    {"stagelist", Script::Dungeon, DBCallBack_GetUserDungeonBoardData},
    {"enterstage", Script::Dungeon, DBCallBack_GetDungeonEnterStage},
    {"instantdone", Script::Dungeon, DBCallBack_GetInstantdoneStage, {.target = {2}}},
    {"stageeventreward", Script::Dungeon, DBCallBack_GetStageEventReward, {.target = {1, "ServerAccidentCallBack"}}},
    {"stagereward", Script::Dungeon, DBCallBack_GetStageBoxReward},
    {"rewardstage", Script::Dungeon, DBCallBack_GetRewardStageData},
    {"refreshstagelist", Script::Dungeon, DBCallBack_GetRefreshStageList},
    {"stagerewarddaily", Script::Dungeon, DBCallBack_GetStageDailyReward},
};

} // namespace quillhaven
