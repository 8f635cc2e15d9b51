/*
 * Carries out a story answer on the character, the cast and the world. ApplyStoryAnswerResult
 * first checks the answer against the cast, then changes the character, plays one emotion, changes
 * the NPCs and asks for new ones. For each person, parameters come first, then custom parameters,
 * then flags, which are looked up in the table of StorySubjects. TrackEventByFlagCondition is a
 * separate step that marks the event behind the story as shown.
 */
#include "game/stories/effects/StoryEffects.h"

#include "engine/Log.h"
#include "game/core/text/Emoji.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/appearance/Reactions.h"
#include "game/ui/bars/RecentChanges.h"

#include <cmath>

using namespace Components;

namespace {

void ApplyCustomParameterChange(ecs::Entity entity, Person& person, CustomParameterChange change) {
    auto [type, delta] = change;
    auto* character = dynamic_cast<Character*>(&person);
    switch (type) {
    // Someone whose occupation yields no productivity keeps everything as it was, but the
    // character still shows the emotion.
    case CustomParameterType::Productivity:
        if (auto productivity = WorldGenerator::ProductivityOf(person.CurrentOccupation.get()))
            productivity->Inc(delta);
        if (character) character->ApplyEmotion(type, delta);
        return;
    case CustomParameterType::Money:
        // SpendAvailableMoney takes a positive sum, so a delta of -200 spends 200. A person
        // without a wallet is passed over.
        if (const Wallet* wallet = entity.TryGet<Wallet>(); wallet && delta > 0)
            wallet->Money->Inc(delta);
        else if (wallet)
            wallet->Money->SpendAvailableMoney(-delta, true);
        return;
    case CustomParameterType::Popularity:
        // Without an occupation there is nowhere to keep popularity, so the emotion is left out as
        // well.
        if (!person.CurrentOccupation) return;
        person.CurrentOccupation->BasePopularity += delta;
        if (character) character->ApplyEmotion(type, delta);
        return;
    default:
        engine::LogError("Not implemented custom parameter type (" + reflect::NameOf(type) + ") in story result");
    }
}

// Picks a single emotion from all the changes of the answer. The lists are copied into the form
// CharacterAnimationByType takes, and it decides which change has priority.
void PlayCharacterAnimation(Character& character, const PersonChanges& changes) {
    CharacterAnimationByType::Changes<ParameterType> regular;
    CharacterAnimationByType::Changes<CustomParameterType> custom;
    for (auto [type, delta] : changes.RegularParametersChanges) regular.emplace_back(type, delta);
    for (auto [type, delta] : changes.CustomParametersChanges) custom.emplace_back(type, delta);
    auto first = CharacterAnimationByType(regular, custom).TryGetPriorityType();
    // A set Parameter means a regular change won; otherwise the custom one did. With no priority
    // type nothing is played.
    if (first && first->Parameter)
        character.ApplyEmotion(*first->Parameter, first->Change);
    else if (first)
        character.ApplyEmotion(first->Custom, first->Change);
}

} // namespace

void StoryEffects::TrackEventByFlagCondition() const {
    StoryFlag flag = _header.CharacterConditionsSettings.StoryFlagCheckSettings.StoryFlag;
    // Flags without a marker have no event to track.
    auto marker = CharacterParametersProvider::MarkerOf(flag);
    if (!marker) return;
    // Only the Cheater flag looks for an open cheating; for any other the pointer is null and the
    // step is skipped.
    if (Cheating* cheating = flag == StoryFlag::Cheater ? _character.OpenCheating() : nullptr)
        cheating->Forgiven = true;
    _character.Tracker.TrackMany<TrackPair>(
        {{TrackPairKey::StoryEventType, StoryEventType::Showed}, {TrackPairKey::StoryParameter, *marker}});
}

void StoryEffects::ApplyStoryAnswerResult(const StoryAnswer& answer) const {
    const StoryResult& result = answer.Result;
    // Changes belong to NPCs by position, so each needs its cast member. The check stands before
    // the first change, so a mismatched answer changes nobody. A cast larger than the list is
    // fine: with three NPCs and two changes the third is left alone.
    if (_cast.Npcs.size() < result.NpcsChanges.size())
        return CommonUtils::SendHandledError("Wrong npc changes count in story answer result. Story ID: " +
                                             _header.StoryId);
    ApplyChangesToPerson(_character.Entity, result.CharacterChanges, answer);
    PlayCharacterAnimation(_character.Character, result.CharacterChanges);
    // A cast member whose entity tests false is skipped without shifting the others.
    for (std::size_t i = 0; i < result.NpcsChanges.size(); ++i)
        if (ecs::Entity npc = _cast.Npcs[i].Entity) ApplyChangesToPerson(npc, result.NpcsChanges[i], answer);
    for (const NpcGenerationSettings& settings : result.NpcsGenerationSettings) GenerateNpc(settings);
    engine::Single<RecentChanges>().Remember(); // no result that follows tells this as its own
}

