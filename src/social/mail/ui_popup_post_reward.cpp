/*
 * Shows one letter with its goods, and on request hands the goods over and takes the letter out of
 * the mailbox. StartUIPopupPostReward keeps a copy of the letter that the later steps work from,
 * while its entry in MailLists is found again by postNum. The plain button and a watched video
 * both end in GetPostRewardItem, which makes its checks before it asks the server, gives the goods
 * and removes the letter. Deleting goes to Remove without giving anything.
 */
#include "social/mail/ui_popup_post_reward.h"

#include <algorithm>

#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/text.h"
#include "heroes/inn/ui_panel_hero_hotel_reward_eff.h"
#include "net/db_send_manager.h"
#include "production/storehouse/inventory.h"
#include "quests/levels/level_requests.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "services/ad_manager.h"
#include "social/mail/mail_records.h"
#include "social/mail/mail_requests.h"
#include "social/mail/ui_post.h"
#include "social/town_shop/social_shop_manager.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

bool Holds(const s_PostDataInfo& letter, e_RewardType kind)
{
    return std::ranges::count(letter.postRewardList, kind, &s_RewardItemData::reward_kind) > 0;
}

} // namespace

const GameScreen<UIPopupPostReward> popupPostRewardScreen{e_UiPanel_PopupPostReward, "UIPanelPopupPostReward"};

void UIPopupPostReward::describe(Class<UIPopupPostReward> c)
{
    using T = UIPopupPostReward;
    c.fields<&T::heroSprite, &T::postTitle, &T::postSubTitle, &T::postMessage, &T::normal, &T::ad>();
    // Both lists share an index: label i names the goods in slot i.
    c.field<&T::rewardItems>(5).field<&T::rewardItemName>(5);
    c.click("exitBtn", &T::ExitBtnClick).click("rewardBtn", &T::GetPostRewardItem);
    c.click("adBtn", &T::AdPostAction).click("delBtn", &T::AdPostDel);
}

void UIPopupPostReward::StartUIPopupPostReward(const s_PostDataInfo& letter)
{
    constexpr int opening = 32;
    // A copy, because the entry in the list is erased while this popup still needs the letter.
    postData = letter;
    HVSoundManager::Instance()->StartSound(opening);
    postTitle->text = letter.Title();
    postSubTitle->text = letter.postSubTitle;
    postMessage->text = letter.postMessage;
    // A video letter counts as a normal one for a player who may skip these ads, so exactly one of
    // the two button groups is active.
    const bool needsVideo = letter.postKind == ePostKind::AD && !AdManager::Instance()->IsSkipAds(e_AdRewardType::Post);
    ad->setActive(needsVideo);
    normal->setActive(!needsVideo);
    if (needsVideo)
        heroSprite->ShowFilm();
    else
        heroSprite->ShowSender(letter);
    ShowRewards();
    // Only an unread letter is reported, so opening it again neither asks the server nor lowers
    // the count twice.
    if (!letter.postReadState)
        MarkRead();
}

void UIPopupPostReward::ShowRewards()
{
    constexpr float distance = 190;
    const auto& rewards = postData.postRewardList;
    ShowGoods(rewardItems, rewards);
    std::vector<Ref<Object>> shown;
    // Stops at the shorter list: of seven rewards five are shown, and DropItemReward still gives
    // the other two.
    for (size_t i = 0; i < std::min(rewards.size(), rewardItems.size()); ++i)
    {
        const e_RewardType kind = rewards[i].reward_kind;
        const bool isMoney = kind == e_RewardType::Gold || kind == e_RewardType::Cash;
        // For money the amount stands in place of the name, so the count on the icon is hidden to
        // avoid showing it twice.
        rewardItemName[i]->text = isMoney ? toText(rewards[i].reward_amount) : IconNameByRewardDate(rewards[i], false);
        if (isMoney)
            rewardItems[i]->HideCount();
        shown.push_back(rewardItems[i]->object());
    }
    LineUp(shown, distance);
}

void UIPopupPostReward::MarkRead()
{
    MailLists& mail = My<MailLists>();
    DBSend_PostBoxRead(postData.postNum);
    // IsNew is asked before the read flag is set on the next line, and lowers the count by one or
    // by nothing.
    mail.newPostCount -= postData.IsNew();
    postData.postReadState = true;
    // postData is only a copy, so the listed letter needs its own flag, or the mailbox would go on
    // showing it as unread.
    const auto listed = std::ranges::find(mail.postDataInfoList, postData.postNum, &s_PostDataInfo::postNum);
    if (listed != mail.postDataInfoList.end())
        listed->postReadState = true;
    SocialShopManager::Instance()->CheckMainUIPostNew();
    if (const auto mailbox = FindOpenScreen<UIPost>())
        mailbox->SetNewTag();
}

