/*
 * Turns a story's conditions, results and generation settings into readable text. The small
 * helpers write numbers, ranges and enum names as strings, and the methods that return
 * StringValues pair those strings with labels. Block then prints the pairs under a bold title, and
 * the two ToStringForLog methods join the blocks for the character and for each NPC. An empty
 * string stands for "not asked" along the whole path, and Block drops such a line.
 */
#include "game/stories/packs/Story.h"

#include <charconv>

// A story's rules in words, for whoever tunes them with `InfoAboutStory`.

namespace {

// Without a precision, to_chars writes the shortest text that reads back as the same float,
// whatever the locale: 0.5 gives "0.5" and 10 gives "10". It adds no terminating zero, so the
// string is built from the start of the buffer and the returned end pointer. 32 characters are
// more than a float needs in this form.
std::string Digits(float number) {
    char digits[32];
    return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

// Takes whole-number and float ranges alike, as long as they have Min and Max. The cast brings
// both to the one type Digits accepts, so ages 18 to 25 become "[18, 25]".
template<class AnyRange> std::string Span(const AnyRange& range) {
    return "[" + Digits(static_cast<float>(range.Min)) + ", " + Digits(static_cast<float>(range.Max)) + "]";
}

/// Names with commas between them.
class NameList {
public:
    NameList& Add(const std::string& name) {
        // The comma goes before a name, and only when there is text already, so "Male" and then
        // "Female" give "Male, Female" with nothing left over at either end.
        _text += (_text.empty() ? "" : ", ") + name;
        return *this;
    }
    template<class E> NameList& Add(const std::vector<E>& values) {
        for (E value : values) Add(reflect::NameOf(value));
        return *this;
    }
    // For choices that are marked as unset by an empty optional; such a value adds nothing.
    template<class E> NameList& Add(const std::optional<E>& value) {
        return value ? Add(reflect::NameOf(*value)) : *this;
    }
    // Works only for enums that have a None. Skipping it keeps the list empty, so a check left at
    // its default gets no line.
    template<class E> NameList& UnlessNone(E value) { return value == E::None ? *this : Add(reflect::NameOf(value)); }
    // Implicit on purpose of use: a chain of Add calls can stand where a string is expected, in a
    // return or a label pair. The text is copied out, so the temporary list may end with the
    // expression.
    operator std::string() const { return _text; }

private:
    std::string _text;
};

std::string InWords(const Stories::AgeCheckSettings& age) {
    NameList list;
    for (const Range& range : age.AgeRanges) list.Add(Span(range));
    return list;
}

std::string InWords(const Stories::RelationshipTypeCheckSettings& check) {
    return NameList()
        .Add(check.FamilyRelationshipTypes)
        .Add(check.PersonalRelationshipTypes)
        .Add(check.StoryRelationshipTypes);
}

std::string InWords(const Stories::AbsoluteOccupationCheckSettings& check) {
    NameList list;
    list.UnlessNone(check.VacancyType).UnlessNone(check.PrisonType);
    list.UnlessNone(check.VipCareerTier).UnlessNone(check.VipCareerType);
    // The level has a real default, so its flag decides; otherwise Minimum would show up for
    // stories that never asked for it.
    if (check.SecurityLevelHasValue) list.Add(reflect::NameOf(check.SecurityLevel));
    return list.Add(check.GangRanks).Add(check.MotoGangRanks);
}

// Appends one line for each parameter after the fixed ones. The first argument has a concrete type
// so that callers can pass a braced list, which auto could not deduce. The entries only need
// ParameterType and ParameterValueRange, so conditions and generation settings both fit.
Stories::StringValues WithRanges(Stories::StringValues values, const auto& parameters, const auto& custom) {
    for (const auto& entry : parameters)
        values.emplace_back(reflect::NameOf(entry.ParameterType), Span(entry.ParameterValueRange));
    for (const auto& entry : custom)
        values.emplace_back(reflect::NameOf(entry.ParameterType), Span(entry.ParameterValueRange));
    return values;
}

// The title is printed even when no line follows it. Age "[18, 25]" with an empty Gender gives the
// title and the one line "Age: [18, 25]".
std::string Block(const std::string& title, const Stories::StringValues& values) {
    std::string text = "<b>" + title + ":</b>\n";
    for (const auto& [label, value] : values)
        if (!value.empty()) text += label + ": " + value + "\n";
    return text;
}

} // namespace

Stories::StringValues CharacterConditionsSettings::GetConditionsStringValues() const {
    const auto& occupation = OccupationCheckSettings;
    return WithRanges(
        {{"Age", InWords(AgeCheckSettings)},
         {"Gender", NameList().Add(GenderCheckSettings.Genders)},
         {"Sexuality", NameList().Add(SexualityCheckSettings.Sexualities)},
         {"Occupation", NameList().Add(occupation.EducationTypes).Add(occupation.OccupationTypes)},
         {"Absolute occupation", InWords(AbsoluteOccupationCheckSettings)},
         {"Story flag", NameList().UnlessNone(StoryFlagCheckSettings.StoryFlag)},
         {"Assets", NameList().Add(AssetsCheckSettings.CarAssetTypes).Add(AssetsCheckSettings.RealEstateAssetTypes)},
         {"Dogs", "Stories.ConditionsCheckSettings.DogsCheckSettings"},
         {"MaritalStatus", "Stories.ConditionsCheckSettings.MaritalStatusCheckSettings"}},
        ParametersCheckSettings, CustomParametersCheckSettings);
}

Stories::StringValues NpcConditionsSettings::GetConditionsStringValues() const {
    return WithRanges(
        {{"Unexistence required", UnexistenceRequired ? "True" : "False"},
         {"Age", InWords(AgeCheckSettings)},
         {"Gender", NameList().Add(GenderCheckSettings.Genders).Add(GenderCheckSettings.RelativeNpcGenderTypes)},
         {"Relative relationship", InWords(RelativeCheckSettings)},
         {"Relationship", InWords(RelationshipTypeCheckSettings)},
         {"Occupation", NameList().Add(RelativeOccupationCheckSettings.OccupationTypes)},
         {"Absolute occupation", InWords(AbsoluteOccupationCheckSettings)}},
        ParametersCheckSettings, CustomParametersCheckSettings);
}

Stories::StringValues PersonChanges::GetChangesStringValues() const {
    Stories::StringValues values{{"Story flag", NameList().UnlessNone(FlagChange)},
                                 {"Story crime flag", NameList().UnlessNone(CrimeFlagChange)}};
    // A change is a single number and not a range, so WithRanges doesn't fit. A loss shows its
    // minus sign, a gain has no plus, and a delta of 0 is still printed.
    for (const auto& change : RegularParametersChanges)
        values.emplace_back(reflect::NameOf(change.ParameterType), Digits(change.ValueDelta));
    for (const auto& change : CustomParametersChanges)
        values.emplace_back(reflect::NameOf(change.ParameterType), Digits(change.ValueDelta));
    return values;
}

Stories::StringValues NpcGenerationSettings::GetSettingsStringValues() const {
    const auto& tie = RelationshipType;
    return WithRanges(
        {{"Age", Span(AgeRange)},
         {"Relationship", NameList().UnlessNone(tie.PersonalRelationshipType).UnlessNone(tie.StoryRelationshipType)},
         {"Occupation", NameList().UnlessNone(OccupationType.RelativeOccupationType)},
         {"Sexuality", NameList().Add(SexualityType.Sexuality).UnlessNone(SexualityType.RelativeSexuality)},
         {"Gender", NameList().Add(GenderType.Gender).UnlessNone(GenderType.RelativeGender)}},
        ParametersSettings, CustomParametersSettings);
}

std::string StoryResult::ToStringForLog() const {
    std::string text = Block("Character changes", CharacterChanges.GetChangesStringValues());
    // The number is the position in the vector, from 0. A block ends with a line break, so the
    // extra one leaves an empty line between blocks. New NPCs below are counted from 0 again.
    for (std::size_t i = 0; i < NpcsChanges.size(); ++i)
        text += "\n" + Block("NPC [" + std::to_string(i) + "] changes", NpcsChanges[i].GetChangesStringValues());
    for (std::size_t i = 0; i < NpcsGenerationSettings.size(); ++i)
        text += "\n" + Block("New NPC [" + std::to_string(i) + "] settings",
                             NpcsGenerationSettings[i].GetSettingsStringValues());
    return text;
}

std::string StoryHeader::ToStringForLog() const {
    std::string text = "<b>---ID: " + StoryId + "---</b>\n" +
                       Block("Character conditions", CharacterConditionsSettings.GetConditionsStringValues());
    for (std::size_t i = 0; i < NpcsConditionsSettings.size(); ++i)
        text += "\n" + Block("Npc [" + std::to_string(i) + "] conditions",
                             NpcsConditionsSettings[i].GetConditionsStringValues());
    return text;
}
