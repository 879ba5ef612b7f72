// Who waits for which answer. A request names them by a number, and its answer brings the number back.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

struct s_RPC_DATA
{
    int rt_check_id = 0;          // 0: nobody
    Ref<Object> rt_Object;        // from the moment when they wait
    std::string_view rt_FuncName; // their method that shows the answer, where it has a name
};

class DBCallBackManager : public NamedManager<DBCallBackManager>
{
public:
    static constexpr const char* objectName = "_DBCallBackManager";

    std::vector<s_RPC_DATA> _rpc_data; // oldest first

    void Add_RPC_DATA(const s_RPC_DATA& data) { _rpc_data.push_back(data); }
    s_RPC_DATA Get_RPC_DATA(int net_id); // and forgets it; its number may go out again
    void Init_RPC_DATA() { _rpc_data.clear(); }
};

} // namespace quillhaven
