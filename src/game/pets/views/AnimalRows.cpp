// Dogs and their cups in the lists: mine, the kennel's and the shelter's.

#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/pets/Dogs.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/screens/ActionsScreenController.h"

using namespace Components;

namespace {

// Gives every animal a single row that serves my own list and both shops. The row's callbacks ask
// which list is open at the time of the call and decide from that whether the animal is shown and
// how it is described, so a dog that changes hands needs no new row.
class NavigationElementsAnimal : public ecs::System {
    using Type = NavigationElementType;
    ecs::Filter<ecs::Inc<AnimalComponent>, ecs::Exc<ToDestroyRequest>> _animals{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    // Must stay below `_blocks`, which it is given on construction, since members are initialised
    // in the order of their declaration.
    EntityRows _rows{_blocks, {NavigationBlockType::Main, NavigationBlockType::Menu}};

public:
    void Init() override {
        _rows.Follow(_animals, [this](ecs::Entity animal) { Add(animal); });
    }

    /// Sold, given away, stolen or dead: the screen of a dog does not outlast its place at home.
    void Run() override {
        // If the main screen is busy, nothing is posted and the test is repeated on the next run,
        // so the dog's screen closes as soon as the way is clear.
        auto point = NavigationUtils::GetCurrentPoint(_activeBlocks);
        if (point && point->Type == Type::DogScreen && !Dogs::IsAtHome(NavigationUtils::EntityOf(*point)) &&
            Vitora::Model::Instance().AllClearOnMainScreen())
            Home().Post(NavigationBack{});
    }

private:
    Type CurrentList() const {
        auto point = NavigationUtils::GetCurrentPoint(_activeBlocks);
        // Unknown stands for no open list; IsListed then shows nothing.
        return point ? point->Type : Type::Unknown;
    }

    void Add(ecs::Entity animal) {
        auto row = std::make_shared<EntityElement>(std::set{Type::DogScreen}, animal);
        // The row can be asked about an entity that is already gone, so it tests for life first.
        row->IsEnableAction = [](ecs::Entity entity, Type) { return entity.Alive(); };
        row->CanDisplayAction = [this](ecs::Entity entity, Type) { return IsListed(entity); };
        // A click opens the dog's screen from my own list alone. In the shops the answer is false,
        // and the tap is taken up by the shop's own system as the start of a visit.
        row->OnClickAction = [this](ecs::Entity entity, Type) {
            return entity.Alive() && CurrentList() == Type::AssetsScreen;
        };
        row->GetButtonDataAction = [this](ecs::Entity entity, Type, INavigationElement&) {
            auto dog = Dogs::On(entity);
            // An entity without a dog gives no button data instead of a dereferenced null pointer.
            return dog ? std::optional(Button(*dog)) : std::nullopt;
        };
        row->GetScreenDataAction = [](ecs::Entity entity, Type) {
            auto dog = Dogs::On(entity);
            return dog ? std::optional(NavigationScreenData{Dogs::PictureOf(*dog), dog->Name}) : std::nullopt;
        };
        _rows.Add(std::move(row));
    }

    // Needs the shop's component as well as the matching list, so dogs that belong to nobody, such
    // as the generated parents of kennel puppies, appear nowhere.
    bool IsListed(ecs::Entity entity) const {
        const Type list = CurrentList();
        if (list == Type::AssetsScreen) return Dogs::IsAtHome(entity);
        return (list == Type::Kennel && entity.Has<KennelComponent>()) ||
               (list == Type::Shelter && entity.Has<ShelterComponent>());
    }

    // Price and bars are filled in whatever the list; the view chosen in AddDogRow decides which
    // of them is seen. The arrow, by contrast, depends on the list, because a shop's row leads to
    // no screen.
    NavigationButtonData Button(const Dog& dog) const {
        NavigationButtonData data{.Icon = Dogs::PictureOf(dog),
                                  .Title = dog.Name,
                                  .Description = DescriptionOf(dog),
                                  .MoneyValue = static_cast<float>(dog.Price),
                                  .CanTransition = CurrentList() == Type::AssetsScreen};
        for (ParameterType bar : {ParameterType::Happiness, ParameterType::Training})
            data.SliderViewData.push_back(
                {CommonText("parameter_" + reflect::NameOf(bar)), Dogs::Bar(dog, bar).NormalizedValue()});
        return data;
    }

    // The order of the values differs between lists: the first is the age in the shelter's text
    // but the sex in the other two. A text moved from one to the other needs its placeholders
    // changed.
    std::string DescriptionOf(const Dog& dog) const {
        const auto& words = Dogs::Words();
        const std::string sex = words.GetSex(dog.Sex), breed = words.GetBreedName(dog.Breed);
        if (CurrentList() == Type::Shelter)
            return text::UpperFirst(
                StringUtils::Format(words.ShelterDogButtonDescription(), {dog.AgeInYears(), sex, breed}));
        const std::string stage = text::Lower(words.GetMaturity(dog.Maturity()));
        return text::UpperFirst(StringUtils::Format(
            words.Get(CurrentList() == Type::Kennel ? "row/kennel" : "row/mine"), {sex, breed, stage}));
    }
};
REGISTER_SYSTEM(NavigationElementsAnimal);

/// A dog of mine with its bars, or one that has died.
class AnimalButtonView : public NavigationButton {
protected:
    void Begin(const NavigationButtonData& data) override {
        // Bars are added here and not in Setup, so that Setup can be run again with new data
        // without adding a second set.
        for (const SliderViewData& bar : data.SliderViewData) _bars.Add<RowBarView>(bar);
        Setup(data);
    }
    void Setup(const NavigationButtonData& data) override {
        _button.Text = data.Title;
        _button.Icon = data.Icon;
        _description = data.Description;
        _arrow.Active = data.CanTransition;
    }

private:
    ui::List _bars{this, "bars"};
};

class AnimalButtonWithPriceView : public AnimalButtonView {
public:
    // Shares the base view's template, so a change to that template touches both kinds of row.
    std::string Template() const override { return "AnimalButtonView"; }

private:
    // Does not call the base Begin, which is why a dog for sale gets a price and no bars.
    void Begin(const NavigationButtonData& data) override {
        _price = MathUtils::ToMoneyShortString(data.MoneyValue);
        Setup(data);
    }

