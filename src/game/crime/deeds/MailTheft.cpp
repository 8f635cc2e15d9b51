/*
 * Offers a few random addresses and then draws what happens at the mailbox: a find, nothing, a
 * fight, a scolding or the police. Offer builds its buttons from titles alone, so the house picked
 * has no influence on the draw in Steal. Steal ends the visit itself except after a fight, where
 * it hands back one more step. A crime is committed only in the police case.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/social/GiftSettings.h"

REGISTER_SETTINGS(MailTheftSettings);

// The number and the street go on separate lines. The street is a localization key, and the text
// for it is picked at random on each call, so two calls for one address may differ.
std::string Adress::fullStreet() const {
    return std::to_string(number) + "\n" +
           LocalizationProvider::GetRandom(SettingsProvider::Get<MailTheftSettings>().Text, street);
}

namespace {

class MailTheft : public Deed {
public:
    MailTheft() : Deed(Type::MailTheft) {}

private:
    /// The first is also what comes without any weights.
    enum class Outcome { Empty, Find, Fight, Scolded, Police };

    static const MailTheftSettings& S() { return ActivitiesSettings::Get<MailTheftSettings>(); }

    ActivityAbout About(Type) const override { return ForAnybodyFrom(static_cast<float>(S().MinAge), S().Text); }

    Steps Flow(Visit&) override {
        return {Limit(S().CountPerIteration, {.TooMuch = {"toomuch", {}, HapticPattern::MediumImpact}}),
                Ask(&MailTheft::Offer), &CountVisit, &LoseKarma, &MailTheft::Steal};
    }

    DefaultPopup Offer(Visit& visit) {
        std::vector<Adress> houses;
        // Shuffling first makes the selection random; equal addresses are skipped, so no house
        // appears twice. With fewer distinct addresses than ButtonsCount, there are simply fewer
        // buttons.
        for (const Adress& house : ShuffleExtension::Shuffle(S().Adreses))
            if (std::ssize(houses) < S().ButtonsCount && !std::ranges::count(houses, house)) houses.push_back(house);
        DefaultPopup popup{.ContentText = visit.Text("maintext")};
        for (const Adress& house : houses) popup.ActionsSettings.push_back({.Title = house.fullStreet()});
        return popup;
    }

    Steps Steal(Visit& visit) {
        using enum Outcome;
        // Fetched before the draw is acted on, because a Find with nothing to find has to turn
        // into Empty; GetRandomElement below thus gets a list with something in it.
        std::vector<GiftPreset> goods = Goods(visit);
        Outcome outcome = WeightDistribution<Outcome>({{Find, S().SuccessChance},
                                                       {Empty, S().SuccessEmptyChance},
                                                       {Fight, S().FightChance},
                                                       {Scolded, S().ScoldedChance},
                                                       {Police, S().PoliceChance}})
                              .Get();
        switch (outcome == Find && goods.empty() ? Empty : outcome) {
        case Find: {
            const GiftPreset& found = Extensions::GetRandomElement(goods);
            Earn(visit, found.Cost());
            Tell(visit, "success", HapticPattern::MediumImpact,
                 {found.Title(), MathUtils::ToMoneyString(found.Cost())});
            break;
        }
        case Empty:
            Tell(visit, "success_empty", HapticPattern::MediumImpact);
            break;
        case Fight:
            visit.Diary("unsuccess_fight_log");
            // The fight is returned as a step, so it runs after this one instead of inside it.
            return {StrangersFight("unsuccess_fight")};
        case Scolded:
            Tell(visit, "scolded", HapticPattern::Failure);
            break;
        case Police:
            Caught(visit, Commit(visit, CrimeType::MailTheft), {.Resolves = false});
            Tell(visit, "police", HapticPattern::Failure);
            break;
        }
        return {};
    }
};
REGISTER_SYSTEM(MailTheft);

} // namespace
