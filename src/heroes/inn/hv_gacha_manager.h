// The inn's draws and its heroes for sale, as the server has told them; what is free or new there shows on the inn in
// the town.
#pragma once

#include "core/next_question.h"
#include "core/singletons.h"
#include "data/reward_item.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct s_EventGachaData;

// What draws cost, and how many are free.
struct s_UserGachaData
{
    int goldOneCount = 0, goldTenCount = 0, cashOneCount = 0, cashTenCount = 0; // prices; "ten" are five
    int goldDiscount = 0, cashDiscount = 0, fristDiscount = 0; // percent off five; off the first cash five
    int cashBuyCount = 0;                                      // cash fives drawn so far
    int goldFreeMaxCount = 0, cashFreeMaxCount = 0;            // a day
    int goldFreeUseCount = 0, cashFreeUseCount = 0;
    Instant resetWaitTime;                        // the next day, for the free ones
    Instant goldCuponWaitTime, cashCuponWaitTime; // the next free one
    int rareCashCount = 0, rareItemKey = 0;       // a rare hero for sale, and until when
    std::string rareMaxTime;
    s_RewardItemData rareItemData;
};

struct s_InnSellHeroData
{
    int heroIndex = 0;
    std::vector<int> skillList;
    int rare = 0, grade = 0, point = 0;
    int gold = 0, cash = 0; // its price is one of them
    int discount = 0;       // percent, already taken off
    bool isSoldOut = false;

    bool operator==(const s_InnSellHeroData&) const = default;
};

class HVGachaManager : public HVSingleton<HVGachaManager>
{
public:
    void Init();   // the town is being loaded: the heroes for sale are no news
    void Forget(); // all that was told to the player who leaves

    const s_UserGachaData& UserGachaData() const { return userGachaData; }
    void SetUserGachaData(const s_UserGachaData&);
    void CountCashFive();       // the first one is cheaper
    bool FreeGoldGacha() const; // one is free now
    bool FreeCashGacha() const;
    bool HasFreeDraw() const { return FreeGoldGacha() || FreeCashGacha(); }
    void FreeGachaCheck(); // marks the inn when something is free

    enum InnBallon
    {
        None,
        FreeDraw,
        NewHeroes,
    };
    InnBallon InnBallonType = None; // what the visitor at the inn tells of

    // Heroes for sale: others after a while, or at once for cash or a video.
    std::vector<s_InnSellHeroData> InnSellHeroList;
    bool isResetList = false; // others wait there, unseen
    void SetIsResetList(bool);
    bool AreHeroesKnown() const { return isFirstSet; } // or those who come next are no news
    Instant InnHeroResetTime() const { return innHeroResetTime; }
    void SetInnHeroResetTime(Instant);
    Duration RemainInnHeroResetTime() const;
    void StartResetInnHeroTimer(); // asks for others when the time has come
    void StopResetInnHeroTimer();
    Running askedForOthers; // until they are here, nobody can tell who is hired

    int InnHeroResetAdLevel = 0, InnHeroResetAdCount = 0, InnHeroResetAdMaxCount = 0; // videos: from which level
    Instant InnHeroResetAdCoolTime;
    bool IsVideoReady() const;

    // Draws of events, in EventGachaDataTable.
    void EventGachaInit() { ActiveEventGachaIndex.clear(); }
    void SetEventGachaServerData(const s_EventGachaData&); // only what the server decides is taken from it
    void UpdateEventGachaRemainigCount(int index, int remaining);
    std::vector<s_EventGachaData> GetActiveEventGachaList() const; // the next to begin first

    void on_update() override;

private:
    void BeginNextDay();
    Sequence WaitForNewHeroes();

    s_UserGachaData userGachaData;
    Instant innHeroResetTime;
    std::vector<int> ActiveEventGachaIndex;
    bool isFirstSet = false; // the heroes for sale came with the town
    bool isFreeShown = false;
    Running resetTimer;
    NextQuestion otherHeroes; // may be asked for
};

inline Ref<HVGachaManager> InnManager()
{
    return HVGachaManager::Instance();
}

} // namespace quillhaven
