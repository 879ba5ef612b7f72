// A slot of a screen that shows rewards: an icon with its name and amount, or a hero with the stars of its grade. Held,
// it tells more.
#pragma once

#include "core/game.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace engine
{
class AlphaTween;
class ScaleTween;
} // namespace engine

namespace quillhaven
{

class HVItemInfoScript;
enum class e_UITooltipType;
struct s_RewardItemData;

class DGRewardItemInfo : public Component
{
public:
    // `heroBonus`: so many of the amount come from heroes of the season.
    void SetDGRewardItemInfo(const s_RewardItemData&, e_UITooltipType, int heroBonus = 0);
    void StartRewardAni(); // it appears

    // Where the player takes one of several: a touch tells the popup this box.
    void SetChoice(const s_RewardItemData&, e_UITooltipType, const Ref<Object>& popup, int box);
    void MarkChosen(bool);

    static void describe(Class<DGRewardItemInfo>);

private:
    void ShowHero(const s_RewardItemData&, e_UITooltipType);
    void ShowItem(const s_RewardItemData&, e_UITooltipType, int heroBonus);
    void LetTwinkle(const s_RewardItemData&);

    Ref<Object> starGroup, modelPosition; // a hero stands there
    Ref<Label> itemLabel;
    Ref<TextureView> itemTexture;
    Ref<HVItemInfoScript> itemInfo, heroInfo; // on the icon, and on the mark of a hero's rarity
    Ref<Sprite> rareSprite;
    Ref<ScaleTween> tweenScaleItemGroup;
    Ref<AlphaTween> tweenAlphaItemGroup;
    Ref<Object> chosenMark, effectObj;
};

} // namespace quillhaven