    ui::Text _price{this, "price"};
};

void AddDogRow(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
    // The choice is made when the row is added and rests on whether the dog is at home, not on
    // which list is open.
    if (Dogs::IsAtHome(NavigationUtils::EntityOf(*point)))
        ListButtonKinds::Add<AnimalButtonView>(rows, point);
    else
        ListButtonKinds::Add<AnimalButtonWithPriceView>(rows, point);
}
LISTS_ENTRIES_BY(DogScreen, AddDogRow);
LISTS_ENTRIES_WITH(DeadAnimalScreen, AnimalButtonView);

// ---- cups

class DogTrophiesScreenSystem : public NavigationDoor {
    using Type = NavigationElementType;

public:
    DogTrophiesScreenSystem() : NavigationDoor(NavigationBlockType::Main, {Type::DogTrophiesScreen, Type::DogTrophy}) {}
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    // The entry for cups appears once at least one of my dogs has won something.
    bool CanDisplay(Type) override {
        return std::ranges::any_of(Dogs::Mine(), [](const auto& dog) { return !dog->Trophies.empty(); });
    }
};
REGISTER_SYSTEM(DogTrophiesScreenSystem);

/// There is nothing behind a cup, so it is no button.
class DogTrophyButtonView : public ListRow {
public:
    DogTrophyButtonView(const DogTrophy& trophy, const Dog* winner) {
        const auto& words = Dogs::Cups().Localization;
        // Whole years since the cup was received; the number both selects the wording and is
        // filled into it as the second value, after the points.
        const int yearsAgo = (WorldDateModule::CurrentDate() - trophy.ReceiveDate).TotalYears();
        _title = words.GetTrophyName(trophy.Type.ChampionshipCup);
        _trophyInfo = StringUtils::Format(words.ButtonDescription(yearsAgo), {trophy.DogPoints, yearsAgo});
        _icon.Picture = Dogs::PictureOf(&trophy);
        // Without a winner the line about the dog is left untouched; AddCupRows passes null where
        // the dog is already plain from the screen before.
        if (winner) _dogInfo = winner->Name + ", " + Dogs::Words().GetBreedName(winner->Breed);
    }

private:
    ui::Text _title{this, "title"}, _dogInfo{this, "dogInfo"}, _trophyInfo{this, "trophyInfo"};
    ui::Image _icon{this, "icon"};
};

/// Those of the dog from whose screen I came, else those of all my dogs.
void AddCupRows(ui::List& rows, const std::shared_ptr<NavigationPoint>&) {
    // Null when the player did not come from a dog's screen. The cups of all my dogs are then
    // mixed in one list, and each row has to name its winner.
    const auto shown = Vitora::Model::Instance().GetLastDogFromNavChain();
    // Both branches end up as one temporary vector, which the range-for keeps alive for the length
    // of the loop.
    for (const auto& dog : shown ? std::vector{shown} : Dogs::Mine())
        for (const auto& trophy : dog->Trophies) rows.Add<DogTrophyButtonView>(*trophy, shown ? nullptr : dog.get());
}
LISTS_ENTRIES_BY(DogTrophy, AddCupRows);

} // namespace
