#include "server/held_port.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace quillhaven
{

// The server can take it back while it is held, as its own socket may share an address, too.
HeldPort::HeldPort(int port) : socket_(socket(AF_INET, SOCK_STREAM, 0))
{
    const int on = 1;
    const sockaddr_in place{
        .sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    (void)bind(socket_, reinterpret_cast<const sockaddr*>(&place), sizeof place); // somebody may have been quicker
}

HeldPort::~HeldPort()
{
    close(socket_);
}

} // namespace quillhaven
