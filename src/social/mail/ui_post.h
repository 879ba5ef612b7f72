// The mailbox: letters with goods, notices, news, and answers from guest books, a tab each.
#pragma once

#include "engine/ui/toggle.h"
#include "social/mail/mail_records.h"
#include "social/mail/player_photo.h"
#include "social/mail/post_reward_item.h"
#include "tutorial/guided_screen.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

// A letter
class PostItem : public Component
{
public:
    void itemSet(const s_PostDataInfo&, int place);

    static void describe(Class<PostItem>);

private:
    void GetPostRewardItem(); // opens it

    s_PostDataInfo postData;
    int listIndex = 0;

    Ref<PlayerPhoto> heroSprite;
    Ref<Label> postTitle, postSubTitle;
    Ref<Countdown> postTimeLabel;
    Ref<Object> newTag;
    std::vector<Ref<PostRewardItem>> rewardItems;
};

// A notice, a piece of news or an answer
class PostNoticeItem : public Component
{
public:
    void SetItem(const sPostNoticeData&);

    static void describe(Class<PostNoticeItem>);

private:
    void ReceieveBtnClick(); // opens it

    sPostNoticeData gPostNoticeData;

    Ref<PlayerPhoto> gHeroTex;
    Ref<Label> gPostTitleLabel, gPostMessageLabel;
    Ref<Countdown> gPostTimeLabel;
    Ref<Object> newTag;
};

class PostScroll : public VKScroll
{
public:
    enum eCurrentTabType
    {
        EVENT,
        COMMUNITY,
        NEWS,
        NOTICE,
    };

    void ShowTab(eCurrentTabType);

    static void describe(Class<PostScroll>);

private:
    void itemCustom(Object& row, int realIndex) override;
    void MakeRows(const std::string& layout);

    eCurrentTabType gCurrentTabType = EVENT;
    std::string rowLayout;
};

class UIPost : public GuidedScreen
{
public:
    void StartUIPost();
    void Refresh();   // the shown tab, from its first entry on, once there is something to show
    void SetNewTag(); // something was read

    void on_create() override;

    static void describe(Class<UIPost>);

private:
    void Close() override;
    void ClickItem(int tab);
    Sequence LoadLists();

    bool areListsThere = false;

    Ref<PostScroll> gPostScroll;
    std::vector<Ref<Toggle>> gToggleList;
    std::vector<Ref<Object>> newTags; // of the tabs
    Ref<Object> emptyMent;
    Ref<Label> goldLabel, cashLabel;
};

} // namespace quillhaven
