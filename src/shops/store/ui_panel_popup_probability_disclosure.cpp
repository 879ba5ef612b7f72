#include "shops/store/ui_panel_popup_probability_disclosure.h"

#include <algorithm>

#include "ui/common_texts.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelPopupProbabilityDisclosure> probabilityDisclosureScreen{
    e_UiPanel_ProbabilityDisclosure, "UIPanelPopupProbabilityDisclosure", {.z = -5000}};

void UIPanelPopupProbabilityDisclosure::describe(Class<UIPanelPopupProbabilityDisclosure> c)
{
    using T = UIPanelPopupProbabilityDisclosure;
    c.fields<&T::mainBGSprite, &T::shadow, &T::goldlTitleLabel, &T::cashTitleLabel, &T::goldProbabilityLabel,
             &T::cashProbabilityLabel, &T::okBtnLabel, &T::top, &T::okBtn>();
    c.click("Press", &T::ExitBtnClick);
}

void UIPanelPopupProbabilityDisclosure::StartPopupProbabilityDisclosure()
{
    constexpr int room = 410, margin = 64; // for titles and the button
    okBtnLabel->text = Text(Ok);
    goldlTitleLabel->text = Text(1498);
    goldProbabilityLabel->text = Text(1499);
    cashTitleLabel->text = Text(1500);
    cashProbabilityLabel->text = Text(1501);
    const float text = std::max(goldProbabilityLabel->printedSize().y, cashProbabilityLabel->printedSize().y);
    mainBGSprite->height = int(text) + room;
    shadow->height = mainBGSprite->height + margin;
    const float edge = float(mainBGSprite->height) / 2;
    top->setPosition({0, edge, 0});
    okBtn->setPosition({0, -edge, 0});
}

} // namespace quillhaven
