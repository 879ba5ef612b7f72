// The two pages on which the book of heroes shows a collection: on the left one hero of it, on the right all of them
// and the reward for having met them. Pages count from 0, the places of heroes from 1.
#pragma once

#include <vector>

#include "core/game.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "heroes/book/hero_collection.h"

namespace quillhaven
{

struct s_CollectData;
struct s_RewardItemData;

class PageDataLeft : public Component
{
public:
    void SetHeroInfo(int kind, bool withModel);
    void HideGetHeroTip();

    static void describe(Class<PageDataLeft>);

private:
    void ShowGetHeroTip(); // where the hero is met

    int cur_heroindex = 0; // its kind
    Ref<Label> char_name, char_job, char_info;
    std::vector<Ref<Object>> rare_Obj; // by rarity, from 1 on
    Ref<Object> ModelFrame, HiddenHeroSpr;
    Ref<Object> TipObj;
    Ref<TextureView> TipObjTexture;
    Ref<Label> TipObjName;
};

// A hero's place on the right page.
class PageItemHero : public Component
{
public:
    void SetCollectHero(int kind, int box); // hidden when the kind is 0
    void SetSeen();                         // the hero is new no more
    void ActieSelectBox(bool);

    static void describe(Class<PageItemHero>);

private:
    void Click();

    int itemHeroIndex = 0, focus_box = 0;
    Ref<TextureView> heroTexture;
    Ref<Object> selectBox, collectCheck, collectNewTag;
};

class PageDataRight : public Component
{
public:
    void SetPageInfo(const s_CollectData&, int page, int pages);
    void ChangeFocusBox(int box);
    void SetSeen(); // the player has looked at the page

    static void describe(Class<PageDataRight>);

private:
    struct RewardPlace
    {
        Ref<TextureView> icon;
        Ref<Label> amount;

        void Show(const s_RewardItemData&) const;
        static void describe(Class<RewardPlace>);
    };

    void ShowRewardButton(e_CollectState);
    void RewardCollection();
    void CloseBook();

    int cur_CollectIndex = 0;
    Ref<Label> group_title, collect_info, reward_btn_label;
    std::vector<Ref<PageItemHero>> collect_heros_box;
    std::vector<RewardPlace> reward_items_box;
    Ref<Button> rewardBtn;
    Ref<ScaleTween> rewardTween;
    Ref<Object> rewardNew;
};

} // namespace quillhaven
