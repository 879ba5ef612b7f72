// The HUD with which the player turns, places or cancels what is held.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class UIFieldEdit : public NamedManager<UIFieldEdit>
{
public:
    static constexpr const char* objectName = "FieldEditUI";
    static constexpr bool livesWithScene = true;

    void EnableOKBtn(bool /*enabled*/) {}
};

} // namespace quillhaven
