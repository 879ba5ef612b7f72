// Whatever in the town ends or is ready at a moment can be touched at that very moment.
#include "buildings/castle/ui_castle_upgrade.h"
#include "events/places/hv_event_object_script.h"
#include "events/places/hv_event_objects_manager.h"
#include "heroes/work/ui_panel_lab_script.h"
#include "server/town/residents.h"
#include "tests/play/last_second.h"
#include "town/ground/tilemaps_info.h"
#include "town/people/citizen_controller.h"
#include "town/people/vip_controller.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

// Sets up things in the town that end or are ready 60 seconds from now and touches them around
// that moment: the purse must then show the whole deal or no change. For each offer the account is
// written first, then the game is entered and the player brought as near as possible; the purse is
// read just before the touch. The touch itself goes through press() of AtTheMoment, and the
// parameter of the test comes from lastSeconds.
class TownMoments : public InTown
{
protected:
    static constexpr int sawmill = 8, tree = 635, winter = 61, well = 3, tradeHouse = 614, lab = 177;
    static constexpr int64_t built = 9000; // the unit of the case

    // Writes the unit straight into the account. The cases share one guid, so each that builds
    // replaces the unit of the one before; change() then adds what the case is about.
    static void build(Account& account, int kind, const std::function<void(TownUnit&)>& change)
    {
        TownUnit& unit = account.town.units[built] = {.guid = built, .kind = kind, .x = 24, .z = 30, .slots = 1};
        change(unit);
    }

    void touchUnit() // also what hangs over it
    {
        const FieldUnitPtr unit = town()->FieldUnitByGuid(std::to_string(built));
        lookAt({unit->pos_x, unit->pos_z});
        player->wait(1);
        // The place on the screen is worked out after the wait, when the camera has come to the
        // unit; 0.3 above the base aims at the walls rather than the ground.
        const vec3 walls = unit->cur_Prefab->child(size_t(0))->worldPosition() + vec3(0, 0.3f, 0);
        sweep(*player, {mainCamera()->worldToScreen(walls)});
        player->wait(1);
    }

    // A missing or hidden button is no failure here: at the moment itself the offer may already be
    // over.
    void tapIfThere(const std::string& button)
    {
        if (const auto shown = world().find(button); shown && shown->active())
            tap(button);
    }
};

// What is done in reach happens before the purse is read, so brings covers the touch in take
// alone. It is signed, with -20 cash for a price, and an empty one means that the purse must not
// change.
struct TimedOffer
{
    const char* name;
    std::function<void(Account&, const std::string& end)> prepare;
    std::function<void()> reach, take;
    Purse brings;
};

using TownAtTheMoment = AtTheMoment<TownMoments>;

