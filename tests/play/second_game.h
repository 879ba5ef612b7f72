// A second player with a game of their own, at the first one's server. Its part is a disabled test, which the other one
// starts:
//
//     class Guest : private AtTheHostsServer, public InTown {};
//     TEST_F(Guest, DISABLED_Greets) { … }
//
//     playBeside(server, "Guest.*", [&] { openMarket(); closeAll(); }); // again and again, until the guest has gone
#pragma once

#include <cstdlib>
#include <future>

#include "net/app_client_manager.h"
#include "tests/play/road.h"

struct OneEvening // for both of them
{
    static quillhaven::Instant now() { return *quillhaven::toInstant({2026, 12, 24, 18, 0, 0}); }

    OneEvening() { quillhaven::setUtcNow(now()); }
};

struct AtTheHostsServer : OneEvening
{
    static constexpr auto server = "HOSTS_SERVER", content = "HOSTS_CONTENT";

    AtTheHostsServer() { otherServer = {std::getenv(server), std::getenv(content)}; }
    ~AtTheHostsServer() { otherServer.reset(); }
};

inline void playBeside(const quillhaven::LocalServer& server, const std::string& guest,
                       const std::function<void()>& meanwhile)
{
    setenv(AtTheHostsServer::server, server.address().c_str(), 1);
    setenv(AtTheHostsServer::content, server.contentAddress().c_str(), 1);
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");
    auto game = std::async(std::launch::async, [=] {
        return std::system((self + " --gtest_also_run_disabled_tests --gtest_filter=" + guest + " >&2").c_str());
    });
    while (game.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        meanwhile();
    EXPECT_EQ(game.get(), 0);
}
