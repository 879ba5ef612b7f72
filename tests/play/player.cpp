#include "tests/play/player.h"

#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/drawable.h"
#include "engine/text.h"
#include "engine/ui/above.h"
#include "engine/ui/label.h"
#include "net/db_send_manager.h"
#include "server/faults.h"
#include "ui/ui_manager.h"

using namespace engine;
using quillhaven::DBSendManager, quillhaven::Faults;

namespace
{

constexpr double frameSeconds = 1. / 60;

std::string textOf(const Label& label)
{
    std::string text = label.text;
    for (size_t open = 0; label.marks && (open = text.find('[', open)) != text.npos;)
    {
        const size_t close = std::min(text.find(']', open), text.size());
        const std::string mark = text.substr(open + 1, close - open - 1);
        if (mark == "-" || parseColor(mark))
            text.erase(open, close + 1 - open);
        else
            ++open;
    }
    return text;
}

bool isShown(const Object& object)
{
    const vec2 pixel = pixelOf(object);
    return Rect{{0, 0}, screenSize()}.contains(pixel) && shownAlpha(object) > 0 && !isCutOff(object, pixel);
}

std::vector<Ref<Label>> shownLabels()
{
    std::vector<Ref<Label>> shown;
    for (const auto& root : world().roots())
        for (const auto& label : root->getBelow<Label>())
            if (label->counts() && !label->text.empty() && isShown(label->object()))
                shown.push_back(label);
    return shown;
}

Ref<Object> findPath(const std::string& path)
{
    const size_t slash = path.find('/');
    const auto first = world().find(path.substr(0, slash));
    return first && slash != path.npos ? first->child(path.substr(slash + 1)) : first;
}

bool isWithin(const Object& object, const Object& outer)
{
    const auto parent = object.parent();
    return &object == &outer || (parent && isWithin(*parent, outer));
}

// Whether a touch there reaches the area that the object belongs to; what has none, as in the town, is always reached.
bool isReached(const Object& object)
{
    const auto area = object.getAbove<TouchArea>();
    const auto touched = touchEvents().topmostAt(pixelOf(object));
    return !area || (touched && isWithin(*touched, area->object()));
}

bool isScreenMoving()
{
    const auto screens = world().first<quillhaven::UiManager>();
    return screens && screens->UITouchLockState();
}

// Touches are held off meanwhile.
bool isServerAsked()
{
    const auto cover = world().find("UIPannelNetInfo");
    return cover && cover->active();
}

} // namespace

vec2 pixelOf(const Object& object)
{
    const auto camera = cameraOfLayer(object.layer);
    const auto area = object.get<TouchArea>();
    const auto widget = object.get<Widget>();
    const vec2 middle = area ? area->localRect().centre() : widget ? widget->localRect().centre() : vec2(0);
    return camera ? camera->worldToScreen(object.toWorld({middle, 0})) : vec2(-1);
}

bool Player::isServerSilent()
{
    givenUp = std::min(givenUp, Faults::silences());
    return Faults::silences() > givenUp;
}

void Player::frame()
{
    if (!game.http.busy())
        givenUp = Faults::silences();
    // Answers and calculations take real time: the game's clock waits for them, but not for a server that is silent.
    // What else the game has asked before or meanwhile may still be answered, though never after a while.
    const auto road = isServerSilent() ? world().first<DBSendManager>() : Ref<DBSendManager>();
    if (const int asked = road ? road->server_call_count : 0; std::exchange(lastAsked, asked) != asked)
        patience = 60;
    while (game.jobs.busy() || (game.http.busy() && (!isServerSilent() || patience-- > 0)))
    {
        if (game.http.busy())
            game.http.wait();
        else
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        game.http.poll();
    }
    game.frame(frameSeconds);
}

void Player::wait(double seconds)
{
    for (const double end = Time::clock + seconds; Time::clock < end;)
        frame();
}

void Player::waitUntil(const std::function<bool()>& condition, double most, const std::string& awaited)
{
    for (const double end = Time::clock + most; !condition(); frame())
        if (Time::clock >= end)
            fail("waited " + toText(most) + " s in vain for " + awaited);
}

void Player::waitToSee(const std::string& text, double most)
{
    waitUntil([&] { return sees(text); }, most, '"' + text + '"');
}

void Player::tap(const Object& object)
{
    hold([&] { return pixelOf(object); }, 0);
}

void Player::hold(const std::string& target, double seconds)
{
    hold([&] { return placeOf(target); }, seconds);
}

void Player::hold(const std::function<vec2()>& place, double seconds)
{
    while (touchEvents().isHasty(place()) || isScreenMoving()) // nobody taps what he has not seen yet
        frame();
    for (int frames = 0; frames < 10 && isServerAsked(); ++frames) // nor so soon
        frame();
    const vec2 at = place();
    press(at, seconds);
    static const char* const again = std::getenv("TAP_AGAIN_AFTER");
    if (again && seconds == 0)
    {
        wait(std::atof(again));
        press(at, 0);
    }
}

void Player::press(vec2 at, double seconds)
{
    game.input.press(leftButton, at);
    frame();
    wait(seconds);
    game.input.release(leftButton, at);
    frame();
}

void Player::drag(const std::string& from, const std::string& to)
{
    drag(placeOf(from), placeOf(to));
}

void Player::drag(const std::string& from, vec2 way)
{
    const vec2 start = placeOf(from);
    drag(start, start + way);
}

void Player::drag(vec2 from, vec2 to)
{
    constexpr int steps = 12;
    game.input.press(leftButton, from);
    frame();
    for (int step = 1; step <= steps; ++step)
    {
        game.input.move(leftButton, glm::mix(from, to, float(step) / steps));
        frame();
    }
    game.input.release(leftButton, to);
    frame();
}

void Player::type(const std::string& text)
{
    game.input.type(text);
    frame();
}

void Player::pressBack()
{
    for (int waited = 0; waited < 10 && isServerAsked(); ++waited)
        frame();
    game.input.pressBack();
    frame();
}

void Player::resize(int width, int height)
{
    game.display = Display(width, height);
    frame();
}

std::vector<std::string> Player::texts() const
{
    std::vector<std::string> texts;
    for (const auto& label : shownLabels())
        texts.push_back(textOf(*label));
    return texts;
}

bool Player::sees(const std::string& text) const
{
    const auto shown = texts();
    return std::any_of(shown.begin(), shown.end(), [&](const auto& one) { return one.find(text) != one.npos; });
}

vec2 Player::placeOf(const std::string& target) const
{
    arrangeWorld(); // a test may have opened something since the last frame
    std::vector<Ref<Object>> candidates;
    for (const auto& label : shownLabels())
        if (textOf(*label) == target)
            candidates.push_back(label->object());
    if (const auto named = findPath(target); named && named->active() && isShown(*named))
        candidates.push_back(named);
    for (const auto& candidate : candidates)
        if (isReached(*candidate))
            return pixelOf(*candidate);
    if (candidates.empty())
        fail("there is no \"" + target + "\" to touch");
    const auto above = touchEvents().topmostAt(pixelOf(*candidates.front()));
    fail("a touch does not reach \"" + target + "\" below \"" + (above ? above->name : "") + "\"");
}

void Player::fail(const std::string& what) const
{
    std::string message = what + "; on the screen stood:";
    for (const std::string& text : texts())
        message += "\n  " + text;
    throw std::runtime_error(message);
}
