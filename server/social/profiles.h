// What players tell of themselves on their cards, and the photos that they show there.
#pragma once

#include <optional>

#include "server/accounts.h"

namespace quillhaven
{

struct Profile
{
    static constexpr auto part = "profile";
    std::string intro;
    std::string photo; // JPEG, in Base64
    int photos = 0;    // how many there have been: each has a name of its own, so that nobody shows an old one
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Profile, intro, photo, photos)
};

std::string photoNameOf(Account&); // "0": none
std::optional<std::string> photoFile(Accounts&, std::string_view name);

} // namespace quillhaven
