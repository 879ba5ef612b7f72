#include "core/game_engine_manager.h"

namespace quillhaven
{

const LayoutClasses gameEngineManagerClass{classOf<GameEngineManager>};

void GameEngineManager::describe(Class<GameEngineManager> c)
{
    c.field("usePerspactiveCam", &GameEngineManager::usePerspactiveCam);
    c.field("active2DPicking", &GameEngineManager::active2DPicking);
    c.field("activeEngineEditor", &GameEngineManager::activeEngineEditor);
    c.field("activeMapVerion", &GameEngineManager::activeMapVerion);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GameEngineManager>();
