// A lab, where a hero does research for the town: who works here and for how long, what the lab's levels make better,
// and what it takes to raise it.
#pragma once

#include "buildings/upgrades/upgrade_screen.h"
#include "engine/ui/slider.h"

namespace quillhaven
{

class LabLevelGroupScroll;
class MovingMessage;
struct s_UserBuffLabWork;

class UIPanelLabScript : public UpgradeScreen
{
public:
    void StartUIPanelLab(const FieldUnitPtr& lab);
    void OpenHeroListSelect(); // chooses who works here, or thanks who has finished
    void HeroIndexSet(int heroUserIndex);

    static void describe(Class<UIPanelLabScript>);

private:
    s_UserBuffLabWork Work() const;
    void MakeBuffDataSetting();
    void HeroSet();
    void ShowBuffUnit();
    void ShowTime(const s_UserBuffLabWork&, bool isRested);
    Sequence UpdateLabRestTime();
    Sequence SlowExitLab();
    Sequence heroBuffLabelShow(int hero);
    void UseCashEndCoolTime();
    void PointAtFreePlace();
    void GuideBtnClick();
    void UpgreadBtnClick();
    void WareUpgrade();
    void OpenUpgrade(const FieldUnitPtr&);

    Ref<Label> maxLevelLabel, tipLabel, mainTitle, npcName, npcJob, buffRestTimeLabel, restLabel;
    Ref<Object> npcInfoData, npcEmpty, npcCoolData, npcFinished, npcRank;
    Ref<Object> chooseBtn, finger;
    Ref<TextureView> npcImg;
    std::vector<Ref<Label>> buffGroup;
    Ref<Slider> buffRestGaugeBar;
    Ref<LabLevelGroupScroll> labLevelGroupScroll;
    Ref<MovingMessage> moveMsg;
    Running timer;
};

// A lab tells of what goes on there, or asks for a hero. False: it has nothing to tell.
bool TouchLabDoWork(const FieldUnitPtr& lab);

} // namespace quillhaven
