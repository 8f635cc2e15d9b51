#pragma once

#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/pets/Dogs.h"
#include "game/social/CommunicationComponents.h"

class ContentFaults;

/// What happens after a tap on a tile of a dog's screen: a visit with that dog as companion. The tile itself is a row
/// of the table in DogTiles.cpp. PlayWithDog.cpp is one to copy.
class DogInteraction : public Activity {
public:
    void Run() override;

    static NavigationElementType ElementOf(DogCommunicationType type);
    /// What `Record` has counted for this dog at this date.
    static int TimesToday(DogCommunicationType type, const Dog& dog);

protected:
    explicit DogInteraction(DogCommunicationType type) : Activity(std::set<Type>{}), _type(type) {}

    /// Its file of texts; "main_title" heads the popups.
    virtual LocalizedText Words() const = 0;

    static Dog& DogOf(const Visit& visit) { return *Dogs::On(visit.Companion); }
    /// With the tags filled for the dog. A puppy and an old dog have lines of their own beside the common ones, under
    /// "key/Puppy" and "key/Old".
    static std::string Told(const Visit& visit, std::string_view key,
                            const std::vector<StringUtils::Argument>& arguments = {});
    /// A key whose variants name the entries of a list in the settings, one each.
    std::shared_ptr<DropdownSettings<int>> Menu(Visit& visit, std::string_view title, std::string_view key) const;

    static int SumOf(const std::vector<DogChange>& changes, ParameterType bar);

    /// Ends the visit with a word when this dog has had so many at this date.
    Step LimitPerDog(int count, std::string tooMuch) const;
    void Record(Visit& visit);
    /// Scenes wait for this.
    void Finish(Visit& visit);
    /// The dog is no longer mine, and leaves the world with the year.
    static void GiveUp(Visit& visit);

private:
    ActivityAbout About(Type) const final;

    ecs::Filter<ecs::Inc<Components::DogCommunication>> _requests{this};
    DogCommunicationType _type;
};

/// For content checks: a key has one variant for each entry of a list.
void RequireOneTextEach(ContentFaults& faults, const std::string& field, std::size_t entries,
                        const LocalizedText& words, const std::string& key);
/// The same: a dog has the bars that these change.
void RequireBarsOfDogs(ContentFaults& faults, const std::string& field, const std::vector<DogChange>& changes);
