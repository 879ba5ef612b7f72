/*
 * Links the player to an account at a partner and sends points earned in the game there. InitRB
 * resets the state, and SetRewardData brings the amounts and the state that lets RBStart connect;
 * connecting fetches the account's number and key, then claims the daily points.
 * GetRewardBridgePoint queues points, and a single sequence sends them in turn, because a granted
 * answer brings the key for the next request. Once over_reward_state is above zero, no more points
 * are sent.
 */
#include "services/reward_bridge_aes.h"

#include <algorithm>

#include "core/app_services.h"
#include "engine/cipher.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "engine/services.h"
#include "engine/text.h"
#include "services/reward_bridge_requests.h"
#include "services/top_down_alert.h"
#include "services/ui_panel_reward_bridge.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int accountType = 2, marketType = 1; // as the partner numbers them
constexpr int timeout = 3;                     // seconds
constexpr int good = 1;

CipherKey KeyOf(std::string_view letters)
{
    // Letters beyond the key's size are cut off; with fewer, the remaining bytes keep the value
    // the braces gave them.
    CipherKey key{};
    std::ranges::copy(letters.substr(0, key.key.size()), key.key.begin());
    return key;
}

// The outer answer is plain JSON, and its "data" holds a second, encrypted one. If that cannot be
// decrypted, an empty text is parsed.
Answer Opened(const Answer& answer, const std::string& key)
{
    return parseAnswer(AES::AESDecrypt256(answer["data"].AsText(), key), "the partner's answer");
}

// True once a day.
bool IsFirstToday(std::string_view mark)
{
    const std::string today = toText(localNow(), "yyyyMMdd");
    if (preferences().text(mark) == today)
        return false;
    // The day is marked when asked, not when the caller succeeds, so a failed attempt is not
    // repeated until the local date changes.
    preferences().set(mark, today);
    return true;
}

} // namespace

std::string AES::AESEncrypt256(std::string_view text, std::string_view key)
{
    std::string sealed = toBase64(encipher(text, KeyOf(key)));
    // Base64 has no @ of its own, so AESDecrypt256 can undo the swap exactly.
    std::ranges::replace(sealed, '+', '@');
    return sealed;
}

std::string AES::AESDecrypt256(std::string_view text, std::string_view key)
{
    std::string sealed(text);
    std::ranges::replace(sealed, '@', '+');
    const auto bytes = fromBase64(sealed);
    // Broken Base64 and a failed deciphering both end as an empty text, so callers cannot tell
    // them apart.
    return bytes ? decipher(*bytes, KeyOf(key)).value_or("") : "";
}

// --- Meeting the partner

void RewardBridgeAES::on_create()
{
    HVSingleton::on_create();
    partner = readSettings(packageFiles()).points;
    // Replaced by the account's own key in GetMemberSNumber, and after that by Credit.
    _authKey = partner.firstPointKey;
    _app_link = partner.store;
    _app_package_name = partner.app;
}

void RewardBridgeAES::InitRB()
{
    over_reward_state = 0;
    conncet_state = Idle;
    _day_rb_point = _user_rb_point = _day_rb_ad_cnt = _day_rb_max_cnt = 0;
    _gameAccountTypeID = UserDataManager::Instance()->qh_LUD.social_id;
    // RBStart goes on only at 0, so nothing connects until SetRewardData brings that value.
    active_RB_state = 1;
}

void RewardBridgeAES::SetRewardData(const RewardData& data)
{
    active_RB_state = data.state;
    _dragon_reward = data.dragon;
    _ad_reward = data.video;
    _day_rb_max_cnt = data.mostVideos;
    _day_rb_ad_cnt = data.videosToday;
    _app_link = data.store;
    _app_package_name = data.app;
}

void RewardBridgeAES::RBStart()
{
    if (active_RB_state != 0)
        return;
    conncet_state = Connecting;
    restart(Co_RewardBridgeProc, IRBStart());
}

Sequence RewardBridgeAES::IRBStart()
{
    co_await GetMemberSNumber();
    // The login is reported whatever came of the connection, while the daily points need an
    // account.
    firstLogin();
    if (conncet_state == Connected)
        DailyReward();
}

OrderedJson RewardBridgeAES::Player() const
{
    return {{"cSN", partner.companyNumber}, {"gSN", partner.gameNumber}};
}

Http::Request RewardBridgeAES::Ask(const std::string& path, int64_t id, const OrderedJson& question,
                                   const std::string& key) const
{
    // The id stays readable beside the encrypted question. The caller must pass the key that
    // belongs to it: accountKey with the game's number, _authKey with the player's account.
    const OrderedJson envelope{{"id", id}, {"data", AES::AESEncrypt256(question.dump(), key)}};
    return http().postJson(partner.accounts + path, envelope.dump(), timeout);
}

Sequence RewardBridgeAES::GetMemberSNumber()
{
    constexpr int unknown = 10300;
    OrderedJson question = Player();
    question["gameAccountType"] = accountType;
    question["gameAccountTypeID"] = _gameAccountTypeID;
    const auto request = Ask("GameGetDAccountDfcry/", partner.gameNumber, question, partner.accountKey);
    co_await finished(request);
    if (!request->error().empty())
        co_return;
    const Answer answer = parseAnswer(request->body(), "the partner's answer");
    const int64_t result = answer["result"].AsInt();
    if (result != good)
    {
        // NoAccount is kept apart from Refused because RBMakeAccout opens its page from that state
        // alone.
        conncet_state = result == unknown ? NoAccount : Refused;
        co_return;
    }
    const Answer account = Opened(answer, partner.accountKey);
    _dAccountSN = account["dAccountSN"].AsInt();
    _authKey = account["auk"].AsText();
    conncet_state = Connected;
}

