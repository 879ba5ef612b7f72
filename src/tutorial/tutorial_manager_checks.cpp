// Who begins a step may have done it already: a house stands, a hero works, the fields are sown. The step then begins
// where there is something left to do, or not at all.
#include <algorithm>
#include <map>
#include <optional>
#include <set>

#include "adventures/animal_manager.h"
#include "adventures/animal_tables.h"
#include "core/game_time_manager.h"
#include "custom/hv_char_customize_manager.h"
#include "dungeon/dungeon_manager.h"
#include "engine/text.h"
#include "events/places/hv_event_objects_manager.h"
#include "events/season/season_event_manager.h"
#include "guild/hv_guild_manager.h"
#include "heroes/user_heroes.h"
#include "production/storehouse/material_stock.h"
#include "shops/orders/board_rules.h"
#include "social/friends/social_manager.h"
#include "social/market/market_records.h"
#include "social/town_shop/town_shop.h"
#include "town/people/citizen_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/units/save_activity_requests.h"
#include "tutorial/slots.h"
#include "tutorial/tutorial_manager.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Finds out where a step should really begin, given what the player already has. GoalOf picks the
// first row of the step whose kind stands in one of three maps, and TutorialStepCompleteChk asks
// them in turn: `over` ends the tutorial, `reached` goes on to the next step, `elsewhere` names a
// row to begin with. Throughout, a null row means "begin as usual" and the row of zeros means
// "nothing is left". The last two functions act on the wheel's news and on missing experience.
constexpr int workshop = 13, keeper = 999, baker = 268, guard = 52; // a building, and kinds of heroes
constexpr int zoo = 356;                                            // the house of its first animal

// What the step is about: the first of its rows that can be looked up in the town.
struct Goal
{
    int kind = 0;
    int unit = 0; // or an event object
    // Its meaning goes by the kind: the row to jump to for Build, the row's own index for Place,
    // otherwise the number in the row's value.
    int value = 0;
    // A reference, so the row must outlive the goal; it also makes a Goal impossible to assign.
    const s_Tutorial& row; // that begins

    // `later` shifts the number from which the search goes on: at step 3000, 200 looks for what
    // follows 3200, and -300 for what follows 2700.
    const s_Tutorial* NextStep(int later = 0) const { return TutorialNextStepRow(row.step + later); }
    const s_Tutorial* NextRow() const { return RowAfter(row.index); }
    static const s_Tutorial* RowAfter(int index)
    {
        // Takes the first match in table order, so it is the nearest row only while the indices
        // rise through the table. Past the last one it gives null.
        return FirstTutorialRow([index](const s_Tutorial& each) { return each.index > index; });
    }
};

using Units = std::vector<FieldUnitPtr>;

Units UnitsOf(int index)
{
    Units found;
    std::ranges::copy_if(FieldUnitManager::Instance()->_fieldUnitList, std::back_inserter(found),
                         [index](const FieldUnitPtr& unit) { return unit->unit_index == index; });
    return found;
}

bool IsWaiting(const FieldUnitPtr& unit) // for the player, once it is built
{
    return unit->pro_state == BUILDING_STATE_COMPLET_TOUCH;
}

bool IsSite(const FieldUnitPtr& unit)
{
    // The function for a FieldUnit is found through its argument, as this one hides its name. That
    // lets IsSite be handed to the algorithms without a cast.
    return IsSite(*unit);
}

bool HasWorker(const FieldUnitPtr& unit)
{
    return unit->cur_hero_user_index > 0;
}

bool HasLevel(const FieldUnitPtr& unit)
{
    return unit->level >= 2;
}

// Adds up over all buildings of that index, so two workshops with three full slots each give 6.
// Each building must have at least `slots` entries, as the range isn't checked.
int CountSlots(int unitIndex, int slots, bool (*fits)(const s_Material&))
{
    int count = 0;
    for (const FieldUnitPtr& unit : UnitsOf(unitIndex))
        count += int(std::count_if(unit->pMtrlData.begin(), unit->pMtrlData.begin() + slots, fits));
    return count;
}

bool IsFilled(const s_Material& slot)
{
    return !IsEmpty(slot);
}

int StageOf(int eventObject)
{
    return DungeonManager::Instance()->GetUserDungeonBoardStageDataByEventObjIndex(eventObject, true).stageType;
}

// --- Goals that are reached or not: the next step follows

