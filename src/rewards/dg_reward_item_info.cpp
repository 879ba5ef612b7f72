#include "rewards/dg_reward_item_info.h"

#include "adventures/animal_tables.h"
#include "core/game_res_manager.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "rewards/hv_item_info_script.h"
#include "rewards/reward_icons.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

using enum e_RewardType;

constexpr int starSize = 60;

int IconSize(e_RewardType kind)
{
    constexpr int usual = 236, large = 300;
    return kind == Building || kind == TownSkin ? large : usual;
}

const char* RaritySprite(int rare)
{
    return rare >= 3 ? "character_legend_3" : rare == 2 ? "character_rare_2" : "character_normal_1";
}

std::string RewardText(const s_RewardItemData& reward, int heroBonus)
{
    const std::string name = IconNameByRewardDate(reward, false);
    if (heroBonus < 1 || reward.reward_kind == Exp)
        return formatText("{0} X {1}", name, reward.reward_amount);
    return formatText("{0} X {1} + {2}", name, reward.reward_amount - heroBonus, heroBonus);
}

int GradeOf(const s_RewardItemData& hero) // packages keep it by itself
{
    return hero.reward_amount > 0 ? hero.reward_amount : hero.reward_grade;
}

} // namespace

const LayoutClasses dgRewardItemInfoClass{classOf<DGRewardItemInfo>};

void DGRewardItemInfo::describe(Class<DGRewardItemInfo> c)
{
    using T = DGRewardItemInfo;
    c.fields<&T::starGroup, &T::itemLabel, &T::modelPosition, &T::itemTexture>();
    c.field<&T::itemInfo>("itemTexture");
    c.field<&T::rareSprite>();
    c.field<&T::heroInfo>("rareSprite");
    c.field<&T::tweenScaleItemGroup>("itemGroup");
    c.field<&T::tweenAlphaItemGroup>("itemGroup");
    c.field<&T::chosenMark>();
}

void DGRewardItemInfo::SetDGRewardItemInfo(const s_RewardItemData& reward, e_UITooltipType info, int heroBonus)
{
    const bool isHero = IsHero(reward.reward_kind);
    rareSprite->object().setActive(isHero);
    GradeMarkReposition(*starGroup, isHero ? GradeOf(reward) : 0, starSize, 0);
    const int size = IconSize(reward.reward_kind);
    FitInto(*IconTextureSetByRewardDate(itemTexture, reward), size, size);
    LetTwinkle(reward);
    if (isHero)
        ShowHero(reward, info);
    else
        ShowItem(reward, info, heroBonus);
}

void DGRewardItemInfo::ShowHero(const s_RewardItemData& reward, e_UITooltipType info)
{
    const s_HeroData& hero = charAllDataTable.find(reward.reward_value);
    if (ShowHeroFigure(modelPosition, reward.reward_value))
        itemTexture->texture = nullptr;
    itemLabel->text = hero.name;
    rareSprite->spriteName = RaritySprite(hero.rare);
    itemInfo->SetItemInfo(0, e_UITooltipType::ACQUISITION);
    if (info == e_UITooltipType::HERO)
        heroInfo->SetItemInfo(hero, GradeOf(reward));
}

void DGRewardItemInfo::ShowItem(const s_RewardItemData& reward, e_UITooltipType info, int heroBonus)
{
    modelPosition->destroyChildren();
    const e_RewardType kind = reward.reward_kind;
    itemInfo->SetItemInfo(HasTooltip(kind) ? reward.reward_value : 0, kind == Mater ? info : TooltipOfReward(kind));
    itemLabel->text = RewardText(reward, heroBonus);
}

// What wins a rare animal over does, and more so for a legend.
void DGRewardItemInfo::LetTwinkle(const s_RewardItemData& reward)
{
    const int grade = reward.reward_kind == Mater ? GetAnimalDataByMaterialIndex(reward.reward_value).animalGrade : 0;
    const char* effect = grade == 2 ? "Eff_twinkle_caserare_move" : "Eff_twinkle_caselegend_move";
    if (effectObj)
        effectObj->destroy();
    if (grade >= 2)
        effectObj = instantiate(GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, effect),
                                itemTexture->object());
}

void DGRewardItemInfo::SetChoice(const s_RewardItemData& reward, e_UITooltipType info, const Ref<Object>& popup,
                                 int box)
{
    SetDGRewardItemInfo(reward, info);
    if (reward.reward_kind != Gold && reward.reward_kind != Cash)
        itemLabel->text = IconNameByRewardDate(reward, false); // there is one of it
    if (IsHero(reward.reward_kind))
        itemInfo->SetItemInfo(charAllDataTable.find(reward.reward_value), reward.reward_amount);
    itemInfo->SetItemInfo(reward.reward_value, info, popup, box);
}

void DGRewardItemInfo::MarkChosen(bool isChosen)
{
    chosenMark->setActive(isChosen);
}

void DGRewardItemInfo::StartRewardAni()
{
    tweenScaleItemGroup->replay();
    tweenAlphaItemGroup->replay();
}

} // namespace quillhaven
