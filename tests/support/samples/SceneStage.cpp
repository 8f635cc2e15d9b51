/*
 * Builds a headless game around one scene, arranges the character, people and dog it needs, and
 * sets it off with the event it answers to. Id steers nearly every step: Is looks for a theme or
 * number anywhere in it, and the branches choose ages, roles and events by that. The constructor
 * starts the game, lives into it, casts the roles, allows the scene and resets the values; after
 * that SetOff or Open may be called, and Reset again before another try. People and the dog are
 * kept by id and looked up afresh at each use, so they can still be found after Restart has
 * replaced the game.
 */
#include "support/samples/SceneStage.h"

#include "engine/Text.h"
#include "engine/ui/Stage.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/CommonSettings.h"
#include "game/model/InteractivityUsage.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"
#include "game/pets/DogGenerator.h"
#include "game/social/RelationComponents.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace {

const Vitora::Model& StagedWorld() { return Vitora::Model::Instance(); }

std::vector<ecs::Entity> StagedNpcs(const std::function<bool(const Npc&)>& fits) {
    std::vector<ecs::Entity> npcs = StagedWorld().GetNpcEntities();
    std::erase_if(npcs, [&](ecs::Entity npc) { return !fits(*npc.At<NpcComponent>().Npc); });
    return npcs;
}

// Throws std::out_of_range when nobody fits, so a failed cast ends the setup at once.
std::string FirstStagedNpc(const std::function<bool(const Npc&)>& fits) {
    return StagedNpcs(fits).at(0).At<NpcComponent>().Npc->Id;
}

} // namespace

// The allowed list is still empty during Start, NewLife and Cast, so the scene can't run before
// its people are in place. Reset comes last because it needs the ids that Cast has stored.
SceneStage::SceneStage(std::string id) : Id(std::move(id)) {
    Start({});
    Game->NewLife();
    AnswerAll();
    Cast();
    Allow({Id});
    Reset();
}

// The old game is destroyed before the new one is made, so two never exist at once. The set of
// scenes is then narrowed again from _allowed, which is how the choice outlives a restart.
void SceneStage::Start(std::shared_ptr<engine::MemoryDisk> disk) {
    Game.reset();
    Game = std::make_unique<HeadlessGame>(11, std::move(disk), [] {
        auto& settings = SettingsProvider::Get<CommonSettings>();
        settings.MaxAutoActivityChance = settings.ZeroDeathChance = settings.DisableStories = true;
    });
    Allow(_allowed);
}

// Loads the full set first, because an earlier call may have left only a few scenes in it. The
// list is held in a local while the set is emptied, and the allowed ones are then put back. An
// empty list of ids leaves no scene at all.
void SceneStage::Allow(std::vector<std::string> ids) {
    using TriggeredInteractivity::ConfigurationSet;
    _allowed = std::move(ids);
    ConfigurationSet::Initialize(false);
    auto all = ConfigurationSet::GetByTrigger();
    engine::Single<ConfigurationSet>() = {};
    for (const auto& scene : all)
        if (std::ranges::count(_allowed, scene->ConfigurationId)) ConfigurationSet::Add(scene);
}

// The order of the checks matters, as the school, job and dog branches return before any later
// role is cast. Where both of the last two conditions hold, the added person has place 0 and the
// parents follow.
void SceneStage::Cast() {
    if (Is("00008") || Is("00009") || Is("00018")) return GoToSchool();
    SetAge(Me(), Is("00004") ? 10 : Is("00016") ? 60 : Is("00006") ? 20 : 28);
    if (Is("WRK")) return TakeAJob();
    if (Is("DOG")) {
        Breed breed = Is("00029")                  ? Breed::Labradoodle
                      : Is("00030") || Is("00034") ? Breed::Labrador
                                                   : Breed::Dachshund;
        _dogId = AddDog(breed, 3).At<DogComponent>().Dog->Id;
        return;
    }
    if (Is("ROM") || Is("FRI") || Is("00005")) _npcIds = {AddAdult()};
    if (Is("00003") || Is("00004") || Is("00006"))
        for (ecs::Entity parent : StagedNpcs(&Npc::IsParent)) _npcIds.push_back(parent.At<NpcComponent>().Npc->Id);
}

