// How the guilds of the league have done in the race: a small ceremony. The first three arrive one after the other, the
// others follow in a list. A tap on a guild then shows its medals.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "engine/ui/tween.h"
#include "guild/raid/cowork/guild_missions.h"

namespace quillhaven
{

class UvAnimation_UI;

// A place, on the podium or in the list.
class GuildCoworkActionItem : public Touchable
{
public:
    Sequence Arrive(s_GuildMissionRankData, int guilds);
    void ShowArrived(const s_GuildMissionRankData&, int guilds); // as it stands at the end
    void Leave();                                                // nobody has it
    void MarkOwn(bool isOwn) { gMyGuildCheckObj->setActive(isOwn); }

    bool gIsBtnCanWork = false;

    void on_click() override;

    static void describe(Class<GuildCoworkActionItem>);

private:
    bool IsOnPodium() const { return bool(gCharTrf); }
    void SetItemGuildData(const s_GuildMissionRankData&, int guilds);
    void DressRunner();
    void TopCharAni(bool isAtGoal);
    void ShowRank(bool isShown);
    void ShowName(bool isShown);

    s_GuildMissionRankData gItemData;
    bool isRanked = false;

    Ref<Label> gGuildNameLabel, gGuildPointLabel, gGuildRankLabel;
    Ref<Sprite> gGuildSprite;
    Ref<Object> gMyGuildCheckObj, gGuildNameObj;
    // On the podium
    Ref<Object> gCharTrf, gGoalItemObj, gRaceParticle, gEndParticle, gTopRankSprite, gNormalRankSprite;
    Ref<UvAnimation_UI> gUVAni;
    Ref<Object> gActionCharObj;
    std::string gCharStartAniName = "None_Walk", gCharGoalAniName = "None_Horray";
    vec3 gCharActionStartRot{0, 90, 0};
    float gGoalItemShowDelay = 0.5f, gActionStopDelay = 0.1f, gActionItemDelay = 0.2f, gTopRankDelay = 0.3f,
          gNextItemShowDelay = 0.3f; // seconds
};

class GuildCoworkItemBase : public Component
{
public:
    void CheckItemSet();                                    // shows the manager's list
    void ShowStanding(std::vector<s_GuildMissionRankData>); // by rank; the first time with the ceremony

    virtual bool ShowsMedals() const { return true; } // a guild's, when it is tapped

    static void describe(Class<GuildCoworkItemBase>);

private:
    Sequence Play();
    void SetedAllItem();
    std::vector<Ref<GuildCoworkActionItem>> Places() const;

    std::vector<s_GuildMissionRankData> gGuildMissionRankDataList;
    std::vector<Ref<GuildCoworkActionItem>> gTopObjList, gBottomObjList;
    bool gIsSetItem = false;
    Running playing;
};

} // namespace quillhaven
