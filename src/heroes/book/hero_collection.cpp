/*
 * Keeps the player's record of met heroes and taken rewards, works out from it which pages deserve
 * attention, and decides when a balloon stands over the collection building and the two houses of
 * offers. The record lives in HeroBook and the houses' state in OfferHouses, both reached through
 * My. The checks are sequences driven by e_CheckState: a state other than CHECK_IDLE must be set
 * before a check is started, or it ends at once. Each check returns its state to CHECK_IDLE when
 * it has decided.
 */
#include "heroes/book/hero_collection.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "core/game_time_manager.h"
#include "core/session.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "services/ad_requests.h"
#include "services/partner_offers.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "town/views/unit_parts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Indexed by house number, which is also the value of eOfferwallType, so the order must match:
// Placement is 0 and Partner is 1.
constexpr FIELD_UNIT_TYPE housesOfOffers[] = {FIELD_AD_HOUSE, FIELD_AD_HOUSE_OFFERWALL};

// A missing key counts as false, and looking does not add it, as operator[] would.
bool IsSet(const std::map<int, bool>& flags, int key)
{
    const auto flag = flags.find(key);
    return flag != flags.end() && flag->second;
}

bool IsNewHero(int kind)
{
    return IsCollectedGetNewHero(kind) == NEW_COLLECTED;
}

// The last of them; 0 when there is none.
int BoxOfNewHero(const s_CollectData& page)
{
    const auto& kinds = page.collect_hero_list;
    // Searching from the back, base() points one past the hero found, which is its box counted
    // from 1. With kinds 7, 9, 4 and only 9 new, the result is 2; with none new, base() is the
    // beginning and the result 0.
    return int(std::find_if(kinds.rbegin(), kinds.rend(), IsNewHero).base() - kinds.begin());
}

// Shows a balloon over a building, or takes it away.
void ShowOverRoof(FIELD_UNIT_TYPE type, bool isShown, void (FieldUnitObject::*balloon)())
{
    // Does nothing when no such building is found. The balloon is called only when isShown is
    // true, so callers that take one away may pass nullptr.
    const auto building = PartOf<FieldUnitObject>(FieldUnitManager::Instance()->GetUnitOfType(type));
    if (building && isShown)
        (building.get()->*balloon)();
    else if (building)
        building->DeleteBalloonVisible();
}

bool MayOpenForFree(size_t house)
{
    // The moment of reopening itself already counts as free.
    return My<OfferHouses>().userADUnitReopenTimeArr.at(house) <= GameTimeManager::Instance()->g_ServerTime;
}

void DecideForHouse(int house)
{
    const bool isFree = MayOpenForFree(house);
    ShowOverRoof(housesOfOffers[house], isFree, &FieldUnitObject::ShowADUnitFreeIcon);
    if (isFree)
        My<OfferHouses>().userADUnitReopenTimeArr[house] = {};
}

Sequence ComputeHeroCollect()
{
    HeroBook& book = My<HeroBook>();
    if (book.myHeroCollectState == CHECK_IDLE)
        co_return;
    // A check restarted during the wait finds CHECK_WAITS, which is not idle, and so asks again.
    book.myHeroCollectState = CHECK_WAITS;
    co_await DBSend_GetMyHeroCollect();
    ShowOverRoof(FIELD_COLLECT, IsRewardAllCollect(), &FieldUnitObject::ShowReadyCollectReward);
    book.myHeroCollectState = CHECK_IDLE;
}

Sequence ComputeADUnitCoolTime(int house)
{
    // This reference into OfferHouses is held across the wait below, so the object must stay where
    // it is until the sequence ends.
    int& state = My<OfferHouses>().curADUnitStateArr.at(house);
    if (state == CHECK_IDLE)
        co_return;
    // Only CHECK_ASKS leads to the server. CHECK_DECIDES goes straight to the decision with the
    // times already at hand.
    if (state == CHECK_ASKS)
    {
        state = CHECK_WAITS;
        ShowOverRoof(housesOfOffers[house], false, nullptr);
        co_await DBSend_GetOfferWallAlert(house);
    }
    DecideForHouse(house);
    state = CHECK_IDLE;
}

} // namespace

// The book

void ClearCollectData()
{
    HeroBook& book = My<HeroBook>();
    book.userHeroCollectData.clear();
    book.userHeroCollectRewardData.clear();
    book.userHeroGetNewCollect.clear();
}

// Marks the hero as met but not as new; newness is kept apart in userHeroGetNewCollect.
void AddNewCollectHero(int kind)
{
    My<HeroBook>().userHeroCollectData[kind] = true;
}

void AddCollectRewadState(int page)
{
    My<HeroBook>().userHeroCollectRewardData[page] = true;
}

bool IsCollectedHero(int kind)
{
    return IsSet(My<HeroBook>().userHeroCollectData, kind);
}

bool IsCollectedReward(int page)
{
    return IsSet(My<HeroBook>().userHeroCollectRewardData, page);
}

