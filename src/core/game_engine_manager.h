// What the game knows of the engine that it runs in.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class GameEngineManager : public NamedManager<GameEngineManager>
{
public:
    static constexpr const char* objectName = "GameEngineManager";

    bool activeEngineEditor = false;
};

} // namespace quillhaven
