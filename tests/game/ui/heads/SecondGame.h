/*
 * Starts a sample life in the second game for each test and gives short ways to generate, read and
 * change its looks. A look is a shared pointer to the state itself, so Wear changes the object the
 * caller holds.
 */
#pragma once

#include "game/ui/appearance3d/Appearance3DGenerator.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/QuietTown.h"
#include "support/samples/SampleLife.h"

#include <gtest/gtest.h>

/// The second game at its start screen.
struct SecondGame : testing::Test {
    using Slot = AppearanceSlot;
    using Look = std::shared_ptr<Appearance3DState>;

    // Static, because it is handed to Life as a plain function and other fixtures can call it too.
    static void Choose() { engine::Single<LaunchSettings>().ChooseSecondGame(); }
    SampleLife Life{3, {}, Choose};

    static const heads::AppearanceSettingsPack& Packs() { return heads::AppearanceSettingsPack::Current(); }
    // Gives null for a state of another kind; the helpers below do not check for that.
    static Look AsHead(const std::shared_ptr<IAppearanceState>& look) {
        return std::dynamic_pointer_cast<Appearance3DState>(look);
    }
    static Look Somebody(int age, Genders gender, Race race = Race::European,
                         AppearanceGenerationOption options = AppearanceGenerationOption::Default()) {
        return AsHead(AppearanceGenerator().GenerateRandomAppearance(age, gender, race, {}, options, false));
    }
    static int Worn(const Look& look, Slot slot) { return look->TryGetSlotState(slot)->Index(); }
    // Takes the first colour only, even where a slot has several.
    static std::string ColorOf(const Look& look, Slot slot) {
        return look->TryGetSlotState(slot)->Colors().at(0).ToText();
    }
    static void Wear(const Look& look, Slot slot, int index) {
        look->TryGetSlotState(slot)->SetVariant(Packs().GetVariant(slot, index));
    }
};
