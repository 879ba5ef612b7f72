/*
 * Registers GameEngineManager as a layout class and names the four fields that a scene may set in
 * place of their defaults.
 */
#include "core/game_engine_manager.h"

namespace quillhaven
{

const LayoutClasses gameEngineManagerClass{classOf<GameEngineManager>};

void GameEngineManager::describe(Class<GameEngineManager> c)
{
    using T = GameEngineManager;
    c.fields<&T::usePerspactiveCam, &T::active2DPicking, &T::activeEngineEditor, &T::activeMapVerion>();
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::GameEngineManager>();
