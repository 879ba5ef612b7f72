/*
 * Fills one popup with either a maintenance or an update message in the player's language. For
 * maintenance a coroutine may rewrite the remaining time each second. Both buttons end in the same
 * step, which passes the stored link to the opener's function and then closes the popup.
 */
#include "ui/popups/game_check_popup.h"

#include "core/state_manager.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_manager.h"

namespace quillhaven
{

namespace
{

// The flags arrive as text. One that is no number gives an empty optional, which doesn't equal 1.
bool IsOne(const std::string& text)
{
    return parseNumber<int>(text) == 1;
}

const std::string& InPlayersLanguage(const TextByLanguage& texts)
{
    const size_t language = LocalizationManager::Instance()->GetNowLanguageEnum();
    // Index 0 and languages beyond the table fall back to English.
    return texts[language >= 1 && language < texts.size() ? language : size_t(LocalizationManager::ENGLISH)];
}

} // namespace

const GameScreen<UIPanelGameCheckPopup> gameCheckPopupScreen{e_UiPanel_GameCheckPopup, "UIPanelGameCheckPopup"};

void UIPanelGameCheckPopup::describe(Class<UIPanelGameCheckPopup> c)
{
    using T = UIPanelGameCheckPopup;
    c.fields<&T::okBtn, &T::cancelBtn, &T::okBtnLabel, &T::titleLabel, &T::mentLabel, &T::timeLabel, &T::timeObj>();
    c.click("okBtn", &T::OkBtnClick).click("cancelBtn", &T::CancelBtnClick);
}

void UIPanelGameCheckPopup::StartGameCheckPopup(const s_ServerCheckData& check, bool sound)
{
    sound_state = sound;
    returnValue = check.linkUrl;
    Show(InPlayersLanguage(check.chkMentTitle_), InPlayersLanguage(check.chkMent_),
         InPlayersLanguage(check.chkMentBtn_), check.chkLinkBtnType);
    // Has to come after Show, which stops the countdown and hides its label.
    if (IsOne(check.chkType))
        restart(countDown, CountDown());
}

void UIPanelGameCheckPopup::StartGameUpdatePopup(const s_ServerCheckData& check, bool sound)
{
    sound_state = sound;
    returnValue = check.marketUrl;
    Show(InPlayersLanguage(check.updateTitle_), InPlayersLanguage(check.updateMent_),
         InPlayersLanguage(check.updateBtn_), check.updateLinkBtnType);
}

void UIPanelGameCheckPopup::Show(const std::string& title, const std::string& message, const std::string& button,
                                 const std::string& buttonType)
{
    titleLabel->text = title;
    mentLabel->text = message;
    okBtnLabel->text = button;
    okBtn->object().setActive(IsOne(buttonType));
    cancelBtn->object().setActive(true);
    // Otherwise a countdown from an earlier maintenance message would run on under this one.
    countDown.stop();
    timeLabel->object().setActive(false);
}

Sequence UIPanelGameCheckPopup::CountDown()
{
    timeLabel->object().setActive(true);
    while (true)
    {
        ShowRestTime();
        co_await realSeconds(1);
    }
}

void UIPanelGameCheckPopup::ShowRestTime()
{
    const auto& info = StateManager::Instance()->gServerCheckInfo;
    // Never below 1, even when the end has passed. 3725 seconds give 62 minutes, shown as 1 and 2;
    // 59 seconds give 1.
    const int64_t minutes = std::max<int64_t>(1, (info.end_DateTime - utcNow()).wholeSeconds() / 60);
    timeLabel->text = minutes < 60 ? formatText(info.rest_format_m, minutes)
                                   : formatText(info.rest_format, minutes / 60, minutes % 60);
    // Measured after the text is set, since the width depends on it. A text 120 wide moves timeObj
    // to -60.
    const int halfWidth = int(timeLabel->printedSize().x) / 2;
    timeObj->setPosition({-halfWidth, 0, 0});
}

void UIPanelGameCheckPopup::Answer(const VoidDelegateMethod& asker)
{
    // Copies, because asker refers to a member that on_hidden clears. If the function closes this
    // popup, it would otherwise be destroyed while it runs.
    const auto [call, link] = std::pair(asker, returnValue);
    if (call)
        call(link);
    if (sound_state)
        PlayClick();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
