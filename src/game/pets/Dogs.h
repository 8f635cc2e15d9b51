#pragma once

#include "game/model/animals/DogComponents.h"
#include "game/model/animals/DogSettings.h"

struct InfoBarSettings;

/// Small questions that everything about dogs asks.
namespace Dogs {

/// None for an entity that is no dog.
std::shared_ptr<Dog> On(ecs::Entity entity);
/// Living or dead; none when it has left the world.
ecs::Entity Find(ecs::World& world, const std::string& id);
bool IsMine(const Dog& dog);
/// Mine, and not stolen.
bool IsAtHome(ecs::Entity entity);
std::vector<std::shared_ptr<Dog>> Mine();

/// The years that it lived, or has lived so far.
int AgeOf(ecs::Entity entity);
/// Its `Appearance`, gone grey where it is old.
std::string PictureOf(const Dog& dog, int age);
inline std::string PictureOf(const Dog& dog) { return PictureOf(dog, dog.AgeInYears()); }
inline const DogsCommonSettings::TextResources& Words() { return DogsCommonSettings::Get().Localization; }
/// A name that the player typed, unless it is blank. It never becomes markup.
void Rename(Animal& animal, const std::string& typed);
/// For the dice beside a popup's first input.
void ProposeName(AnimalSex sex);

Parameter& Bar(const Dog& dog, ParameterType type);
/// Changes the dog, and shows from where to where.
InfoBarSettings Apply(const Dog& dog, DogChange change, std::string title = {});

/// The first of the highest rank; none for a dog without any.
const DogTrophy* BestTrophy(const Dog& dog);
void Award(Dog& dog, DogChampionshipCup cup, int points);
inline const DogTrophiesCommonSettings& Cups() { return SettingsProvider::Get<DogTrophiesCommonSettings>(); }
std::string PictureOf(const DogTrophy* trophy);

/// What it has done for its litters this year is not saved, but no look at the phone rests it.
void NoteMatings(const Dog& dog);
void RecallMatings(Dog& dog);
/// Two years or more, and not old.
bool IsOfBreedingAge(const Dog& dog);
inline constexpr int BreedingAge = 2;
/// Those at home with whom it could have puppies this year.
std::vector<std::shared_ptr<Dog>> MatesOf(const Dog& dog);

} // namespace Dogs
