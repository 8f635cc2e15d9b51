/*
 * Turns a story as written by hand into the header and body that the game uses, and collects
 * mistakes with the path to each instead of stopping at the first. The constructor does the work
 * in a fixed order: kind, conditions on me, other people, texts and answers, then the conditions
 * that follow from these and the checks across all parts. Finish hands the result over, either as
 * one story or as copies by gender and sexuality when a newcomer has to suit me. People known from
 * an earlier story are recognised by a number made from their name.
 */
#include "game/stories/packs/StoryBuilder.h"

#include "game/core/text/Emoji.h"
#include "game/model/CommonSettings.h"
#include "game/stories/packs/StoryWords.h"

#include <algorithm>
#include <cmath>

namespace {

struct Lengths {
    // Button and DiaryLine are measured without the leading emoji. Text holds for the story and
    // for each reply alike.
    std::size_t Text, Button, DiaryLine;
};
constexpr Lengths LongestInEnglish{220, 28, 90}, LongestInTranslation{250, 32, 105};
constexpr std::size_t MostNpcs = 3, MostAnswers = 5, MostOnStage = 3;
// A health change this low or lower is taken as an intended death, so it adds no condition on
// health.
constexpr float MeantDeath = -100;

using StoryFlagChange = StoryResultPersonFlagChange;
enum class Whose { Mine, Theirs };

// The type is deduced from the list alone, which lets a plain literal such as "Any" be looked up
// among strings.
template<class T> bool Lists(const std::vector<T>& list, const std::type_identity_t<T>& value) {
    return std::ranges::find(list, value) != list.end();
}

/// None for a parameter that this kind of person lacks.
std::optional<FloatRange> ScaleOf(ParameterType type, Whose whose) {
    using enum ParameterType;
    bool onlyMine = type == Stress || type == Karma;
    bool onlyTheirs = type == Relationship || type == Sympathy || type == Crazy || type == Generosity ||
                      type == Optimism || type == Extroversion;
    // Training has no scale for anybody, so it is refused in conditions and changes alike.
    if (type == Training || (whose == Whose::Mine ? onlyTheirs : onlyMine)) return std::nullopt;
    if (type == Karma) return FloatRange(-100, 100);
    // These scales are centred on 0. ReadSlot also uses the bounds to turn ranges into fractions,
    // so a changed bound shifts the conditions on other people.
    if (type == Kindness || type == Conformity || type == Optimism || type == Extroversion) return FloatRange(-50, 50);
    return FloatRange(0, 100);
}

bool CanHappenTo(StoryFlagChange flag, Whose whose) {
    using enum StoryResultPersonFlagChange;
    // Compares positions in the enum, as the test against DamageTheChosenAsset below does: a new
    // flag gets its owner from where it is inserted.
    bool both = flag == None || flag == Expelled || flag == Fired || (flag >= AddStanding && flag <= GetExpensiveHouse);
    bool mine =
        flag == DropOut || flag == Promotion || flag == IncRankSG || flag == DecRankSG || flag >= DamageTheChosenAsset;
    // A flag in neither list belongs to others: for them false equals false and it passes, for me
    // it is refused.
    return both || mine == (whose == Whose::Mine);
}

int Youngest(const Stories::AgeCheckSettings& ages) {
    // Without an age condition the answer is 0, so a story that needs adults must say so. [[30,
    // 40], [10, 12]] gives 10.
    return ages.HasValue() ? std::ranges::min(ages.AgeRanges, {}, &Range::Min).Min : 0;
}
bool OnlyMinors(const Stories::AgeCheckSettings& ages) {
    // True only if even the oldest permitted age is below adulthood: [10, 17] is, [16, 30] is not,
    // and neither is a missing condition.
    return ages.HasValue() && std::ranges::max(ages.AgeRanges, {}, &Range::Max).Max < AdultAge;
}

const std::vector<PersonalRelationshipType>& ClosePartners() {
    using enum PersonalRelationshipType;
    static const std::vector<PersonalRelationshipType> kinds{SignificantOther, Engaged, Partner};
    return kinds;
}

/// Turns one written story into header and body, and notes all that is wrong with it on the way.
class StoryBuilder {
public:
    StoryBuilder(const Written::Story& story, StoryType type, Lengths longest) : _story(story), _longest(longest) {
        // Each step reads what earlier ones left in the header: the texts are checked against the
        // people and the dog, and the answers may still set Adult, which the last check needs.
        Classify(type);
        Within("me", [&] { ReadMe(story.me); });
        ReadSlots();
        ReadBody();
        AddWhatCostsImply();
        CheckAsAWhole();
    }

