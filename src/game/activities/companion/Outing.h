#pragma once

#include "game/activities/common/Activity.h"
#include "game/activities/common/Rewards.h"
#include "game/activities/companion/CoopSettings.h"

class Dog;

/// Something to do alone or in company. On somebody's screen it is not listed itself: its invitation is.
class Outing : public Activity {
public:
    explicit Outing(Type type) : Activity(type), _kind(type) {}
    bool CanDisplay(Type) override { return !NpcInChain(); }

protected:
    const ICoopActivitySettings& Coop() const { return *ICoopActivitySettings::Of(_kind); }
    ActivityAbout About(Type) const override {
        return {.MinAge = Coop()._minAge, .Words = Coop()._text, .Title = "title", .Description = "description"};
    }

private:
    Type _kind;
};

/// What visits in company share.
namespace Companions {

struct Choice {
    std::string Title, Alone = "go_alone"; ///< keys
    float RelationshipMin = 0;
    bool OnlyAboveMin = false;
    /// A close partner is offered whatever the relationship, and before all others.
    bool PartnersFirst = false;
    bool Dogs = false;
    /// Relatives who are too young for it come along all the same.
    bool WholeFamily = false;
};
/// Puts the dropdown of companions before the popup's others, unless the visit has one already. Who comes along is as
/// old as the activity asks.
void Offer(Visit& visit, DefaultPopup& popup, const Choice& choice);

/// None when the companion is no dog, or is gone.
std::shared_ptr<Dog> DogOf(const Visit& visit);
/// As I call them: "Mum", or a first name.
std::string NameOf(const Npc& companion);
Parameter& Of(const IParametersOwner& companion, ParameterType type);

/// Gives a result the person's bar, for an enjoyment from 0 to 1, and their face with the reaction to it.
void ShowEnjoyment(Visit& visit, ResultPopup& result, float enjoyment, std::string title = {});
/// A step for after that result: the face on the person's own screen answers too.
void React(Visit& visit);
/// The last step of a trip: a dog that came along may start a scene on the way back.
void BringDogHome(Visit& visit);
/// Sympathy is attraction, so only adults gain any.
void RaiseSympathy(Visit& visit, float amount);
/// The person's screen is open, or its list of things to do together.
bool IsOnTheirScreen();
/// In the speech bubble of that screen.
void Say(Visit& visit, std::string_view key);
inline const char* Verdict(bool good) { return good ? "babble/positive" : "babble/negative"; }

} // namespace Companions
