#include "heroes/inn/ui_panel_inn_main_script.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "heroes/hero_requests.h"
#include "heroes/hero_tables.h"
#include "heroes/inn/gacha_price.h"
#include "heroes/inn/inn_hiring.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum Texts
{
    LacksCash = 44,
    LacksGold = 45,
    LacksRoom = 46,
    Shall = 50,
    Welcome = 51,
    Yes = 89,
    No = 957,
};

void Tell(const std::string& text)
{
    ShowMessage(text);
}

} // namespace

const GameScreen<UIPanelInnMainScript> innMainScreen{e_UiPanel_Inn, "UIPanelInn"};

void UIPanelInnMainScript::describe(Class<UIPanelInnMainScript> c)
{
    using T = UIPanelInnMainScript;
    c.fields<&T::heroes, &T::goldLabel, &T::cashLabel, &T::InnHeroChangeTime>();
    c.click("renewBtn", &T::RenewHeroSlot).lesson("RenewHeroSlot").click("exitBtn", &T::ExitBtnClick);
}

void UIPanelInnMainScript::StartInnMainPanel()
{
    MakeInnHeroData();
    Show();
    restart(timer, UpdateRestTime());
}

void UIPanelInnMainScript::Show()
{
    const auto user = UserDataManager::Instance();
    const s_InnCharData& offer = InnOffer();
    goldLabel->text = toText(user->GetGold());
    cashLabel->text = toText(user->GetCash());
    for (size_t slot = 0; slot < heroes.size(); ++slot)
    {
        const bool isTaken = slot < offer.hero_index.size();
        heroes[slot]->object().setActive(isTaken);
        if (isTaken)
            heroes[slot]->SetHeroIcon(offer.hero_index[slot], GetInnHireStateByCharIndex(offer.hero_index[slot]) == 1);
    }
}

Sequence UIPanelInnMainScript::UpdateRestTime()
{
    for (;;)
    {
        const int64_t left = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(InnOffer().rest_DateTime);
        InnHeroChangeTime->text = IntSecondToTimeStringForInn(int(left));
        co_await seconds(1);
    }
}

int UIPanelInnMainScript::SlotOf(const InnHeroPrefabScript& hero) const
{
    const auto found = std::ranges::find(heroes, &hero, [](const auto& each) { return each.get(); });
    return int(found - heroes.begin());
}

// --- Hiring

void UIPanelInnMainScript::AskForHero(int slot)
{
    chosenSlot = slot;
    chosenKind = InnOffer().hero_index[size_t(slot)];
    Ask({.text = Text(Shall, GetCharAllDataByCharIndex(chosenKind).name), .yes = Text(Yes), .no = Text(No)})
        .then(callOf(this, &UIPanelInnMainScript::Hire));
}

void UIPanelInnMainScript::Hire()
{
    const s_HeroData& hero = GetCharAllDataByCharIndex(chosenKind);
    const auto user = UserDataManager::Instance();
    if (EmptyHeroSlot() <= 0)
        return Tell(Text(LacksRoom));
    if (hero.employCash > 0 ? user->GetCash() < hero.employCash : user->GetGold() < hero.employGold)
        return Tell(Text(hero.employCash > 0 ? LacksCash : LacksGold));
    if (hero.employCash > 0)
        user->SpendCash(hero.employCash);
    else
        user->SpendGold(hero.employGold);
    start(WelcomeHero(chosenKind, chosenSlot));
}

Sequence UIPanelInnMainScript::WelcomeHero(int kind, int slot)
{
    const auto move = [kind](int hero) {
        SetBuyHero_userInnCharData(kind, 1); // unless others have come meanwhile
        AddHeroUserHeroList(kind, hero, false, 1);
        MarkNewHero(kind);
    };
    co_await DBSend_GetBuyHero(kind, slot).Then(move);
    Show();
    Tell(Text(Welcome, GetCharAllDataByCharIndex(kind).name));
}

// --- Others

void UIPanelInnMainScript::RenewHeroSlot()
{
    const auto user = UserDataManager::Instance();
    PlayClick();
    if (user->GetCash() < priceOfOthers)
        Tell(Text(LacksCash));
    else if (My<InnVisitors>().s_NotBuyHeroIndexData.size() >= heroes.size())
    {
        user->SpendCash(priceOfOthers);
        MakeInnCharWaitTime();
        DrawOthers();
        DBSend_GetGuildUpdate(priceOfOthers);
    }
}

void UIPanelInnMainScript::RenewHeroSlotAtTime()
{
    if (My<InnVisitors>().s_NotBuyHeroIndexData.size() >= heroes.size())
        DrawOthers();
}

// Who leaves may come again, but not at once.
void UIPanelInnMainScript::DrawOthers()
{
    s_InnCharData& offer = InnOffer();
    for (int& kind : offer.hero_index)
    {
        My<InnVisitors>().s_RestoreHeroIndexData.push_back(
            {.hero_index = kind, .grade = GetCharAllDataByCharIndex(kind).grade});
        kind = GetIndexNotBuyHerListByRule();
    }
    std::ranges::fill(offer.hero_buy_state, 0);
    RestoreOldInnHeroData();
    Show();
}

} // namespace quillhaven
