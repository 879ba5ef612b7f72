// A server that remembers what the game asks and has nothing to say to it but a return code.
#pragma once

#include "engine/json.h"
#include "engine/runtime.h"
#include "net/app_client_manager.h"
#include "net/db_send_manager.h"
#include "net/envelope.h"
#include "net/guid_manager.h"
#include "tests/engine/test_server.h"

class AskedServer
{
public:
    explicit AskedServer(int returnCode = 0)
    {
        using namespace quillhaven;
        server.Post(".*", [this, returnCode](const httplib::Request& request, httplib::Response& response) {
            const Json asked = Json::parse(*openRequest(request.get_param_value("q"), "pass"));
            const Json answer{{"mode", "settutorial"}, {"pong", asked["ping"]}, {"retcd", returnCode}};
            const auto bytes = Json::to_msgpack(answer);
            response.set_content({bytes.begin(), bytes.end()}, "application/octet-stream");
            const std::lock_guard lock(mutex);
            // In the order in which they were sent, which need not be that of their arrival.
            requests[std::stoi(asked["ping"][0].get<std::string>())] = {
                asked["mode"].get<std::string>() + " " + asked["data"].dump(), asked["ping"].dump()};
        });
        GuidManager::Instance()->Init();
        AppClientManager::Instance()->serverUrl = "http://" + server.start() + "/";
        DBSendManager::Instance()->pd = "pass";
    }

    // Mode and data of each request since the last call.
    std::vector<std::string> asked()
    {
        while (quillhaven::http().busy())
            quillhaven::http().poll();
        const std::lock_guard lock(mutex);
        std::vector<std::string> modes;
        lastPings.clear();
        for (const auto& [number, request] : std::exchange(requests, {}))
        {
            modes.push_back(request.first);
            lastPings.push_back(request.second);
        }
        return modes;
    }

    std::vector<std::string> lastPings; // of those requests

private:
    std::mutex mutex;
    std::map<int, std::pair<std::string, std::string>> requests; // mode with data, and ping
    TestServer<> server;
};