// The request is only put on the entity; AnswerAll lets the game act on it, and the boss is looked
// up after that. For 00016 the date also moves on six years while the birth date stays, so the
// character cast at 60 is then 66.
void SceneStage::TakeAJob() {
    MyEntity().Put(ChangeOccupationRequest{JobPositionFactory::TryCreate(Me(), {PositionRef{"Waiter"}.Get()})});
    AnswerAll();
    if (Is("00016")) {
        WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(6));
        AnswerAll();
    }
    _npcIds = {FirstStagedNpc(&Npc::IsBoss)};
}

void SceneStage::GoToSchool() {
    while (Me().AgeInYears() < 15 && Game->AgeUp()) AnswerAll();
    // Returns without casting anybody, so NpcAt would throw in this scene.
    if (Is("00018")) return SetAge(Me(), 18);
    // Place 0 is a classmate from outside the family and place 1 a parent; Reset gives the two
    // places different values.
    _npcIds = {FirstStagedNpc([](const Npc& npc) { return npc.IsClassmate(Me()) && !npc.IsFamilyMember(); }),
               FirstStagedNpc(&Npc::IsParent)};
    // Everybody who has a relationship value is levelled to 20. Reset later lifts only the two
    // cast people, to 64 and 58, so they stand out from the rest.
    for (ecs::Entity other : StagedWorld().GetNpcEntities())
        if (const Npc& npc = *other.At<NpcComponent>().Npc; npc.Parameters->Get(ParameterType::Relationship))
            Set(npc, ParameterType::Relationship, 20);
    SetAge(NpcAt(0), 15);
}

// Posts a woman of 27 with the components of a person, and makes the character a man. For 00005
// she is turned into a kid of seven, and the appearance is generated again to match the new age.
// The returned id is what the stage keeps.
std::string SceneStage::AddAdult() {
    auto npc = WorldGenerator::GenerateDateNpcData(WorldDateModule::CurrentDate() - WorldDate::FromYears(27),
                                                   Genders::Female, Me().BirthLocation);
    const std::string world = MyEntity().At<CharacterComponent>().WorldId;
    ecs::Entity entity = StagedWorld().World()->Post(NpcComponent{world, npc});
    entity.Put(PersonComponent{world, npc});
    entity.Put(ParametersComponent{npc});
    entity.Put(Wallet{std::make_shared<BankAccount>(0)});
    npc->Sexuality = Sexuality::Straight;
    Me().Gender = Genders::Male;
    if (Is("00005")) {
        npc->FamilyRelationship = FamilyRelationshipType::Kid;
        SetAge(*npc, 7);
        npc->SetAppearanceState(WorldGenerator::GenerateRandomAppearance(7, npc->Gender, npc->Race));
    }
    return npc->Id;
}

// The dog belongs to the character through its id in AnimalsIds. Calls from outside may add
// further dogs, but ResetRoles cuts that list back to the dog of the scene.
ecs::Entity SceneStage::AddDog(Breed breed, int age) {
    auto dog =
        WorldGenerator::GenerateDog(AnimalSex::Male, breed, WorldDateModule::CurrentDate() - WorldDate::FromYears(age));
    Me().AnimalsIds.push_back(dog->Id);
    return PostDog(*StagedWorld().World(), dog);
}

void SceneStage::Reset() {
    using enum ParameterType;
    // All different, so that a rule that reads the wrong one is found out.
    for (auto [type, value] : {std::pair{Happiness, 40.f}, {Stress, 30}, {Health, 60}, {Smarts, 55}, {Looks, 35}})
        Set(Me(), type, value);
    Me().Skills->Get(SkillType::Physical)->Set(25);
    SetMoney(Is("00003") ? 1000 : 10000);
    // Null when the character has no job with a productivity, and then there is nothing to set.
    if (auto productivity = WorldGenerator::ProductivityOf(Me().CurrentOccupation.get())) productivity->Set(52);
    // Place 0 gets relationship 64 and conformity -10, every later place 58 and 10, so a rule that
    // picks the wrong person shows.
    for (std::size_t place = 0; place < _npcIds.size(); ++place)
        for (auto [type, value] : {std::pair{Relationship, place ? 58.f : 64.f},
                                   {Sympathy, 52},
                                   {Happiness, 50},
                                   {Smarts, 44},
                                   {Conformity, place ? 10 : -10}})
            Set(NpcAt(place), type, value);
    if (Is("00007")) Me().CheatingHistory[std::make_shared<Cheating>(_npcIds.at(0))] = WorldDateModule::CurrentDate();
    ResetRoles();
    // A fresh component replaces the old state, so the scene counts as not yet run.
    StagedWorld().GetFirst<LifeStateComponent>().Put(LifeStateComponent{});
    AnswerAll();
}

