#include "social/friends/friend_item_prefab.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "adventures/night_action/night_action_manager.h"
#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/text.h"
#include "quests/quest_manager.h"
#include "shops/orders/board_rules.h"
#include "social/friends/friend_requests.h"
#include "social/friends/friend_tables.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_gifts.h"
#include "social/friends/social_manager.h"
#include "social/friends/ui_panel_friend_list.h"
#include "social/friends/visit.h"
#include "town/views/work_guide_bubble.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/question.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

bool IsNew(int tab)
{
    return tab == UIPanelFriendList::Followers || tab == UIPanelFriendList::Recommended;
}

} // namespace

const LayoutClasses friendItemClass{classOf<FriendItemPrefab>};

void FriendItemPrefab::describe(Class<FriendItemPrefab> c)
{
    using T = FriendItemPrefab;
    c.fields<&T::photoTexture, &T::burstTexture, &T::nameLabel, &T::fbNameLabel, &T::levelLabel, &T::actionLabel,
             &T::careSprite, &T::spGiftSprite, &T::spGiftBtn, &T::outLine, &T::visitObj, &T::whaleSprite,
             &T::elephantSprite, &T::delBtn, &T::visitInfoBtn, &T::actionObj, &T::spGorup, &T::spGiftCheckObj,
             &T::thanksBtn>();
    c.click("delBtn", &T::DeleteBtnClick).lesson().click("visitInfoBtn", &T::VisitInfoClick);
    c.click("spGiftBtn", &T::SendSPGiftBtnClick).lesson().click("thanksBtn", &T::ThanksPostSend).lesson();
}

UIPanelFriendList& FriendItemPrefab::List() const
{
    return *object().getAbove<UIPanelFriendList>();
}

bool FriendItemPrefab::IsVisited() const
{
    return friendData.friendUserId == StateManager::Instance()->visitfriendData.friendUserId;
}

// --- Who it is

void FriendItemPrefab::StartFriendItemPrefab(const s_FriendData& data, int tab)
{
    constexpr int visit = 78011, add = 906;
    friendData = data;
    seleteToggleIndex = tab;
    restart(Co_SetThumbnail, CoSetThumbnail());

    const bool viaNetwork = AuthManager::Instance()->IsFacebookLogined();
    fbNameLabel->text = viaNetwork ? SocialManager::Instance()->GetFBFriendName(data.socialPlatformID) : "";
    nameLabel->text = NameOfPerson(data);
    levelLabel->text = "LV." + toText(data.friendLevel);
    outLine->setActive(data.selectFriend == 1);
    visitObj->setActive(IsVisited());
    actionObj->setActive(!IsVisited());
    actionLabel->text = Text(IsNew(tab) ? add : visit);
    visitInfoBtn->setActive(!IsNew(tab));
    delBtn->setActive(!IsNew(tab) && tab != UIPanelFriendList::Helpers && data.friendUserId != housePlayer &&
                      !IsVisited() && !(viaNetwork && data.friendSocialType == 1));
    thanksBtn->setActive(tab == UIPanelFriendList::Helpers);
    const bool hasMore = tab == UIPanelFriendList::Helpers || tab == UIPanelFriendList::AllFriends;
    for (const auto& widget : {actionObj, visitObj})
        widget->setPosition({0, hasMore ? -110 : -150, 0});
    ShowNeeds();
    UpdateSPGiftBtnState();
}

void FriendItemPrefab::ShowNeeds()
{
    const bool needsCare = !IsNew(seleteToggleIndex) && friendData.careType == 1;
    const bool needsHelpAtNight = !IsNew(seleteToggleIndex) && !needsCare && friendData.burstType == 1;
    careSprite->object().setActive(needsCare);
    if (needsCare)
        careSprite->spriteName = friendCareTypeDataDB.find(friendData.careIndex).care_icon;
    burstTexture->object().setActive(needsHelpAtNight);
    if (needsHelpAtNight)
        burstTexture->texture = GameResManager::Instance()->LoadTextureResAssetBundle(
            e_ResourceType::ICON_CHAR, NightActionManager::Instance()
                                           ->GetNightActionAllDataByNightActionIndex(friendData.burstIndex)
                                           .night_action_icon);
    const auto& boards = friendData.shopList;
    whaleSprite->setActive(std::ranges::count(boards, whaleBoard) > 0);
    elephantSprite->setActive(std::ranges::any_of(boards, IsElephantBoard));
}

