// The root of the town's scene: loads the town, then answers the back key while the player is there.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class CFieldGame : public Component
{
public:
    // Buttons beside what the player edits; after the second one they can go on with something else.
    void Close_EditUI_CANCEL() { CancelEdit(false); }
    void Close_EditUI_KEEP_EDIT() { CancelEdit(true); }

    void on_create() override;
    void on_start() override;
    void on_update() override;

private:
    void CancelEdit(bool keepEdit);
    void PressBack();
    void LoadTown();
};

} // namespace quillhaven
