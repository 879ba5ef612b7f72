/*
 * Lets the player change the game's language, by a list with a confirming button or by two buttons
 * that act at once. Both popups go through BeginAnewIn, which changes the language and returns the
 * game to its start scene. In the list a tap only moves the check mark; the language itself
 * changes on confirmation.
 */
#include "services/options/language_popup.h"

#include "core/game_res_manager.h"
#include "core/lessons.h"
#include "net/db_send_manager.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"

namespace quillhaven
{

namespace
{

// False when the game speaks it already.
bool BeginAnewIn(int language)
{
    const auto texts = LocalizationManager::Instance();
    if (language == texts->GetNowLanguageEnum())
        return false;
    // The language is set before the start scene is called for, so that the game comes up in the
    // new one. The cached textures are dropped in between.
    texts->SetLanguageByIndex(language);
    GameResManager::Instance()->ClearTexture2DCache();
    DBSendManager::Instance()->MoveInitStartScene();
    return true;
}

} // namespace

const LayoutClasses languageClasses{classOf<LangItem>, classOf<PopupLangScroll>};
const GameScreen<UIpanelPopupLangScroll> languageScreen{e_UiPanel_LanguageSelectPopup, "UIPanelPopupLanguageScroll"};
const GameScreen<UIPanelPopupLanguage> twoLanguagesScreen{"UIPanelPopupLanguage"};

// --- One language

void LangItem::describe(Class<LangItem> c)
{
    c.fields<&LangItem::langLabel_1, &LangItem::langLabel_2, &LangItem::chcekMark>();
}

void LangItem::itemSet(const s_LanguageData& language, int chosen)
{
    // Kept so that a later tap can tell the language of this row.
    cur_LanguageData = language;
    langLabel_1->text = language.text_com;
    langLabel_2->text = language.text_cur;
    chcekMark->setActive(language.index_lang == chosen);
}

void LangItem::on_click()
{
    object().getAbove<UIpanelPopupLangScroll>()->SelectLanguage(*this);
}

// --- All of them

void PopupLangScroll::describe(Class<PopupLangScroll> c)
{
    c.base<CellScroll>();
}

void PopupLangScroll::StartLangScroll()
{
    const auto texts = LocalizationManager::Instance();
    // Builds the list whose size is read below and from which FillCell takes its rows.
    texts->MakeLanguageList(false);
    // Must be set before ShowCells, as the cells compare themselves with it to show the check
    // mark.
    cur_lang_index = texts->GetNowLanguageEnum();
    ShowCells(int(texts->languageListData.size()));
    // While the player is led, the list can't be scrolled away.
    if (IsLed())
        mScroll->setEnabled(false);
}

void PopupLangScroll::FillCell(Object& cell, int place)
{
    cell.get<LangItem>()->itemSet(LocalizationManager::Instance()->languageListData[size_t(place)], cur_lang_index);
}

void PopupLangScroll::ChangeCheckMark(int language)
{
    // Stored before the cells are refreshed, so the mark leaves the old row and appears in the new
    // one.
    cur_lang_index = language;
    ResetChildItems();
}

// --- The popup

void UIpanelPopupLangScroll::describe(Class<UIpanelPopupLangScroll> c)
{
    using T = UIpanelPopupLangScroll;
    c.field<&T::popupLangScroll>();
    c.click("okBtn", &T::ChangeLanguageClick).click("cancelBtn", &T::ExitBtnClick);
}

void UIpanelPopupLangScroll::ChangeLanguageClick()
{
    PlayClick();
    // Confirming the language that is spoken already changes nothing and leaves the popup open.
    if (BeginAnewIn(popupLangScroll->Chosen()))
        Close();
}

// --- The one for two languages

void UIPanelPopupLanguage::describe(Class<UIPanelPopupLanguage> c)
{
    using T = UIPanelPopupLanguage;
    c.field<&T::checkTransform>();
    c.click("korean", &T::SetKorean).click("english", &T::SetEnglish).click("cancelBtn", &T::ExitBtnClick);
}

void UIPanelPopupLanguage::StartUIPanelPopupLanguage()
{
    // There are only two places for the mark: Korean puts it at 58, and any other language at -49,
    // beside English.
    const bool isKorean = LocalizationManager::Instance()->GetNowLanguageEnum() == LocalizationManager::KOREAN;
    checkTransform->setPosition({-168, isKorean ? 58 : -49, 0});
}

void UIPanelPopupLanguage::SetLanguage(int language)
{
    PlayClick();
    // As in the list, choosing the present language keeps the popup open.
    if (BeginAnewIn(language))
        Close();
}

} // namespace quillhaven
