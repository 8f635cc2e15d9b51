#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace engine {

/// What must never lie about in the clear: accounts and tokens, one set for each user folder. They are kept in the
/// desktop's keyring; without one, in a file that only this user on this machine can read.
class Secrets {
public:
    enum class State {
        Reading, ///< the keyring has not answered yet
        Ready,
        Locked, ///< there may be secrets, but they cannot be had now
    };

    /// Tests and tools leave the keyring alone.
    explicit Secrets(bool askKeyring = false);
    ~Secrets();

    /// The first question begins the reading.
    State Status();
    /// Asks a locked keyring once more.
    void Retry();

    /// None also while they are not ready.
    std::optional<std::string> Get(const std::string& key);
    /// Only when they are ready. An empty value removes the key.
    void Set(const std::string& key, const std::string& value);

private:
    struct Keyring;
    void Begin();
    void TakeOver(const std::string& text);
    void WriteFile() const;

    std::map<std::string, std::string> _values;
    std::optional<State> _state;
    bool _askKeyring;
    std::unique_ptr<Keyring> _keyring;
};

/// So many bytes from the system's secure source, as hexadecimal digits.
std::string SecureRandomHex(std::size_t bytes);
/// As 64 hexadecimal digits.
std::string Sha256(const std::string& text);

} // namespace engine
