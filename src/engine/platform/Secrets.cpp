/*
 * Keeps the secrets as one map in memory, filled at the first question and stored whole after each
 * change. `Begin` tries the encrypted file first and turns to the keyring only when that yields
 * nothing. The keyring answers later, through Qt's events; until then the state is `Reading` and
 * `Set` changes nothing. A preference remembers that the keyring has taken the secrets, so that a
 * silent one counts as locked and not as empty. If the keyring refuses a write, the file takes
 * over.
 */
#include "engine/platform/Secrets.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/files/Cipher.h"
#include "engine/files/Twice.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/SystemEvents.h"

#include <QCryptographicHash>
#include <QFileInfo>
#include <QRandomGenerator>
#include <QSysInfo>
#include <qt6keychain/keychain.h>
#include <sys/stat.h>

namespace engine {
namespace {

// The salt stands unencrypted at the front of the file, two digits for each of its 16 bytes.
// Another length would make existing files unreadable.
constexpr std::size_t SaltDigits = 32;
/// Tells a keyring that is away today from a desktop that has none.
const std::string KeyringInUse = "secrets_in_keyring";

std::string PathOfSecrets() { return Single<UserFolder>().Path + "/secrets"; }

// The key is derived anew from the machine's id and the salt, and is not stored in the file.
// Reading must therefore use the salt that the writing drew.
Cipher CipherOf(const std::string& salt) { return {Sha256(QSysInfo::machineUniqueId().toStdString() + salt), salt}; }

std::optional<std::map<std::string, std::string>> Parsed(const std::string& text) {
    try {
        return json::Read<std::map<std::string, std::string>>(text);
    } catch (const json::Error&) { // which would quote them
        LogWarning("the secrets are damaged, or from another machine");
        return std::nullopt;
    }
}

/// While it lives, new files are for this user alone.
struct OwnersOnly {
    // Masks out all rights of group and others: a file asked for with 0666 becomes 0600, a folder
    // with 0777 becomes 0700. The mask holds for the whole process, hence the short scopes.
    const mode_t Before = ::umask(0077);
    ~OwnersOnly() { ::umask(Before); }
};

/// Asking without one would start a bus of its own, and wait for it.
bool HasSessionBus() {
    return qEnvironmentVariableIsSet("DBUS_SESSION_BUS_ADDRESS") ||
           QFileInfo::exists(qEnvironmentVariable("XDG_RUNTIME_DIR") + "/bus");
}

} // namespace

struct Secrets::Keyring {
    // Keeps the frames handling Qt's events, without which no job would finish where no window
    // runs.
    SystemEvents Events;
    // The context of the connections below. It goes with the `Keyring`, and a late answer then no
    // longer calls into a `Secrets` that is gone.
    QObject Listener;

    /// Jobs delete themselves, and run in the order of their start.
    template<class Job> void Run(std::function<void(Job&)> prepare, std::function<void(Job&)> finished) {
        auto* job = new Job("One Life");
        // The folder's path is the name of the entry, which gives each user folder its own set.
        job->setKey(QString::fromStdString(Single<UserFolder>().Path));
        // Makes a job fail rather than keep the text unencrypted where there is no keyring.
        job->setInsecureFallback(false);
        if (prepare) prepare(*job);
        QObject::connect(job, &QKeychain::Job::finished, &Listener,
                         [job, finished] { Guard("answer of the keyring", [&] { finished(*job); }); });
        job->start();
    }

