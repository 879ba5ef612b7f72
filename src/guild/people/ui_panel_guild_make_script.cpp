/*
 * One form for two tasks: founding a guild, and changing the mark, join type, level, language and
 * introduction of the player's own. Both start methods load the choices and end in Show, which
 * switches the parts that differ. When founding, a typed name must pass CheckName before the gold
 * button works, and another name takes that permission back. The arrows change the choices on the
 * form alone; the server hears of them when GoldBtnClick or ModifyBtnClick sends them. The file
 * also holds the small panel that shows the name and mark of a founded guild.
 */
#include "guild/people/ui_panel_guild_make_script.h"

#include "core/state_manager.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "guild/people/member_requests.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/popups/ui_popup_lack_gold_cash.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "ui/word_filter_tables.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Both are counted in characters of the text, by firstCharacters and textLength.
constexpr size_t longestName = 10, shortestGuildName = 3;

// From the last one on to the first.
int Turn(int value, int step, int first, int last)
{
    // With first 1 and last 7, a step of 1 from 7 gives 8 and so 1, and a step of -1 from 1 gives
    // 0 and so 7.
    value += step;
    return value < first ? last : value > last ? first : value;
}

} // namespace

const GameScreen<UIPanelGuildMakeScript> guildMakeScreen{e_UiPanel_GuildMake, "UIPanelGuildMake"};
const GameScreen<UIPanelGuildMakeCompleteScript> guildMakeCompleteScreen{e_UiPanel_GuildMakeComplete,
                                                                         "UIPanelGuildMakeComplete"};

void UIPanelGuildMakeScript::describe(Class<UIPanelGuildMakeScript> c)
{
    using T = UIPanelGuildMakeScript;
    c.fields<&T::titleLabel, &T::guildNameLabel, &T::joinTypeLabel, &T::joinLvLabel, &T::mainLangLabel,
             &T::goldCountLabel, &T::markSprite, &T::goldIcon, &T::searchBtn, &T::goldBtn, &T::modifyBtn,
             &T::guildMakeObj, &T::input, &T::inputNotice, &T::markBtnL, &T::markBtnR, &T::joinTypeBtnL,
             &T::joinTypeBtnR, &T::joinLvBtnL, &T::joinLvBtnR, &T::mainLangBtnL, &T::mainLangBtnR>();
    c.click("exitBtn", &T::ExitBtnClick)
        .click("searchBtn", &T::SearchBtnClick)
        .click("goldBtn", &T::GoldBtnClick)
        .click("modifyBtn", &T::ModifyBtnClick);
}

void UIPanelGuildMakeScript::on_create()
{
    // Ties a pair of arrows to one method: the left one passes -1 and the right one 1, so the
    // change methods need no knowledge of the buttons.
    const auto bind = [this](const Ref<Button>& left, const Ref<Button>& right, auto change) {
        left->onClick = {callOf(this, change, -1)};
        right->onClick = {callOf(this, change, 1)};
    };
    bind(markBtnL, markBtnR, &UIPanelGuildMakeScript::MarkChange);
    bind(joinTypeBtnL, joinTypeBtnR, &UIPanelGuildMakeScript::JoinTypeChange);
    bind(joinLvBtnL, joinLvBtnR, &UIPanelGuildMakeScript::JoinLvChange);
    bind(mainLangBtnL, mainLangBtnR, &UIPanelGuildMakeScript::LangChange);
    // Submitting runs the same handler as typing. It cleans the text but doesn't ask the server,
    // which is left to the search button.
    input->onChange = input->onSubmit = {callOf(this, &UIPanelGuildMakeScript::InputText)};
    inputNotice->onChange = {callOf(this, &UIPanelGuildMakeScript::InputTextNotice)};
}

void UIPanelGuildMakeScript::StartUIPanelGuildMake()
{
    constexpr int title = 546, gold = 893, lettersOfName = 42124;
    // A new guild starts with the first mark, entry by approval, level 10 and the language the
    // game is shown in.
    selectMarkIndex = selectJoinTypeIndex = 1;
    selectJoinLvIndex = 10;
    selectMainLangIndex = LocalizationManager::Instance()->GetNowLanguageEnum();
    titleLabel->text = Text(title);
    goldCountLabel->text = formatText("{0} {1}", UserDataManager::Instance()->guildCreateGold, Text(gold));
    inputNotice->setValue("");
    input->hint = Text(lettersOfName);
    input->setValue("");
    // Comes last, because Show works out the place in the language list and the labels from the
    // choices set above.
    Show(true);
}

