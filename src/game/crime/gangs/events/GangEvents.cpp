/*
 * Pays gang members every year and, every few years, puts an event before the player's character.
 * Come picks an event that fits and can be cast, and stores it in the visit as a DrawnGangEvent.
 * Present then adds the chances and the selector to it, and Resolve reads the chosen line and its
 * chance back from there. The steps must therefore run in this order, with the storing step first.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/crime/Detention.h"
#include "game/crime/gangs/events/EveryFewYears.h"
#include "game/crime/gangs/events/GangEventPopup.h"
#include "game/crime/gangs/events/GangEventSettings.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/model/money/BankAccount.h"

using namespace Components;

namespace {

/// An event that was drawn, with those whom it names.
struct DrawnGangEvent {
    GangEventSettings Event;
    // In the order of RequiredOtherGangs, which the texts rely on.
    std::vector<std::string> OtherGangs;
    // Null when the gang has no boss or the boss is dying.
    std::shared_ptr<Npc> Boss;
    /// As they were shown.
    std::vector<float> Chances;
    // The same object as in the popup, so the player's choice can be read here afterwards.
    std::shared_ptr<InfoVariantsSelector> Ways;
};

/// One thing that counts for the chance of a line.
struct GangEventFactor {
    std::string Name;
    float Weight = 0, Value = 0;
};

/// A member's year: the pay, and now and then something to decide.
class GangEvents : public EveryFewYears {
    using Line = GangEventSettings::BehaviourLine;
    using Part = GangEventSettings::Text;

    ecs::Filter<ecs::Inc<GangMemberComponent, Wallet>> _members{this};

    static const GangEventsCommonSettings& S() { return SettingsProvider::Get<GangEventsCommonSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text}; }
    // The count is lowered before it is tested: a drawn 3 goes to 2, 1, 0, and the event comes in
    // the third year.
    int YearsBetween() const override { return S().CooldownYears.GetRandom(); }

    void EachYear() override {
        // While the player's character is in prison nobody is paid, not only the prisoner.
        if (CurrentCharacter()->IsPrisoner()) return;
        // Runs over all members with a wallet, not just the player's character.
        for (ecs::Entity person : _members)
            if (const Membership member(person); member && !Death::IsDying(person))
                Gangs::PayOut(person, member.Income());
    }

    void Come(const Membership& me) override {
        std::vector<const GangEventSettings*> fitting;
        for (const GangEventSettings& event : S().Events)
            if (event.IsFor(me.Kind(), me.Rank())) fitting.push_back(&event);
        // Tries the fitting events in random order until one can be cast. If none can, nothing
        // happens, and the wait for the next has already been set anew. The drawn event is
        // captured by value because the step can run after this method has returned.
        for (const GangEventSettings* event : ShuffleExtension::Shuffle(fitting))
            if (auto drawn = Cast(*event, me.Gang()))
                return Happen({[drawn](Visit& visit) { visit.Kept<DrawnGangEvent>() = *drawn; },
                               Decide(&GangEvents::Present), Result(&GangEvents::Resolve)});
    }

    /// None when the town lacks somebody whom the event names.
    static std::optional<DrawnGangEvent> Cast(const GangEventSettings& event, const Gang& own) {
        DrawnGangEvent drawn{event};
        // Since the list is shuffled, taking the first gang of a kind below is a random pick.
        std::vector<Gang> others = ShuffleExtension::Shuffle(Gang::All());
        std::erase(others, own);
        for (GangType kind : event.RequiredOtherGangs) {
            auto other = std::ranges::find(others, kind, &Gang::Kind);
            if (other == others.end()) return std::nullopt;
            drawn.OtherGangs.push_back(other->Name());
            // Taken out so that the same gang cannot fill two places.
            others.erase(other);
        }
        if (ecs::Entity boss = own.NpcOfRank(TopGangRank); boss && !Death::IsDying(boss))
            drawn.Boss = boss.At<NpcComponent>().Npc;
        // Says dereferences the boss for such texts, so the event must not go ahead without one.
        if (event.NamesTheBoss() && !drawn.Boss) return std::nullopt;
        return drawn;
    }

    static std::string Says(Visit& visit, Part part, std::size_t line) {
        using enum GangEventSettings::Names;
        const auto& drawn = visit.Kept<DrawnGangEvent>();
        const auto names = drawn.Event.NamesIn(part, line);
        // A copy, so the swap below leaves the drawn order alone for the next text.
        std::vector<StringUtils::Argument> gangs(drawn.OtherGangs.begin(), drawn.OtherGangs.end());
        if (names == Second || names == FirstAndSecond || names == SecondAndFirst) {
            if (gangs.size() < 2) {
                CommonUtils::SendHandledError("EventRequiredGangs is less 2[GangEvents]");
                // Blank names keep the swap within bounds, and the text still appears.
                gangs.assign(2, "");
            }
            // With gangs A and B drawn, FirstAndSecond gives A for "{0}" and B for "{1}"; Second
            // and SecondAndFirst give B and A.
            if (names != FirstAndSecond) std::swap(gangs[0], gangs[1]);
        }
        std::string text = visit.Text(drawn.Event.KeyOf(part, line), gangs);
        return names == Boss ? TextEnriching::EnrichText(std::move(text), *drawn.Boss) : text;
    }

    // ---------------------------------------------------------------- the question

    static std::vector<GangEventFactor> FactorsOf(Visit& visit, const Line& line) {
        std::vector<GangEventFactor> factors;
        for (auto [skill, weight] : line.ValuableSkillsSuccessCoef)
            factors.push_back(
                {CommonText("skill_" + reflect::NameOf(skill)), weight, visit.My(skill).NormalizedValue()});
        for (auto [type, weight] : line.ValuableParametersSuccessCoef)
            factors.push_back(
                {CommonText("parameter_" + reflect::NameOf(type)), weight, visit.My(type).NormalizedValue()});
        for (auto [value, weight] : line.ValuableSpecialParametersSuccessCoef)
            if (value != GangValue::Rank)
                factors.push_back({Gangs::NameOf(value), weight, Membership(visit.MyEntity()).Get(value)});
        return factors;
    }

    static float ChanceOf(const std::vector<GangEventFactor>& factors) {
        float sum = 0;
        // Each factor brings a base of 0.5, or 1.5 when its value is negative. One with weight 1
        // and value 0.8 gives 1.3 * 0.3 = 0.39, two such give 0.78, and a line without factors has
        // a chance of 0. The result is not limited to 1.
        for (const auto& factor : factors) sum += factor.Weight * factor.Value + (factor.Value < 0 ? 1.5f : 0.5f);
        return sum * 0.3f;
    }

    static std::shared_ptr<GangEventPopup::Way> WayOf(Visit& visit, std::size_t line,
                                                      const std::vector<GangEventFactor>& factors) {
        std::string listed;
        for (const auto& factor : factors) {
            // Rounded down and limited only at the top: 0.756 is shown as 75, and 1.2 as 100.
            const int percent = std::min(static_cast<int>(std::floor(factor.Value * 100)), 100);
            listed += (listed.empty() ? "" : ", ") + StringUtils::Format("{0} ({1})", {factor.Name, percent});
        }
        const float chance = ChanceOf(factors);
        // The bounds belong to the higher word: exactly 0.6 is already high, while 0.39 is
        // average.
        const auto [word, color] = chance < 0.3f   ? std::pair{"chance/low", "coral"}
                                   : chance < 0.6f ? std::pair{"chance/average", "gold"}
                                                   : std::pair{"chance/high", "leaf"};
        // The card view reads these by position, factors first and chance second.
        std::vector<InfoTextSettings> lines{{.Title = visit.Text("factors") + ":", .Value = listed},
                                            {.Title = visit.Text("success_chance") + ":", .Value = visit.Text(word)}};
        return std::make_shared<GangEventPopup::Way>(Says(visit, Part::Description, line), color, std::move(lines));
    }

    GangEventPopup Present(Visit& visit) {
        auto& drawn = visit.Kept<DrawnGangEvent>();
        const Gang gang = Membership(visit.MyEntity()).Gang();
        visit.Title = visit.Text(reflect::NameOf(drawn.Event.EventType) + "/behaviour_selection_pp/header");
        visit.Icon = drawn.Event.Icon;
        visit.Accent = gang.Accent();
        GangEventPopup popup{.ContentText = Says(visit, Part::Content, 0), .Patch = gang.Icon()};
        for (const Line& line : drawn.Event.BehaviourLines) {
            const auto factors = FactorsOf(visit, line);
            // The number of chances so far is the index of this line, so the chance must be added
            // after this call.
            popup.Ways->Variants.push_back(WayOf(visit, drawn.Chances.size(), factors));
            drawn.Chances.push_back(ChanceOf(factors));
        }
        drawn.Ways = popup.Ways;
        return popup;
    }

    // ---------------------------------------------------------------- what comes of it

    DefaultPopup Resolve(Visit& visit) {
        const auto& drawn = visit.Kept<DrawnGangEvent>();
        // The popup's button does nothing until a way is chosen, so an index is expected here. A
        // negative one would turn into a huge number and make at() throw on the next line.
        const auto place = static_cast<std::size_t>(drawn.Ways->SelectedVariantIdx());
        const Line& line = drawn.Event.BehaviourLines.at(place);
        // Uses the chance worked out for the popup, so the roll matches what the player was shown.
        const bool success = Roll() < drawn.Chances[place];
        DefaultPopup popup{.ContentText = Says(visit, success ? Part::Success : Part::Fail, place)};
        ApplyChanges(visit, success ? line.SuccessResult : line.FailResult, popup);
        if (success && drawn.Event.EventType == GangEventType::Businessman) GiveBusiness(visit);
        visit.Me().AgeLog.AddRecord(Says(visit, success ? Part::LogSuccess : Part::LogFail, place));
        return popup;
    }

    static void ApplyChanges(Visit& visit, const GangEventSettings::BehaviourLineResultChanges& changes,
                             DefaultPopup& popup) {
        const Membership me(visit.MyEntity());
        // Changes are fractions of the scale: 0.05 adds 5 points, and a negative value takes away.
        for (auto [skill, change] : changes.SkillsChanges) visit.My(skill).Inc(change * 100);
        for (auto [type, change] : changes.ParametersChanges) visit.My(type).Inc(change * 100);
        for (auto [value, change] : changes.SpecialParametersChanges) {
            // Comes before the bar or rank line is built, so that they are made from the changed
            // membership.
            me.Add(value, change);
            if (value == GangValue::Rank)
                popup.InfoTextSettings.push_back(Gangs::RankLine(me));
            else
                popup.InfoBarSettings.push_back(Bars(visit, {value}).front());
        }
        for (GangEventSpecialChange charge : changes.SpecialChanges) {
            // Whatever is neither murder nor arson becomes car theft, so a new kind of charge
            // needs its own branch here.
            const CrimeType crime = charge == GangEventSpecialChange::MurderCharge  ? CrimeType::Murder
                                    : charge == GangEventSpecialChange::ArsonCharge ? CrimeType::Arson
                                                                                    : CrimeType::CarTheft;
            Crimes::Caught(visit.World, visit.Me(), *Crimes::Commit(visit.Me(), crime));
        }
        // Drawn once, so the amount paid and the amount shown agree. The price line appears only
        // for a gain.
        const auto money = static_cast<float>(changes.MoneyChange.GetRandom());
        Gangs::PayOut(visit.MyEntity(), money);
        if (money > 0) popup.InfoPriceSettings.push_back(Gangs::IncomeLine(money));
    }

    static void GiveBusiness(Visit& visit) {
        std::vector<const BusinessPreset*> small;
        // Gathers the presets of tier 1 from all dealers; they stay in the settings and are only
        // pointed to.
        for (const BusinessDealer& dealer : SettingsProvider::Get<BusinessSettings>().Dealers)
            for (const BusinessPreset& preset : dealer._presets)
                if (preset.Tier == 1) small.push_back(&preset);
        // With no such preset there is nothing to pick from, and the success brings no business.
        if (!small.empty())
            Ownership::HandOver(visit.World, WorldGenerator::GenerateAsset(Extensions::GetRandomElement(small)),
                                &visit.Me());
    }
};
REGISTER_SYSTEM(GangEvents);

} // namespace