    BuiltStory Finish() {
        // Moves the members out, so it can be called once only.
        BuiltStory built{.Mistakes = std::move(_mistakes)};
        // Each copy serves one group of players, so that "Fits" can become a definite gender. The
        // first two cover straight men and women, the third bisexual and homosexual players of
        // both genders.
        if (!_fitting.empty()) {
            using enum Sexuality;
            AddCopy(built, "/men", {Genders::Male}, {Straight}, {.Gender = Genders::Female});
            AddCopy(built, "/women", {Genders::Female}, {Straight}, {.Gender = Genders::Male});
            AddCopy(built, "/others", {Genders::Male, Genders::Female}, {Bisexual, Homosexual},
                    {.RelativeGender = RelativeGenderType::Same});
        } else {
            built.Copies.push_back({std::move(_header), std::move(_body)});
        }
        return built;
    }

private:
    // ---- mistakes

    void Refuse(const std::string& what) { _mistakes.push_back(_where.empty() ? what : _where + ": " + what); }
    void Require(bool holds, const char* otherwise) {
        if (!holds) Refuse(otherwise);
    }
    template<class Work> void Within(const std::string& step, Work&& work) {
        // Steps join into a path such as "answers[1].me", which Refuse puts before the message.
        // The outer path is restored afterwards, so siblings do not pile up.
        std::string outer = std::exchange(_where, _where.empty() ? step : _where + "." + step);
        work();
        _where = std::move(outer);
    }
    template<class T, class Work> void Each(const char* key, const std::vector<T>& list, Work&& work) {
        for (std::size_t i = 0; i < list.size(); ++i)
            Within(key + ("[" + std::to_string(i) + "]"), [&] { work(list[i], i); });
    }

    /// `useless` are values that exist and never work.
    template<class E> E Named(const char* key, const std::string& name, const std::vector<E>& useless = {}) {
        // A wrong name is noted and replaced by the enum's zero value, so reading goes on and
        // later mistakes are found in the same run. Useless values are refused like unknown ones
        // and left out of the suggestions.
        if (auto value = reflect::ValueOf<E>(name); value && !Lists(useless, *value)) return *value;
        std::string known;
        for (E value : reflect::ValuesOf<E>())
            if (!Lists(useless, value)) known += " " + reflect::NameOf(value);
        Refuse(key + (" cannot be \"" + name + "\": write one of") + known);
        return {};
    }
    template<class E> E NamedOrNone(const char* key, const std::string& name) {
        // Leaving the name out is the way to say none; the word "None" itself is refused.
        return name.empty() ? E::None : Named<E>(key, name, {E::None});
    }
    template<class E>
    std::vector<E> AllNamed(const char* key, const Written::Names& names, const std::vector<E>& useless = {}) {
        std::vector<E> values;
        for (const std::string& name : names) values.push_back(Named<E>(key, name, useless));
        return values;
    }
    template<class E> std::vector<E> AnyOrNamed(const char* key, const Written::Names& names) {
        // "Any" asks for possession of some kind: it lists all values, whereas an empty list makes
        // no condition.
        return Lists(names, "Any") ? reflect::ValuesOf<E>() : AllNamed<E>(key, names);
    }
    std::string Only(const char* key, const Written::Names& names) {
        // The first name is still used after the complaint, so the caller need not handle a list.
        if (names.size() > 1) Refuse(key + std::string(" takes one name"));
        return names.empty() ? "" : names.front();
    }

    // ---- what it is

    void Classify(StoryType type) {
        // The slash must stay out of written ids, because AddCopy appends suffixes such as "/men"
        // and WrittenId cuts at the first slash.
        Require(!_story.id.empty() &&
                    _story.id.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789-") == _story.id.npos,
                "an id is made of lower-case letters, digits and -");
        // The body is found by this key. It equals the id, and AddCopy has to change both
        // together.
        _header.StoryId = _header.StoryBodyContentKey = _story.id;
        _header.Adult = _story.adult;
        // A yearly story must have a category and no theme. A themed one must have a theme, and
        // its category may be left out.
        if (type == StoryType::AgePlus) {
            _header.StoryCategory =
                Named<StoryCategory>("category", _story.category, {StoryCategory::None, StoryCategory::PrisonGangs});
            Require(_story.theme.empty(), "a story with a theme belongs in the folder ActionReference");
        } else {
            _header.ActionReferenceType = Named<ActionReferenceType>("theme", _story.theme);
            _header.StoryCategory = NamedOrNone<StoryCategory>("category", _story.category);
            Require(_story.me.dog.empty(), "no dog comes along to a theme: make it a yearly story");
        }
        // Adult is only ever switched on, here and later, so what the writer asked for is not
        // taken back.
        _header.Adult |=
            _header.StoryCategory == StoryCategory::Love || StoriesUtils::IsAdultTheme(_header.ActionReferenceType);
    }