void UIPanelGuildMakeScript::StartUIPanelGuildModify()
{
    constexpr int title = 556;
    const s_UserGuildData& guild = HVGuildManager::Instance()->userGuildData;
    // The form starts from what the guild has now, so a choice that isn't touched is sent back
    // unchanged by ModifyBtnClick.
    selectMarkIndex = guild.guildMark;
    selectJoinTypeIndex = guild.guildJoinType;
    selectJoinLvIndex = guild.guildJoinLv;
    selectMainLangIndex = guild.guildMainLang;
    titleLabel->text = Text(title);
    guildNameLabel->text = guild.guildName;
    inputNotice->setValue(guild.guildIntroNotice);
    Show(false);
}

void UIPanelGuildMakeScript::Show(bool founds)
{
    constexpr int introduceYourself = 971;
    inputNotice->hint = Text(introduceYourself);
    // selectMainLangIndex is the language itself and gLanUIIdx its place in the list. The arrows
    // step through places, so the place has to be found anew whenever the form opens.
    gLanUIIdx = LocalizationManager::Instance()->GetIdxLanguageArr(selectMainLangIndex);
    // Forgets the check and the name of the last visit, so the gold button starts out disabled.
    guildCheck = false;
    inputText.clear();
    // Founding shows the name field and the gold button; changing shows the name as a plain label
    // and the modify button.
    guildMakeObj->setActive(founds);
    guildNameLabel->object().setActive(!founds);
    goldBtn->object().setActive(founds);
    modifyBtn->setActive(!founds);
    ShowChoices();
    ShowButtons();
}

void UIPanelGuildMakeScript::ShowChoices()
{
    constexpr int byApproval = 895, isOpen = 894;
    markSprite->spriteName = GuildMarkSprite(selectMarkIndex);
    // 1 means that newcomers need approval; the other value, 2, lets them in at once.
    joinTypeLabel->text = Text(selectJoinTypeIndex == 1 ? byApproval : isOpen);
    joinLvLabel->text = LevelText(selectJoinLvIndex);
    mainLangLabel->text = LocalizationManager::Instance()->GetLanguageNameByIndex(selectMainLangIndex);
}

void UIPanelGuildMakeScript::ShowButtons()
{
    constexpr float grey = 128.f / 255;
    // The two buttons take turns: search works until a name is found free, then gold does. A
    // changed name turns them back.
    searchBtn->setEnabled(!guildCheck);
    goldBtn->setEnabled(guildCheck);
    // The icon is tinted by hand, to half brightness while the button is off.
    goldIcon->color = guildCheck ? Color() : Color{grey, grey, grey};
}

void UIPanelGuildMakeScript::MarkChange(int step)
{
    PlayClick();
    // Marks run from 1 to 7.
    selectMarkIndex = Turn(selectMarkIndex, step, 1, 7);
    ShowChoices();
}

void UIPanelGuildMakeScript::JoinTypeChange(int step)
{
    PlayClick();
    selectJoinTypeIndex = Turn(selectJoinTypeIndex, step, 1, 2);
    ShowChoices();
}

void UIPanelGuildMakeScript::JoinLvChange(int step)
{
    PlayClick();
    // Moves one level at a time between 10 and 100, so a step down from 10 lands on 100.
    selectJoinLvIndex = Turn(selectJoinLvIndex, step, 10, 100);
    ShowChoices();
}

void UIPanelGuildMakeScript::LangChange(int step)
{
    const auto& languages = LocalizationManager::current_locale_list;
    PlayClick();
    // The last place is one less than the size: with three languages, a step on from place 2 leads
    // to 0.
    gLanUIIdx = Turn(gLanUIIdx, step, 0, int(languages.size()) - 1);
    // Follows the place at once, since this value is what gets shown and sent.
    selectMainLangIndex = languages.at(size_t(gLanUIIdx));
    ShowChoices();
}

// The name

