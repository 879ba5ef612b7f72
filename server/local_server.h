// The game's servers on this machine: one answers requests and keeps the players' accounts, one offers what the game
// downloads, and one is for the guilds' chat. They listen from their making to their end, and to this machine only.
// Where settings.json has "developer": true, players may also ask for what only developers need.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "core/game.h"
#include "engine/json.h"
#include "server/accounts.h"
#include "server/content_server.h"
#include "server/faults.h"
#include "server/guild/chat_server.h"
#include "server/held_port.h"

namespace httplib
{
class Server;
struct Request;
struct Response;
} // namespace httplib

namespace quillhaven
{

class LocalServer
{
public:
    // Any free port for 0, else the chat has the next one; without a folder, accounts last as long as the server.
    explicit LocalServer(const std::string& contentFolder, int port = 0,
                         const std::filesystem::path& accountsFolder = {});
    ~LocalServer();

    int port() const { return port_; } // 0 when it could not start, which is reported
    std::string address() const { return "http://127.0.0.1:" + std::to_string(port_) + "/"; } // of the game server
    std::string contentAddress() const { return address() + "QH_CDN/Live/"; }
    std::string chatAddress() const { return "ws://127.0.0.1:" + std::to_string(chat_.port()) + "/"; }

    // For the process's end. While the lock is held nobody is answered, and all accounts are in their file.
    [[nodiscard]] std::unique_lock<std::mutex> close();

    // For tests
    Faults faults;
    ChatServer& chat() { return chat_; }
    void goAway(); // nobody listens any more; ends the faults, too
    void comeBack();
    void teachNewPlayers(bool);                                        // or they know the game already
    void dressNewPlayers(bool);                                        // or they choose who they are
    void prepareNewPlayer(std::function<void(Account&)>);              // the next one, before they first play
    void welcomeDevelopers(bool);                                      // or only players
    void change(int64_t player, const std::function<void(Account&)>&); // while nothing is asked

    struct Received
    {
        std::string address; // "/user.php", "/QH_CDN/Live/AOS/gameinfo/gameinfo_1.json?p=..."
        std::string json;    // of a request, as it was before it was sealed
        int64_t retcd = 0;   // what it was told
    };
    std::vector<Received> takeReceived(); // since the last call, the latest thousand

private:
    void listen(int port);
    void remember(const httplib::Request&, std::string json = {}, int64_t retcd = 0);
    void answerRequest(const httplib::Request&, const std::string& form, httplib::Response&);
    Json answerOnce(const std::string& request);
    void answerDownload(const httplib::Request&, httplib::Response&);

    const std::string passphrase_;
    std::mutex turn_; // one request at a time, so that modes can share what they know
    Accounts accounts_;
    ContentServer content_;
    const Folder tables_;
    std::vector<Received> received_;
    std::deque<std::pair<std::string, Json>> answered_; // the latest requests of sessions, and what they were told

    ChatServer chat_;
    const std::unique_ptr<httplib::Server> http_;
    int port_ = 0;
    std::optional<HeldPort> held_; // while it is away
    std::jthread listener_;
};

} // namespace quillhaven
