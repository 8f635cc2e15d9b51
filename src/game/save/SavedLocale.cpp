/*
 * Carries the chosen language between the global record and the localization provider: out of the
 * record at startup, into it when the player picks another.
 */
#include "game/save/SavedLocale.h"

#include "engine/files/Disk.h"
#include "engine/ui/Stage.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveNow.h"

void SelectStartupLocale() {
    auto& language = LocalizationProvider::ChosenLanguage();
    if (language || !engine::Runtime::Current().Has<engine::Disk>()) return;
    // Nothing else of the saves is loaded yet, and all of it will be later.
    auto& manager = engine::Single<SaveDataManager>();
    StateHoldersGroup group("Global", SaveDataType::Common);
    group.Add(manager.Wrap<Save::GlobalSaveData>());
    manager.RegisterStateHoldersGroup(std::move(group));
    // The reset comes before the load, because reading a record keeps the old value of a field
    // that the text lacks.
    manager.ResetGameStateData();
    manager.LoadCommonData();
    language = manager.GetSaveData<Save::GlobalSaveData>().SavedLanguage;
}

void SelectLocale(const Locale& locale) {
    // After a failed save neither the language nor the record has changed yet.
    if (!SaveNow()) return;
    LocalizationProvider::ChosenLanguage() = locale.Language;
    auto& manager = engine::Single<SaveDataManager>();
    manager.GetSaveData<Save::GlobalSaveData>().SavedLanguage = locale.Language;
    manager.SaveCommonData();
    engine::Single<ui::Stage>().Load("SplashScreen");
}
