// A web socket that never keeps a frame waiting. Whoever has one polls it once a frame, and is told then what has come:
//
//     socket.onText = [this](const std::string& text) { Read(text); };
//     socket.open("ws://127.0.0.1:27501/news");
#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine
{

class WebSocket
{
public:
    std::function<void()> onOpen;
    std::function<void()> onClose; // also when it could not be opened; not after close()
    std::function<void(const std::string&)> onText;

    WebSocket();
    WebSocket(const WebSocket&) = delete;
    ~WebSocket();

    void open(const std::string& address); // in place of the one before
    void send(std::string text);           // lost unless it is open
    void close();                          // what was sent still leaves
    void poll();                           // once a frame

private:
    struct Link;
    struct Network;

    const std::unique_ptr<Network> network_;
    std::shared_ptr<Link> link_;
};

} // namespace engine
