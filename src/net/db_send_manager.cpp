#include "net/db_send_manager.h"

#include <algorithm>
#include <stdexcept>

#include "core/state_manager.h"
#include "engine/json.h"
#include "engine/log.h"
#include "engine/report.h"
#include "engine/text.h"
#include "net/app_client_manager.h"
#include "net/db_callback_manager.h"
#include "net/envelope.h"
#include "net/guid_manager.h"
#include "net/network_crash_log_manager.h"
#include "net/server_modes.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSendManager::FirstUse()
{
    pd = readSettings(packageFiles()).passphrase;
}

bool DBSendManager::mayCall() const
{
    return !StateManager::Instance()->activeGameClose && !isNetworkError;
}

std::string DBSendManager::EncrypByte(std::string_view text) const
{
    return sealRequest(text, pd);
}

std::string DBSendManager::ServerUrl(e_ServerPHPType script)
{
    return AppClientManager::Instance()->GetServerUrl().append(ScriptPath(script));
}

Http::Request DBSendManager::Post(e_ServerPHPType script, OrderedJson post) const
{
    const auto client = AppClientManager::Instance();
    post["os"] = client->OS_Type();
    post["os_ver"] = client->OS_Version();
    post["ver"] = client->GetAppVersion();
    return http().post(ServerUrl(script), {{"q", EncrypByte(writeJson(post))}});
}

PendingAnswer DBSendManager::DB_Call(e_ServerPHPType script, OrderedJson post, int ping_id, bool netLock)
{
    return Ask(script, std::move(post), ping_id, netLock, false);
}

PendingAnswer DBSendManager::Delay_DB_Call(e_ServerPHPType script, OrderedJson post, int ping_id, bool netLock)
{
    return Ask(script, std::move(post), ping_id, netLock, true);
}

PendingAnswer DBSendManager::Ask(e_ServerPHPType script, OrderedJson post, int ping_id, bool netLock, bool inTurn)
{
    const auto place = std::make_shared<PendingAnswer::Arrival>();
    return {place, start(Call(script, std::move(post), ping_id, netLock, inTurn, place))};
}

void DBSendManager::DB_Call_NoRes(e_ServerPHPType script, OrderedJson post)
{
    if (mayCall())
        Post(script, std::move(post));
}

Sequence DBSendManager::Call(e_ServerPHPType script, OrderedJson post, int ping_id, bool netLock, bool inTurn,
                             PendingAnswer::Place reply)
{
    if (!mayCall())
        co_return;
    ++server_call_count;
    if (netLock)
        StateManager::Instance()->ShowNetLoading();

    const int request = ++latestRequest;
    underWay[request] = inTurn;
    const auto mayLeave = [this, request, inTurn] {
        return std::none_of(underWay.begin(), underWay.find(request),
                            [inTurn](const auto& earlier) { return inTurn || earlier.second; });
    };
    if (!mayLeave())
        co_await until(mayLeave);
    if (mayCall()) // the road may have broken meanwhile
    {
        NetworkCrashLogManager::Instance()->AddMsg(ping_id, post["mode"].get<std::string>());
        co_await WaitForRequest(Post(script, post), reply);
    }
    underWay.erase(request);
    CountAnswer();
}

Sequence DBSendManager::WaitForRequest(Http::Request request, PendingAnswer::Place reply)
{
    const double latest = Time::clock + mTimeout;
    const auto ended = [request, latest] { return request->done() || Time::clock >= latest; };
    co_await until(ended);
    // Those who wait behind it go on, whatever happens now.
    guarded("The end of a request", [&] { EndRequest(*request, *reply); });
}

void DBSendManager::EndRequest(WebRequest& request, PendingAnswer::Arrival& reply)
{
    const bool timeOut = !request.done();
    if (timeOut)
        request.abort();
    if (!request.error().empty())
        return NetworkFailed(timeOut, request.error());
    Answer answer = decodeAnswer(request.body());
    const s_RPC_DATA target = DBCallBackManager::Instance()->Get_RPC_DATA(std::exchange(reply.target, 0));
    if (target.rt_Object.gone())
        note("The answer to \"" + answer["mode"].AsText() + "\" comes too late for " +
             std::string(target.rt_FuncName.empty() ? "who asked" : target.rt_FuncName));
    const bool isGood = DB_CallBackParser(answer);
    const int64_t code = answer["retcd"].AsInt();
    if (code != 0)
        note("The answer to \"" + answer["mode"].AsText() + "\" has the return code " + std::to_string(code));
    if (code == offerEnded && reply.undo)
        guarded("What an ended offer undoes", reply.undo);
    if (!isGood)
        return;
    for (const auto& then : reply.then)
        guarded("What an answer brings", [&] { then(answer); });
    if (reply.unseen && !reply.waiting.lasts())
        guarded("What nobody waits for", [&] { reply.unseen(answer); });
    reply.answer = std::move(answer);
}