void RewardBridgeAES::firstLogin()
{
    if (!IsFirstToday("FirstLogin"))
        return;
    OrderedJson login = Player();
    login["gameAccountTypeID"] = _gameAccountTypeID;
    login["gameAccountType"] = accountType;
    // Nobody waits for this answer, so a failure here holds nothing up.
    http().postJson(partner.log + "DailyLogin", login.dump(), timeout);
}

void RewardBridgeAES::RBMakeAccout()
{
    if (conncet_state != NoAccount)
        return;
    // Leaves NoAccount at once, so a second touch does not open the page again.
    conncet_state = CreatingAccount;
    OpenURL(partner.pages + formatText("DFLGame/?CSN={0}&GSN={1}&GameAccountType={2}&GameAccountTypeID={3}"
                                       "&GameMarketType={4}",
                                       partner.companyNumber, partner.gameNumber, accountType, _gameAccountTypeID,
                                       marketType));
}

void RewardBridgeAES::excuteApp()
{
    // The store page is the way out when the partner's app cannot be started.
    if (!services().startApp(_app_package_name))
        OpenURL(_app_link);
}

// --- Points

void RewardBridgeAES::DailyReward()
{
    if (IsFirstToday("RB_DailyRewrad"))
        GetRewardBridgePoint(Daily);
}

void RewardBridgeAES::GetRewardBridgePoint(int kind)
{
    if (over_reward_state > 0)
        return;
    if (kind == DragonDelivery)
        Enqueue({kind, _dragon_reward});
    else if (kind == Daily)
        Enqueue({kind, _daily_reward});
    else if (kind == Video && CanWatchingAD())
    {
        // Counted before the partner has answered; TakeVideoBack lowers the count again if the
        // points are not granted.
        ++_day_rb_ad_cnt;
        ShowVideoCount();
        Enqueue({kind, _ad_reward});
    }
}

void RewardBridgeAES::Enqueue(const Points& points)
{
    waiting.push_back(points);
    // Two senders at once would seal their requests with the same _authKey, although a granted
    // answer replaces it. Points that arrive while one is running are picked up by its loop.
    if (!sending.lasts())
        sending = start(SendPoints());
}

Sequence RewardBridgeAES::SendPoints()
{
    while (!waiting.empty())
    {
        const Points next = waiting.front();
        waiting.pop_front();
        // Asked again for each entry, since an earlier one may have reached a limit while this one
        // waited.
        if (over_reward_state > 0)
            TakeVideoBack(next);
        else
            co_await GetRBRequest(next);
    }
}

Sequence RewardBridgeAES::GetRBRequest(Points points)
{
    constexpr int dayIsFull = 10201, accountIsFull = 10202;
    OrderedJson question = Player();
    question["rb"] = points.count;
    question["gameAccountTypeID"] = _gameAccountTypeID;
    question["gameAccountType"] = accountType;
    question["dAccountSN"] = _dAccountSN;
    const auto request = Ask("GameRBUPDDfcry/", _dAccountSN, question, _authKey);
    co_await finished(request);
    // A failed request gives an empty answer, which matches none of the results below, so a video
    // is taken back and no limit is set.
    const Answer answer = request->error().empty() ? parseAnswer(request->body(), "the partner's answer") : Answer();
    const int64_t result = answer["result"].AsInt();
    if (result == good)
    {
        // The answer is opened with the old key before Credit stores the new one.
        Credit(points, Opened(answer, _authKey));
        co_return;
    }
    // These two results stop later points; after other failures the next points are tried again.
    if (result == dayIsFull)
        over_reward_state = 20;
    else if (result == accountIsFull)
        over_reward_state = 30;
    TakeVideoBack(points);
}

void RewardBridgeAES::Credit(const Points& points, const Answer& granted)
{
    // The partner's number counts from here on, not the one asked for.
    const int count = Number(granted["rb"]);
    _authKey = granted["auk"].AsText();
    // Reaching a limit does not cancel this grant: its points are still added, and later ones are
    // held back.
    if (granted["overUserRB"].AsInt() > 0 || granted["overGameRB"].AsInt() > 0)
        over_reward_state = 10;
    _day_rb_point += count;
    _user_rb_point += count;
    OpenScreen<TopDownAlert>()->ShowRBPoint(count);
    DBSend_RB_rewardadlog(_dAccountSN, points.kind, count);
}

void RewardBridgeAES::TakeVideoBack(const Points& points)
{
    if (points.kind != Video)
        return;
    --_day_rb_ad_cnt;
    ShowVideoCount();
}

void RewardBridgeAES::ShowVideoCount()
{
    // The popup need not be open; the count is right without it.
    if (const auto popup = FindScreen<UIPanelRewardBridge>())
        popup->UpdateInfo();
}

// --- Texts

std::string RewardBridgeAES::GetDragonText() const
{
    return Text(1969, _dragon_reward);
}

std::string RewardBridgeAES::GetADBtnText() const
{
    return Text(1964, _ad_reward, _day_rb_ad_cnt, _day_rb_max_cnt);
}

std::string RewardBridgeAES::GetDragonTextTitle() const
{
    return "배송시 " + std::to_string(_dragon_reward) + "RB 획득";
}

} // namespace quillhaven
