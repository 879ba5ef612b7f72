// Stands on the icon of an item, a reward or a hero: held, it tells what that is; a click may choose it. Whoever has
// held it to read that doesn't click.
#pragma once

#include "engine/ui/touch_events.h"
#include "rewards/hv_item_info_tooltip.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

class TooltipSkill;
struct s_HeroData;
struct s_RewardItemData;

class HVItemInfoScript : public Touchable
{
public:
    std::function<void()> onClickEvent;
    Ref<Object> itemTexture; // the icon

    void SetItemInfo(int itemIndex, e_UITooltipType, bool showItemAmount = false);
    // Heroes: on which side of the icon the tooltip stands, and how far away.
    void SetItemInfo(const s_HeroData&, int grade, int tooltipType = 2, int margin = 410);
    void SetItemInfo(const s_HeroData&, const s_UserHeroData&, int tooltipType = 2, int margin = 410);
    void SetReward(const s_RewardItemData&);
    // A slot in the screen of rewards: a click selects it where the player has the choice.
    void SetItemInfo(int itemIndex, e_UITooltipType, Ref<Object> dgRewardGObj, int selBoxIndex);

    void on_create() override;
    void on_hidden() override;
    void on_press(bool) override;
    void on_long_press() override;
    void on_click() override;

    static void describe(Class<HVItemInfoScript>);

private:
    bool Tell(bool shown); // whether something now stands there
    bool ShowSkills(bool);

    int itemIndex = 0;
    e_UITooltipType infoTooltipType = e_UITooltipType::ACQUISITION;
    bool showItemAmount = false;

    std::shared_ptr<const s_HeroData> heroData; // none: it is no hero
    s_UserHeroData userHeroData;
    int heroGrade = 0, heroTooltipType = 2, heroTooltipMargin = 410;
    Ref<TooltipSkill> tooltipSkill;

    Ref<Object> dgRewardGObj;
    int selBoxIndex = 0;
    bool isPressed = false, isRead = false;
};

} // namespace quillhaven
