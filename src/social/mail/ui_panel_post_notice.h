// A notice, a piece of news, or an answer in somebody's guest book, as large as life.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/mail/mail_records.h"
#include "social/mail/player_photo.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelPostNotice : public HVUIPanelInterface
{
public:
    void StartUI(const sPostNoticeData&);

    static void describe(Class<UIPanelPostNotice>);

private:
    void MarkRead();
    void ShowPicture();
    Sequence CoExternalTexLink(std::string address);
    void ConfirmBtnClick(); // doesn't need it any more
    void DetailBtnClick();  // leads to more, or to that town
    void VisitGuestBookHome();

    sPostNoticeData gPostNoticeData;
    Running download;

    Ref<Label> titleLabel, messageLabel, moreLabel;
    Ref<TextureView> picture;
    Ref<PlayerPhoto> writer;
    Ref<Button> confirmBtn, detailBtn;
    std::vector<vec3> gConfirmBtnPosList; // beside the other button, and alone
};

} // namespace quillhaven
