// Screens that are still to come. Whoever makes one lists it beside its class.
#include "social/friends/ui_panel_guest_book.h"
#include "social/friends/ui_popup_post_reward.h"
#include "social/friends/ui_post.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const ScreensToCome friendScreensToCome{
    {e_UiPanel_PostNotice, "UIPanelPopupNotice"},
    {e_UiPanel_HelpPopup, "UIPanelPopupHelp"},
};

// Others call them already.
const GameScreen<UIPost> postScreen{e_UiPanel_Post, "UIPanelPost"};
const GameScreen<UIPopupPostReward> popupPostRewardScreen{e_UiPanel_PopupPostReward, "UIPanelPopupPostReward"};
const GameScreen<UIPanelGuestBook> guestBookScreen{e_UiPanel_GuestBook, "UIPanelGuestbook", {.z = -1000}};

} // namespace quillhaven
