// Gifts to the guild, and the blessing that they bring: it helps every member on their expeditions.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "guild/ranks/guild_ranks.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class AskTwice;
class Countdown;
class UIPanelGuildDonation;

// A good that is asked for. After each gift it waits for a while, or is asked for again for cash.
class GuildDonationItem : public Component
{
public:
    void SetItem(UIPanelGuildDonation&, const s_GuildDonationItemData&);

    void on_update() override;

    static void describe(Class<GuildDonationItem>);

private:
    void DonationBtnClick();
    void Give() { start(WaitForThanks()); }
    Sequence WaitForThanks();
    void RefreshCashBtnClick();
    Sequence WaitToGiveAgain();
    int PriceNow() const;

    Ref<UIPanelGuildDonation> gDonationUI;
    s_GuildDonationItemData gDonationItemData;
    int gNeedRefreshCash = 0; // the price as it was when the player asked
    Ref<Object> gDonationParentObj, gRefreshParentObj;
    Ref<TextureView> gItemTex;
    Ref<Label> gItemHaveLabel, gCurrentDonationStateLabel, gCashLabel;
    Ref<AskTwice> gRefreshCashBtn;
    Ref<Countdown> gRefreshTimeLabel;
};

class GuildDonationMember : public Component
{
public:
    void SetItem(const s_GuildDonationMemberData&);

    static void describe(Class<GuildDonationMember>);

private:
    Ref<Label> gRankLabel, gNameLabel, gPointLabel;
};

class GuildDonationMemberWrap : public VKScroll
{
public:
    void ShowList(std::vector<s_GuildDonationMemberData>);

    static void describe(Class<GuildDonationMemberWrap> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<s_GuildDonationMemberData> shown;
};

class UIPanelGuildDonation : public HVUIPanelInterface
{
public:
    void StartUI();
    void Reload() { start(LoadGifts()); }
    void CallBackGuildDonation(int material); // it has been given

    bool IsOver(); // and tells the player

    void on_create() override;

    static void describe(Class<UIPanelGuildDonation>);

private:
    Sequence LoadGifts();
    void CallBackStartUI();
    void ShowBlessing(const s_GuildDonationData&);
    void ShowRanking();
    void GuideBtnClick();

    bool gIsDonationEnd = false;
    Ref<Object> gBlessWorkingObj, gBlessReadyObj, gSliderTopParentObj, gBlessLvMaxLabel;
    Ref<Label> gBlessStateLabel, gNextBlessPercentLabel, gDonationStateLabel;
    Ref<Countdown> gDonationRemainTimeLabel;
    std::vector<Ref<GuildDonationItem>> gDonationItemList;
    Ref<Slider> gDonationSlider;
    Ref<Object> gDonationItemFallTrf;
    Ref<GuildDonationMemberWrap> gDonationMemberWrap;
    Ref<Toggle> gMemberBtn, gGuildBtn;
    Ref<Object> emptyText;
};

} // namespace quillhaven
