#include "ui/question.h"

#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/hv_sprite_popup.h"
#include "ui/popups/popup_new.h"
#include "ui/popups/ui_panel_hv_cash_popup_two.h"

namespace quillhaven
{

const Asked& Asked::then(std::function<void()> yes) const
{
    answers->yes = std::move(yes);
    return *this;
}

const Asked& Asked::otherwise(std::function<void()> no) const
{
    answers->no = std::move(no);
    return *this;
}

Asked Ask(const Question& question)
{
    constexpr int ok = 89;
    constexpr vec3 beforeAllScreens{0, 0, -6000};
    const Asked asked;
    const auto tell = [answers = asked.answers](std::function<void()> Asked::Answers::*answer) {
        return [answers, answer](const auto&...) {
            if (const auto& act = (*answers).*answer)
                act();
        };
    };
    const auto yes = tell(&Asked::Answers::yes), no = tell(&Asked::Answers::no);
    if (question.price > 0)
    {
        const auto popup = OpenScreen<UIPanelHVCashPopupTwo>();
        popup->StartUIPanelHVCashPopupTwo(question.title, question.text, question.price, question.yes, question.no,
                                          false);
        popup->OkBtnClickCallback = yes;
        popup->CancelBtnClickCallback = no;
    }
    else if (!question.name.empty())
    {
        const auto popup = OpenScreen<UIPanelHVSpritePopupScript>();
        popup->StartHVSpritePopupByTexture(question.text, question.name, question.picture, false);
        popup->OkBtnResponse = yes;
        popup->CancelBtnResponse = no;
    }
    else
    {
        const auto popup = OpenScreen<UIPanelHVPopupNewScript>();
        const std::string button = question.yes.empty() ? Text(ok) : question.yes;
        const bool mayRefuse = !question.no.empty();
        popup->object().setPosition(beforeAllScreens);
        if (mayRefuse)
            popup->StartHVPopupNewScriptTwoBtn(button, question.no, question.text);
        else
            popup->StartHVPopupNewScriptOneBtn(button, question.text);
        popup->OkBtnRetutn = yes;
        popup->CancelBtnRetutn = tell(mayRefuse ? &Asked::Answers::no : &Asked::Answers::yes);
    }
    return asked;
}

void ShowMessage(const std::string& text)
{
    Ask({.text = text});
}

} // namespace quillhaven
