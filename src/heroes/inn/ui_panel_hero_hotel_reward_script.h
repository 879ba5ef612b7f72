// Heroes who have just come, one after the other. Legendary ones are shown in full view first.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_eff.h"

namespace quillhaven
{

class HeroHotelRewardPrefabScript;
class HeroShowcase;

class UIPanelHeroHotelRewardScript : public HVUIPanelInterface
{
public:
    void StartHeroHotelReward(const std::vector<s_RewardItemData>&, e_BuyGachaBtnType, const std::string& moreBtnLabel,
                              const std::set<int>& newKinds);

    void OkBtnClick();
    void ExitBtnClick() override;

    static void describe(Class<UIPanelHeroHotelRewardScript>);

private:
    void ArrangeButtons(const std::string& price);
    void AskForMore(bool);
    void MoreBtnClick();
    void MoreOKBtnClick();

    Sequence EditRewardPrefab(std::vector<s_RewardItemData>);
    Ref<HeroHotelRewardPrefabScript> MakeItem(const s_RewardItemData&);
    Sequence Reveal(Ref<HeroHotelRewardPrefabScript>);
    Sequence RarePanel(s_RewardItemData hero);
    void EndShowcase();

    Ref<Label> moreBtnTitleLabel, moreBtnLabel;
    Ref<TextureView> moreBtnTexture;
    Ref<Button> okBtn, moreBtn, moreOKBtn; // the last asks once more
    Ref<Object> mileageFullBalloon;
    Ref<Object> rewardItemGroup;
    Ref<HeroShowcase> charRewardPanel;

    e_BuyGachaBtnType panelType = e_BuyGachaBtnType::NONE;
    std::set<int> newKinds; // of heroes whom the player had never met
    double showcaseEnd = 0; // in game time
    Running reveal;
};

class HeroHotelRewardPrefabScript : public Component
{
public:
    s_RewardItemData itemData;

    void StartHeroHotelRewardPrefab(const s_RewardItemData&, bool isNew);
    bool IsLegendary() const;

    static void describe(Class<HeroHotelRewardPrefabScript>);

private:
    void ShowHero();
    void ShowItem();

    Ref<Label> itemName;
    Ref<TextureView> itemTexture, charTexture;
    Ref<Sprite> heroRareBGSprite;
    Ref<Object> starGroup, newIconObj, effectObj;
};

} // namespace quillhaven
