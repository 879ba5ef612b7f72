// How a request travels: JSON text, enciphered with a passphrase that game and server share, in Base64. Answers travel
// in plain MessagePack.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/game.h"

namespace quillhaven
{

std::string sealRequest(std::string_view json, std::string_view passphrase);

// None when it was sealed with another passphrase, or damaged on its way.
std::optional<std::string> openRequest(std::string_view sealed, std::string_view passphrase);

} // namespace quillhaven
