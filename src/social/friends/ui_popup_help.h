// Thanks those who have delivered something for the player, and offers to make friends with them.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "shops/orders/order_boards.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class HelperCard : public Component
{
public:
    void Show(const s_helpFriendInfo&);
    void ShowWhetherFriend();
    void AddFriendBtnClick();

    static void describe(Class<HelperCard>);

private:
    void AddFriendOk();

    s_helpFriendInfo helper;
    Ref<TextureView> helpUserTexture;
    Ref<Label> userLv, userNickName;
    Ref<Object> addFriendBtn;
};

class UIPopupHelp : public HVUIPanelInterface
{
public:
    void UIPopupHelpStart(const std::vector<s_helpFriendInfo>&); // of one board
    void PopupOk();
    void ExitBtnClick() override { PopupOk(); }

    static void describe(Class<UIPopupHelp>);

private:
    std::vector<Ref<HelperCard>> friendGroup;
    int shopNum = 0;
};

} // namespace quillhaven
