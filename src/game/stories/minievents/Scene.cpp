/*
 * Provides what small scenes are written with: Cast answers who is there and how they stand, Scene
 * draws the question and its choices, and Outcome applies and shows what a choice does. A choice
 * carries a copy of its Scene. When the result is built, that copy gets the result popup in place
 * of the question and is handed to the outcome function. The shares of the bars are noted just
 * before, so a result can show what changed. Methods that draw on the question therefore belong in
 * the asking function, and Outcome and Tell in the outcome function.
 */
#include "game/stories/minievents/Scene.h"

#include "engine/Text.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/core/VariableStorage.h"
#include "game/health/HealthComponents.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/PersonEvents.h"
#include "game/pets/Dogs.h"
#include "game/social/romance/Couple.h"
#include "game/stories/steps/StorySteps.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/parts/ChangedFrom.h"

using namespace Components;

namespace MiniEvents {

namespace {

/// None where nobody has such a value.
using Share = std::function<std::optional<float>(const Scene&)>;

// An owner may lack a parameter, which gives no value instead of an error.
std::optional<float> ShareIn(const IParametersOwner& owner, ParameterType type) {
    const Parameter* parameter = owner.Parameters->Get(type);
    return parameter ? std::optional(parameter->NormalizedValue()) : std::nullopt;
}
Share Mine(ParameterType type) {
    return [type](const Scene& s) { return ShareIn(s.Me(), type); };
}
Share Theirs(std::size_t npc, ParameterType type) {
    // The presence of the person is tested at each call, since the table of bars is shared by
    // scenes with and without people.
    return [npc, type](const Scene& s) { return s.HasNpc(npc) ? ShareIn(s.Npc(npc), type) : std::nullopt; };
}
Share Dogs(ParameterType type) {
    return [type](const Scene& s) { return s.HasDog() ? ShareIn(s.Dog(), type) : std::nullopt; };
}

/// What the bar of a key shows.
const std::map<std::string, Share>& Shares() {
    using enum ParameterType;
    // Built once and used by all scenes, so the entries hold functions of a Scene and no values.
    // Several keys may show the same share because a key also names the text beside a result bar.
    // Productivity and grades have a value even without a job or school, as Cast answers 0 then.
    static const std::map<std::string, Share> shares = {
        {"happiness", Mine(Happiness)},
        {"your_happiness", Mine(Happiness)},
        {"happiness_status_bar", Mine(Happiness)},
        {"stress", Mine(Stress)},
        {"stress_status_bar", Mine(Stress)},
        {"health", Mine(Health)},
        {"smarts", Mine(Smarts)},
        {"looks", Mine(Looks)},
        {"physical", [](const Scene& s) { return MathUtils::NormalizedValue(s.Me(SkillType::Physical)); }},
        {"productivity", [](const Scene& s) { return MathUtils::NormalizedValue(s.Productivity()); }},
        {"grades", [](const Scene& s) { return MathUtils::NormalizedValue(s.Grades()); }},
        {"relationship", Theirs(0, Relationship)},
        {"relationship_npc", Theirs(0, Relationship)},
        {"relationship1", Theirs(0, Relationship)},
        {"relationship2", Theirs(1, Relationship)},
        {"sympathy1", Theirs(0, Sympathy)},
        {"sympathy_npc", Theirs(0, Sympathy)},
        {"her_happiness", Theirs(0, Happiness)},
        {"dog_health", Dogs(Health)},
        {"dog_happiness", Dogs(Happiness)},
        {"dog_training", Dogs(Training)}};
    return shares;
}

std::function<void(Person&)> Playing(std::optional<Emotion> emotion) {
    // An empty function stands for a face without an emotion.
    if (!emotion) return {};
    return [emotion](Person& person) { person.ApplyEmotion({*emotion}, true); };
}

AutoActivity::PriceInfoField PriceField(float amount) {
    // The cast cuts off the fraction: 600.9 is shown as 600.
    return AutoActivity::PriceInfoField(static_cast<std::int64_t>(amount));
}

/// The storage is handed on to the scene that follows, so the note names its instance.
std::string StoryNoteOf(const TriggeredInteractivity::Instance& instance) {
    return "story/" + instance.UniqInstanceId();
}

} // namespace

// ---- Cast

Cast::Cast(ecs::Entity character, std::vector<std::shared_ptr<::Npc>> npcs)
    : _npcs(std::move(npcs)), _characterEntity(character), _character(character.At<CharacterComponent>().Character) {}

BankAccount& Cast::Wallet() const { return *_characterEntity.At<Components::Wallet>().Money; }
float Cast::Money() const { return Wallet().Value(); }

// Null without an occupation and also when it is of another kind. Education works the same way, so
// callers test the pointer before use.
SimpleWorkService* Cast::Job() const { return dynamic_cast<SimpleWorkService*>(Me().CurrentOccupation.get()); }
EducationService* Cast::Education() const { return dynamic_cast<EducationService*>(Me().CurrentOccupation.get()); }
float Cast::Productivity() const { return Job() ? Job()->Productivity->Value() : 0; }
float Cast::Grades() const { return Education() ? Education()->Productivity->Value() : 0; }

bool Cast::SettledWithBoss() const {
    // While a change of occupation is requested or has just happened, the job read from the
    // character may be about to differ, so the answer is false.
    bool changes = _characterEntity.Has<ChangeOccupationRequest>() || _characterEntity.Has<OccupationChanged>() ||
                   _characterEntity.Has<MainOccupationChanged>();
    return Job() && !changes && WithBoss();
}

bool Cast::WithPartner() const {
    // HasNpc has to be asked first, since Npc(0) needs somebody in that place.
    if (!HasNpc(0) || !MayCourt(Me(), Npc(0))) return false;
    PersonalRelationshipType status = Npc(0).PersonalRelationship();
    return status == PersonalRelationshipType::SignificantOther || status == PersonalRelationshipType::Partner;
}

// ---- Scene

Scene::Scene(AutoActivity::Configuration& step)
    : Cast(step.Interactivity().TryGetCharacterEntity(),
           step.Interactivity().TryGetAllNpcParticipants().value_or(std::vector<std::shared_ptr<::Npc>>())),
      _step(&step) {}

// Needs a scene with a dog, as _dog is read unchecked. The entity is looked up anew and is empty
// if the model no longer finds it.
ecs::Entity Scene::DogEntity() const {
    const auto dogs = Vitora::Model::Instance().GetDogsEntities({_dog->Id});
    return dogs.empty() ? ecs::Entity() : dogs.front();
}

ecs::Entity Scene::NpcEntity(std::size_t place) const {
    const auto npcs = Vitora::Model::Instance().GetNpcEntities({Npc(place).Id});
    return npcs.empty() ? ecs::Entity() : npcs.front();
}

// Gives a fraction between 0 and 100, whereas Draw gives a whole number. Comparing a roll with a
// value from 0 to 100 makes that value the chance in percent.
float Scene::Roll() { return Chance().Real(0, 100); }
float Scene::Draw() { return static_cast<float>(Chance().Whole(100)); }

std::vector<std::shared_ptr<Npc>> Scene::Town() {
    std::vector<std::shared_ptr<::Npc>> npcs;
    for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities()) npcs.push_back(entity.At<NpcComponent>().Npc);
    return npcs;
}

