#pragma once

#include "game/core/EventSystem.h"
#include "game/save/StateHolder.h"

#include <map>
#include <typeindex>

namespace Components {

/// Asks for a save in the next run: at once, or with the writing in the background.
struct SaveDataRequest {
    bool Async = false;
};
/// The present world takes the place of the stored life and of all its years.
struct OverrideSaveDataRequest {};

/// A life was loaded. Every system sees it in the first run and takes back what is its own:
///
///     for (ecs::Entity entity : _loaded)
///         if (auto* saved = entity.At<SaveDataLoaded>().Get<Save::CrimeSaveData>()) ...
struct SaveDataLoaded {
    std::map<std::type_index, std::shared_ptr<SaveDataContainer>> SaveData;

    /// None, with a warning, when nobody knows such a record.
    template<class T> T* Get() const { return static_cast<T*>(Find(typeid(T))); }

private:
    SaveDataContainer* Find(const std::type_info& type) const;
};

// What the system tells the program. The driver posts them and runs the save systems at once.
struct Focus {
    bool HasFocus = false;
};
struct Pause {
    bool IsPaused = false;
};
struct Quit {};

} // namespace Components

namespace Messages {

/// A save could not be written; what was stored before is still there.
struct OutOfDiskSpaceErrorOccured : ClassMessage {
    OutOfDiskSpaceErrorOccured(std::string message, std::string stackTrace)
        : Message(std::move(message)), StackTrace(std::move(stackTrace)) {}
    std::string Message, StackTrace;
};
/// No year of a stored life can be read.
struct SaveDataCorruptionOccured : ClassMessage {
    SaveDataCorruptionOccured(std::string message, bool showPopup)
        : Message(std::move(message)), ShowPopup(showPopup) {}
    std::string Message;
    bool ShowPopup;
};

} // namespace Messages
