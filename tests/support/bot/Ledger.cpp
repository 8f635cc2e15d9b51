/*
 * Turns the state of a game into lines of text, each under a key that says what it is about, and
 * compares two such lists. OfThisMoment decides between the island and the ordinary life, and the
 * Count methods add their lines to the shared map. What is absent gets no line, so a loss shows as
 * a line that is gone. Values are compared as text, so whatever may rightly differ after a restart
 * has to stay out of both keys and values.
 */
#include "support/bot/Ledger.h"

#include "engine/ui/Stage.h"
#include "game/app/GameScene.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/Deposit.h"
#include "game/economy/Payments.h"
#include "game/health/diseases/Diseases.h"
#include "game/life/WhereAmI.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/people/NameChanging.h"
#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/RoleComponents.h"
#include "game/pets/Dogs.h"
#include "game/save/OpenQuestion.h"
#include "game/stories/telling/StoryComponent.h"
#include "game/ui/facade/Model.h"
#include "support/IslandGame.h"

namespace bot {

using namespace Components;

namespace {

// Somebody who was met in passing but has since become a relationship counts like anyone else.
bool IsPassingBy(ecs::Entity entity) {
    return entity.Has<PasserBy>() && !entity.At<NpcComponent>().Npc->IsRelationship();
}
// The id keeps namesakes apart, who would otherwise overwrite each other's lines. A new name shows
// as one line gone and another new.
std::string Called(const Person& person) { return person.FullName() + " (" + person.Id + ")"; }

/// What I was asked or am about to be asked, and have yet to answer. Nobody waits for the answers of the dying.
std::vector<std::string> OpenQuestions() {
    const auto& model = Vitora::Model::Instance();
    std::vector<std::string> open;
    if (WhereAmI() == Place::LastPage) return open;
    for (ecs::Entity entity : model.GetEntities<OpenQuestion>()) {
        const auto& question = entity.At<OpenQuestion>();
        open.push_back(reflect::NameOf(question.Kind) + " of " + question.About);
    }
    for (ecs::Entity child : model.GetEntities<Newborn>())
        open.push_back("the name of " + Called(*child.At<PersonComponent>().Person));
    if (!model.GetEntities<LastNameToChoose>().empty()) open.push_back("my last name");
    // A story may be found in the world, in the history or in both. The set makes one line of it,
    // so a ledger from before a restart equals one from after it even if the story has moved
    // between the two.
    std::set<std::string> stories; // one that waits, and one that a start has yet to bring back
    for (ecs::Entity entity : model.GetEntities<StoryComponent>())
        if (const auto& story = entity.At<StoryComponent>();
            story.StoryType == StoryType::AgePlus && !story.SelectedAnswerIndex)
            stories.insert(story.Id());
    for (const auto& [id, story] : model.GetCharacter()->StoriesHistory)
        if (story.StoryType == StoryType::AgePlus && !story.IsStoryOver) stories.insert(id);
    for (const std::string& id : stories) open.push_back("the story " + id);
    return open;
}

} // namespace

// The island is asked first. A scene without a character, such as a menu, matches neither branch
// and gives an empty ledger, which a caller can tell by Empty().
Ledger Ledger::OfThisMoment() {
    Ledger ledger;
    if (Castaway::OnIsland() && Adventure::Island().CastawayEntity()) {
        ledger.CountIsland();
    } else if (engine::Single<ui::Stage>().SceneName() == GameScene::Name && Vitora::Model::Instance().GetCharacter()) {
        ledger.CountPeople();
        ledger.CountMoney();
        ledger.CountThings();
        ledger.CountWhatIsMine();
    }
    return ledger;
}

void Ledger::CountPeople() {
    const auto& model = Vitora::Model::Instance();
    for (ecs::Entity entity : model.GetNpcEntities()) {
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        if (IsPassingBy(entity)) continue;
        _lines[Called(npc)] =
            reflect::NameOf(npc.FamilyRelationship) + "/" + reflect::NameOf(npc.PersonalRelationship());
        // People without this parameter get no second line.
        if (const Parameter* relationship = npc.Parameters->Get(ParameterType::Relationship))
            _lines["what I am to " + Called(npc)] = std::to_string(relationship->Value());
    }
    for (ecs::Entity entity : model.GetEntities<DeadNpcComponent>())
        _lines["the grave of " + entity.At<DeadNpcComponent>().Id] = entity.At<DeadNpcComponent>().FirstName;
    for (ecs::Entity entity : model.GetEntities<PregnancyComponent>())
        _lines["the unborn of " + Called(*entity.At<PersonComponent>().Person)] =
            std::to_string(entity.At<PregnancyComponent>().CountKid);
}

/// What was paid for something that has not come yet is still the payer's.
void Ledger::CountMoney() {
    const auto& model = Vitora::Model::Instance();
    for (ecs::Entity owner : model.GetEntities<Wallet>()) {
        if (!owner.Has<PersonComponent>() || IsPassingBy(owner)) continue;
        const auto& account = owner.At<Wallet>().Money;
        float money = account->Value();
        // With 100 in the account and deposits of 30 and 20 from it, the line says 150. It says
        // the same once a restart has paid the deposits back, so a refund is no difference but a
        // lost deposit is. Shares that came from other accounts are passed over.
        for (ecs::Entity deposit : model.GetEntities<Deposit>())
            for (const Deposit::Share& share : deposit.At<Deposit>().Shares)
                if (share.Account == account) money += share.Amount;
        _lines["the money of " + Called(*owner.At<PersonComponent>().Person)] = std::to_string(money);
    }
}

void Ledger::CountThings() {
    const auto& model = Vitora::Model::Instance();
    // Nobody is left out here, unlike in the counts of people and money. The thing's id is part of
    // the key, so two of the same title have a line each, and a changed estimate shows as a
    // changed value.
    for (ecs::Entity owner : model.GetEntities<PersonComponent>()) {
        const Person& person = *owner.At<PersonComponent>().Person;
        for (const auto& thing : Belongings::Of(*model.World(), person.Id))
            _lines["the " + thing->Title + " (" + thing->Id + ") of " + Called(person)] =
                std::to_string(thing->EstimatedValue);
    }
}

void Ledger::CountWhatIsMine() {
    const auto& model = Vitora::Model::Instance();
    const Character& me = *model.GetCharacter();
    _lines["I"] = Called(me);
    _lines["the year"] = std::to_string(WorldDateModule::CurrentDate().TotalYears());
    if (me.CurrentOccupation) _lines["my occupation"] = me.CurrentOccupation->Id;
    if (me.CurrentPartTimeOccupations) _lines["my part-time job"] = me.CurrentPartTimeOccupations->Id;
    // The cast gives null both without an occupation and for one of another kind, such as a
    // school, so neither has a salary line.
    if (const auto* job = dynamic_cast<const SimpleWorkService*>(me.CurrentOccupation.get()))
        _lines["my salary"] = std::to_string(job->Salary);
    if (const Prison* cell = PrisonOf(me)) _lines["my term"] = std::to_string(cell->TimeLeft().TotalMonths());
    for (const auto& dog : Dogs::Mine()) _lines["my dog " + dog->Id] = dog->Name;
    for (const auto& disease : me.CurrentDiseases) _lines["my " + Diseases::KindOf(*disease).GetName()] = "I have it";
    // The id keeps two crimes of one type apart.
    for (const auto& crime : me.CrimeHistoryList)
        _lines["my " + reflect::NameOf(crime->CrimeType) + " " + crime->Id] = crime->Resolved() ? "resolved" : "open";
    const ecs::Entity entity = model.GetFirst<CharacterComponent>();
    if (entity.Has<EscapeeComponent>()) _lines["the police"] = "look for me";
    // A payer without bills is treated like no payer at all, so an empty component that a restart
    // drops or adds makes no difference.
    if (const auto* bills = entity.TryGet<PaymentPayer>(); bills && !bills->PaymentsId.empty())
        _lines["my bills"] = std::to_string(bills->PaymentsId.size());
    if (const Membership member(entity); member)
        _lines["my gang"] = member.Gang().Id() + " " + std::to_string(member.Rank());
    // The question is in the key, so one that gets lost is told by its name.
    for (const std::string& question : OpenQuestions()) _lines["a question: " + question] = "open";
    using enum ParameterType;
    for (SkillType skill : reflect::ValuesOf<SkillType>())
        if (const Parameter* mine = me.Skills->Get(skill))
            _lines["my skill " + reflect::NameOf(skill)] = std::to_string(mine->Value());
    // Skills may be missing and are checked above; these six bars must exist on the character.
    for (ParameterType bar : {Happiness, Health, Smarts, Looks, Stress, Karma})
        _lines["my " + reflect::NameOf(bar)] = std::to_string(me.Parameters->Get(bar)->Value());
}

void Ledger::CountIsland() {
    using namespace Adventure;
    _lines["the castaway"] = Called(Island().Castaway());
    _lines["the day"] = std::to_string(Castaway::Day());
    _lines["the gems"] = std::to_string(Castaway::Gems());
    _lines["what passes by"] = Island().GetFlags().PassingBy;
    for (auto value : reflect::ValuesOf<CharacterParameterType>())
        _lines[reflect::NameOf(value)] = std::to_string(Castaway::Has(value));
    // The doomed are left out before the restart, so their absence after it is no loss.
    for (ecs::Entity survivor : Island().NpcEntities())
        if (!survivor.Has<Doomed>()) _lines[Called(SurvivorOf(survivor))] = "alive"; // a restart tells of the death
    // A tally: three items of one type read "III", and losing one gives "was III and is II".
    for (ecs::Entity item : Island().ItemEntities()) _lines[reflect::NameOf(item.At<AdventureItem>().ItemType)] += "I";
}

// This ledger is the earlier one. The first pass finds what is gone or changed, but it walks the
// old keys alone, so the second is needed for what is new.
std::string Ledger::DifferenceTo(const Ledger& later) const {
    std::vector<std::string> differences;
    for (const auto& [what, value] : _lines) {
        const auto now = later._lines.find(what);
        if (now == later._lines.end())
            differences.push_back(what + " (" + value + ") is gone");
        else if (now->second != value)
            differences.push_back(what + " was " + value + " and is " + now->second);
    }
    for (const auto& [what, value] : later._lines)
        if (!_lines.contains(what)) differences.push_back(what + " (" + value + ") is new");
    constexpr std::size_t Told = 3;
    std::string words;
    for (std::size_t place = 0; place < std::min(differences.size(), Told); ++place)
        words += (place ? ", " : "") + differences[place];
    // Five differences are told as the first three "and 2 more". They stand in the order of their
    // keys, with new lines last.
    return differences.size() > Told ? words + " and " + std::to_string(differences.size() - Told) + " more" : words;
}

} // namespace bot
