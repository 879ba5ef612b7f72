#include "engine/mail.h"

#include <thread>

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{

using namespace engine;

// Knows no TLS. It ends when the other side has gone.
struct OpenMailServer
{
    OpenMailServer()
    {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        const auto any = reinterpret_cast<sockaddr*>(&address);
        EXPECT_EQ(bind(listening, any, size), 0);
        listen(listening, 1);
        getsockname(listening, any, &size);
        port = ntohs(address.sin_port);
    }
    ~OpenMailServer() { close(listening); }

    void serve()
    {
        const int caller = accept(listening, nullptr, nullptr);
        const auto say = [caller](std::string_view line) { return write(caller, line.data(), line.size()) > 0; };
        char line[1000];
        say("220 here\r\n");
        for (ssize_t size; (size = read(caller, line, sizeof line)) > 0 && say("250 yes\r\n");)
            heard.append(line, size_t(size));
        close(caller);
    }

    const int listening = socket(AF_INET, SOCK_STREAM, 0);
    int port = 0;
    std::string heard;
};

TEST(SentMail, NeverGoesOutInTheClear)
{
    OpenMailServer server;
    std::thread serving([&] { server.serve(); });
    const std::string failure =
        sendMail({.address = "log@quillhaven.test", .server = "127.0.0.1", .password = "a secret", .port = server.port},
                 {.to = "log@quillhaven.test", .subject = "Log", .text = "What happened"});
    serving.join();
    EXPECT_FALSE(failure.empty());
    EXPECT_NE(server.heard.find("EHLO"), std::string::npos);
    EXPECT_EQ(server.heard.find("AUTH"), std::string::npos) << "the password was sent";
    EXPECT_EQ(server.heard.find("DATA"), std::string::npos) << "the letter was sent";
}

} // namespace
