// A button for more or less: held, it counts faster and faster.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class UIPopupWare;

enum class e_WareCountBtnType
{
    MtrlAmountPlus,
    MtrlAmountMinus,
    MtrlPricePlus,
    MtrlPriceMinus,
};

class MtrlBtnPress : public Touchable
{
public:
    static constexpr double DELAY_TIME = 0.18; // before the second step; then there is one in every frame

    std::function<void(int step)> onStep; // told the seconds that it has been held, at least 1

    void SetMtrlBtnPress(e_WareCountBtnType, Ref<UIPopupWare>);

    void on_press(bool) override;

private:
    Sequence Count();

    Running CoMtrlBtnPressCount;
};

} // namespace quillhaven
