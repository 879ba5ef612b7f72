/*
 * Fills the two pages of the open book. PageDataRight takes a collection and hands its heroes to
 * the PageItemHero places and its rewards to the reward places, while PageDataLeft shows one hero
 * by its kind. A tap on a place goes up to the PageFlipScript above, which marks the place and
 * sends the hero down to the left page, so the two pages need not know one another. What is
 * collected, new or rewarded is read from the hero collection when a page is filled and is not
 * kept here.
 */
#include "heroes/book/book_pages.h"

#include "core/game_res_manager.h"
#include "engine/text.h"
#include "events/places/event_object_tables.h"
#include "heroes/book/page_flip_script.h"
#include "heroes/book/ui_panel_collect_script.h"
#include "heroes/hero_slots.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "rewards/reward_icons.h"
#include "town/units/unit_tables.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

Ref<PageFlipScript> BookOf(const Component& page)
{
    return page.object().getAbove<PageFlipScript>();
}

} // namespace

const LayoutClasses bookPageClasses{classOf<PageDataLeft>, classOf<PageDataRight>, classOf<PageItemHero>};

// --- Left

void PageDataLeft::describe(Class<PageDataLeft> c)
{
    using T = PageDataLeft;
    c.fields<&T::char_name, &T::char_job, &T::char_info>();
    c.field<&T::rare_Obj>(3);
    c.fields<&T::ModelFrame, &T::HiddenHeroSpr, &T::TipObj, &T::TipObjTexture, &T::TipObjName>();
    c.click("tipBtn", &T::ShowGetHeroTip).click("TipObj", &T::HideGetHeroTip);
}

// Without withModel neither the figure nor HiddenHeroSpr is shown, as on a page in motion. With it
// exactly one of them is, depending on whether the hero is collected.
void PageDataLeft::SetHeroInfo(int kind, bool withModel)
{
    const s_HeroData& hero = GetCharAllDataByCharIndex(kind);
    const bool isCollected = IsCollectedHero(kind);
    cur_heroindex = kind;
    char_name->text = hero.name;
    char_job->text = GetHeroJobNameByJobIndex(hero.job);
    char_info->text = hero.heroText;
    // Rarities count from 1 and the vector from 0, so a hero of rarity 2 lights rare_Obj[1] and
    // the others go dark.
    for (size_t i = 0; i < rare_Obj.size(); ++i)
        rare_Obj[i]->setActive(int(i) + 1 == hero.rare);
    // A tip still open would belong to the hero shown before.
    HideGetHeroTip();

    ModelFrame->setActive(withModel && isCollected);
    HiddenHeroSpr->setActive(withModel && !isCollected);
    if (ModelFrame->active())
        ShowHeroFigure(ModelFrame, kind);
}

// Looks the place up by cur_heroindex, so it answers for the hero of the last SetHeroInfo. A hero
// without an entry in the table gets the click sound and no tip.
void PageDataLeft::ShowGetHeroTip()
{
    enum PlaceKinds
    {
        Building = 1,
        EventObject,
    };
    PlayClick();
    const s_CollectHeroTakeData* place = heroCollectTakeData.search(cur_heroindex);
    if (!place)
        return;
    TipObj->setActive(true);
    if (place->take_type == EventObject)
    {
        IconTextureSetEventObjByEventObjIndex(TipObjTexture, place->take_index);
        TipObjName->text = eventObjAllData.find(place->take_index).name;
    }
    else if (place->take_type == Building)
    {
        // The icon of a building is drawn through the reward icons, so its index is wrapped as the
        // value of a reward.
        IconTextureSetByRewardDate(TipObjTexture,
                                   {.reward_kind = e_RewardType::Building, .reward_value = place->take_index});
        TipObjName->text = _fieldUnit_DB.find(place->take_index).name;
    }
}

void PageDataLeft::HideGetHeroTip()
{
    TipObj->setActive(false);
}

// --- The places of heroes

void PageItemHero::describe(Class<PageItemHero> c)
{
    using T = PageItemHero;
    c.fields<&T::heroTexture, &T::selectBox, &T::collectCheck, &T::collectNewTag>();
    c.click("heroTexture", &T::Click);
}

void PageItemHero::SetCollectHero(int kind, int box)
{
    const bool isCollected = IsCollectedHero(kind);
    itemHeroIndex = kind;
    focus_box = box;
    object().setActive(kind > 0);
    heroTexture->texture = HeroPortrait(kind);
    heroTexture->color.a = isCollected ? 1 : 0.5f;
    collectCheck->setActive(isCollected);
    collectNewTag->setActive(isCollected && IsCollectedGetNewHero(kind) == NEW_COLLECTED);
}