bool HasAnimalFood()
{
    return MaterialInvenCountByIndex(GetAnimalDataByFieldUnitIndex(zoo).animalFeedIndex) > 0;
}

// True when at least one material of order 1 is short, and the step is then passed over since it
// couldn't be delivered. Without that order, or with no materials in it, the answer is false.
bool LacksForOrder()
{
    const auto& orders = FieldUnitManager::Instance()->_fieldSellproductList_DB;
    const auto first = orders.find(1);
    return first != orders.end() &&
           std::ranges::any_of(first->second.order_material_info, [](const s_Order_material_info& line) {
               return MaterialInvenCountByIndex(line.product_index) < line.product_qty;
           });
}

// "Reached" also covers what can't be done now: Craft counts with one of 801 in stock, but also
// with fewer than two of 800. A kind whose check says no begins as usual.
const std::map<int, bool (*)(const Goal&)> reached{
    {s_Tutorial::CastleLevel,
     [](const Goal&) {
         // There may be no castle in the list, which counts as not reached.
         const FieldUnitPtr castle = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE);
         return castle && HasLevel(castle);
     }},
    {s_Tutorial::EventObject,
     [](const Goal& goal) { return !HVEventObjectsManager::Instance()->FieldEventObjGroupByEventObjIndex(goal.unit); }},
    {s_Tutorial::Skipped, [](const Goal&) { return true; }},
    {s_Tutorial::Friend, [](const Goal&) { return SocialManager::Instance()->IsMyFriendByFriendUserID(100); }},
    {s_Tutorial::MarketStall, [](const Goal&) { return My<MarketMaps>().mapMarketInfo.shopIndex == 3; }},
    {s_Tutorial::MarketClerk, [](const Goal&) { return My<MarketMaps>().mapMarketInfo.npcIndex == 1; }},
    {s_Tutorial::HeroOfInn, [](const Goal&) { return OwnsHero(51); }},
    {s_Tutorial::HeroAtWork,
     [](const Goal&) { return std::ranges::any_of(UnitsOf(s_Tutorial::workplace), HasWorker); }},
    {s_Tutorial::Mastery,
     [](const Goal&) {
         return std::ranges::any_of(UnitsOf(41), [](const auto& unit) { return unit->masteryStep > 0; });
     }},
    {s_Tutorial::FeedAnimal,
     [](const Goal&) {
         // Either the animal was fed and its time still runs, or there is no food to give it.
         const auto animal = AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(zoo);
         return animal.animalFeedDelayTime > 0 || !HasAnimalFood();
     }},
    {s_Tutorial::DealerSent, [](const Goal&) { return My<NpcShop>().dealerEmployNextBuyTimeSpan > Duration(); }},
    {s_Tutorial::Craft,
     [](const Goal&) { return MaterialInvenCountByIndex(801) > 0 || MaterialInvenCountByIndex(800) < 2; }},
    {s_Tutorial::WorkshopLevel, [](const Goal&) { return std::ranges::any_of(UnitsOf(workshop), HasLevel); }},
    {s_Tutorial::CloseScreens, [](const Goal&) { return UiManager::Instance()->ActivePanelCount() == 0; }},
    {s_Tutorial::ExpeditionOver, [](const Goal& goal) { return StageOf(goal.unit) == 0; }},
    {s_Tutorial::Order, [](const Goal&) { return LacksForOrder(); }},
};

// --- Goals without which nothing is left of the tutorial

// The guild's floor can't be played, or no longer.
bool IsFloorClosed()
{
    constexpr int competition = 4;
    const auto guild = HVGuildManager::Instance();
    // Tested before the floor is looked up, so a player without a guild or floor data never gets
    // as far as reading an end time.
    if (guild->userGuildData.guildIndex == 0 || guild->userGuildData.userFloorData.empty())
        return true;
    const auto end = readInstant(guild->GetUserFloorDataByFloorIndex(competition).nowPlayEndTime, "yyMMddHHmmss");
    // Compared with the server's time, and closed from the very moment of the end.
    return GameTimeManager::Instance()->g_ServerTime >= end;
}

