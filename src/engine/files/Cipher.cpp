/*
 * Turns text into AES-256-CBC bytes and back through OpenSSL, and makes MD5 names through Qt. The
 * constructor decodes key and vector once, and both directions then share one routine that differs
 * by a flag. A refusal by OpenSSL leaves encryption as an exception but decryption as an empty
 * optional.
 */
#include "engine/files/Cipher.h"

#include <QCryptographicHash>
#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace engine {

namespace {

std::string FromHex(std::string_view digits, std::size_t bytes, const char* what) {
    std::string result =
        QByteArray::fromHex(QByteArray(digits.data(), static_cast<qsizetype>(digits.size()))).toStdString();
    if (digits.size() != 2 * bytes || result.size() != bytes)
        throw std::logic_error(std::string(what) + " must be " + std::to_string(2 * bytes) + " hexadecimal digits");
    return result;
}

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

} // namespace

Cipher::Cipher(std::string_view key, std::string_view vector)
    : _key(FromHex(key, 32, "the key of the cipher")), _vector(FromHex(vector, 16, "the vector of the cipher")) {}

std::string Cipher::Run(std::string_view input, bool encrypt) const {
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so one spare block is enough: 20 bytes become 32, and 16 become
    // 32 too.
    std::string output(input.size() + 16, '\0');
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int first = 0, last = 0;
    // The order matters: each step needs the one before, and the final one writes behind the
    // `first` bytes already there. When decrypting, it also fails on wrong padding.
    if (!context ||
        EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(_key), Bytes(_vector), encrypt) != 1 ||
        EVP_CipherUpdate(context.get(), out, &first, Bytes(input), static_cast<int>(input.size())) != 1 ||
        EVP_CipherFinal_ex(context.get(), out + first, &last) != 1)
        throw std::runtime_error("the cipher refused");
    // Cuts the spare room off: decrypting 32 bytes may give 16 and then 4, so 20 stay.
    output.resize(static_cast<std::size_t>(first + last));
    return output;
}

std::string Cipher::Encrypt(std::string_view plain) const { return Run(plain, true); }

std::optional<std::string> Cipher::Decrypt(std::string_view bytes) const {
    try {
        return Run(bytes, false);
    } catch (const std::runtime_error&) {
        return std::nullopt;
    }
}

std::string Md5(std::string_view text) {
    // Borrows the characters without a copy, which holds because `text` outlives the hashing.
    const QByteArray bytes = QByteArray::fromRawData(text.data(), static_cast<qsizetype>(text.size()));
    return QCryptographicHash::hash(bytes, QCryptographicHash::Md5).toHex().toStdString();
}

} // namespace engine
