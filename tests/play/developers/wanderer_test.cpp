// A player without a plan, who touches whatever can be touched. Nothing that the game offers is refused, nothing
// throws, each screen can be left, and whenever the player rests, game and server agree.
//
// All of it follows from a seed. A few are played here; tools/wander plays as many as one likes.
#include <random>
#include <thread>

#include "engine/random.h"
#include "engine/ui/above.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/input_field.h"
#include "events/season/season_event_manager.h"
#include "server/chance.h"
#include "server/game_tables.h"
#include "server/guild/hall.h"
#include "server/heroes/heroes.h"
#include "server/town/slots.h"
#include "tests/play/event_days.h"
#include "tests/play/visits.h"
#include "tutorial/tutorial_manager.h"

namespace
{

using namespace quillhaven;

// The parameter of one test: whatever differs between two runs is derived from it. GoogleTest
// calls PrintTo to describe it, so a failure names the seed to repeat.
struct Walk
{
    unsigned seed = 1;
    int level = 1;
    Instant begin;
    double minutes = 3;

    friend void PrintTo(const Walk& walk, std::ostream* out)
    {
        *out << "seed " << walk.seed << ", level " << walk.level << ", " << toText(walk.begin, "yyyy-MM-dd HH:mm");
    }
};

std::string wish(const char* name) // of tools/wander
{
    // getenv gives null for an unset variable, from which no std::string may be made. Empty means
    // no wish to the callers.
    const char* value = std::getenv(name);
    return value ? value : "";
}

// Each day of the calendar comes once in 168 seeds, and with each level in twelve times as many.
Walk walkOf(unsigned seed)
{
    constexpr int levels[] = {1, 3, 5, 8, 10, 12, 15, 18, 21, 25, 30, 35};
    constexpr unsigned days = 168;
    const Instant first = readInstant("270104000000") + seed % 24 * 1h;
    // As 12 divides 168, seed % 12 alone would tie each day to one level; seed / days shifts it by
    // one each round. Seed 0 gets day 0 and level 1, seed 168 gets day 0 again but (168 + 1) % 12
    // = 1, so level 3. The hour stays tied to the day, since 24 divides 168.
    Walk walk{seed, levels[(seed + seed / days) % std::size(levels)], first + seed % days * 24h};
    if (const std::string level = wish("LEVEL"); !level.empty())
        walk.level = std::stoi(level);
    // DAY is the date part alone, written like the six leading digits above; the walk then begins
    // at noon. Wishes replace single values and leave the rest as the seed gave it.
    if (const std::string day = wish("DAY"); !day.empty())
        walk.begin = readInstant(day + "120000");
    if (const std::string minutes = wish("MINUTES"); !minutes.empty())
        walk.minutes = std::stod(minutes);
    return walk;
}

std::vector<Walk> walks()
{
    if (const std::string seed = wish("SEED"); !seed.empty())
        return {walkOf(unsigned(std::stoul(seed)))};
    return {walkOf(1), walkOf(2), walkOf(3)};
}

// The remainder gives the same numbers with every standard library, which the distributions of
// <random> don't promise. The end must be above 0, so callers check for empty lists first. In a
// list, a repeated value is a heavier one: {0, 0, 0, 2} gives 2 in a quarter of the throws.
struct Dice
{
    std::mt19937 generator;

