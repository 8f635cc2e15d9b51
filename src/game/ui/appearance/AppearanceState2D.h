/*
 * Keeps the look a drawn face has now, its age stage, and further sets filed by stage. The short
 * accessors work straight on these fields. CacheAppearanceData stores the text that Serialize
 * returns, and GetCachedAppearanceData hands back that stored text without refreshing it, so
 * whoever changes the look has to cache again before reading.
 */
#pragma once

#include "game/model/looks/Appearance.h"
#include "game/ui/appearance/AppearanceSet.h"

/// The look of somebody whose face is drawn.
class AppearanceState2D final : public IAppearanceState {
public:
    // Goes through the other constructor because the stage and the serialization flag have no
    // default of their own.
    AppearanceState2D() : AppearanceState2D(AgeStage::Baby, false) {}
    AppearanceState2D(AgeStage ageStage, bool disableSerialization);

    AgeStage CurrentAgeStage() const { return _currentAgeStage; }
    /// Editors change the look through the set itself.
    AppearanceSet& CurrentSet() { return _currentSet; }
    const AppearanceSet& CurrentSet() const { return _currentSet; }
    /// Takes a copy and tells nobody.
    void SetCurrentSet(const AppearanceSet& set);

    // A second call for the same stage replaces the earlier set. The current set stays as it is.
    void SetPredefinedAppearance(AgeStage ageStage, const AppearanceSet& set) {
        _predefinedAppearanceSets[ageStage] = set;
    }
    const engine::OrderedMap<AgeStage, AppearanceSet>& PredefinedAppearanceSets() const {
        return _predefinedAppearanceSets;
    }

    void ApplyAgeRelatedChanges(const AppearanceOwner& person, int age) override;
    bool HasSameAppearanceParts(const IAppearanceState& appearanceState) const override;
    void SetPredefinedAppearance(int age, std::shared_ptr<IAppearanceState> appearanceState) override;
    void MigrateAppearance(const AppearanceOwner& person, const Save::AppearanceStateSave* appearanceState,
                           const Save::AppearanceStateSave* accessoryState,
                           const Save::AppearanceStateSave* overrideAppearance) override;
    // The text is a snapshot: edits made later through CurrentSet() don't reach it until this runs
    // again.
    void CacheAppearanceData() override { _cachedAppearanceData = Serialize(); }
    const std::string& GetCachedAppearanceData() const override { return _cachedAppearanceData; }
    std::string Serialize() const override;
    void Deserialize(const std::string& json) override;
    std::shared_ptr<IAppearanceState> Clone(bool disableSerialization) const override;

private:
    AppearanceSet Regenerated(const AppearanceOwner& person, int age) const;

    AgeStage _currentAgeStage;
    AppearanceSet _currentSet;
    engine::OrderedMap<AgeStage, AppearanceSet> _predefinedAppearanceSets;
    std::string _cachedAppearanceData;
    bool _disableSerialization;
};
