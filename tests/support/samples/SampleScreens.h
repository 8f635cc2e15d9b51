/*
 * Builds a small world by hand and shows one of its screens by name, without playing a life. The
 * constructor registers the systems, makes the character and offers an entry for each element of
 * the main and menu blocks that IsShown lets through. Show then adds people or jobs, changes the
 * entries where the name asks for it, and walks to the screen with Open. Time moves only through
 * Pass: it runs the loop, and the loop runs the pipeline, so what is posted to the world is
 * handled only while time passes.
 */
#pragma once

#include "support/Menus.h"

#include "engine/Random.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Vacancy.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/looks/Appearance.h"
#include "game/model/tracker/Tracker.h"
#include "support/ToolLanguage.h"

/// A small life to look at: menus with every kind of entry, and people of every age.
class SampleScreens : public Menus {
public:
    using Type = NavigationElementType;
    static inline const std::vector<std::string> Names = {"list", "people",    "person",     "talk",   "child",
                                                          "game", "longwords", "belongings", "nobody", "jobs"};

    SampleScreens() {
        ToolLanguage::Apply();
        LocalizationProvider::Init();
        engine::Single<engine::Random>().Seed(1); // the same people every time
        for (const char* system :
             {"NavigationElementsNpc", "NavigationElementsVacancy", "Screens", "GlobalEventSender"})
            Add(system);
        using namespace Components;
        // Named after the systems above, so that these events are removed once those have seen
        // them. Systems, removals and injected objects all have to be in place before Init.
        Pipeline.RemoveHere<NavigationPointChanged, NavElementInteraction, UpdateCurrentScreen>();
        Pipeline.Inject(std::make_shared<Tracker>());
        Pipeline.Init();
        // Each update of the loop runs all the systems once. Without this a Pass would let time go
        // by and leave the posted components unhandled.
        _frames = engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { Pipeline.Run(); });
        // The birth date lies 34 years before date zero, which gives an age of 34 while the world
        // stands at zero. The looks below are generated for the same number, so change both
        // together.
        _character = std::make_shared<Character>("me", WorldDate::FromYears(-34), nullptr, nullptr, 0);
        for (auto type : {ParameterType::Happiness, ParameterType::Health, ParameterType::Smarts, ParameterType::Looks,
                          ParameterType::Stress})
            _character->Parameters->Add(type, std::make_shared<Parameter>(60.f, 0.f, 100.f));
        _character->Gender = Genders::Female;
        _character->SetAppearanceState(
            AppearanceGenerator().GenerateCharacterAppearance(34, Genders::Female, Race::European));
        World.Post(CharacterComponent{"world", _character});
        // The entries come from the settings of each block, so an element added there appears here
        // by itself unless IsShown hides it.
        for (auto block : {NavigationBlockType::Main, NavigationBlockType::Menu})
            for (const auto& element :
                 SettingsProvider::Get<NavigationSettings>().TryGetSet(block)->Set.NavigationElementsSettings)
                if (IsShown(element.Type())) Offer(element.Type(), block);
        Pass(1); // the start screen comes first
        // Posted only after the start screen has had its second, so that the main menu takes its
        // place and not the other way round.
        World.Post(NavigationActivateBlock{NavigationBlockType::Main});
        Pass(1);
    }

    // Pictures without people return early. All the others add people first, and a name that is
    // not tested for ends on a person's screen like "person". "crowd" is understood although it is
    // not among Names.
    void Show(const std::string& name) {
        using enum NavigationElementType;
        if (name == "list") return Open({ActivitiesScreen});
        if (name == "game") {
            World.Post(Components::NavigationActivateBlock{NavigationBlockType::Menu});
            return Pass(1);
        }
        if (name == "longwords") {
            // The mark is read whenever an entry is asked for its button data, so setting it
            // before the screens open is enough.
            for (auto& [type, offered] : _offered) offered->Long = true;
            return Open({ActivitiesScreen, Medicine});
        }
        if (name == "belongings") return Open({AssetsScreen});
        if (name == "nobody") return Open({RelationshipsScreen, ColleaguesDirectory});
        if (name == "jobs") {
            // Each of the three positions becomes a vacancy of its own, posted before the list of
            // jobs is opened so that the list can find it.
            for (const auto& job :
                 JobPositionFactory::CreateMany(nullptr, {PositionRef{"Cook"}.Get(), PositionRef{"Translator"}.Get(),
                                                          PositionRef{"Neurosurgeon"}.Get()}))
                World.Post(Components::VacancyComponent{{}, Vacancy::Create(job)});
            return Open({OccupationScreen, FullTimeJobs});
        }
        // These 25 rounds of eight people are joined by one more from the common call below, which
        // makes 208.
        if (name == "crowd")
            for (int i = 0; i < 25; ++i) AddPeople(false);
        if (name == "child") // nobody quarrels with a child of two
            for (auto& [type, offered] : _offered)
                offered->Shown = !std::set{FightInteraction,    InsultInteraction,     Bully, SpreadRumors, Prank,
                                           AskMoneyInteraction, DiscussPastInteraction}
                                      .contains(type);
        AddPeople(name == "child");
        if (name == "people" || name == "crowd") return Open({RelationshipsScreen});
        // The person is found by the type of the entry alone. For "child" that is clear, because
        // nobody else was added.
        Open({RelationshipsScreen, NpcScreen});
        if (name == "talk") {
            Open({AskMoneyInteraction});
            // The talk is filled in by hand and sent as an event, so its words, bars and slider
            // are the same in every picture.
            Components::UIViewActivities talk;
            talk.ActivityTitle = "Ask for money";
            talk.Message = "How much do you need? And do not say \"a little\". Last time it was a little, too.";
            talk.ButtonChoices = {{0, "Ask nicely"}, {1, "Tell the truth"}, {2, "Never mind"}};
            talk.EnableSlider = true;
            talk.BarTitleSettings = {{.Title = "How I liked it", .Value = 0.7f},
                                     {.Title = "How she liked it", .Value = 0.4f}};
            talk.SliderMinValue = 1;
            talk.SliderMaxValue = 20;
            talk.SliderValueStep = 50;
            EventSystem::Send(talk);
        }
        Pass(3);
    }