    // ---- conditions

    CharacterConditionsSettings& Mine() { return _header.CharacterConditionsSettings; }

    void ReadMe(const Written::Me& me) {
        using Work = Stories::OccupationType;
        CharacterConditionsSettings& mine = Mine();
        mine.AgeCheckSettings = Ages(me.age);
        mine.GenderCheckSettings = {AllNamed<Genders>("gender", me.gender, {Genders::any})};
        mine.SexualityCheckSettings = {AllNamed<Sexuality>("sexuality", me.sexuality)};
        mine.OccupationCheckSettings = {AllNamed<Work>("work", me.work, {Work::None, Work::Retirement}),
                                        AllNamed<EducationType>("study", me.study)};
        mine.StoryFlagCheckSettings = {NamedOrNone<StoryFlag>("flag", me.flag)};
        mine.AssetsCheckSettings = {AnyOrNamed<CarAssetType>("car", me.car),
                                    AnyOrNamed<RealEstateAssetType>("home", me.home)};
        mine.DogsCheckSettings = {AllNamed<AnimalSize>("dog", me.dog)};
        // Called for its complaint alone; the name it returns is not needed.
        Only("dog", me.dog);
        mine.MaritalStatusCheckSettings = {me.unmarried};
        using enum CustomParameterType;
        ReadRanges(me.has, Whose::Mine, mine.ParametersCheckSettings, {Productivity, Money, Wealth, Popularity},
                   mine.CustomParametersCheckSettings);

        // Each negated test counts as 0 or 1, so the sum is the number of fields filled in.
        Require(!me.job.empty() + !me.prison.empty() + !me.gang.empty() <= 1, "keep one of job, prison and gang");
        ReadJob(me.job, mine.AbsoluteOccupationCheckSettings);
        ReadPrison(me.prison, mine.AbsoluteOccupationCheckSettings);
        for (const std::string& name : me.gang) ReadGang(name, mine.AbsoluteOccupationCheckSettings);
        // The other gang names can be combined, since ranks of ordinary and moto gangs have a list
        // each.
        Require(!Lists(me.gang, "Street") || me.gang.size() == 1, "gang \"Street\" stands alone");
    }

    Stories::AgeCheckSettings Ages(const std::vector<Range>& ranges) {
        // An empty list passes and means that age does not matter.
        for (const Range& range : ranges)
            Require(0 <= range.Min && range.Min <= range.Max, "an age is [youngest, oldest]");
        return {ranges};
    }

    void ReadJob(const std::string& name, Stories::AbsoluteOccupationCheckSettings& check) {
        if (name.empty()) return;
        // "Name:Top" asks for the top ranks of a VIP career. For any other job the whole name,
        // suffix included, is looked up below and so refused.
        bool top = name.ends_with(":Top");
        auto career = reflect::ValueOf<VipCareerType>(top ? name.substr(0, name.find(':')) : name);
        if (career && *career != VipCareerType::None) {
            check.VipCareerType = *career;
            check.VipCareerTier = top ? VipCareerTierForStory::TopRanks : VipCareerTierForStory::All;
        } else {
            check.VacancyType = NamedOrNone<VacancyTypeForStory>("job", name);
        }
    }

    void ReadPrison(const std::string& name, Stories::AbsoluteOccupationCheckSettings& check) {
        // A security level by itself implies the adult prison. The name "AdultPrison" is refused
        // below, so a level has to be chosen.
        if (auto level = reflect::ValueOf<SecurityLevel>(name)) {
            check.PrisonType = PrisonType::AdultPrison;
            check.SecurityLevelHasValue = true;
            check.SecurityLevel = *level;
        } else if (!name.empty()) {
            check.PrisonType = Named<PrisonType>("prison", name, {PrisonType::None, PrisonType::AdultPrison});
        }
    }