bool HasNewClothes()
{
    const auto& wardrobe = HVCharCustomizeManager::Instance()->userCharCustomData;
    const std::vector<int> owned = wardrobe.GetListIndex();
    // Both costumes of the pair are needed. With customCharSex 1, owning 1, 5 and 62 counts 2 and
    // is enough, while 1 and 5 count 1. The count relies on the owned list naming each costume
    // once.
    const std::set<int> given = wardrobe.customCharSex == 1 ? std::set{1, 62} : std::set{8, 63};
    return std::ranges::count_if(owned, [&](int costume) { return given.contains(costume); }) >= 2;
}

constexpr int bossLevel = 11; // at others the boss of the woods makes no entrance for the lesson

// True here ends the whole tutorial, where `reached` would merely go on to the next step.
const std::map<int, bool (*)()> over{
    {s_Tutorial::DragonBoard, [] { return !UnitsOf(dragonBoard).empty(); }},
    {s_Tutorial::GuildFloor, IsFloorClosed},
    {s_Tutorial::Wardrobe, HasNewClothes},
    {s_Tutorial::Visitor,
     [] {
         return std::ranges::any_of(CitizenManager::Instance()->myAllVipList, [](const s_VipData& visitor) {
             return visitor.vip_index == 19 && visitor.vip_inven_type == 0;
         });
     }},
    {s_Tutorial::MiniGame,
     [] {
         const auto events = SeasonEventManager::Instance();
         return !events->IsActiveMiniGame() || !events->IsShowMiniGameStart();
     }},
    {s_Tutorial::WoodsBoss, [] { return UserDataManager::Instance()->UserLevel() != bossLevel; }},
};

// --- Goals that lead elsewhere. None: the step begins as usual

using Row = const s_Tutorial*;

// Nothing follows the last step: who has reached its goal is done.
Row OrEnd(Row next)
{
    // Turns a missing row into the row of zeros, because null would make the caller begin the
    // finished step again.
    return next ? next : &tutorialAllData.none();
}

Row FirstOfKind(int kind, int afterStep = 0)
{
    // The bound is strict: with afterStep 3400, a row of step 3400 itself is left out.
    return FirstTutorialRow([=](const s_Tutorial& row) { return row.kind == kind && row.step > afterStep; });
}

Row FirstStepOfKind(int kind)
{
    return FirstTutorialRow([=](const s_Tutorial& row) { return row.kind == kind && row.sub_step == 1; });
}

Row Beside(Row row, int places)
{
    const auto& rows = tutorialAllData.rows();
    // The row must point into the table itself, as its place comes from pointer arithmetic; a copy
    // won't do. Null becomes -1, and a place before the first or past the last row gives null.
    const auto place = row ? row - rows.data() + places : -1;
    return place >= 0 && place < ptrdiff_t(rows.size()) ? &rows[size_t(place)] : nullptr;
}

Row AfterBuilding(const Goal& goal)
{
    const bool waits = FieldUnitManager::Instance()->FieldUnitBuildOkByIndex(goal.unit);
    // With no such building all_of is true as well, so the step begins as usual both when none
    // stands and when all are still sites.
    if (waits || std::ranges::all_of(UnitsOf(goal.unit), IsSite))
        return nullptr;
    // A jump goes by row index, not by step number; 0 means there is no jump.
    return goal.value > 0 ? tutorialAllData.search(goal.value) : goal.NextStep();
}

Row AfterPlacing(const Goal& goal)
{
    const Units units = UnitsOf(goal.unit);
    // A building that waits for its tap leads to the row right after the placing one, a finished
    // one to the next step.
    return units.empty() ? nullptr : OrEnd(IsWaiting(units.front()) ? Goal::RowAfter(goal.value) : goal.NextStep());
}

Row AfterOrdering(const Goal& goal)
{
    constexpr int field = 39, allFields = 7;
    const int built = _fieldUnitShop_DB.find(goal.unit).buildCount;
    // A site already under way settles it, before the numbers built are looked at.
    if (std::ranges::any_of(UnitsOf(goal.unit), IsSite))
        return goal.NextStep();
    if (goal.unit == field)
        return built >= allFields ? goal.NextStep(100) : nullptr;
    return built >= 1 ? goal.NextStep(200) : nullptr;
}

Row AfterExpedition(const Goal& goal)
{
    constexpr int needsGuard = 190400;
    if (StageOf(goal.unit) > 0)
        return goal.NextStep();
    // Only step 190400 needs a guard; without one it begins at the row after the first that hires
    // a guard.
    return goal.row.step == needsGuard && GetTuroHoreCount(guard) == 0 ? Beside(FirstOfKind(s_Tutorial::HireGuard), 1)
                                                                       : nullptr;
}

