#include "social/friends/care_requests.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

const ServerModes careModes{{"carecnt", Script::Social}, {"caredone", Script::Social}};

void DBSend_GetFriendCareCnt(int64_t user, int careCount, int adCount)
{
    PostDataMaker data{user, careCount};
    if (adCount == 1)
        data.Add(adCount);
    Send("carecnt", data);
}

void DBSend_NightActionStart(int64_t friendId)
{
    Send("caredone", {friendId});
}

} // namespace quillhaven