    void ReadGang(const std::string& name, Stories::AbsoluteOccupationCheckSettings& check) {
        // A group name fills its whole list by assignment, while a single rank is appended. This
        // runs once per name, so several ranks add up.
        if (name == "Any" || name == "Ordinary") check.GangRanks = reflect::ValuesOf<OrdinaryGangRank>();
        if (name == "Any" || name == "Moto") check.MotoGangRanks = reflect::ValuesOf<MotoGangRank>();
        if (name == "Street")
            check.StreetGangHasValue = true;
        else if (auto rank = reflect::ValueOf<OrdinaryGangRank>(name))
            check.GangRanks.push_back(*rank);
        else if (auto motoRank = reflect::ValueOf<MotoGangRank>(name))
            check.MotoGangRanks.push_back(*motoRank);
        else if (name != "Any" && name != "Ordinary" && name != "Moto")
            Refuse("gang cannot be \"" + name + "\": write Street, Any, Ordinary, Moto or ranks");
    }

    void RefuseParameter(const std::string& name, Whose whose) {
        Refuse("\"" + name + "\" does not work here for " + (whose == Whose::Mine ? "me" : "others") +
               ": see Parameters in docs/stories.md");
    }

    void ReadRanges(const Written::Ranges& ranges, Whose whose, std::vector<Stories::ParameterSettings>& parameters,
                    const std::vector<CustomParameterType>& allowed,
                    std::vector<Stories::CustomParameterSettings>& custom) {
        for (const auto& [name, range] : ranges) {
            FloatRange scale(0, 100);
            // Regular parameters are tried first. One that this kind of person lacks falls through
            // to the custom names and, if it is not permitted there either, to the complaint.
            if (auto type = reflect::ValueOf<ParameterType>(name); type && ScaleOf(*type, whose)) {
                scale = *ScaleOf(*type, whose);
                parameters.push_back({*type, range});
            } else if (auto other = reflect::ValueOf<CustomParameterType>(name); other && Lists(allowed, *other)) {
                // Money has far wider bounds than the 0 to 100 that the other custom parameters
                // use.
                if (*other == CustomParameterType::Money) scale = {Parameter::Lowest, Parameter::Highest};
                custom.push_back({*other, range});
            } else {
                RefuseParameter(name, whose);
            }
            // Both ends must lie on the scale: [-10, 60] for Kindness is refused, because its
            // scale ends at 50.
            if (range.Min > range.Max || !scale.Contains(range.Min) || !scale.Contains(range.Max))
                Refuse("the range of " + name + " is [lowest, highest], within its scale");
        }
    }

    void ReadSlots() {
        Each("npcs", _story.npcs, [&](const Written::Slot& slot, std::size_t i) {
            // Texts and changes address people by position, and NpcsCount is used as the end of
            // the taken slots. An absent place in the middle would shift everybody behind it.
            Require(slot.absent || i == 0 || !_story.npcs[i - 1].absent, "move the absent places to the end");
            _header.NpcsConditionsSettings.push_back(ReadSlot(slot));
        });
        Require(_header.NpcsCount() <= MostNpcs, "a story has at most three people beside me");
    }

    NpcConditionsSettings ReadSlot(const Written::Slot& written) {
        NpcConditionsSettings slot{.UnexistenceRequired = written.absent,
                                   .RelativeCheckSettings = Ties(written.is),
                                   .RelationshipTypeCheckSettings = Ties(written.also),
                                   .RelativeOccupationCheckSettings = {AllNamed<RelativeOccupationType>(
                                       "role", written.role, {RelativeOccupationType::None})},
                                   .AgeCheckSettings = Ages(written.age),
                                   .Known = written.known};
        ReadJob(written.job, slot.AbsoluteOccupationCheckSettings);
        for (const std::string& name : written.gender)
            if (name == "Same")
                slot.GenderCheckSettings.RelativeNpcGenderTypes.push_back(RelativeGenderType::Same);
            else
                slot.GenderCheckSettings.Genders.push_back(Named<Genders>("gender", name, {Genders::any}));
        ReadRanges(written.has, Whose::Theirs, slot.ParametersCheckSettings,
                   {CustomParameterType::Productivity, CustomParameterType::Money}, slot.CustomParametersCheckSettings);
        if (!written.known.empty()) {
            // The range leaves a little room for rounding, yet is narrower than the gap between
            // two neighbouring marks. It has to be added before the loop below, which rescales it
            // with the others.
            float mark = GenerosityOfKnown(written.known);
            slot.ParametersCheckSettings.push_back({ParameterType::Generosity, {mark - .001f, mark + .001f}});
        }
        // Conditions on others are kept as fractions of the scale, unlike mine: a Kindness from 0
        // to 25 on the scale of -50 to 50 becomes 0.5 to 0.75.
        for (auto& [type, range] : slot.ParametersCheckSettings) {
            // Dereferencing is sound because ReadRanges lets in only parameters with a scale, and
            // Generosity has one for others.
            FloatRange scale = *ScaleOf(type, Whose::Theirs);
            range = {(range.Min - scale.Min) / (scale.Max - scale.Min),
                     (range.Max - scale.Min) / (scale.Max - scale.Min)};
        }
        return slot;
    }

