#include "game/save/SaveNow.h"

#include "engine/Runtime.h"
#include "engine/ui/Stage.h"
#include "game/save/FileSaver.h"

bool SaveNow() {
    auto& saver = engine::Single<FileSaver>();
    saver.Flush();
    const int failures = saver.Failures();
    auto& stage = engine::Single<ui::Stage>();
    stage.Focus(false); // every scene saves when it loses the player's attention
    stage.Focus(true);
    return saver.Failures() == failures;
}
