#include "social/friends/ui_popup_help.h"

#include "shops/orders/board_rules.h"
#include "shops/orders/delivery_marks.h"
#include "shops/orders/order_boards.h"
#include "social/friends/friend_requests.h"
#include "social/friends/profile_pictures.h"
#include "social/friends/social_manager.h"
#include "social/mail/mail_requests.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

const LayoutClasses helperCardClass{classOf<HelperCard>};

void HelperCard::describe(Class<HelperCard> c)
{
    using T = HelperCard;
    c.fields<&T::helpUserTexture, &T::userLv, &T::userNickName, &T::addFriendBtn>();
    c.click("addFriendBtn", &T::AddFriendBtnClick);
}

void HelperCard::Show(const s_helpFriendInfo& shown)
{
    helper = shown;
    helpUserTexture->texture = FaceOf(helper.helpFriendUserId);
    userLv->text = LevelText(helper.helpFriendLevel);
    userNickName->text = helper.helpFriendNickName;
    ShowWhetherFriend();
}

void HelperCard::ShowWhetherFriend()
{
    addFriendBtn->setActive(!SocialManager::Instance()->IsMyFriendByFriendUserID(helper.helpFriendUserId));
}

void HelperCard::AddFriendBtnClick()
{
    constexpr int beFriends = 203;
    PlayClick();
    Ask({.text = Text(beFriends), .name = helper.helpFriendNickName, .picture = helpUserTexture->texture})
        .then(callOf(this, &HelperCard::AddFriendOk));
}

void HelperCard::AddFriendOk()
{
    constexpr int noTab = 0;
    Befriend({.friendUserId = helper.helpFriendUserId,
              .friendLevel = helper.helpFriendLevel,
              .friendNickName = helper.helpFriendNickName},
             noTab);
    ShowWhetherFriend();
}

// --- The popup

const GameScreen<UIPopupHelp> popupHelpScreen{e_UiPanel_HelpPopup, "UIPanelPopupHelp"};

void UIPopupHelp::describe(Class<UIPopupHelp> c)
{
    c.fields<&UIPopupHelp::friendGroup>();
    c.click("okBtn", &UIPopupHelp::PopupOk);
}

void UIPopupHelp::UIPopupHelpStart(const std::vector<s_helpFriendInfo>& helpers)
{
    constexpr float apart = 262;
    shopNum = helpers.empty() ? 0 : helpers.front().helpFriendShopNum;
    std::vector<Ref<Object>> shown;
    for (size_t i = 0; i < friendGroup.size(); ++i)
    {
        friendGroup[i]->object().setActive(i < helpers.size());
        if (i >= helpers.size())
            continue;
        friendGroup[i]->Show(helpers[i]);
        shown.push_back(friendGroup[i]->object());
    }
    LineUp(shown, apart);
}

void UIPopupHelp::PopupOk()
{
    OrderBoards& boards = My<OrderBoards>();
    PlayClick();
    DBSend_OrderHelperPopClear(shopNum);
    (shopNum == whaleBoard ? boards.whaleHelpFriendInfoList : boards.elephantHelpFriendInfoList).clear();
    NoticeItemCheck();
    Close();
}

} // namespace quillhaven
