#include "social/guest_book/ui_panel_popup_block.h"

#include "social/guest_book/guest_book.h"
#include "social/guest_book/guest_book_requests.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

std::vector<s_GuestBookBlockUserInfo>& Blocked()
{
    return My<GuestBookLists>().GuestBookBlockList;
}

} // namespace

// --- One of them

const LayoutClasses blockListClasses{classOf<BlockScrollItem>, classOf<PopupBlockWrapContent>};

void BlockScrollItem::describe(Class<BlockScrollItem> c)
{
    using T = BlockScrollItem;
    c.fields<&T::pushText, &T::unBLockBtn, &T::okBtn>();
    c.click("unBLockBtn", &T::UnBlockBtnClick).click("okBtn", &T::OkBtnClick);
}

void BlockScrollItem::SetBlockScrollItem(const s_GuestBookBlockUserInfo& player)
{
    blockInfo = player;
    pushText->text = player.nickName;
    AskAgain(false);
}

void BlockScrollItem::UnBlockBtnClick()
{
    blockInfo.state = 1;
    AskAgain(true);
}

void BlockScrollItem::AskAgain(bool asks)
{
    unBLockBtn->object().setActive(!asks);
    okBtn->object().setActive(asks);
    okBtn->setEnabled(asks);
}

void BlockScrollItem::OkBtnClick()
{
    okBtn->setEnabled(false);
    object().getAbove<UIPanelPopupBlock>()->Unblock(blockInfo.userGuid);
}

// --- All

void PopupBlockWrapContent::StartBlockScroll()
{
    constexpr int window = 5; // rows
    ShowRows(int(Blocked().size()));
    mScroll->setEnabled(Blocked().size() > window);
}

void PopupBlockWrapContent::itemCustom(Object& row, int realIndex)
{
    row.get<BlockScrollItem>()->SetBlockScrollItem(Blocked().at(size_t(std::abs(realIndex))));
}

const GameScreen<UIPanelPopupBlock> popupBlockScreen{e_UiPanel_GuestBookBlock, "UIPanelPopupBlockList", {.z = -2000}};

void UIPanelPopupBlock::describe(Class<UIPanelPopupBlock> c)
{
    c.fields<&UIPanelPopupBlock::blockWrapContent, &UIPanelPopupBlock::noneListLabel>();
    c.click("cancelBtn", &UIPanelPopupBlock::ExitBtnClick);
}

void UIPanelPopupBlock::StartPopupBlock()
{
    noneListLabel->setActive(false);
    blockWrapContent->ShowRows(0);
    start(LoadList(0));
}

Sequence UIPanelPopupBlock::LoadList(int64_t unblocked)
{
    co_await DBSend_BlockList_GuestBook(unblocked);
    UpdatePopupBlock();
}

void UIPanelPopupBlock::UpdatePopupBlock()
{
    noneListLabel->setActive(Blocked().empty());
    blockWrapContent->StartBlockScroll();
}

} // namespace quillhaven
