// The guild's chat on a port of its own, for this machine only: the game speaks socket.io 4 with it. What is said lies
// in the player's account, see hall.h, and everybody who is there hears what is new. Players show that they have
// the key of their session, but never send it: whoever took this port before the server could play with it.
#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "server/accounts.h"
#include "server/held_port.h"

namespace quillhaven
{

class ChatServer
{
public:
    struct House
    {
        Accounts& accounts;
        const Folder& tables;
        std::mutex& turn; // whoever holds it may touch the accounts
    };

    explicit ChatServer(const House&);
    ~ChatServer();

    void listen(int port); // any free one for 0; a taken one is reported
    void goAway();
    void comeBack();
    int port() const { return port_; } // 0 before it has listened

    void tellNews(); // soon; call it in the house's turn

private:
    struct Network;
    struct Visitor;

    const House house_;
    int port_ = 0;
    std::optional<HeldPort> held_;     // while it is away
    std::unique_ptr<Network> network_; // while it listens
};

} // namespace quillhaven
