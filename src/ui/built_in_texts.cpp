// What the game may have to say before its tables are there, or when it can't reach them.
#include "ui/localization_manager.h"

namespace quillhaven
{

namespace
{

// A language without words of its own gets the English ones.
struct BuiltInText
{
    const char *kor, *eng;
    const char *jap = nullptr, *ger = nullptr, *fre = nullptr, *ita = nullptr, *por = nullptr;
    const char *rus = nullptr, *spa = nullptr, *tha = nullptr, *chis = nullptr, *chit = nullptr;
};

std::string Choose(const BuiltInText& text)
{
    const char* const texts[] = {text.kor, text.eng, text.jap, text.ger, text.fre,  text.ita,
                                 text.por, text.rus, text.spa, text.tha, text.chis, text.chit};
    const char* const chosen = texts[LocalizationManager::Instance()->GetNowLanguageEnum() - 1];
    return chosen ? chosen : text.eng;
}

// Koreans are told more precisely what went wrong. Most callers add dots that tell the place.
std::string UnstableNetwork(const char* korean)
{
    return Choose({
        .kor = korean,
        .eng = "The network status is unstable \n try again later",
        .jap = "ネットワークが不安定です。\nしばらくしてからもう一度お試しください。",
        .ger = "Die Netzwerkverbindung ist instabil.\nBitte versuche es später noch einmal.",
        .fre = "La connexion est instable.\nRéessayez plus tard.",
        .ita = "La connessione è instabile.\nRiprova più tardi.",
        .por = "A conexão está instável.\nTente novamente mais tarde.",
        .rus = "Нестабильное соединение.\nПовторите попытку позже.",
        .spa = "La conexión es inestable.\nInténtalo de nuevo más tarde.",
        .tha = "เครือข่ายไม่เสถียร\nโปรดลองอีกครั้งในภายหลัง",
        .chis = "网络状态不稳定。\n请稍后再试。",
        .chit = "網路狀態不穩定。\n請稍後再試。",
    });
}

} // namespace

// What stops the game

std::string LocalizationManager::GetLanguageMessageByErrCode(int errCode, bool isClose) const
{
    switch (errCode)
    {
    case _ERROR_ON_A02:
        return GetNowLanguageMessage_Error_A02();
    case _ERROR_ON_A03:
        return GetNowLanguageMessage_Error_A03();
    case _ERROR_ON_A04:
        return GetNowLanguageMessage_Error_A04();
    case _ERROR_ON_A05:
        return GetNowLanguageMessage_Error_A05(isClose);
    case _ERROR_ON_A06:
        return GetNowLanguageMessage_Error_A06();
    default:
        return GetNowLanguageMessage_Error_A01();
    }
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A01() const
{
    return UnstableNetwork("게임 정보를 불러오는데 실패하였습니다.\n게임을 다시 시작합니다");
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A02() const
{
    return UnstableNetwork("게임 접속을 할 수 없습니다.\n게임을 다시 시작합니다");
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A03() const
{
    return UnstableNetwork("게임 접속에 실패하였습니다.\n게임을 다시 시작합니다");
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A04() const
{
    return UnstableNetwork("마켓 정보를 불러오는데 실패하였습니다.\n게임이 종료됩니다.");
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A05(bool isClose) const
{
    return Choose({
        .kor = isClose ? "서버와의 응답시간을 초과하였습니다.\n잠시후 다시 시도해 주세요"
                       : "서버와의 응답시간을 초과하였습니다.\n게임을 다시 시작합니다",
        .eng = isClose ? "Exceeded server response time.\n try again later"
                       : "Exceeded server response time.\n Restarting game",
        .jap = "サーバーからの応答がありません。\nもう一度お試しください。",
        .ger = "Der Server hat zu lange nicht geantwortet.\nBitte versuche es noch einmal.",
        .fre = "Le serveur met trop de temps à répondre.\nVeuillez réessayer.",
        .ita = "Il server non ha risposto in tempo.\nRiprova.",
        .por = "O servidor demorou demais para responder.\nTente novamente.",
        .rus = "Сервер не ответил вовремя.\nПовторите попытку.",
        .spa = "El servidor ha tardado demasiado en responder.\nInténtalo de nuevo.",
        .tha = "เซิร์ฟเวอร์ใช้เวลาตอบสนองนานเกินไป\nโปรดลองอีกครั้ง",
        .chis = isClose ? "服务器响应超时。\n请稍后再试。" : "服务器响应超时。\n游戏将重新启动。",
        .chit = "伺服器回應逾時。\n請再試一次。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A06() const
{
    return UnstableNetwork("잘못된 값을 받았습니다.\n\n게임을 다시 시작합니다");
}

std::string LocalizationManager::GetNowLanguageMessage_Error_A07(bool isClose) const
{
    return Choose({
        .kor = isClose ? "서버와의 통신에 문제가 발생하였습니다.\n잠시후 다시 시도해 주세요"
                       : "서버와의 통신에 문제가 발생하였습니다.\n게임을 다시 시작합니다",
        .eng = isClose ? "There was a problem connecting with the server.\nPlease try again later"
                       : "There was a problem connecting with the server.\nPlease restart and try again",
        .jap = "サーバーとの通信に問題が発生しました。\nもう一度お試しください。",
        .ger = "Es gab ein Problem mit der Verbindung zum Server.\nBitte versuche es noch einmal.",
        .fre = "Un problème est survenu lors de la connexion au serveur.\nVeuillez réessayer.",
        .ita = "Si è verificato un problema di connessione al server.\nRiprova.",
        .por = "Houve um problema na conexão com o servidor.\nTente novamente.",
        .rus = "Не удалось связаться с сервером.\nПовторите попытку.",
        .spa = "Ha habido un problema al conectar con el servidor.\nInténtalo de nuevo.",
        .tha = "เกิดปัญหาในการเชื่อมต่อกับเซิร์ฟเวอร์\nโปรดลองอีกครั้ง",
        .chis = "与服务器的通信出现问题。\n请再试一次。",
        .chit = isClose ? "與伺服器的通訊發生問題。\n請稍後再試。" : "與伺服器的通訊發生問題。\n遊戲將重新啟動。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_Error_1() const
{
    return Choose({
        .kor = "네트워크 상태가 불안정합니다\n시작 메뉴로 이동합니다",
        .eng = "Network is unstable.\nReturning to the Start Menu",
        .jap = "ネットワークが不安定です。\nスタート画面に戻ります。",
        .ger = "Die Netzwerkverbindung ist instabil.\nDu kehrst zum Startmenü zurück.",
        .fre = "La connexion est instable.\nRetour au menu principal.",
        .ita = "La connessione è instabile.\nRitorno al menu iniziale.",
        .por = "A conexão está instável.\nVoltando ao menu inicial.",
        .rus = "Нестабильное соединение.\nВозврат в главное меню.",
        .spa = "La conexión es inestable.\nVolviendo al menú de inicio.",
        .tha = "เครือข่ายไม่เสถียร\nกำลังกลับไปที่เมนูเริ่มต้น",
        .chis = "网络状态不稳定。\n将返回开始菜单。",
        .chit = "網路狀態不穩定。\n將返回開始選單。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_Error_2() const
{
    return UnstableNetwork("네트워크 상태가 불안정합니다\n잠시후 다시 시도해 주세요");
}

std::string LocalizationManager::GetNowLanguageMessage_Error_3() const
{
    return Choose({
        .kor = "인증에 실패했습니다.",
        .eng = "Authentication failed.",
        .jap = "認証に失敗しました。",
        .ger = "Die Anmeldung ist fehlgeschlagen.",
        .fre = "L'authentification a échoué.",
        .ita = "Autenticazione non riuscita.",
        .por = "Falha na autenticação.",
        .rus = "Ошибка авторизации.",
        .spa = "Error de autenticación.",
        .tha = "การยืนยันตัวตนล้มเหลว",
        .chis = "验证失败。",
        .chit = "驗證失敗。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_Error_4() const
{
    return Choose({
        .kor = "다른 기기에서 게임이 실행되었습니다.\n게임을 종료합니다.",
        .eng = "Login from another device detected.\nGame will close now.",
        .jap = "別の端末でゲームが起動されました。\nゲームを終了します。",
        .ger = "Du hast dich auf einem anderen Gerät angemeldet.\nDas Spiel wird beendet.",
        .fre = "Connexion détectée sur un autre appareil.\nLe jeu va se fermer.",
        .ita = "Accesso rilevato da un altro dispositivo.\nIl gioco verrà chiuso.",
        .por = "Sua conta foi aberta em outro aparelho.\nO jogo será encerrado.",
        .rus = "Выполнен вход с другого устройства.\nИгра будет закрыта.",
        .spa = "Se ha iniciado sesión en otro dispositivo.\nEl juego se cerrará.",
        .tha = "พบการเข้าสู่ระบบจากอุปกรณ์อื่น\nเกมจะปิดลง",
        .chis = "检测到在其他设备上登录。\n游戏即将关闭。",
        .chit = "偵測到在其他裝置上登入。\n遊戲即將關閉。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_Error_5() const
{
    return Choose({
        .kor = "게임 정보 받기에 실패했습니다.\n재시작 합니다",
        .eng = "Failed to get game information.\nRestarting game",
        .tha = "โหลดข้อมูลเกมไม่สำเร็จ\nกำลังเริ่มเกมใหม่",
        .chit = "無法取得遊戲資訊。\n遊戲將重新啟動。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_OBBError() const
{
    return Choose({
        .kor = "리소스 파일을 읽을 수 없습니다.\nQuillhaven을 다시 설치해주세요.",
        .eng = "Could not read resource files.\nPlease reinstall Quillhaven.",
        .jap = "リソースファイルを読み込めませんでした。\nQuillhavenを再インストールしてください。",
        .ger = "Die Spieldateien konnten nicht gelesen werden.\nBitte installiere Quillhaven neu.",
        .fre = "Impossible de lire les fichiers du jeu.\nVeuillez réinstaller Quillhaven.",
        .ita = "Impossibile leggere i file di gioco.\nReinstalla Quillhaven.",
        .por = "Não foi possível ler os arquivos do jogo.\nReinstale o Quillhaven.",
        .rus = "Не удалось прочитать файлы игры.\nПереустановите Quillhaven.",
        .spa = "No se han podido leer los archivos del juego.\nVuelve a instalar Quillhaven.",
        .tha = "ไม่สามารถอ่านไฟล์เกมได้\nโปรดติดตั้ง Quillhaven ใหม่",
        .chis = "无法读取资源文件。\n请重新安装 Quillhaven。",
        .chit = "無法讀取資源檔案。\n請重新安裝 Quillhaven。",
    });
}

// The start

std::string LocalizationManager::GetNowLanguageTimeFormat() const
{
    return Choose({
        .kor = "남은 시간 {0:00}시간 {1:00}분",
        .eng = "Remaining {0:00}hours {1:00}minutes",
        .jap = "残り時間 {0:00}時間{1:00}分",
        .ger = "Verbleibende Zeit {0:00}Stunden {1:00}Minuten",
        .fre = "Temps restant {0:00}heures {1:00}minutes",
        .ita = "Tempo rimanente {0:00}ore {1:00}minuti",
        .por = "Tempo restante {0:00}horas {1:00}minutos",
        .rus = "Оставшееся время {0:00}часов {1:00}минут",
        .spa = "Tiempo restante {0:00}horas {1:00}minutos",
        .tha = "เวลาที่เหลือ {0:00}ชั่วโมง {1:00}นาที",
        .chis = "剩余时间 {0:00}小时{1:00}分钟",
        .chit = "剩餘時間 {0:00}小時{1:00}分鐘",
    });
}

std::string LocalizationManager::GetNowLanguageTimeFormat_M() const
{
    return Choose({
        .kor = "남은 시간 {0:00}분",
        .eng = "Remaining {0:00}minutes",
        .jap = "残り時間 {0:00}分",
        .ger = "Verbleibende Zeit {0:00}Minuten",
        .fre = "Temps restant {0:00}minutes",
        .ita = "Tempo rimanente {0:00}minuti",
        .por = "Tempo restante {0:00}minutos",
        .rus = "Оставшееся время {0:00}минут",
        .spa = "Tiempo restante {0:00}minutos",
        .tha = "เวลาที่เหลือ {0:00}ชนาที",
        .chis = "剩余时间 {0:00}分钟",
        .chit = "剩餘時間 {0:00}分鐘",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_News() const
{
    return Choose({
        .kor = "로딩 중입니다 {0}",
        .eng = "We are loading Game now {0}",
        .jap = "ロード中です {0}",
        .ger = "Das Spiel wird geladen {0}",
        .fre = "Chargement du jeu {0}",
        .ita = "Caricamento del gioco {0}",
        .por = "Carregando o jogo {0}",
        .rus = "Загрузка игры {0}",
        .spa = "Cargando el juego {0}",
        .tha = "กำลังโหลดเกม {0}",
        .chis = "游戏加载中 {0}",
        .chit = "遊戲載入中 {0}",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_Yes() const
{
    return Choose({.kor = "확인", .eng = "OK"});
}

std::string LocalizationManager::GetNowLanguageMessage_Confirm() const
{
    return Choose({.kor = "확인", .eng = "OK"});
}

std::string LocalizationManager::GetNowLanguageMessage_Continue() const
{
    return Choose({.kor = "이어하기", .eng = "Continue"});
}

std::string LocalizationManager::GetNowLanguageMessage_ATT_Title() const
{
    return Choose({.kor = "트래킹 허가에 대하여", .eng = "About App Tracking"});
}

std::string LocalizationManager::GetNowLanguageMessage_ATT() const
{
    return Choose({
        .kor = "성주님! ‘확인’ 버튼을 터치하면 ‘사용자 활동 추적’ 팝업이 표시돼요.\n"
               "허용하시면 게임 내 광고가 성주님이 관심 가지실 만한 광고로 표시되니,허용 부탁 드려요~!",
        .eng = "When you allow tracking, the advertisement inside the game will be more customized for you. "
               "Please Allow Tracking to show more relevant ads.",
    });
}

// Signing in

std::string LocalizationManager::GetNowLanguageMessage_LogoutFailed() const
{
    return Choose({
        .kor = "로그아웃에 실패했습니다.",
        .eng = "Logout failed.",
        .jap = "ログアウトに失敗しました。",
        .ger = "Die Abmeldung ist fehlgeschlagen.",
        .fre = "La déconnexion a échoué.",
        .ita = "Disconnessione non riuscita.",
        .por = "Falha ao sair da conta.",
        .rus = "Не удалось выйти из аккаунта.",
        .spa = "No se ha podido cerrar la sesión.",
        .tha = "ออกจากระบบไม่สำเร็จ",
        .chis = "退出登录失败。",
        .chit = "登出失敗。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_LoginAuthFailed() const
{
    return Choose({
        .kor = "로그인 인증에 실패했습니다.\n잠시후 다시 시도해 주세요.",
        .eng = "Login authentication failed.\nTry again later.",
        .jap = "ログイン認証に失敗しました。\nしばらくしてからもう一度お試しください。",
        .ger = "Die Anmeldung konnte nicht bestätigt werden.\nVersuche es später noch einmal.",
        .fre = "L'authentification a échoué.\nRéessayez plus tard.",
        .ita = "Autenticazione non riuscita.\nRiprova più tardi.",
        .por = "Falha na autenticação do login.\nTente novamente mais tarde.",
        .rus = "Не удалось подтвердить вход.\nПовторите попытку позже.",
        .spa = "No se ha podido verificar el inicio de sesión.\nInténtalo más tarde.",
        .tha = "การยืนยันการเข้าสู่ระบบล้มเหลว\nโปรดลองอีกครั้งในภายหลัง",
        .chis = "登录验证失败。\n请稍后再试。",
        .chit = "登入驗證失敗。\n請稍後再試。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_GuestLogin() const
{
    return Choose({
        .kor = "게스트로 로그인 되었습니다.",
        .eng = "Guest-Login",
        .jap = "ゲストでログインしました。",
        .ger = "Als Gast angemeldet",
        .fre = "Connexion en tant qu'invité",
        .ita = "Accesso come ospite",
        .por = "Login como convidado",
        .rus = "Вход в качестве гостя",
        .spa = "Sesión de invitado",
        .tha = "เข้าสู่ระบบในฐานะผู้เยี่ยมชม",
        .chis = "已以游客身份登录。",
        .chit = "已以訪客身分登入。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupMsgTitle() const
{
    return Choose({
        .kor = "로그인 방법을 선택해주세요.",
        .eng = "Please select a login method.",
        .jap = "ログイン方法を選択してください。",
        .ger = "Wie möchtest du dich anmelden?",
        .fre = "Choisissez un mode de connexion.",
        .ita = "Scegli un metodo di accesso.",
        .por = "Escolha uma forma de login.",
        .rus = "Выберите способ входа.",
        .spa = "Elige cómo iniciar sesión.",
        .tha = "โปรดเลือกวิธีเข้าสู่ระบบ",
        .chis = "请选择登录方式。",
        .chit = "請選擇登入方式。",
    });
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupConnectGooglePlay() const
{
    return Choose({.kor = "구글 플레이 연결", .eng = "Google Play", .jap = "Google Play 連携"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupDisconnectGooglePlay() const
{
    return Choose({.kor = "구글 플레이 연결됨", .eng = "Google Play", .jap = "Google Play 連携済み"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupConnectGameCenter() const
{
    return Choose({.kor = "게임 센터 연결", .eng = "Game Center", .jap = "Game Center 連携"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupDisconnectGameCenter() const
{
    return Choose({.kor = "게임 센터 연결됨", .eng = "Game Center", .jap = "Game Center 連携済み"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupConnectFacebook() const
{
    return Choose({.kor = "Facebook 연결", .eng = "Facebook", .jap = "Facebook 連携"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupDisconnectFacebook() const
{
    return Choose({.kor = "Facebook 연결됨", .eng = "Facebook", .jap = "Facebook 連携済み"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupConnectApple() const
{
    constexpr auto apple = "Apple";
    return Choose({
        .kor = "Apple로 로그인",
        .eng = "Sign in with Apple",
        .jap = "Appleでサインイン",
        .ger = apple,
        .fre = apple,
        .ita = apple,
        .por = apple,
        .rus = apple,
        .spa = apple,
        .tha = apple,
        .chis = apple,
        .chit = apple,
    });
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupDisconnectApple() const
{
    return Choose({.kor = "Apple 연결됨", .eng = "Apple", .jap = "Apple 連携済み"});
}

std::string LocalizationManager::GetNowLanguageMessage_LoginPopupConnectGuest() const
{
    return Choose({.kor = "게스트", .eng = "Guest", .chit = "訪客"});
}

} // namespace quillhaven
