#include "heroes/hero_requests.h"

#include <algorithm>
#include <map>

#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "heroes/book/hero_collection.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

std::vector<int> Skills(const Answer& list)
{
    std::vector<int> skills = NumbersIn(list);
    std::erase_if(skills, [](int skill) { return skill <= 0; });
    return skills;
}

s_UserHeroData HeroOf(const Answer& row)
{
    const s_HeroData& kind = GetCharAllDataByCharIndex(Number(row[1]));
    const int expedition = Number(row[5]);
    const bool isAtWork = row[8].AsInt() >= 1;
    const Answer& raid = row[12];
    return {.index = Number(row[0]),
            .heroIndex = Number(row[1]),
            .job = kind.job,
            .grade = Number(row[2]),
            .point = Number(row[3]),
            .accessoryList = NumbersIn(row[4]),
            .useHero = expedition > 0 ? HERO_ON_EXPEDITION
                       : isAtWork     ? HERO_AT_WORK
                                      : HERO_IDLE,
            .use_dungeon_no = expedition,
            .job_group = kind.jobGroup,
            .get_new = row[10].AsInt() < 1,
            .rare = kind.rare,
            .own_skillList = Skills(row[9]),
            .cool_end_time = readInstant(row[7].AsText()),
            .raidStageIdx = Number(raid[0]),
            .raidEndTime = readInstant(raid[1].AsText()),
            .raidCoolTime = readInstant(raid[2].AsText()),
            .lock_hero = Number(row[11]),
            .sort_id = heroJobAllData.find(kind.job).jobSort};
}

void DBCallBack_GetMyHero(const Answer& answer)
{
    HeroList& roster = My<HeroList>();
    const auto town = FieldUnitManager::Instance();
    roster.userHeroAllData.clear();
    town->_fieldUnit_HeroData.clear();
    for (const Answer& row : answer["data"])
    {
        roster.userHeroAllData.push_back(HeroOf(row));
        town->FieldHeroGuidSet(row[8].AsText(), Number(row[0]));
    }
    ResetHeroUserBuffLabWork();
    RenewHeroListAll();
}

// Nobody comes a second time for the same words: the answer is then empty.
void AddGivenHero(const Answer& answer)
{
    const Answer& hero = answer["data"];
    const int kind = Number(hero[1]);
    if (AddHeroUserHeroList(kind, Number(hero[0]), true, Number(hero[3]), Skills(hero[2])) == 0)
        return;
    MarkNewHero(kind);
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_HeroGetByJob, GetCharAllDataByCharIndex(kind).job, 0, 1);
}

int IndexOfHired(const Answer& answer)
{
    return Number(answer["data"][0]);
}

void DBCallBack_UpdateNewMarkHero(const Answer& answer)
{
    for (const int index : NumbersIn(answer["data"][0]))
        UpdateNewMarkUserHero(index, false);
}

// The training hall

s_NEW_HERO_DATA NewHeroIn(const Answer& answer)
{
    const Answer& hero = answer["data"];
    return {Number(hero[0]), Number(hero[1]), Number(hero[2]), Skills(hero[3])};
}

// The book

void DBCallBack_GetMyHeroCollect(const Answer& answer)
{
    HeroBook& book = My<HeroBook>();
    const bool isFirst = book.userHeroCollectData.empty(); // then nothing in it is new
    const std::vector<int> collected = NumbersIn(answer["data"][0]);
    std::map<int, bool> fresh;
    for (const int kind : collected)
        if (!isFirst && (!IsCollectedHero(kind) || IsCollectedGetNewHero(kind) == NEW_COLLECTED))
            fresh[kind] = true;
    ClearCollectData();
    std::ranges::for_each(collected, AddNewCollectHero);
    book.userHeroGetNewCollect = std::move(fresh);
    for (const int page : NumbersIn(answer["data"][1]))
        AddCollectRewadState(page);
}

s_RewardItemData RewardOf(const Answer& row)
{
    s_RewardItemData reward = RewardIn(row);
    if (reward.reward_kind == e_RewardType::Character)
    {
        reward.reward_kind = e_RewardType::GradedCharacter;
        reward.reward_grade = reward.reward_amount;
    }
    return reward;
}

std::vector<s_RewardItemData> RewardsOfPage(const Answer& answer)
{
    std::vector<s_RewardItemData> rewards;
    std::ranges::transform(answer["data"][1], std::back_inserter(rewards), RewardOf);
    return rewards;
}

// Heroes come with the next list of them.
void DBCallBack_GetCollectionReward(const Answer& answer)
{
    bool hasHero = false;
    for (const s_RewardItemData& reward : RewardsOfPage(answer))
    {
        if (!IsHero(reward.reward_kind))
        {
            AddInvenItem(reward, {.IsNetLock = true});
            continue;
        }
        hasHero = true;
        const int job = GetCharAllDataByCharIndex(reward.reward_value).job;
        QuestManager::Instance()->ArchiveStateChange(ARCHIVE_HeroGetByJob, job, 0, 1);
    }
    if (hasHero)
        DBSend_GetMyHero(true);
    AddCollectRewadState(Number(answer["data"][0]));
}

} // namespace

