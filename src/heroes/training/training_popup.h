// Asks before something in the training hall is paid for or lost, and tells what can't be done.
#pragma once

#include <functional>

#include "data/reward_item.h"
#include "engine/classes.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "heroes/popup_grade_box_script.h"

namespace quillhaven
{

class WeaponBoxPrefabScript;

struct TrainingQuestion
{
    std::string text;
    std::function<void()> confirm; // none: there is nothing to decide
    std::vector<int> heroes;       // whom it is about
    std::vector<int> weapons;
    std::string moneyText;  // below them, and above the sum
    s_RewardItemData money; // what it costs, below 0, or brings
};

class TrainingPopup : public Component
{
public:
    void Ask(TrainingQuestion);

    void Click_Popup_OK(); // no
    void Click_Popup_Move();

    static void describe(Class<TrainingPopup>);

private:
    void ShowMoney(const s_RewardItemData&);
    void Arrange();

    Ref<Label> textLabel, moneyText, moneyLabel;
    Ref<Sprite> window, shadow;
    Ref<Object> boxes, buttons, okBtn, cancelBtn, money;
    Ref<Sprite> moneyIcon;
    std::vector<Ref<GradeBoxPrefabScript>> heroBoxes;
    std::vector<Ref<WeaponBoxPrefabScript>> weaponBoxes;
    std::function<void()> confirm;
};

} // namespace quillhaven
