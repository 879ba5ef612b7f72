#include "tutorial/conv_reward.h"

#include "core/game_res_manager.h"
#include "quests/quest_tables.h"
#include "rewards/dg_reward_item_info.h"
#include "rewards/hv_item_info_tooltip.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

struct Menu
{
    int text;
    const char* sprite;
};
constexpr Menu menus[] = {{311, "main_btn_1_1"}, {312, "main_sell_alram_btn"}, {313, "main_btn_9_1"},
                          {314, "main_btn_6_1"}, {315, "main_btn_5_2"},        {316, "main_btn_12"}};

int TitleOf(e_RewardType kind)
{
    switch (kind)
    {
    case e_RewardType::Exp:
        return 307;
    case e_RewardType::Character:
        return 309;
    case e_RewardType::SpecialQuest:
        return 310;
    default:
        return 304;
    }
}

} // namespace

const LayoutClasses convRewardClass{classOf<ConvReward>};

void ConvReward::describe(Class<ConvReward> c)
{
    using T = ConvReward;
    c.fields<&T::title, &T::gift, &T::news, &T::newsIcon, &T::newsLabel>();
}

void ConvReward::Show(const s_RewardItemData& reward)
{
    constexpr int fanfare = 33;
    const bool isNews =
        reward.reward_kind == e_RewardType::SpecialQuest || reward.reward_kind == e_RewardType::NewMenuOpen;
    HVSoundManager::Instance()->StartSound(fanfare);
    object().setActive(true);
    title->text = Text(TitleOf(reward.reward_kind));
    gift->object().setActive(!isNews);
    news->setActive(isNews);
    if (isNews)
        return ShowNews(reward);
    gift->SetDGRewardItemInfo(reward, e_UITooltipType::USAGE);
    gift->StartRewardAni();
}

void ConvReward::ShowNews(const s_RewardItemData& reward)
{
    const size_t number = size_t(reward.reward_value);
    if (reward.reward_kind == e_RewardType::SpecialQuest)
    {
        const s_QuestData& quest = questAllData.find(reward.reward_value);
        newsLabel->text = quest.quest1_subject;
        GameResManager::Instance()->QuestIconSprite(newsIcon, quest.icon);
    }
    else if (number >= 1 && number <= std::size(menus))
    {
        const auto& [text, sprite] = menus[number - 1];
        newsLabel->text = Text(text);
        newsIcon->atlas = GameResManager::Instance()->GetUIMenuAtlas();
        newsIcon->spriteName = sprite;
    }
}

} // namespace quillhaven
