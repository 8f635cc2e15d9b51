/*
 * Leads the player through a murder, in freedom or in prison: choose a victim and a method, send a
 * request to the murder systems, wait for their answer and tell it. MurderDeed holds the whole
 * flow, and its two subclasses supply the settings, the crime type, the anonymous victims, the
 * price of the decision and the kind of popup. The request goes out as a component and the answer
 * comes back as one, matched by id, so Attempt and TellOutcome are separate steps with a wait
 * between them.
 */
#include "game/crime/deeds/Murder.h"

#include "engine/ecs/Catalog.h"
#include "game/crime/deeds/Deed.h"
#include "game/model/assets/Belongings.h"

using namespace Components;

REGISTER_SETTINGS(MurderSettings);
REGISTER_SETTINGS(PrisonMurderSettings);

namespace {

/// The popups of a murder, in freedom and in prison. The murder systems decide it.
class MurderDeed : public Deed {
protected:
    // The anonymous victims in `unknown` head the list in Offer, ahead of the contacts.
    MurderDeed(Type type, CrimeType crime, std::vector<AbstractVictim> unknown)
        : Deed(type), _crime(crime), _unknown(std::move(unknown)) {}

    virtual const MurderSettings& S() const = 0;
    // Filters contacts only; anonymous victims are offered without asking it.
    virtual bool IsWithinReach(Visit&, const Npc&) const { return true; }
    /// What the decision alone does to me.
    virtual void Harden(Visit& visit) = 0;
    virtual void Show(Visit& visit, std::string outcome, HapticPattern haptic) const = 0;

private:
    // Either a contact with a real Entity, or an empty Entity with Unknown telling which kind of
    // stranger is meant. Attempt branches on the Entity.
    struct Victim {
        ecs::Entity Entity;
        AbstractVictim Unknown = AbstractVictim::Other;
    };

    ActivityAbout About(Type) const override {
        ActivityAbout about = ForAdultsFrom(S().MinAge, S().LocalizedText);
        about.Title = about.Description = {}; // the two entries share their words, but not their names
        return about;
    }

    Steps Flow(Visit&) override {
        // Harden comes after the choice but before the attempt, so its effect is the same whether
        // the murder succeeds or not. Declining in Offer ends the visit ahead of it.
        return {PerYear(S().PerYear), Ask(&MurderDeed::Offer), &MurderDeed::Harden,
                &CountVisit,          &MurderDeed::Attempt,    &MurderDeed::TellOutcome};
    }

    DefaultPopup Offer(Visit& visit) {
        auto victims = std::make_shared<DropdownSettings<Victim>>();
        victims->Title = visit.Text("victim");
        // The enum name doubles as the text key: Stranger is looked up as "stranger".
        // AbstractMurderSystem builds the victim's name from the same key.
        for (AbstractVictim who : _unknown)
            victims->Add(Extensions::Capitalize(visit.Text(Extensions::UnCapitalize(reflect::NameOf(who)))), {{}, who});
        for (ecs::Entity entity : AdultContacts())
            if (IsWithinReach(visit, NpcOn(entity))) victims->Add(NpcOn(entity).FullNameAndRelationship(), {entity});

        std::vector<MurderVariant> ways = S().MurderVariantsList;
        // Without a car of one's own, the methods that need one are not offered at all, so Attempt
        // does not check again.
        if (Belongings::Of(Home(), visit.Me().Id, AssetItemType::Car).empty())
            std::erase_if(ways, [](const MurderVariant& way) { return way.NeedCar; });
        auto list =
            DropdownOf(visit.Text("method"), ways, [&](const MurderVariant& way) { return visit.Text(way.Key); });
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.ChoiceButton("yes")},
                .DropdownSettings = {victims, list}};
    }

    Steps Attempt(Visit& visit) {
        static constexpr int RunsToAnswer = 5;
        // The fresh Guid ties the answer to this attempt. Settings is passed as a plain pointer,
        // so the object returned by S() has to stay alive until the systems have read it.
        MurderRequest request{Chance().Guid(), visit.Me().Id, visit.Chosen<MurderVariant>(), &S(), _crime};
        if (auto victim = visit.Chosen<Victim>(); victim.Entity)
            victim.Entity.Put(MurderRequest(request));
        else
            Home().Post(AbstractMurderRequest{request, victim.Unknown});
        // The id test keeps the answer to another request from being taken for this one. Five runs
        // leave a margin over the two an answer normally takes.
        return {Await<MurderResult>(
            [id = request.Id](Visit&, ecs::Entity answer) { return answer.At<MurderResult>().Id == id; },
            RunsToAnswer)};
    }

    void TellOutcome(Visit& visit) {
        using Outcome = MurderSettings::MurderResult;
        const MurderResult& result = visit.Kept<MurderResult>();
        bool killed = result.Result == Outcome::Successful;
        // Three outcomes map to "kill", "no_kill" and "no_kill_police"; with "_log" added, the
        // same key finds the diary text, so each needs both entries.
        std::string key = killed ? "kill" : result.Result == Outcome::Unsuccessful ? "no_kill" : "no_kill_police";
        Arguments names{result.NpcName, Extensions::UnCapitalize(visit.Text(result.MurderVariant.Key))};
        visit.Diary(key + "_log", names);
        Show(visit, visit.Text(key, names), killed ? HapticPattern::Warning : HapticPattern::Failure);
    }

    const CrimeType _crime;
    const std::vector<AbstractVictim> _unknown;
};

class Murder : public MurderDeed {
public:
    Murder() : MurderDeed(Type::Murder, CrimeType::Murder, {AbstractVictim::Stranger}) {}

private:
    const MurderSettings& S() const override { return ActivitiesSettings::Get<MurderSettings>(); }
    void Harden(Visit& visit) override { LoseKarma(visit); }
    void Show(Visit& visit, std::string outcome, HapticPattern haptic) const override {
        visit.Show(DefaultPopup{.ContentText = std::move(outcome), .HapticType = haptic});
    }
};
REGISTER_SYSTEM(Murder);

class PrisonMurder : public MurderDeed {
public:
    PrisonMurder()
        : MurderDeed(Type::PrisonMurder, CrimeType::PrisonMurder,
                     {AbstractVictim::Stranger, AbstractVictim::Policeman}) {}

private:
    // PrisonMurderSettings has the same fields as MurderSettings but is loaded as a type of its
    // own, so prison can have its own chances. The request carries it on to the systems.
    const MurderSettings& S() const override { return ActivitiesSettings::Get<PrisonMurderSettings>(); }
    bool IsWithinReach(Visit& visit, const Npc& npc) const override { return npc.IsCellmate(visit.Me()); }
    void Harden(Visit& visit) override {
        // In prison the decision raises Dangerous by a random amount from the range instead of
        // costing karma.
        visit.My(ParameterType::Dangerous).Inc(static_cast<float>(S().PrisonMurderDangerousInc.GetRandom()));
    }
    void Show(Visit& visit, std::string outcome, HapticPattern haptic) const override {
        visit.Show(ResultPopup{.ContentText = std::move(outcome), .HapticType = haptic});
    }
};
REGISTER_SYSTEM(PrisonMurder);

} // namespace
