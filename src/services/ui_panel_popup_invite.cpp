#include "services/ui_panel_popup_invite.h"

#include <sstream>

#include "data/game_data_manager.h"
#include "engine/text.h"
#include "rewards/reward_icons.h"
#include "social/friends/invitation.h"
#include "social/friends/invitation_requests.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_panel_popup_three.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const s_InviteData& Invited()
{
    return My<InviteInfo>().InviteData;
}

const auto& FriendsForStep()
{
    return GameDataManager::Instance()->invite_reward_steps;
}

// A friend's whole invitation has it among its words.
std::string CodeIn(const std::string& text)
{
    std::istringstream words(text);
    for (std::string word; words >> word;)
        if (UserDataManager::Is_OkInviteCode(word))
            return word;
    return text;
}

void TellOfPresent()
{
    constexpr int thanks = 1693, inMailbox = 1694;
    ShowMessage(Text(thanks) + "\n\n" + Text(inMailbox));
}

} // namespace

// --- A reward

const LayoutClasses inviteRewardItemClass{classOf<InviteRewardItem>};

void InviteRewardItem::describe(Class<InviteRewardItem> c)
{
    using T = InviteRewardItem;
    c.fields<&T::reward_cnt, &T::reward_item_cnt, &T::reward_img, &T::rewrad_comp_obj, &T::rewardButton>();
    c.click("rewardButton", &T::ClickRewardBtn);
}

void InviteRewardItem::SetRewardItem(int step)
{
    constexpr int friends = 1695;
    const s_InviteData& invitations = Invited();
    const int needed = FriendsForStep().at(size_t(step)), taken = invitations.invite_reward_step;
    SlotIndex = step;
    StepRewardItem = invitations.reward_list.at(size_t(step));
    reward_cnt->text = Text(friends, needed);
    IconTextureSetByRewardDate(reward_img, StepRewardItem);
    reward_item_cnt->text =
        formatText("{0}X{1}", IconNameByRewardDate(StepRewardItem, false), StepRewardItem.reward_amount);
    const bool isReached = invitations.invite_count >= needed;
    rewardButton->object().setActive(isReached && taken == step);
    rewrad_comp_obj->setActive(isReached && taken > step);
}

void InviteRewardItem::ClickRewardBtn()
{
    if (Invited().invite_count >= FriendsForStep().at(size_t(SlotIndex)) && Invited().invite_reward_step == SlotIndex)
        object().getAbove<UIPanelPopupInvite>()->TakeReward(SlotIndex + 1);
}

// --- The popup

const GameScreen<UIPanelPopupInvite> popupInviteScreen{e_UiPanel_FriendInvite, "UIPanelPopupInvite"};

void UIPanelPopupInvite::describe(Class<UIPanelPopupInvite> c)
{
    using T = UIPanelPopupInvite;
    c.fields<&T::okBtn, &T::input, &T::tot_invite, &T::max_invite, &T::step_invite, &T::step_reward_TM,
             &T::reward_guage>();
    c.field<&T::inputCollider>("input");
    c.click("okBtn", &T::OKBtnClick).click("pasteBtn", &T::PasteBtnClick).click("cancelBtn", &T::ExitBtnClick);
}

void UIPanelPopupInvite::StartPopupInvite()
{
    input->keyboard = {.ownTextLine = true, .fullScreen = false, .suggestions = true};
    UpdateInviteInfo();
}

void UIPanelPopupInvite::UpdateInviteInfo()
{
    ShowCodeField();
    ShowSteps();
}

void UIPanelPopupInvite::ShowCodeField()
{
    constexpr int enterCode = 1690, noCode = 1692;
    const bool mayEnter = Invited().use_invite_code_flag && Invited().use_invite_code == 0;
    input->hint = Text(mayEnter ? enterCode : noCode);
    input->setValue("");
    inputCollider->setEnabled(mayEnter);
    okBtn->setEnabled(mayEnter);
}

void UIPanelPopupInvite::ShowSteps()
{
    constexpr float almostNothing = 0.001f;
    const auto& steps = FriendsForStep();
    const int count = Invited().invite_count;
    tot_invite->text = std::to_string(count);
    max_invite->text = formatText("/{0}", steps.back());
    reward_guage->setValue(count < 1 ? almostNothing : shareOf(count, steps.back()));

    const auto markerOf = [this](size_t step) { return step_invite.at(step)->object().parent(); };
    const float width = float(reward_guage->bar->width), last = markerOf(steps.size() - 1)->position().x;
    for (size_t step = 0; step < steps.size(); ++step)
    {
        step_invite.at(step)->text = std::to_string(steps[step]);
        const auto marker = markerOf(step);
        const vec3 place = marker->position();
        const float way = shareOf(steps[step], steps.back());
        if (step + 1 < steps.size())
            marker->setPosition({width - last + (2 * last - width) * way, place.y, place.z});
        const auto reward = step_reward_TM->child(step);
        reward->setActive(step < Invited().reward_list.size());
        if (reward->activeSelf())
            reward->get<InviteRewardItem>()->SetRewardItem(int(step));
    }
}

void UIPanelPopupInvite::OKBtnClick()
{
    constexpr int unknownCode = 1691, ok = 198;
    const std::string code = input->value();
    const auto user = UserDataManager::Instance();
    if (code.empty())
        return;
    if (user->Is_OkInviteCode(code) && !user->Is_MyInviteCode(code))
        start(CallBackAddCode(code));
    else
        OpenScreen<UIPanelPopupThree>()->StartPopupBtnOK(Text(unknownCode), Text(ok));
}

void UIPanelPopupInvite::PasteBtnClick()
{
    if (inputCollider->enabled())
        input->setValue(CodeIn(services().clipboard->text()));
}

Sequence UIPanelPopupInvite::CallBackAddCode(std::string code)
{
    co_await DBSend_FriendAddCode(code);
    if (Invited().use_invite_code == 0)
        co_return; // there is no such code, or it was used before
    UpdateInviteInfo();
    TellOfPresent();
}

Sequence UIPanelPopupInvite::RewardUpdateStep(int step)
{
    const bool isGiven = co_await DBSend_FriendAddReward(step);
    UpdateInviteInfo();
    if (isGiven)
        TellOfPresent();
}

} // namespace quillhaven
