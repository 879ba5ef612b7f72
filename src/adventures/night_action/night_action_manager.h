// Trouble at night: monsters come to a friend's town, one by one. Whoever drives them off may then play for gold, three
// levels against trolls, a kraken or a thief.
//
// Its sources go by subject: night_action_manager.cpp has the tables and the visit, night_action_manager_play.cpp the
// play.
#pragma once

#include "adventures/night_action/night_action_tables.h"
#include "core/singletons.h"

namespace quillhaven
{

class MainMenuNightActionBtnGroupScript;
class NightActionCharScript;
class NightActionPlayScreen;

class NightActionManager : public HVSingleton<NightActionManager>
{
public:
    enum Kind // night_action_type
    {
        Trolls = 1,
        Kraken,
        Thief,
    };

    // --- The tables

    // The first ones; none are rows of zeros. Rewards are those for the player's level.
    s_NightActionData GetNightActionAllDataByNightActionIndex(int index) const;
    const s_NightActionRewardData& GetNightActionRewardAllData(int actionType) const;
    int GetNightActionPlayIndex(int playerLevel) const; // one that the level allows, by chance; 0: none

    // --- The visit

    void StartNightFriend(int actionIndex, int killCnt); // so many are gone already
    Ref<Object> StartNightHome(int actionIndex);         // somebody was here and stands in the player's own town
    void EndNightHome(const Ref<Object>& guest);         // and leaves
    void ResetNightActionData();                         // whatever is left of a night
    void CheckTouchInfoText(bool state);                 // the hint may show
    void ForcesTestPlayStart() { checkTime = 0; }        // the next monster comes at once

    void FirstEventPlayCharTouch(const Ref<Object>& touchCharObj);   // it is driven off
    Sequence RewardSocialPoint(vec3 place);                          // for that
    Ref<MainMenuNightActionBtnGroupScript> GetNightActionBtnGroup(); // made at its first use, and in each town
    void StartSecondEventPlay();                                     // the player goes to play

    // --- The play

    void SecondNightActionPlay();          // the screen has counted down
    void StartNightActionLevel(int level); // from 1
    void EnableFieldKraken(bool shown);
    void EnableFieldKrakenCollider(bool touchable);
    Ref<NightActionCharScript> regenCharModel; // the kraken or the thief

    void NightCharTouchCount(int regenLevel);  // one of that level was hit
    void NightCharDeleteCount(int regenLevel); // and is gone
    void MakeTouchEff(const Ref<Object>& touched);
    void MakeTouchEndEff(vec3 position);

    // Where monsters can turn up
    void MakeRegenPosition(int positionX, int positionZ, int regenDistance);
    s_FieldRegenPosition GetMakePosition();  // taken from now on; number 0 when there is none
    void DisablePosition(int positionIndex); // is free again

    void NightActionPlayEnd(); // with what was earned
    void NightActionPlayKrakenEnd(int touchCount);
    void NightActionPlayBreak(); // without

private:
    // The visit
    Sequence FirstEvent();
    Sequence WaitInTown(double wait);
    Ref<Object> AddCharacter(int charIndex);
    Ref<Object> MakeEventChar();
    void ShowFirstEventPlayChar();
    void FirstEventEndCharMake();
    vec3 PlaceForEventChar();
    Object& GetNightCharGroup();
    void ClearCharacters();

    // The play
    Sequence PlayLevel(int level);
    void BeginLevel(int level);
    void Stir(int level);
    void ShowTimeLeft() const;
    void MakeFieldChar(int regenLevel);
    void MakeFieldKraken();
    void MoveFieldKraken(int regenLevel);
    void MoveFieldGoblin();
    Ref<NightActionCharScript> AddPlayChar(int regenLevel, const s_FieldRegenPosition&);
    void FinishPlay();
    static void TellPlay(std::string_view event, int kind);

    std::vector<s_FieldRegenPosition> regenPosition;

    bool playNightAction = false; // there is trouble in this town
    s_NightActionData nowNightActionData;
    int nowFirstCharKillCount = 0;
    double checkTime = 0;              // seconds until the next monster
    double actionTime = 0;             // seconds left of the play
    std::vector<int> monstarCountList; // how many are gone, level by level

    Ref<Object> nightCharGroup;
    Ref<MainMenuNightActionBtnGroupScript> btnGroupPrefab;
    Ref<NightActionPlayScreen> playScreen;
};

} // namespace quillhaven
