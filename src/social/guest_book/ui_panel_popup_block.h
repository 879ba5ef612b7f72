// Players who may not write into the guest book, and may again. It takes two taps.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "social/guest_book/guest_book.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class BlockScrollItem : public Component
{
public:
    void SetBlockScrollItem(const s_GuestBookBlockUserInfo&);
    void UnBlockBtnClick();
    void OkBtnClick();

    static void describe(Class<BlockScrollItem>);

private:
    void AskAgain(bool);

    s_GuestBookBlockUserInfo blockInfo;
    Ref<Label> pushText;
    Ref<Button> unBLockBtn, okBtn;
};

class PopupBlockWrapContent : public VKScroll
{
public:
    void StartBlockScroll();

    static void describe(Class<PopupBlockWrapContent> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;
};

class UIPanelPopupBlock : public HVUIPanelInterface
{
public:
    void StartPopupBlock();
    void Unblock(int64_t player) { start(LoadList(player)); }

    static void describe(Class<UIPanelPopupBlock>);

private:
    Sequence LoadList(int64_t unblocked); // 0: nobody
    void UpdatePopupBlock();

    Ref<PopupBlockWrapContent> blockWrapContent;
    Ref<Object> noneListLabel;
};

} // namespace quillhaven
