// A citizen. Some stand about, some pace up and down, and some walk from door to door; each has something to say to who
// touches them, and a coin the first time.
#pragma once

#include <set>

#include "engine/time_values.h"
#include "town/people/citizen_tables.h"
#include "town/people/town_walker.h"

namespace quillhaven
{

struct s_FixedChargeData;

// They have paid already, by their rows. The server tells as the town opens.
struct MetToday
{
    std::set<int> citizens;
};

class CitizenController : public TownWalker
{
public:
    int citizenIndex = 0; // the row of citizenDataList; each has one citizen at most

    // `subscription` and `noAds` tell which offer brought them; -1: none.
    void CitizenDataSetting(int citizen, int hero, int subscription = -1, int noAds = -1);
    void TakeOver(const CitizenController& former); // the same one in other clothes
    void StayLonger(int noAds);                     // if this offer ends later than theirs

    void TouchOnCitizen() override;
    void SetRewardSkill(int kind); // their costume has earned something: 1 gold, 2 experience, 3 gems
    void CollectSkillReward();     // if it has

private:
    // What a subscriber's companion shows over their head.
    enum class Gift
    {
        Unknown,
        Waits,
        EndsSoon,
        Received,
    };

    Sequence Do_AI() override;
    void StepAside();
    Sequence Stand();
    Sequence Pace();
    Sequence Perform();
    Sequence Roam();
    int64_t GoalOwner() const override;

    const s_CitizenNpcData& Row() const { return citizenDataList.find(citizenIndex); }
    double Idle();
    double Act();
    void StartWalking();
    double Pose(const std::string& type, const std::string& name, const std::string& left, const std::string& right);
    void Feel(int emoticon);
    void Invite();
    void ShowIcon(const std::string& icon, int ani, int bubble = 1);

    void GiveFirstReward();
    void GiveSkillReward();
    std::string NextLine();
    std::string LineOfCompanion();
    bool HasLeft() const; // with the end of what they stand for
    std::string TimeWithoutAds() const;

    const s_FixedChargeData* Subscription() const; // none once it is over
    static Gift GiftOf(const s_FixedChargeData&);
    void ShowGift();
    void BeginNextDay(); // with another gift, or none once the subscription is over
    void AskForGift();
    void CallBackDailyReward();

    int fixedChangeIdx = -1, noAdsPackageDataIndex = -1;
    bool touch_first = false; // somebody has
    int touch_count = 0;
    int SkillRewardType = 0;
    Gift gift = Gift::Unknown;
    Instant giftsEnd; // the end of the day of which they know; none without a subscription
};

} // namespace quillhaven
