#include "guild/toast_guild_notice.h"

#include "engine/classes.h"

namespace quillhaven
{

const LayoutClasses toastGuildNoticeClass{classOf<ToastGuildNotice>};

} // namespace quillhaven
