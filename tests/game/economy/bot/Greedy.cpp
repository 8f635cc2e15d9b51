#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/pets/Dogs.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/bot/Player.h"

#include <cmath>

using namespace Components;

namespace {

using bot::Entry;

/// Lives on what can be pressed again and again, and counts what that brings in a year.
class Greed {
public:
    explicit Greed(bot::Player& player) : _player(player) {}

    void Live() {
        if (!IsAdult(_player.Me())) return;
        Earn("asking", [this] { AskEverybody(); });
        Earn("freelance", [this] {
            for (int time = 0; time < 6; ++time) Press(Entry::FreelancePosition);
        });
        BuyDogs();
        Earn("dogs", [this] { BreedAndSell(); });
        if (!_player.IsOver()) _player.Notes().Figure("earned_by_pressing", _sum, bot::Summary::P95);
        if (_sum > BestSalary) _player.Fail("pressing alone has earned " + std::to_string(std::lround(_sum)));
    }

private:
    static constexpr float BestSalary = 100'000; ///< what few jobs pay in a year
    static constexpr std::size_t Kennel = 8;

    static float Money() {
        const auto* wallet = Vitora::Model::Instance().GetFirst<CharacterComponent>().TryGet<Wallet>();
        return wallet ? wallet->Money->Value() : 0;
    }

    template<class Way> void Earn(const std::string& name, Way way) {
        if (_player.IsOver()) return;
        const float before = Money();
        way();
        if (_player.IsOver()) return;
        const float earned = Money() - before;
        _player.Notes().Figure("earned_by_" + name, earned, bot::Summary::P95);
        _sum += earned;
    }

    static float Agrees(const bot::Answer& answer) {
        if (answer.Says({"pets/DogsReproduction"}, "keep")) return Dogs::Mine().size() < Kennel ? 0.2f : 0.01f;
        if (answer.Says({}, "cancel") || answer.Says({"pets/AnimalNameChange"}, "button/change_name")) return 0;
        return answer.Place < 0 ? 0 : answer.Place == 0 ? 0.5f : 1;
    }
    void Press(Entry entry, const bot::RowTaste& rows = {}) {
        if (!_player.IsOver()) _player.Visit(entry, rows, Agrees);
    }

    void AskEverybody() {
        for (ecs::Entity npc : Vitora::Model::Instance().GetNpcEntities())
            if (npc && npc.At<NpcComponent>().Npc->IsRelationship())
                Press(Entry::AskMoneyInteraction, [npc](const NavigationPoint& row) -> float {
                    const ecs::Entity whose = NavigationUtils::EntityOf(row);
                    return !whose || whose == npc;
                });
    }

    void BuyDogs() {
        for (int visit = 0; visit < 3 && Dogs::Mine().size() < Kennel && Money() > 3000; ++visit) Press(Entry::Kennel);
    }

    void BreedAndSell() {
        for (const auto& dog : Dogs::Mine()) {
            auto rows = [&dog](const NavigationPoint& row) -> float {
                return row.Type != Entry::DogScreen || Dogs::On(NavigationUtils::EntityOf(row)) == dog;
            };
            if (!Dogs::IsMine(*dog)) continue;
            Press(Entry::PlayWithDog, rows);
            for (int time = 0; time < 4; ++time) Press(Entry::MateDogs, rows);
            Press(Entry::FindRandomPartnerForDog, rows);
            if (dog->AgeInYears() == 0 && Dogs::Mine().size() > Kennel / 2) Press(Entry::SellPuppy, rows);
        }
    }

    bot::Player& _player;
    float _sum = 0;
};

} // namespace

HABIT("greedy", "takes no job, asks everybody for money, and breeds dogs to sell them") {
    habit.EachYear = [](bot::Player& player) { Greed(player).Live(); };
}
