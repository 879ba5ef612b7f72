// Who asked what: a request can name somebody who is told of the answer, see asker.h.
#pragma once

#include "core/singletons.h"
#include "engine/answer.h"
#include "net/asker.h"
#include "net/post_data_maker.h"

namespace quillhaven
{

struct s_RPC_DATA
{
    int rt_check_id = 0; // 0: nobody
    Ref<Object> rt_Object;
    Asker asker;

    bool Call(const Argument& value = {}) const { return asker.Hear(value); } // false when nobody could be told
};

class DBCallBackManager : public NamedManager<DBCallBackManager>
{
public:
    static constexpr const char* objectName = "_DBCallBackManager";

    std::function<void()> gGuildRewardCheckCallBack, gADRewardCallback, gRouletteReset;

    Running Co_DelayRetry; // until a new account may have got its character
    Running Co_DelayDailyThreeConsecutivePopup, Co_DelayNewbieDailyPopup;

    void Add_RPC_DATA(s_RPC_DATA data) { _rpc_data.push_back(data); }
    s_RPC_DATA Get_RPC_DATA(int net_id);            // and forgets it
    bool IsAwaited(const Ref<Object>& asker) const; // it has named itself and was not told yet
    void Init_RPC_DATA() { _rpc_data.clear(); }

private:
    std::vector<s_RPC_DATA> _rpc_data; // oldest first
};

// One of a request's `ping` values: names who is to be told; "0" for nobody.
PostValue ReturnTarget(const Asker&);
PostValue ReturnTarget(const Ref<Object>&); // the answer's method does the rest

// In the answer's method: who that was. `place` is where its value stood, behind the request's own number.
s_RPC_DATA TakeReturnTarget(const Answer&, size_t place = 1);

// Tells them. They must still be there: else what was paid for would be lost until the game begins anew.
void TellReturnTarget(const Answer&, const Argument& = {}, size_t place = 1);

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::DBCallBackManager>();
