// Points that the player earns with a partner: for the dragon's deliveries, for some of the day's videos, and for
// coming each day. What is sent there is sealed: questions for an account with a key of the settings, points with one
// that each answer replaces.
#pragma once

#include <deque>

#include "core/singletons.h"
#include "engine/answer.h"
#include "engine/http.h"
#include "engine/json_types.h"
#include "net/settings.h"

namespace quillhaven
{

struct AES
{
    static std::string AESEncrypt256(std::string_view text, std::string_view key); // of 32 letters
    static std::string AESDecrypt256(std::string_view text, std::string_view key); // "": it was another one
};

class RewardBridgeAES : public HVSingleton<RewardBridgeAES>
{
public:
    enum PointKind
    {
        DragonDelivery = 1,
        Video,
        Daily,
    };
    enum Connection
    {
        Idle,
        Connecting = 1,
        NoAccount = 10,
        Refused = 11,
        CreatingAccount = 20,
        Connected = 100,
    };

    // What the game's server tells of it.
    struct RewardData
    {
        int state = 1, dragon = 1, video = 2, mostVideos = 0, videosToday = 0;
        std::string store, app;
    };

    int active_RB_state = 1;   // 0: the partner is there
    int over_reward_state = 0; // above 0 there are no more points
    Connection conncet_state = Idle;

    PointService partner; // as the settings name it

    void InitRB();
    void SetRewardData(const RewardData&);
    void RBStart();

    void GetRewardBridgePoint(int kind);
    void DailyReward();
    bool CanWatchingAD() const { return _day_rb_ad_cnt < _day_rb_max_cnt; }

    void RBMakeAccout(); // on the partner's page
    void excuteApp();    // the partner's, or the page where it is to be had
    int64_t GetRB_SN() const { return _dAccountSN; }

    std::string GetDragonText() const;
    std::string GetADBtnText() const;
    std::string GetDragonTextTitle() const;

    void on_create() override;

private:
    struct Points
    {
        int kind = 0, count = 0;
    };

    Sequence IRBStart();
    Sequence GetMemberSNumber();
    void firstLogin();
    void Enqueue(const Points&);
    Sequence SendPoints();
    Sequence GetRBRequest(Points);
    void Credit(const Points&, const Answer& granted);
    void TakeVideoBack(const Points&);
    void ShowVideoCount();

    OrderedJson Player() const; // as the partner knows them
    Http::Request Ask(const std::string& path, int64_t id, const OrderedJson& question, const std::string& key) const;

    std::string _gameAccountTypeID;
    int64_t _dAccountSN = 0;
    std::string _authKey; // of the next points
    std::string _app_link, _app_package_name;
    int _day_rb_point = 0, _user_rb_point = 0;
    int _day_rb_ad_cnt = 0, _day_rb_max_cnt = 0;
    int _dragon_reward = 1, _ad_reward = 2, _daily_reward = 2;

    std::deque<Points> waiting; // one goes after the other: each needs the key of the last answer
    Running Co_RewardBridgeProc, sending;
};

} // namespace quillhaven
