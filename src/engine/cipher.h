// Hashes and ciphers. Bytes travel in strings.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine
{

std::array<uint8_t, 32> sha256(std::string_view bytes);

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);

struct CipherKey
{
    std::array<uint8_t, 32> key;
    std::array<uint8_t, 16> iv{};
};

// AES-256-CBC with PKCS7 padding. A wrong key or damaged bytes mostly give none.
std::string encipher(std::string_view plain, const CipherKey&);
std::optional<std::string> decipher(std::string_view bytes, const CipherKey&);

// The key and IV that Microsoft's PasswordDeriveBytes gives (SHA-1, 100 rounds), read as 32 and then 16 bytes.
CipherKey deriveKey(std::string_view password, std::string_view salt);

} // namespace engine
