#include "core/log_manager.h"

#include <fstream>

#include "engine/files.h"
#include "engine/mail.h"
#include "engine/text.h"
#include "net/settings.h"

namespace quillhaven
{

namespace
{

constexpr auto logFile = "LogList.txt";

std::string EntryOf(LogManager::eLogType type, const std::string& name, const std::string& content)
{
    switch (type)
    {
    case LogManager::NORMAL:
        return formatText("Normal --- {0} : {1}", name, content);
    case LogManager::WARNING:
        return formatText("Warning --- {0} : {1}", name, content);
    case LogManager::ERROR:
        return formatText("Error --- {0} : {1}", name, content);
    }
    return {};
}

} // namespace

const LayoutClasses logManagerClass{classOf<LogManager>};

void LogManager::describe(Class<LogManager> c)
{
    using T = LogManager;
    c.fields<&T::gIsSoundTest, &T::gIsSeasonEventTest, &T::gSeasonEventIdx, &T::gSeasonEventStep, &T::gMiniTest,
             &T::gMiniType, &T::gMiniStep, &T::gIsAniTest, &T::gAniName, &T::gLeftPrefabName, &T::gRightPrefabName,
             &T::gCenterPrefabName, &T::gIsChangeUser, &T::gChangeUserSID>();
}

void LogManager::on_create()
{
    HVSingleton::on_create();
    if (!lives())
        return;
    isDeveloper = readSettings(packageFiles()).developer;
    if (gIsLogWrite)
        playerFiles().write(logFile, "");
}

// --- In its file

void LogManager::WriteLog(eLogType type, const std::string& name, const std::string& content)
{
    Append("\n\n" + EntryOf(type, name, content));
}

void LogManager::WriteLog(eLogType type, const std::vector<std::string>& names,
                          const std::vector<std::string>& contents)
{
    std::string entries = "\n";
    for (size_t i = 0; i < std::min(names.size(), contents.size()); ++i)
        entries += "\n" + EntryOf(type, names[i], contents[i]);
    if (!names.empty() || !contents.empty())
        Append(entries);
}

void LogManager::Append(const std::string& text)
{
    if (const auto path = gIsLogWrite ? playerFiles().path(logFile) : std::nullopt)
        std::ofstream(*path, std::ios::app) << text;
}

// --- Elsewhere

void LogManager::WriteGUILog(const std::string& content)
{
    constexpr double stays = 8;
    gGUILogContents += content + "\n";
    gGUILogDelSequence.stop();
    gGUILogDelSequence = later(stays, [this] { gGUILogContents.clear(); });
}

std::string LogManager::SendLogMail(const std::string& subject, const std::string& text)
{
    const MailAccount mailbox = readSettings(packageFiles()).logMail;
    if (mailbox.address.empty() || mailbox.server.empty())
        return "The settings name no mailbox for the log";
    return sendMail(mailbox, {.to = mailbox.address, .subject = subject, .text = text});
}

// --- The clock

void TimeLogManager::on_create()
{
    HVSingleton::on_create();
    TimeLog("Start!!!!");
}

void TimeLogManager::TimeLog(const std::string& name)
{
    if (gIsWork && gIsFileWrite)
        LogManager::Instance()->WriteLog(LogManager::WARNING, name, toText(float(Time::clock)));
}

} // namespace quillhaven
