/*
 * Narrows the stories of the index down to one that suits the character and for which a cast is
 * found. Yearly stories take a category from a shuffled pool kept in the selection object, while
 * themed ones are asked for by theme or id and keep no state there. Either way the headers go to a
 * short-lived search, which drops those whose conditions fail, shuffles the rest and takes the
 * first untold one that can be cast. A failed search may forget told stories and try once more,
 * but only for themes that can repeat.
 */
#include "game/stories/selection/StorySelection.h"

#include "game/core/Choice.h"
#include "game/stories/selection/StoryChecks.h"
#include "game/ui/facade/Application.h"

namespace {

using Categories = std::vector<StoryCategory>;

StoryCategory OneOf(const Categories& categories) { return Extensions::GetRandomElement(categories); }

// The pool depends on gang standing. A street gang member of 15 gets three turns: one category
// drawn from five, one from three, and StreetGangs. At 27 no gang branch fits and the common list
// applies. The branch for GangMemberComponent lists Gangs twice, which gives it two turns out of
// six.
Categories CategoriesFor(const CharacterParametersProvider& me) {
    using enum StoryCategory;
    if (Vitora::Application::IsGangsEnabled()) {
        int age = me.Character.AgeInYears();
        bool inStreetGang = StorySubjects::Known().StreetGangOf(me.Entity).has_value();
        if (inStreetGang && age >= 14 && age <= 17)
            return {OneOf({Family, Parameters, Friends, RandomEvent, Assets}),
                    OneOf({AbsoluteOccupation, OccupationRelations, Love}), StreetGangs};
        if (inStreetGang && age >= 18 && age <= 26)
            return {OneOf({Family, Parameters, Friends}),
                    OneOf({AbsoluteOccupation, OccupationRelations, Love, RandomEvent, Assets}), StreetGangs};
        if (!inStreetGang && me.Entity.Has<Components::GangMemberComponent>())
            return {OneOf({Family, Parameters}), OneOf({Friends, Assets}), RandomEvent, Love, Gangs, Gangs};
    }
    Categories base{Family, Parameters, Friends, RandomEvent, OccupationRelations, AbsoluteOccupation, Love, Assets};
    if (Vitora::Application::IsScenarioEnable()) base.push_back(FirstLife);
    return base;
}

/// `kind` is a theme, a category or none for all categories.
template<class Kind> StoryHeaders CandidatesFor(const Character& character, StoryType type, Kind kind) {
    StoryHeaders found;
    for (const StoryContainer& pack : engine::Single<StoryIndex>().Containers())
        if (pack.Type() == type)
            std::ranges::copy(pack.GetHeaders(character.Gender, character.Sexuality, character.AgeInYears(), kind),
                              std::back_inserter(found));
    return found;
}

// The shared empty list lets this return a reference even when the type is absent.
const std::vector<std::string>& IdsOf(const ParticipantsIds& participants, ParticipantsType type) {
    static const std::vector<std::string> none;
    auto found = participants.find(type);
    return found == participants.end() ? none : found->second;
}

/// One search among candidates.
struct Availability {
    CharacterParametersProvider& Me;
    StoryPeople Npcs; ///< for the slots, unless somebody of the participants is there
    const ParticipantsIds& Participants;
    std::vector<std::string> SkippedAsShown{};

    // The list comes by value because it is thinned here, while the theme search needs its own
    // list whole for a second pass.
    StorySelection::Found TryGetAvailableStory(StoryHeaders candidates) {
        // People named by the participants replace Npcs entirely; if none of their ids is found,
        // the cast falls back to Npcs.
        StoryPeople wanted = Me.NpcsAmong(IdsOf(Participants, ParticipantsType::Npcs));
        std::erase_if(candidates, [&](const StoryHeader* header) {
            return !StoryChecks::CheckCharacterConditions(Me, header->CharacterConditionsSettings);
        });
        for (const StoryHeader* header : ShuffleExtension::Shuffle(candidates)) {
            // Conditions were checked before this, so only stories that are otherwise eligible are
            // noted as shown. When the search fails the loop has seen all of them, which makes the
            // list complete for TryGetStoryOfTheme.
            if (Me.Character.StoriesHistory.Has(header->StoryId))
                SkippedAsShown.push_back(header->StoryId);
            else if (auto cast = StoryCast::Find(Me, *header, wanted.empty() ? Npcs : wanted,
                                                 IdsOf(Participants, ParticipantsType::Dogs)))
                return SelectedStory{header->shared_from_this(), std::move(*cast)};
        }
        return std::nullopt;
    }

