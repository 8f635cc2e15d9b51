/*
 * Applies a dose to whoever carries UseDrugs: addiction grows, a roll decides between a normal and
 * a bad trip, and the matching changes hit happiness, stress and health. That may end in death;
 * otherwise the character gets a diary entry and then either a story or a result popup. The
 * settings lookups at the top serve this system and its callers, and the content check makes sure
 * that each category can offer a drug and a price.
 */
#include "game/health/addiction/Drugs.h"

#include "engine/ecs/Catalog.h"
#include "game/activities/common/Visits.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/model/person/PersonComponents.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

REGISTER_SETTINGS(DrugsSettings);
REGISTER_CONTENT_CHECK(DrugsSettings);
REGISTER_ONE_FRAME(UseDrugs);

// Returns a copy. The empty row has category zero, which matches none of the named ones, so
// GetStoryType ends at None for it.
Drug DrugsSettings::GetDrugForType(DrugType type) const {
    auto found = std::ranges::find(_drugsList, type, &Drug::DrugType);
    return found == _drugsList.end() ? Drug() : *found;
}

// The pointers only save copying during the pick; the result is a copy of its own.
std::optional<Drug> DrugsSettings::GetRandomDrugFromCategory(DrugCategory category) const {
    std::vector<const Drug*> drugs;
    for (const Drug& drug : _drugsList)
        if (drug.DrugCategory == category) drugs.push_back(&drug);
    return drugs.empty() ? std::nullopt : std::optional(*Extensions::GetRandomElement(drugs));
}

// Points into the settings' own list, or is null when the category has no row. The first of
// several rows for one category wins.
const PriceRange* DrugsSettings::PricesOf(DrugCategory category) const {
    auto found = std::ranges::find(_drugsCategoryPrices, category, &DrugCategoryPrice::DrugCategory);
    return found == _drugsCategoryPrices.end() ? nullptr : &found->PriceRange;
}

void DrugsSettings::Check(ContentFaults& faults) const {
    // A category added to the enum has to be added to this list as well, or its gaps go
    // unreported.
    for (DrugCategory category : {DrugCategory::Light, DrugCategory::Hard, DrugCategory::Pills}) {
        std::string lack = "none for " + reflect::NameOf(category);
        faults.Require(std::ranges::count(_drugsList, category, &Drug::DrugCategory) > 0, "_drugsList", lack);
        faults.Require(PricesOf(category), "_drugsCategoryPrices", lack);
    }
    // There must be one text for each dose index.
    faults.Require(LocalizationProvider::GetAll(_localizedText, "dose").size() == DoseCount, "_localizedText",
                   "\"dose\" needs exactly three texts");
}

namespace {

/// What a dose does, wherever it came from.
class DrugSystem : public ecs::System {
    ecs::Filter<ecs::Inc<PersonComponent, UseDrugs>> _users{this};

public:
    void Run() override {
        for (ecs::Entity entity : _users) {
            // Checked before anything is changed, so a minor gains no addiction either.
            if (!Adults(*entity.At<PersonComponent>().Person)) continue;
            // A copy, so the drug stays valid while components are added to the same entity below.
            const auto [drug, dose] = entity.At<UseDrugs>();
            // Added before the trip is rolled: a good trip is as addictive as a bad one, and the
            // dose index makes no difference.
            entity.GetOrAdd<DrugAddictionComponent>().AddictionProgress += drug.Addiction;
            // The dose matters only for this chance; an index outside 0 to 2 can never give a bad
            // trip.
            ApplyEffects(entity, RollPercent() < drug.BadTripChance.Of(dose), drug);
        }
    }

private:
    static std::string Words(std::string_view key) {
        return LocalizationProvider::GetRandom(DrugsSettings::Get()._localizedText, key);
    }

    void ApplyEffects(ecs::Entity entity, bool badTrip, const Drug& drug) {
        const auto& parameters = entity.At<PersonComponent>().Person->Parameters;
        // One set of ranges replaces the other, so a bad trip does not add to the normal effects.
        const Drug::ParametersRange& changes = badTrip ? drug.BadTripParameters : drug.DefaultParameters;
        parameters->Get(ParameterType::Happiness)->Inc(changes.Happiness.GetRandom());
        parameters->Get(ParameterType::Stress)->Inc(changes.Stress.GetRandom());
        parameters->Get(ParameterType::Health)->Inc(changes.Health.GetRandom());
        // Two ways to die: the drug's own chance, which needs a bad trip, or health at zero after
        // the change above, which a normal trip can cause too. It leaves at once, so the dead get
        // no diary entry for the trip and no popup.
        if ((RollPercent() < drug.BadTripDeathChance && badTrip) ||
            parameters->Get(ParameterType::Health)->Value() <= 0)
            return Death::Kill(entity, DeathType::Drug, Words("death"));

        const auto* character = entity.TryGet<CharacterComponent>();
        // Others feel the effects and may die of them, but nothing is told about it.
        if (!character) return;
        // The same key serves the popup text and, with "_agelog" added, the diary.
        std::string result = badTrip ? "result_badtrip" : "result_default";
        std::string name = Words(reflect::NameOf(drug.DrugType));
        character->Character->AgeLog.AddRecord(StringUtils::Format(Words(result + "_agelog"), {name}));
        // The diary entry is written either way; the story only takes the place of the popup. In
        // prison the story roll is not even made.
        if (!character->Character->IsPrisoner() && BecomesAStory()) // no such story plays in a cell
            StoriesUtils::ShowStory(Home(), GetStoryType(drug), {});
        else
            ShowResult(StringUtils::Format(Words(result), {name}), badTrip);
    }

    /// The first time always does, the first of a year often. Only what was bought from the menu counts.
    static bool BecomesAStory() {
        const DrugsSettings& settings = DrugsSettings::Get();
        const std::string menu = reflect::NameOf(NavigationElementType::UseDrugs);
        // Both counts are compared with 1, so the visit has to be counted before this runs. The
        // first visit of a year gets two rolls: at 60 and 30 percent that makes about 72 percent
        // together.
        return Visits::OfLife(menu) == 1 ||
               (Visits::Today(menu) == 1 && RollPercent() <= settings._firstYearStoryChance) ||
               RollPercent() <= settings._defaultStoryChance;
    }

    static ActionReferenceType GetStoryType(const Drug& drug) {
        // The category comes from the settings by type, not from the drug that was passed in.
        switch (DrugsSettings::Get().GetDrugForType(drug.DrugType).DrugCategory) {
        case DrugCategory::Light:
            return ActionReferenceType::DrugTripLight;
        case DrugCategory::Hard:
            return ActionReferenceType::DrugTripHardcore;
        case DrugCategory::Pills:
            return ActionReferenceType::DrugTripPills;
        }
        return ActionReferenceType::None;
    }

    void ShowResult(std::string text, bool badTrip) {
        ResultPopup popup;
        popup.HeaderText = Words("result_header");
        popup.ContentText = std::move(text);
        popup.Icon = DrugsSettings::Get()._activityIcon;
        popup.Accent = "coral";
        // The bar is for show: its value is a fresh draw between 30 and 100, unrelated to the
        // happiness that was actually added.
        if (!badTrip)
            popup.AddStatusBar({.Title = LocalizationProvider::GetRandom("your_enjoyment"),
                                .Value = MathUtils::NormalizedValue(Chance().Real(30, 100))});
        popup.AddButton(
            {.Title = LocalizationProvider::GetRandom("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }});
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(DrugSystem);

} // namespace
