#include "social/mail/mail_records.h"

#include "core/game_time_manager.h"
#include "engine/text.h"

namespace quillhaven
{

std::string s_PostDataInfo::Title() const
{
    return postKind == ePostKind::FRIEND_HELP_REWARD ? formatText(postTitle, postNickName) : postTitle;
}

bool s_PostDataInfo::HasEnded() const
{
    return !IsPermanent(postKind) && HasCome(postEndTimeData);
}

} // namespace quillhaven