// Each of these steps does one more of the same; they are numbered in hundreds.
Row AfterSoMany(Row first, int done)
{
    // The first of them is passed once for each thing done: from step 1000 with 3 done, it looks
    // for the step after 1200.
    return TutorialNextStepRow((first ? first->step : 0) + (done - 1) * 100);
}

Row OpeningRow(Row first) // of its step, if that begins with the same
{
    const Row opening = first ? TutorialStepRow(first->step) : nullptr;
    // Null when the step opens with another kind, so that its introduction isn't cut off.
    return opening && opening->kind == first->kind ? opening : nullptr;
}

Row AfterHarvest(const Goal& goal)
{
    constexpr int second = 3400; // the tutorial comes back to the fields there
    // The fields are harvested in more than one part of the tutorial. Steps above 3400 look for
    // their first harvest row above it too, so nobody is thrown back to the earlier part.
    const Row first = FirstOfKind(s_Tutorial::Harvest, goal.row.step > second ? second : 0);
    const Units fields = UnitsOf(goal.unit);
    const auto bare = std::ranges::count_if(fields, [](const auto& field) { return IsEmpty(field->pMtrlData[0]); });
    const bool isRipe = std::ranges::any_of(fields, [&](const auto& field) {
        return field->pMtrlData[0].material_index == goal.value && IsReady(field->pMtrlData[0]);
    });
    // Bare fields count as harvested: with two bare, the search goes on from 100 above the first
    // step. With none bare and none ripe, one is assumed, so that the player isn't asked to reap
    // what isn't there. If all are sown and one is ripe, the harvest opens.
    return bare > 0 || !isRipe ? AfterSoMany(first, std::max(int(bare), 1)) : OpeningRow(first);
}

Row AfterSowing(const Goal& goal)
{
    constexpr int second = 1100, third = 4000;
    const int step = goal.row.step;
    // The bounds are strict, so step 1100 still belongs to the first part and step 4000 to the
    // second.
    const Row first = FirstOfKind(s_Tutorial::Sow, step > third ? third : step > second ? second : 0);
    const Units fields = UnitsOf(goal.unit);
    // Only this crop counts; a field with another one is as good as unsown here.
    const auto sown = std::ranges::count_if(
        fields, [&](const auto& field) { return field->pMtrlData[0].material_index == goal.value; });
    return sown > 0 ? AfterSoMany(first, int(sown)) : OpeningRow(first);
}

// A workshop's slots are filled, or emptied, one after the other.
Row AfterSlots(const Goal& goal, int slots, int done)
{
    const Row first = FirstOfKind(goal.kind);
    // Nothing done yet: the kind's first row that opens a step, even if an earlier row of that
    // kind stands within one.
    if (done == 0)
        return FirstStepOfKind(goal.kind);
    // More than one workshop can bring the sum above the slots of one, and then it tells nothing
    // about the step.
    if (done > slots)
        return nullptr;
    // One done leads to the step after the first, two to the step after that number plus 100.
    if (done < 3)
        return AfterSoMany(first, done);
    // Reached just with all three slots done, as the kinds with two slots stop at 2. It looks
    // beyond the three steps for one that opens with something other than filling.
    return FirstTutorialRow([step = first ? first->step : 0](const s_Tutorial& row) {
        return row.step > step + 200 && row.sub_step == 1 && row.kind != s_Tutorial::FillSlots;
    });
}

Row AfterTwoSlots(const Goal& goal)
{
    // Empty slots have nothing to collect, so two more hundreds are passed over. Slots that are
    // filled but not ready begin the step as usual.
    if (CountSlots(goal.unit, 2, IsFilled) == 0)
        return goal.NextStep(200);
    return CountSlots(goal.unit, 2, IsReady) > 0 ? goal.NextStep() : nullptr;
}

// Who has no keeper is led to hire one, or, in the step that sends one to work, back to where that began.
Row ToKeeper(Row row, Row otherwise)
{
    // The row's value is text, so the building's number is compared as text. A match leads to the
    // row before it, a null row to `otherwise`.
    return row && row->value == toText(workshop) ? Beside(row, -1) : otherwise;
}

