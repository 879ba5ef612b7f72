// The guest book of a town. Its owner says a word of welcome, visitors write, and everybody can answer.
#pragma once

#include "engine/ui/input_field.h"
#include "social/guest_book/guest_book_scroll.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuestBook : public HVUIPanelInterface
{
public:
    void StartGeustBook(); // the one in UserDataManager::GuestBookInfo

    // The server has answered.
    void PageHasCome(bool isFirst);
    void AnswersHaveCome(int note, const c_GuestBookMessage::List&);
    void NoteIsRefused(const std::string& text);

    void UpdateGuestBook(); // reads it anew, from the first page on
    void UpdateReply();
    void ShowReplyScroll(const GuestBookNote&);

    void on_create() override;
    void on_hidden() override;

    static void describe(Class<UIPanelGuestBook>);

private:
    enum Greeting
    {
        Hello = 1,
        Thanks,
    };

    void MakeAvatar();
    void CharFieldAni(Greeting);
    void ShowWriteGroup();
    void CloseReplyBtnClick();

    void InputMyText();
    void InputMyOkClick();
    void InputGuestBookText();
    void InputGuestBookOkClick();
    void blockFreeBtnClick();

    GuestBookNote sel_GuestBookMessage; // whose answers are shown; none: all notes are
    bool isOwn = false;

    Ref<Label> levelLabel, nicknameLabel, introLabel, helpLabel, emptyLabel, introCount, commentCount;
    Ref<Object> avatarParent, avatar;
    Ref<InputField> introInput, commentInput;
    Ref<GuestBookScroll> commentsScroll, replyScroll;
    Ref<Object> commentsView, replyGroupObj, writeGroup;
    Ref<Button> blockBtn, introBtn;
};

} // namespace quillhaven
