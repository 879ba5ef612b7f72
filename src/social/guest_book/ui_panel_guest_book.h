// The guest book of a town. Its owner says a word of welcome, visitors write, and everybody can answer.
#pragma once

#include "engine/ui/input_field.h"
#include "net/pending_answer.h"
#include "social/guest_book/guest_book_scroll.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuestBook : public HVUIPanelInterface
{
public:
    void StartGeustBook(); // the one in UserDataManager::GuestBookInfo

    void UpdateGuestBook(); // reads it anew, from the first page on
    void LoadPage(int page) { start(ReadPage(page)); }
    void ShowReplyScroll(const GuestBookNote&);
    void ReadAnewAfter(PendingAnswer change, bool ofAnswer) { start(WaitForChange(std::move(change), ofAnswer)); }

    void on_create() override;
    void on_hidden() override;

    static void describe(Class<UIPanelGuestBook>);

private:
    enum Greeting
    {
        Hello = 1,
        Thanks,
    };

    Sequence ReadPage(int page);
    Sequence ReadAnswers(GuestBookNote);
    Sequence WaitForChange(PendingAnswer, bool ofAnswer);
    Sequence Write(std::string text);
    void UpdateReply();

    void MakeAvatar();
    void CharFieldAni(Greeting);
    void ShowWriteGroup();
    void CloseReplyBtnClick();

    void Say(int text); // at the lower edge: nobody reads it over other words
    void InputMyText();
    void InputMyOkClick();
    void InputGuestBookText();
    void InputGuestBookOkClick();
    void blockFreeBtnClick();

    GuestBookNote sel_GuestBookMessage; // whose answers are shown; none: all notes are
    bool isOwn = false;

    Ref<Label> levelLabel, nicknameLabel, introLabel, helpLabel, emptyLabel, introCount, commentCount;
    Ref<Object> noticePlace, avatarParent, avatar;
    Ref<InputField> introInput, commentInput;
    Ref<GuestBookScroll> commentsScroll, replyScroll;
    Ref<Object> commentsView, replyGroupObj, writeGroup;
    Ref<Button> blockBtn, introBtn;
};

} // namespace quillhaven
