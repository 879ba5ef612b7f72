// The choice of a language. The game begins anew in the chosen one.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/touch_events.h"
#include "tutorial/guided_screen.h"
#include "ui/localization_manager.h"
#include "ui/widgets/cell_scroll.h"

namespace quillhaven
{

// One row of the list. It decides nothing itself: a tap is passed up to the popup, which tells the
// list.
class LangItem : public Touchable
{
public:
    void itemSet(const s_LanguageData&, int chosen);
    // Valid once itemSet has filled the row.
    int Language() const { return cur_LanguageData.index_lang; }

    void on_click() override;

    static void describe(Class<LangItem>);

private:
    Ref<Label> langLabel_1, langLabel_2;
    Ref<Object> chcekMark;
    // A copy, so the row doesn't depend on the manager's list, which is built anew each time the
    // popup starts.
    s_LanguageData cur_LanguageData;
};

class PopupLangScroll : public CellScroll
{
public:
    void StartLangScroll();
    // Moves the mark only; the game's language stays until the popup is confirmed.
    void ChangeCheckMark(int language);
    int Chosen() const { return cur_lang_index; }

    static void describe(Class<PopupLangScroll>);

protected:
    void FillCell(Object& cell, int place) override;

private:
    // Begins as the language now spoken and then follows the taps, so Chosen() gives the present
    // language if nothing was tapped.
    int cur_lang_index = 0;
};

class UIpanelPopupLangScroll : public GuidedScreen
{
public:
    // Has to be called after opening, as it builds the list and marks the present language.
    void LanguageScrollStart() { popupLangScroll->StartLangScroll(); }
    void SelectLanguage(const LangItem& item) { popupLangScroll->ChangeCheckMark(item.Language()); }
    void ChangeLanguageClick();
    void ExitBtnClick() override { LeaveWithClick(); }

    static void describe(Class<UIpanelPopupLangScroll>);

private:
    Ref<PopupLangScroll> popupLangScroll;
};

// The same for the two languages that there are now, side by side with nothing to confirm.
class UIPanelPopupLanguage : public HVUIPanelInterface
{
public:
    // Sets the mark beside the present language. It isn't moved by a choice, as that begins the
    // game anew.
    void StartUIPanelPopupLanguage();

    static void describe(Class<UIPanelPopupLanguage>);

private:
    void SetLanguage(int language);
    void SetKorean() { SetLanguage(LocalizationManager::KOREAN); }
    void SetEnglish() { SetLanguage(LocalizationManager::ENGLISH); }

    Ref<Object> checkTransform;
};

} // namespace quillhaven
