// Tells more of the quest that matters now.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"

namespace quillhaven
{

class QuestBalloon : public Component
{
public:
    Ref<Object> heroModelFrame; // who asks for it

    void QuestBalloonExit(Ref<Object> /*toucher*/) { object().setActive(false); }
};

} // namespace quillhaven