Row AfterSendingKeeper(const Goal& goal)
{
    if (std::ranges::any_of(UnitsOf(workshop), HasWorker))
        return goal.NextStep();
    const Row hiring = FirstOfKind(s_Tutorial::HireKeeper);
    // Who has a keeper that isn't at work gets the step as it is; who has none goes to the hiring.
    return GetTuroHoreCount(keeper) > 0 ? nullptr : ToKeeper(hiring, Beside(hiring, 1));
}

Row AfterSendingBaker(const Goal& goal)
{
    const auto isBaking = [](const FieldUnitPtr& unit) {
        // The worker is tested first, so that a hero is looked up only by an index above 0.
        return HasWorker(unit) && GetUserHeroDataByUserIndex(unit->cur_hero_user_index).heroIndex == baker;
    };
    const Units workshops = UnitsOf(workshop);
    // Without a workshop neither this nor the last line applies, and the step begins as usual.
    if (!workshops.empty() && GetTuroHoreCount(baker) == 0)
        return goal.NextRow();
    return std::ranges::any_of(workshops, isBaking) ? goal.NextStep() : nullptr;
}

Row AfterZoo(const Goal& goal)
{
    const s_AnimalData& animal = GetAnimalDataByFieldUnitIndex(zoo);
    // An empty list of amounts needs nothing, which keeps front() from being called on it.
    const int needed = animal.animalMaterialAmount.empty() ? 0 : animal.animalMaterialAmount.front();
    if (!UnitsOf(zoo).empty())
        return goal.NextStep();
    // Too little material leads back by 300 in the numbering; with enough of it the step begins as
    // usual.
    return MaterialInvenCountByIndex(animal.animalMaterialIndex) < needed ? goal.NextStep(-300) : nullptr;
}

Row AfterDealer(const Goal& goal)
{
    const NpcShop& shop = My<NpcShop>();
    // The waiting time is asked first: a dealer already sent out skips further than one who is
    // merely there.
    if (shop.dealerEmployNextBuyTimeSpan > Duration())
        return goal.NextStep(200);
    return shop.npcShopDealerNum > 0 ? goal.NextStep() : nullptr;
}

// Unlike in `reached`, the answer is a row, and null means that the step begins with the row
// already taken.
const std::map<int, Row (*)(const Goal&)> elsewhere{
    {s_Tutorial::Build, AfterBuilding},
    {s_Tutorial::Harvest, AfterHarvest},
    {s_Tutorial::Sow, AfterSowing},
    {s_Tutorial::Place, AfterPlacing},
    {s_Tutorial::FillSlots, [](const Goal& goal) { return AfterSlots(goal, 3, CountSlots(goal.unit, 3, IsFilled)); }},
    {s_Tutorial::EmptySlots, [](const Goal& goal) { return AfterSlots(goal, 3, CountSlots(goal.unit, 3, IsEmpty)); }},
    {s_Tutorial::Expedition, AfterExpedition},
    {s_Tutorial::HoldsTown, AfterOrdering},
    {s_Tutorial::FillTwoSlots,
     [](const Goal& goal) { return AfterSlots(goal, 2, CountSlots(goal.unit, 2, IsFilled)); }},
    {s_Tutorial::CollectTwoSlots, AfterTwoSlots},
    {s_Tutorial::KeeperAtWork, AfterSendingKeeper},
    {s_Tutorial::BakerAtWork, AfterSendingBaker},
    {s_Tutorial::Zoo, AfterZoo},
    {s_Tutorial::Dealer, AfterDealer},
    {s_Tutorial::HireKeeper,
     [](const Goal& goal) {
         // Searched for again because the goal refers to a copy of the row, and Beside needs one
         // that lies in the table.
         const Row row = tutorialAllData.search(goal.row.index);
         return GetTuroHoreCount(keeper) > 0 ? nullptr : ToKeeper(row, goal.NextRow());
     }},
    {s_Tutorial::HireGuard, [](const Goal& goal) { return GetTuroHoreCount(guard) > 0 ? nullptr : goal.NextRow(); }},
};

// --- Which of them is it?

bool IsLookedUp(const s_Tutorial& row)
{
    // These kinds count buildings by finger_position_index. A row without one is passed over, and
    // a later row of the step may give the goal.
    const std::set<int> ofUnits{s_Tutorial::Harvest, s_Tutorial::FillSlots, s_Tutorial::EmptySlots};
    const bool isKnown = reached.contains(row.kind) || over.contains(row.kind) || elsewhere.contains(row.kind);
    return isKnown && (!ofUnits.contains(row.kind) || row.finger_position_index > 0);
}

