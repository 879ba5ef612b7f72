/*
 * Keeps track of the player's language and looks up texts by number. The language is stored in the
 * preferences by name; the getters for the current one read that name anew, turn it into a number
 * and take what they need from the row of that number in one built-in list. Changing the language
 * therefore shows in these getters at once, while the texts stay those of the loaded table.
 */
#include "ui/localization_manager.h"
#include "data/table_reading.h"

#include <algorithm>

#include "data/table.h"
#include "engine/bundles.h"
#include "engine/device.h"
#include "engine/pictures.h"
#include "engine/preferences.h"
#include "engine/report.h"
#include "engine/text.h"
#include "net/server_clock_requests.h"

namespace quillhaven
{

namespace
{

struct Language
{
    std::string_view storedName, nativeName, nameCode, countryCode, stem;
};

// The rows must stand in the order of QHLOCALE, which starts at 1: language n is row n - 1. A new
// language has to go into both at the same position.
constexpr Language languages[] = {
    {"Korean", "한국어", "KO", "KR", "kor"},
    {"English", "English", "EN", "US", "eng"},
    {"Japanese", "日本語", "JA", "JP", "jap"},
    {"German", "Deutsch", "DE", "DE", "ger"},
    {"French", "Français", "FR", "FR", "fre"},
    {"Italian", "Italiano", "IT", "IT", "ita"},
    {"Brazilian Portuguese", "Português do Brasil", "PT", "PT", "por"},
    {"Russian", "русский", "RU", "RU", "rus"},
    {"Spanish", "Español", "ES", "ES", "spa"},
    {"Thai", "ไทย", "TH", "TH", "tha"},
    {"ChineseSimplified", "简体中文", "CHS", "CN", "chis"},
    {"ChineseTraditional", "繁體中文", "CHT", "TW", "chit"},
};

const Language& LanguageAt(int number)
{
    // Numbers outside the enum, such as 0 or 13, lead to the English row instead of beyond the
    // array.
    const bool isKnown = number >= LocalizationManager::KOREAN && number < LocalizationManager::MAX;
    return languages[(isKnown ? number : LocalizationManager::ENGLISH) - 1];
}

// The way back from a property to a number: "Japanese" is found at position 2 and gives 3. What is
// not found gives ENGLISH.
int NumberOf(std::string_view Language::*property, std::string_view value)
{
    const auto found = std::ranges::find(languages, value, property);
    return found != std::end(languages) ? int(found - languages) + 1 : LocalizationManager::ENGLISH;
}

} // namespace

// Texts

void s_LocalizationData::columns(Columns<s_LocalizationData>& c)
{
    c.fields<&s_LocalizationData::index, &s_LocalizationData::text>();
}

Table<s_LocalizationData> LocalizationManager::localizationData({"LanguageData", &s_LocalizationData::index,
                                                                 Repeated::Malformed});

// An unknown number gives a visible mark, "<7>--index-Err--" for 7, rather than nothing. It is
// reported only when the table is whole, since before that the text may yet come.
std::string LocalizationManager::GetJsonLabelTextByIndex(int index) const
{
    if (const s_LocalizationData* found = localizationData.search(index))
        return found->text;
    if (localizationData.size() == 0)
        return "";
    if (localizationData.isWhole())
        report("there is no text ", index);
    return formatText("<{0}>--index-Err--", index);
}

bool LocalizationManager::IsLoadedLocalization() const
{
    // The order matters: the size is asked only once there are rows.
    return localizationData.hasRows() && localizationData.size() > 0;
}

// The player's language

std::string LocalizationManager::GetLanguagePlayerPrefs() const
{
    // Stands for "nothing stored". It is no language's name, so it fails the check below and leads
    // to the first choice.
    constexpr auto key = "Language", notChosen = "Defult";
    const std::string stored = preferences().text(key, notChosen);
    const auto isStored = [&](int language) { return LanguageAt(language).storedName == stored; };
    // Being a known language is not enough, it must be on offer: a stored "Japanese" is replaced
    // by "English" below.
    if (std::ranges::any_of(current_locale_list, isStored))
        return stored;

    // The device's language counts only while nothing is stored; an unusable stored name gives
    // English even on a Korean device.
    const bool speaksKorean = stored == notChosen && device().language == "ko";
    const std::string name(LanguageAt(speaksKorean ? KOREAN : ENGLISH).storedName);
    // Although const, this writes: the first call settles the language, and a later change of the
    // device's language has no effect.
    preferences().set(key, name);
    return name;
}

int LocalizationManager::GetNowLanguageEnum() const
{
    return NumberOf(&Language::storedName, GetLanguagePlayerPrefs());
}

std::string LocalizationManager::GetNowLanguageName() const
{
    return GetLanguageNameByIndex(GetNowLanguageEnum());
}

std::string LocalizationManager::GetNowLanguageNameCode() const
{
    return GetLanguageNameCode(GetNowLanguageEnum());
}

std::string LocalizationManager::GetNowCountryCode() const
{
    return std::string(LanguageAt(GetNowLanguageEnum()).countryCode);
}

std::string LocalizationManager::GetNowLanguageStem() const
{
    return std::string(LanguageAt(GetNowLanguageEnum()).stem);
}

std::string LocalizationManager::GetJsonLanguageBundleName() const
{
    // For Korean this is "jsondata_kor" and the extension.
    return "jsondata_" + GetNowLanguageStem() + std::string(bundleExtension);
}

std::string LocalizationManager::GetLoadingImgBundleName() const
{
    return "loadingimg_" + GetNowLanguageStem() + std::string(bundleExtension);
}

// Any language

std::string LocalizationManager::GetLanguageName(std::string_view storedName) const
{
    return GetLanguageNameByIndex(NumberOf(&Language::storedName, storedName));
}

std::string LocalizationManager::GetLanguageNameByIndex(int language) const
{
    return std::string(LanguageAt(language).nativeName);
}

std::string LocalizationManager::GetLanguageByIndex(int language) const
{
    return std::string(LanguageAt(language).storedName);
}

std::string LocalizationManager::GetLanguageNameCode(int language) const
{
    return std::string(LanguageAt(language).nameCode);
}

int LocalizationManager::GetLanguageIndexByNameCode(std::string_view code) const
{
    return NumberOf(&Language::nameCode, code);
}

// The choice of a language

int LocalizationManager::GetIdxLanguageArr(int language) const
{
    // A position in the list on offer, not a language number: KOREAN gives 0 and ENGLISH 1. A
    // language that is not on offer gives 0 as well.
    const auto found = std::ranges::find(current_locale_list, language);
    return found != current_locale_list.end() ? int(found - current_locale_list.begin()) : 0;
}

void LocalizationManager::MakeLanguageList(bool update)
{
    // A list once made is kept, so a caller has to pass true to have it built again.
    if (!languageListData.empty() && !update)
        return;
    languageListData.clear();
    for (const int language : current_locale_list)
        languageListData.push_back({language, GetLanguageNameByIndex(language), GetLanguageByIndex(language)});
}

void LocalizationManager::SetLanguageByIndex(int language)
{
    constexpr auto standard = "";
    if (fonts().lineHeight(standard, 30) == 0)
        return; // nothing could be read in it
    // The key must be the one that GetLanguagePlayerPrefs reads. The language should be on offer,
    // as that method overwrites any other name with English when next asked.
    preferences().set("Language", GetLanguageByIndex(language));
    DBSend_SetServerLanguage();
}

} // namespace quillhaven

// The header declares this instantiation extern, so other sources rely on the single one made
// here; without it they would not link.
template const engine::ClassInfo& engine::classOf<quillhaven::LocalizationManager>();
