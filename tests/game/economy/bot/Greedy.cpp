/*
 * Registers a habit that takes no job and, once a year, presses whatever brings in money. Live
 * runs through the sources in turn. Earn compares the money before and after each of them, and
 * Note writes the difference down and adds it to the year's sum. If that sum is above GoodSalary
 * the player fails, because pressing buttons should not pay better than a job. Since a visit can
 * end the life, the steps keep asking IsOver before they touch the character.
 */
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/pets/Dogs.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/bot/Player.h"
#include "support/bot/Shopping.h"

#include <cmath>

using namespace Components;

namespace {

using bot::Entry;

// Gives a score to place 0 alone, so that no other answer is wanted.
float First(const bot::Answer& answer) { return answer.Place == 0 ? 1.f : 0.f; }
// Scores all places after 0 alike, and not just the last one. Place 0 keeps a tiny score, which
// ranks it above the negative places.
float Last(const bot::Answer& answer) { return answer.Place < 0 ? 0.f : answer.Place == 0 ? 0.001f : 1.f; }

/// Lives on what can be pressed again and again, and counts what that brings in a year.
class Greed {
public:
    explicit Greed(bot::Player& player) : _player(player) {}

    void Live() {
        if (!IsAdult(_player.Me()) || _player.Me().IsPrisoner()) return;
        // Taken from the birthday and not drawn, so that one character is a crook in all years or
        // in none.
        const bool isCrook = _player.Me().Birthday % 4 == 0; // and often in prison, where little can be earned
        Earn("asking", [this] { AskEverybody(); });
        Earn("freelance", [this] { Press(Entry::FreelancePosition, 9); });
        Earn("donating", [this] { Press(Entry::SpermDonor, 2, Last); });
        Earn("suing", [this] { ProvokeAndSue(); });
        if (_player.Sometimes(0.2)) Earn("racing", [this] { Press(Entry::StreetRacing, 3); }); // more ends in a tree
        Earn("selling", [this] { SellWhatWasGiven(); });
        if (isCrook)
            for (auto [name, deed] : {std::pair{"burglary", Entry::Burglary},
                                      {"embezzlement", Entry::Embezzlement},
                                      {"train_robbery", Entry::TrainRobbery},
                                      {"theft", Entry::Shoplifting},
                                      {"theft", Entry::MailTheft}})
                Earn(name, [this, deed] { Press(deed, 5, First); });
        // This and the next two stay outside Earn: the wage is noted by WorkASide itself, and the
        // price of a car or a dog would count as a loss and hide what the pressing brings.
        WorkASide();
        GetACar();
        BuyDogs();
        Earn("dogs", [this] { BreedAndSell(); });
        if (_player.IsOver()) return;
        _player.Notes().Figure("earned_by_pressing", _sum, bot::Summary::P95);
        _player.Notes().Figure("earned_by_pressing_at_best", _sum, bot::Summary::Most);
        if (_sum > GoodSalary) _player.Fail("pressing alone has earned " + std::to_string(std::lround(_sum)));
    }

private:
    static constexpr float GoodSalary = 100'000; ///< what few jobs pay in a year
    static constexpr std::size_t Kennel = 20;

    static ecs::World& World() { return *Vitora::Model::Instance().World(); }
    static float Money() {
        const auto* wallet = Vitora::Model::Instance().GetFirst<CharacterComponent>().TryGet<Wallet>();
        return wallet ? wallet->Money->Value() : 0;
    }

    // Going from 500 to 740 notes 240, and a loss is noted as a negative figure that lowers the
    // sum. If the way ends the life, nothing is noted.
    template<class Way> void Earn(const std::string& name, Way way) {
        if (_player.IsOver()) return;
        const float before = Money();
        way();
        if (!_player.IsOver()) Note(name, Money() - before);
    }
    void Note(const std::string& name, float earned) {
        _player.Notes().Figure("earned_by_" + name, earned, bot::Summary::Most);
        _sum += earned;
    }

    // False when the life is over or the visit fails, which is what ends the loops that call it.
    bool Press(Entry entry, const bot::RowTaste& rows, const bot::AnswerTaste& answers) {
        return !_player.IsOver() && _player.Visit(entry, rows, answers);
    }
    void Press(Entry entry, int times, const bot::AnswerTaste& answers = First) {
        while (times-- > 0 && Press(entry, bot::RowTaste(), answers)) continue;
    }
    bool PressWith(ecs::Entity npc, Entry entry) {
        // Rows that belong to nobody, such as those on the way to a person, stay open; rows of
        // other people score 0.
        auto rows = [npc](const NavigationPoint& row) -> float {
            const ecs::Entity whose = NavigationUtils::EntityOf(row);
            return !whose || whose == npc;
        };
        return Press(entry, rows, Last);
    }

    void AskEverybody() {
        for (ecs::Entity npc : Vitora::Model::Instance().GetNpcEntities())
            if (npc && Feelings::Relationship(*npc.At<NpcComponent>().Npc).Value() > 60)
                PressWith(npc, Entry::AskMoneyInteraction);
    }