void UIPanelGuildMakeScript::InputText()
{
    // Cleaned first and cut to ten characters afterwards, so characters that the cleaning drops
    // don't count towards the ten.
    const std::string name = firstCharacters(CheckInputText(input->value()), longestName);
    input->setValue(name);
    // Submitting an unchanged name stops here and keeps the result of its check.
    if (name == inputText)
        return;
    inputText = name;
    // The earlier answer was about another name, so the player has to search again before
    // founding.
    guildCheck = false;
    ShowButtons();
}

void UIPanelGuildMakeScript::InputTextNotice()
{
    // The introduction may hold spaces, and its length isn't limited here.
    inputNotice->setValue(CheckInputTextWithSpace(inputNotice->value()));
}

void UIPanelGuildMakeScript::SearchBtnClick()
{
    PlayClick();
    start(CheckName());
}

Sequence UIPanelGuildMakeScript::CheckName()
{
    constexpr int forbidden = 979;
    const auto state = StateManager::Instance();
    // The table of forbidden words is fetched at the first search that needs it. The search button
    // stays off meanwhile, and the sequence goes on once the flag is set.
    if (!state->isLoadNickNameWord)
    {
        searchBtn->setEnabled(false);
        state->ShowNetLoading();
        Thread_GetWordFilterTableForNickName();
        co_await until([] { return StateManager::Instance()->isLoadNickNameWord; });
        state->HideNetLoading();
        searchBtn->setEnabled(true);
    }
    // Tests run from cheap to dear: length, then words, then the server. Two characters are
    // refused here without a request, and three go on.
    if (textLength(inputText) < shortestGuildName)
        HVGuildManager::Instance()->OpenGuildPopUp(NameTooShort);
    else if (WordFilteringNickName(inputText))
    {
        const Answer answer = co_await DBSend_CheckGuildName(inputText);
        // An answer without data changes nothing, so the name stays unchecked and the player may
        // search again. Otherwise the first value is compared with 0, which means that the name is
        // free.
        if (!answer["data"].empty())
            GuildNameCheck(answer["data"][0].AsInt() == 0);
    }
    else
    {
        RefuseName(forbidden);
        // A forbidden name is removed from the field, while a name that is merely taken stays
        // there to be altered.
        input->setValue("");
    }
}

void UIPanelGuildMakeScript::RefuseName(int text)
{
    ShowMessage(Text(text));
}

void UIPanelGuildMakeScript::GuildNameCheck(bool isFree)
{
    constexpr int isTaken = 169;
    guildCheck = isFree;
    if (!isFree)
        RefuseName(isTaken);
    // Needed for both results, as this is what passes guildCheck on to the buttons.
    ShowButtons();
}

// The gold goes when the guild is founded.
void UIPanelGuildMakeScript::GoldBtnClick()
{
    const auto user = UserDataManager::Instance();
    PlayClick();
    // Exactly the price is enough. Below it the popup about missing gold opens and no request goes
    // out.
    if (user->GetGold() < user->guildCreateGold)
        return OpenScreen<UIPopupLackGoldCash>()->UIPopupLackGold();
    // The introduction goes through the chat's word filter here, on sending, so the field keeps
    // what the player typed.
    DBSend_CreateGuild(inputText, selectMarkIndex, selectJoinTypeIndex, selectJoinLvIndex, selectMainLangIndex,
                       WordFilteringChat(inputNotice->value()));
}

void UIPanelGuildMakeScript::ModifyBtnClick()
{
    PlayClick();
    // No name is sent, since it can't be changed on this form.
    DBSend_UpdateGuild(selectMarkIndex, selectJoinTypeIndex, selectJoinLvIndex, selectMainLangIndex,
                       WordFilteringChat(inputNotice->value()));
}

// --- Founded

void UIPanelGuildMakeCompleteScript::describe(Class<UIPanelGuildMakeCompleteScript> c)
{
    using T = UIPanelGuildMakeCompleteScript;
    c.fields<&T::guildNameLabel, &T::guildMarkSprite>();
    c.click("okBtn", &T::ExitBtnClick);
}

// Takes the name and mark from the caller and reads nothing from the manager.
void UIPanelGuildMakeCompleteScript::StartGuildMakeComplete(const std::string& name, int mark)
{
    guildNameLabel->text = name;
    guildMarkSprite->spriteName = GuildMarkSprite(mark);
}

} // namespace quillhaven