const ServerModes heroModes{
    {"myhero", Script::Hero, DBCallBack_GetMyHero, {.beginsWith = HostId}},
    {"buyhero", Script::Hero, nullptr, {.target = {1}}},
    {"heronewmark", Script::Hero, DBCallBack_UpdateNewMarkHero},
    {"herolock", Script::Hero, nullptr, {.target = {1}}},
    {"sellhero", Script::Hero, nullptr, {.target = {1}}},
    {"heropointup", Script::Hero, nullptr, {.target = {1}}},
    {"herogradeup", Script::Hero, nullptr, {.target = {1}}},
    {"heromixup", Script::Hero, nullptr, {.target = {1}}},
    {"expandslot", Script::Hero, nullptr, {.target = {1}}},
    {"herocollection", Script::Hero, DBCallBack_GetMyHeroCollect, {.beginsWith = HostId}},
    {"herocollectionreward", Script::Hero, DBCallBack_GetCollectionReward},
};

namespace
{

PendingAnswer AskForBook() // friends keep theirs shut
{
    if (!IsFriendTown())
        return DBSend_GetMyHeroCollect();
    ClearCollectData();
    return PendingAnswer::Here();
}

} // namespace

const TownNews heroNews{{.mode = "myhero", .ask = [] { return DBSend_GetMyHero(); }},
                        {.mode = "herocollection", .ask = AskForBook}};

PendingAnswer DBSend_GetMyHero(bool netLock)
{
    return Send("myhero", {}, {.netLock = netLock});
}

// Who comes

Pending<int> DBSend_GetBuyHero(int kind, int slot)
{
    constexpr int hired = 1;
    return {Send("buyhero", {kind, slot, hired}), IndexOfHired};
}

PendingAnswer DBSend_GetBuyHeroEvent(const HeroGift& gift)
{
    constexpr int noSlot = -1;
    const int isChosen = gift.isChosen;
    const PostValue line = gift.conversation == -1 ? PostValue("") : PostValue(std::vector{gift.conversation});
    return Send("buyhero", {gift.kind, noSlot, isChosen, gift.grade, line, isChosen}, {.isAwaited = false})
        .Then(AddGivenHero);
}

void MarkNewHero(int kind)
{

    const int group = GetCharAllDataByCharIndex(kind).jobGroup;
    if (group == fighters || group == workers)
    {
        My<HeroList>().SetMyNewTagState(group == fighters ? TAB_HERO : TAB_HERO_B, true);
        My<HeroList>().SetMyNewTagState(TAB_HERO_ALL, true);
    }
    RenewHeroListAll();
}

void DBSend_UpdateNewMarkHero(int index)
{
    Send("heronewmark", {{index}});
}

void DBSend_UpdateNewMarkHero()
{
    std::vector<int> seen;
    std::ranges::transform(GetNewMarkHeroList(), std::back_inserter(seen), &s_UserHeroData::index);
    if (!seen.empty())
        Send("heronewmark", {seen});
}

// The training hall

PendingAnswer DBSend_GetLockHero(int index, int lock)
{
    return Send("herolock", {index, lock});
}

PendingAnswer DBSend_GetSellHero(int index)
{
    return Send("sellhero", {index});
}

PendingAnswer DBSend_SetHeroPointUP(const s_SendReinforceData& training)
{
    return Send("heropointup",
                {training.rt_hero_index, training.rf_total_point, training.rf_hero_list, training.rf_total_gold});
}

s_SendReinforceData LearntIn(const Answer& answer, s_SendReinforceData training)
{
    const Answer& hero = answer["data"];
    if (hero[0].AsInt() != training.rt_hero_index)
        return training;
    training.rf_total_point = Number(hero[1]);
    training.rf_total_gold = Number(hero[3]);
    training.rt_grade = Number(hero[4]);
    return training;
}

PendingAnswer DBSend_SetHeroGradeUP(int index, int twin)
{
    return Send("herogradeup", {index, twin});
}

Pending<s_NEW_HERO_DATA> DBSend_SetHeroMixUP(const std::vector<int>& mixed)
{
    PostDataMaker data{};
    for (const int index : mixed)
        data.Add(index);
    data.Add(GameDataManager::Instance()->syntehsis_gold);
    return {Send("heromixup", data), NewHeroIn};
}

PendingAnswer DBSend_SetExpandSlot(e_ExpandSlot slots, bool isFirst)
{
    return Send(slots == EXPAND_POWER_ITEM ? "expandstrstone" : "expandslot", {slots, int(isFirst)});
}

// The book

PendingAnswer DBSend_GetMyHeroCollect()
{
    return Send("herocollection");
}

Pending<std::vector<s_RewardItemData>> DBSend_GetCollectionReward(int page)
{
    return {Send("herocollectionreward", {page}), RewardsOfPage};
}

} // namespace quillhaven
