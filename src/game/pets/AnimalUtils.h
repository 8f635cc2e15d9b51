#pragma once

#include "engine/ecs/World.h"
#include "game/model/animals/Dog.h"

struct DefaultPopup;
class Tracker;
enum class NavigationElementType : std::int32_t;

namespace AnimalUtils {

/// Falls with every year, to nothing at twenty.
int GetPriceOfAnimal(int basePrice, int totalYears);
int GetAnnualExpensesOfAnimal(int basePrice);
/// A grown dog has lost some of what its breed is born with.
Parameters<ParameterType>::Members GetParametersOfDog(int baseHealth, int baseHappiness, int baseTraining,
                                                      bool isPuppy);

/// A dog of the kennel or the shelter introduces itself.
DefaultPopup GetPrepareBuyPopup(const Dog& dog, NavigationElementType shopType, std::function<void()> buyCallback,
                                std::function<void()> cancelCallback);
/// The last question before paying.
DefaultPopup GetBuyPopup(const Animal& animal, std::function<void()> buyCallback, std::function<void()> cancelCallback);

/// The farewell: on the day, or when it is `openedIn` the list of the dead.
DefaultPopup GetDeathPopup(ecs::Entity dog, const std::string& content, NavigationElementType openedIn);
/// As often as I like; it costs happiness each time.
void MournResult(const std::string& name);

/// It holds the gold of the town, the country and the world.
bool IsAbsoluteChampion(const Dog& dog);
/// The character has got this animal, there.
void Track(Tracker& tracker, NavigationElementType navElemType, const Animal* animal);

} // namespace AnimalUtils
