// Letters by SMTP, with TLS or not at all.
#pragma once

#include <string>

namespace engine
{

struct MailAccount
{
    std::string address, server, password;
    int port = 587;
};

struct Mail
{
    std::string to, subject, text;
};

// Comes back once the server has it. What went wrong; empty when nothing did.
std::string sendMail(const MailAccount& from, const Mail&);

} // namespace engine
