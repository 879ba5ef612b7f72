/*
 * Hands out the stored data of a request once, by its identifier, and resets the store when a
 * session ends.
 */
#include "net/db_callback_manager.h"

#include <algorithm>

#include "core/session.h"
#include "net/guid_manager.h"

namespace quillhaven
{

const SessionEnds waitsEnd{{[] { DBCallBackManager::Instance()->Init_RPC_DATA(); }}};

s_RPC_DATA DBCallBackManager::Get_RPC_DATA(int net_id)
{
    const auto found = std::ranges::find(_rpc_data, net_id, &s_RPC_DATA::rt_check_id);
    if (found == _rpc_data.end())
        return {};
    // Copied first, because erasing invalidates the iterator. An identifier that is unknown or
    // already fetched returns an empty record above and saves nothing.
    const s_RPC_DATA data = *found;
    _rpc_data.erase(found);
    GuidManager::Instance()->SaveNetLocalGuid(net_id);
    return data;
}

} // namespace quillhaven
