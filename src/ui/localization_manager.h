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
    std::string GetNowCountryCode() const { return GetNowLanguageEnum() == KOREAN ? "KR" : "US"; }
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
    std::string GetNowLanguageMessage_LoginAuthFailed() const
    {
        return GetNowLanguageEnum() == KOREAN ? "로그인 인증에 실패했습니다.\n잠시후 다시 시도해 주세요."
                                              : "Login authentication failed.\nTry again later.";
    }
    std::string GetNowLanguageMessage_GuestLogin() const
    {
        return GetNowLanguageEnum() == KOREAN ? "게스트로 로그인 되었습니다." : "Guest-Login";
    }
    std::string GetNowLanguageMessage_LoginPopupMsgTitle() const
    {
        return GetNowLanguageEnum() == KOREAN ? "로그인 방법을 선택해주세요." : "Please select a login method.";
    }
    std::string GetNowLanguageMessage_LoginPopupConnectGooglePlay() const
    {
        return GetNowLanguageEnum() == KOREAN ? "구글 플레이 연결" : "Google Play";
    }
    std::string GetNowLanguageMessage_LoginPopupDisconnectGooglePlay() const
    {
        return GetNowLanguageEnum() == KOREAN ? "구글 플레이 연결됨" : "Google Play";
    }
    std::string GetNowLanguageMessage_LoginPopupConnectFacebook() const
    {
        return GetNowLanguageEnum() == KOREAN ? "Facebook 연결" : "Facebook";
    }
    std::string GetNowLanguageMessage_LoginPopupDisconnectFacebook() const
    {
        return GetNowLanguageEnum() == KOREAN ? "Facebook 연결됨" : "Facebook";
    }
    std::string GetNowLanguageMessage_LoginPopupConnectApple() const
    {
        return GetNowLanguageEnum() == KOREAN ? "Apple로 로그인" : "Sign in with Apple";
    }
    std::string GetNowLanguageMessage_LoginPopupDisconnectApple() const
    {
        return GetNowLanguageEnum() == KOREAN ? "Apple 연결됨" : "Apple";
    }
    std::string GetNowLanguageMessage_LoginPopupConnectGuest() const
    {
        return GetNowLanguageEnum() == KOREAN ? "게스트" : "Guest";
    }
    std::string GetLoadingImgBundleName() const
    {
        return (GetNowLanguageEnum() == KOREAN ? "loadingimg_kor" : "loadingimg_eng") + std::string(bundleExtension);
    }
    std::string GetLoadingImgResName() const { return "UI/LoadingImg/LoadingImg_Eng/"; }
};

} // namespace quillhaven
