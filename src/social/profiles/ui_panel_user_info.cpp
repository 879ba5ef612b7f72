#include "social/profiles/ui_panel_user_info.h"

#include <algorithm>

#include "account/auth_manager.h"
#include "account/nickname_popup.h"
#include "core/lessons.h"
#include "core/state_manager.h"
#include "custom/custom_requests.h"
#include "custom/hv_char_customize_manager.h"
#include "data/game_data_manager.h"
#include "data/packages.h"
#include "engine/text.h"
#include "events/gifts/daily_bonus.h"
#include "quests/levels/level_up_manager.h"
#include "rewards/reward_icons.h"
#include "services/device/image_video_pick_manager.h"
#include "shops/fixed_charge_requests.h"
#include "shops/hv_cash_popup.h"
#include "social/friends/friend_requests.h"
#include "social/friends/hud_profiles.h"
#include "social/friends/profile_pictures.h"
#include "social/guest_book/guest_book.h"
#include "social/guest_book/open_guest_book.h"
#include "social/profiles/profile_requests.h"
#include "social/profiles/ui_panel_user_profile.h"
#include "social/town_shop/social_shop_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_tutorial_explain.h"
#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_popup.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "ui/ui_main.h"
#include "ui/widgets/hv_model_render_queue.h"
#include "ui/widgets/pulse.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr float barLength = 420;
constexpr int nothingSaid = 223;

TexturePtr PictureOfAccount()
{
    const auto account = AuthManager::Instance();
    return account->IsFacebookLogined() ? SocialManager::Instance()->GetFBFriendThumbnail(account->FacebookUID())
                                        : nullptr;
}

// In the player's guest book. From now on the mark on the way there tells of them, not the HUD.
void ShowNewNotes(Object& mark)
{
    int& notes = My<GuestBookLists>().gNewPostGuestbookNewCount;
    mark.setActive(notes > 0);
    notes = 0;
    SocialShopManager::Instance()->CheckMainUIGuestBookNew();
}

} // namespace

const GameScreen<UIPanelUserInfo> userInfoScreen{e_UiPanel_UserInfo, "UIPanelUserInfo"};
const LayoutClasses levelGaugeMarkClass{classOf<LevelGaugeMark>};

void LevelGaugeMark::describe(Class<LevelGaugeMark> c)
{
    using T = LevelGaugeMark;
    c.fields<&T::icon, &T::amountLabel, &T::restLabel, &T::restObj, &T::check>();
}

void LevelGaugeMark::Show(const s_Midlevel_Reward_Info& reward, bool isPaid)
{
    const int64_t missing = reward.midlevel_xp - UserDataManager::Instance()->GetExp();
    IconTextureSetByRewardDate(icon,
                               {reward.midlevel_rewardKind, reward.midlevel_rewardValue, reward.midlevel_rewardAmount});
    amountLabel->text = "X " + toText(reward.midlevel_rewardAmount);
    restLabel->text = toText(std::max<int64_t>(missing, 0));
    restObj->setActive(false);
    check->setActive(isPaid);
}

void UIPanelUserInfo::describe(Class<UIPanelUserInfo> c)
{
    using T = UIPanelUserInfo;
    c.fields<&T::charParent, &T::titleLabel, &T::levelLabel, &T::nameLabel, &T::expLabel, &T::maxLevelLabel,
             &T::nextLevelLabel, &T::guildLabel, &T::introCountLabel, &T::friendStateLabel, &T::friendBtnLabel>();
    c.field<&T::countLabels>(5).field<&T::midObjects>(4);
    c.fields<&T::expBar, &T::guildMark, &T::photoTexture, &T::photoDetailTexture, &T::introInput, &T::infoPanel,
             &T::levelPanel, &T::gaugeObj, &T::guildObj, &T::noGuildObj, &T::relationObj, &T::photoMenu,
             &T::photoMenuBtn, &T::photoDetailObj, &T::charDragObj, &T::subscribeBadge, &T::nickNameBtn, &T::profileBtn,
             &T::profileNewMark, &T::guestBookBtn, &T::guestBookNewMark, &T::dailyBtn, &T::friendBtn, &T::fbPhotoBtn>();
    c.click("exitBtn", &T::ExitBtnClick).click("back/Cover", &T::BlockObjTouch).click("guideBtn", &T::GuideBtnClick);
    c.click("photoTexture", &T::PhotoAreaClick).click("photoDetailObj", &T::PhotoAreaClick);
    c.click("photoMenuBtn", &T::ProfileMenuClick).lesson("ProfileMenu");
    c.click("fbPhotoBtn", &T::FbPhotoLoad).lesson("FbPhotoLoad");
    c.click("galleryPhotoBtn", &T::MyPhotoLoad).lesson("ProfileMenuLoad");
    c.click("deletePhotoBtn", &T::MyPhotoDel).lesson("MyPhotoDel");
    c.click("nickNameBtn", &T::NickNameChangeBtnClick).click("profileBtn", &T::UserProfileBtnClick);
    c.click("guestBookBtn", &T::GuestBookBtnClick).click("dailyBtn", &T::DailyBtnClick).lesson();
    c.click("friendBtn", &T::FriendAddOrDel);
}