    Stories::RelationshipTypeCheckSettings Ties(const Written::Names& names) {
        Stories::RelationshipTypeCheckSettings ties;
        for (const std::string& name : names) {
            // The type of the list decides in which enum the name is looked up. Since || stops at
            // the first success, a name lands in one list only.
            auto add = [&]<class E>(std::vector<E>& list) {
                auto value = reflect::ValueOf<E>(name);
                if (value && *value != E::None) list.push_back(*value);
                return value && *value != E::None;
            };
            if (!add(ties.FamilyRelationshipTypes) && !add(ties.PersonalRelationshipTypes) &&
                !add(ties.StoryRelationshipTypes))
                Refuse("nobody is \"" + name + "\": see Places for people in docs/stories.md");
        }
        return ties;
    }

    // ---- words and answers

    void ReadBody() {
        _body.DesignType = Named<StoryPopupDesignType>("design", _story.design);
        _body.Scene = SplitEmoji(_story.scene);
        Require(!_body.Scene.empty() && _body.Scene.size() <= MostOnStage,
                "scene is one to three emoji, without blanks");
        _body.Text = Proofread("text", _story.text, _longest.Text);
        Require(!_story.answers.empty() && _story.answers.size() <= MostAnswers, "a story has one to five answers");
        Each("answers", _story.answers, [&](const Written::Answer& answer, std::size_t) {
            // The answer joins the list only after its result has been read. ReadNewcomer relies
            // on this: meanwhile the size of the list is the index of the current answer.
            _body.Answers.push_back({WithIcon("button", answer.button, _longest.Button),
                                     Proofread("text", answer.text, _longest.Text),
                                     WithIcon("diary", answer.diary, _longest.DiaryLine), ReadResult(answer)});
        });
    }

    const std::string& Proofread(const char* key, const std::string& text, std::size_t longest) {
        // The number of people and the presence of a dog go along with the text, which is why both
        // must have been read before any text.
        StoryWords::Places places{_header.NpcsCount(), Mine().DogsCheckSettings.HasValue()};
        for (const std::string& fault : StoryWords::Proofread(text, longest, places)) Refuse(key + (" " + fault));
        return text;
    }

    const std::string& WithIcon(const char* key, const std::string& text, std::size_t longest) {
        auto [icon, words] = SplitIcon(text);
        if (icon.empty()) Refuse(key + std::string(" begins with an emoji and a blank"));
        // Only the words are measured and proofread, but the text is returned whole, with its
        // emoji.
        Proofread(key, words, longest);
        return text;
    }

    StoryResult ReadResult(const Written::Answer& answer) {
        StoryResult result;
        Within("me", [&] {
            result.CharacterChanges = ReadChanges(answer.me, Whose::Mine);
            CheckWhatMyFlagsNeed(result.CharacterChanges);
        });
        Each("npcs", answer.npcs, [&](const Written::Changes& changes, std::size_t i) {
            result.NpcsChanges.push_back(ReadChanges(changes, Whose::Theirs));
            // Surplus changes have no slot to be compared with. They are kept all the same, so
            // that CheckStoryValidity can report them.
            if (i < _header.NpcsCount())
                CheckWhatTheirFlagsNeed(result.NpcsChanges.back(), _header.NpcsConditionsSettings[i]);
        });
        Each("new", answer.newcomers, [&](const Written::Newcomer& newcomer, std::size_t i) {
            result.NpcsGenerationSettings.push_back(ReadNewcomer(newcomer, i));
        });
        return result;
    }