    /// A keyring that stays locked says that it has nothing. So where something is expected, that is believed only
    /// after it has shown, by taking an entry, that it is open.
    void Read(bool expected, std::function<void(QKeychain::Error, const std::string&)> told) {
        using namespace QKeychain;
        Run<ReadPasswordJob>({}, [=, this](ReadPasswordJob& read) {
            if (!expected || read.error() != EntryNotFound) return told(read.error(), read.textData().toStdString());
            const QString knock = read.key() + " (knock)";
            auto write = [knock](WritePasswordJob& job) {
                job.setKey(knock);
                job.setTextData("knock");
            };
            Run<WritePasswordJob>(write, [=, this](WritePasswordJob& written) {
                // `Begin` turns this into `Locked`, as something was expected.
                if (written.error() != NoError) return told(AccessDenied, {});
                // The second reading expects nothing, so its "not found" is final and the knocking
                // cannot repeat itself.
                Run<DeletePasswordJob>([knock](DeletePasswordJob& job) { job.setKey(knock); },
                                       [=, this](DeletePasswordJob&) { Read(false, told); });
            });
        });
    }
};

Secrets::Secrets(bool askKeyring) : _askKeyring(askKeyring) {}
Secrets::~Secrets() = default;

Secrets::State Secrets::Status() {
    if (!_state) Begin();
    return *_state;
}

void Secrets::Retry() {
    if (_state == State::Locked) Begin();
}

void Secrets::Begin() {
    // The early returns below leave this standing; the other outcomes set their own state.
    _state = State::Ready;
    try {
        auto takes = [this](const std::string& file) {
            const std::string salt = file.substr(0, SaltDigits);
            const bool salted = salt.size() == SaltDigits && salt.find_first_not_of("0123456789abcdef") == salt.npos;
            auto text = salted ? CipherOf(salt).Decrypt(file.substr(SaltDigits)) : std::nullopt;
            auto values = Parsed(text.value_or(""));
            // A copy that cannot be used leaves the values as they were, and the result tells the
            // reader that it was refused.
            _values = values.value_or(_values);
            return values.has_value();
        };
        const OwnersOnly mended;
        if (Runtime::Current().Has<Disk>() && Twice::Read(Single<Disk>(), PathOfSecrets(), takes)) return;
    } catch (const DiskError& failure) {
        LogWarning("the secrets cannot be read: " + std::string(failure.what()));
        // Locked and not empty: `Set` then does nothing, so the file that could not be read is not
        // written over.
        _state = State::Locked;
        return;
    }
    if (!_askKeyring) return;
    const bool inUse = Single<Preferences>().Has(KeyringInUse);
    if (!HasSessionBus()) {
        if (inUse) _state = State::Locked;
        return;
    }
    _state = State::Reading;
    if (!_keyring) _keyring = std::make_unique<Keyring>();
    _keyring->Read(inUse, [this, inUse](QKeychain::Error error, const std::string& text) {
        const bool answered = error == QKeychain::NoError || error == QKeychain::EntryNotFound;
        // "Not found" is an answer too and means an empty set. Other errors lock when the keyring
        // was in use before, or when the user said no. What remains, such as a desktop without a
        // keyring, is ready, and the file is used from then on.
        _state = !answered && (inUse || error == QKeychain::AccessDeniedByUser) ? State::Locked : State::Ready;
        if (error == QKeychain::NoError) TakeOver(text);
        if (!answered && _state == State::Ready) _askKeyring = false;
    });
}

void Secrets::TakeOver(const std::string& text) {
    _values = Parsed(text).value_or(std::map<std::string, std::string>());
}

std::optional<std::string> Secrets::Get(const std::string& key) {
    // Begins the reading if nobody has asked yet. A file is read within this call, a keyring is
    // not.
    Status();
    auto found = _values.find(key);
    return found == _values.end() ? std::nullopt : std::optional(found->second);
}

void Secrets::Set(const std::string& key, const std::string& value) {
    // A missing key counts as an empty value, so removing what is not there writes nothing.
    if (Status() != State::Ready || Get(key).value_or("") == value) return;
    if (value.empty())
        _values.erase(key);
    else
        _values[key] = value;
    // There is no `Keyring` when the first reading ended at the file, so those secrets stay in the
    // file.
    if (!_keyring || !_askKeyring) return WriteFile();
    // The map is turned to text before `Run` returns. As jobs run in the order of their start, the
    // last `Set` is the last one stored.
    _keyring->Run<QKeychain::WritePasswordJob>(
        [this](QKeychain::WritePasswordJob& job) { job.setTextData(QString::fromStdString(json::Write(_values))); },
        [this](QKeychain::WritePasswordJob& job) {
            // Noted only after a write has succeeded; noted earlier, a keyring that never worked
            // would count as locked at the next start.
            if (job.error() == QKeychain::NoError) return Single<Preferences>().Set(KeyringInUse, 1);
            _askKeyring = false;
            WriteFile();
        });
}

void Secrets::WriteFile() const {
    if (!Runtime::Current().Has<Disk>()) return;
    // A fresh salt, and with it a fresh key, for each writing.
    const std::string salt = SecureRandomHex(SaltDigits / 2);
    const std::string bytes = salt + CipherOf(salt).Encrypt(json::Write(_values));
    const OwnersOnly written;
    try {
        Single<Disk>().MakeFolder(Single<UserFolder>().Path);
        Twice::Write(Single<Disk>(), PathOfSecrets(), bytes);
    } catch (const DiskError& failure) {
        LogWarning("the secrets could not be written: " + std::string(failure.what()));
    }
}

std::string SecureRandomHex(std::size_t bytes) {
    QByteArray drawn(static_cast<qsizetype>(bytes), '\0');
    // The bound is exclusive, so this draws 0 to 255; each byte becomes two digits.
    for (char& byte : drawn) byte = static_cast<char>(QRandomGenerator::system()->bounded(256));
    return drawn.toHex().toStdString();
}

std::string Sha256(const std::string& text) {
    return QCryptographicHash::hash(QByteArray::fromStdString(text), QCryptographicHash::Sha256).toHex().toStdString();
}

} // namespace engine