void Scene::Invite(std::shared_ptr<::Npc> npc) {
    // The instance keeps the id, and the line below adds the person to this Scene, whose list was
    // already filled by the constructor. The id must be read first, because the move empties npc.
    _step->Interactivity().AddNpcId(npc->Id);
    _npcs.push_back(std::move(npc));
}

// Takes the first match in the order of Town. False means that nobody was invited.
bool Scene::InviteFirst(const std::function<bool(const ::Npc&)>& fits) {
    for (const auto& npc : Town())
        if (fits(*npc)) {
            Invite(npc);
            return true;
        }
    return false;
}

void Scene::Arguments(std::vector<std::string> arguments) {
    // Replaces the whole list, so a second call does not add to the first.
    _step->Interactivity().VariableStorage()->StringFormatArgs = std::move(arguments);
}

void Scene::ArgumentsFrom(const std::vector<std::string>& keys) {
    std::vector<std::string> words;
    // The words stand in the order of the keys, which is the order of the arguments.
    for (const std::string& key : keys) words.push_back(_step->Word(key));
    Arguments(std::move(words));
}

Scene& Scene::Face(std::size_t npc, std::optional<Emotion> emotion) {
    _question->AddNpcIcon({static_cast<int>(npc), Playing(emotion)});
    return *this;
}

Scene& Scene::MyFace(Emotion emotion) {
    _question->AddCharacterIcon({Playing(emotion)});
    return *this;
}

Scene& Scene::Picture(ui::Sprite icon) {
    _question->ChangeIcon(std::move(icon));
    return *this;
}

Scene& Scene::Line(std::string_view value) {
    _question->AddInfoField(AutoActivity::TextInfoField(text::UpperFirst(value)));
    return *this;
}

Scene& Scene::Price(float amount) {
    _question->AddInfoField(PriceField(amount));
    return *this;
}

