#include "heroes/training/training_popup.h"

#include "core/lessons.h"
#include "engine/text.h"
#include "heroes/training/training_panels.h"
#include "ui/sound_manager.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Side by side, one box for each.
template <class Box>
void ShowInBoxes(const std::vector<Ref<Box>>& boxes, const std::vector<int>& things, void (Box::*fill)(int))
{
    constexpr float apart = 170;
    std::vector<Ref<Object>> places;
    for (size_t i = 0; i < boxes.size(); ++i)
    {
        places.push_back(boxes[i]->object());
        places.back()->setActive(i < things.size());
        if (i < things.size())
            ((*boxes[i]).*fill)(things[i]);
    }
    LineUp(places, apart);
}

} // namespace

const LayoutClasses trainingPopupClass{classOf<TrainingPopup>};

void TrainingPopup::describe(Class<TrainingPopup> c)
{
    using T = TrainingPopup;
    c.field<&T::window>("Window").field<&T::shadow>("Shadow");
    c.fields<&T::textLabel, &T::boxes, &T::buttons, &T::okBtn, &T::cancelBtn, &T::moneyText, &T::money, &T::moneyIcon,
             &T::moneyLabel>();
    c.field<&T::heroBoxes>(5).field<&T::weaponBoxes>(2);
    c.click("okBtn", &T::Click_Popup_Move).lesson("PopupOk").click("cancelBtn", &T::Click_Popup_OK);
}

void TrainingPopup::Ask(TrainingQuestion question)
{
    const bool decides = bool(question.confirm);
    textLabel->text = question.text;
    ShowInBoxes(heroBoxes, question.heroes, &GradeBoxPrefabScript::SetHeroIcon);
    ShowInBoxes(weaponBoxes, question.weapons, &WeaponBoxPrefabScript::SetWeaponIcon);
    moneyText->text = question.moneyText;
    moneyText->object().setActive(!question.moneyText.empty());
    ShowMoney(question.money);
    boxes->setActive(!question.heroes.empty() || !question.weapons.empty());
    cancelBtn->setActive(decides);
    LineUp({cancelBtn, okBtn}, 340);
    Arrange();
    confirm = std::move(question.confirm);
    object().setActive(true);
}

void TrainingPopup::ShowMoney(const s_RewardItemData& sum)
{
    const bool isCash = sum.reward_kind == e_RewardType::Cash, isCost = sum.reward_amount < 0;
    const auto user = UserDataManager::Instance();
    const bool isMissing = isCost && -sum.reward_amount > (isCash ? user->GetCash() : user->GetGold());
    money->setActive(sum.reward_kind != e_RewardType::None);
    moneyIcon->spriteName = isCash ? "gem" : "coin";
    moneyLabel->text = (isCost ? "" : "+") + toText(std::abs(sum.reward_amount));
    moneyLabel->color = isMissing ? Color{0.85f, 0.15f, 0.1f} : Color{0.48f, 0.21f, 0.09f};
}

// What it shows stands in rows, in a window that is just as high.
void TrainingPopup::Arrange()
{
    constexpr int border = 34, ofShadow = 64;
    const std::pair<Ref<Object>, int> rows[] = {
        {textLabel->object(), 170}, {boxes, 200}, {moneyText->object(), 56}, {money, 90}, {buttons, 120}};
    int height = 0;
    for (const auto& [row, rowHeight] : rows)
        height += row->activeSelf() ? rowHeight : 0;
    float top = float(height) / 2;
    for (const auto& [row, rowHeight] : rows)
        if (row->activeSelf())
        {
            row->setPosition({0, top - float(rowHeight) / 2, 0});
            top -= float(rowHeight);
        }
    window->height = height + 2 * border;
    shadow->height = window->height + ofShadow;
}

void TrainingPopup::Click_Popup_OK()
{
    doGuided("ExitButton"_lesson, [this] {
        PlayClick();
        object().setActive(false);
    });
}

void TrainingPopup::Click_Popup_Move()
{
    PlayClick();
    object().setActive(false);
    if (const auto confirmed = std::exchange(confirm, nullptr))
        confirmed(); // may ask the next question
}

} // namespace quillhaven
