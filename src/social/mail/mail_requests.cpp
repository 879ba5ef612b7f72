#include "social/mail/mail_requests.h"

#include <algorithm>

#include "buildings/town_skin_requests.h"
#include "core/town_news.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/ware_buff.h"
#include "quests/quest_manager.h"
#include "social/guest_book/guest_book.h"
#include "social/mail/mail_records.h"
#include "social/mail/ui_post.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/people/people_requests.h"
#include "town/units/unit_requests.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum LetterStep
{
    Read = 1,
    Collect,
};

void ShowNewMail()
{
    SocialShopManager::Instance()->CheckMainUIPostNew();
    if (const auto mailbox = FindOpenScreen<UIPost>())
        mailbox->Refresh();
}

// [[code, texts], …] in the player's language, else in English. None that the player could read is null.
const Answer* TextsIn(const Answer& languages)
{
    const std::string own = LocalizationManager::Instance()->GetNowLanguageNameCode();
    const auto find = [&](std::string_view code) -> const Answer* {
        const auto found =
            std::ranges::find_if(languages, [code](const Answer& row) { return row[0].AsText() == code; });
        return found != languages.end() ? &(*found)[1] : nullptr;
    };
    if (languages.size() == 1)
        return &languages[0][1];
    for (const std::string_view code :
         {std::string_view(own), own == "KO" ? "KR" : std::string_view(own), std::string_view("EN")})
        if (const Answer* texts = find(code))
            return texts;
    return nullptr;
}

int CountNew(const std::vector<sPostNoticeData>& notices)
{
    return int(std::ranges::count(notices, true, &sPostNoticeData::postNewState));
}

// --- How much is new

void DBCallBack_GetPostBoxStat(const Answer& answer)
{
    const Answer& counts = answer["data"];
    My<MailLists>().newPostCount = Number(counts[0]);
    My<GuestBookLists>().gNewPostGuestbookNewCount = Number(counts[1]);
    My<MailLists>().gNewPostReplyNewCount = Number(counts[2]);
    SocialShopManager::Instance()->CheckMainUIPostNew();
    SocialShopManager::Instance()->CheckMainUIGuestBookNew();
}

void DBCallBack_PostCommunityStat(const Answer& answer)
{
    const Answer& counts = answer["data"];
    My<MailLists>().gNewPostCommunityNewCount = Number(counts[1]);
    My<MailLists>().gNewPostNewsNewCount = Number(counts[3]);
    SocialShopManager::Instance()->CheckMainUIPostNew();
}

// --- What there is

s_PostDataInfo LetterIn(const Answer& row, const Answer& texts)
{
    s_PostDataInfo letter{.postNum = Number(row[9]),
                          .postKind = ePostKind(row[3].AsInt()),
                          .postReadState = row[6].AsInt() == 1,
                          .postEndTimeData = readInstant(row[2].AsText()),
                          .postTitle = texts[0].AsText(),
                          .postSubTitle = texts[1].AsText(),
                          .postMessage = texts[2].AsText(),
                          .reviewConvNum = Number(row[10]),
                          .postSendUserGuid = row[1].AsInt()};
    letter.postRewardList = RewardsIn(row[4]);
    const std::string sender = row[8].AsText(), nickname = row[11].AsText();
    if (const auto hero = parseNumber<int>(sender))
        letter.postHeroNum = *hero;
    else
        letter.fPhoto = sender;
    if (nickname.size() > 1) // "0": nobody
        letter.postNickName = nickname;
    return letter;
}

void DBCallBack_GetPostBoxList(const Answer& answer)
{
    My<MailLists>().postDataInfoList.clear();
    for (const Answer& row : answer["data"])
        if (const Answer* texts = TextsIn(row[5]))
            My<MailLists>().postDataInfoList.push_back(LetterIn(row, *texts));
    My<MailLists>().newPostCount = int(std::ranges::count_if(My<MailLists>().postDataInfoList, &s_PostDataInfo::IsNew));
    ShowNewMail();
}

sPostNoticeData NoticeIn(const Answer& row, const Answer& texts)
{
    return {.postNum = Number(row[0]),
            .confirmNotice = Number(row[1]),
            .postNewState = row[7].AsInt() > 0,
            .postTitle = texts[0].AsText(),
            .postMessage = texts[1].AsText(),
            .postEndDateTime = readInstant(row[6].AsText()),
            .gHeroNum = Number(row[2]),
            .externalTexCheck = Number(row[4][0]),
            .texLink = row[4][1].AsText(),
            .linkTxt = row[5].AsText()};
}

