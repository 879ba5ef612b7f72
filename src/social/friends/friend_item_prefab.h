// A person in the list of friends: who they are, what their town lacks, and what the player can do for them. A tap
// leads to their town or, where they are no friend yet, makes them one.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "user/records/friend_data.h"

namespace quillhaven
{

class UIPanelFriendList;

class FriendItemPrefab : public Touchable
{
public:
    void StartFriendItemPrefab(const s_FriendData&, int tab);
    void UpdateSPGiftBtnState();

    const s_FriendData& Shown() const { return friendData; }

    void on_click() override;

    static void describe(Class<FriendItemPrefab>);

private:
    void ShowNeeds();
    Sequence CoSetThumbnail();

    void Visit();
    void AddFriendBtnClick();
    void DeleteBtnClick();
    void VisitInfoClick();
    void SendSPGiftBtnClick();
    void ThanksPostSend();
    bool IsVisited() const; // the player is in their town
    UIPanelFriendList& List() const;

    s_FriendData friendData;
    int seleteToggleIndex = -1;
    Running Co_SetThumbnail;

    Ref<TextureView> photoTexture, burstTexture;
    Ref<Label> nameLabel, fbNameLabel, levelLabel, actionLabel;
    Ref<Sprite> careSprite, spGiftSprite;
    Ref<Button> spGiftBtn;
    Ref<Object> outLine, visitObj, whaleSprite, elephantSprite, delBtn, visitInfoBtn, actionObj, spGorup,
        spGiftCheckObj, thanksBtn;
};

} // namespace quillhaven
