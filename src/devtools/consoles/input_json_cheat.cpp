/*
 * Loads the tables one by one on a worker and adds up the seconds. InputDialOK starts a table, and
 * CheckLoadTime, called back through LocalJsonCallManager, books its time and starts the next
 * until the list is through. Both lean on the shared jsonLoadState, which marks a load under way.
 */
#include "devtools/consoles/input_json_cheat.h"

#include <chrono>

#include "data/local_json_call_manager.h"
#include "data/table.h"
#include "devtools/developer_page.h"
#include "engine/text.h"
#include "net/db_send_manager.h"

namespace quillhaven
{

namespace
{

double SecondsNow() // also within a frame
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

} // namespace

const LayoutClasses inputJsonCheatClass{classOf<InputJsonCheat>};
const DeveloperTools tableConsole{{"Load all tables", [] { OpenConsole<InputJsonCheat>("JsonCheat"); }}};

void InputJsonCheat::describe(Class<InputJsonCheat> c)
{
    using T = InputJsonCheat;
    c.field<&T::JsonCheatUI>();
    c.field<&T::labelDialNumber>("JsonCheatUI/labelDialNumber").field<&T::timeLabel>("JsonCheatUI/timeLabel");
    c.click("JsonCheatUI/okBtn", &T::InputDialOK).click("JsonCheatUI/closeBtn", &T::CloseBtnClick);
}

void InputJsonCheat::ShowInputUI()
{
    UiManager::Instance()->CloseUIExceptMain(); // screens hold rows of the tables
    Console::ShowInputUI();
    jsonIndexNum = 0;
    totalSec = 0;
    LocalJsonCallManager::jsonLoadState = false;
}

void InputJsonCheat::InputDialOK()
{
    // Sets the flag and tests its old value in one step, so a second press during a load changes
    // nothing.
    if (std::exchange(LocalJsonCallManager::jsonLoadState, true))
        return;
    LocalJsonCallManager::ChkLoadTime = [this] { CheckLoadTime(); };
    hasNewTables = true;
    AnyTable* const table = allTables()[jsonIndexNum++];
    labelDialNumber->text = table->asset();
    LoadStartTime = SecondsNow();
    table->loadOnWorker();
}

void InputJsonCheat::CheckLoadTime()
{
    totalSec += SecondsNow() - LoadStartTime;
    timeLabel->text = formatText("{0:F2}", totalSec);
    // The index already points to the next table: of three, it reads 1 after the first and 3 after
    // the last. The call gets past its guard only if jsonLoadState is false again by now.
    if (jsonIndexNum < allTables().size())
        return InputDialOK();
    timeLabel->text += " End";
    jsonIndexNum = 0;
    totalSec = 0;
    LocalJsonCallManager::ChkLoadTime = nullptr;
}

void InputJsonCheat::CloseBtnClick()
{
    HideInputUI();
    // Closing without having loaded leaves the game where it is.
    if (std::exchange(hasNewTables, false))
        DBSendManager::Instance()->MoveInitIntroScene();
}

void InputJsonCheat::on_destroy()
{
    // The callback holds this object's pointer and must not outlive it.
    LocalJsonCallManager::ChkLoadTime = nullptr;
}

} // namespace quillhaven
