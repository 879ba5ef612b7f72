// A small scene of a story: a model that appears out of the light while people talk.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace engine
{
class AlphaTween;
}

namespace quillhaven
{

class UIPanelViewConvScript : public Component
{
public:
    void StartUIPanelViewConvScript(const std::string& modelName, double modelTime); // 0: it stays until it is closed

    static void describe(Class<UIPanelViewConvScript>);

private:
    Sequence ModelAni(double modelTime);

    Ref<Object> modelPosition, effGroup;
    Ref<AlphaTween> whithBg; // the light
};

} // namespace quillhaven