    // Suppose two stories pass the conditions and both were told: the first pass returns none and
    // notes both, their history is erased, and the second pass can draw either again. Without the
    // erasing it would skip them just the same.
    StorySelection::Found TryGetStoryOfTheme(ActionReferenceType theme, const StoryHeaders& candidates) {
        auto found = TryGetAvailableStory(candidates);
        if (found || !Utils::Story::CanRepeated(theme)) return found;
        for (const std::string& id : SkippedAsShown) Me.Character.StoriesHistory.Erase(id);
        return TryGetAvailableStory(candidates);
    }
};

} // namespace

void StorySelection::FillCategoriesPool(const CharacterParametersProvider& character) {
    _categoriesPool = ShuffleExtension::Shuffle(CategoriesFor(character));
}

StoryCategory StorySelection::NextCategory(const CharacterParametersProvider& character) {
    // The pool reflects the character at the moment it is filled: one filled at 17 is used up
    // before the choice for 18 is made, unless it is cleared or replaced.
    if (_categoriesPool.empty()) FillCategoriesPool(character);
    StoryCategory next = _categoriesPool.front();
    _categoriesPool.erase(_categoriesPool.begin());
    return next;
}

StorySelection::Found StorySelection::TryGetAgePlusStory(CharacterParametersProvider& me) {
    const auto& packs = engine::Single<StoryIndex>().Containers();
    // Leaves before NextCategory, so that without yearly packs no turn is used up.
    if (std::ranges::count(packs, StoryType::AgePlus, &StoryContainer::Type) == 0) return std::nullopt;
    StoryHeaders candidates = CandidatesFor(me.Character, StoryType::AgePlus, std::optional(NextCategory(me)));
    // The index has nothing in this category for this gender, sexuality and age. The rest of the
    // pool gives way to a new one, and the empty optional searches all categories.
    if (candidates.empty()) {
        FillCategoriesPool(me);
        candidates = CandidatesFor(me.Character, StoryType::AgePlus, std::optional<StoryCategory>());
    }
    ParticipantsIds participants{{ParticipantsType::Dogs, DogsAtHome(me)}};
    return Availability{me, me.Npcs, participants}.TryGetAvailableStory(std::move(candidates));
}

StorySelection::Found StorySelection::TryGetAgePlusStory(CharacterParametersProvider& me,
                                                         const ParticipantsIds& participants,
                                                         const std::string& storyId) {
    const StoryHeader* header = engine::Single<StoryIndex>().Find(StoryType::AgePlus, storyId);
    if (!header) return std::nullopt;
    NextCategory(me); // it takes the turn of a year
    return Availability{me, me.Npcs, participants}.TryGetAvailableStory({header});
}

StorySelection::Found StorySelection::TryGetActionReferenceStory(CharacterParametersProvider& me,
                                                                 ActionReferenceType theme,
                                                                 const std::vector<std::string>& npcIds,
                                                                 const ParticipantsIds& participants) {
    if (theme == ActionReferenceType::None) return std::nullopt;
    return Availability{me, me.NpcsAmong(npcIds), participants}.TryGetStoryOfTheme(
        theme, CandidatesFor(me.Character, StoryType::ActionReference, theme));
}

StorySelection::Found StorySelection::TryGetActionReferenceStory(CharacterParametersProvider& me,
                                                                 const std::string& storyId,
                                                                 const std::vector<std::string>& npcIds,
                                                                 const ParticipantsIds& participants) {
    const StoryHeader* header = engine::Single<StoryIndex>().Find(StoryType::ActionReference, storyId);
    if (!header) return std::nullopt;
    return Availability{me, me.NpcsAmong(npcIds), participants}.TryGetStoryOfTheme(header->ActionReferenceType,
                                                                                   {header});
}