Scene& Scene::Bars(const std::vector<std::string>& keys) {
    // No earlier shares are noted while a question is asked, so its bars start from 0.
    for (const std::string& key : keys) _question->AddStatusBar(BarOf(key));
    return *this;
}

AutoActivity::StatusBar Scene::BarOf(const std::string& key) const {
    auto found = Shares().find(key);
    // A misspelt key fails here, when the bar is made.
    if (found == Shares().end()) throw std::out_of_range("no bar of a scene is called " + key);
    const auto before = _before.find(key);
    // A share that was not noted before the outcome starts from 0, like those of a question.
    const float from = before == _before.end() ? 0 : ChangedFrom(before->second);
    // The bar gets a function and not a number, so the share is read when the bar asks for it.
    // value() throws if the scene has nobody with such a share, as with dog_health and no dog.
    AutoActivity::StatusBar bar(
        [scene = *this, share = found->second, from] { return std::pair(from, share(scene).value()); });
    // Holds for both stress and stress_status_bar.
    bar.InvertValue = key.starts_with("stress");
    return bar;
}

AutoActivity::Choice Scene::ChoiceOf(AutoActivity::ChoiceKind kind, Action outcome) const {
    // The Scene is captured by value because the one that asked is a local of the step's start
    // callback and is gone when the player chooses.
    auto build = [asked = *this, outcome](AutoActivity::Configuration&, AutoActivity::ResultPopupModel& popup) {
        Scene scene = asked;
        scene._question = nullptr;
        scene._result = &popup;
        // This must happen before the outcome changes anything. If stress has a share of 0.4 and
        // the outcome raises it to 0.45, BarOf starts from the noted 0.4 and reads 0.45 as the
        // present share. Keys without a value are left out.
        for (const auto& [key, share] : Shares())
            if (auto value = share(scene)) scene._before[key] = *value;
        // Set before the outcome runs, so that a picture of its own replaces the dog's.
        if (scene.HasDog()) popup.ChangeIcon(Dogs::PictureOf(scene.Dog()));
        outcome(scene);
    };
    // Pressing the button only gives the step its result function and asks for the result popup;
    // what the choice changes is in that function.
    return {kind, [step = _step, build] {
                step->OnResult(build);
                return AutoActivity::ChoiceResult::PopupResult;
            }};
}

void Scene::Choice(Action outcome) {
    _question->AddChoiceButton(ChoiceOf(AutoActivity::ChoiceKind::Default, std::move(outcome)));
}

void Scene::VideoChoice(Action outcome) {
    _question->AddChoiceButton(ChoiceOf(AutoActivity::ChoiceKind::Reward, std::move(outcome)));
}

void Scene::PaidChoice(float price, std::size_t priceLine, Action outcome) {
    // The price is paid before the outcome runs, so an outcome that reads Money sees what is left.
    AutoActivity::Choice choice = ChoiceOf(AutoActivity::ChoiceKind::Default, [price, outcome](Scene& s) {
        s.Wallet().SpendAvailableMoney(price);
        outcome(s);
    });
    // The wallet is read at each call, so money that changes while the question is open counts.
    // Exactly the price is enough.
    choice.IsAvailable = [scene = *this, price] { return scene.Money() >= price; };
    choice.OnSelectedUnavailable = [step = _step, priceLine] { step->StartPopup().DoShakeInfo(priceLine); };
    _question->AddChoiceButton(std::move(choice));
}

void Scene::ChoiceThenStep(int innerStep) {
    _question->AddChoiceButton(AutoActivity::DefaultChoice([step = _step, innerStep] {
        // The inner step has to be named before the result finishes this one.
        step->Interactivity().SetInnerStep(innerStep);
        return AutoActivity::ChoiceResult::FinishResult;
    }));
}

void Scene::ThenStory(AutoActivity::ChoiceKind kind, ActionReferenceType theme) {
    _question->AddChoiceButton({kind, [&instance = _step->Interactivity(), theme] {
                                    // AddChosenStory reads this note back, so it has to be written
                                    // first. Going through the note means that steps built later
                                    // for this instance get the same story.
                                    instance.VariableStorage()->SetString(StoryNoteOf(instance),
                                                                          reflect::NameOf(theme));
                                    AddChosenStory(instance, instance.Steps());
                                    return AutoActivity::ChoiceResult::FinishResult;
                                }});
}

