// Loads all tables anew, one after the other, and tells how long that took. What the game had noted in them about the
// player, as the houses that may be built, is gone then: who closes the window begins anew.
#pragma once

#include "devtools/consoles/console.h"
#include "engine/classes.h"
#include "engine/ui/label.h"

namespace quillhaven
{

class InputJsonCheat : public Console
{
public:
    void ShowInputUI() override;
    void InputDialOK(); // nothing while a table is being loaded
    void CloseBtnClick();

    void on_destroy() override;

    static void describe(Class<InputJsonCheat>);

private:
    Object& Window() const override { return *JsonCheatUI; }
    void CheckLoadTime();

    Ref<Object> JsonCheatUI;
    Ref<Label> labelDialNumber, timeLabel; // the table, and the seconds so far
    size_t jsonIndexNum = 0;               // tables that were loaded
    bool hasNewTables = false;
    double LoadStartTime = 0, totalSec = 0;
};

} // namespace quillhaven
