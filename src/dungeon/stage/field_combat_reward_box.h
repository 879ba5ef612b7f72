// The chest of a fight in the town.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

struct s_UserDungeonStageData;

class FieldCombatRewardBox : public Component
{
public:
    std::function<void()> OkBtnClickCallback; // its rewards were shown

    void StartRewardBoxAni(int /*board*/, const s_UserDungeonStageData&) {}
    void BoxClick() { object().destroy(); }
};

} // namespace quillhaven
