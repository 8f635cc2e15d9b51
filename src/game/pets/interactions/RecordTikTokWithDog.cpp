/*
 * Films a video of a chosen kind and turns a roll into one of its outcomes. The dog's happiness
 * picks a row of ranges, the roll falls into one of them, and the place of that range selects the
 * option of the category. The option decides the texts and the changes to the dog's bars and mine.
 * Film applies these changes itself and returns the popups that show them, so the result is
 * settled before the first one opens.
 */
#include "game/pets/interactions/RecordTikTokWithDog.h"

#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/pets/interactions/DogInteraction.h"

REGISTER_SETTINGS(RecordTikTokWithDogSettings);
REGISTER_CONTENT_CHECK(RecordTikTokWithDogSettings);

// Film uses the place of a range as the index of an option, so each row must be as long as the
// options of each category, which also makes the categories equally long. As no row may be empty,
// option 0 exists, and Film falls back on it.
void RecordTikTokWithDogSettings::Check(ContentFaults& faults) const {
    RequireOneTextEach(faults, "Relationship", Relationship.size(), Localization, "content_category");
    for (const PleasureTikTok& category : Relationship)
        for (const DogHappiness& row : DogHappinesses)
            faults.Require(!row.ValuesRange.empty() && row.ValuesRange.size() == category.CategoryOptions.size(),
                           "ValuesRange", "is not as long as the options of " + category.TikTokCategory);
}

namespace {

/// A short video. The happier the dog, the better it tends to turn out.
class DogCommunicationRecordTikTokWithDog : public DogInteraction {
public:
    DogCommunicationRecordTikTokWithDog() : DogInteraction(DogCommunicationType::RecordTikTokWithDog) {}

private:
    using Self = DogCommunicationRecordTikTokWithDog;
    using Videos = RecordTikTokWithDogSettings;
    using Changes = std::vector<Videos::StressAndHappiness>;
    static const Videos& S() { return SettingsProvider::Get<Videos>(); }
    LocalizedText Words() const override { return S().Localization; }
    Steps Flow(Visit&) override { return {Ask(&Self::Offer), &Self::Film, &Self::Finish}; }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = Told(visit, "main_description"),
                .ActionsSettings = {visit.CancelButton(), visit.ChoiceButton("ok")},
                .DropdownSettings = {Menu(visit, "tik_tok_dropdown_header", "content_category")}};
    }

    Steps Film(Visit& visit) {
        const auto& category = S().Relationship.at(static_cast<std::size_t>(visit.Chosen<int>()));
        const float happiness = Dogs::Bar(DogOf(visit), ParameterType::Happiness).Value();
        auto row = std::ranges::find_if(S().DogHappinesses,
                                        [&](const auto& mood) { return mood.HappinessRange.Contains(happiness); });
        // A happiness that no row covers ends the visit with no log entry and nothing counted.
        if (row == S().DogHappinesses.end()) return {End()};

        const float roll = Chance().Real(0, 100);
        // Where ranges overlap the last match wins, and where none matches 0 stays. With ranges of
        // 0 to 50 and 40 to 100, a roll of 45 gives option 1.
        std::size_t option = 0;
        for (std::size_t i = 0; i < category.CategoryOptions.size(); ++i)
            if (row->ValuesRange.at(i).Contains(roll)) option = i;
        // For a category called Dance and option 1, the keys become agelog/Dance/1 and
        // result_popup_text/Dance/1.
        const std::string outcome = "/" + category.TikTokCategory + "/" + std::to_string(option);
        visit.Me().AgeLog.AddRecord(Told(visit, "agelog" + outcome));
        Record(visit);

        ResultPopup result{.HeaderText = visit.Text("result_popup_header"),
                           .ContentText = Told(visit, "result_popup_text" + outcome)};
        Steps popups;
        for (auto& bars : Apply(visit, category.CategoryOptions[option].StressAndHappinessChanges)) {
            result.InfoBarSettings = std::move(bars);
            // Captured by value, so each popup keeps its own bars although result is reused in the
            // next round.
            popups.push_back(Result([result](Visit&) { return result; }));
        }
        return popups;
    }

    static int Draw(const Videos::StressAndHappiness& change) {
        return Chance().Whole(change.ParameterValueChange.Min, change.ParameterValueChange.Max);
    }

    /// The bars of each popup: one popup for each change of the dog, and one for me.
    static std::vector<std::vector<InfoBarSettings>> Apply(Visit& visit, const Changes& changes) {
        std::vector<std::vector<InfoBarSettings>> popups;
        for (const auto& change : changes) {
            if (change.CreatureType == Videos::CreatureType::Dog) {
                const DogChange drawn{change.ParameterType, Draw(change)};
                popups.push_back({Dogs::Apply(DogOf(visit), drawn, visit.Text("info_bar/dog_happiness_header"))});
            } else if (change.CreatureType == Videos::CreatureType::Character) {
                // Takes the whole list at once, so the loop must stop here: a second entry for the
                // character would apply everything to me again.
                popups.push_back(ApplyToMe(visit, changes));
                break;
            }
        }
        return popups;
    }

    /// The dog's joy is mine too.
    static std::vector<InfoBarSettings> ApplyToMe(Visit& visit, const Changes& changes) {
        std::vector<InfoBarSettings> bars;
        for (ParameterType type : {ParameterType::Happiness, ParameterType::Stress}) {
            InfoBarSettings bar;
            // Looks at the dog's entries as well and makes a new draw for them, so my gain can
            // differ from the dog's.
            for (const auto& change : changes)
                if (change.ParameterType == type)
                    bar = visit.GainBar("info_bar/character_" + reflect::NameOf(type) + "_header", visit.My(type),
                                        static_cast<float>(Draw(change)));
            bar.InvertValue = type == ParameterType::Stress;
            if (bar.Value != 0) bars.push_back(std::move(bar));
        }
        return bars;
    }
};
REGISTER_SYSTEM(DogCommunicationRecordTikTokWithDog);

} // namespace
