#include "heroes/hero_requests.h"

#include "core/state_manager.h"
#include "heroes/buff_lab.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "net/db_send_manager.h"
#include "quests/quest_manager.h"
#include "town/map/field_unit_manager.h"
#include "tutorial/field_conv_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

std::vector<int> Numbers(const Answer& list)
{
    std::vector<int> numbers;
    for (const Answer& number : list)
        numbers.push_back(int(number.AsInt()));
    return numbers;
}

std::vector<int> Skills(const Answer& list)
{
    std::vector<int> skills = Numbers(list);
    std::erase_if(skills, [](int skill) { return skill <= 0; });
    return skills;
}

s_UserHeroData HeroOf(const Answer& row)
{
    const s_HeroData& kind = GetCharAllDataByCharIndex(int(row[1].AsInt()));
    const int expedition = int(row[5].AsInt());
    const bool isAtWork = row[8].AsInt() >= 1;
    const Answer& raid = row[12];
    return {.index = int(row[0].AsInt()),
            .heroIndex = int(row[1].AsInt()),
            .job = kind.job,
            .grade = int(row[2].AsInt()),
            .point = int(row[3].AsInt()),
            .accessoryList = Numbers(row[4]),
            .useHero = expedition > 0 ? HERO_ON_EXPEDITION
                       : isAtWork     ? HERO_AT_WORK
                                      : HERO_IDLE,
            .use_dungeon_no = expedition,
            .job_group = kind.jobGroup,
            .get_new = row[10].AsInt() < 1,
            .rare = kind.rare,
            .own_skillList = Skills(row[9]),
            .cool_end_time = readInstant(row[7].AsText()),
            .raidStageIdx = int(raid[0].AsInt()),
            .raidEndTime = readInstant(raid[1].AsText()),
            .raidCoolTime = readInstant(raid[2].AsText()),
            .lock_hero = int(row[11].AsInt()),
            .sort_id = heroJobAllData.find(kind.job).jobSort};
}

void DBCallBack_GetMyHero(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    const auto town = FieldUnitManager::Instance();
    user->userHeroAllData.clear();
    town->_fieldUnit_HeroData.clear();
    for (const Answer& row : answer["data"])
    {
        user->userHeroAllData.push_back(HeroOf(row));
        town->FieldHeroGuidSet(row[8].AsText(), int(row[0].AsInt()));
    }
    ResetHeroUserBuffLabWork();
    user->isLoadMyHero = true;
    RenewHeroListAll();
    if (const auto awaited = std::exchange(user->gMyHeroCallback, nullptr))
        awaited();
}

// Nobody comes a second time for the same words: the answer is then empty.
void DBCallBack_GetBuyHero(const Answer& answer)
{
    const Answer& hero = answer["data"];
    FieldConvManager::Instance()->convRewardCallbackWaitState = false;
    const int kind = int(hero[1].AsInt());
    if (AddHeroUserHeroList(kind, int(hero[0].AsInt()), true, int(hero[3].AsInt()), Skills(hero[2])) == 0)
        return;
    MarkNewHero(kind);
    QuestManager::Instance()->ArchiveStateChange(ARCHIVE_HeroGetByJob, GetCharAllDataByCharIndex(kind).job, 0, 1);
}

} // namespace

const std::vector<ServerMode> heroModes = {{"myhero", DBCallBack_GetMyHero}, {"buyhero", DBCallBack_GetBuyHero}};

void DBSend_GetMyHero(e_ServerPHPType script, bool netLock)
{
    const int64_t host =
        IsOwnTown() ? UserDataManager::Instance()->UserGuid() : StateManager::Instance()->visitfriendData.friendUserId;
    Send(script, "myhero", {host}, {.netLock = netLock});
}

void DBSend_GetBuyHeroEvent(e_ServerPHPType script, const HeroGift& gift)
{
    constexpr int noSlot = -1, nobody = 0;
    const int isChosen = gift.isChosen;
    const PostValue line = gift.conversation == -1 ? PostValue("") : PostValue(std::vector{gift.conversation});
    Send(script, "buyhero",
         {UserDataManager::Instance()->UserGuid(), gift.kind, noSlot, isChosen, gift.grade, line, isChosen},
         {.ping = {nobody}});
}

void MarkNewHero(int kind)
{
    constexpr int fighters = 1, workers = 2;

    const auto user = UserDataManager::Instance();
    const int group = GetCharAllDataByCharIndex(kind).jobGroup;
    if (group == fighters || group == workers)
    {
        user->SetMyNewTagState(group == fighters ? TAB_HERO : TAB_HERO_B, true);
        user->SetMyNewTagState(TAB_HERO_ALL, true);
    }
    user->NoticeTrainCheck();
    RenewHeroListAll();
}

void DBSend_GetMyHeroCollect(e_ServerPHPType)
{
    UserDataManager::Instance()->isLoadMyHeroCollect = true;
}

} // namespace quillhaven