private:
    // An entry that takes the regular button data for its type and then alters it for the picture.
    // Home and Block tell where the data is looked up; Home is dereferenced without a test, so
    // both must be set before the first question, as Offer does.
    struct Offered : Entry {
        using Entry::Entry;
        NavigationUtils::Blocks* Home = nullptr;
        NavigationBlockType Block{};
        bool Long = false;
        std::optional<NavigationButtonData> GetButtonData(Type type) override {
            auto data = NavigationUtils::GetElementButtonData(*Home, Block, type, this);
            // An entry leads on only if it has children in its block. This replaces whatever the
            // regular data said.
            data.CanTransition = !NavigationUtils::GetChildren(*Home, Block, type).empty();
            // The title is made longer, while the description is replaced altogether.
            if (Long) {
                data.Title += " for everybody who has never been there and never wanted to";
                data.Description = "An explanation that takes its time, turns left twice, stops for coffee and arrives "
                                   "long after everybody has gone home";
            }
            // A few types get a special state, so that one menu shows toggles, progress and
            // unfinished work together. The toggle of MenuSound is also switched on, while
            // HapticToggle and ThemeMode keep the state that came with their data.
            switch (type) {
            case Type::MenuSound:
                data.ToggleActive = data.ToggleState = true;
                break;
            case Type::HapticToggle:
            case Type::ThemeMode:
                data.ToggleActive = true;
                break;
            case Type::Licenses:
                data.Progress = 0.35f;
                break;
            case Type::Lottery:
                data.WorkInProgressState = true;
                break;
            default:
                break;
            }
            return data;
        }
    };

    /// With these relatives one talks, plays and quarrels.
    static bool IsShown(Type type) {
        using enum NavigationElementType;
        // Built once, at the first call. A type that is in the settings but not in this set is
        // offered without further question.
        static const std::set<Type> hidden = {NpcScreen,
                                              Vacancy,
                                              VipVacancy,
                                              AssetItem,
                                              FlirtInteraction,
                                              AskOutInteraction,
                                              DateInteraction,
                                              SexInteraction,
                                              EngagementInteraction,
                                              BreakEngagementInteraction,
                                              WeddingInteraction,
                                              MakeKidsInteraction,
                                              Counseling,
                                              RemoveContactInteraction,
                                              AbortionInteraction,
                                              BreakInteraction,
                                              StartDynastyInteraction,
                                              SuckUp,
                                              AskRise,
                                              AskPromotion,
                                              BeFriendInteraction,
                                              UseDrugs};
        return !hidden.contains(type);
    }

    void Offer(Type type, NavigationBlockType block) {
        auto offered = std::make_shared<Offered>(std::set{type});
        offered->Home = &Blocks;
        offered->Block = block;
        offered->Bare = type == Type::AskMoneyInteraction || type == Type::ColleaguesDirectory;
        // Three types are left disabled, so that the menus show such entries beside the others.
        offered->Enabled = type != Type::Crime && type != Type::CooperativeActivity && type != Type::HardMode;
        NavigationUtils::RegisterElement(Blocks, block, offered.get());
        // The registration above is given a plain pointer, so this list is what keeps the entry
        // alive after the method ends.
        _offered.emplace_back(type, offered);
    }

    void AddPeople(bool onlyTheChild) {
        struct Somebody {
            const char *First, *Last;
            int Age;
            Genders Gender;
            FamilyRelationshipType Family;
            PersonalRelationshipType Personal;
        };
        using enum FamilyRelationshipType;
        using Personal = PersonalRelationshipType;
        std::vector<Somebody> people = {
            {"Odette", "Laurent", 71, Genders::Female, Parent, Personal::None},
            {"Henri", "Laurent", 74, Genders::Male, Parent, Personal::None},
            {"Maya", "Laurent", 31, Genders::Female, Sibling, Personal::Friend},
            {"Leo", "Laurent", 2, Genders::Male, Kid, Personal::None},
            {"Ines Maria Carlotta", "von und zu Hohenberg-Laurent", 33, Genders::Female, None, Personal::Partner},
            {"Tom", "Field", 36, Genders::Male, None, Personal::Friend},
            {"Ama", "Okafor", 35, Genders::Female, None, Personal::Friend},
            {"Viktor", "Sand", 41, Genders::Male, None, Personal::Enemy},
        };
        // The child is picked by its place in the table, so the fourth row must stay the one of
        // two years.
        if (onlyTheChild) people = {people[3]};
        for (const Somebody& somebody : people) {
            auto parameters = std::make_shared<Parameters<ParameterType>>();
            // The age gives a value from 10 to 99 that is the same on every run. For the woman of
            // 71 it is 71 * 13 = 923, then 923 % 90 = 23, and with the 10 a relationship of 33;
            // sympathy gets the rest up to 100, here 67.
            float value = static_cast<float>(10 + somebody.Age * 13 % 90);
            parameters->Add(ParameterType::Relationship, std::make_shared<Parameter>(value, 0.f, 100.f));
            parameters->Add(ParameterType::Sympathy, std::make_shared<Parameter>(100 - value, 0.f, 100.f));
            auto npc =
                std::make_shared<Npc>(somebody.First, WorldDate::FromYears(-somebody.Age), parameters, nullptr, 0);
            npc->FirstName = somebody.First;
            npc->LastName = somebody.Last;
            npc->Gender = somebody.Gender;
            npc->FamilyRelationship = somebody.Family;
            npc->SetPersonalRelationship(somebody.Personal);
            npc->SetAppearanceState(
                AppearanceGenerator().GenerateCharacterAppearance(somebody.Age, somebody.Gender, Race::European));
            ecs::Entity entity = World.Post(Components::NpcComponent{"world", npc});
            // Both components on the entity share one person, so a change made through either is
            // seen through the other.
            entity.Put(Components::PersonComponent{"world", npc});
        }
    }

    // Each click gets a second before the next, because an entry can be found only after the one
    // above it has opened.
    void Open(std::initializer_list<Type> way) {
        for (Type type : way) {
            Model.SendPointClickOfType(type);
            Pass(1);
        }
    }
    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds); }

    std::shared_ptr<Character> _character;
    // A list of pairs and not a map, so a type that both blocks offer keeps an entry for each of
    // them.
    std::vector<std::pair<Type, std::shared_ptr<Offered>>> _offered;
    // The callback uses this object, so the subscription is held as a member. Being declared last,
    // it is the first of these to be destroyed.
    engine::Subscription _frames;
};
