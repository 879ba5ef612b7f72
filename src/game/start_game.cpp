#include "game/start_game.h"

#include "core/work_state.h"
#include "engine/layout.h"
#include "engine/log.h"
#include "engine/picture_maker.h"
#include "events/places/event_object_templates.h"
#include "production/queues/workshop_inside.h"
#include "social/market/stall_models.h"
#include "town/people/figures.h"
#include "town/units/unit_templates.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

LayoutPtr makeTemplate(const std::string& path)
{
    for (const auto make : {makeUnitTemplate, makeEventObjectTemplate, makeWorkshopInside, makeStall})
        if (LayoutPtr made = make(path))
            return made;
    return nullptr;
}

} // namespace

RuntimeSettings gameSettings()
{
    return {
        .scenes = {"introScene", "StartScene", "LoadingScene", "fieldScene"}, // as GAME_SCENE_NUMBER counts them
        .title = "Quillhaven",
    };
}

void startGame()
{
    device().productName = "Quillhaven";
    device().appVersion = "1.0.0";
    note("Quillhaven " + device().appVersion + " starts on " + device().system);
    layoutMaker = makeTemplate;
    pictureMaker = drawFigure;
    UiManager::Instance();      // brings the classes that layouts name
    HVSoundManager::Instance(); // before a scene asks for its sounds
    world().loadScene(INTRO_SCENE);
}

} // namespace quillhaven