// An absent entry means the hero was not among the new ones, true means still new, and false means
// new but already looked at.
e_NewCollectState IsCollectedGetNewHero(int kind)
{
    const auto& heroes = My<HeroBook>().userHeroGetNewCollect;
    const auto hero = heroes.find(kind);
    if (hero == heroes.end())
        return NOT_NEW_COLLECTED;
    return hero->second ? NEW_COLLECTED : NEW_COLLECTED_SEEN;
}

// Changes an existing entry and adds none, so a hero outside the new ones cannot become new here.
bool SetCollectedGetNewHero(int kind, bool isNew)
{
    auto& heroes = My<HeroBook>().userHeroGetNewCollect;
    const auto hero = heroes.find(kind);
    if (hero != heroes.end())
        hero->second = isNew;
    return hero != heroes.end();
}

e_CollectState IsCollectState(const s_CollectData& page)
{
    if (IsCollectedReward(page.collect_index))
        return COLLECT_REWARDED;
    // Kinds of 0 or below are empty places and do not hold the page back: 5, 0, 0 is complete once
    // hero 5 is met. An empty list is complete too.
    const bool isComplete =
        std::ranges::all_of(page.collect_hero_list, [](int kind) { return kind <= 0 || IsCollectedHero(kind); });
    return isComplete ? COLLECT_COMPLETE : COLLECT_INCOMPLETE;
}

int GetCountRewardThema(const s_ThemaBookData& theme)
{
    return int(std::ranges::count_if(theme.collect_list, IsCollectedReward));
}

// Example: page 0 is rewarded, page 1 is incomplete with a new hero in box 2, and page 2 is
// complete with none new. The result is rewardPage 2, newHeroPage 1 and newHeroBox 2.
CollectMarks IsAnyRewardCollect(const s_ThemaBookData& theme)
{
    CollectMarks marks;
    for (int number = 0; number < int(theme.collect_list.size()); ++number)
    {
        const s_CollectData* page = heroCollectData.search(theme.collect_list[number]);
        // A page missing from the table passes as rewarded, so it is skipped before the pointer is
        // used below. New heroes on rewarded pages are passed over as well.
        const e_CollectState state = page ? IsCollectState(*page) : COLLECT_REWARDED;
        if (state == COLLECT_REWARDED)
            continue;
        if (state == COLLECT_COMPLETE && !marks.rewardPage)
            marks.rewardPage = number;
        const int box = BoxOfNewHero(*page);
        if (box > 0 && !marks.newHeroPage)
        {
            marks.newHeroPage = number;
            marks.newHeroBox = box;
        }
    }
    return marks;
}

bool IsAnyNewHeroOrRewardCollect(const s_ThemaBookData& theme)
{
    const CollectMarks marks = IsAnyRewardCollect(theme);
    // These test whether a page was found, not its number, so page 0 counts.
    return marks.rewardPage || marks.newHeroPage;
}

bool IsRewardAllCollect()
{
    constexpr int themes = 6;

    // Themes are numbered from 1, and the search stops at the first with something to show.
    for (int theme = 1; theme <= themes; ++theme)
        if (IsAnyNewHeroOrRewardCollect(heroCollectThemaBook.find(theme)))
            return true;
    return false;
}

void StartHeroCollectTimer()
{
    WithSession().restart(My<HeroBook>().Co_CollectSystem, ComputeHeroCollect());
}

// The houses of offers

void InitOfferwallTime()
{
    // A check resuming from its wait decides without looking at its state again, so it has to be
    // stopped for idle to hold.
    StopADUnitCoolTimer();
    OfferHouses& houses = My<OfferHouses>();
    houses.isUpdate_ADUnitCoolTimeArr.fill(false);
    houses.curADUnitStateArr.fill(CHECK_IDLE);
}

void SetOfferwallTime()
{
    OfferHouses& houses = My<OfferHouses>();
    houses.isUpdate_ADUnitCoolTimeArr.fill(true);
    // Skips the question to the server; the balloons change when the checks are started.
    houses.curADUnitStateArr.fill(CHECK_DECIDES);
}

void ResetOfferWallTime(eOfferwallType type)
{
    if (type == eOfferwallType::Partner)
        ShowOfferwall();
    else
        AuthManager::Instance()->ShowPlacement("OfferWall");
    const size_t house = size_t(type);
    // The offers open in either case. Only a house whose time has come is set to ask the server at
    // its next check.
    if (!MayOpenForFree(house))
        return;
    OfferHouses& houses = My<OfferHouses>();
    houses.isUpdate_ADUnitCoolTimeArr[house] = true;
    houses.curADUnitStateArr[house] = CHECK_ASKS;
}

void StartADUnitCoolTimer(int house)
{
    WithSession().restart(My<OfferHouses>().Co_ADCoolTimeCheckArr.at(house), ComputeADUnitCoolTime(house));
}

void StopADUnitCoolTimer()
{
    for (Running& check : My<OfferHouses>().Co_ADCoolTimeCheckArr)
        check.stop();
}

} // namespace quillhaven
