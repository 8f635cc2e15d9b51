/*
 * Compares the saver's failure count from before and after the message; an unchanged count means
 * success.
 */
#include "game/save/SaveNow.h"

#include "engine/Runtime.h"
#include "game/core/EventSystem.h"
#include "game/save/FileSaver.h"

bool SaveNow() {
    auto& saver = engine::Single<FileSaver>();
    saver.Flush();
    const int failures = saver.Failures();
    EventSystem::Send<Messages::SaveNow>();
    return saver.Failures() == failures;
}
