// A resident. They live their days like citizens; now and then they ask for goods, and after a while they have made
// something for the player. What the server knows of them stands in CitizenManager's list.
#pragma once

#include "town/people/residents.h"
#include "town/people/town_walker.h"
#include "town/people/visitor_tables.h"

namespace quillhaven
{

class PendingAnswer;
struct s_RewardItemData;

class VipController : public TownWalker
{
public:
    int64_t Resident() const { return vip_guid; }

    void VipDataSetting(int64_t resident);

    void TouchOnCitizen() override;
    void SetCallBackIdle(const PendingAnswer&); // waits for it
    void HelpIsClosed();                        // the window in which the player gives what they ask for

    // What the server has answered, and the player has received.
    void CallbackAskReward(const std::vector<s_RewardItemData>&);
    void CallbackTaskTime(const s_RewardItemData& made);
    void CallbackExpired();

    void on_shown() override;
    void on_destroy() override;

private:
    using Rows = std::vector<int> s_VipInfoData::*; // of vipAniDataList; one of them is played
    using Lines = std::vector<std::string> s_VipInfoData::*;

    enum class Wish
    {
        Nothing,
        Goods,
        ToGive, // what they have made
    };

    const s_VipData& Record() const;
    const s_VipInfoData& Kind() const { return vipInfoDataList.find(Record().vip_index); }
    int64_t GoalOwner() const override { return vip_guid; }
    bool Visits(const FieldUnit&) const override;

    Sequence Do_AI() override;
    Sequence Roam();
    Sequence Pace();
    Sequence Stay();
    double Act(); // as they feel; returns how long it takes
    double Play(Rows);
    Sequence GetCompany(int ani);

    Sequence HaveWishes();
    void Think();
    Wish CurrentWish() const;
    bool MayAsk() const;
    void Ask();
    void ShowWish();
    std::string IconOf(Wish) const;

    void OpenHelp();
    void Greet();
    void Chat();
    void HearAction() const;
    void React(Rows, Lines);
    void MakeFieldCharDial(Lines);

    int64_t vip_guid = 0;
    Running asking;               // the server
    bool IsFocusedHelpUI = false; // the window is open
    bool IsFirsitAction = true;   // does something for its own sake before it wishes anything
    bool isWalking = false;
    double reaction = 0; // seconds of it, before the day goes on
    int curVipAniData = 0;
    vec3 shift{0}; // from where they stood before this action
    Lines dial = &s_VipInfoData::ani_dial_normal;
    std::string shownIcon;
    Ref<Object> subVipCharObj;
    Running co_Wishes, co_SubVip;
};

int GiftOfOperationEvent(); // a material that comes on top of a reward; 0: nothing

} // namespace quillhaven