// Puts back what a run of the scene may have changed: the relationship, a pregnancy, the list of
// dogs and the theft. For 00030 the dog is unhappy and untrained, at 10 and 5 instead of 51 and
// 49.
void SceneStage::ResetRoles() {
    using enum PersonalRelationshipType;
    if (Is("ROM") || Is("FRI") || Is("00008")) {
        NpcAt(0).SetPersonalRelationship(Is("ROM") ? SignificantOther : Is("FRI") ? Friend : None);
        NpcEntity(0).Remove<PregnancyComponent>();
    }
    if (!Is("DOG")) return;
    const Dog& dog = *DogEntity().At<DogComponent>().Dog;
    Me().AnimalsIds = {_dogId};
    Set(dog, ParameterType::Health, 80);
    Set(dog, ParameterType::Happiness, Is("00030") ? 10 : 51);
    Set(dog, ParameterType::Training, Is("00030") ? 5 : 49);
    DogEntity().Remove<StolenDogComponent>();
    if (Is("00032") || Is("00033")) DogEntity().Put(StolenDogComponent{});
}

// Sends the one event that the scene listens for, chosen by the first number found in Id. Without
// a cast person `first` stays empty, and the event goes out with no participants. A number that no
// branch names falls to the yearly trigger at the end.
void SceneStage::SetOff() {
    const Vitora::Model& model = StagedWorld();
    std::vector<ecs::Entity> parents = StagedNpcs(&Npc::IsParent), first;
    if (!_npcIds.empty()) first = {NpcEntity(0)};
    TriggeredInteractivity::TriggerData atHome{
        MyEntity(), parents,
        ParticipantEntities{{ParticipantsType::Npcs, parents},
                            {ParticipantsType::Dogs, model.GetCharacterDogsEntities()}},
        std::make_shared<TriggerAgePlus>()};
    auto withDog = [&](DogCommunicationType type) {
        model.Send(DogCommunicationFinished{type, {DogEntity()}, std::make_shared<DogCommunicationResultTrigger>()});
    };
    if (Is("00001") || Is("00013")) {
        model.Send(CommunicationFinished{CommunicationType::Sex, first, std::make_shared<SexCommunicationResult>()});
    } else if (Is("00005") || Is("00006")) {
        model.Send(
            CommunicationFinished{CommunicationType::Chat, first, std::make_shared<CommunicationResultTrigger>()});
    } else if (Is("00007")) {
        model.Send(ActivityFinished{{}, first, std::make_shared<HookUpActivityResult>()});
    } else if (Is("00012")) {
        model.Send(ActivityFinished{{}, {}, std::make_shared<GenderReassignmentActivityResult>()});
    } else if (Is("00008") || Is("00009")) {
        model.Send(ActivityFinished{{}, {}, std::make_shared<StudyHarder>()});
    } else if (Is("00002") || Is("00010") || Is("00027")) {
        model.Send(ActivityFinished{{}, first, std::make_shared<WorkHarderActivityResult>()});
    } else if (Is("00028") || Is("00029") || Is("00031")) {
        withDog(DogCommunicationType::TravelWithDog);
    } else if (Is("00034")) {
        withDog(DogCommunicationType::DogExposition);
    } else if (Is("00032")) {
        atHome.Payload = std::make_shared<TriggerInteractivityFinished>();
        const auto& ransom = *TriggeredInteractivity::ConfigurationSet::GetById(Id);
        // This scene is posted directly instead of being sent an event, so its conditions are
        // checked here. If they fail, nothing is posted and no error is raised.
        if (ransom.CanTriggered(atHome))
            model.World()
                ->Post(ransom.CreateInteractivityComponent("a run", atHome))
                .Put(ransom.CreateDelayedComponent());
    } else {
        model.Send(Trigger::Entity::Trigger{atHome}); // a real year would bring much else
    }
    Game->Settle();
}

