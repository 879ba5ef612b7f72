// An HTTP server on this machine for the time of a test.
#pragma once

#include <atomic>
#include <httplib.h>
#include <thread>

template <class Server = httplib::Server>
class TestServer : public Server
{
public:
    using Server::Server;
    ~TestServer() { end(); }

    // Set up the handlers first. Gives the address without a path.
    std::string start()
    {
        this->set_keep_alive_max_count(1); // a connection kept open would hold up the end
        const int port = this->bind_to_any_port("127.0.0.1");
        thread_ = std::jthread([this] { this->listen_after_bind(); });
        while (!this->is_running())
            std::this_thread::yield();
        return "127.0.0.1:" + std::to_string(port);
    }

    void end() // nobody is being answered any more
    {
        closing = true;
        this->stop();
        if (thread_.joinable())
            thread_.join();
    }

    // Promises the whole text, sends half of it and hangs up.
    static void sendHalf(httplib::Response& response, const std::string& text)
    {
        const auto send = [text](size_t, size_t, httplib::DataSink& sink) {
            sink.write(text.data(), text.size() / 2);
            return false;
        };
        response.set_content_provider(text.size(), "application/octet-stream", send);
    }

    void waitForEnd() const
    {
        while (!closing)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }

private:
    std::atomic<bool> closing = false;
    std::jthread thread_;
};
