// Heroes who look for work at the inn. After a while others come, or at once for cash or a video.
#include "core/analytics.h"
#include "data/cash_prices.h"
#include "engine/json.h"
#include "engine/text.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/inn/hero_hotel_widgets.h"
#include "heroes/inn/hv_gacha_manager.h"
#include "heroes/inn/inn_requests.h"
#include "heroes/user_heroes.h"
#include "net/db_send_manager.h"
#include "quests/quest_manager.h"
#include "services/ad_manager.h"
#include "shops/hv_cash_popup.h"
#include "town/people/char_ani_controller.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr int starDistance = 35;

int PriceOfOthers()
{
    return Get_Instant_Cash3(int(InnManager()->RemainInnHeroResetTime().wholeSeconds()));
}

// A few stand in the middle of the place for all.
void CentreRows(Object& rows)
{
    const auto all = rows.children();
    const auto hidden = std::ranges::count_if(all, [](const auto& row) { return !row->activeSelf(); });
    const vec3 step = all[1]->position() - all[0]->position();
    rows.setPosition(step * (float(hidden) / 2));
}

// Nobody pays for a twin by mistake.
std::string HiringQuestion(int kind)
{
    constexpr int yes = 64013, another = 64023;
    return OwnsHero(kind) ? Text(another, GetCharAllDataByCharIndex(kind).name) : Text(yes);
}

void TellHiring(const s_InnSellHeroData& hero)
{
    const int kindOfPayment = hero.gold > 0 ? 1 : hero.cash > 0 ? 2 : 0;
    if (kindOfPayment != 0)
        SendAnalyticsCustomEventSpendCurrency(hero.gold > 0 ? e_RewardType::Gold : e_RewardType::Cash, "주민 구입",
                                              hero.heroIndex, hero.grade, std::max(hero.gold, hero.cash));
    auto values = UserValues();
    values.update({{"BUY_KIND", kindOfPayment},
                   {"BUY_CITIZEN", hero.heroIndex},
                   {"BUY_STAR", hero.grade},
                   {"BUY_RARE", hero.rare},
                   {"BUY_SALE", hero.discount > 0 ? "1" : "0"}});
    SendAllAnalyticsCustomEvent("INN_BUY", values);
}

void MoveIn(const s_InnSellHeroData& hero, int index)
{
    const auto quests = QuestManager::Instance();
    const int job = GetCharAllDataByCharIndex(hero.heroIndex).job;
    AddHeroUserHeroList(hero.heroIndex, index, true, hero.grade, hero.skillList);
    RenewHeroListAll();
    quests->QuestStateChange(eMissionKind::HERO_BUY, job, 1);
    quests->ArchiveStateChange(ARCHIVE_HeroGetByJob, job, 0, 1);
}

} // namespace

// --- The list

void UIPanelHeroHotelScript::StartSellHeroTap()
{
    const auto& heroes = InnManager()->InnSellHeroList;
    InnManager()->StartResetInnHeroTimer();
    sellHeroObj->setActive(!heroes.empty());
    nobodyObj->setActive(heroes.empty());
    for (size_t i = 0; i < heroSellList.size(); ++i)
    {
        heroSellList[i]->object().setActive(i < heroes.size());
        if (i < heroes.size())
            heroSellList[i]->SetSellHeroList(heroes[i]);
    }
    SetLeftGroupInfo(0);
    InnManager()->SetIsResetList(false);
    sellToggle->SetNewMark(false);
    UserAllLabelUpdate();
}

void UIPanelHeroHotelScript::CallbackResetHeroList()
{
    if (!contents->active())
        return;
    ResetCashCheckBtn();
    if (tab == e_HeroHotelToggleType::HERO_BUY)
        StartSellHeroTap();
    else
        sellToggle->SetNewMark(true);
}

void UIPanelHeroHotelScript::ClickHeroListItem(int place)
{
    if (asking.lasts())
        return;
    ResetCashCheckBtn();
    PlayClick();
    if (place != selectedIndex)
        SetLeftGroupInfo(place);
}

