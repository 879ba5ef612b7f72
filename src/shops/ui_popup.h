// The older question with a yes and a no. Open it, say what it is about, and ask:
//
//     const auto popup = OpenScreen<UIPopup>();
//     popup->contentsObject = object();
//     popup->SlotOpenPopup(Text(288), slot); // a yes calls the object's UnlockSlot
#pragma once

#include <functional>
#include <memory>

#include "engine/ui/label.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct FieldUnit;

class UIPopup : public HVUIPanelInterface
{
public:
    Ref<Object> contentsObject;
    std::shared_ptr<FieldUnit> selectObject; // the building, for QuickProductPopup
    std::function<void()> gConfirmDelegate;  // the answer to BlockOrderCancel
    Ref<Label> price;                        // beside a gem, in the questions that show one

    // The object's own method does it: the one that stands beside each question.
    void QuickProduct(const std::string& question, int slot);  // ProductSlotComplet
    void QuickQuest(const std::string& question, int quest);   // QuestQuickComplete
    void SlotOpenPopup(const std::string& question, int slot); // UnlockSlot
    void SlotBuyPopup(const std::string& question);            // BuySlotComplete
    void CommentDelete(const std::string& question);           // DeleteComment

    void HeroBuyPopup();                            // the hero of a HeroItem
    void QuickProductPopup();                       // what `selectObject` makes in its first slot
    void ProductPopup(const std::string& question); // a ProductItem, to be made in the workshop's screen above it
    void OrderCancel(const std::string& question);  // the order of a NoticeItem
    void BlockOrderCancel(const std::string& question);
    void ExitPopup(); // the game

    // These only tell something, or wait for a no.
    void OrderOk(const std::string& message);
    void DragonShopTestPop(const std::string& message) { OrderOk(message); }
    void PotalPopup();
    void GuardPopup(const std::string& message) { Ask(message); }
    void OrderQuick(const std::string& message) { Ask(message); }

    void PopupConfirm();
    void PopupExit();
    void UIPopupExit(); // as a no
    void ExitBtnClick() override { UIPopupExit(); }

    void on_hidden() override;

    static void describe(Class<UIPopup>);

private:
    void Ask(const std::string& question, std::function<void()> yes = nullptr, bool costsCash = false);
    std::function<void()> Tell(const char* method, const Argument& = {}) const;
    Sequence CancelOrder();

    std::function<void()> confirmed;
    bool leavesGame = false;
    Running cancelling;
    Ref<Object> ContSprite; // the line with the price
    Ref<Label> contLabel;
};

} // namespace quillhaven