void StoryEffects::ApplyChangesToPerson(ecs::Entity entity, const PersonChanges& changes,
                                        const StoryAnswer& answer) const {
    Person& person = *entity.At<PersonComponent>().Person;
    for (auto [type, delta] : changes.RegularParametersChanges) {
        Parameter* parameter = person.Parameters->Get(type);
        // One missing parameter is reported and skipped; the remaining changes and the flags still
        // apply.
        if (!parameter) {
            CommonUtils::SendHandledError("The person has no " + reflect::NameOf(type) +
                                          ". Story ID: " + _header.StoryId);
            continue;
        }
        parameter->Inc(delta);
        // A cause that stayed noted would be told of any later death.
        if (type == ParameterType::Health && parameter->Value() <= 0) ChangeParameterHealth(entity, delta, answer);
    }
    for (CustomParameterChange change : changes.CustomParametersChanges)
        ApplyCustomParameterChange(entity, person, change);
    // Flags come last, so their effects see the parameters already changed.
    ApplyFlags(entity, changes);
}

// Notes the story as the cause of death once health has reached zero. Everyone gets the death
// type, but only the character gets a text.
void StoryEffects::ChangeParameterHealth(ecs::Entity entity, float valueDelta, const StoryAnswer& answer) const {
    auto& health = entity.GetOrAdd<HealthComponent>();
    health.DeathType = DeathType::Story;
    if (entity != _character.Entity) return;
    const Character& character = _character.Character;
    health.UseDeathText = true;
    // A loss of 100 or more takes the answer's AgeLog, a smaller one its Text: -100 uses AgeLog,
    // -40 uses Text. Placeholders are filled before the icon is split off.
    health.CauseDeathText = SplitIcon(_cast.Fill(valueDelta <= -100 ? answer.AgeLog : answer.Text, character)).Words;
}

void StoryEffects::ApplyFlags(ecs::Entity entity, const PersonChanges& changes) const {
    const StorySubjects& subjects = StorySubjects::Known();
    // Static because the target keeps a reference to the list, which must not be a temporary.
    static const std::vector<StoryDog> noDogs;
    bool mine = entity == _character.Entity;
    StoryTarget target{_character.World,
                       _character.Tracker,
                       _character.Character,
                       entity,
                       *entity.At<PersonComponent>().Person,
                       mine ? _cast.Dogs : noDogs,
                       _cast.ChosenAssetId};
    // Works for both flag enums. A flag without an effect is logged, except None, which is the
    // normal case of nothing to do.
    auto apply = [&]<class Flag>(Flag flag, const std::map<Flag, StorySubjects::Effect>& effects) {
        if (auto effect = effects.find(flag); effect != effects.end())
            effect->second(target);
        else if (flag != Flag::None)
            engine::LogError("Not implemented story result person flag change (" + reflect::NameOf(flag) +
                             ") in story result");
    };
    // Romantic flags reach an NPC only if Adults holds for the pair and the NPC is not family. A
    // refused flag is dropped silently, while the crime flag below still applies. Testing `!mine`
    // first keeps the character's entity from being asked for an NpcComponent.
    bool forbidden = !mine && IsRomantic(changes.FlagChange) &&
                     (!Adults(target.Character, target.Person) || entity.At<NpcComponent>().Npc->IsFamilyMember());
    if (!forbidden) apply(changes.FlagChange, mine ? subjects.OnCharacter : subjects.OnNpc);
    apply(changes.CrimeFlagChange, subjects.Crimes);
}

void StoryEffects::GenerateNpc(const NpcGenerationSettings& settings) const {
    const Character& character = _character.Character;
    NpcGenerationData npc;
    npc.IsCrush = settings.IsCrush();
    // For a crush the relationship type stays at the default of NpcGenerationData.
    if (!npc.IsCrush) npc.PersonalRelationshipType = settings.RelationshipType.PersonalRelationshipType;
    RelativeOccupationType role = settings.OccupationType.RelativeOccupationType;
    npc.InCharacterOccupation = role == RelativeOccupationType::Classmate || role == RelativeOccupationType::Colleague;
    // The drawn offset is added to the character's age and then raised to the lower bound: outside
    // adult stories, age 4 with a draw of -6 gives 0, not -2.
    npc.Age = WorldDate::FromYears(
        std::max(character.AgeInYears() + settings.AgeRange.GetRandom(), _header.Adult ? AdultAge : 0));
    npc.Gender =
        settings.GenderType.RelativeGender == RelativeGenderType::Same ? character.Gender : settings.GenderType.Gender;
    npc.Sexuality = settings.SexualityType.RelativeSexuality == RelativeSexualityType::Same
                        ? character.Sexuality
                        : settings.SexualityType.Sexuality;
    npc.Parameters = std::make_shared<Parameters<ParameterType>>();
    // Each value is drawn once from its range and kept in a parameter bounded by 0 and 100.
    for (const auto& [type, range] : settings.ParametersSettings)
        npc.Parameters->Add(type, std::make_shared<Parameter>(range.GetRandom(), 0.f, 100.f));
    // Money goes to its own field, any other type to Productivity. Fractions are rounded down, so
    // 12.7 becomes 12.
    for (const auto& [type, range] : settings.CustomParametersSettings)
        (type == CustomParameterType::Money ? npc.Money : npc.Productivity) =
            static_cast<int>(std::floor(range.GetRandom()));
    // Creation is only requested here, so the new NPC is not available to the rest of this answer.
    _character.World.Post(GenerateNpcRequest{_character.Entity.At<CharacterComponent>().WorldId, std::move(npc)});
}
