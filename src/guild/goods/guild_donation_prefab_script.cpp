/*
 * Lets the player pay gold towards one floor of the guild's house, the amount being read off a
 * slider. FirstSliderSet has to come first, as it takes the floor and a copy of the player's gold;
 * from then on a move of the slider runs SliderValueChange, which holds the amount down to that
 * gold and rewrites both labels. Raising a floor and donating each go through a confirmation
 * popup, and the request is sent from its callback. A plain popup at the end shows texts handed to
 * it.
 */
#include "guild/goods/guild_donation_prefab_script.h"

#include <algorithm>

#include "engine/text.h"
#include "guild/goods/goods_requests.h"
#include "guild/people/ui_panel_guild_join_popup_script.h"
#include "quests/quest_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses guildDonationPrefabClass{classOf<GuildDonationPrefabScript>};
const GameScreen<UIPanelGuildDonationSubScript> guildDonationSubScreen{e_UiPanel_GuildDonationSub,
                                                                       "UIPanelGuildDonationSub"};

void GuildDonationPrefabScript::describe(Class<GuildDonationPrefabScript> c)
{
    using T = GuildDonationPrefabScript;
    c.fields<&T::goldMin, &T::goldInterval, &T::sliverCost, &T::donationGoldLabel, &T::silverLabel,
             &T::donationBtnSprite, &T::slider>();
    c.click("exitBtn", &T::ExitBtnClick).click("upBtnSprite", &T::AskToRaise);
    c.click("donationBtnSprite", &T::AskToDonate).method<&T::DonationBtnClick>();
}

void GuildDonationPrefabScript::on_create()
{
    slider->onChange = {callOf(this, &GuildDonationPrefabScript::SliderValueChange)};
}

// Half of the way, or as far as the player's gold goes.
void GuildDonationPrefabScript::FirstSliderSet(int floor)
{
    floorIndex = floor;
    userGold = UserDataManager::Instance()->GetGold();
    donationBtnSprite->setEnabled(userGold >= goldMin);
    // With the default 100 and 9'900, a player with 2'575 gold starts at 0.25, and from 5'050 gold
    // on the start is 0.5.
    slider->setValue(std::min(0.5f, ShareFor(userGold)));
    SliderValueChange();
}

int GuildDonationPrefabScript::Gold() const
{
    // The fraction is cut off before goldMin is added: 0.5 of 9'900 is 4'950, which makes 5'050.
    return int(slider->value() * float(goldInterval)) + goldMin;
}

float GuildDonationPrefabScript::ShareFor(int64_t gold) const
{
    // The inverse of Gold(). Less gold than goldMin would give a negative share, which the clamp
    // turns into 0.
    return std::clamp(float(gold - goldMin) / float(goldInterval), 0.f, 1.f);
}

void GuildDonationPrefabScript::SliderValueChange()
{
    // With less gold than goldMin the slider goes to 0 and the label still says goldMin;
    // FirstSliderSet disables the button for that case.
    if (Gold() > userGold)
        slider->setValue(ShareFor(userGold));
    donationGoldLabel->text = toText(Gold());
    // Whole pieces only: 5'050 gold makes 50, and so does 5'099.
    silverLabel->text = toText(Gold() / sliverCost);
}

void GuildDonationPrefabScript::AskToRaise()
{
    const auto popup = OpenScreen<UIPanelGuildJoinPopupScript>();
    popup->StartUIPanelGuildFloorUpgreadPopup(floorIndex);
    popup->OkbtnClickCallBack = callOf(this, &GuildDonationPrefabScript::UpdateBtnClick);
}

void GuildDonationPrefabScript::AskToDonate()
{
    const auto popup = OpenScreen<UIPanelGuildJoinPopupScript>();
    popup->StartUIPanelGuildFloorDonationPopup(floorIndex);
    popup->OkbtnClickCallBack = callOf(this, &GuildDonationPrefabScript::DonationBtnClick);
}

void GuildDonationPrefabScript::UpdateBtnClick()
{
    DBSend_LevelupGuildFloor(floorIndex);
}

void GuildDonationPrefabScript::DonationBtnClick()
{
    const int gold = Gold();
    // The gold is taken before the request goes out; if that fails, nothing is sent and no quest
    // counts it.
    if (!UserDataManager::Instance()->SpendGold(gold))
        return;
    DBSend_DonateGuild(floorIndex, gold);
    QuestManager::Instance()->QuestStateChange(eMissionKind::GUILD_GOLD_DONATION, 0, gold);
    // Reads the gold anew, since userGold still holds the sum from before the donation.
    FirstSliderSet(floorIndex);
}

// --- Thanks for it

void UIPanelGuildDonationSubScript::describe(Class<UIPanelGuildDonationSubScript> c)
{
    using T = UIPanelGuildDonationSubScript;
    c.fields<&T::textLabel, &T::goldLabel, &T::sliderLabel>();
    c.click("okBtn", &T::ExitBtnClick).click("exitBtn", &T::ExitBtnClick);
}

void UIPanelGuildDonationSubScript::StartUIPanelGuildDonationSub(const std::string& guildName, const std::string& gold,
                                                                 const std::string& silver)
{
    constexpr int thanks = 134;
    textLabel->text = "[CB2F54FF]" + guildName + "[-]" + Text(thanks);
    goldLabel->text = gold;
    sliderLabel->text = silver;
}

} // namespace quillhaven
