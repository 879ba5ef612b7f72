// The game's texts in the player's language.
#pragma once

#include <map>

#include "core/singletons.h"

namespace quillhaven
{

struct s_LocalizationData
{
    int index = 0;
    std::string text;
};

class LocalizationManager : public HVSingleton<LocalizationManager>
{
public:
    enum QHLOCALE
    {
        KOREAN = 1,
        ENGLISH,
    };

    std::map<int, s_LocalizationData> localizationData;

    bool IsLoadedLocalization() const { return !localizationData.empty(); }
    std::string GetJsonLabelTextByIndex(int index) const
    {
        const auto found = localizationData.find(index);
        return found != localizationData.end() ? found->second.text : "";
    }

    int GetNowLanguageEnum() const { return preferences().text("Language") == "Korean" ? KOREAN : ENGLISH; }
    std::string GetNowLanguageNameCode() const { return GetNowLanguageEnum() == KOREAN ? "KO" : "EN"; }
};

} // namespace quillhaven