void DBSendManager::CountAnswer()
{
    server_call_count = std::max(server_call_count - 1, 0); // a restart may have counted anew
    if (server_call_count == 0)
        StateManager::Instance()->HideNetLoading();
}

bool DBSendManager::DB_CallBackParser(const Answer& answer)
{
    constexpr int64_t sessionKeyRefused = 6;

    const std::string mode = answer["mode"].AsText();
    const int ping = Number(answer["pong"][0]);
    if (answer["retcd"].AsInt() == sessionKeyRefused)
        return SessionKeyRefused(ping), false;
    const ServerMode* known = answer["pong"].empty() ? nullptr : ServerModes::find<&ServerMode::name>(mode);
    if (!known)
        return UnknownMode(mode, ping), false;
    bool isGood = false;
    guarded("The answer to \"" + mode + '"', [&] { isGood = Judge(*known, answer); });
    NetworkCrashLogManager::Instance()->RemoveMsg(ping);
    return isGood;
}

bool DBSendManager::Judge(const ServerMode& mode, const Answer& answer)
{
    const int64_t code = answer["retcd"].AsInt();
    const ServerModeRules& rules = mode.rules;
    if (code == offerEnded && rules.textIfEnded > 0)
        return OfferEnded(rules.textIfEnded), false;
    if (!rules.judgesItself && code != 0)
        return ReturnCodeFailed(answer), false;
    if (!rules.accepted.empty() && std::ranges::find(rules.accepted, code) == rules.accepted.end())
        return code == offerEnded ? OfferEnded() : CodeRefused(), false;
    if (mode.answered)
        mode.answered(answer);
    return true;
}

void DBSendManager::ClearCallCount()
{
    server_call_count = exp_call_count = post_reward_call_count = 0;
}

void DBSendManager::ClearSendMsgList()
{
    stopSequences();
    underWay.clear();
}

namespace
{

int64_t IdOf(FirstId whose)
{
    return whose == HostId && IsFriendTown() ? StateManager::Instance()->visitfriendData.friendUserId
                                             : UserDataManager::Instance()->UserGuid();
}

const ServerMode& ModeOf(std::string_view name)
{
    if (const ServerMode* mode = ServerModes::find<&ServerMode::name>(name))
        return *mode;
    throw std::logic_error("no feature lists the server mode \"" + std::string(name) + '"');
}

int AddTarget(const ServerMode& mode)
{
    const int id = GuidManager::Instance()->GetNetLocalGuid();
    DBCallBackManager::Instance()->Add_RPC_DATA({.rt_check_id = id, .rt_FuncName = mode.rules.target.method});
    return id;
}

int TargetIn(const OrderedJson& ping, const ServerMode& mode)
{
    const size_t place = mode.rules.target.place;
    return place > 0 ? readNumber<int>(ping.at(place).get<std::string>()) : 0;
}

PendingAnswer AskBy(decltype(&DBSendManager::DB_Call) way, std::string_view name, const PostDataMaker& data,
                    const SendOptions& options)
{
    const ServerMode& mode = ModeOf(name);
    if (mode.rules.isOurs && !DBSendManager::Instance()->isServerOurs)
        return PendingAnswer::Here();
    OrderedJson post = NewPost(mode, data, options);
    const int target = TargetIn(post["ping"], mode);
    return (*DBSendManager::Instance().*way)(mode.script, std::move(post), GuidManager::Instance()->GetCurPingGuid(),
                                             options.netLock)
        .For(target);
}

} // namespace

OrderedJson NewPost(const ServerMode& mode, const PostDataMaker& data, const SendOptions& options)
{
    OrderedJson post{{"mode", mode.name}, {"data", data.GetPostData()}};
    if (mode.rules.beginsWith != NoId && !mode.rules.beforeSession)
        post["data"].insert(post["data"].begin(), *PostValue(IdOf(mode.rules.beginsWith)).json);
    OrderedJson& ping = post["ping"] = OrderedJson::array();
    ping.push_back(std::to_string(GuidManager::Instance()->GetPingLocalGuid()));
    for (const PostValue& value : options.ping)
        ping.push_back(*value.json);
    if (const size_t place = mode.rules.target.place)
        ping.insert(ping.begin() + place, std::to_string(options.isAwaited ? AddTarget(mode) : 0));
    if (!mode.rules.beforeSession)
        post["skey"] = UserDataManager::Instance()->Session_Key();
    return post;
}

PendingAnswer Send(std::string_view mode, const PostDataMaker& data, const SendOptions& options)
{
    return AskBy(&DBSendManager::DB_Call, mode, data, options);
}

PendingAnswer SendInTurn(std::string_view mode, const PostDataMaker& data, const SendOptions& options)
{
    return AskBy(&DBSendManager::Delay_DB_Call, mode, data, options);
}

void SendWithoutAnswer(std::string_view name, const PostDataMaker& data)
{
    const ServerMode& mode = ModeOf(name);
    DBSendManager::Instance()->DB_Call_NoRes(mode.script, NewPost(mode, data));
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::DBSendManager>();
