#pragma once

#include "engine/files/Cipher.h"
#include "engine/files/Disk.h"
#include "game/core/SettingsProvider.h"

/// Where saves lie and how they are locked. Whoever changes these no longer finds the lives of before.
struct SaveSettings : Settings::Base {
    FIELDS(SaveSettings, _filePrefix, _fileExtention, _commonSubDirectory, _lifesSubDirectory, _configSubDirectory,
           _adventureSubDirectory, _key, _iv)
    std::string _filePrefix;
    std::string _fileExtention = "dat";
    std::string _commonSubDirectory = "common";
    std::string _lifesSubDirectory = "lives";
    std::string _configSubDirectory = "config";
    std::string _adventureSubDirectory = "island";
    std::string _key; ///< 64 hexadecimal digits
    std::string _iv;  ///< 32 hexadecimal digits
};

ENUM(LoadingFailReason,
     None,      // loaded, or there is no life
     NotFound,  // there is no such file, date or life
     Exception) // something is there but makes no sense

/// The only one who knows what the bytes of a saved file mean. A missing or wrong key throws at once.
class SaveDataProvider {
public:
    SaveDataProvider()
        : _cipher(SettingsProvider::Get<SaveSettings>()._key, SettingsProvider::Get<SaveSettings>()._iv) {}

    std::string Encrypt(const std::string& content) const { return _cipher.Encrypt(content); }
    /// A damaged or foreign file is reported. Throws a DiskError when the disk does not answer, since that says nothing
    /// about the file.
    LoadingFailReason TryLoadFile(const std::string& path, std::string& result) const;

private:
    engine::Cipher _cipher;
};
