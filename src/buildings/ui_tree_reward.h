// What the three-day tree gives, and when.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tutorial/guided_screen.h"

namespace quillhaven
{

class Countdown;

class TreeGift : public Component
{
public:
    Ref<Sprite> gemSprite;

    void SetGift(int place, int taken);

    static void describe(Class<TreeGift>);

private:
    Ref<Label> dayLabel, gemsLabel;
    Ref<Object> nextObj, takenObj;
};

class UITreeReward : public GuidedScreen
{
public:
    void UITreeRewardStart(bool justPlanted);
    void Refresh();

    static void describe(Class<UITreeReward>);

private:
    void TakeBtnClick();
    Sequence TakeGift(size_t place);

    bool isNew = false;
    std::vector<Ref<TreeGift>> gifts;
    Ref<Label> hintLabel;
    Ref<Button> takeBtn;
    Ref<Object> restObj;
    Ref<Countdown> restTimeLabel;
};

} // namespace quillhaven