void Scene::AddChosenStory(TriggeredInteractivity::Instance& instance, TriggeredInteractivity::Steps& steps) {
    std::string noted = instance.VariableStorage()->GetString(StoryNoteOf(instance));
    // A note that names no theme adds no step, which is the usual case for an instance where no
    // story was chosen.
    if (auto theme = reflect::ValueOf<ActionReferenceType>(noted))
        steps.AddStepConfiguration(std::make_shared<ActionReferenceConfiguration>(instance, *theme));
}

Outcome Scene::Outcome(const std::string& name) {
    // One name gives two keys: "2_1" leads to result_agelog2_1 for the record and result_popup2_1
    // for the popup. Tell alone writes no record.
    _step->AddRecord("result_agelog" + name);
    return Tell("result_popup" + name);
}

Outcome Scene::Tell(std::string key) {
    _result->AddContent(std::move(key));
    // The namespace is needed because inside Scene the plain name Outcome means the method.
    return MiniEvents::Outcome(*this);
}

// ---- Outcome

Outcome& Outcome::Change(const IParametersOwner& owner, ParameterType type, float by) {
    // Unlike ShareIn this does not test for null, so the owner must have the parameter. A change
    // of -5 becomes Dec(5) with a dog in the scene and Inc(-5) without one.
    Parameter& parameter = *owner.Parameters->Get(type);
    // What multiplies a gain also multiplies a loss, except in the scenes with a dog.
    if (by < 0 && _scene.HasDog())
        parameter.Dec(-by);
    else
        parameter.Inc(by);
    return *this;
}

Outcome& Outcome::Me(ParameterType type, float by) {
    // The change comes first because the test below looks at the health that is left.
    Change(_scene.Me(), type, by);
    // A cause that stayed noted would be told of any later death.
    if (type == ParameterType::Health && _scene.Me(type) <= 0)
        _scene.MyEntity().GetOrAdd<HealthComponent>().DeathType = DeathType::Story;
    return *this;
}
Outcome& Outcome::Npc(std::size_t place, ParameterType type, float by) { return Change(_scene.Npc(place), type, by); }
Outcome& Outcome::Dog(ParameterType type, float by) { return Change(_scene.Dog(), type, by); }

Outcome& Outcome::Money(float gain) {
    _scene.Wallet().Inc(gain);
    return *this;
}

Outcome& Outcome::Productivity(float by) {
    // Without a job nothing happens, so an outcome may call this for anybody. Grades does the same
    // without a school.
    if (SimpleWorkService* job = _scene.Job()) job->Productivity->Inc(by);
    return *this;
}

Outcome& Outcome::Grades(float by) {
    if (EducationService* education = _scene.Education()) education->Productivity->Inc(by);
    return *this;
}

Outcome& Outcome::Status(std::size_t npc, PersonalRelationshipType status) {
    Couple::Part(_scene.Npc(npc), status);
    return *this;
}

Outcome& Outcome::Face(std::size_t npc, std::optional<Emotion> emotion) {
    // Without an emotion the icon is still added, with an empty function.
    _popup.AddNpcIcon({static_cast<int>(npc), Playing(emotion)});
    return *this;
}

Outcome& Outcome::MyFace(Emotion emotion) {
    _popup.AddCharacterIcon({Playing(emotion)});
    return *this;
}

Outcome& Outcome::Picture(ui::Sprite icon) {
    _popup.ChangeIcon(std::move(icon));
    return *this;
}

Outcome& Outcome::Line(std::string key, std::string value, ui::Sprite rightIcon) {
    _popup.AddInfoField(std::move(key), AutoActivity::TextInfoField(std::move(value), {}, std::move(rightIcon)));
    return *this;
}

Outcome& Outcome::Price(std::string key, float amount) {
    _popup.AddInfoField(std::move(key), PriceField(amount));
    return *this;
}

Outcome& Outcome::Bars(const std::vector<std::string>& keys) {
    // The key serves twice, as the name of the text and to find the share.
    for (const std::string& key : keys) _popup.AddStatusBar(key, _scene.BarOf(key));
    return *this;
}

Outcome& Outcome::Bar(std::string key, float share) {
    // A fixed share that starts from 0. It is not looked up in Shares, so the key is free.
    _popup.AddStatusBar(std::move(key), AutoActivity::StatusBar([share] { return std::pair(0.f, share); }));
    return *this;
}

Outcome& Outcome::TwoSidesBar(const std::string& name, float share, TwoSidesBarType side) {
    // Three text keys come from one name: "vote" would give vote_title, vote_right and vote_left.
    _popup.AddTwoSidesBar(name + "_title", name + "_right", name + "_left",
                          AutoActivity::TwoSidesBar([=] { return std::pair(share, side); }));
    return *this;
}

} // namespace MiniEvents
