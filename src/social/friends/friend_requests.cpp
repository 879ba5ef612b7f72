#include "social/friends/friend_requests.h"

#include "net/db_send_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

void DBSend_GetFriendCareCnt(e_ServerPHPType script, int64_t user, int careCount, int adCount)
{
    PostDataMaker data{UserDataManager::Instance()->UserGuid(), user, careCount};
    if (adCount == 1)
        data.Add(adCount);
    Send(script, "carecnt", data);
}

} // namespace quillhaven
