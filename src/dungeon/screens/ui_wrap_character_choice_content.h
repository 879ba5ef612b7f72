// The heroes who could go on a stage, side by side: a finger that rests on one is told what that hero can do.
#pragma once

#include "dungeon/party_choice.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/long_press_tool_tip.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class DungeonCharacterListIconPrefabScript : public Component
{
public:
    int heroUserIndex = 0;
    std::function<void(int hero)> onChosen;

    void SetDungeonHeroScrollIcon(const s_UserHeroData&, const StageTask&);

    void on_create() override;

    static void describe(Class<DungeonCharacterListIconPrefabScript>);

private:
    void HeroSelect(bool isChosen);
    void ShowBoardSkill(const s_UserHeroData&, const StageTask&);
    void ShowBonuses(const s_UserHeroData&, const StageTask&);
    void ShowRest(const s_UserHeroData&);
    void Click();

    Ref<TextureView> charTexture;
    Ref<Sprite> heroRareBGSprite, heroRareEffSprite;
    Ref<Object> checkMarkGroup, gradeMarkGroup;
    Ref<Label> heroPointLabel, heroTimeSkillLabel, heroPercentSkillLabel;
    Ref<Sprite> timeSprite;
    Ref<Sprite> specializationSprite; // a skill for certain boards
    Ref<Object> specializationEff;    // it helps on this one
    Ref<Object> coolTimeGroup;
    Ref<Countdown> coolTimeLabel;
};

class UIWrapCharacterChoiceContent : public VKScroll
{
public:
    std::function<void(int hero)> onChosen;
    LongPressToolTip::ActiveToolTip onHeld;

    void SetHeroChoiceGroup(const UserHeroes&, const StageTask&);
    void SelectedHeroAutoFocusScroll();
    void HeroChoiceGroupAutoScroll(int heroKind, std::function<void(Object& icon)> shown); // to the first of the kind
    Ref<Object> IconOf(int hero) const; // none while it is out of sight

    static void describe(Class<UIWrapCharacterChoiceContent>);

private:
    void itemCustom(Object& icon, int place) override;
    void ScrollTo(size_t place, std::function<void()> there);

    std::vector<int> heroes;
    StageTask task;
    float firstX = 0; // where the list stands at its beginning
};

} // namespace quillhaven
