// The notes of a guest book, or the answers to one of them. Each is as high as its text.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "social/guest_book/guest_book.h"
#include "social/mail/player_photo.h"
#include "ui/widgets/ui_variable_wrap_content.h"

namespace quillhaven
{

using GuestBookNote = std::shared_ptr<c_GuestBookMessage>;

class GuestBookItem : public VariableWrapObject
{
public:
    enum Role
    {
        Note,
        Answered, // the note over its answers
        WritersAnswer,
        Answer, // somebody else's: it stands on the other side
    };

    void SetComments(const GuestBookNote&, Role);
    void HideToolTip() { toolTip->setActive(false); }

    int GetWidth() override { return background->width; }
    int GetHeight() override;

    static void describe(Class<GuestBookItem>);

private:
    void TakeSide();
    void ShowButtons();
    void MoreBtnClick(); // what its reader may do with it
    void DeletetBtnClick();
    void DeleteComment();
    void ToolTipBlockBtnClick();
    void ReplyBtnClick();
    void VisitGuestBookHome();

    GuestBookNote guestBookMessage;
    Role role = Note;

    Ref<Object> photoGroup, cardGroup, headGroup, toolTip, replyGroup;
    Ref<PlayerPhoto> photo;
    Ref<Label> levelLabel, nicknameLabel, commentLabel, timeLabel, replyCountLabel;
    Ref<Sprite> background;
    Ref<Button> deleteBtn, moreBtn;
};

class GuestBookScroll : public UIVariableWrapContent
{
public:
    bool reply_Mode = false; // the first one is the note that was answered

    void StartItemList(const c_GuestBookMessage::List&); // from the top on
    void AddItems(const c_GuestBookMessage::List&);      // the same list, which has grown
    void Refill();
    void HideToolTips();

    void on_create() override;

    static void describe(Class<GuestBookScroll>);

private:
    void Fill(Object& row, size_t place);
    void AskForMore();
};

} // namespace quillhaven
