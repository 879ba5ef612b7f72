// The HUD while the player edits the town: what is held, what it costs, and the buttons for it. While nothing is held,
// it tells what could be, and leads on.
#pragma once

#include "core/singletons.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class CFieldGame;
enum class e_EditMode;
struct FieldUnit;
struct UnitPrice;

class UIFieldEdit : public NamedManager<UIFieldEdit>
{
public:
    static constexpr const char* objectName = "FieldEditUI";
    static constexpr bool livesWithScene = true;

    void ActiveFieldEdit(const FieldUnit& held, e_EditMode);
    void ActiveFieldEditForTownSkin(int skin, bool isReward);
    void ActiveFieldEditForScreenShot();
    void ShowEditModeInfo(bool roadsOnly); // nothing is held any more
    void HideFieldEdit();
    void FollowUnit(const FieldUnit&); // its handle does

    void EnableOKBtn(bool);
    void EnableRoadAddBtn(bool);
    void ActiveRotateBtn(bool);

    void on_start() override;

    static void describe(Class<UIFieldEdit>);

private:
    template <void (CFieldGame::*handler)()>
    void Press();
    void OkClick();

    void ShowButtons(const std::vector<Ref<Button>>& shown);
    void ShowModes(bool roadsOnly, bool isHolding);
    void ShowTitle(const FieldUnit&, e_EditMode);
    void ShowTitleOr(const UnitPrice*);
    void ShowHint(int text); // 0: none
    void ShowMoney();
    void GoldClick() { CashStoreClick(true); }
    void CashClick() { CashStoreClick(false); }
    void CashStoreClick(bool gold);
    void Slide(const Ref<Object>& bar, bool shown, float height = 0);

    Ref<Object> topBar, bottomBar, modeBar; // slide in from the edge that they stand at
    Ref<Object> money;                      // in the first of them
    Ref<Button> cancel, rotate, add, storage, deleteBtn, ok;
    Ref<Object> unit_mode, road_mode; // lead to all units, or to the roads alone
    Ref<Object> exit;
    Ref<Sprite> editBg, priceIcon, cancelIcon, okIcon;
    Ref<Label> modeLabel, titleLabel, buildPrice, groundInfo;
    Ref<Label> goldLabel, cashLabel, spLabel;
    Ref<Object> showEditArea;
    double okFrom = 0; // by the clock
};

// The handle below what is held: whoever drags it moves that.
class UITouchMoveState : public Touchable
{
public:
    void on_press(bool pressed) override;
    void on_drag(vec2) override;
};

} // namespace quillhaven
