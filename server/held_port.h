// Keeps the port of a server that is away: whoever knocks is refused, and nobody else gets it meanwhile.
#pragma once

namespace quillhaven
{

class HeldPort
{
public:
    explicit HeldPort(int port);
    ~HeldPort();
    HeldPort(const HeldPort&) = delete;

private:
    const int socket_;
};

} // namespace quillhaven