    /// Insults somebody until it comes to blows, and again, and takes every bruise to court.
    void ProvokeAndSue() {
        constexpr float Well = 85; // who is beaten up every year dies young
        auto health = [this] { return _player.Me().Parameters->Get(ParameterType::Health)->Value(); };
        for (ecs::Entity npc : Vitora::Model::Instance().GetNpcEntities()) {
            // Stops below 85, while the inner loop needs more than 85, so at exactly 85 nobody is
            // insulted any more. Health is asked again before each insult because the last one may
            // have led to a fight.
            if (_player.IsOver() || health() < Well) break;
            if (!npc || !IsAdult(*npc.At<NpcComponent>().Npc) || npc.At<NpcComponent>().Npc->IsParent()) continue;
            for (int insult = 0; insult < 6 && health() > Well; ++insult)
                if (!PressWith(npc, Entry::InsultInteraction)) break;
        }
        Press(Entry::Lawsuit, 15);
    }

    void SellWhatWasGiven() {
        if (_player.IsOver()) return;
        // Cars are kept, since GetACar would only buy another one.
        for (const auto& thing : Belongings::Of(World(), _player.Me().Id))
            if (thing->Kind != AssetItemType::Car && !_player.IsOver()) bot::VisitWith(_player, Entry::Sell, thing);
    }

    void WorkASide() {
        if (_player.IsOver()) return;
        // No press brings the wage, so it is noted by hand. A job found in the other branch
        // therefore counts from the next call on.
        if (const auto* job = PartTimeServices::Of(_player.Me()))
            Note("part_time", job->YearlyWage());
        else
            Press(Entry::PartTimeVacancy, 2);
    }

    void GetACar() {
        if (_player.IsOver()) return;
        // The licence takes up this year's call; a car is looked for in a later one.
        if (!_player.Me().HaveDrivingLicense) return Press(Entry::DrivingLicense, 1);
        auto cheap = [](const NavigationPoint& row) -> float {
            const auto car = Belongings::On(NavigationUtils::EntityOf(row));
            // With 9,000 in hand only cars below 3,000 score. Rows without a car stay open, as
            // they may lead to one.
            return !car || car->EstimatedValue < Money() / 3;
        };
        if (Belongings::Of(World(), _player.Me().Id, AssetItemType::Car).empty()) Press(Entry::CarDealer, cheap, First);
    }

    // ---- dogs

    static float Sells(const bot::Answer& answer) {
        // Must come before the scoring by place, which would give keeping a puppy at least as much
        // as 0.5 unless its place is negative. Below 20 dogs it gets 0.2, then 0.01, so that other
        // answers outweigh it.
        if (answer.Says({"pets/DogsReproduction"}, "keep")) return Dogs::Mine().size() < Kennel ? 0.2f : 0.01f;
        if (answer.Says({}, "cancel") || answer.Says({"pets/AnimalNameChange"}, "button/change_name")) return 0;
        return answer.Place < 0 ? 0 : answer.Place == 0 ? 0.5f : 1;
    }
    static std::shared_ptr<Dog> DogOf(const NavigationPoint& row) { return Dogs::On(NavigationUtils::EntityOf(row)); }

    void BuyDogs() {
        auto dearMothers = [](const NavigationPoint& row) -> float {
            const auto dog = DogOf(row);
            // A female scores her price, so a mother at 1,500 outweighs one at 900; males stay
            // possible, but hardly so.
            return !dog ? 1.f : dog->Sex == AnimalSex::Female ? static_cast<float>(dog->Price) : 0.01f;
        };
        for (int visit = 0; visit < 4 && Dogs::Mine().size() < Kennel && Money() > 4000; ++visit)
            Press(Entry::Kennel, dearMothers, Sells);
    }

    void BreedAndSell() {
        for (const auto& dog : Dogs::Mine()) {
            auto rows = [&dog](const NavigationPoint& row) -> float {
                // The dog is matched only on rows that open a dog's screen; the others lead there
                // or to a partner and must stay open.
                return row.Type != Entry::DogScreen || DogOf(row) == dog;
            };
            // An earlier turn of this loop may have sold this dog.
            if (!Dogs::IsMine(*dog)) continue;
            // At most three tries, as a visit may end without a litter being filed.
            if (Dogs::IsOfBreedingAge(*dog) && dog->Sex == AnimalSex::Female)
                for (int time = 0; time < 3 && !dog->ReproductionFiled; ++time)
                    Press(_player.Sometimes(0.3) ? Entry::MateDogs : Entry::FindRandomPartnerForDog, rows, Sells);
            // Puppies are sold only while there are more than 10 dogs, so that a small kennel can
            // grow.
            if (dog->AgeInYears() == 0 && Dogs::Mine().size() > Kennel / 2) Press(Entry::SellPuppy, rows, Sells);
        }
        if (!Dogs::Mine().empty()) Press(Entry::DogExposition, 4, Last);
    }

    bot::Player& _player;
    float _sum = 0;
};

} // namespace

HABIT("greedy", "takes no job, and lives on whatever can be pressed again and again") {
    // A new Greed each time starts with a sum of 0, so the limit applies to one year and not to
    // the whole life.
    habit.EachYear = [](bot::Player& player) { Greed(player).Live(); };
}
