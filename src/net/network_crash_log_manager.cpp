#include "net/network_crash_log_manager.h"

#include <algorithm>
#include <sstream>

#include "engine/files.h"
#include "engine/json.h"
#include "engine/time_values.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"

namespace quillhaven
{

namespace
{

using Texts = std::vector<std::string>;

constexpr const char* logFile = "Error_Log.txt";
constexpr const char* crashNames[] = {"TimeOut_AppSelf", "SessionKeyDiffErr", "UnstableNetwork", "CallbackParseErr",
                                      "ReturnCodeErr"};

struct Failure
{
    std::string mode = "NULL", type = "NULL", message = "NULL";
    Texts otherModes; // under way at the same time
};

std::string Join(const Texts& texts, const char* between)
{
    std::string joined;
    for (const std::string& text : texts)
        joined += (&text == &texts.front() ? "" : between) + text;
    return joined;
}

Texts Split(const std::string& line)
{
    Texts fields;
    std::istringstream in(line + ",");
    for (std::string field; std::getline(in, field, ',');)
        fields.push_back(field);
    return fields;
}

// The message can be empty; a message of one or two characters says nothing.
std::string Describe(std::string message, const Texts& facts)
{
    if (message.size() > 2)
        message += ", ";
    else
        message.clear();
    return message + Join(facts, ", ");
}

const ServerModes failureModes{{"applog", Script::Ad}};

void Upload(const Failure& failure)
{
    constexpr size_t mostOthers = 5;
    const Texts others(failure.otherModes.begin(),
                       failure.otherModes.begin() + std::min(failure.otherModes.size(), mostOthers));
    const std::string record =
        writeJson({{"Error", failure.type}, {"Msg", failure.message}, {"OtherLog", Join(others, ", ")}});
    SendWithoutAnswer("applog", {failure.mode, record});
}

// One line for each request under way, the failed one with what is known of it.
void Save(const Failure& failure, const Texts& facts)
{
    const std::string now = toText(utcNow(), "yyyy-MM-dd HH:mm:ss");
    Texts failed = {now, failure.mode, failure.type, failure.message};
    failed.insert(failed.end(), facts.begin(), facts.end());
    std::string lines = Join(failed, ",") + "\n";
    for (const std::string& mode : failure.otherModes)
        lines += now + "," + mode + "\n";
    playerFiles().write(logFile, lines);
}

Failure Load(const Texts& lines)
{
    Failure failure;
    for (const std::string& line : lines)
    {
        const Texts fields = Split(line);
        if (fields.size() == 5 || fields.size() == 6)
        {
            Texts facts(fields.begin() + 4, fields.end());
            facts.push_back(fields[0]);
            failure.mode = fields[1];
            failure.type = fields[2];
            failure.message = Describe(fields[3], facts);
        }
        else if (fields.size() > 1)
            failure.otherModes.push_back(fields[1]);
    }
    return failure;
}

} // namespace

void NetworkCrashLogManager::AddMsg(int ping_id, const std::string& mode)
{
    if (showNetworkCrash)
        msgList.emplace(ping_id, mode);
}

void NetworkCrashLogManager::RemoveMsg(int ping_id)
{
    msgList.erase(ping_id);
}

void NetworkCrashLogManager::ClearMsgList()
{
    msgList.clear();
}

void NetworkCrashLogManager::SendCrash(e_CrashType type, std::string message, int ping_id, int64_t returnCode)
{
    if (!showNetworkCrash)
        return;
    Texts facts;
    if (returnCode != -1)
        facts.push_back("return_code : " + std::to_string(returnCode));
    facts.push_back("msgAmount : " + std::to_string(msgList.size()));

    // A time-out does not know its request: the oldest one stands for it.
    Failure failure{.type = crashNames[type]};
    const auto failed = ping_id == -1 ? msgList.begin() : msgList.find(ping_id);
    if (failed != msgList.end())
    {
        failure.mode = failed->second;
        msgList.erase(failed);
    }
    for (const auto& [id, mode] : msgList)
        failure.otherModes.push_back(mode);
    msgList.clear();

    // The file has a line for each request and commas between its fields.
    std::replace_if(
        message.begin(), message.end(), [](char c) { return c == ',' || c == '\n' || c == '\r'; }, ' ');
    if (DBSendManager::Instance()->isNetworkError)
    {
        failure.message = message;
        return Save(failure, facts);
    }
    failure.message = Describe(message, facts);
    Upload(failure);
}

void NetworkCrashLogManager::LoadAndSendCrashLog()
{
    if (!showNetworkCrash || !playerFiles().exists(logFile))
        return;
    Upload(Load(playerFiles().lines(logFile)));
    playerFiles().remove(logFile);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::NetworkCrashLogManager>();