// --- Its goods

void UIPopupPostReward::GetPostRewardItem()
{
    constexpr int storehouseFirst = 34;
    const auto tutorial = TutorialManager::Instance();
    if (!tutorial->TutorialPassByValue("GetPostRewardItem"_lesson))
        return;
    // Materials need the storehouse. Refusing here, before the request, leaves the letter and its
    // goods untouched.
    if (Holds(postData, e_RewardType::Mater) && !FieldUnitManager::Instance()->GetUnitOfType(FIELD_STORAGE))
        return ShowMessage(Text(storehouseFirst));
    if (postData.HasEnded()) // while it was read
        return DBSendManager::Instance()->OfferEnded();
    const auto heroes = DBSend_GetPostBoxReward(postData);
    DropItemReward();
    Remove();
    // Still answered from the popup's copy, although Remove has erased the listed letter. The
    // stage gets the pending answer, as the heroes come from the server.
    if (Holds(postData, e_RewardType::Summon))
    {
        const auto stage = OpenScreen<UIPanelHeroHotelRewardEff>();
        stage->start(stage->Summon(heroes));
    }
    tutorial->TutorialNextStep("GetPostRewardItem"_lesson);
    if (postData.reviewConvNum > 0 && UserDataManager::Instance()->reviewLinkState == 0)
        DBSend_CheckGoodRv(postData.reviewConvNum, 0, 0, true);
}

// All of them, also those for which there was no room. Heroes join with the server's answer, and nothing flies over the
// stage where some are summoned.
void UIPopupPostReward::DropItemReward()
{
    const bool isVideo = postData.postKind == ePostKind::AD, summons = Holds(postData, e_RewardType::Summon);
    for (size_t i = 0; i < postData.postRewardList.size(); ++i)
    {
        // A copy, since the grade may be moved below and postData has to stay as it came.
        s_RewardItemData reward = postData.postRewardList[i];
        if (summons)
        {
            if (!IsHero(reward.reward_kind) && reward.reward_kind != e_RewardType::Summon)
                AddInvenItem(reward);
            continue;
        }
        // A graded hero carries its grade in the amount: an amount of 3 becomes grade 3 with
        // amount 0.
        if (reward.reward_kind == e_RewardType::GradedCharacter)
            reward.reward_grade = std::exchange(reward.reward_amount, 0);
        SendAnalyticsCustomEventGetCurrency(isVideo ? e_RewardType::Cash : reward.reward_kind,
                                            isVideo ? "동영상 보상" : "우편 보상", isVideo, 0, reward.reward_amount);
        // Goods beyond the last slot start from that slot: with five slots, reward 6 uses index 4.
        Object& icon = rewardItems[std::min(i, rewardItems.size() - 1)]->object();
        if (IsHero(reward.reward_kind))
            FlyReward(icon, reward, true, GetBezierCurveEndWorldPosition(reward.reward_kind));
        else
            GetItemEffect(icon, reward);
    }
}

void UIPopupPostReward::Remove()
{
    // Erased before the mailbox refreshes, since Refresh builds its rows from this list.
    std::erase_if(My<MailLists>().postDataInfoList,
                  [this](const s_PostDataInfo& letter) { return letter.postNum == postData.postNum; });
    if (const auto mailbox = FindOpenScreen<UIPost>())
        mailbox->Refresh();
    Close();
}

// --- A video for them

void UIPopupPostReward::AdPostAction()
{
    PlayClick();
    // Gives nothing yet. The goods follow when ServerViewBtnCallback calls GetPostRewardItem.
    AdManager::Instance()->ShowRewardBasedVideo(e_AdRewardType::Post);
}

void UIPopupPostReward::AdPostDel()
{
    constexpr int sure = 1090;
    PlayClick();
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->PopupPost(Text(sure));
    // The letter goes only after the player agrees; until then nothing is sent or erased.
    popup->OkBtnCallback = callOf(this, &UIPopupPostReward::AdPostDelCallBack);
}

void UIPopupPostReward::AdPostDelCallBack()
{
    DBSend_GetPostBoxDel(postData.postNum);
    Remove();
}

} // namespace quillhaven
