// Friends look after one another's towns. Something has befallen workshops there: the player taps one after the other,
// and the last one brings a reward. At home, the pictures of those who were here wait over the player's own workshops
// and over monsters of the night, each for a tap.
#pragma once

#include "core/singletons.h"
#include "social/friends/friend_care.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class FriendCareScript;

class FriendCareManager : public NamedManager<FriendCareManager>
{
public:
    static constexpr const char* objectName = "FriendCareManager";

    void StartFriendCareWork(bool friendTown); // the town stands
    void ClearCorutine();                      // the player leaves it

    // --- In a friend's town

    void Init_CareData() { friendCareState = {}; }
    void Init_FriendCare();                           // as the list of friends has told
    void Rev_FriendCareState(int64_t host, int done); // how far the player has come there; host 0: this one
    bool Touch_Care_Unit(const std::string& unitGuid, int unitIndex); // false: it doesn't wait for help
    void AddCompleteCount();                                          // a workshop is well again
    void UserInfoUpdateCheck();                                       // the player's own money, after they have helped

    // --- At home

    std::vector<s_HomeCareFriend> homeCareFriendList, homeNightActFriendList; // who was here
    void CollectHomeCare(FriendCareScript&); // its picture has been touched: it goes, or makes room for the next one

private:
    Sequence UpdateFriendCareWork();
    Sequence BuildFriendCareWork();
    void ShowCareCount() const;
    void CompleteCare();

    Sequence BuildHomeCareWork();

    s_FriendCareState friendCareState;
    bool update_uinfo = false;   // the server's figures are to be asked for
    size_t useCareFriendIdx = 0; // so many of those who cared have got a place
    Running care_coroutine, placing;
};

} // namespace quillhaven
