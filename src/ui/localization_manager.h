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

    // Texts for the time before there is a table of them.
    std::string GetNowLanguageMessage_Confirm() const { return GetNowLanguageEnum() == KOREAN ? "확인" : "OK"; }
    std::string GetNowLanguageMessage_Error_3() const
    {
        return GetNowLanguageEnum() == KOREAN ? "인증에 실패했습니다." : "Authentication failed.";
    }
    std::string GetNowLanguageMessage_Error_A07(bool isClose) const
    {
        if (GetNowLanguageEnum() == KOREAN)
            return isClose ? "서버와의 통신에 문제가 발생하였습니다.\n잠시후 다시 시도해 주세요"
                           : "서버와의 통신에 문제가 발생하였습니다.\n게임을 다시 시작합니다";
        return isClose ? "There was a problem connecting with the server.\nPlease try again later"
                       : "There was a problem connecting with the server.\nPlease restart and try again";
    }
    std::string GetLoadingImgBundleName() const
    {
        return (GetNowLanguageEnum() == KOREAN ? "loadingimg_kor" : "loadingimg_eng") + std::string(bundleExtension);
    }
    std::string GetLoadingImgResName() const { return "UI/LoadingImg/LoadingImg_Eng/"; }
};

} // namespace quillhaven
