// Gold for a floor of the guild's house: a slider says how much. Nothing leads here yet.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class GuildDonationPrefabScript : public Component
{
public:
    void FirstSliderSet(int floor);

    void on_create() override;

    static void describe(Class<GuildDonationPrefabScript>);

private:
    void ExitBtnClick() { object().destroy(); }
    void SliderValueChange();
    void AskToRaise();
    void AskToDonate();
    void UpdateBtnClick();
    void DonationBtnClick();
    int Gold() const;
    float ShareFor(int64_t gold) const;

    int goldMin = 100, goldInterval = 9'900; // where the slider begins, and its whole way
    int sliverCost = 100;                    // gold for a piece of silver
    int64_t userGold = 0;
    int floorIndex = 0;

    Ref<Label> donationGoldLabel, silverLabel;
    Ref<Button> donationBtnSprite;
    Ref<Slider> slider;
};

class UIPanelGuildDonationSubScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildDonationSub(const std::string& guildName, const std::string& gold, const std::string& silver);

    static void describe(Class<UIPanelGuildDonationSubScript>);

private:
    Ref<Label> textLabel, goldLabel, sliderLabel;
};

} // namespace quillhaven