void DBCallBack_PostCommunityList(const Answer& answer)
{
    My<MailLists>().gPostNoticeDataList.clear();
    My<MailLists>().gPostNewsDataList.clear();
    for (const Answer& row : answer["data"])
        if (const Answer* texts = TextsIn(row[3]))
        {
            const sPostNoticeData notice = NoticeIn(row, *texts);
            const bool isNews = notice.confirmNotice == sPostNoticeData::news;
            (isNews ? My<MailLists>().gPostNewsDataList : My<MailLists>().gPostNoticeDataList).push_back(notice);
        }
    My<MailLists>().gNewPostCommunityNewCount = CountNew(My<MailLists>().gPostNoticeDataList);
    My<MailLists>().gNewPostNewsNewCount = CountNew(My<MailLists>().gPostNewsDataList);
    ShowNewMail();
}

// They are new until they are put away.
void DBCallBack_PostNoticeList(const Answer& answer)
{
    auto& answers = My<MailLists>().gPostNoticeReplyDataList;
    answers.clear();
    for (const Answer& row : answer["data"])
        answers.push_back({.postNum = Number(row[0]),
                           .confirmNotice = sPostNoticeData::answer,
                           .postNewState = true,
                           .postTitle = row[2].AsText(),
                           .postMessage = row[4].AsText(),
                           .postEndDateTime = readInstant(row[5].AsText()),
                           .texLink = row[3].AsText(),
                           .ownerGuid = row[7].AsInt(),
                           .replyGuid = row[1].AsInt()});
    ShowNewMail();
}

// --- What the player has done with it

void DBCallBack_PostCommunityRead(const Answer& answer)
{
    if (answer["pong"][1].AsInt() == 1)
        DBSend_PostCommuntyList();
}

void DBCallBack_PostNoticeRead(const Answer& answer)
{
    if (answer["pong"][1].AsInt() == 1)
        DBSend_PostNoticeList();
}

std::vector<s_RewardItemData> SummonedHeroes(const Answer& answer)
{
    std::vector<s_RewardItemData> heroes;
    for (const Answer& row : answer["data"][1][0])
    {
        s_RewardItemData hero = RewardIn(row);
        hero.reward_grade = Number(row[3]);
        heroes.push_back(hero);
    }
    return heroes;
}

void CountNewHeroes(const std::vector<s_RewardItemData>& rewards)
{
    for (const s_RewardItemData& reward : rewards)
        if (IsHero(reward.reward_kind))
            QuestManager::Instance()->ArchiveStateChange(ARCHIVE_HeroGetByJob,
                                                         charAllDataTable.find(reward.reward_value).job, 0, 1);
}

// What the server makes by itself, the game has to ask for.
enum e_PostBoxRewardFlag
{
    NONE = 0,
    CHARACTER = 1,
    BUILDING = 2,
    FIELD_CHARACTER = 4,
    TOWN_SKIN = 8,
    WARE_BUFF = 16,
};

e_PostBoxRewardFlag FlagOf(const s_RewardItemData& reward)
{
    switch (reward.reward_kind)
    {
    case e_RewardType::Character:
    case e_RewardType::GradedCharacter:
        return CHARACTER;
    case e_RewardType::Building:
        return BUILDING;
    case e_RewardType::FieldCharacter:
        return FIELD_CHARACTER;
    case e_RewardType::TownSkin:
        return TOWN_SKIN;
    case e_RewardType::WareBuff:
        return WARE_BUFF;
    default:
        return NONE;
    }
}

int FlagsOf(const std::vector<s_RewardItemData>& rewards)
{
    int flags = NONE;
    for (const s_RewardItemData& reward : rewards)
        flags |= FlagOf(reward);
    return flags;
}

