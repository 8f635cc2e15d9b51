/*
 * Writes one line into the character's age log for a year in which no story is present. RandomLog
 * checks the three filters, picks a line by occupation or age, and adds it under the current world
 * date. The texts come from RandomAgelogSettings, whose two lookups fall back to a default line
 * when their key gives no text.
 */
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonComponents.h"
#include "game/stories/StoryRequests.h"

#include <algorithm>

using namespace Components;

namespace {

struct RandomAgelogSettings : Settings::Base {
    FIELDS(RandomAgelogSettings, _localizedText, _prisonLogs)
    LocalizedText _localizedText{"model/RandomLog"};
    LocalizedText _prisonLogs{"model/RandomLogPrison"};

    std::string GetAgeLogByKey(int age) const {
        // The clamp keeps the key between Age1 and Age91: age 0 reads Age1, and age 97 reads
        // Age91.
        std::string key = "Age" + std::to_string(std::clamp(age, 1, 91));
        std::string text = LocalizationProvider::TryGetRandom(_localizedText, key);
        if (!text.empty()) return text;
        engine::LogError("\"" + key + "\" is not contained in the dictionary");
        return Default();
    }
    std::string GetPrisonLog(const std::string& prisonType) const {
        // Unlike the lookup by age, a missing prison text falls back without logging an error.
        std::string text = LocalizationProvider::TryGetRandom(_prisonLogs, "Prison" + prisonType);
        return text.empty() ? Default() : text;
    }

private:
    static std::string Default() {
        return LocalizationProvider::GetRandom("random_age_log_default_" +
                                               std::to_string(engine::Single<engine::Random>().Whole(1, 4)));
    }
};
REGISTER_SETTINGS(RandomAgelogSettings);

/// No year of a diary stays empty: where no story tells of it, the character does.
class RandomLog : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<StoryComponent>> _stories{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    void Run() override {
        // The test for characters must come before First() below, which needs an entity to return.
        if (_years.Empty() || !_stories.Empty() || _characters.Empty()) return;
        Character& character = *_characters.First().At<CharacterComponent>().Character;
        character.AgeLog.AddRecord(WorldDateModule::CurrentDate(), {Line(character)});
    }

private:
    static std::string Line(const Character& character) {
        const auto& settings = SettingsProvider::Get<RandomAgelogSettings>();
        // Prison is tested before age, so an imprisoned character gets no line by age.
        if (dynamic_cast<const AdultPrison*>(character.CurrentOccupation.get())) return settings.GetPrisonLog("Adult");
        if (dynamic_cast<const TeenPrison*>(character.CurrentOccupation.get())) return settings.GetPrisonLog("Teen");
        return settings.GetAgeLogByKey(character.AgeInYears());
    }
};
REGISTER_SYSTEM(RandomLog);

} // namespace
