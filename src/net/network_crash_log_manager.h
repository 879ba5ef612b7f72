// Remembers which requests are under way and, when one fails, tells the server which. It works only while the server
// asks for it.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

class NetworkCrashLogManager : public NamedManager<NetworkCrashLogManager>
{
public:
    static constexpr const char* objectName = "NetworkCrashLogManager";

    enum e_CrashType
    {
        TimeOut_AppSelf,
        SessionKeyDiffErr,
        UnstableNetwork,
        CallbackParseErr,
        ReturnCodeErr,
    };

    bool showNetworkCrash = false;

    void AddMsg(int ping_id, const std::string& mode);
    void RemoveMsg(int ping_id);
    void ClearMsgList();

    // Tells the server at once or, when the network has failed, after the next sign-in: until then a file keeps it.
    void SendCrash(e_CrashType, std::string message, int ping_id = -1, int64_t returnCode = -1);
    void LoadAndSendCrashLog();

private:
    std::map<int, std::string> msgList; // modes by the number of the request
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::NetworkCrashLogManager>();