void AskForGoods(const std::vector<s_RewardItemData>& rewards)
{
    const int flags = FlagsOf(rewards);
    const bool summons = std::ranges::count(rewards, e_RewardType::Summon, &s_RewardItemData::reward_kind) > 0;
    if (flags & CHARACTER || summons)
        DBSend_GetMyHero();
    if (flags & BUILDING)
        DBSend_GetUserInventory();
    if (flags & TOWN_SKIN)
        DBSend_GetMyTownSkin(UserDataManager::Instance()->UserGuid(), false, TownSkinNews::Gifts);
    if (flags & WARE_BUFF)
        DBSend_CheckWareBuff(1);
    for (const s_RewardItemData& reward : rewards)
        if (reward.reward_kind == e_RewardType::FieldCharacter)
            DBSend_MyPeople(reward.reward_value);
}

void DBCallBack_GetPostBoxReward(const Answer& answer)
{
    const Answer& pong = answer["pong"];
    if (pong[1].AsInt() != Collect)
        return;
    --DBSendManager::Instance()->post_reward_call_count;
    const auto letter = My<MailLists>().collectedRewards.extract(Number(pong[4]));
    if (letter.empty())
        return;
    CountNewHeroes(SummonedHeroes(answer));
    CountNewHeroes(letter.mapped());
    AskForGoods(letter.mapped());
}

const ServerModes mailModes{
    {"postboxstat", Script::User, DBCallBack_GetPostBoxStat},
    {"communitystat", Script::User, DBCallBack_PostCommunityStat},
    {"postboxlist", Script::User, DBCallBack_GetPostBoxList, {.target = {1}}},
    {"communitylist", Script::User, DBCallBack_PostCommunityList, {.target = {1}}},
    {"bbsaddlist", Script::Social, DBCallBack_PostNoticeList, {.target = {1}}},
    {"communityread", Script::User, DBCallBack_PostCommunityRead},
    {"bbsreadyn", Script::Social, DBCallBack_PostNoticeRead},
    {"postboxreward", Script::User, DBCallBack_GetPostBoxReward},
    {"postboxdel", Script::User},
    {"orderhelperpopclear", Script::Order},
};

} // namespace

const TownNews mailNews{{.mode = "postboxstat", .ask = DBSend_GetPostBoxStat, .onceBuilt = true},
                        {.mode = "communitystat", .ask = DBSend_PostCommunityStat}};

PendingAnswer DBSend_GetPostBoxStat()
{
    return Send("postboxstat", {}, {.netLock = false});
}

PendingAnswer DBSend_PostCommunityStat()
{
    return Send("communitystat", {}, {.netLock = false});
}

PendingAnswer DBSend_GetPostBoxList()
{
    return Send("postboxlist");
}

PendingAnswer DBSend_PostCommuntyList()
{
    return Send("communitylist");
}

PendingAnswer DBSend_PostNoticeList()
{
    return Send("bbsaddlist");
}

void DBSend_PostBoxRead(int letter)
{
    Send("postboxreward", {letter, Read}, {.ping = {Read, NONE, 0}, .netLock = false});
}

// No level rises before the server has agreed.
Pending<std::vector<s_RewardItemData>> DBSend_GetPostBoxReward(const s_PostDataInfo& letter)
{
    ++DBSendManager::Instance()->post_reward_call_count;
    My<MailLists>().collectedRewards[letter.postNum] = letter.postRewardList;
    const std::vector<s_RewardItemData>& rewards = letter.postRewardList;
    const bool isSummon = !rewards.empty() && rewards.front().reward_kind == e_RewardType::Summon;
    return {SendInTurn("postboxreward", {letter.postNum, Collect},
                       {.ping = {Collect, isSummon ? NONE : FlagsOf(rewards), int(isSummon), letter.postNum}}),
            SummonedHeroes};
}

void DBSend_GetPostBoxDel(int letter)
{
    Send("postboxdel", {letter});
}

void DBSend_PostCommunityRead(const sPostNoticeData& notice, bool isConfirmed)
{
    Send("communityread", {notice.postNum, int(isConfirmed)},
         {.ping = {int(isConfirmed), notice.confirmNotice}, .netLock = isConfirmed});
}

void DBSend_PostNoticeRead(const sPostNoticeData& notice, bool isConfirmed)
{
    Send("bbsreadyn", {notice.postNum}, {.ping = {int(isConfirmed), notice.confirmNotice}, .netLock = isConfirmed});
}

void DBSend_OrderHelperPopClear(int board)
{
    Send("orderhelperpopclear", {board});
}

} // namespace quillhaven
