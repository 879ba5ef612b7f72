// The order board of the dragon.
// The feature itself is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "town/units/order_rows.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct FieldUnit;

struct NoticeItem : Component // the card of an order
{
    int noticeItemListIndex = 0; // its place on the board
    FieldSellproductData_DB noticeItem;

    void startNoticeTimer(Instant /*next*/, int /*adValue*/) {} // it rests until then
};

class UINotice : public HVUIPanelInterface
{
public:
    void StartNotice(const FieldUnit& /*board*/) {}
    void ClickNoticeFlow(const Ref<Object>& /*card*/) {} // shows it
    void ServerViewBtnCallback() {}                      // a video has paid for an order
    void ReorderCallback() {}                            // or has brought another one at once
    void AdItemSet() {}                                  // other videos wait on its card
};

} // namespace quillhaven