    PersonChanges ReadChanges(const Written::Changes& written, Whose whose) {
        PersonChanges changes{NamedOrNone<StoryFlagChange>("flag", written.flag),
                              NamedOrNone<StoryResultPersonCrimeFlagChange>("crime", written.crime)};
        if (!CanHappenTo(changes.FlagChange, whose))
            Refuse("the flag " + written.flag + " is only for " + (whose == Whose::Mine ? "others" : "me"));
        for (const auto& [name, amount] : written.amounts) {
            auto type = reflect::ValueOf<ParameterType>(name);
            auto custom = reflect::ValueOf<CustomParameterType>(name);
            // Generosity carries the mark by which known people are found again, so no answer may
            // change it.
            if (type && ScaleOf(*type, whose) && type != ParameterType::Generosity)
                changes.RegularParametersChanges.push_back({*type, amount});
            else if (custom && custom != CustomParameterType::Wealth && custom != CustomParameterType::Standing)
                changes.CustomParametersChanges.push_back({*custom, amount});
            else
                RefuseParameter(name, whose);
        }
        using Crime = StoryResultPersonCrimeFlagChange;
        if (changes.CrimeFlagChange == Crime::SentenceExtendedBy5Years ||
            changes.CrimeFlagChange == Crime::EscapeThePrison)
            Require(!_story.me.prison.empty(), "this crime needs \"prison\" on me");
        return changes;
    }

    void CheckWhatMyFlagsNeed(const PersonChanges& changes) {
        using enum StoryResultPersonFlagChange;
        StoryFlagChange flag = changes.FlagChange;
        // A missing age condition counts as 0 in Youngest and is refused too.
        if (flag == Expelled || flag == DropOut)
            Require(Youngest(Mine().AgeCheckSettings) >= AdultAge, "nobody leaves school before 18: raise my age");
        if (flag == DamageTheChosenAsset || flag == LoseTheChosenAsset)
            Require(Mine().AssetsCheckSettings.HasValue(), "this flag needs \"car\" or \"home\" on me");
        // Takes in the flags from this one to the end of the enum, so flags added there need a dog
        // as well.
        if (flag >= Dec5DogHealth) Require(Mine().DogsCheckSettings.HasValue(), "this flag needs \"dog\" on me");
        if (flag == IncRankSG || flag == DecRankSG)
            Require(Mine().AbsoluteOccupationCheckSettings.StreetGangHasValue, "this flag needs gang \"Street\" on me");
    }

    void CheckWhatTheirFlagsNeed(const PersonChanges& changes, NpcConditionsSettings& slot) {
        StoryFlagChange flag = changes.FlagChange;
        if (flag == StoryFlagChange::Expelled)
            Require(Youngest(slot.AgeCheckSettings) >= AdultAge, "nobody leaves school before 18: give them an age");
        if (!IsRomantic(flag)) return;
        // Written back into slot and header while the answers are being read: one romantic answer
        // makes the whole story adult, whichever answer is chosen in play.
        _header.Adult = slot.Romantic = true;
        const auto& ties = slot.RelativeCheckSettings;
        Require(ties.FamilyRelationshipTypes.empty() &&
                    slot.RelationshipTypeCheckSettings.FamilyRelationshipTypes.empty(),
                "this flag is never for kin");
        // True only if every permitted tie is a close partner. A slot for "Friend" or "Partner"
        // may bring a friend, so making them my partner still requires me to be single.
        bool isMyPartner =
            ties.HasValue() && ties.StoryRelationshipTypes.empty() &&
            std::ranges::all_of(ties.PersonalRelationshipTypes, [](auto tie) { return Lists(ClosePartners(), tie); });
        if ((flag == StoryFlagChange::AddASignificantOther || flag == StoryFlagChange::AddASpouse) && !isMyPartner) {
            slot.Couple = true;
            RequireSingle();
        }
    }

    void RequireSingle() {
        auto excludesPartners = [](const Written::Slot& slot) {
            return slot.absent && slot.also.empty() && slot.role.empty() && slot.job.empty() && slot.gender.empty() &&
                   slot.age.empty() && slot.has.Empty() && slot.known.empty() &&
                   std::ranges::all_of(ClosePartners(), [&](auto tie) { return Lists(slot.is, reflect::NameOf(tie)); });
        };
        Require(std::ranges::any_of(_story.npcs, excludesPartners),
                R"(a new partner needs the place {"absent": true, "is": ["SignificantOther", "Engaged", "Partner"]})");
    }