void UIPanelUserInfo::on_create()
{
    introInput->onChange = {callOf(this, &UIPanelUserInfo::InputText)};
    introInput->onSubmit = {callOf(this, &UIPanelUserInfo::UpdateUserInfo)};
    listenTo(*charDragObj).onDrag.push_back([this](Object&, vec2 way) {
        charParent->setAngles(charParent->angles() - vec3(0, way.x, 0));
    });
}

// --- Opening and closing

void UIPanelUserInfo::StartUIPanelUserLevel()
{
    const auto user = UserDataManager::Instance();
    gOnGuestBook = true;
    ShowNewNotes(*guestBookNewMark);
    Open(user->UserGuid());

    const int level = user->UserLevel();
    Pulse(*photoMenuBtn,
          level >= GameDataManager::swapNickNameLevel && !user->IsNicknameChangeable && user->IsProfilePhotoFirstTime);
    infoData.friendLevel = level;
    infoData.friendNickName = user->NickName();
    ShowName();
    profileNewMark->setActive(NewProfileLevel() >= GameDataManager::profileNewMarkLevel);
}

void UIPanelUserInfo::StartUIPanelUserInfo(int64_t userId, bool onGuestBook)
{
    gOnGuestBook = onGuestBook;
    guestBookNewMark->setActive(false);
    Open(userId);
}

void UIPanelUserInfo::Open(int64_t userId)
{
    constexpr int ownTitle = 125, othersTitle = 126;
    infoData = {.friendUserId = userId};
    const bool isOwn = IsOwn();
    blockTouch = false;
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    titleLabel->text = Text(isOwn ? ownTitle : othersTitle);
    infoPanel->setActive(false);
    levelPanel->setActive(isOwn);
    introInput->object().get<TouchArea>()->setEnabled(isOwn);
    for (const auto& ofOwn : {photoMenuBtn, profileBtn})
        ofOwn->setActive(isOwn);
    for (const auto& hidden :
         {relationObj, photoDetailObj, photoMenu, subscribeBadge, nickNameBtn, profileNewMark, guestBookBtn, dailyBtn})
        hidden->setActive(false);
    isMenuOpen = false;
    Pulse(*photoMenuBtn, false);
    ShowUserLevelReward();
    charParent->destroyChildren();
    SetThumbnailImage();
    start(LoadUserInfo());
    if (IsOwn() || !IsOwnTown())
        UserCharacterInfo();
    else
        start(LoadClothes());
}

// Only whose town is shown has told what they wear.
Sequence UIPanelUserInfo::LoadClothes()
{
    const int64_t who = infoData.friendUserId;
    co_await DBSend_GetUserCustomData(false, CallForTown, who);
    if (who == infoData.friendUserId)
        UserCharacterInfo();
}

Sequence UIPanelUserInfo::LoadUserInfo()
{
    co_await DBSend_GetFriendInfo(infoData.friendUserId, 0, 0);
    DBCallbackUserInfo(SocialManager::Instance()->visitFriendData);
}

void UIPanelUserInfo::Close()
{
    charParent->destroyChildren();
    GuidedScreen::Close();
}

void UIPanelUserInfo::BlockObjTouch()
{
    if (blockTouch)
        ExitBtnClick();
}

bool UIPanelUserInfo::IsOwn() const
{
    return infoData.friendUserId == UserDataManager::Instance()->UserGuid();
}

// --- The player