    int operator()(int end) { return int(generator() % unsigned(end)); }
    int operator()(std::initializer_list<int> values) { return values.begin()[(*this)(int(values.size()))]; }
};

// One building of each kind that is for sale at this level, in columns of five above the first town.
void build(Town& town, int reached, const Folder& tables)
{
    const std::set<int> pieces{FIELD_ROAD, FIELD_DECO, FIELD_WALL, FIELD_JOIN_DECO};
    // Sorted by level, so what is for sale earliest is placed first.
    std::multimap<int, Json> kinds;
    for (const Json& offer : tableRows(tables, "unitshop.json"))
        if (const int level = offer.value("user_lv", 1); offer.value("shop", 0) > 0 && level <= reached)
            kinds.emplace(level, tableRow(tableRows(tables, "fieldunitdata.json", "fieldunit"), "unit_index",
                                          offer.at("unit_index")));
    // Starts with what the town already has. The insert below both asks and records, so a kind
    // that is offered twice is built once.
    std::set<int> owned;
    for (const auto& [guid, unit] : town.units)
        owned.insert(unit.kind);
    int place = 0;
    for (const auto& [level, kind] : kinds)
        if (const int number = kind.at("unit_index");
            !pieces.contains(kind.at("unit_type").get<int>()) && owned.insert(number).second)
        {
            const int64_t guid = town.nextGuid++;
            // Places 0 to 4 fill column 0 at rows 15, 18, 21, 24 and 27; place 5 begins column 3
            // at row 15. Only built kinds advance the place, so no gaps arise.
            const int column = place / 5 * 3, row = 15 + place % 5 * 3;
            town.units[guid] = {.guid = guid, .kind = number, .x = column, .z = row, .slots = slotsOfNew(kind)};
            ++place;
        }
}

// What somebody of this level has, more or less.
void grow(Account& account, const Walk& walk, const Folder& tables)
{
    // These dice are separate from the Wanderer's own, though they start from the same seed:
    // another throw here doesn't shift the throws that choose the steps.
    Dice any{std::mt19937(walk.seed)};
    account.level = walk.level;
    account.gold = any({0, 500, 20'000, 1'000'000});
    account.cash = any({0, 20, 500, 20'000});
    account.socialPoint = any({0, 100, 5000});
    // Level 1 clears area 3 alone, level 10 the areas 3 to 8, and from level 27 on it stays at 25.
    for (int area = 3; area <= std::clamp(walk.level - 2, 3, 25); ++area)
        account.clearAreas.insert(area);
    for (const Json& material : tableRows(tables, "material.json"))
        if (material.value("level", 1) <= walk.level)
            account.materials[material.at("material_index")] = any({0, 1, 5, 20});
    for (int heroes = 0; heroes < walk.level / 3; ++heroes)
        account.part<Heroes>().add(quillhaven::anyOf(heroesForHire(tables, 1, 3)), 1 + any(3));
    build(townOf(account, tables), walk.level, tables);
    // Below level 10 the dice aren't thrown at all. The index goes from 0 to 3, so there must be
    // at least four standing guilds.
    if (walk.level >= 10 && any(2) == 0)
        joinGuild(account, standingGuilds(tables)[size_t(any(4))]);
}

// Plays one Walk. Each step() does one thing a player might do, settle() then judges the result
// and brings the player back into a town, and after a day of steps rest() compares game and
// server. Choices come from the member dice, and time passes only through live() and pass(), which
// move the game's clock by hand; that is what makes a seed repeatable. Faults are reported by
// complain(), which doesn't end the test, so the walk goes on after them.
class Wanderer : public EventDays, public testing::WithParamInterface<Walk>
{
protected:
    // The base is built before the members, so walk can't be used yet and GetParam() stands in.
    // bringUp seeds both sources of chance before it returns, thus before EventDays starts
    // anything.
    Wanderer() : EventDays(bringUp(GetParam()), GetParam().begin)
    {
        areOffersWelcome = areNoticesWelcome = true;
        letPeopleOut();
        wakeUp();
    }

    ~Wanderer()
    {
        // The list of screens is printed only when a single seed was asked for.
        if (wish("SEED").empty())
            return;
        std::cout << "Reached:";
        for (const std::string& screen : reached)
            std::cout << ' ' << screen;
        std::cout << std::endl;
    }

    static Change bringUp(const Walk& walk)
    {
        seedRandom(walk.seed);
        seedChance(walk.seed);
        // The reference is to GoogleTest's parameter, which outlives the fixture, so the function
        // may be called later.
        return [&walk](Account& account) { grow(account, walk, tables); };
    }

    // Time, on a slow phone: fewer frames show the same in a third of the time.

    void live(double seconds)
    {
        constexpr double frame = 0.05;
        // Answers are awaited before each frame and the clock moves along with it, so frames and
        // server time keep step. live(0) plays no frame. Only time lived here counts as played;
        // what sleep() and stayUp() skip does not.
        for (double lived = 0; lived < seconds; lived += frame)
        {
            awaitAnswers();
            player->game.frame(frame);
            pass(Duration::ofSeconds(frame));
        }
        played += seconds;
    }

    void awaitAnswers() const
    {
        auto& game = player->game;
        // Real time passes here, but neither frames nor the clock move. How fast the machine
        // answers therefore has no influence on the walk.
        while (game.http.busy() || game.jobs.busy())
        {
            std::this_thread::sleep_for(50us);
            game.http.poll();
        }
    }

    void pass(Duration time)
    {
        awaitAnswers(); // the server reads the clock
        setUtcNow(utcNow() + time);
    }

    void comeBack()
    {
        enter();
        wakeUp();
    }

    void wakeUp()
    {
        // Each start of the game gets a new seed drawn from the dice, so what follows a restart
        // still hangs on the walk's seed alone.
        seedRandom(any.generator());
        hasQuit = false;
        // Quitting only leaves a mark, which settle() turns into a new start after the step. The
        // services are set on the present game, so this must be repeated after each enter().
        player->game.services.quit = [this] { hasQuit = true; };
        player->game.services.openAddress = [](const std::string&) {};
    }

    // What a player can do

    // Of a few things under the finger the one that was touched least.
    Ref<Object> findThing()
    {
        arrangeWorld();
        std::vector<Ref<Object>> things;
        for (const auto& root : world().roots())
            for (const auto& area : root->getBelow<TouchArea>())
                if (area->counts() && shownAlpha(area->object()) > 0)
                    things.push_back(area->object());
        Ref<Object> found;
        // At most 60 random looks, ended early by six things that can really be reached.
        for (int looks = 0, seen = 0; looks < 60 && seen < 6 && !things.empty(); ++looks)
        {
            const auto& thing = things[size_t(any(int(things.size())))];
            const vec2 place = pixelOf(*thing);
            // The middle must lie on the screen and nothing may cover it, or the press would hit
            // something else.
            if (!Rect{{0, 0}, screenSize()}.contains(place) || touchEvents().topmostAt(place) != thing)
                continue;
            ++seen;
            if (!found || touched[nameOf(*thing)] < touched[nameOf(*found)])
                found = thing;
        }
        // Counted when found, even if the caller then decides against touching it.
        if (found)
            ++touched[nameOf(*found)];
        return found;
    }

    // Rows of a list differ by what stands on them; a clock that ticks makes nothing new.
    static std::string nameOf(Object& thing)
    {
        std::string text;
        for (const auto& label : thing.getBelow<Label>())
            if (text.empty())
                text = label->text;
        // "Wood 3/10" becomes "Wood", and "12:05" becomes nothing and is left out of the name. The
        // cast is needed because isalpha is undefined for negative values, which the bytes of
        // other scripts can be.
        std::erase_if(text, [](char letter) { return !std::isalpha(static_cast<unsigned char>(letter)); });
        return screenOf(thing)->name + "/" + thing.name + (text.empty() ? "" : ":" + text.substr(0, 20));
    }

    static std::string nameOf(const FieldUnit& unit) { return unit._unit_DB().name; }

    void touchThing()
    {
        constexpr int wellKnown = 3;
        const auto thing = findThing();
        if (!thing)
            return;
        // findThing() has already counted this visit, so the first three pass, and from the fourth
        // on half of them turn elsewhere.
        if (touched[nameOf(*thing)] > wellKnown && any(2) == 0) // there is nothing new here
            return isTownQuiet() ? touchTown() : goBack();
        if (thing->get<DragItem>())
            return carry(*thing);
        note("touches " + nameOf(*thing));
        press(pixelOf(*thing));
        live(any({0, 0, 0, 2}));
    }

    void touchTown()
    {
        const std::vector<FieldUnitPtr> units(town()->_fieldUnitList.begin(), town()->_fieldUnitList.end());
        if (!isTownQuiet() || units.empty())
            return touchThing();
        FieldUnitPtr unit = units[size_t(any(int(units.size())))];
        // One unit at random, then up to six others, each of which wins if it was touched less
        // often.
        for (int looks = 0; looks < 6; ++looks)
            if (const auto& other = units[size_t(any(int(units.size())))];
                touched[nameOf(*other)] < touched[nameOf(*unit)])
                unit = other;
        ++touched[nameOf(*unit)];
        note("touches " + nameOf(*unit));
        lookAt({unit->pos_x, unit->pos_z});
        live(0.25);
        // Asked only after the frames above, in which the unit's figure may come or go.
        if (!unit->cur_Prefab)
            return;
        placeInTown = mainCamera()->worldToScreen(unit->cur_Prefab->child(size_t(0))->worldPosition());
        press(placeInTown);
    }

    void touchAnywhere()
    {
        const vec2 place = anyPlace();
        note("touches " + std::to_string(int(place.x)) + ", " + std::to_string(int(place.y)));
        press(place);
    }

    // Some players tap twice before they see what the first tap did.
    void press(vec2 place)
    {
        // One press in six is a double tap. The pause afterwards is 0, 0.25 or 0.5 seconds, so the
        // next step may also come at once, in the middle of an animation.
        for (int taps = any({1, 1, 1, 1, 1, 2}); taps > 0; --taps)
        {
            player->game.input.press(leftButton, place);
            live(0.05);
            player->game.input.release(leftButton, place);
            live(0.05);
        }
        live(any({0, 5, 10}) * 0.05);
    }

    // Braces are evaluated from left to right, so a seed gives the same place with each compiler;
    // the arguments of a plain call have no such order.
    vec2 anyPlace() { return {any(1280), any(720)}; }

    void carryThing()
    {
        if (const auto thing = findThing())
            carry(*thing);
    }

    void carry(Object& thing)
    {
        const auto other = any(2) == 0 ? findThing() : nullptr;
        // Half of the throws look for another thing as the goal. Without one it is, in equal
        // parts, the spot last touched in town or any place at all.
        const vec2 from = pixelOf(thing), to = other ? pixelOf(*other) : any(2) == 0 ? placeInTown : anyPlace();
        note("carries " + nameOf(thing) + (other ? " to " + nameOf(*other) : ""));
        sweep(*player, {from, glm::mix(from, to, 0.3f), glm::mix(from, to, 0.7f), to, to});
        live(0.2);
    }

    void write()
    {
        std::vector<Ref<Object>> fields;
        for (const auto& root : world().roots())
            for (const auto& field : root->getBelow<InputField>())
                if (field->counts())
                    fields.push_back(field->object());
        if (fields.empty())
            return touchThing();
        // Among ordinary input there are a negative number, one too large for 32 bits, an open
        // bracket tag, letters and an emoji of several bytes, deletions in a field that may be
        // empty, and a bare line break.
        constexpr const char* texts[] = {"Ann", "7", "-1", "999999999999", "[b]", "안녕 😀", "\b\b\b\b", "\n"};
        const auto& field = fields[size_t(any(int(fields.size())))];
        const std::string text = texts[any(int(std::size(texts)))];
        note("writes " + text + " into " + nameOf(*field));
        // The field is pressed first, as a player would, so that the typing has somewhere to go.
        press(pixelOf(*field));
        player->type(text);
        live(0.25);
    }

    void goBack()
    {
        note("goes back");
        player->pressBack();
        live(0.4);
    }

    void wait()
    {
        note("waits");
        live(any({2, 5, 15}));
    }

    void sleep()
    {
        const int minutes = any({1, 10, 60, 600});
        note("sleeps " + std::to_string(minutes) + " minutes");
        // The clock jumps without a frame; the two seconds afterwards let the game find out.
        pass(minutes * 1min);
        live(2);
    }

    // Something ends before the player's eyes: the day, or an event.
    void stayUp()
    {
        const Instant end = any(2) == 0 ? readInstant(nextMidnight()) : eventAt(tables, utcNow()).end;
        note("stays up until " + toText(end));
        // The jump stops three seconds before the end, and eight seconds are then lived, so the
        // end passes while frames are played and five seconds remain to see what it did.
        pass(end - utcNow() - 3s);
        live(8);
    }

    void visit()
    {
        if (!isTownQuiet())
            return goBack();
        live(0.5);
        if (!isTownQuiet()) // something has just opened
            return;
        const auto& hosts = neighbours(tables);
        const int64_t host = hosts[size_t(any(int(hosts.size())))].guid;
        note("visits " + std::to_string(host));
        VisitTown({.friendUserId = host});
        live(1);
    }

    void place() // what is held above the town, where there may be room
    {
        constexpr int far = 5;
        // Something must be held; step() asks for that before it comes here.
        note("places " + nameOf(*held()));
        // any(11) gives 0 to 10, so the building moves by -5 to 5 in each direction.
        dragHeld({held()->pos_x + any(2 * far + 1) - far, held()->pos_z + any(2 * far + 1) - far});
        const auto buttons = world().find("Buttons");
        if (const auto ok = buttons ? buttons->child("ok") : nullptr)
            press(pixelOf(*ok));
    }

    void dropOut()
    {
        note("kills the game");
        comeBack();
    }

    // One of these a step, as often as its number says.
    void step()
    {
        static constexpr std::pair<int, void (Wanderer::*)()> habits[] = {
            {50, &Wanderer::touchThing}, {30, &Wanderer::touchTown}, {4, &Wanderer::touchAnywhere},
            {6, &Wanderer::carryThing},  {3, &Wanderer::write},      {6, &Wanderer::goBack},
            {3, &Wanderer::wait},        {2, &Wanderer::sleep},      {1, &Wanderer::stayUp},
            {1, &Wanderer::visit},       {1, &Wanderer::dropOut},
        };
        // With a building in hand a third of the steps try to place it; the others do anything
        // else with it still held.
        if (held() && any(3) == 0)
            return place();
        // 107 is the sum of the numbers above and must change with them: if it is too small, the
        // last habits are never chosen, if too large, some steps do nothing. A throw of 82 falls
        // to 32, then 2, then -2, and so touches anywhere.
        int left = any(107);
        for (const auto& [times, act] : habits)
            if ((left -= times) < 0)
                return (this->*act)();
    }

    // What must hold

    static bool isTownQuiet()
    {
        return StateManager::Instance()->IsTownQuiet() && !SeasonEventManager::Instance()->gCurrentMiniGame;
    }

    void judge()
    {
        for (int screen = 0; screen < e_UiPanel_MaxCount; ++screen)
            if (IsOpen(e_UiPanel(screen)))
                reached.insert(UiManager::GetUIPanelName(e_UiPanel(screen)));
        for (const std::string& report : takeReports())
            complain(report);
        // A refused request is noted, but becomes a fault only if the error popup is open. The
        // last refusal is then named; without one, this text remains.
        std::string refused = "the game breaks off";
        for (const auto& request : server.takeReceived())
            if (request.retcd != 0)
                note(refused = "refused [" + std::to_string(request.retcd) + "] " + request.json);
        if (!IsOpen(e_UiPanel_HVPopupError))
            return;
        complain(refused);
        comeBack();
    }

    void leaveAll()
    {
        constexpr int longEnough = 250; // a game may have to be lost first
        // Three tries of four go back and the fourth touches something; from the thirtieth on it
        // is every second one, for screens that the back button doesn't close. In a neighbour's
        // town without open panels the way home is tapped.
        for (int tries = 1; !isTownQuiet(); ++tries)
        {
            if (tries == longEnough)
            {
                // A running lesson excuses the player from leaving, so the game is started anew
                // without a fault.
                if (!TutorialManager::Instance()->TutorialState()) // a lesson holds the player
                    complain("can't be left");
                return comeBack();
            }
            if (UiManager::Instance()->ActivePanelCount() == 0 && IsFriendTown())
                player->tap("myHomeBtn");
            else if (const auto thing = tries % (tries < 30 ? 4 : 2) == 0 ? findThing() : nullptr)
                press(pixelOf(*thing));
            else
                goBack();
            settle();
        }
    }

    void rest()
    {
        leaveAll();
        note("rests");
        live(5);
        // expectAgreement() reports its failures itself and returns nothing, so the count before
        // and after tells whether it found any. The new start then keeps one disagreement from
        // being found again at the next rest.
        const int before = failures();
        expectAgreement();
        if (failures() != before)
        {
            complain("game and server disagree");
            return comeBack();
        }
        leaveAll(); // something may have come up
        player->tap("MenuOpen/Build");
        live(1);
        // The tap on the building menu must have ended the quiet; if the town is still quiet, it
        // had no effect.
        if (isTownQuiet() && !TutorialManager::Instance()->TutorialState())
            complain("the town doesn't listen any more");
    }

    // On the way to a town, or at the title
    void settle()
    {
        // Judged before anything restarts, while the screens and reports of the step are still
        // there. If judge() itself starts the game anew, hasQuit is cleared and no second start
        // follows. The judgement at the end covers what came up on the way into town.
        judge();
        if (hasQuit)
            comeBack();
        if (!isTownPlayed())
            playOn();
        judge();
    }

    static int failures()
    {
        return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
    }

    // Who repeats a seed reads here how it came to a fault.
    static void note(const std::string& step) { std::cout << step << std::endl; }

    void complain(const std::string& fault)
    {
        std::string shown;
        for (const std::string& text : player->texts())
            shown += "\n  | " + text;
        // The texts on the screen are added, as they show where the player stood.
        ADD_FAILURE() << "Fault: " << fault << shown;
    }

    // Members are initialized in the order of their declaration, so walk must stay above the dice
    // that take its seed.
    const Walk walk = GetParam();
    Dice any{std::mt19937(walk.seed)};
    double played = 0;
    bool hasQuit = false;
    vec2 placeInTown{640, 360}; // that was touched last
    std::map<std::string, int> touched;
    std::set<std::string> reached;
};

TEST_P(Wanderer, IsWelcomeEverywhere)
{
    constexpr int stepsADay = 200;
    while (played < walk.minutes * 60)
    {
        // The time is asked in both loops: a day may end before its 200 steps, but it still ends
        // with a rest, so the last steps are compared with the server too.
        for (int steps = 0; steps < stepsADay && played < walk.minutes * 60; ++steps)
        {
            step();
            settle();
        }
        rest();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, Wanderer, testing::ValuesIn(walks()));

} // namespace
