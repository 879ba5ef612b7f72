// The inn from within: three heroes look for work. After a while, or at once for some cash, three others come.
#pragma once

#include "engine/ui/label.h"
#include "heroes/inn/inn_hero_prefab_script.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPanelInnMainScript : public GuidedScreen
{
public:
    void StartInnMainPanel();
    void RenewHeroSlotAtTime(); // time is up
    void ExitBtnClick() override { Leave(); }

    int SlotOf(const InnHeroPrefabScript&) const;
    void AskForHero(int slot);

    static void describe(Class<UIPanelInnMainScript>);

private:
    void Show();
    void DrawOthers();
    void RenewHeroSlot();
    void Hire();
    Sequence WelcomeHero(int kind, int slot);
    Sequence UpdateRestTime();

    int chosenSlot = 0, chosenKind = 0; // who is to be hired
    std::vector<Ref<InnHeroPrefabScript>> heroes;
    Ref<Label> goldLabel, cashLabel, InnHeroChangeTime;
    Running timer;
};

} // namespace quillhaven
