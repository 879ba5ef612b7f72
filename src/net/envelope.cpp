#include "net/envelope.h"

#include "engine/cipher.h"

namespace quillhaven
{

std::string sealRequest(std::string_view json, std::string_view passphrase)
{
    return toBase64(encipher(json, {sha256(passphrase)}));
}

std::optional<std::string> openRequest(std::string_view sealed, std::string_view passphrase)
{
    const auto bytes = fromBase64(sealed);
    return bytes ? decipher(*bytes, {sha256(passphrase)}) : std::nullopt;
}

} // namespace quillhaven
