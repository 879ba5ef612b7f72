/*
 * Runs two coroutines for the creature of an order board: Do_AI leads it through its trips, Rest
 * replays the idle animation between them. Both go by the board's pro_state. Once that calls for a
 * trip, Travel sets it to MOVE_STATE_GO, Vanish to MOVE_STATE_WAIT and back while the figure is
 * hidden, Travel to MOVE_STATE_BACK for the flight home, and Arrive to PRODUCT_STATE_NONE. The
 * points of a trip are offsets from the board's own place.
 */
#include "town/fighters/unit_object_ai.h"

#include "engine/camera.h"
#include "engine/field/hit_box.h"
#include "engine/world.h"
#include "shops/orders/delivery_marks.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// Where a creature goes, as seen from its board.
struct Trip
{
    std::vector<vec3> way;
    size_t vanishes = 0; // on its way to this point
    double away = 0;     // seconds
    float speed = 0, agility = 0;
    vec3 looks{0}; // at home
};

const Trip& TripOf(FIELD_UNIT_TYPE type)
{
    static const std::map<FIELD_UNIT_TYPE, Trip> trips{
        {FIELD_BOARD,
         {.way = {{18, 5, 0}, {18, 5, -20}, {-6, 21, -20}, {-6, 21, -23}, {-2, 21, -21}},
          .vanishes = 4,
          .away = 2,
          .speed = 8.6f,
          .agility = 2}},
        {FIELD_ELEPHANT_BOARD_1,
         {.way = {{1, 0, 2}, {6, 0, 2}, {6, 0, 11}, {7, 0, 11}, {6, 0, 2}, {1, 0, 2}},
          .vanishes = 3,
          .away = 3,
          .speed = 3,
          .agility = 4,
          .looks = {4, 0, -2}}},
        {FIELD_ELEPHANT_BOARD_2,
         {.way = {{1, 0, 1}, {4, 0, 1}, {4, 0, 11}, {5, 0, 11}, {4, 0, 1}, {1, 0, 1}},
          .vanishes = 3,
          .away = 3,
          .speed = 3,
          .agility = 4,
          .looks = {-2, 0, -3}}},
        {FIELD_ELEPHANT_BOARD_3,
         {.way = {{2, 0, -2}, {6, 0, 1}, {9, 0, 3}, {9, 0, 14}, {10, 0, 14}, {9, 0, 3}, {6, 0, 1}, {2, 0, -2}},
          .vanishes = 4,
          .away = 3,
          .speed = 3,
          .agility = 4,
          .looks = {6, 0, 1}}},
    };
    return trips.at(type);
}

bool IsCalled(const FieldUnit& board)
{
    // Goes by the order of the enumerators: whatever lies from MOVE_STATE_START to
    // MOVE_STATE_CREATE_BOARD sends the creature off.
    return board.pro_state >= MOVE_STATE_START && board.pro_state <= MOVE_STATE_CREATE_BOARD;
}

} // namespace

FieldUnitPtr UnitObject_AI::Board() const
{
    return object().get<FieldUnitObject>()->fieldUnit;
}

vec3 UnitObject_AI::Home() const
{
    return {Board()->pos_x, 0, -Board()->pos_z};
}

void UnitObject_AI::on_shown()
{
    restart(life, Do_AI());
    restart(rest, Rest());
}

// A trip that was interrupted goes on where it was.
Sequence UnitObject_AI::Do_AI()
{
    const auto isCalled = [this] { return IsCalled(*Board()); };
    for (;;)
    {
        co_await until(isCalled);
        co_await Travel();
        Arrive();
    }
}

