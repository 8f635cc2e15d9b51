/*
 * Resets the record to its defaults, except for the theme and the four play times, which are
 * carried over.
 */
#include "game/save/GlobalSaveData.h"

void Save::GlobalSaveData::ResetSaveData() {
    GlobalSaveData fresh;
    fresh.SavedTheme = SavedTheme;
    fresh.TotalPlaytimeInSeconds = TotalPlaytimeInSeconds;
    fresh.VitoraPlaytimeInSeconds = VitoraPlaytimeInSeconds;
    fresh.AdventurePlaytimeInSeconds = AdventurePlaytimeInSeconds;
    fresh.DatingSimPlaytimeInSeconds = DatingSimPlaytimeInSeconds;
    *this = fresh;
}