    NpcGenerationSettings ReadNewcomer(const Written::Newcomer& written, std::size_t place) {
        NpcGenerationSettings npc;
        ReadTieOfNewcomer(written, npc);
        if (!written.age.empty()) npc.AgeRange = written.age.front();
        // The range counts from my own age, so negative numbers are allowed.
        Require(written.age.size() <= 1 && npc.AgeRange.Min <= npc.AgeRange.Max, "age is one range, relative to mine");

        bool romantic = npc.IsPartner() || npc.IsCrush();
        _header.Adult |= romantic;
        if (npc.IsPartner()) RequireSingle();
        if (std::string gender = Only("gender", written.gender); gender == "Fits") {
            Require(romantic, "\"Fits\" is for a crush or a partner");
            // Remembered by position, because the gender is settled only in AddCopy, once per
            // copy.
            _fitting.emplace_back(_body.Answers.size(), place);
        } else if (gender == "Same") {
            npc.GenderType.RelativeGender = RelativeGenderType::Same;
        } else if (!gender.empty()) {
            npc.GenderType.Gender = Named<Genders>("gender", gender, {Genders::any});
        }

        ReadRanges(written.has, Whose::Theirs, npc.ParametersSettings,
                   {CustomParameterType::Productivity, CustomParameterType::Money}, npc.CustomParametersSettings);
        // Runs before the mark of a known person is added below, which would otherwise be refused
        // as a Generosity set by hand.
        for (const auto& [type, range] : npc.ParametersSettings) {
            Require(range.Min >= 0, "new people get no value below 0");
            Require(type != ParameterType::Generosity, "Generosity cannot be set: people who return are known by it");
        }
        if (!written.known.empty()) {
            // A crush is stored as a story relationship and does not count here, so a crush cannot
            // be known.
            Require(npc.RelationshipType.PersonalRelationshipType != PersonalRelationshipType::None,
                    "who is known must be a friend, an enemy or a partner, or they leave town");
            float mark = GenerosityOfKnown(written.known);
            // The exact value, on the full scale; ReadSlot looks for the same number with a small
            // margin.
            npc.ParametersSettings.push_back({ParameterType::Generosity, {mark, mark}});
        }
        return npc;
    }

    void ReadTieOfNewcomer(const Written::Newcomer& written, NpcGenerationSettings& npc) {
        using Tie = PersonalRelationshipType;
        using Role = RelativeOccupationType;
        // "Crush" belongs to another enum than the other ties and has to be caught before the
        // lookup.
        if (std::string is = Only("is", written.is); is == "Crush")
            npc.RelationshipType.StoryRelationshipType = StoryRelationshipType::Crush;
        else if (!is.empty())
            npc.RelationshipType.PersonalRelationshipType =
                Named<Tie>("is", is, {Tie::None, Tie::Engaged, Tie::Ex, Tie::Lover});
        if (std::string role = Only("role", written.role); !role.empty())
            npc.OccupationType.RelativeOccupationType = Named<Role>("role", role, {Role::None, Role::HigherInPosition});
        else
            Require(!written.is.empty() && !npc.IsCrush(),
                    "without a role they would be in no list of mine: make them Classmate or Colleague");
    }

    // ---- the whole

    /// No answer costs more than I have, and none kills unless it is meant to.
    void AddWhatCostsImply() {
        // The highest cost among the answers counts, since each of them must be open to me. Costs
        // are negative amounts: -200 and -50 give a price of 200, and gains leave it at 0.
        float price = 0, loss = 0;
        for (const StoryAnswer& answer : _body.Answers) {
            for (const auto& [type, amount] : answer.Result.CharacterChanges.CustomParametersChanges)
                if (type == CustomParameterType::Money) price = std::max(price, -amount);
            for (const auto& [type, amount] : answer.Result.CharacterChanges.RegularParametersChanges)
                if (type == ParameterType::Health && amount > MeantDeath) loss = std::max(loss, -amount);
        }
        if (price > 0)
            Mine().CustomParametersCheckSettings.push_back({CustomParameterType::Money, {price, Parameter::Highest}});
        if (loss == 0) return;
        // The loss may be multiplied in play, so the condition allows for it. A multiplier below 1
        // is ignored, which errs on the side of more health.
        for (const auto& [type, multiplier] : SettingsProvider::Get<CommonSettings>().CharacterParametersMultiplier)
            if (type == ParameterType::Health) loss *= std::max(1.f, multiplier);
        // Rounding down and adding 1 leaves more health than is lost: 30 * 1.25 = 37.5 asks for at
        // least 38, and exactly 30 asks for 31.
        Mine().ParametersCheckSettings.push_back({ParameterType::Health, {std::floor(loss) + 1, 100}});
    }

