// A letter and its goods. Some pay only after a video.
#pragma once

#include "social/mail/mail_records.h"
#include "social/mail/player_photo.h"
#include "social/mail/post_reward_item.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class UIPopupPostReward : public GuidedScreen
{
public:
    void StartUIPopupPostReward(const s_PostDataInfo&);
    void GetPostRewardItem();
    void ServerViewBtnCallback() { GetPostRewardItem(); } // a video was watched for it

    static void describe(Class<UIPopupPostReward>);

private:
    void MarkRead();
    void ShowRewards();
    void DropItemReward();
    void Remove(); // the letter
    void AdPostAction();
    void AdPostDel();
    void AdPostDelCallBack();

    s_PostDataInfo postData;

    Ref<PlayerPhoto> heroSprite;
    Ref<Label> postTitle, postSubTitle, postMessage;
    std::vector<Ref<PostRewardItem>> rewardItems;
    std::vector<Ref<Label>> rewardItemName;
    Ref<Object> normal, ad; // with their buttons
};

} // namespace quillhaven