void UIPanelUserInfo::DBCallbackUserInfo(const s_UserInfoData& info)
{
    if (info.friendUserId != infoData.friendUserId)
        return; // another card was opened since
    blockTouch = true;
    infoData = info;
    infoPanel->setActive(true);
    ShowName();
    ShowIntro();
    ShowGuild();
    ShowCounts();
    SetThumbnailImage();
    IsOwn() ? ShowAsOwn() : ShowAsOther();
}

void UIPanelUserInfo::ShowName()
{
    const bool hasButton = IsOwn() && infoData.friendLevel >= GameDataManager::swapNickNameLevel;
    levelLabel->text = LevelText(infoData.friendLevel);
    nameLabel->text = infoData.friendUserId == housePlayer ? Text(1139) : infoData.friendNickName;
    nameLabel->object().setPosition({hasButton ? -324 : -300, -339, 0});
    nickNameBtn->setActive(hasButton);
}

void UIPanelUserInfo::ShowAsOwn()
{
    constexpr size_t cardStep = 4;
    const auto user = UserDataManager::Instance();
    guestBookBtn->setActive(gOnGuestBook);
    dailyBtn->setActive(user->UserLevel() >= GameDataManager::dailyBonusLevel);
    Pulse(*nickNameBtn, user->IsNicknameChangeable);
    subscribeBadge->setActive(std::ranges::any_of(My<Subscriptions>().gFixedChargePackge.subscribeFixedChargeList,
                                                  &s_FixedChargeData::isSubscribing));
    const auto tutorial = TutorialManager::Instance();
    if (tutorial->TutorialState() || !tutorial->HasYetToTeach(cardStep))
        return;
    tutorial->tutorialStep = GameDataManager::Instance()->tutorialActiveStep[cardStep];
    tutorial->TutorialStart(true);
}

void UIPanelUserInfo::ShowAsOther()
{
    const auto social = SocialManager::Instance();
    const int64_t me = UserDataManager::Instance()->UserGuid();
    guestBookBtn->setActive(gOnGuestBook && infoData.friendUserId != housePlayer &&
                            !infoData.blockedUsers.contains(me));
    relationObj->setActive(true);
    FriendStateSet();
    const std::string known =
        AuthManager::Instance()->IsFacebookLogined()
            ? social->GetFBFriendName(social->GetFBPlatformIDByFriendUserID(infoData.friendUserId))
            : "";
    if (!known.empty())
        nameLabel->text = known;
}

void UIPanelUserInfo::UserCharacterInfo()
{
    constexpr vec3 sideways{0, 145, 0};
    const auto wardrobe = HVCharCustomizeManager::Instance();
    const int who = IsOwn() ? PlayerCharacter : OtherPlayerCharacter;
    charParent->destroyChildren();
    charParent->setActive(true);
    charParent->setAngles(sideways);
    if (wardrobe->CharCustomCheck(who))
        wardrobe->GetCopyCustomCharSetParent(charParent, who)
            ->add<HVModelRenderQueue>()
            .SetUiModelRenderQueue(charParent);
}

void UIPanelUserInfo::SetThumbnailImage()
{
    const auto social = SocialManager::Instance();
    const int64_t id = infoData.friendUserId;
    if (IsOwn())
        photoTexture->texture = GetProfileTexture(UserDataManager::Instance()->ProfileIndex(), id);
    else if (social->IsMyFriendByFriendUserID(id))
        photoTexture->texture = GetProfileTexture(social->GetProfileIndexByFriendUserID(id), id);
    else
        photoTexture->texture = GetProfileTexture(id, photoTexture, infoData.friendPhotoUrl);
}

void UIPanelUserInfo::ShowUserLevelReward()
{
    const auto user = UserDataManager::Instance();
    const int level = user->UserLevel();
    const bool isHighest = level >= GameDataManager::Instance()->user_max_level;
    maxLevelLabel->object().setActive(isHighest);
    gaugeObj->setActive(!isHighest);
    const auto along = [max = float(std::max(user->GetExpMax(), 1))](int64_t exp) {
        return std::min(barLength / max * float(exp), barLength);
    };
    expLabel->text = formatText("{0}/{1}", user->GetExp(), user->GetExpMax());
    expBar->width = int(along(user->GetExp()));
    nextLevelLabel->text = toText(level + 1);
    const auto& rewards = LevelUpManager::Instance()->GetLevelUp_DataByLevel(level).mid_reward_list;
    for (size_t i = 0; i < midObjects.size(); ++i)
    {
        const bool isThere = i < rewards.size() && rewards[i].midlevel_rewardKind != e_RewardType::None;
        midObjects[i]->object().setActive(isThere);
        if (!isThere)
            continue;
        midObjects[i]->object().setPosition({along(rewards[i].midlevel_xp) - 18, 0, 0});
        midObjects[i]->Show(rewards[i], int(i) < user->UserLevelupMid());
    }
}

