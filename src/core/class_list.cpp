/*
 * Lists the classOf functions of five core classes without calling them, so building the list
 * describes no class by itself.
 */
#include "core/class_list.h"

#include "core/fade_screen.h"
#include "core/game_engine_manager.h"
#include "core/in_game_notice.h"
#include "core/main_logo.h"
#include "core/resolution_manager.h"

namespace quillhaven
{

ClassList coreClasses()
{
    return {
        classOf<CLoading>, classOf<CMainLogo>, classOf<GameEngineManager>, classOf<InGameNotice>, classOf<NotchOption>,
    };
}

} // namespace quillhaven
