// An effect that flies straight to a place and bursts there:
//
//     const auto meteor = addChild(screen, "Prefabs/Q_UI_Prefabs/UI/HVMeteorEff")->get<HVMeteorEff>();
//     meteor->StartHVMeteorUiMove(icon->worldPosition(), gauge->worldPosition(), 0.5f);
//     meteor->MoveEndCallback = callOf(this, &Board::FillGauge);
//
// It goes when it has burst, or at once with its screen, and then tells nobody.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class HVMeteorEff : public Component
{
public:
    std::function<void()> MoveEndCallback;

    // In seconds; places are the UI's. The other form starts at a place in the town.
    void StartHVMeteorUiMove(vec3 start, vec3 end, float time);
    void StartHVMeteorFieldMove(vec3 startInTown, vec3 end, float time);

    void on_hidden() override { object().destroy(); }

    static void describe(Class<HVMeteorEff>);

private:
    Sequence EffMove(vec3 endPosition, float moveTime);
    Ref<Object> Add(const std::string& effect);

    std::string effStartObj, effMoveObj, effEndObj; // layouts; each may be missing
};

} // namespace quillhaven