// A photo may be on its way.
Sequence FriendItemPrefab::CoSetThumbnail()
{
    constexpr int tries = 10;
    const int64_t user = friendData.friendUserId;
    for (int i = 0; i < tries; ++i)
    {
        photoTexture->texture = GetProfileTexture(friendData.profileIndex, user);
        if (friendData.profileIndex != ofOwnPhoto || SocialManager::Instance()->GetPhotoProfileThumbnail(user))
            co_return;
        co_await seconds(0.3);
    }
}

// --- To their town

void FriendItemPrefab::on_click()
{
    if (List().IsSending())
        return;
    if (IsNew(seleteToggleIndex))
        return AddFriendBtnClick();
    PlayClick();
    if (!IsVisited())
        Visit();
}

void FriendItemPrefab::Visit()
{
    if (!IsLed() && List().IsOfAnotherDay())
        return List().RenewalFriendList();
    doGuided("FriendList"_lesson + std::to_string(friendData.friendUserId), [this] {
        if (const auto& guide = TutorialManager::Instance()->workGuideIconObj)
            guide->get<WorkGuideBubble>()->WorkBubbleEnd(true);
        VisitTown(friendData);
        UiManager::Instance()->CloseUiPanelGameObj(List().object());
        QuestManager::Instance()->QuestStateChange(eMissionKind::VISIT_FRIEND_FIELD, 0, 1);
    });
}

void FriendItemPrefab::VisitInfoClick()
{
    PlayClick();
    List().AskForVisitDate(friendData.friendUserId, visitInfoBtn);
}

// --- Friends come and go

void FriendItemPrefab::AddFriendBtnClick()
{
    constexpr int makeFriends = 203;
    doGuided("NominationFriendItemClick"_lesson + std::to_string(friendData.friendUserId), [this] {
        PlayClick();
        Ask({.text = Text(makeFriends), .name = NameOfPerson(friendData), .picture = photoTexture->texture})
            .then([who = friendData, tab = seleteToggleIndex] { Befriend(who, tab); });
    });
}

void FriendItemPrefab::DeleteBtnClick()
{
    constexpr int partWays = 204;
    PlayClick();
    if (List().IsSending())
        return;
    const auto popup = OpenScreen<UIPanelHVSpritePopupScript>();
    popup->StartHVSpritePopupByTexture(Text(partWays), NameOfPerson(friendData), photoTexture->texture, true);
    popup->OkBtnResponse = [list = Ref(&List()), user = friendData.friendUserId](const std::string&) {
        DBSend_DelFriend(user);
        SocialManager::Instance()->DelFriend(user);
        list->ShowAgain();
    };
    List().AskForVisitDate(friendData.friendUserId, {});
}

// --- Gifts and thanks

void FriendItemPrefab::UpdateSPGiftBtnState()
{
    const bool canGet =
        SocialGiftManager::Instance()->CurGiftCount > 0 && friendData.friendLevel >= GameDataManager::friendBtnLevel;
    const bool hasOne = friendData.spGiftState == 1;
    spGorup->setActive(seleteToggleIndex == UIPanelFriendList::AllFriends);
    spGiftBtn->setNormalSprite(canGet ? "button_orange" : "common_button_disable");
    spGiftSprite->color = canGet ? Color{} : Color{0.5f, 0.5f, 0.5f, 1};
    spGiftCheckObj->setActive(hasOne);
    spGiftBtn->object().setActive(!hasOne);
}

void FriendItemPrefab::SendSPGiftBtnClick()
{
    PlayClick();
    if (List().SendGift(friendData))
    {
        friendData.spGiftState = 1;
        UpdateSPGiftBtnState();
    }
}

void FriendItemPrefab::ThanksPostSend()
{
    if (List().IsSending())
        return;
    PlayClick();
    List().SendThanks(friendData, thanksBtn);
    thanksBtn->setActive(false);
}

} // namespace quillhaven
