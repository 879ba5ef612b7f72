#include "data/table_loading.h"

#include "net/db_send_manager.h"
#include "net/network_crash_log_manager.h"
#include "ui/localization_manager.h"
#include "ui/popups/error_popup.h"

namespace quillhaven
{

void ClearTables()
{
    for (AnyTable* table : allTables())
        table->clear();
}

// In words of its own: the broken table may be that of the texts.
void ShowTableError(const std::string& asset)
{
    NetworkCrashLogManager::Instance()->SendCrash(NetworkCrashLogManager::CallbackParseErr, "table : " + asset);
    ShowErrorPopup(ByLanguage("확인", "OK"),
                   ByLanguage("게임 정보 받기에 실패했습니다.\n재시작합니다.",
                              "The game's data could not be loaded.\nThe game will restart."),
                   [] { DBSendManager::Instance()->MoveInitStartScene(); });
}

} // namespace quillhaven
