// The day on which a dog dies, and the list in which it is remembered.

#include "game/pets/DeadAnimals.h"

#include "engine/ecs/Catalog.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSettings.h"
#include "game/health/DeathSystem.h"
#include "game/pets/AnimalUtils.h"
#include "game/pets/Dogs.h"
#include "game/social/communication/Speech.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/screens/ListSections.h"

using namespace Components;

REGISTER_SETTINGS(DeadAnimalSettings);

namespace {

/// Stands under the night sky of a popup, as people do.
class RememberedDogView : public ui::View {
public:
    // The picture is set once, when the view is made.
    explicit RememberedDogView(const std::string& picture) { _picture.Picture = picture; }

private:
    ui::Image _picture{this, "picture"};
};

void HideDogPopup() { Vitora::Model::Instance().Send(HideCurrentPopup{}); }

} // namespace

// Serves both the day of death and a later look from the list; `openedIn` changes only the title
// and the icon. The entity must hold a dog, since it is used without a check. The age is asked of
// the entity, and both maturity and picture are derived from that same number, so the three agree.
DefaultPopup AnimalUtils::GetDeathPopup(ecs::Entity entity, const std::string& content,
                                        NavigationElementType openedIn) {
    const auto& settings = DeadAnimalSettings::Get();
    const auto dog = Dogs::On(entity);
    const int age = Dogs::AgeOf(entity);
    const bool fromList = openedIn == NavigationElementType::DeadNpcDirectory;
    DefaultPopup popup;
    popup.HeaderText = fromList ? settings.Text("title") : CommonText("death_of_the_animal");
    popup.Icon = fromList ? settings.Icon : SettingsProvider::Get<DeathSettings>().NpcDeadIcon;
    popup.ContentText = StringExtensions::SizeTag(dog->Name, 65) + "\n\n" + TextEnriching::EnrichText(content, *dog);
    const Maturity maturity = DogsCommonSettings::Get().GetPreset(dog->Breed).GetMaturity(age);
    popup.InfoTextSettings = {{settings.Text("death_age"), std::to_string(age)},
                              {CommonText("sex"), text::UpperFirst(Dogs::Words().GetSex(dog->Sex))},
                              {Dogs::Words().Maturity(), Dogs::Words().GetMaturity(maturity)},
                              {Dogs::Words().Prizes(), std::to_string(dog->Trophies.size())}};
    // Keeps its own copy of the name, because the click comes after this function has returned.
    // Mourning goes before hiding: while the farewell is still the current popup, `MournResult`
    // can place its answer right behind it.
    auto mourn = [name = dog->Name] {
        MournResult(name);
        HideDogPopup();
    };
    popup.ActionsSettings = {{.Title = CommonText("npc_dead_no_matter"), .Action = HideDogPopup},
                             {.Title = TextEnriching::EnrichText(settings.Text("mourn_btn"), *dog), .Action = mourn}};
    // The view does not exist yet, so the picture is worked out now and put on the stage once the
    // popup has been set up.
    popup.SetupComplete = [picture = Dogs::PictureOf(*dog, age)](DefaultPopupView& view) {
        view.Find<ui::List>("stage")->Add<RememberedDogView>(picture);
    };
    return popup;
}

void AnimalUtils::MournResult(const std::string& name) {
    const auto& settings = DeadAnimalSettings::Get();
    const auto me = Vitora::Model::Instance().GetCharacter();
    // Picks the text for the character and puts the pet's name into it; the popup and the age log
    // both go through here.
    auto words = [&](const char* key) { return StringUtils::Format(ToldTo(*me, settings.Localization, key), {name}); };
    ShowPopup result(DefaultPopup{.HeaderText = settings.Text("title"),
                                  .ContentText = words("result"),
                                  .Icon = settings.Icon,
                                  .ActionsSettings = {{.Title = CommonText("ok"), .Action = HideDogPopup}},
                                  .Accent = "plum"});
    // Right behind the farewell, whatever else the year still has to tell.
    if (auto& queues = PopupQueueManager::Instance(); queues.HasCurrent())
        queues.AddNext(queues.CurrentQueueId(), std::move(result));
    else
        Vitora::Model::Instance().Send(std::move(result));
    me->AgeLog.AddRecord(words("result_log"));
    // The loss is drawn anew on every call, 5 to 15 points with the default settings, and nothing
    // here counts earlier mournings.
    me->Parameters->Get(ParameterType::Happiness)->Dec(static_cast<float>(settings.HappinessReduce.GetRandom()));
}

