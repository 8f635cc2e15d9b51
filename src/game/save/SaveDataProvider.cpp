/*
 * Reads one saved file and decrypts it, telling an absent file apart from one whose bytes the
 * cipher rejects.
 */
#include "game/save/SaveDataProvider.h"

#include "game/core/CommonUtils.h"

REGISTER_SETTINGS(SaveSettings);

LoadingFailReason SaveDataProvider::TryLoadFile(const std::string& path, std::string& result) const {
    // Emptied first, so after a failure the caller holds no text of an earlier file.
    result.clear();
    std::optional<std::string> bytes = engine::Single<engine::Disk>().Read(path);
    if (!bytes) return LoadingFailReason::NotFound;
    if (std::optional<std::string> text = _cipher.Decrypt(*bytes)) {
        result = std::move(*text);
        return LoadingFailReason::None;
    }
    CommonUtils::SendHandledError("File loading failed \"" + path + "\". It is damaged, or of another game.");
    return LoadingFailReason::Exception;
}
