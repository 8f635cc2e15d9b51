#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// AES-256 in cipher-block chaining mode with PKCS7 padding; one key and one vector for everything.
class Cipher {
public:
    /// Hexadecimal digits: 64 of the key, 32 of the vector. Anything else is an error of the program's settings.
    Cipher(std::string_view key, std::string_view vector);

    std::string Encrypt(std::string_view plain) const;
    /// None when the bytes were not made with this key and vector, or are damaged.
    std::optional<std::string> Decrypt(std::string_view bytes) const;

private:
    std::string Run(std::string_view input, bool encrypt) const;
    std::string _key, _vector;
};

/// As 32 small hexadecimal digits. For names, not for secrets.
std::string Md5(std::string_view text);

} // namespace engine