// --- The chosen one

const s_InnSellHeroData* UIPanelHeroHotelScript::SelectedHero() const
{
    const auto& heroes = InnManager()->InnSellHeroList;
    return size_t(selectedIndex) < heroes.size() ? &heroes[size_t(selectedIndex)] : nullptr;
}

void UIPanelHeroHotelScript::SetLeftGroupInfo(int place)
{
    selectedIndex = place;
    const s_InnSellHeroData* hero = SelectedHero();
    if (!hero)
        return;
    const s_HeroData& kind = GetCharAllDataByCharIndex(hero->heroIndex);
    selectObj->setParent(&heroSellList[size_t(place)]->object(), false);
    selectObj->setPosition(vec3(0));

    specialCharLabel->text = kind.name;
    specialJobLabel->text = GetHeroJobNameByJobIndex(kind.job);
    ShowStars(*specialStarGroup, hero->grade, starDistance);
    normalIconObj->setActive(hero->rare == 1);
    rareIconObj->setActive(hero->rare == 2);
    legendIconObj->setActive(hero->rare == 3);
    saleObj->setActive(hero->discount > 0);
    saleLabel->text = formatText("{0}%", hero->discount);
    heroBuyBtn->setEnabled(!hero->isSoldOut);
    ShowPrice(*hero, *heroBuyBtnLabel, *heroBuySprite);

    heroModel = ShowHeroFigure(heroPosition, hero->heroIndex);
    const size_t end = kind.innStartAni.find('_'); // "None_Hello"
    if (end != std::string::npos)
        PlayCharAni(kind.innStartAni.substr(0, end), kind.innStartAni.substr(end + 1));

    const bool fights = kind.jobGroup == fighters;
    attObj->setActive(fights);
    leftAttLabel->text = toText(kind.StartPoint(hero->grade));
    produceToggle->object().setActive(!fights);
    ShowSkills(skillGroup, hero->skillList, hero->grade);
    CentreRows(*skillGroup.front()->object().parent());
    ShowHeroProduceContent(kind.job);
    skillToggle->setValue(true);
    ShowHeroContent();
}

void UIPanelHeroHotelScript::ShowHeroContent()
{
    leftInfoSkillGroup->setActive(skillToggle->value());
    leftInfoProduceGroup->setActive(!skillToggle->value());
}

void UIPanelHeroHotelScript::ShowHeroProduceContent(int job)
{
    const auto& buildings = heroJobAllData.find(job).jobUnitList;
    for (size_t i = 0; i < heroProduceContent->childCount(); ++i)
    {
        const auto row = heroProduceContent->child(i);
        row->setActive(i < buildings.size());
        if (i >= buildings.size())
            continue;
        constexpr int side = 110;
        ShowBuildingPicture(*row->child("picture")->get<Sprite>(), buildings[i].unitImage, side);
        row->child("name")->get<Label>()->text = buildings[i].unitName;
    }
    CentreRows(*heroProduceContent);
}

void UIPanelHeroHotelScript::PlayCharAni(const std::string& type, const std::string& name)
{
    constexpr float speed = 1;
    const s_InnSellHeroData* hero = SelectedHero();
    if (const auto controller = heroModel && hero ? heroModel->get<CharAniController>() : nullptr)
        controller->CharAniStartByCharIndex(hero->heroIndex, type, name, false, speed);
}

void UIPanelHeroHotelScript::TouchCharacter()
{
    ResetCashCheckBtn();
    PlayCharAni("None", "Point");
}

// --- Hiring

void UIPanelHeroHotelScript::BuyHeroBtnClick()
{
    ResetCashCheckBtn();
    PlayClick();
    const s_InnSellHeroData* hero = SelectedHero();
    heroBuyBtn->object().setActive(!hero);
    heroBuyOKBtn->object().setActive(hero);
    if (hero)
        heroBuyQuestion->text = HiringQuestion(hero->heroIndex);
}

