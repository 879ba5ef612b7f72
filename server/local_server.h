// The game's server on this machine: answers requests, and serves the files of the content folder. It listens from its
// making to its end, and to this machine only.
#pragma once

#include <memory>
#include <string>
#include <thread>

#include "core/game.h"

namespace httplib
{
class Server;
}

namespace quillhaven
{

class LocalServer
{
public:
    explicit LocalServer(const std::string& contentFolder, int port = 0); // 0: any free port
    ~LocalServer();

    int port() const { return port_; } // 0 when the port was taken
    std::string address() const { return "http://127.0.0.1:" + std::to_string(port_) + "/"; }

private:
    const std::string passphrase_;
    const std::unique_ptr<httplib::Server> http_;
    int port_ = 0;
    std::jthread listener_;
};

} // namespace quillhaven
