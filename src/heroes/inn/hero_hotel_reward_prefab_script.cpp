#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_script.h"
#include "rewards/reward_icons.h"

namespace quillhaven
{

namespace
{

constexpr int legendary = 3;

Color FrameOf(int rare)
{
    switch (rare)
    {
    case 2:
        return {0.43529f, 1, 0.90588f, 1};
    case legendary:
        return {0.97254f, 1, 0.50196f, 1};
    default:
        return {0.84705f, 0.84705f, 0.84705f, 1};
    }
}

} // namespace

const LayoutClasses heroHotelRewardClass{classOf<HeroHotelRewardPrefabScript>};

void HeroHotelRewardPrefabScript::describe(Class<HeroHotelRewardPrefabScript> c)
{
    using T = HeroHotelRewardPrefabScript;
    c.fields<&T::itemName, &T::itemTexture, &T::charTexture, &T::heroRareBGSprite, &T::starGroup, &T::newIconObj,
             &T::effectObj>();
}

void HeroHotelRewardPrefabScript::StartHeroHotelRewardPrefab(const s_RewardItemData& reward, bool isNew)
{
    const bool isHero = IsHero(reward.reward_kind);
    itemData = reward;
    itemTexture->object().setActive(!isHero);
    charTexture->object().setActive(isHero);
    heroRareBGSprite->object().setActive(isHero);
    newIconObj->setActive(isNew);
    effectObj->setActive(IsLegendary());
    ShowStars(*starGroup, isHero ? reward.reward_grade : 0, 30);
    isHero ? ShowHero() : ShowItem();
}

void HeroHotelRewardPrefabScript::ShowHero()
{
    const s_HeroData& hero = GetCharAllDataByCharIndex(itemData.reward_value);
    heroRareBGSprite->color = FrameOf(hero.rare);
    charTexture->texture = HeroPortrait(itemData.reward_value);
    itemName->text = hero.name;
}

void HeroHotelRewardPrefabScript::ShowItem()
{
    IconTextureSetByRewardDate(itemTexture, itemData);
    itemName->text = formatText("{0} X{1}", IconNameByRewardDate(itemData, false), itemData.reward_amount);
}

bool HeroHotelRewardPrefabScript::IsLegendary() const
{
    return IsHero(itemData.reward_kind) && GetCharAllDataByCharIndex(itemData.reward_value).rare >= legendary;
}

} // namespace quillhaven