std::optional<Goal> GoalOf(const s_Tutorial& begun)
{
    // It looks through the whole step, so the goal may come from a row other than the one that
    // begins.
    const s_Tutorial* row =
        FirstTutorialRow([&begun](const s_Tutorial& each) { return each.step == begun.step && IsLookedUp(each); });
    if (!row)
        return {};
    const int number = NumberIn(row->value);
    const bool isAboutCrop = row->kind == s_Tutorial::Harvest || row->kind == s_Tutorial::Sow;
    // Without a crop's number there is nothing to compare the fields with.
    if (isAboutCrop && number == 0)
        return {};
    return Goal{.kind = row->kind,
                .unit = row->kind == s_Tutorial::HoldsTown ? number : row->finger_position_index,
                .value = row->kind == s_Tutorial::Build   ? row->jumpto
                         : row->kind == s_Tutorial::Place ? row->index
                                                          : number,
                .row = begun};
}

} // namespace

bool TutorialManager::TutorialStepCompleteChk()
{
    constexpr size_t guildFloor = 6;
    // A copy, because Take below puts another row in place while the goal still refers to this
    // one.
    const s_Tutorial begun = tutorialData;
    std::optional<Goal> goal = GoalOf(begun);
    // The step pending at this place is about the guild's floor, whatever its rows say, so it
    // replaces the goal found. Goal can't be assigned, hence emplace.
    if (tutorialActiveEndStep[guildFloor] == begun.step)
        goal.emplace(Goal{.kind = s_Tutorial::GuildFloor, .row = begun});
    if (!goal)
        return false;
    // Asked before the other maps, since nothing may begin once the tutorial is pointless.
    if (const auto end = over.find(goal->kind); end != over.end() && end->second())
        return TutorialExit(), true;
    const auto goesOn = reached.find(goal->kind);
    const auto leads = elsewhere.find(goal->kind);
    const s_Tutorial* next = goesOn != reached.end() && goesOn->second(*goal) ? OrEnd(goal->NextStep())
                             : leads != elsewhere.end()                       ? leads->second(*goal)
                                                                              : nullptr;
    // The row taken by the caller stays, and false tells it to begin.
    if (!next)
        return false;
    if (next->index == 0)
        return TutorialExit(), true;
    // The row led to isn't checked in its turn, with one exception: when the keeper works already
    // and the next step follows, that step's goal may be reached as well. The result is then that
    // of the second check; otherwise false lets the new row begin.
    Take(*next);
    return goal->kind == s_Tutorial::KeeperAtWork && next->kind > 0 && next == goal->NextStep() &&
           TutorialStepCompleteChk();
}

void TutorialManager::TutorialStepCompleteChkForRoulette()
{
    // GoTo is tried only for a blocking row about the wheel. If no step follows, the present row
    // is shown anew, now with the server's news.
    if (TutorialState() && tutorialData.kind == s_Tutorial::Roulette && !GoTo(TutorialNextStepRow(tutorialData.step)))
        TutorialProgress();
}

// --- The level for which a row waits

void TutorialManager::TutorialLevelUpNeedExpSet()
{
    const auto user = UserDataManager::Instance();
    // A row of another kind falls back on tutoNextChkLv, whose 0 is never above the player's
    // level, so nothing is given.
    const int level = tutorialData.kind == s_Tutorial::UserLevel ? NumberIn(tutorialData.value) : tutoNextChkLv;
    // What is missing to fill the present level: with 380 of 500 it is 120.
    const int64_t missing = user->GetExpMax() - user->GetExp();
    if (!tutorialState || level <= user->UserLevel() || missing <= 0)
        return;
    Add_SaveActivity_List(e_RewardType::Exp, int(missing), 0);
    DBSend_Get_SaveActivity(e_SaveActivityType::TUTORIALEXP, {.netLock = true}).Then([user] {
        // Reckoned anew when the answer comes, as experience may have grown meanwhile: after 50
        // more, 70 of the 120 are added. The lower bound of 0 keeps an overfull bar from taking
        // any away.
        user->AddExp(std::max<int64_t>(user->GetExpMax() - user->GetExp(), 0), false);
    });
}

} // namespace quillhaven
