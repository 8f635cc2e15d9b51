/*
 * The common ground of the activities that a player does with one dog. A request names the kind of
 * activity and the dog's id; the activity of that kind takes it, finds the dog and starts a visit
 * with it as companion. The rest are building blocks for such visits: texts that suit the dog,
 * menus, limits per dog, tracking and the closing event. Limits rest on the tracker, so they count
 * only what has been recorded there.
 */
#include "game/pets/interactions/DogInteraction.h"

#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/communication/CommunicationEvents.h"
#include "game/ui/facade/Model.h"

using namespace Components;

// The two enums are linked by the names of their values alone, so renaming a value in one of them
// makes this throw.
NavigationElementType DogInteraction::ElementOf(DogCommunicationType type) {
    for (Type element : reflect::ValuesOf<Type>())
        if (reflect::NameOf(element) == reflect::NameOf(type)) return element;
    throw std::logic_error("no entry of the menus is called " + reflect::NameOf(type));
}

void DogInteraction::Run() {
    Activity::Run();
    for (ecs::Entity entity : _requests) {
        // Copied, because the entity is destroyed before the dog's id is read.
        const auto request = entity.At<DogCommunication>();
        // Requests for other kinds are left alone for the activity that handles them.
        if (request.Type != _type || !entity.Has<New>()) continue;
        // Used up even if the dog turns out not to be at home, so the request is not tried again.
        entity.Destroy();
        if (ecs::Entity dog = Dogs::Find(Home(), request.DogId); Dogs::IsAtHome(dog))
            Start(ElementOf(_type), {.Companion = dog});
    }
}

ActivityAbout DogInteraction::About(Type) const {
    return {.Words = Words(),
            .Header = "main_title",
            .ParentsPayBelow = SettingsProvider::Get<CommonSettings>().Adulthood(),
            .NeedsCompanion = true};
}

std::string DogInteraction::Told(const Visit& visit, std::string_view key,
                                 const std::vector<StringUtils::Argument>& arguments) {
    const LocalizationProvider::Variants *common = nullptr, *own = nullptr;
    const std::string ownKey = std::string(key) + "/" + reflect::NameOf(DogOf(visit).Maturity());
    // Texts for the dog's maturity join the general ones in a single draw, weighted by their
    // numbers: with 6 general and 2 special texts, the special key is taken when the draw from 8
    // is below 2. If either key is missing there is no draw, and the general key is used.
    const bool hasOwn = LocalizationProvider::TryGetAll(visit.About.Words, ownKey, own) &&
                        LocalizationProvider::TryGetAll(visit.About.Words, key, common) &&
                        Chance().Whole(static_cast<int>(common->size() + own->size())) < std::ssize(*own);
    return TextEnriching::EnrichText(visit.Text(hasOwn ? ownKey : key, arguments), DogOf(visit));
}

std::shared_ptr<DropdownSettings<int>> DogInteraction::Menu(Visit& visit, std::string_view title,
                                                            std::string_view key) const {
    auto dropdown = std::make_shared<DropdownSettings<int>>();
    dropdown->Title = visit.Text(title);
    int place = 0;
    // The key of an entry is its position in the texts, which callers use as an index into their
    // settings.
    for (const std::string& name : LocalizationProvider::GetAll(Words(), key))
        dropdown->Add(TextEnriching::EnrichText(name, DogOf(visit)), place++);
    return dropdown;
}

int DogInteraction::SumOf(const std::vector<DogChange>& changes, ParameterType bar) {
    int sum = 0;
    // A bar may be named more than once, and its amounts add up; one that is not named gives 0.
    for (const DogChange& change : changes)
        if (change.Parameter == bar) sum += change.Amount;
    return sum;
}

int DogInteraction::TimesToday(DogCommunicationType type, const Dog& dog) {
    int times = 0;
    for (const GroupedTracksData& event :
         TrackerUtils::GetGroupedTracksData(*Vitora::Model::Instance().GetTracker(), LifeEventType::DogCommunication))
        times += event.WorldDate == WorldDateModule::CurrentDate() &&
                 event.Has({TrackPairKey::DogsCommunicationType, type}) && event.Has({TrackPairKey::DogId, dog.Id});
    return times;
}

VisitStep DogInteraction::LimitPerDog(int count, std::string tooMuch) const {
    // Captures copies and not the activity itself. The count is taken when the step runs: with a
    // limit of 2, a dog with one recorded visit goes on and one with two is refused.
    return [type = _type, count, tooMuch](Visit& visit) {
        return TimesToday(type, DogOf(visit)) < count ? Steps{} : Steps{Refuse(tooMuch)};
    };
}

// Writes the same pairs that TimesToday looks for. An activity with a limit per dog has to call
// this, or its count stays at 0.
void DogInteraction::Record(Visit& visit) {
    Vitora::Model::Instance().GetTracker()->TrackMany<TrackPair>(
        {{TrackPairKey::LifeEventType, LifeEventType::DogCommunication},
         {TrackPairKey::DogsCommunicationType, _type},
         {TrackPairKey::DogId, DogOf(visit).Id}});
}

void DogInteraction::Finish(Visit& visit) {
    Home().Post(DogCommunicationFinished{_type, {visit.Companion}, std::make_shared<DogCommunicationResultTrigger>()});
}

// Both halves are needed: the mark alone has no effect on a dog that is still owned. The dog stays
// in the world until the year turns, and longer if an unmarked living dog is its child.
void DogInteraction::GiveUp(Visit& visit) {
    std::erase(visit.Me().AnimalsIds, DogOf(visit).Id);
    visit.Companion.At<DogComponent>().MarkToDelete = true;
}

void RequireOneTextEach(ContentFaults& faults, const std::string& field, std::size_t entries,
                        const LocalizedText& words, const std::string& key) {
    // An empty list is a fault too, and is caught before the texts are looked up.
    faults.Require(entries > 0 && LocalizationProvider::GetAll(words, key).size() == entries, field,
                   "is not as long as the texts \"" + key + "\"");
}

void RequireBarsOfDogs(ContentFaults& faults, const std::string& field, const std::vector<DogChange>& changes) {
    using enum ParameterType;
    // Dogs::Bar throws for a bar that a dog lacks, so a wrong entry is better reported here than
    // met in the middle of a visit.
    for (const DogChange& change : changes)
        faults.Require(change.Parameter == Health || change.Parameter == Happiness || change.Parameter == Training,
                       field, "a dog has no " + reflect::NameOf(change.Parameter));
}
