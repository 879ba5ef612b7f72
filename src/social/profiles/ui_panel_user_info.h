// A player's card: who they are, how far they have come, and what they say of themselves. On their own, players change
// their photo, their words and their name; on somebody else's they make friends.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "net/pending_answer.h"
#include "social/friends/social_manager.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

struct s_Midlevel_Reward_Info;

// A reward on the way to the next level. Held, it tells how much experience is missing.
class LevelGaugeMark : public Touchable
{
public:
    void Show(const s_Midlevel_Reward_Info&, bool isPaid);

    void on_press(bool held) override { restObj->setActive(held); }

    static void describe(Class<LevelGaugeMark>);

private:
    Ref<TextureView> icon;
    Ref<Label> amountLabel, restLabel;
    Ref<Object> restObj, check;
};

class UIPanelUserInfo : public GuidedScreen
{
public:
    void StartUIPanelUserLevel();                                // the player's own
    void StartUIPanelUserInfo(int64_t userId, bool onGuestBook); // with the way to their guest book

    void ChangeNickNameCallback(const std::string& nickname);

    void MyPhotoLoadOk(); // the picture is chosen and cut
    void MyPhotoLoadCancel();

    void SystemCloseCall() override { Close(); }

    void on_create() override;

    static void describe(Class<UIPanelUserInfo>);

    Ref<Object> charParent; // of the player's character

private:
    void Open(int64_t userId);
    void Close() override;
    void BlockObjTouch();
    bool IsOwn() const;
    Sequence LoadUserInfo();
    Sequence LoadClothes();
    void DBCallbackUserInfo(const s_UserInfoData&);

    // The player
    void UserCharacterInfo();
    void SetThumbnailImage();
    void ShowName();
    void ShowUserLevelReward();
    void ShowGuild();
    void ShowCounts();
    void ShowAsOwn();
    void ShowAsOther();

    // What they say
    void ShowIntro();
    void CountIntro();
    void InputText();
    void UpdateUserInfo();

    // The photo
    void ProfileMenuClick();
    void ProfileMenu(bool opened);
    void FbPhotoLoad();
    void MyPhotoLoad();
    void MyPhotoDel();
    void DeletePhoto();
    void UsePhoto(const TexturePtr&);
    Sequence MyPhotoLoadCallBack(PendingAnswer);
    void PhotoAreaClick();

    // Friends
    void FriendStateSet();
    void FriendAddOrDel();
    void AddFriendOk();
    void DelFriendOk();

    void UserProfileBtnClick();
    void GuestBookBtnClick();
    void NickNameChangeBtnClick();
    void DailyBtnClick();
    void GuideBtnClick();

    s_UserInfoData infoData; // whose card it is. Only the id until the server has told the rest
    bool gOnGuestBook = true;
    bool blockTouch = false; // the server has told: a touch beside the card closes it
    bool isMenuOpen = false;
    std::string inputInfoText; // as it was saved

    Ref<Label> titleLabel, levelLabel, nameLabel, expLabel, maxLevelLabel, nextLevelLabel, guildLabel, introCountLabel,
        friendStateLabel, friendBtnLabel;
    std::vector<Ref<Label>> countLabels; // last visit, friends, followers, visits, likes
    std::vector<Ref<LevelGaugeMark>> midObjects;
    Ref<Widget> expBar;
    Ref<Sprite> guildMark;
    Ref<TextureView> photoTexture, photoDetailTexture;
    Ref<InputField> introInput;
    Ref<Object> infoPanel, levelPanel, gaugeObj, guildObj, noGuildObj, relationObj, photoMenu, photoMenuBtn,
        photoDetailObj, charDragObj, subscribeBadge, nickNameBtn, profileBtn, profileNewMark, guestBookBtn,
        guestBookNewMark, dailyBtn, friendBtn, fbPhotoBtn;
};

} // namespace quillhaven