// A default Delayed replaces the one on each waiting entity, so the wait is over and the next
// Settle can show the scene.
void SceneStage::Open() {
    SetOff();
    for (ecs::Entity waiting : StagedWorld().GetEntities<Interactivity::Entity::Delayed>())
        waiting.Put(Interactivity::Entity::Delayed{});
    Game->Settle();
}

// With no popup open the list of buttons is empty and at() throws, as it does for a place past the
// end or below zero. A button that refuses the press also throws, so a test can't go on as if it
// had chosen.
void SceneStage::Choose(int place) {
    std::vector<ui::Button*> buttons;
    if (PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup())
        popup->Each<ActionButtonView>([&](ActionButtonView& view) { buttons.push_back(&view.Button); });
    if (!buttons.at(static_cast<std::size_t>(place))->Press()) throw std::runtime_error("the choice can't be pressed");
    Game->Settle();
    Game->Settle(); // a video's answer comes after its last motion
}

void SceneStage::AnswerAll() {
    Game->Settle();
    for (int answered = 0; !Showing().empty(); ++answered) {
        // Fifty popups may be answered; if one is still showing after that, the loop is taken to
        // be endless and the error tells where the game stands.
        if (answered == 50) throw std::runtime_error("the questions don't end: " + Game->Standing());
        // The first button of a question may be its slider's.
        Showing() == "question" ? Choose(0) : void(Game->AnswerPopup());
        Game->Settle();
    }
}

// The disk is handed over as a shared pointer before Start destroys the old game, so the new one
// begins from what was stored.
void SceneStage::Restart() {
    engine::Single<ui::Stage>().Quit();
    Start(Game->Disk());
    Game->Pass(3);
}

void SceneStage::Continue() {
    if (!Game->Press(text::Upper(CommonText("button_continue")))) throw std::runtime_error(Game->Standing());
    Game->Pass(2);
}

std::string SceneStage::Showing() {
    const PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
    if (!popup) return "";
    return popup->Shows<AutoActivityPopup>() ? "question" : popup->Shows<ResultPopup>() ? "result" : popup->Template();
}

std::vector<ecs::Entity> SceneStage::Instances() {
    return StagedWorld().GetEntities<Interactivity::Entity::Interactivity>();
}

// Moves only the birth date, so no year is lived and no yearly event comes with the new age.
void SceneStage::SetAge(Person& person, int years) {
    person.BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(years);
}

// The owner must have this parameter, as the result of Get is used unchecked; GoToSchool asks
// first for that reason. The constant part and the multiplier are neutralised before the value is
// set, so neither shifts it.
void SceneStage::Set(const IParametersOwner& owner, ParameterType type, float value) {
    Parameter& parameter = *owner.Parameters->Get(type);
    if (auto* twofold = dynamic_cast<DoubleParameter*>(&parameter)) twofold->SetConstantValue(0);
    parameter.Multiplier = 1;
    parameter.Set(value);
}

void SceneStage::SetMoney(float money) { MyEntity().Put(Wallet{std::make_shared<BankAccount>(money, 0)}); }
float SceneStage::Money() { return MyEntity().At<Wallet>().Money->Value(); }
ecs::Entity SceneStage::MyEntity() { return StagedWorld().GetFirst<CharacterComponent>(); }
Character& SceneStage::Me() { return *MyEntity().At<CharacterComponent>().Character; }
Npc& SceneStage::NpcAt(std::size_t place) const { return *NpcEntity(place).At<NpcComponent>().Npc; }

ecs::Entity SceneStage::NpcEntity(std::size_t place) const {
    return StagedWorld().GetNpcEntities({_npcIds.at(place)}).at(0);
}

// An empty entity is returned when no dog has the stored id, so callers outside dog scenes must
// expect one.
ecs::Entity SceneStage::DogEntity() const {
    auto dogs = StagedWorld().GetDogsEntities({_dogId});
    return dogs.empty() ? ecs::Entity() : dogs.front();
}