namespace {

// Turns each death request into a dead dog, a line in the owner's log and a farewell popup. The
// dog's entity is marked and not destroyed, because the list of the dead is built from it.
class DeathAnimalSystem : public ecs::System {
    ecs::Filter<ecs::Inc<DeathAnimalComponent>> _requests{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    void Run() override {
        for (ecs::Entity request : _requests) {
            // Copied before the request is destroyed, as `Die` still needs the texts and the id.
            const auto death = request.At<DeathAnimalComponent>();
            request.Destroy();
            // A request whose dog cannot be found is used up without any effect.
            if (ecs::Entity dog = Dogs::Find(Home(), death.Id)) Die(dog, death);
        }
    }

private:
    void Die(ecs::Entity entity, const DeathAnimalComponent& death) {
        const auto dog = Dogs::On(entity);
        // Fixes the age and the reason at this moment. The mark comes before the popup is built,
        // and the stored reason lets the list show the same farewell again later.
        entity.Put(DeadAnimalComponent{.DeathReason = death.DeathReason, .DeathAge = dog->AgeInYears()});
        // Without a character the dog is still marked as dead, but nothing is logged or shown.
        for (ecs::Entity owner : _characters) {
            owner.At<CharacterComponent>().Character->AgeLog.AddRecord(TextEnriching::EnrichText(death.Log, *dog));
            // The owner's own death clears away every popup that has not come before it.
            QueueAlone(ShowPopup(AnimalUtils::GetDeathPopup(entity, death.DeathReason, NavigationElementType::Unknown)),
                       owner.Has<DeathProcess>() ? PopupQueueOrder::Start : PopupQueueOrder::Default);
        }
    }
};
REGISTER_SYSTEM(DeathAnimalSystem);

// Gives dead dogs their rows in the list of the dead. It watches the components and not the death
// requests, so it does not depend on `DeathAnimalSystem` directly; the mark on the entity is all
// that links the two.
class NavigationElementsDeadAnimal : public ecs::System {
    using Type = NavigationElementType;
    // Both components are needed: the mark supplies the reason, the dog its name, breed and
    // picture.
    ecs::Filter<ecs::Inc<DeadAnimalComponent, DogComponent>> _dead{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    EntityRows _rows{_blocks, {NavigationBlockType::Main}};

public:
    void Init() override {
        // The callback captures this system, whose filters the row's own actions use later.
        _rows.Follow(_dead, [this](ecs::Entity dead) { Add(dead); });
    }

private:
    void Add(ecs::Entity dead) {
        auto row = std::make_shared<EntityElement>(std::set{Type::DeadAnimalScreen}, dead);
        row->IsEnableAction = [](ecs::Entity entity, Type) { return entity.Alive(); };
        // The row shows only while the main block stands at the directory of the dead and the
        // entity still bears the mark. With no current point it stays hidden.
        row->CanDisplayAction = [this](ecs::Entity entity, Type) {
            auto list = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Main);
            return entity.Has<DeadAnimalComponent>() && list && list->Type == Type::DeadNpcDirectory;
        };
        // A click opens the farewell again from the stored reason. Passing the directory as the
        // place of opening selects the list's title and icon.
        row->OnClickAction = [this](ecs::Entity entity, Type) {
            if (const auto* death = entity.TryGet<DeadAnimalComponent>())
                Home().Post(ShowPopup(AnimalUtils::GetDeathPopup(entity, death->DeathReason, Type::DeadNpcDirectory)));
            return false;
        };
        row->GetButtonDataAction = [](ecs::Entity entity, Type, INavigationElement&) {
            const auto dog = Dogs::On(entity);
            // The entity may no longer hold a dog; the button is then left empty.
            if (!dog) return NavigationButtonData{};
            return NavigationButtonData{.Icon = Dogs::PictureOf(*dog, Dogs::AgeOf(entity)),
                                        .Title = dog->Name,
                                        .Description = Dogs::Words().GetBreedName(dog->Breed)};
        };
        // Takes the usual data for the screen type and replaces just the title with the dog's
        // name, if there is a dog.
        row->GetScreenDataAction = [this](ecs::Entity entity, Type type) {
            auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
            if (auto dog = Dogs::On(entity)) data.Title = dog->Name;
            return data;
        };
        // The row is moved away here, so all its actions have to be set before.
        _rows.Add(std::move(row));
    }
};
REGISTER_SYSTEM(NavigationElementsDeadAnimal);

// Puts dead animals under a heading of their own; any other entry gets an empty answer and no
// heading from here.
ListSections::Entries DepartedAnimals(const ListSections::SectionQuestion& ask) {
    if (!NavigationUtils::EntityOf(ask.Point).Has<DeadAnimalComponent>()) return {};
    return {ListSections::Titled("departed_animals")};
}
GROUPS_ENTRIES(DeadAnimalScreen, {.SectionOf = DepartedAnimals});

} // namespace
