// The way past the monsters of the raid: eight stages, and what is known of the one that the player has chosen.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "guild/raid/guild_raids.h"
#include "ui/widgets/countdown.h"

namespace quillhaven
{

class RaidMapStageItem : public Component
{
public:
    int StageNum = -1;

    void SetItem(int stage); // nobody has chosen it yet
    void SelectObjCheck(bool isSelected);

    void on_create() override;

    static void describe(Class<RaidMapStageItem>);

private:
    void ShowState();
    void OpenStage(); // its time has come
    void ItemBtnClick();

    bool gisOpened = false;
    Ref<Label> gStageNameLabel, gClassQualificationLabel, gStagePointLabel, gStageHPLabel;
    Ref<Sprite> gStageBossSprite;
    Ref<Object> gPointGroupObj, gTimeGroupObj; // while it is open, and until it is
    Ref<Countdown> gStageOpenRemainTimeLabel;
    Ref<Object> gSelectObj;
    Ref<Sprite> gLockGuildObj; // the mark of the guild that has brought its monster down
};

// One of those who have hit hardest there.
class RaidMapStageTop3 : public Component
{
public:
    void Empty() { object().setActive(false); }
    void SetItem(const sGuildRaidMapTop3Data&);

    static void describe(Class<RaidMapStageTop3>);

private:
    Ref<Sprite> gGuildMarkSprite;
    Ref<Label> gGuildNameLabel, gGuildPointLabel;
};

class RaidMapStageInfo : public Component
{
public:
    void Init(); // no stage is chosen
    void SelectStage(int stage);

    static void describe(Class<RaidMapStageInfo>);

private:
    Ref<Sprite> gMyGuildSprite;
    Ref<Label> gMyGuildNameLabel, gMyGuildParticipateLabel, gMyGuildTotalMemberLabel, gMyGuildTotalAttackLabel;
    Ref<Object> gTop3EmptyCheckObj, gEnterBtn;
    std::vector<Ref<RaidMapStageTop3>> gRaidMapStageTop3List;
};

std::string RaidQualification(int stage); // who may go there: their job, and their lowest grade

} // namespace quillhaven
