// How the town is shown and touched. One in a scene may bring values of its own.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class GameEngineManager : public NamedManager<GameEngineManager>
{
public:
    static constexpr const char* objectName = "GameEngineManager";

    bool usePerspactiveCam = true; // zooms by coming closer, else by showing less
    bool active2DPicking = false;
    bool activeEngineEditor = false; // the town is being drawn, not played
    int activeMapVerion = 1;         // whose units stand there: 0 "unit_map", 1 "unit_map_dev", else none

    static void describe(Class<GameEngineManager>);
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::GameEngineManager>();
