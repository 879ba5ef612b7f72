// Who lives in the town: citizens, who walk there, and residents, whom the player invites.
#pragma once

#include <set>

#include "core/singletons.h"
#include "town/people/residents.h"
#include "user/records/town_places.h"

namespace quillhaven
{

class CitizenController;
class VipController;
struct s_CitizenNpcData;
struct s_RewardItemData;
struct s_VipAniData;

enum class e_CitizenType
{
    CitizenType1 = 1, // the town has some of each of the first three
    CitizenType2,
    CitizenType3,
    CitizenType4,
    CitizenType5, // comes with a subscription
    CitizenType6, // comes with the town without advertisements
    CitizenNpc,
    FactoryOneNpc,
    FactoryTwoNpc,
    VipType0,   // residents: roams
    VipType1,   // stays where they are
    VipType2,   // paces between two places
    VipSubType, // keeps a resident company for a while
    VipTestType,
};

// What the player can do in the building shop about residents.
struct VisitorMarks
{
    bool isNew = false, canRise = false, canMoveIn = false;
};
VisitorMarks MarksOfVisitors(int castleLevel);

class CitizenManager : public NamedManager<CitizenManager>
{
public:
    static constexpr const char* objectName = "CitizenManager";

    // Citizens, in citizen_manager_citizens.cpp. They come one a frame.
    bool create_FirstCitizenSetting = false; // all have come, or none shall
    void InstanceCitizenObjects();
    void ClearCitizenObjects(); // no more of them come
    // With a hero's looks. `subscription` and `noAds` tell which offer brings them; -1: none.
    void MakeDirectCitizen(e_CitizenType, int hero, int subscription, bool focus, int noAds);
    Ref<Object> GetCitizenGroup();
    vec3 Find_Start_FiedUnit() const; // the door of some building; 0 where there is none
    vec3 PlaceToStroll() const;       // for who is new here: some piece of road, or else such a door
    std::string GetNpcMentByLevel() const;

    // The player's own figure, which walks here and stands in a friend's town.
    void SetVisibleMyNpc(bool);
    void ReloadMyUserChar();            // has changed clothes
    bool SetMyNpcSkillReward(int type); // has earned something; false: nobody sees it now
    void CollectMyNpcSkillReward();     // before it changes the clothes that have earned it
    void MakeFieldUserChar();
    void ChangeAniFieldUserChar(int type); // 1 greets, 2 cries, 3 is done
    void VisibleFieldUserChar(bool);

    // They fly to the HUD, one by one, as long as whoever gives them is in town.
    void FlyRewards(const Ref<Object>& giver, const std::vector<s_RewardItemData>&, double apart = 0.7,
                    float lower = 0); // each begins so far below the one before

    // Nobody goes where somebody else is going.
    bool HaveAGoal(vec3 place) const;
    void AddGoalPos(const s_VipPos&);
    void SubGoalPos(int64_t owner);
    void ClearGoalPosList() { vipGoalPosList.clear(); }

    // Residents, in citizen_manager_residents.cpp. The list has one entry for each row of vipInfoDataList.
    std::vector<s_VipData> myAllVipList;
    std::set<int> newMarkList;                           // whom the player has already seen in the building shop
    int buy_vipIndex = -1;                               // whom the player is buying
    const s_VipData& GetVipData(int64_t resident) const; // nobody's where there is none
    const s_VipData& GetVipDataByIndex(int kind) const;
    std::vector<s_VipData> GetFieldCitizenListOnBuildingShop() const;
    int GetPlacedFieldCitizenCount() const;
    int GetRequestedVipCount() const;

    void RenewVipListAll(const std::vector<s_VipData>& owned);
    void UpdateVipData(const s_VipData& owned); // of one kind
    void MakeVip(bool focus);                   // those who should be in the town and aren't yet
    Ref<Object> CreateFieldSubVip(const s_VipAniData&, vec3 place);
    Ref<Object> GetVipGroup();

    bool UpdateRequestState(int64_t resident, RequestState, bool isEvent);
    void UpdateVipAskData(int64_t resident, const s_VipAskData&);
    bool ClearVipAskData(int64_t resident);

    // What the server has answered.
    void BuyPeopleCallBack(int64_t resident, Instant coolTime, Instant taskTime);
    void UpgradePeopleCallBack(int64_t resident, int grade, int eventKind);
    void UpdatePeopleCallBack(int64_t resident, int place, bool eventEnds);
    void UpdateMtrlPeopleReward(int64_t resident, bool isExpired, Instant coolTime);
    void UpdatePeopleTimeTask(int64_t resident, Instant next);

    void StopAllVipGroup(); // the player leaves the town
    void DeleteAllVipGroup();
    void VipPeopleRemoveSpeechBubble();

private:
    s_VipData* FindResident(int64_t resident);
    bool IsSeasonGuest(const s_VipData&) const; // comes with the season's event
    Ref<VipController> FigureOf(int64_t resident);
    Ref<VipController> MakeVipCitizen(const s_VipData&);
    vec3 PlaceFor(const s_VipData&) const;
    void RemoveFigure(int64_t resident);
    Sequence RunVipProc(bool focus);

    Sequence FirstCitizenSettingCoroutine();
    Ref<CitizenController> MakeCitizen(const s_CitizenNpcData&, int hero, int subscription = -1, int noAds = -1);
    Sequence CoDelayCustomSkillReward(Ref<Object> giver, std::vector<s_RewardItemData>, double apart, float lower);

    Running settingUp, Co_RunVipProc;
    Ref<Object> vipGroup, myNpcObj, userNpcObj;
    bool first_MyNpc_Flag = true; // the player's own figure may be seen
    int userNpcActionType = 0;
    std::vector<s_VipPos> vipGoalPosList;
};

} // namespace quillhaven