void UIPanelHeroHotelScript::BuyHeroOKBtnClick()
{
    constexpr int welcome = 81;
    const auto user = UserDataManager::Instance();
    const s_InnSellHeroData* hero = SelectedHero();
    ResetCashCheckBtn();
    if (!hero || hero->isSoldOut || asking.lasts() || InnManager()->askedForOthers.lasts())
        return;
    const auto lack = [] { return OpenScreen<UIPopupLackGoldCash>(); };
    if (hero->gold > user->GetGold())
        return lack()->UIPopupLackGold();
    if (hero->cash > user->GetCash())
        return lack()->UIPopupLackCash();
    TellHiring(*hero);
    InnManager()->StopResetInnHeroTimer(); // nobody else comes until the server has answered
    HVSoundManager::Instance()->StartSound(welcome);
    PlayCharAni("None", "Comp");
    asking = start(HireHero(selectedIndex));
}

Sequence UIPanelHeroHotelScript::HireHero(int place)
{
    const s_InnSellHeroData hero = InnManager()->InnSellHeroList[size_t(place)];
    const auto move = [place, hero](int index) {
        InnManager()->StartResetInnHeroTimer();
        InnManager()->InnSellHeroList[size_t(place)].isSoldOut = true;
        MoveIn(hero, index);
    };
    co_await DBSend_BuyInnHero(place).Then(move);
    heroSellList[size_t(place)]->StartDisableAni();
    heroBuyBtn->setEnabled(false);
    UserAllLabelUpdate();
}

// --- Others

void UIPanelHeroHotelScript::ShowResetTime()
{
    constexpr int newHeroesIn = 1081;
    const auto inn = InnManager();
    const Duration left = std::max(inn->RemainInnHeroResetTime(), Duration());
    resetLabel->text = Text(newHeroesIn, left.days() * 24 + left.hours(), left.minutes(), left.seconds());
    resetListBtnLabel->text = toText(left > Duration() ? PriceOfOthers() : 0);
    resetListBtn->setEnabled(left > Duration());
    resetListBtn->object().setActive(!inn->IsVideoReady());
    resetListAdBtn->object().setActive(inn->IsVideoReady());
}

void UIPanelHeroHotelScript::CheckResetHeroBtnClick()
{
    const int price = PriceOfOthers();
    ResetCashCheckBtn();
    PlayClick();
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    DBSendManager::Instance()->BuyMtrlLogInfo.SetInfo(FIELD_INN);
    popup->StartCashPopUpHeroHotelRefresh(price);
    const auto agree = callOf(this, &UIPanelHeroHotelScript::RefreshHeroConfirm, price);
    popup->OkBtnClickCallback = [agree](const std::any&) { agree(); };
}

void UIPanelHeroHotelScript::RefreshHeroConfirm(int price)
{
    const bool isTheirTime = InnManager()->RemainInnHeroResetTime() <= Duration();
    if (isTheirTime || PriceOfOthers() > price) // others came by themselves, while the popup was open
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "여관 새로고침", 0, 0, price);
    CallOthers(INN_RESET_CASH);
}

void UIPanelHeroHotelScript::RefreshHeroAdBtnClick()
{
    ResetCashCheckBtn();
    PlayClick();
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::InnRefreshHero);
}

void UIPanelHeroHotelScript::RefreshHeroAdCallback()
{
    ResetCashCheckBtn();
    CallOthers(INN_RESET_VIDEO);
}

void UIPanelHeroHotelScript::CallOthers(e_InnReset reason)
{
    if (!asking.lasts())
        asking = start(WaitForOthers(reason));
}

Sequence UIPanelHeroHotelScript::WaitForOthers(e_InnReset reason)
{
    if (const auto others = DBSend_ResetInnHeroBuyList(reason))
        co_await others.value();
}

} // namespace quillhaven
