// The root of the town's scene: loads the town, then answers the back key while the player is there.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class CFieldGame : public Component
{
public:
    // The buttons with which the player edits the town, see FieldInputManager.
    void Close_EditUI_OK();
    void Close_EditUI_CANCEL() { CancelEdit(false); }
    void Close_EditUI_KEEP_EDIT() { CancelEdit(true); }
    void Close_EditUI_INVEN();
    void Change_EditUI_ROTATE();
    void Change_EditUI_ADD();
    void Change_EditUI_UNIT();
    void Change_EditUI_ROAD();
    void Change_EditUI_DELETE();
    void Open_BuildStore_UI();

    void on_create() override;
    void on_start() override;
    void on_update() override;

private:
    void CancelEdit(bool keepEdit);
    void PressBack();
    void LoadTown();
};

} // namespace quillhaven
