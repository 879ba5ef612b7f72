// The game's clock. It follows the server's time and runs on by itself between the server's answers, whatever the
// game's own time does: every deadline of the game is counted against it. It also tells the server that the player is
// still here, and starts the game anew after a long absence.
#pragma once

#include "core/singletons.h"
#include "engine/time_values.h"

namespace quillhaven
{

enum eTimeOneFormat
{
    DAYS,
    HOURS,
    MINUTES,
    SECONDS,
    MILLISECONDS,
};

enum eOneFormatDecimalProcessing
{
    ROUND,
    CEIL,
    FLOOR,
};

class GameTimeManager : public HVSingleton<GameTimeManager>
{
public:
    void on_update() override;
    void on_physics() override { AdvanceClock(); }
    void on_focus(bool) override;

    Instant g_ServerTime = utcNow();
    bool firstTimeLoad = false;       // the server has told its time
    bool UpdateUIOptionState = false; // the options are open
    bool PindleBannerState = false;   // the daily popups of the first entry are done

    void StartGameTimer();
    void GetServerTime();
    void SendLiveTime();
    void ResetTotSecond() { curTotSecond = 0; }
    void EditorChangeUser() { StartAnew(); }

    Duration RemainTimeSpanFromSystemDateTime(Instant end) const { return end - g_ServerTime; }
    int64_t RemainSeccondFromSystemDateTime(Instant end) const { return (end - g_ServerTime).wholeSeconds(); }
    int64_t RemainHourFromSystemDateTime(Instant end) const { return RemainSeccondFromSystemDateTime(end) / 3600; }
    int64_t AfterSeccondFromSystemDateTime(Instant start) const { return (g_ServerTime - start).wholeSeconds(); }

    // In the given instant's year; -1 takes its own month, day and so on.
    static Instant MakeSystemDateTime(Instant, int month = -1, int day = -1, int hour = -1, int minute = -1,
                                      int second = -1);
    static int64_t ReturnTimeOneFormat(Duration, eTimeOneFormat, eOneFormatDecimalProcessing); // never below 0

    static void PauseGame() { Time::scale = 0; }
    static void UnpauseGame() { Time::scale = 1; }

private:
    void AdvanceClock();
    void ComeBack();
    void StartAnew();
    void AskWhatHappenedMeanwhile() const;
    Sequence WaitMoveStop();

    Instant checkTime = utcNow();                  // device time at the clock's last step
    Instant backInTime = utcNow();                 // device time when the player looked away
    double curTotSecond = 0, curTotSecondLive = 0; // game time since the last question and the last sign of life
    bool appTimeState = true;                      // what a return brings with it has been done
};

inline bool HasCome(Instant time)
{
    return GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(time) < 1;
}

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::GameTimeManager>();