    void CheckAsAWhole() {
        const auto& occupation = Mine().AbsoluteOccupationCheckSettings;
        if (_header.StoryCategory == StoryCategory::Gangs)
            Require(occupation.AsksForGang(), "category Gangs needs \"gang\" on me");
        if (_header.StoryCategory == StoryCategory::StreetGangs)
            Require(occupation.StreetGangHasValue, "category StreetGangs needs gang \"Street\" on me");
        if (_header.Adult) {
            bool minors = OnlyMinors(Mine().AgeCheckSettings);
            // Places that must stay empty are passed over, since nobody of that age takes part.
            for (const NpcConditionsSettings& slot : _header.NpcsConditionsSettings)
                minors |= !slot.UnexistenceRequired && OnlyMinors(slot.AgeCheckSettings);
            Require(!minors, "this story is for adults, and asks for somebody under 18");
        }
        // A list of its own, because CheckStoryValidity clears the one it is given and would wipe
        // out the mistakes found so far.
        std::vector<std::string> problems;
        StoriesUtils::CheckStoryValidity(_header, _body, problems);
        for (const std::string& problem : problems) Refuse(problem);
    }

    /// For those of these genders and sexualities whom the story is for at all.
    void AddCopy(BuiltStory& built, const char* suffix, std::vector<Genders> genders,
                 std::vector<Sexuality> sexualities, NpcGenerationSettings::GenderTypeSettings wanted) const {
        auto narrow = [](auto& asked, auto list) {
            // An empty condition means everybody, so the copy takes its whole group. Otherwise
            // only the overlap stays: a story for women keeps Female in "/others", and "/men" is
            // left with nobody and dropped.
            std::erase_if(list, [&](auto value) { return !asked.empty() && !Lists(asked, value); });
            asked = std::move(list);
            return !asked.empty();
        };
        // Copied, not moved, because the next copy starts from the same header and body.
        BuiltStory::Copy copy{_header, _body};
        CharacterConditionsSettings& mine = copy.Header.CharacterConditionsSettings;
        if (!narrow(mine.GenderCheckSettings.Genders, std::move(genders)) ||
            !narrow(mine.SexualityCheckSettings.Sexualities, std::move(sexualities)))
            return;
        // The id is extended first and then assigned to the key, so that each copy finds its own
        // body, such as "first-date/men".
        copy.Header.StoryBodyContentKey = copy.Header.StoryId += suffix;
        for (auto [answer, place] : _fitting) {
            NpcGenerationSettings& npc = copy.Body.Answers[answer].Result.NpcsGenerationSettings[place];
            npc.GenderType = wanted;
            npc.SexualityType.RelativeSexuality = RelativeSexualityType::Same;
        }
        built.Copies.push_back(std::move(copy));
    }

    // Only referred to, so the written story has to outlive the builder.
    const Written::Story& _story;
    const Lengths _longest;
    StoryHeader _header;
    StoryBody _body;
    std::vector<std::pair<std::size_t, std::size_t>> _fitting; ///< answer and place of each newcomer who "Fits"
    std::string _where;
    std::vector<std::string> _mistakes;
};

} // namespace

BuiltStory BuildStory(const Written::Story& story, StoryType type, bool isTranslation) {
    // Translations pass through the same checks and differ only in the lengths they may have.
    return StoryBuilder(story, type, isTranslation ? LongestInTranslation : LongestInEnglish).Finish();
}

float GenerosityOfKnown(std::string_view name) {
    // Saved lives rely on this number: never change how it is made.
    std::uint32_t hash = 2166136261;
    // This is the 32-bit FNV-1a hash, and its unsigned product wraps by design. The cast keeps
    // bytes above 127 from turning negative, which would change the hash where char is signed.
    for (char c : name) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619;
    // The remainder picks one of 7680 marks, each an odd number of 256ths between 20 and 80: 0
    // gives 20 + 1/256, 128 gives 20 + 257/256. Neighbours are 1/128 apart, which a float holds
    // exactly and which is wider than the margin in ReadSlot.
    return 20 + static_cast<float>(2 * (hash % (60 * 128)) + 1) / 256;
}