void UIPanelUserInfo::ShowGuild()
{
    const bool isMember = !infoData.friendGuildName.empty() && infoData.friendGuildName != "0";
    guildObj->setActive(isMember);
    noGuildObj->setActive(!isMember);
    guildLabel->text = infoData.friendGuildName;
    guildMark->spriteName = "guild_mark_00" + infoData.friendGuildMark;
}

void UIPanelUserInfo::ShowCounts()
{
    countLabels[0]->text = DateOfVisit(infoData.lsatVisit);
    const int counts[] = {infoData.friendFriendsCount, infoData.friendFollowCount, infoData.friendTopVisitCount,
                          infoData.friendLikeCount};
    for (size_t i = 0; i < std::size(counts); ++i)
        countLabels[i + 1]->text = toText(counts[i]);
}

void UIPanelUserInfo::ChangeNickNameCallback(const std::string& nickname)
{
    Pulse(*nickNameBtn, false);
    infoData.friendNickName = nickname;
    ShowName();
}

// --- What they say

void UIPanelUserInfo::ShowIntro()
{
    constexpr int longest = 30;
    inputInfoText = infoData.friendMent.empty() ? Text(nothingSaid) : infoData.friendMent;
    introInput->characterLimit = IsOwn() ? longest : 0; // neighbours have more to say
    introCountLabel->object().setActive(IsOwn());
    introInput->setValue(inputInfoText);
    CountIntro();
}

void UIPanelUserInfo::CountIntro()
{
    introCountLabel->text = formatText("{0}/30", toUtf16(introInput->value()).size());
}

void UIPanelUserInfo::InputText()
{
    introInput->setValue(CheckInputTextWithSpace(introInput->value()));
    CountIntro();
}

void UIPanelUserInfo::UpdateUserInfo()
{
    const std::string typed = introInput->value();
    const bool isSaid = !typed.empty() && typed != Text(nothingSaid);
    if (isSaid && typed == inputInfoText)
        return;
    introInput->setValue(isSaid ? WordFilteringChat(typed) : Text(nothingSaid));
    CountIntro();
    if (!isSaid)
        return;
    inputInfoText = introInput->value();
    DBSend_SaveUserIntro(inputInfoText);
}

// --- The photo

void UIPanelUserInfo::ProfileMenuClick()
{
    ProfileMenu(!isMenuOpen);
}

void UIPanelUserInfo::ProfileMenu(bool opened)
{
    constexpr double duration = 0.2;
    PlayClick();
    isMenuOpen = opened;
    fbPhotoBtn->get<Button>()->setEnabled(PictureOfAccount() != nullptr);
    photoMenu->setActive(true);
    HeightTween::begin(*photoMenu, duration, opened ? 210 : 20);
    auto& fade = AlphaTween::begin(*photoMenu, duration, opened ? 1 : 0);
    if (!opened)
        fade.onFinish = {[menu = photoMenu] { menu->setActive(false); }};
}

void UIPanelUserInfo::FbPhotoLoad()
{
    const TexturePtr photo = PictureOfAccount();
    if (!photo)
        return;
    ProfileMenu(false);
    const auto popup = OpenScreen<UIPanelHVCashPopupScript>();
    popup->StartFbPhotoLoad(photo);
    popup->OkBtnClickCallback = [self = Ref(this), photo](const std::any&) {
        if (self)
            self->UsePhoto(photo);
    };
}

void UIPanelUserInfo::MyPhotoLoad()
{
    ProfileMenu(false);
    const auto picker = ImageVideoPickManager::Instance();
    picker->userInfo = Ref(this);
    picker->PickImage();
}

