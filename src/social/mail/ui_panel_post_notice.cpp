#include "social/mail/ui_panel_post_notice.h"

#include <algorithm>

#include "core/app_services.h"
#include "core/state_manager.h"
#include "engine/http.h"
#include "engine/resources.h"
#include "social/friends/visit.h"
#include "social/guest_book/open_guest_book.h"
#include "social/mail/mail_requests.h"
#include "social/mail/ui_post.h"
#include "social/town_shop/social_shop_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Its tab, and what is new there.
std::pair<std::vector<sPostNoticeData>*, int*> PlaceOf(const sPostNoticeData& notice)
{
    MailLists& mail = My<MailLists>();
    if (notice.IsAnswer())
        return {&mail.gPostNoticeReplyDataList, &mail.gNewPostReplyNewCount};
    if (notice.confirmNotice == sPostNoticeData::news)
        return {&mail.gPostNewsDataList, &mail.gNewPostNewsNewCount};
    return {&mail.gPostNoticeDataList, &mail.gNewPostCommunityNewCount};
}

} // namespace

const GameScreen<UIPanelPostNotice> postNoticeScreen{e_UiPanel_PostNotice, "UIPanelPopupNotice"};

void UIPanelPostNotice::describe(Class<UIPanelPostNotice> c)
{
    using T = UIPanelPostNotice;
    c.fields<&T::titleLabel, &T::messageLabel, &T::moreLabel, &T::picture, &T::writer, &T::confirmBtn, &T::detailBtn,
             &T::gConfirmBtnPosList>();
    c.click("confirmBtn", &T::ConfirmBtnClick)
        .click("detailBtn", &T::DetailBtnClick)
        .click("exitBtn", &T::ExitBtnClick);
}

void UIPanelPostNotice::StartUI(const sPostNoticeData& notice)
{
    constexpr int opening = 32, somebodyAnswered = 1779, more = 1145, toTheirTown = 1781;
    gPostNoticeData = notice;
    HVSoundManager::Instance()->StartSound(opening);
    const bool isAnswer = notice.IsAnswer(), leadsOn = isAnswer || !notice.linkTxt.empty();
    titleLabel->text = isAnswer ? Text(somebodyAnswered) : notice.postTitle;
    messageLabel->text = notice.postMessage;
    moreLabel->text = Text(isAnswer ? toTheirTown : more);
    detailBtn->object().setActive(leadsOn);
    confirmBtn->object().setPosition(gConfirmBtnPosList.at(leadsOn ? 0 : 1));
    ShowPicture();
    if (notice.postNewState)
        MarkRead();
}

// An answer stays new for the server until it is put away.
void UIPanelPostNotice::MarkRead()
{
    gPostNoticeData.postNewState = false;
    if (!gPostNoticeData.IsAnswer())
        DBSend_PostCommunityRead(gPostNoticeData, false);
    const auto [notices, count] = PlaceOf(gPostNoticeData);
    const auto listed = std::ranges::find(*notices, gPostNoticeData.postNum, &sPostNoticeData::postNum);
    if (listed != notices->end())
        listed->postNewState = false;
    *count = std::max(*count - 1, 0);
    SocialShopManager::Instance()->CheckMainUIPostNew();
    if (const auto mailbox = FindOpenScreen<UIPost>())
        mailbox->SetNewTag();
}

void UIPanelPostNotice::ShowPicture()
{
    const sPostNoticeData& notice = gPostNoticeData;
    download.stop();
    writer->object().setActive(notice.IsAnswer());
    picture->object().setActive(!notice.IsAnswer());
    if (notice.IsAnswer())
        return writer->ShowPlayer(notice.replyGuid, notice.texLink);
    picture->texture = findTexture(notice.externalTexCheck == sPostNoticeData::OfGame ? notice.texLink : "Mail/notice");
    if (notice.externalTexCheck == sPostNoticeData::OfWeb)
        download = start(CoExternalTexLink(notice.texLink));
}

Sequence UIPanelPostNotice::CoExternalTexLink(std::string address)
{
    constexpr int patience = 3;
    const auto request = http().get(address, patience);
    co_await finished(request);
    if (request->error().empty())
        if (const TexturePtr loaded = Texture::fromBytes(request->body(), address))
            picture->texture = loaded;
}

void UIPanelPostNotice::ConfirmBtnClick()
{
    if (gPostNoticeData.IsAnswer())
        DBSend_PostNoticeRead(gPostNoticeData, true);
    else
        DBSend_PostCommunityRead(gPostNoticeData, true);
    ExitBtnClick();
}

void UIPanelPostNotice::DetailBtnClick()
{
    PlayClick();
    if (!gPostNoticeData.IsAnswer())
        return OpenURL(gPostNoticeData.linkTxt);
    DBSend_PostNoticeRead(gPostNoticeData, false);
    VisitGuestBookHome();
}

// The player's own book is at hand.
void UIPanelPostNotice::VisitGuestBookHome()
{
    UiManager::Instance()->CloseUIExceptMain();
    if (gPostNoticeData.ownerGuid == UserDataManager::Instance()->UserGuid() && IsOwnTown())
        return OpenGuestBook();
    VisitTown({.friendUserId = gPostNoticeData.ownerGuid, .friendLevel = 10, .friendNickName = "GuestBookOwner"});
}

} // namespace quillhaven