TEST_P(TownAtTheMoment, GivesTakesOrSaysThatItIsOver)
{
    constexpr int gems = 10, offered = 2; // of the tree's second gift; the goods that somebody wishes for
    // Takes the first in the group, so somebody has to be out already when it is called.
    const auto figure = [] { return CitizenManager::Instance()->GetVipGroup()->getBelow<VipController>(true).front(); };
    const TimedOffer offers[] = {
        {"a board that has been sawn",
         [](Account& account, const std::string& end) {
             build(account, sawmill, [&](TownUnit& mill) { mill.products[1] = {wood, end, 0, 1, 4}; });
         },
         [] {},
         [this] { touchUnit(); },
         {.exp = 4, .materials = {{wood, 1}}}},
        {"a house that stands",
         [](Account& account, const std::string& end) {
             build(account, cottage, [&](TownUnit& house) { house.built = end; });
         },
         [] {},
         [this] { touchUnit(); },
         {}},
        {"a castle's look",
         [](Account& account, const std::string& end) {
             account.parts["castleSkins"].text =
                 Json{{"copies", {{1, {{"skin", winter}, {"end", end}}}}}, {"worn", 0}, {"next", 2}}.dump();
         },
         [this] {
             // The window is opened ahead of time, so that the look ends while the player has it
             // before them.
             OpenScreen<UICastleUpgrade>()->StartUICastleUpgrade(town()->GetUnitOfType(FIELD_CASTLE), false, -1);
             player->wait(1);
             tap("castleSkinBtn");
             player->wait(1);
         },
         [this] {
             tapIfThere("m_completeButton");
             player->wait(3);
         },
         {}},
        {"the tree's gift",
         [](Account& account, const std::string& end) {
             build(account, tree, [](TownUnit&) {});
             // Written as JSON text, the form in which the account holds this part.
             account.parts["threeDayTree"].text = Json{{"given", 1}, {"restEnd", end}}.dump();
         },
         [this] { touchUnit(); },
         [this] { tapIfThere("takeBtn"); },
         {.cash = gems}},
        {"a well that is dug",
         [](Account& account, const std::string& end) {
             account.parts["places"].text =
                 Json{{"rows", {{well, {well, well, 0, 27, 0, 44, 0, end, 2, 1, 1, 1, 0}}}}}.dump();
         },
         [this] {
             const auto place = HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(well);
             lookAt(cellUnder(place->worldPosition()));
             place->get<HVEventObjectScript>()->EventObjectTouch(FOG_CLEAR, true);
             player->wait(0.5);
         },
         [this] {
             // While the price is on show it is paid; when it has gone there is nothing to pay.
             // Both outcomes suit the check, 20 cash less or the purse as it was.
             if (player->sees("20"))
                 tap("20");
             tapIfThere("okBtn");
         },
         {.cash = -20}},
        {"another offer in the trade house",
         [](Account& account, const std::string& end) {
             build(account, tradeHouse, [](TownUnit&) {});
             account.parts["tradeHouse"].text = Json{{"slots", {{{"offer", 1}, {"begins", end}}}}}.dump();
         },
         [this] {
             FieldInputManager::Instance()->OpenUnit(town()->FieldUnitByIndex(tradeHouse));
             player->wait(1);
             // This first tap still belongs to the way there; the second one, in take, is what may
             // cost 1 cash.
             tap("Trade1/gWaitTradeGroupObj/gRefreshBtn");
         },
         [this] { tapIfThere("gRefreshBtn"); },
         {.cash = -1}},
        {"the lab's rest",
         [](Account& account, const std::string& end) {
             build(account, lab, [&](TownUnit& resting) { resting.labDone = end; });
         },
         [this] {
             const FieldUnitPtr resting = town()->FieldUnitByGuid(std::to_string(built));
             lookAt({resting->pos_x, resting->pos_z});
             player->wait(1);
             TouchLabDoWork(resting);
             player->wait(0.5);
             // As in the trade house, the tap that may be paid for comes later, in take.
             tap("CompleteButton");
         },
         [this] { tapIfThere("CompleteButton"); },
         {.cash = -1}},
        {"the gardener's last gift",
         [](Account& account, const std::string& end) {
             // This part keeps its times as fourteen digits without separators, so the end is read
             // and written anew.
             const std::string last = toText(readInstant(end), "yyyyMMddHHmmss");
             account.parts["subscriptions"].text =
                 Json{{"list", {{1, {{"package", 30}, {"end", last}}}}}, {"next", 2}}.dump();
         },
         [] {},
         [] {
             constexpr int gardener = 1101;
             // Goes through the citizens by figure and touches the gardener directly; if she has
             // already left, nothing happens and nothing is given.
             for (const auto& citizen :
                  CitizenManager::Instance()->GetCitizenGroup()->getBelow<CitizenController>(true))
                 if (citizen->CharIndex == gardener)
                     citizen->TouchOnCitizen();
         },
         {.cash = 20}},
        {"somebody's wish",
         [](Account& account, const std::string& end) {
             Resident& posy = account.part<Residents>().byId.begin()->second;
             posy.wish = {.material = wheat, .amount = offered, .exp = 2, .gold = 9, .seconds = 1800};
             posy.wish.end = toText(readInstant(end), "yyyyMMddHHmmss");
             // Ten are more than the two asked for, so help can't fail for want of wheat.
             account.materials[wheat] = 10;
         },
         [this, figure] {
             // The figure appears only after this, and has to be there before it can be touched.
             letPeopleOut();
             player->wait(1);
             figure()->TouchOnCitizen();
             player->wait(0.5);
         },
         [this] { tapIfThere("helpButton"); },
         {.gold = 9, .exp = 2, .materials = {{wheat, -offered}}}},
    };
    for (const auto& [name, prepare, reach, take, brings] : offers)
    {
        SCOPED_TRACE(name);
        // Reckoned anew for each offer, as the clock has moved on. A minute leaves time for
        // entering, the greetings and the way there.
        const Instant end = utcNow() + 60s;
        changeAccount([&, &prepare = prepare](Account& account) {
            account.level = 9;
            prepare(account, toText(end));
        });
        enter();
        closeGreetings();
        reach();
        // Read as late as possible, so that gifts of the greetings or costs of the way don't
        // count.
        const Purse before = purse();
        press(end, take);
        // For the sawn board this means 4 exp and 1 wood together, or neither.
        expectAllOrNothing(before, before + brings);
    }
}

INSTANTIATE_TEST_SUITE_P(Seconds, TownAtTheMoment, lastSeconds);

} // namespace