void UIPanelUserInfo::MyPhotoLoadOk()
{
    charParent->setActive(true);
    UsePhoto(ImageVideoPickManager::Instance()->ImgTex());
}

void UIPanelUserInfo::MyPhotoLoadCancel()
{
    charParent->setActive(true);
}

void UIPanelUserInfo::UsePhoto(const TexturePtr& photo)
{
    photoTexture->texture = photo;
    start(MyPhotoLoadCallBack(DBSend_SaveUserPhoto(*photo)));
}

Sequence UIPanelUserInfo::MyPhotoLoadCallBack(PendingAnswer saved)
{
    co_await saved;
    Pulse(*photoMenuBtn, false);
}

void UIPanelUserInfo::MyPhotoDel()
{
    ProfileMenu(false);
    const auto popup = OpenScreen<UIPanelHVPopupScript>();
    popup->PopupUserInfoPhotoDel();
    popup->OkBtnCallback = callOf(this, &UIPanelUserInfo::DeletePhoto);
}

void UIPanelUserInfo::DeletePhoto()
{
    const auto user = UserDataManager::Instance();
    user->ProfileIndex() = HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex;
    SocialManager::Instance()->DeletePhotoProfileThumbnail(user->UserGuid());
    DBSend_DeleteUserPhoto();
    SetThumbnailImage();
    SetUIMainUserProfile(user->ProfileIndex());
}

void UIPanelUserInfo::PhotoAreaClick()
{
    const TexturePtr photo = SocialManager::Instance()->GetPhotoProfileThumbnail(infoData.friendUserId);
    photoDetailTexture->texture = photo;
    photoDetailObj->setActive(photo && !photoDetailObj->activeSelf());
}

// --- Friends

void UIPanelUserInfo::FriendStateSet()
{
    constexpr int add = 1261, remove = 1262, mutual = 1267, added = 1268, follows = 209;
    const FriendState state = SocialManager::Instance()->IsMyFriendState(infoData.friendUserId);
    const bool isFriend = state == FriendState::Mutual || state == FriendState::OneWay;
    friendBtnLabel->text = Text(isFriend ? remove : add);
    friendBtn->setActive(!isFriend || infoData.friendUserId != housePlayer);
    friendStateLabel->object().setActive(state != FriendState::Stranger);
    friendStateLabel->text = Text(state == FriendState::Mutual ? mutual : isFriend ? added : follows);
}

void UIPanelUserInfo::FriendAddOrDel()
{
    constexpr int makeFriends = 203, part = 204;
    PlayClick();
    const bool isFriend = SocialManager::Instance()->IsMyFriendByFriendUserID(infoData.friendUserId);
    Ask({.text = Text(isFriend ? part : makeFriends), .name = nameLabel->text, .picture = photoTexture->texture})
        .then(callOf(this, isFriend ? &UIPanelUserInfo::DelFriendOk : &UIPanelUserInfo::AddFriendOk));
}

void UIPanelUserInfo::AddFriendOk()
{
    Befriend({.friendUserId = infoData.friendUserId,
              .friendLevel = infoData.friendLevel,
              .friendNickName = infoData.friendNickName},
             0);
    FriendStateSet();
}

void UIPanelUserInfo::DelFriendOk()
{
    DBSend_DelFriend(infoData.friendUserId);
    SocialManager::Instance()->DelFriend(infoData.friendUserId);
    FriendStateSet();
}

// --- Ways from here

void UIPanelUserInfo::UserProfileBtnClick()
{
    ExitBtnClick();
    OpenScreen<UIPanelUserProfile>()->StartUIPanelUserProfile();
}

void UIPanelUserInfo::GuestBookBtnClick()
{
    PlayClick();
    guestBookNewMark->setActive(false);
    Close();
    OpenGuestBook();
}

void UIPanelUserInfo::NickNameChangeBtnClick()
{
    PlayClick();
    OpenScreen<UIPanelPopupNickName>()->StartChangeNickNamePopup();
}

void UIPanelUserInfo::DailyBtnClick()
{
    PlayClick();
    DBSend_GetDailyBonusInfoForThreeConsecutive(1, 0);
}

void UIPanelUserInfo::GuideBtnClick()
{
    constexpr int aboutTheCard = 53;
    if (!IsLed())
        PlayClick();
    OpenGuide(aboutTheCard);
}

} // namespace quillhaven
