// The board of the race: all missions of the guild, and who has taken them.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"
#include "guild/raid/cowork/guild_missions.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

class Countdown;
class UIPanelGuildCoworkScript;

class CoworkMissionItem : public Touchable
{
public:
    void itemSet(const s_CoworkMissionUserData&, bool isSelected);
    void PlayResult(); // of the player's own

    void on_click() override;

    static void describe(Class<CoworkMissionItem>);

private:
    void ShowTaker(const s_CoworkMissionUserData&);

    int mission = 0;
    Ref<Object> missionObj, memberObj; // what there is to do, or who does it
    Ref<Object> checkObj, disableObj;  // the player does, or somebody else
    Ref<Object> lockObj, successObj, failObj, selectObj;
    Ref<Sprite> missionSprite;
    Ref<TextureView> missionTexture, memberTexture;
    Ref<Label> missionPoint, memberName, lockLv;
};

class CoworkMissionScroll : public CellScroll
{
public:
    void StartCoworkMissionScroll(); // with all missions
    void OpenCoworkScroll();         // as the board is now
    void ShowGuildMemberBtnClick();

    static void describe(Class<CoworkMissionScroll>);

private:
    void FillCell(Object& cell, int place) override;
    void ShowMine();
    UIPanelGuildCoworkScript& Race() const;

    std::vector<int> missions;      // that it shows
    bool gIsShowGuildMember = true; // also those that are taken
    Ref<Sprite> gShowGuildMemberSprite;
    Ref<Countdown> gRemainRefreshTimeLabel; // until finished ones make room
};

} // namespace quillhaven
