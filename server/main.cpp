#include "server/local_server.h"

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include <poll.h>
#include <unistd.h>

#include "engine/log.h"
#include "engine/report.h"
#include "server/timekeeper.h"

namespace
{

// ./play and its game read what it prints. Where both were killed, nobody would end it, and no other could start.
bool isLeftAlone()
{
    pollfd readers{.fd = STDOUT_FILENO};
    return poll(&readers, 1, 0) > 0 && readers.revents == POLLERR; // a closed terminal hangs up, too
}

} // namespace

int main(int count, char** words)
{
    if (count != 3)
    {
        std::fprintf(stderr, "Use: %s PORT CONTENT_FOLDER\n", words[0]);
        return 2;
    }

    // Held back before any thread starts, so that they wait for the line below.
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGTERM);
    sigaddset(&endings, SIGINT);
    // It comes when the terminal's window is closed; with nohup, the server stays.
    struct sigaction hangUp;
    if (sigaction(SIGHUP, nullptr, &hangUp) == 0 && hangUp.sa_handler != SIG_IGN)
        sigaddset(&endings, SIGHUP);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    const auto folder = engine::userDataFolder("quillhaven-server");
    engine::openLog(engine::Folder(folder), "server.log");
    if (!engine::Folder(words[2]).exists("settings.json"))
    {
        engine::report("Quillhaven's server can't find its content in ", std::filesystem::absolute(words[2]).native());
        return 1;
    }
    quillhaven::Timekeeper time(folder);
    quillhaven::LocalServer server(words[2], std::atoi(words[1]), folder);
    if (!server.port())
        return 1;
    std::printf("Quillhaven's server listens at %s\n", server.address().c_str());
    std::fflush(stdout);
    constexpr timespec second{.tv_sec = 1, .tv_nsec = 0};
    while (sigtimedwait(&endings, nullptr, &second) < 0 && !isLeftAlone())
        time.look();
    const auto closed = server.close();
    std::quick_exit(0); // an orderly end would wait for connections that are silent
}
