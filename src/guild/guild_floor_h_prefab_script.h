// A floor in the guild's hall: who looks after it, and the player's own part in what goes on there.
#pragma once

#include "core/next_question.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class GuildFloorHScroll;
class GuildMainDonationItem;
class GuildMainRaidItem;
class GuildNpcPositionGroupScript;
class MemberMissionItem;
class MemberTradeItem;

// How a kind of race is announced.
struct s_RaceTypeImage
{
    int raceType = 0; // from 1, as the server counts
    int imgNum = 0;   // of the floor's picture
    int topNameTextNum = 0, startRaceTextNum = 0;

    static void describe(Class<s_RaceTypeImage>);
};

class GuildFloorHPrefabScript : public Touchable
{
public:
    int floorIndex = 0; // see GuildFloor
    Ref<GuildFloorHScroll> guildFloorHScroll;

    void StartGuildFloorPrefab(int floorIndex);

    // The player comes back from there.
    void UpdateFloorMyTradeItem();
    void UpdateFloorMyCoworkItem();
    void UpdateRaidReward();

    void on_create() override;
    void on_click() override;

    static void describe(Class<GuildFloorHPrefabScript>);

private:
    void ShowRoom();
    void ShowRaceRoom();
    Sequence ShowTrade();
    Sequence ShowMission();
    void SetMissionItem();
    void CheckRaidReward();
    void TimeHasCome() { start(LoadAnew()); }
    Sequence LoadAnew();

    std::vector<s_RaceTypeImage> gRaceTypeImageList;
    std::string gBackTexBasicName; // and the race's number: the floor's picture
    size_t gRaceTypeIndex = 0;
    Running coming; // what the floor has to wait for
    NextQuestion nextOpening;

    Ref<Label> singLabel;
    Ref<TextureView> mainBackTex;
    Ref<GuildNpcPositionGroupScript> npc;
    Ref<MemberTradeItem> myTradeItem;
    Ref<MemberMissionItem> myMissionItem;
    Ref<GuildMainDonationItem> gDonationItem;
    Ref<GuildMainRaidItem> myRaceItem;
};

} // namespace quillhaven