// Changes the record but not the tag already drawn, so the tag stays in sight until SetCollectHero
// fills the place again.
void PageItemHero::SetSeen()
{
    if (IsCollectedHero(itemHeroIndex))
        SetCollectedGetNewHero(itemHeroIndex, false);
}

void PageItemHero::ActieSelectBox(bool isSelected)
{
    selectBox->setActive(isSelected);
}

void PageItemHero::Click()
{
    BookOf(*this)->SelectHero(itemHeroIndex, focus_box);
}

// --- Right

void PageDataRight::RewardPlace::describe(Class<RewardPlace> c)
{
    c.fields<&RewardPlace::icon, &RewardPlace::amount>();
}

void PageDataRight::describe(Class<PageDataRight> c)
{
    using T = PageDataRight;
    c.fields<&T::group_title, &T::collect_info>();
    c.field<&T::collect_heros_box>(6).field<&T::reward_items_box>(4);
    c.field<&T::rewardBtn>();
    // The tween sits on the button's own object, so it is bound by that name.
    c.field<&T::rewardTween>("rewardBtn");
    c.fields<&T::reward_btn_label, &T::rewardNew>();
    c.click("rewardBtn", &T::RewardCollection);
}

void PageDataRight::SetPageInfo(const s_CollectData& collection, int page, int pages)
{
    const std::vector<int>& heroes = collection.collect_hero_list;
    const std::vector<s_RewardItemData>& rewards = collection.reward_list;
    cur_CollectIndex = collection.collect_index;
    group_title->text = collection.collect_name;
    // Page 0 of 12 reads 01/12.
    collect_info->text = formatText("{0:D2}/{1:D2} ", page + 1, pages);
    // Places past the end of the list get kind 0 and hide: with four heroes, boxes 5 and 6
    // disappear.
    for (size_t i = 0; i < collect_heros_box.size(); ++i)
        collect_heros_box[i]->SetCollectHero(i < heroes.size() ? heroes[i] : 0, int(i) + 1);
    for (size_t i = 0; i < reward_items_box.size(); ++i)
        reward_items_box[i].Show(i < rewards.size() ? rewards[i] : s_RewardItemData());
    ShowRewardButton(IsCollectState(collection));
}

void PageDataRight::RewardPlace::Show(const s_RewardItemData& reward) const
{
    icon->object().setActive(reward.reward_kind != e_RewardType::None);
    // A hero stands without a number; an amount of 50 of something else reads X50.
    amount->text = IsHero(reward.reward_kind) ? "" : "X" + toText(reward.reward_amount);
    IconTextureSetByRewardDate(icon, reward);
}

// Boxes count from 1, so a box of 0 takes the mark off all places.
void PageDataRight::ChangeFocusBox(int box)
{
    for (size_t i = 0; i < collect_heros_box.size(); ++i)
        collect_heros_box[i]->ActieSelectBox(int(i) + 1 == box);
}

void PageDataRight::SetSeen()
{
    for (const auto& hero : collect_heros_box)
        hero->SetSeen();
}

// Hidden while heroes are missing, lit and beating while the reward waits, and visible but
// disabled once it is taken.
void PageDataRight::ShowRewardButton(e_CollectState state)
{
    const bool waits = state == COLLECT_COMPLETE;
    rewardBtn->object().setActive(state != COLLECT_INCOMPLETE);
    rewardBtn->setEnabled(waits);
    reward_btn_label->text = Text(waits ? 448 : 800);
    rewardNew->setActive(waits);
    // Rewinding comes before switching the tween off, or the button could stay at whatever size
    // the beat had reached.
    rewardTween->resetToBeginning();
    rewardTween->setEnabled(waits);
}

void PageDataRight::RewardCollection()
{
    if (BookOf(*this)->IsFlipOnState() || !rewardBtn->enabled() || IsCollectedReward(cur_CollectIndex))
        return;
    BookOf(*this)->HideGetHeroTip();
    const auto& rewards = heroCollectData.find(cur_CollectIndex).reward_list;
    // Counts the reward entries that are heroes, not their amounts: two hero entries and one of
    // another kind ask for room for 2.
    const auto heroes = std::ranges::count_if(rewards, IsHero, &s_RewardItemData::reward_kind);
    // Without room nothing has been taken yet, and the button still waits for another try.
    // CloseBook is handed over as the call with which the book can be left.
    if (!FindRoomForHeroes(int(heroes), callOf(this, &PageDataRight::CloseBook)))
        return;
    // The button is disabled before the reward is asked for, so a second tap ends at the enabled()
    // test above.
    ShowRewardButton(COLLECT_REWARDED);
    object().getAbove<UIPanelCollectScript>()->TakeReward(cur_CollectIndex);
}

void PageDataRight::CloseBook()
{
    object().getAbove<UIPanelCollectScript>()->ExitBtnClick();
}

} // namespace quillhaven
