// Talks socket.io 4 over a web socket: both sides send events, each with a name and a value.
//
//     chat.connect("ws://127.0.0.1:27501/", {{"name", "Ada"}});
//     chat.on("updatechat", [this](const Answer& line) { Show(line["data"].AsText()); });
//     chat.emit("sendchat", {{"data", "Hello!"}});
//
// "connect" and "disconnect" are events, too. It doesn't connect again by itself once it was connected.
#pragma once

#include <chrono>
#include <map>

#include "engine/answer.h"
#include "engine/classes.h"
#include "engine/web_socket.h"

namespace engine
{

std::string eventPacket(const OrderedJson& nameAndValue); // an event as it travels

class SocketIo : public Component
{
public:
    using Handler = std::function<void(const Answer&)>;

    SocketIo();

    void connect(const std::string& address, const OrderedJson& whoAsks); // forgets all handlers
    void on(const std::string& event, Handler handler) { handlers_[event] = std::move(handler); }
    void emit(std::string_view event); // lost unless it is open
    void emit(std::string_view event, const OrderedJson& value);
    void close();

    bool active() const { return active_; } // it is connected, or tries to be
    bool open() const { return open_; }     // events get through

    void on_update() override;

private:
    Sequence Connect();
    void read(const std::string& packet);
    void tell(const std::string& event, const Answer& value = {});
    void end();

    WebSocket socket_;
    std::string address_, greeting_;
    std::map<std::string, Handler> handlers_;
    bool active_ = false, open_ = false, trying_ = false;
    int attempts_ = 0;
    Running connecting_;
    std::chrono::steady_clock::time_point heard_; // the server's last word
    std::chrono::milliseconds patience_{0};       // for the next one
};

} // namespace engine
