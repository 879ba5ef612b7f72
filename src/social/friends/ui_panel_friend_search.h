// People by their names, or a part of them. One tap makes friends.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"
#include "user/records/friend_data.h"

namespace quillhaven
{

class FriendSearchItemPrefab : public Component
{
public:
    void StartFriendSearchItemPrefab(const s_FriendData&);
    void AddFriendBtnClick();

    static void describe(Class<FriendSearchItemPrefab>);

private:
    s_FriendData friendData;
    Ref<TextureView> photoTexture;
    Ref<Label> nameLabel, levelLabel, btnLabel;
    Ref<Button> addFriendBtn;
};

class FriendSearchScroll : public VKScroll
{
public:
    void ShowFound(const std::vector<s_FriendData>&);
    void Append(const std::vector<s_FriendData>&);
    void MarkAsFriend(int64_t user);
    bool WasLastShown() const { return isLastShown; }

    static void describe(Class<FriendSearchScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<s_FriendData> nowSearchFriendList;
    bool isLastShown = false; // the player has scrolled to the end
};

class UIPanelFriendSearch : public HVUIPanelInterface
{
public:
    void StartUIPanelFriendSearch(int nowToggle); // the tab below
    void AddFriendOkCallback(const s_FriendData&);

    void ExitBtnClick() override;

    void on_create() override;

    static void describe(Class<UIPanelFriendSearch>);

private:
    void InputText();
    void SearchBtnClick();
    Sequence Search();
    void SearchServerCallback(const std::vector<s_FriendData>& found, int nextItemIndex); // 0: that was all
    void ScrolOnMomentumMove();
    void FaceBookBtnClick();
    void Say(int text); // at the lower edge: nobody reads it over other words
    void Grow();

    int nowToggle = 0;
    std::string searchText; // of the last search
    int scarchStartItemIndex = 0;
    bool serverReturn = true; // no search is under way

    Ref<InputField> input;
    Ref<FriendSearchScroll> itemUiWrapContent;
    Ref<Sprite> window, shadow;
    Ref<Object> noticePlace, body, below, scrollViewGroup, hint, faceBookBtn;
};

} // namespace quillhaven
