// What an item is and where it comes from, over its icon while that is held. All icons share one tooltip.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

struct s_Material;
class WidgetRowLayout;

enum class e_UITooltipType
{
    ACQUISITION = 0, // a material: where it comes from
    USAGE = 1,       // a material: what it is for
    HERO = 3,
    SUMMON,
    BUILDING,
    COSTUME,
    EVENT_STEP_REWARD,
    TOWNSKIN_REWARD,
    SELECTIVE_HERO_REWARD,
    COUPON,
    FIELD_CHARACTER,
    NO_ADS,
    WARE_BUFF,
};

enum class e_RewardType;
e_UITooltipType TooltipOfReward(e_RewardType);
bool HasTooltip(e_RewardType); // of the others, as money or a shield, no table tells more

// Shows it over the icon, or hides it. Answers whether it stands there now.
bool UiItemInfoTooltip(const Ref<Object>& icon, int index, bool active, e_UITooltipType, bool showItemAmount = false);

class HVItemInfoTooltip : public Component
{
public:
    // What its table doesn't know, and a material that comes from several places, leave it hidden.
    void StartHVItemInfoTooltip(Ref<Object> target, int index, e_UITooltipType, bool showItemAmount);

    void on_late_update() override; // stays on the icon, and goes with it

    static void describe(Class<HVItemInfoTooltip>);

private:
    bool Fill(int index, e_UITooltipType, bool showItemAmount);
    bool Describe(const std::string& name, const std::string& desc);
    bool ShowSource(const s_Material&, bool showItemAmount);
    bool ShowMaker(const s_Material&, int unit, bool showItemAmount);
    void ShowTime(const s_Material&);
    void ShowText(const Ref<Label>& shown, const std::string& text);
    void SetSize(int height);

    Ref<Object> body;  // what moves when there is no room over the icon
    Ref<Object> lines; // hang from the upper edge
    Ref<Object> timeGroup;
    Ref<WidgetRowLayout> timeLabelGroup;
    Ref<Sprite> infoBackSprite;
    Ref<Label> timeLabel, itemNameLabel, itemAmountLabel;
    Ref<Label> itemInfoLabel;   // the source
    Ref<Label> itemInfoLabel_2; // the description
    Ref<Object> targetTr;
};

} // namespace quillhaven
