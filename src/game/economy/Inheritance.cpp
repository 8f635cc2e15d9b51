/*
 * Shares out what parents leave when they die. Run gathers the dead parents, adds their wallets
 * and things into one estate and gives it to the living parents if there are any. Otherwise Divide
 * turns the average relationship of the dead into shares for the character and the siblings; these
 * are paid, the siblings' relationship may drop, and the character's part is tracked, logged and
 * shown in a popup. Things enter the sum at their worth and reach the heirs as money.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/health/DeathSystem.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

using namespace Components;

/// The bands are those of how much the dead liked the character.
struct FamilyInheritanceSettings : Settings::Base {
    FIELDS(FamilyInheritanceSettings, LowRelationshipInheritance, MediumRelationshipInheritance,
           HighRelationshipInheritance, MaxRelationshipInheritance, RelationshipDecreaseWithSiblings,
           BigRelationshipDecreaseWithSiblings, PopupIcon)
    Range LowRelationshipInheritance;    ///< the siblings get all
    Range MediumRelationshipInheritance; ///< equal shares
    Range HighRelationshipInheritance;   ///< the things' worth, and an equal share of the money
    Range MaxRelationshipInheritance;    ///< the character gets all
    // Points taken from the siblings: the first in the high band if there are things, the second
    // in the maximum band if there is anything to inherit.
    float RelationshipDecreaseWithSiblings = 10, BigRelationshipDecreaseWithSiblings = 30;
    ui::Sprite PopupIcon;
};
REGISTER_SETTINGS(FamilyInheritanceSettings);

namespace {

/// Pays out what a parent leaves, in the one run in which the dead are still there.
class InheritanceSystem : public ecs::System {
    // A character with a DeathProcess is left out, and then Run stops before anybody is paid, the
    // relatives included.
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>, ecs::Exc<DeathProcess>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent, Wallet, IsDeathEvent>> _dead{this};
    // The dead of this run are left out, so they cannot become heirs of their own estate.
    ecs::Filter<ecs::Inc<NpcComponent, Wallet>, ecs::Exc<IsDeathEvent>> _living{this};
    ecs::Service<ITracker> _tracker{this};

    using People = std::vector<ecs::Entity>;
    struct Estate {
        float Money = 0, Assets = 0;
        float Total() const { return Money + Assets; }
    };
    struct Shares {
        float Mine = 0, EachSibling = 0;
        float Envy = 0; ///< what each sibling's relationship loses
    };

public:
    void Run() override {
        if (_dead.Empty() || _characters.Empty()) return;
        People dead = Those(_dead, &Npc::IsParent);
        if (dead.empty()) return;
        Estate estate = EstateOf(dead);

        // Living parents take everything, and the relationship plays no part. An estate of 9000
        // goes whole to one parent or as 4500 each to two; siblings, tracking and popup are
        // skipped.
        if (People parents = Those(_living, &Npc::IsParent); !parents.empty()) {
            for (ecs::Entity parent : parents) Pay(parent, estate.Total() / static_cast<float>(parents.size()));
            return;
        }
        People siblings = Those(_living, &Npc::IsSiblings);
        Shares shares = Divide(estate, Fondness(dead), static_cast<float>(siblings.size()));
        for (ecs::Entity sibling : siblings) {
            if (shares.Envy > 0) Relationship(sibling).Dec(shares.Envy);
            Pay(sibling, shares.EachSibling);
        }
        // A share of zero goes the same way, so the log entry and the popup also come when nothing
        // was inherited.
        Pay(_characters.First(), shares.Mine);
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::MoneyGot},
                                        {TrackPairKey::MoneySource, MoneySource::Inheritance},
                                        MoneyPair(shares.Mine)});
        Tell(dead, shares.Mine);
    }

private:
    static const FamilyInheritanceSettings& Values() { return SettingsProvider::Get<FamilyInheritanceSettings>(); }
    static Parameter& Relationship(ecs::Entity npc) { return *NpcOn(npc).Parameters->Get(ParameterType::Relationship); }
    static void Pay(ecs::Entity heir, float money) { heir.At<Wallet>().Money->Inc(money); }

    // The test is passed as a member of Npc, so one loop picks out parents and siblings alike. The
    // result is a list of its own, which Run hands to several steps.
    static People Those(const auto& npcs, bool (Npc::*are)() const) {
        People found;
        for (ecs::Entity entity : npcs)
            if ((NpcOn(entity).*are)()) found.push_back(entity);
        return found;
    }

    /// Debts are paid from the things; nobody inherits what is left of them.
    Estate EstateOf(const People& dead) const {
        Estate estate;
        for (ecs::Entity parent : dead) {
            estate.Money += parent.At<Wallet>().Money->Value();
            estate.Assets += Belongings::WorthOf(Home(), NpcOn(parent).Id);
        }
        // Tested on the sum over all the dead, so one parent's debt also lowers what the other
        // leaves. A debt of 300 against things worth 1000 leaves {0, 700}; against things worth
        // 200 it leaves {0, 0}, and the heirs are not charged for the rest.
        return estate.Money < 0 ? Estate{0, std::max(0.f, estate.Total())} : estate;
    }

    // An average, so parents at 80 and 40 count as 60. The list must not be empty, which Run has
    // checked before.
    static float Fondness(const People& dead) {
        float sum = 0;
        for (ecs::Entity parent : dead) sum += Relationship(parent).Value();
        return sum / static_cast<float>(dead.size());
    }

    // The bands are tried from low to high and the first that contains the fondness decides. With
    // 2 siblings, money of 3000 and things worth 6000, the medium band gives 3000 to each of the
    // three, the high band 6000 + 1000 to the character and 1000 to each sibling, and the maximum
    // band all 9000 to the character.
    static Shares Divide(Estate estate, float fondness, float siblings) {
        const FamilyInheritanceSettings& values = Values();
        const float total = estate.Total(), heirs = siblings + 1;
        // Without siblings the share stays 0, which avoids a division by zero and leaves the
        // estate unpaid.
        if (values.LowRelationshipInheritance.Contains(fondness)) return {0, siblings > 0 ? total / siblings : 0};
        if (values.MediumRelationshipInheritance.Contains(fondness)) return {total / heirs, total / heirs};
        if (values.HighRelationshipInheritance.Contains(fondness))
            return {estate.Assets + estate.Money / heirs, estate.Money / heirs,
                    estate.Assets > 0 ? values.RelationshipDecreaseWithSiblings : 0};
        if (values.MaxRelationshipInheritance.Contains(fondness))
            return {total, 0, total > 0 ? values.BigRelationshipDecreaseWithSiblings : 0};
        // A fondness outside all four ranges gives zero shares, so a gap between them leaves the
        // estate unpaid.
        return {};
    }

    void Tell(const People& dead, float share) {
        const std::string money = MathUtils::ToMoneyString(share);
        Character& me = *_characters.First().At<CharacterComponent>().Character;
        // For more than one dead parent the text gets only the sum; a single parent is also named
        // in it.
        auto words = [&](const std::string& key) {
            if (dead.size() > 1) return StringUtils::Format(CommonText(key + "_both"), {money});
            const Npc& parent = NpcOn(dead.front());
            return StringUtils::Format(ToldTo(me, {}, key), {money, ScreenUtils::AtHome(parent, parent.GetFirstName())},
                                       RegisterStringFormat);
        };
        me.AgeLog.AddRecord(words("inheritance_age_log"));
        const auto* end = dead.front().TryGet<HealthComponent>();
        // Asked only for a single death: with more, words puts _both behind whatever key it gets,
        // and the plain key is used.
        const bool murdered =
            dead.size() == 1 && end && (end->DeathType == DeathType::Murder || end->DeathType == DeathType::Hitman);
        const std::string title = CommonText("inheritance_pp_title");
        QueueAlone(ShowPopup(DefaultPopup{
            .HeaderText = title,
            .ContentText = words(murdered ? "inheritance_pp_text/Murder" : "inheritance_pp_text"),
            .Icon = Values().PopupIcon,
            .ActionsSettings = {{.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }}},
            .InfoPriceSettings = {{.Title = title, .Value = money}}}));
    }
};
REGISTER_SYSTEM(InheritanceSystem);

} // namespace
