/*
 * Runs the kennel and the shelter as two lists of dogs for sale, both built from one template that
 * is told apart by a stock component and a settings type. Opening a list is not yet a visit: Run
 * watches for taps on dogs and starts a visit with the tapped dog as companion. The visit leads
 * through a preview, a confirmation and the payment to HandOver, which moves the dog from the
 * stock to the character and posts the request to name it. The shelter adds its own refusals
 * through AtTheDoor and AtTheDesk.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/pets/AnimalUtils.h"
#include "game/pets/Dogs.h"
#include "game/pets/shops/ChangeAnimalName.h"
#include "game/pets/shops/DogShopSettings.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

REGISTER_SETTINGS(KennelSettings);
REGISTER_SETTINGS(ShelterSettings);
REGISTER_CONTENT_CHECK(ShelterSettings);

void ShelterSettings::Check(ContentFaults& faults) const {
    // DogStock draws a random sex from this list for each dog it makes, which needs at least one
    // entry.
    faults.Require(!GenerationSettings.Sexes.empty(), "Sexes", "there is none");
}

namespace {

/// A list of the dogs that carry `Stock`. A tap on one of them is a visit, which may end with taking it home.
template<class Stock, class ShopSettings> class DogShop : public Activity {
public:
    using ShopName = std::string GlobalDogsShopsComponent::*;
    DogShop(Type type, ShopName name) : Activity(type), _type(type), _name(name) {}

    void Run() override {
        Activity::Run();
        for (ecs::Entity entity : _taps) {
            const auto tap = entity.At<NavElementInteraction>();
            auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
            auto list = NavigationUtils::GetCurrentPoint(ActiveBlocks, NavigationBlockType::Main);
            // Both shops see the same taps, so each checks that the row is a dog from its own
            // stock and that its own list is the one open. A null `row` means that something other
            // than an entity's row was tapped.
            if (row && row->Entity.Has<Stock>() && list && list->Type == _type)
                Start(_type, {.Companion = row->Entity});
        }
    }

    bool CanDisplay(Type) override { return Vitora::Application::IsDogsEnabled(); }
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    bool OnClick(Type) override {
        // At exactly AdultAge the way is open: with 18, a character of 17 gets the popup and one
        // of 18 goes in.
        if (CurrentCharacter()->AgeInYears() >= S().AdultAge) return true;
        // The keys begin with the name of the list type, so each shop needs texts for _title,
        // _content and _button under its own name.
        auto text = [this](const char* key) {
            return LocalizationProvider::GetRandom(S().Localization, reflect::NameOf(_type) + key);
        };
        std::string title = text("_title"), content = text("_content");
        PopupExtensions::ShowAgePopup(title, content, text("_button"));
        return false;
    }
    std::optional<NavigationScreenData> GetScreenData(Type type) override {
        auto data = NavigationUtils::GetElementScreenData(Blocks, NavigationBlockType::Main, type);
        // The title from the element's own data stays when the shops have not been named yet.
        if (ecs::Entity names = _names.Last()) data.Title = names.At<GlobalDogsShopsComponent>().*_name;
        return data;
    }

protected:
    static const ShopSettings& S() { return SettingsProvider::Get<ShopSettings>(); }
    /// Refusals: before the dog is shown, and once it is asked for.
    virtual Steps AtTheDoor(Visit&) { return {}; }
    virtual Steps AtTheDesk(Visit&) { return {}; }

private:
    // Entering the list must not start a visit, because no dog has been chosen at that point; Run
    // does it with the tapped row.
    bool StartsVisit(Type) const override { return false; }
    ActivityAbout About(Type) const override { return {.Words = S().Localization, .NeedsCompanion = true}; }

    // Flow reads the price from the companion while it builds the steps, so a visit must be
    // started with an entity that holds a dog. The desk's refusal stands between preview and
    // confirmation, which lets the player look at a dog that can't be taken home.
    Steps Flow(Visit& started) override {
        auto noMoney = [](Visit& visit) { return Told(visit, "content/not_enough_money"); };
        return {&DogShop::AtTheDoor,
                Ask(&DogShop::Preview),
                &DogShop::AtTheDesk,
                Ask(&DogShop::Confirmation),
                Costs(static_cast<float>(Dogs::On(started.Companion)->Price)),
                Pay({.NoMoney = noMoney}),
                Result(&DogShop::HandOver)};
    }

    static std::string Told(Visit& visit, const std::string& key) {
        return TextEnriching::EnrichText(visit.Text(key), *Dogs::On(visit.Companion));
    }

    DefaultPopup Preview(Visit& visit) {
        return AnimalUtils::GetPrepareBuyPopup(*Dogs::On(visit.Companion), _type, {}, visit.CancelButton().Action);
    }
    DefaultPopup Confirmation(Visit& visit) {
        DefaultPopup popup = AnimalUtils::GetBuyPopup(*Dogs::On(visit.Companion), {}, visit.CancelButton().Action);
        popup.Icon = Dogs::PictureOf(*Dogs::On(visit.Companion));
        return popup;
    }

    /// In the moment of paying, so that no save holds the bill without the dog.
    ResultPopup HandOver(Visit& visit) {
        const auto dog = Dogs::On(visit.Companion);
        // Without this the dog would stay in the shop's list and could be tapped there again, as
        // both tests look for the component.
        visit.Companion.Remove<Stock>();
        visit.Me().AnimalsIds.push_back(dog->Id);
        AnimalUtils::Track(*_tracker, _type, dog.get());
        // One draw, 0 or 1, picks both texts, so that the diary and the popup tell the same story:
        // log/purchase_dog_1 goes with content/purchase_dog_1.
        const std::string telling = "/purchase_dog_" + std::to_string(Chance().Whole(2));
        // The log is passed on without the dog's details filled in, because the name may still
        // change; the naming system fills them in when it settles.
        visit.World.Post(ChangeAnimalNameComponent{dog->Id, visit.Text("log" + telling)});
        return {.ContentText = Told(visit, "content" + telling), .Icon = Dogs::PictureOf(*dog)};
    }

    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};
    ecs::Filter<ecs::Inc<GlobalDogsShopsComponent>> _names{this};
    ecs::Service<ITracker> _tracker{this};
    Type _type;
    ShopName _name;
};

class NavigationElementKennel : public DogShop<KennelComponent, KennelSettings> {
public:
    NavigationElementKennel() : DogShop(Type::Kennel, &GlobalDogsShopsComponent::KennelName) {}
};
REGISTER_SYSTEM(NavigationElementKennel);

class NavigationElementShelter : public DogShop<ShelterComponent, ShelterSettings> {
public:
    NavigationElementShelter() : DogShop(Type::Shelter, &GlobalDogsShopsComponent::ShelterName) {}

private:
    Steps AtTheDoor(Visit&) override { return {Limit(1, {.TooMuch = {"content/next_year_coming", "oops"}})}; }
    Steps AtTheDesk(Visit&) override {
        const auto& model = Vitora::Model::Instance();
        // Counts the animals owned before this one. With a limit of 2, a character with one animal
        // may take another; with two, the shelter refuses unless there is some real estate.
        bool isCrowded = std::ssize(model.GetCharacterAnimalsEntities()) >= S().DogsAmountWithoutHome;
        if (!isCrowded || !model.GetCharacterRealEstateAssetsEntities().empty()) return {};
        return {Refuse("content/dont_have_own_place")};
    }
};
REGISTER_SYSTEM(NavigationElementShelter);

} // namespace
