// The developers' log, and the switches with which they try things out. Those stand in introScene.json and do something
// only where settings.json says "developer": true.
#pragma once

#include <vector>

#include "core/singletons.h"

namespace quillhaven
{

class LogManager : public HVSingleton<LogManager>
{
public:
    enum eLogType
    {
        NORMAL,
        WARNING,
        ERROR,
    };

    // LogList.txt among the player's files, begun anew in each run of a build that has the log.
    static inline bool gIsLogWrite = false;
    void WriteLog(eLogType, const std::string& name, const std::string& content);
    void WriteLog(eLogType, const std::vector<std::string>& names, const std::vector<std::string>& contents);

    void WriteGUILog(const std::string& content); // on the screen, until there was nothing new for a while
    const std::string& GUILog() const { return gGUILogContents; }

    // To the developers' mailbox, before it returns. What went wrong; empty when it was sent.
    std::string SendLogMail(const std::string& subject, const std::string& text);

    // --- The switches, with a button each

    bool gIsSoundTest = false;
    std::string gTestIdx; // the sound's number, as typed
    bool gIsSeasonEventTest = false;
    int gSeasonEventIdx = 0, gSeasonEventStep = 0;
    bool gMiniTest = false;
    int gMiniType = -1, gMiniStep = 1; // an eMiniGameType
    bool gIsAniTest = false;
    std::string gAniName, gLeftPrefabName, gRightPrefabName, gCenterPrefabName;
    bool gIsChangeUser = false; // the game is played as somebody else
    std::string gChangeUserSID;

    void SetDeveloper(bool on) { isDeveloper = on; }
    bool IsChangeUser() const { return isDeveloper && gIsChangeUser; }
    const std::string& ChangeUserSID() const { return gChangeUserSID; }
    void LogChangeUser() {}

    void MiniGameTest();

    void on_create() override;
    void on_gui() override; // the switches' buttons: devtools/log/log_manager_buttons.cpp

    static void describe(Class<LogManager>);

private:
    void Append(const std::string& text);
    void ShowButtons();
    void ShowFigure();

    bool isDeveloper = false;
    Ref<Object> gCharObj; // who shows the animation

    std::string gGUILogContents;
    Running gGUILogDelSequence;
};

// When things happened, in seconds since the start, for the log.
class TimeLogManager : public HVSingleton<TimeLogManager>
{
public:
    static inline bool gIsWork = false, gIsFileWrite = true;

    void TimeLog(const std::string& name);

    void on_create() override;
};

} // namespace quillhaven
