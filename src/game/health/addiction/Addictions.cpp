/*
 * Lets addictions grow, hurt and fade. Night requests raise a person's level on a shared ladder,
 * and the level sets the chance that the night makes them addicted; drugs have a plain progress
 * value that is raised elsewhere and read here. A common base gives each character the component
 * and calls Year for everyone who has it whenever the world date moves on. Night systems run that
 * base step first, so the yearly recovery comes before the nights of the same run.
 */
#include "game/health/addiction/Addictions.h"

#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/FindPerson.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

REGISTER_SETTINGS(AddictionSettings);
REGISTER_SETTINGS(AddictionsSettings);

// Penalties pile up: every rung at or below the level counts, whatever the order of the rows. With
// rungs 1, 2 and 3 worth 5, 10 and 20, level 2 gives 15.
float AddictionSettings::GetAddictionChance(float level) const {
    float sum = 0;
    for (const AddictionLevel& rung : _addictionLevels)
        if (rung.Level <= level) sum += rung.LevelPenalty;
    return sum;
}

// Asking also changes the person: components that are missing get added, with nothing in them to
// name.
std::vector<std::string> AddictionsSettings::GetAddictionsNames(ecs::Entity person) {
    std::vector<std::string> names;
    auto name = [&](bool has, std::string_view key) {
        if (has) names.push_back(LocalizationProvider::GetRandom(key));
    };
    // Any progress above zero counts here, while the yearly toll waits until 100.
    name(person.GetOrAdd<DrugAddictionComponent>().AddictionProgress > 0, "drug_addiction");
    name(person.GetOrAdd<AlcoholAddictionComponent>().HasAddiction, "alco_addiction");
    name(person.GetOrAdd<SexualAddictionComponent>().HasAddiction, "sex_addiction");
    return names;
}

namespace {

/// Born, loaded or an heir: the character can always slide into it.
template<class Component> class AddictionSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<Component>> _newCharacters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        // Only the character is given the component here. Others are without it unless something
        // else adds it, and then the yearly step covers them too.
        for (ecs::Entity character : _newCharacters) character.Put(Component{});
        if (!_years.Empty())
            for (ecs::Entity person : _persons) Year(person);
    }

protected:
    virtual void Year(ecs::Entity person) = 0;

    ecs::Filter<ecs::Inc<PersonComponent, Component>> _persons{this};
};

class DrugAddictionSystem : public AddictionSystem<DrugAddictionComponent> {
    static constexpr float Addicted = 100;

    // Below the threshold a year costs nothing, and progress does not fall with time. Each listed
    // parameter gets its own draw; one that the person does not have is skipped.
    void Year(ecs::Entity person) override {
        if (person.At<DrugAddictionComponent>().AddictionProgress < Addicted) return;
        for (const ParameterRange& toll : SettingsProvider::Get<AddictionsSettings>()._drugAddictionParameter)
            if (Parameter* parameter = person.At<PersonComponent>().Person->Parameters->Get(toll.ParameterType))
                parameter->Inc(toll.Range.GetRandom());
    }
};
REGISTER_SYSTEM(DrugAddictionSystem);

/// Every night is a rung up the ladder, a year without any is two down. The addiction itself only ends in rehab.
template<class Request, class Component> class NightAddiction : public AddictionSystem<Component> {
    static constexpr float HighestLevel = 8, YearlyRecovery = 2;

    ecs::Filter<ecs::Inc<Request>> _nights{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _everybody{this};
    ecs::Service<ITracker> _tracker{this};
    const LifeEventType _tracked;
    const std::string _words;

public:
    NightAddiction(LifeEventType tracked, std::string words) : _tracked(tracked), _words(std::move(words)) {}

    void Run() override {
        AddictionSystem<Component>::Run();
        for (ecs::Entity night : _nights) {
            // The id is read before the request entity is destroyed, and the request goes whatever
            // comes of it, so no night is counted twice.
            ecs::Entity person = FindPerson(_everybody, night.At<Request>().PersonId);
            night.Destroy();
            // Leaves before tracking, so a minor's night does not count as one in Year either.
            if (person && !Adults(*person.At<PersonComponent>().Person)) continue;
            if (person.Has<Component>()) Indulge(person);
            _tracker->template TrackMany<TrackPair>({{TrackPairKey::LifeEventType, _tracked}});
        }
    }

private:
    // Drink and paid company climb separate levels but share these settings.
    static const AddictionSettings& Ladder() { return SettingsProvider::Get<AddictionSettings>(); }

    // The level rises first, so the roll already uses the new rung. A night that makes somebody
    // addicted also brings its penalty at once, because the flag is tested again after the roll.
    void Indulge(ecs::Entity person) {
        auto& state = person.At<Component>();
        state.AddictionLevel = std::clamp(state.AddictionLevel + 1, 0.f, HighestLevel);
        if (Chance().Real(0, 100) <= Ladder().GetAddictionChance(state.AddictionLevel) && !state.HasAddiction)
            SetAddiction(state, person);
        if (!state.HasAddiction) return;
        const auto& parameters = person.At<PersonComponent>().Person->Parameters;
        // Stress and happiness are drawn separately from the same range, so the two amounts
        // usually differ.
        parameters->Get(ParameterType::Stress)->Inc(Ladder()._parametersPenalty.GetRandom());
        parameters->Get(ParameterType::Happiness)->Dec(Ladder()._parametersPenalty.GetRandom());
    }

    // Everybody gets the flag, but only the character gets the popup and the diary entry. The
    // texts are found by adding an ending to _words, as in "alcohol_addiction_title".
    void SetAddiction(Component& state, ecs::Entity person) {
        state.HasAddiction = true;
        const auto* character = person.TryGet<CharacterComponent>();
        if (!character) return;
        auto words = [&](const char* part) { return LocalizationProvider::GetRandom(_words + part); };
        PopupExtensions::PopupOk(this->Home(), words("_title"), words("_content"), Ladder()._icon,
                                 HapticPattern::Selection);
        character->Character->AgeLog.AddRecord(words("_agelog"));
    }

    void Year(ecs::Entity person) override {
        // The new year has already begun when this runs, so the nights that matter are those dated
        // exactly one year back. One of them is enough to prevent recovery.
        WorldDate lastYear = WorldDateModule::CurrentDate() - WorldDate::FromYears(1);
        for (const GroupedTracksData& night : _tracker->EventsOf(_tracked))
            if (night.WorldDate == lastYear) return;
        float& level = person.At<Component>().AddictionLevel;
        // A level of 5 drops to 3 and a level of 1 stops at 0. The upper bound here is the number
        // of configured rungs. HasAddiction is left alone.
        level = std::clamp(level - YearlyRecovery, 0.f, static_cast<float>(Ladder()._addictionLevels.size()));
    }
};

struct SexualAddiction : NightAddiction<NightSexRequest, SexualAddictionComponent> {
    SexualAddiction() : NightAddiction(LifeEventType::NightSex, "sexual_addiction") {}
};
REGISTER_SYSTEM(SexualAddiction);

struct AlcoholAddiction : NightAddiction<NightAlcoholRequest, AlcoholAddictionComponent> {
    AlcoholAddiction() : NightAddiction(LifeEventType::NightAlcohol, "alcohol_addiction") {}
};
REGISTER_SYSTEM(AlcoholAddiction);

} // namespace
