// The game's texts, and the language that they are in. The texts by number stand in the table "LanguageData"; those
// that the player may have to read before there are any tables are built in.
#pragma once

#include <array>

#include "core/singletons.h"
#include "engine/text.h"

namespace quillhaven
{

template <class Record>
class Columns;
template <class Row, class Key>
class Table;

struct s_LocalizationData
{
    int index = 0;
    std::string text;

    static void columns(Columns<s_LocalizationData>&);
};

// A language that the player can choose.
struct s_LanguageData
{
    int index_lang = 0;
    std::string text_com, text_cur; // its own name for itself, and the name under which it is stored
};

// What kept the game from starting or from going on.
enum _ERROR_ON
{
    _ERROR_ON_A01,
    _ERROR_ON_A02,
    _ERROR_ON_A03,
    _ERROR_ON_A04,
    _ERROR_ON_A05, // the server took too long
    _ERROR_ON_A06,
    _ERROR_ON_A07, // the server refused
    _ERROR_ON_B01,
    _ERROR_ON_AT_START_SCENE,
    _ERROR_ON_AT_LOADING_SCENE,
};

class LocalizationManager : public HVSingleton<LocalizationManager>
{
public:
    enum QHLOCALE
    {
        KOREAN = 1,
        ENGLISH,
        JAPANESE,
        GERMAN,
        FRENCH,
        ITALIAN,
        PORTUGUESE,
        RUSSIAN,
        SPANISH,
        THAI,
        CHINESESIMPLIFIED,
        CHINESETRADITIONAL,
        MAX
    };

    // Texts by their numbers; `Text`, below, is the short way to them.
    static Table<s_LocalizationData, int> localizationData;

    std::string GetJsonLabelTextByIndex(int index) const; // empty while there are no texts at all
    bool IsLoadedLocalization() const; // never loads them: asked by whoever may be too early and has a built-in text

    // The player's language, one of those on offer: the chosen one, or at first the device's.
    std::string GetLanguagePlayerPrefs() const; // its stored name: "Korean"
    int GetNowLanguageEnum() const;
    std::string GetNowLanguageName() const;     // "한국어"
    std::string GetNowLanguageNameCode() const; // "KO", as the game server knows it
    std::string GetNowCountryCode() const;      // "KR"
    std::string GetNowLanguageStem() const;     // "kor", as files are named

    std::string GetJsonLanguageBundleName() const; // of all tables
    std::string GetLoadingImgBundleName() const;
    std::string GetLoadingImgResName() const { return "UI/LoadingImg/LoadingImg_Eng/"; }
    std::string GetStartTitleName() const { return "start_title_EN"; }
    std::string GetScreenShotLogoName() const { return "start_title_s"; }

    // Any of the languages; an unknown one counts as English.
    std::string GetLanguageName(std::string_view storedName) const;
    std::string GetLanguageNameByIndex(int language) const;
    std::string GetLanguageByIndex(int language) const;
    std::string GetLanguageNameCode(int language) const;
    int GetLanguageIndexByNameCode(std::string_view code) const;

    // The choice of a language. The texts change with the next start scene, which loads all tables anew.
    static constexpr std::array current_locale_list{KOREAN, ENGLISH};
    std::vector<s_LanguageData> languageListData;

    int GetIdxLanguageArr(int language) const;
    void MakeLanguageList(bool update);
    void SetLanguageByIndex(int language);

    // Built-in texts. What stops the game may close it or lead back to the title, which some texts tell.
    std::string GetLanguageMessageByErrCode(int errCode, bool isClose = false) const;
    std::string GetNowLanguageMessage_Error_A01() const;
    std::string GetNowLanguageMessage_Error_A02() const;
    std::string GetNowLanguageMessage_Error_A03() const;
    std::string GetNowLanguageMessage_Error_A04() const;
    std::string GetNowLanguageMessage_Error_A05(bool isClose) const;
    std::string GetNowLanguageMessage_Error_A06() const;
    std::string GetNowLanguageMessage_Error_A07(bool isClose) const;
    std::string GetNowLanguageMessage_Error_1() const;
    std::string GetNowLanguageMessage_Error_2() const;
    std::string GetNowLanguageMessage_Error_3() const;
    std::string GetNowLanguageMessage_Error_4() const;
    std::string GetNowLanguageMessage_Error_5() const;
    std::string GetNowLanguageMessage_OBBError() const;

    std::string GetNowLanguageTimeFormat() const;   // {0} hours, {1} minutes
    std::string GetNowLanguageTimeFormat_M() const; // {0} minutes
    std::string GetNowLanguageMessage_News() const; // {0}: how far the start has come
    std::string GetNowLanguageMessage_Yes() const;
    std::string GetNowLanguageMessage_Confirm() const;
    std::string GetNowLanguageMessage_Continue() const;
    std::string GetNowLanguageMessage_ATT_Title() const;
    std::string GetNowLanguageMessage_ATT() const;

    std::string GetNowLanguageMessage_LogoutFailed() const;
    std::string GetNowLanguageMessage_LoginAuthFailed() const;
    std::string GetNowLanguageMessage_GuestLogin() const;
    std::string GetNowLanguageMessage_LoginPopupMsgTitle() const;
    std::string GetNowLanguageMessage_LoginPopupConnectGooglePlay() const;
    std::string GetNowLanguageMessage_LoginPopupDisconnectGooglePlay() const;
    std::string GetNowLanguageMessage_LoginPopupConnectGameCenter() const;
    std::string GetNowLanguageMessage_LoginPopupDisconnectGameCenter() const;
    std::string GetNowLanguageMessage_LoginPopupConnectFacebook() const;
    std::string GetNowLanguageMessage_LoginPopupDisconnectFacebook() const;
    std::string GetNowLanguageMessage_LoginPopupConnectApple() const;
    std::string GetNowLanguageMessage_LoginPopupDisconnectApple() const;
    std::string GetNowLanguageMessage_LoginPopupConnectGuest() const;
};

// A text by its number. Values fill what it leaves open, as `formatText` does.
inline std::string Text(int index)
{
    return LocalizationManager::Instance()->GetJsonLabelTextByIndex(index);
}

template <class Value, class... Values>
std::string Text(int index, const Value& value, const Values&... more)
{
    return formatText(Text(index), value, more...);
}

// A text for the time before there are any by number, in the two languages on offer.
inline std::string ByLanguage(const char* korean, const char* english)
{
    return LocalizationManager::Instance()->GetNowLanguageEnum() == LocalizationManager::KOREAN ? korean : english;
}

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::LocalizationManager>();
