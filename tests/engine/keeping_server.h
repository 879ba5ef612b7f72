// A server that keeps its connections open, as those on real networks do. It may hang up after it has done what it was
// asked, before a byte of the answer. Whoever asks it has to go first.
#pragma once

#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <optional>

#include "tests/engine/test_server.h"

class KeepingServer : public TestServer<>
{
public:
    using Answer = std::function<std::optional<std::string>(const std::string& form)>; // none: it hangs up

    explicit KeepingServer(Answer answer) : answer_(std::move(answer)) {}
    ~KeepingServer() { end(); }

private:
    bool process_and_close_socket(socket_t connection) override
    {
        while (const auto form = receive(connection))
        {
            const auto answer = answer_(*form);
            if (!answer)
                break;
            const std::string text =
                "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(answer->size()) + "\r\n\r\n" + *answer;
            for (size_t sent = 0; sent < text.size();)
                if (const ssize_t count = send(connection, &text[sent], text.size() - sent, MSG_NOSIGNAL); count > 0)
                    sent += size_t(count);
                else
                    break;
        }
        return close(connection) == 0;
    }

    static std::optional<std::string> receive(socket_t connection)
    {
        static constexpr std::string_view length = "Content-Length: ", emptyLine = "\r\n\r\n";
        std::string text;
        for (char bytes[4096];;)
        {
            const ssize_t count = recv(connection, bytes, sizeof bytes, 0);
            if (count <= 0)
                return {};
            text.append(bytes, size_t(count));
            const size_t head = text.find(emptyLine), told = text.find(length);
            if (head == text.npos || told > head)
                continue;
            const size_t body = head + emptyLine.size();
            if (text.size() - body == std::stoul(text.substr(told + length.size())))
                return text.substr(body);
        }
    }

    const Answer answer_;
};
