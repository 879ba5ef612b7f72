// The road to the game server: sends requests, waits for their answers and hands each to the method of its mode. What a
// feature asks and what it does with the answer stands in its own folder, see server_modes.h. When the road breaks, a
// popup tells the player and restarts or closes the game.
#pragma once

#include <map>

#include "core/singletons.h"
#include "core/work_state.h"
#include "engine/answer.h"
#include "engine/http.h"
#include "net/pending_answer.h"
#include "net/post_data_maker.h"
#include "net/send_batches.h"
#include "net/server_scripts.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

struct ServerMode;

inline constexpr int64_t offerEnded = 410; // a return code: what was offered is over, and nothing has changed

class DBSendManager : public NamedManager<DBSendManager>, public SendBatches
{
public:
    static constexpr const char* objectName = "_DBSendManager";
    void FirstUse();

    // Requests that can bring experience and mail rewards: the level-up waits until none of them is under way.
    int exp_call_count = 0, post_reward_call_count = 0;
    int server_call_count = 0;   // awaited answers
    bool isNetworkError = false; // the road is broken: nothing is sent until the game restarts
    bool isFBSate = false;       // this session is over: the server's refusals mean nothing any more
    bool isServerOurs = false;   // as it says at the sign-in: it knows modes that no other does

    std::vector<s_SaveActivity> _saveactivity_buff; // see town/units/save_activity_requests.h

    double mTimeout = 20; // seconds
    std::string pd;       // the passphrase of requests

    // Answered, with the network indicator when `netLock` is set. Nothing is sent while the game closes or the road is
    // broken.
    PendingAnswer DB_Call(e_ServerPHPType, OrderedJson post, int ping_id, bool netLock);
    PendingAnswer Delay_DB_Call(e_ServerPHPType, OrderedJson post, int ping_id, bool netLock); // in turn
    void DB_Call_NoRes(e_ServerPHPType, OrderedJson post); // the answer is never read

    std::string EncrypByte(std::string_view text) const;
    static std::string ServerUrl(e_ServerPHPType);

    bool DB_CallBackParser(const Answer&); // false: it has ended the session, or the offer that it was about
    void ReturnCodeFailed(const Answer&);  // the player hears of it, and the session ends
    void ReturnCodeErrorPopup(int64_t code);
    void PopupError(const std::string& text); // and back to the title
    void OfferEnded(int text = 1981);         // the game says so and goes on

    // The ways back. All forget what the run has gathered; the first leads to the title through the loading scene.
    void MoveStartScene();
    void MoveInitStartScene();
    void MoveInitIntroScene();
    void CloseApp();

    void ClearCallCount();
    void ClearSendMsgList(); // answers that are still to come are never read
    void PreStopCoroutine();

private:
    void MoveInitScene(GAME_SCENE_NUMBER);
    void OpenRoad(); // requests may leave again

    bool mayCall() const;
    Http::Request Post(e_ServerPHPType, OrderedJson post) const;
    PendingAnswer Ask(e_ServerPHPType, OrderedJson post, int ping_id, bool netLock, bool inTurn);
    Sequence Call(e_ServerPHPType, OrderedJson post, int ping_id, bool netLock, bool inTurn, PendingAnswer::Place);
    Sequence WaitForRequest(Http::Request, PendingAnswer::Place);
    void EndRequest(WebRequest&, PendingAnswer::Arrival&);
    void CountAnswer();
    std::map<int, bool> underWay; // requests that aren't answered yet, oldest first, and whether they leave in turn
    int latestRequest = 0;
    bool Judge(const ServerMode&, const Answer&);

    void NetworkFailed(bool timeOut, const std::string& error);
    void SessionKeyRefused(int ping);
    void CodeRefused();
    void UnknownMode(const std::string& mode, int ping);
};

struct SendOptions
{
    // Comes back with the answer, after the request's own number.
    std::vector<PostValue> ping = {};
    bool netLock = true;
    bool isAwaited = true; // else the mode's return target is nobody
};

// The request itself, in the order in which the server reads it.
OrderedJson NewPost(const ServerMode&, const PostDataMaker&, const SendOptions& = {});

// Each by the name of its mode, which a feature lists, see server_modes.h. The player's id goes along by itself.
PendingAnswer Send(std::string_view mode, const PostDataMaker& = {}, const SendOptions& = {});
void SendWithoutAnswer(std::string_view mode, const PostDataMaker& = {});
// For what the game shows before it is answered: goods gathered, a house placed. It leaves once all before it is
// answered, and whatever is asked after it waits for its answer. So nothing is spent before the server knows of it.
PendingAnswer SendInTurn(std::string_view mode, const PostDataMaker& = {}, const SendOptions& = {});

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::DBSendManager>();