Sequence UnitObject_AI::Travel()
{
    constexpr vec3 gateOfTheTown{10, 0, -32};
    const FieldUnitPtr board = Board();
    const Trip& trip = TripOf(board->unit_type);
    const auto model = PartOf<unit_model_script>(board);
    model->object().setActive(true);
    // move_point is a member and outlasts a restart of Do_AI; only a fresh start takes the
    // creature back to the first point.
    if (board->pro_state == MOVE_STATE_START)
        move_point = 0;
    if (board->pro_state == MOVE_STATE_CREATE_BOARD) // it comes to live here
    {
        object().child(size_t(0))->setActive(true);
        object().setWorldPosition(gateOfTheTown);
        // Past the last point, so the loop below is skipped and it flies from the gate directly
        // home.
        move_point = trip.way.size();
    }

    const auto isSeen = [board] { return board->pro_state != MOVE_STATE_WAIT; };
    const vec3 home = Home();
    for (board->pro_state = MOVE_STATE_GO; move_point < trip.way.size(); ++move_point)
    {
        const vec3 place = home + trip.way[move_point];
        // Vanish runs alongside the flight. For FIELD_ELEPHANT_BOARD_1 this leg is 1 long, a third
        // of a second at speed 3, so the creature waits out the rest of its 3 seconds unseen at
        // the point.
        if (move_point == trip.vanishes)
            start(Vanish());
        co_await FlyTo(place);
        // Without this wait it would set off while hidden, and Vanish could overwrite
        // MOVE_STATE_BACK with MOVE_STATE_GO.
        co_await until(isSeen);
    }
    board->pro_state = MOVE_STATE_BACK;
    co_await FlyTo(home);
}

Sequence UnitObject_AI::Vanish()
{
    const FieldUnitPtr board = Board();
    const auto model = PartOf<unit_model_script>(board);
    board->pro_state = MOVE_STATE_WAIT;
    model->object().setActive(false);
    co_await seconds(TripOf(board->unit_type).away);
    model->object().setActive(true);
    model->PlayWalk();
    board->pro_state = MOVE_STATE_GO;
}

// In a wide curve, and the last steps straight.
Sequence UnitObject_AI::FlyTo(vec3 place)
{
    constexpr float near = 3;
    const Trip& trip = TripOf(Board()->unit_type);
    while (object().worldPosition() != place)
    {
        const vec3 here = object().worldPosition(), way = place - here;
        const float left = glm::length(way), step = trip.speed * float(Time::frame);
        // Far off, the heading turns by only a share each frame: agility 4 and a frame of 0.02
        // seconds give 0.08. Within 3 it points right at the place, or the creature could go on
        // circling it.
        const float turn = left > near ? std::min(1.f, trip.agility * float(Time::frame)) : 1;
        heading = glm::normalize(heading == vec3(0) ? way : glm::mix(heading, way / left, turn));
        // Landing exactly on the place is what ends the loop, which compares for equality.
        object().setWorldPosition(step < left ? here + heading * step : place);
        Look(heading);
        co_await nextFrame();
    }
}

// To the left or to the right, as pictures do.
void UnitObject_AI::Look(vec3 ahead)
{
    const auto camera = cameraOfLayer(object().layer);
    // Measured along the camera's x axis. Above 0 the creature heads right on the screen and its
    // picture is mirrored; at 0, or without a camera, it keeps its side.
    const float right = camera ? glm::dot(ahead, vec3(camera->object().worldMatrix()[0])) : 0;
    if (const auto model = PartOf<unit_model_script>(Board()); model && right != 0)
        model->object().setScale({right > 0 ? -1 : 1, 1, 1});
}

void UnitObject_AI::Arrive()
{
    const FieldUnitPtr board = Board();
    const auto model = PartOf<unit_model_script>(board);
    // FlyTo takes 0 for no heading yet, so the next trip starts without a curve.
    heading = vec3(0);
    Look(TripOf(board->unit_type).looks);
    board->pro_state = PRODUCT_STATE_NONE;
    model->PlayIdle();
    if (board->unit_type == FIELD_BOARD)
    {
        UiManager::Instance()->GetUiMainScript()->noticeIcon->setActive(true);
        NoticeItemCheck();
    }
    else if (const auto box = model->object().child(size_t(0))->get<HitBox>())
        box->setEnabled(true); // its orders can be seen again
}

Sequence UnitObject_AI::Rest()
{
    constexpr double oneWay = 5; // of being idle
    for (;;)
    {
        co_await seconds(oneWay);
        // During a trip the walk must not give way to the idle animation.
        if (Board()->pro_state == PRODUCT_STATE_NONE)
            PartOf<unit_model_script>(Board())->PlayIdle();
    }
}

} // namespace quillhaven
