// What waits on the map tells the player of itself, and characters of older scenes move.
#include <fstream>

#include "engine/animation/animator.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "tests/play/in_town.h"
#include "town/fighters/field_ani_controller_back.h"
#include "town/fighters/field_event_manager.h"
#include "town/scenes/input_tables.h"

namespace
{

using namespace quillhaven;

// The town is running, since the texts are read from the screen and the older controller moves
// with its frames.
class FieldEvents : public InTown
{
protected:
    const Ref<FieldEventManager> events = FieldEventManager::Instance();
};

TEST_F(FieldEvents, TellWhatTheyOffer)
{
    // Belongs to no list: event_index is enough to find its texts in _eventBalloon_DB.
    FieldEvent event;
    event.event_index = 7;
    // Both kinds show title and button, but the subject is shown for a monster and left out for a
    // dungeon.
    for (const auto& [type, seen] : {std::pair(EventBalloon_DB::Monster, true), {EventBalloon_DB::Dungeon, false}})
    {
        events->_eventBalloon_DB[7] = {
            .type = type, .title = "An old den", .subject = "Something snores.", .button = "Go in", .image = "wolf"};
        event.Popup_EventUnlockUI();
        player->wait(0.5);
        EXPECT_TRUE(player->sees("An old den"));
        EXPECT_EQ(player->sees("Something snores."), seen);
        tap("Go in");
        EXPECT_FALSE(player->sees("An old den"));
    }
    events->_eventBalloon_DB[7].notice = "It is quiet now.";
    event.Popup_EventDoneUI();
    player->wait(0.5);
    EXPECT_TRUE(player->sees("It is quiet now."));
}

TEST_F(FieldEvents, AreWrittenAsTheMapsFile)
{
    const auto here = std::filesystem::current_path();
    // The map is written to the working directory, so the test moves to a temporary one. It goes
    // back before the first ASSERT, which would leave the test early and strand later ones there.
    std::filesystem::current_path(std::filesystem::temp_directory_path());
    events->AddEventFromScene(5, {-3.7f, 0, -12.2f}, 270);
    events->AddEventFromMap(6, 1, 2);
    events->SaveFileEventMap();
    std::ifstream file("event_map.json");
    const Json map = Json::parse(file);
    std::filesystem::remove("event_map.json");
    std::filesystem::current_path(here);
    ASSERT_EQ(map.at("eventmap").size(), 2u);
    const Json& first = map["eventmap"][0];
    // Signs are dropped, fractions are cut off and the angle is counted in quarter turns: -3.7
    // becomes 3, -12.2 becomes 12, and 270 / 90 = 3.
    EXPECT_EQ(std::tuple(first["pos_x"], first["pos_z"], first["angle"]), std::tuple(3, 12, 3));
    EXPECT_EQ(map["eventmap"][1]["event_index"], 6);
}

TEST_F(FieldEvents, OlderScenesMoveTheirCharacters)
{
    const auto figure = instantiate("FieldObject/Character/Character/gardener/gardener", nullptr);
    auto& controller = figure->add<FieldAniController_Back>();
    figure->setPosition({8, 0, -40});
    controller.FieldAniStart(1, "_None_Hello", 90, true, 1);
    // Just the last part of "_None_Hello" names the clip.
    EXPECT_EQ(figure->get<Animator>()->current(), "Hello");
    EXPECT_EQ(figure->angles().y, 90);
    // The first two values are the goal's column and row as text, so "9" and "41" mean (9, 0,
    // -41).
    controller.FieldAniMoveStart(
        {.actionRotation = 45, .actionValue1 = "9", .actionValue2 = "41", .actionValue3 = "0", .actionValue4 = "0"},
        true);
    EXPECT_EQ(figure->get<Animator>()->current(), "Walk");
    player->wait(2);
    EXPECT_LT(glm::distance(figure->position(), vec3(9, 0, -41)), 0.1f);
    // The walk itself heads for 135 degrees, so 45 shows that it turned to actionRotation on
    // arrival.
    EXPECT_EQ(figure->angles().y, 45);
}

} // namespace
