/*
 * Holds what visits in company share: who may be offered as a companion, how that companion's
 * enjoyment is shown, and what follows on the person's screen or with the dog. Offer adds the
 * choice to a popup. After the visit, ShowEnjoyment turns a number into a bar and a face and keeps
 * the reaction with the visit, where React later finds it. The helpers for dogs, sympathy and
 * speech do nothing when their condition fails, so a flow can call them without asking first.
 */
#include "game/activities/companion/Outing.h"

#include "game/life/people/NpcScreenController.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/facade/Model.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

REGISTER_SETTINGS(CooperativeActivitiesSettings);

// Each bound belongs to the better reaction: 0.29 is Negative, 0.3 is Neutral and 0.6 is already
// Positive.
ReactionType CooperativeActivitiesSettings::GetReactionTypeByEnjoyment(float enjoyment) {
    return enjoyment < 0.3f   ? ReactionType::Negative
           : enjoyment < 0.6f ? ReactionType::Neutral
                              : ReactionType::Positive;
}

// All three limits are inclusive, and the age is asked of both people.
bool ICoopActivitySettings::IsEnable(const Character& character, const Npc& npc) const {
    return character.AgeInYears() >= _minAge && npc.AgeInYears() >= _minAge &&
           Companions::Of(npc, ParameterType::Relationship).Value() >= _relationshipMin;
}

namespace {

// Kept with the visit between its result and the step after it, so that the popup and the person's
// screen show the same reaction.
struct CompanionReaction {
    ReactionType Value = ReactionType::Neutral;
};

const ReactionPool& CompanionFaces() { return SettingsProvider::Get<CooperativeActivitiesSettings>().ReactionsPool; }

// Offers living people with a relationship who are old enough and close enough. PartnersFirst
// lifts only the relationship limit: a partner below the minimum age is still left out, unless
// WholeFamily lets them in as a relative.
void AddPeople(DropdownSettings<Company>& dropdown, const Companions::Choice& choice, int minAge) {
    for (ecs::Entity entity : Vitora::Model::Instance().GetAliveNpcEntities()) {
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        const bool oldEnough = npc.AgeInYears() >= minAge || (choice.WholeFamily && npc.IsFamilyMember());
        if (!npc.IsRelationship() || !oldEnough) continue;
        float relationship = Companions::Of(npc, ParameterType::Relationship).Value();
        bool first = choice.PartnersFirst && npc.IsClosePartner();
        // At a minimum of 50, somebody at exactly 50 is offered, but not with OnlyAboveMin.
        bool close =
            choice.OnlyAboveMin ? relationship > choice.RelationshipMin : relationship >= choice.RelationshipMin;
        if (!first && !close) continue;
        dropdown.Add(npc.FullNameAndRelationship(), {entity});
        // Moves the entry just added from the end to the second place, behind the one for going
        // alone: alone, A, B, P becomes alone, P, A, B. A partner found later therefore stands
        // before an earlier one.
        if (auto& entries = dropdown.DropdownContent; first)
            std::rotate(entries.begin() + 1, entries.end() - 1, entries.end());
    }
}

// Walks the character's own animal ids on the outside, so the dogs are listed in that order and
// dogs of others are left out.
void AddDogs(DropdownSettings<Company>& dropdown, Visit& visit) {
    auto dogs = Vitora::Model::Instance().GetEntities<DogComponent, DeadAnimalComponent, StolenDogComponent>();
    for (const std::string& id : visit.Me().AnimalsIds)
        for (ecs::Entity entity : dogs)
            if (const Dog& dog = *entity.At<DogComponent>().Dog; dog.Id == id)
                dropdown.Add(dog.Name + " (" + text::Lower(visit.Text("your_dog")) + ")", {entity});
}

} // namespace

namespace Companions {

void Offer(Visit& visit, DefaultPopup& popup, const Choice& choice) {
    if (visit.CompanionNpc() || DogOf(visit)) return;
    auto dropdown = std::make_shared<DropdownSettings<Company>>();
    dropdown->Title = visit.Text(choice.Title);
    // Has to be the first entry, since AddPeople rotates partners in behind it and counts on its
    // being there.
    dropdown->Add(visit.Text(choice.Alone), {});
    AddPeople(*dropdown, choice, visit.About.MinAge);
    if (choice.Dogs) AddDogs(*dropdown, visit);
    popup.DropdownSettings.insert(popup.DropdownSettings.begin(), dropdown);
}

// A dog that has died during the visit counts as none, so callers need only test the pointer.
std::shared_ptr<Dog> DogOf(const Visit& visit) {
    const auto* dog = visit.Companion.TryGet<DogComponent>();
    return dog && !visit.Companion.Has<DeadAnimalComponent>() ? dog->Dog : nullptr;
}

std::string NameOf(const Npc& companion) { return ScreenUtils::AtHome(companion, companion.FirstName); }

Parameter& Of(const IParametersOwner& companion, ParameterType type) { return *companion.Parameters->Get(type); }

// Call it only when the companion is a person, since npc is used without a test. An empty title is
// replaced by one that fits the person's gender.
void ShowEnjoyment(Visit& visit, ResultPopup& result, float enjoyment, std::string title) {
    auto npc = visit.CompanionNpc();
    if (title.empty()) title = visit.Text(npc->Gender == Genders::Male ? "his_enjoyment" : "her_enjoyment");
    result.AddStatusBar({.Title = std::move(title), .Value = enjoyment});
    ReactionType reaction = CooperativeActivitiesSettings::GetReactionTypeByEnjoyment(enjoyment);
    visit.Kept<CompanionReaction>().Value = reaction;
    result.AddPerson(npc);
    auto faces = CompanionFaces().Rows();
    // When the pool has no face for this reaction and age stage, the result still shows the
    // person, with PersonEmotion left as it was.
    if (const auto* face = SimpleReactionsPool::Find(faces, reaction, npc->GetAgeStage()))
        result.PersonEmotion = {{AnimationUtils::IdentifyEmotionForAnimation(face->AnimationType)}, true};
    // Their own screen shows the same person, who would go on making that face.
    result.AddButton({.Title = visit.Text("ok"), .Action = [npc] { npc->ApplyEmotion(Emotion::Neutral); }});
}

// Belongs after ShowEnjoyment, which keeps the reaction that is played here. With a dog or alone
// it does nothing.
void React(Visit& visit) {
    if (visit.CompanionNpc())
        CommunicationUtils::PlayReactionAnim(visit.Companion, CompanionFaces(), visit.Kept<CompanionReaction>().Value);
}

void BringDogHome(Visit& visit) {
    if (DogOf(visit))
        visit.World.Post(DogCommunicationFinished{
            DogCommunicationType::TravelWithDog, {visit.Companion}, std::make_shared<DogCommunicationResultTrigger>()});
}

void RaiseSympathy(Visit& visit, float amount) {
    // Both the character and the companion must be adults; otherwise, or without a person, nothing
    // changes.
    if (auto npc = visit.CompanionNpc(); npc && Adults(visit.Me(), *npc)) Of(*npc, ParameterType::Sympathy).Inc(amount);
}

bool IsOnTheirScreen() {
    // There may be no current point at all, which counts as being elsewhere.
    auto point = Vitora::Model::Instance().GetCurrentNavPoint();
    return point && (point->Type == NavigationElementType::NpcScreen ||
                     point->Type == NavigationElementType::CooperativeActivity);
}

void Say(Visit& visit, std::string_view key) {
    if (IsOnTheirScreen()) EventSystem::Send(BubbleTextComponent{visit.Text(key)});
}

} // namespace Companions
