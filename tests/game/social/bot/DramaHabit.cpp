/*
 * Gives the bot a quarrelsome love life and keeps count of how other people approach the player.
 * The habit wraps the yearly routine that is already set: the usual year runs first, then a
 * Troublemaker picks people by sympathy and visits interactions with them. The watch recognises
 * approaches by the owner id of a popup and fails on romance with a minor or a relative. It counts
 * per year and per life, and turns the counts into notes when either ends.
 */
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "support/bot/Habit.h"
#include "support/bot/Player.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

/// One year of somebody who cannot leave well alone.
class Troublemaker {
    using Entry = bot::Entry;

public:
    explicit Troublemaker(bot::Player& player) : _player(player) {}

    void Live() {
        const Character& me = _player.Me();
        if (me.AgeInYears() >= 16 && !me.HaveDrivingLicense) _player.Visit(Entry::DrivingLicense);
        if (_player.Sometimes(0.1))
            if (auto victim = Dearest([&](const Npc& npc) { return npc.IsMate(me) && !npc.IsRelationship(); }))
                for (int insult = 0; insult < 3; ++insult) Do(Entry::InsultInteraction, victim);
        if (_player.Sometimes(0.1))
            Please(
                Dearest([](const Npc& npc) { return npc.PersonalRelationship() == PersonalRelationshipType::Enemy; }));
        // Insults and kindness to an enemy come before this line and so happen at any age; all
        // courting comes after it.
        if (!IsAdult(me)) return;
        const auto partner = Dearest([](const Npc& npc) { return npc.IsClosePartner(); });
        // Close partners are left out, so this is never the same person as partner.
        const auto other = Dearest([&](const Npc& npc) {
            return MayCourt(me, npc) && me.BothConnect(npc) && !npc.IsClosePartner() && npc.IsFromYourSocialCircle();
        });
        if (partner && _player.Sometimes(0.4)) Seduce(partner);
        // Having a partner lowers the chance from 0.6 to 0.25 but does not rule it out, and both
        // seductions can fall in one year. Without a candidate the call does nothing.
        if (_player.Sometimes(partner ? 0.25 : 0.6)) Seduce(other);
    }

private:
    // Keeps the match with the highest sympathy; on a tie the one found first stays. Gives null
    // when nobody fits.
    template<class Wanted> static std::shared_ptr<Npc> Dearest(Wanted wanted) {
        std::shared_ptr<Npc> dearest;
        for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<NpcComponent, ServiceNpcComponent>())
            if (const auto& npc = entity.At<NpcComponent>().Npc;
                wanted(*npc) && (!dearest || Feelings::Sympathy(*npc).Value() > Feelings::Sympathy(*dearest).Value()))
                dearest = npc;
        return dearest;
    }

    void Do(Entry entry, const std::shared_ptr<Npc>& whom) {
        // Callers pass on what Dearest found without a check, so null has to end here.
        if (!whom || _player.IsOver()) return;
        _player.Visit(entry, [&whom](const NavigationPoint& row) {
            // Rows that belong to nobody keep the weight 1, so the way to the person stays open;
            // rows of other people get 0.
            auto npc = NavigationUtils::NpcOf(row);
            return !npc || npc == whom ? 1.f : 0.f;
        });
    }

    void Please(const std::shared_ptr<Npc>& whom) {
        for (int round = 0; round < 2; ++round)
            for (Entry kindness : {Entry::ComplimentInteraction, Entry::SpendTimeInteraction, Entry::TalkInteraction})
                Do(kindness, whom);
    }

    void Seduce(const std::shared_ptr<Npc>& whom) {
        Please(whom);
        // Stops after three tries or once the result leaves 0, whichever way it went. The loop
        // reads the person itself and so needs its own null check, unlike the calls to Do.
        for (int flirt = 0; flirt < 3 && whom && whom->FlirtProgress.FlirtResult == 0; ++flirt)
            Do(Entry::FlirtInteraction, whom);
        Do(Entry::SexInteraction, whom);
    }

    bot::Player& _player;
};

HABIT("drama", "finds a partner, cheats, insults, neglects, and mostly says yes") {
    // Captures a copy of the old routine before the assignment replaces it, so the new one can
    // still call it.
    habit.EachYear = [usual = habit.EachYear](bot::Player& player) {
        usual(player);
        Troublemaker(player).Live();
    };
    habit.Answers = [](const bot::Answer& answer) {
        if (answer.Place < 0) return 0.02f;
        // The yes is the later answer, except to a friendship.
        const bool yesFirst = answer.Popup && answer.Popup->OwnerId == "Befriend";
        // For "Befriend" the first answer weighs 1 and later ones 0.2; for other popups it is the
        // other way round.
        return (answer.Place == 0) == yesFirst ? 1.f : 0.2f;
    };
}

/// Who comes to the player, how often, and never with romance to a minor or a relative.
class ApproachWatch : public bot::Watch {
    static inline const std::set<std::string> Romantic{"AskOut",        "Break",     "BreakEngagement", "Engagement",
                                                       "Wedding",       "Divorce",   "ExEvent",         "CheatingEvent",
                                                       "RomanticEvent", "Infection", "PartnerJewel",    "AdmirerJewel"};
    static inline const std::set<std::string> Others{"Befriend",  "Enemy", "Peace",   "Unfriend",        "FightEvent",
                                                     "HarmEvent", "Car",   "Present", "CooperativeEvent"};

    void OnStart() override {
        for (const auto* names : {&Romantic, &Others})
            for (const std::string& name : *names) Notes().Know("approach", name);
    }

    void OnPopup(const PopupViewBase& popup) override {
        const std::string& name = popup.OwnerId;
        if (!Romantic.contains(name) && !Others.contains(name)) return;
        // Null when the popup shows no such request. Then only the player's age can be checked,
        // not the tie to the other person.
        const auto* face = popup.Shows<NpcRequestPopup>();
        // Runs before the filter for chains below, so later popups of a chain are checked too,
        // though not counted.
        if (Romantic.contains(name) &&
            (!IsAdult(Me()) || (face && !MayCourt(Me(), dynamic_cast<const Npc&>(*face->Person)))))
            Fail(name + " with a minor or a relative");
        if (!face && popup.Template() != "AssetPopupView") return; // the rest of a chain
        Notes().Reach("approach", name);
        ++_ofYear[name];
        ++_ofLife[name];
    }

    void OnYear() override {
        const auto place = Me().CurrentOccupation;
        const bool works = dynamic_cast<const SimpleWorkService*>(place.get());
        // Comparing with the previous year's place counts a school or job once, in the year it is
        // new.
        if (place != _place && (works || dynamic_cast<const EducationService*>(place.get())))
            Notes().Share("new schools and jobs that bring a befriend request", _ofYear.contains("Befriend"));
        _place = place;
        int all = 0;
        for (const auto& [name, count] : _ofYear) all += count;
        Notes().Share("years with at most 2 approaches", all <= 2);
        if (works)
            Notes().Share("working years with a present", _ofYear.contains("Present") ||
                                                              _ofYear.contains("PartnerJewel") ||
                                                              _ofYear.contains("AdmirerJewel"));
        // Counts single working years up to ten or to the first "AskOut". The year of the
        // invitation itself still counts if it ends without a partner.
        if (works && IsAdult(Me()) && _singleYears < 10 && !_askedOut) {
            _askedOut = _ofYear.contains("AskOut");
            _singleYears += IsSingle();
        }
        _ofYear.clear();
    }

    void OnDeath() override {
        // A missing name reads as 0, so lives without an invitation or an enemy enter the figures
        // as well.
        Notes().Figure("invitations of a life", _ofLife["CooperativeEvent"]);
        Notes().Figure("enemies of a life", _ofLife["Enemy"]);
        // A life with 6 such years and no invitation proves nothing and is left out; with an
        // invitation it counts as a yes.
        if (_askedOut || _singleYears >= 10) Notes().Share("asked out within ten single working years", _askedOut);
        _ofLife.clear();
        _singleYears = 0;
        _askedOut = false;
    }

    static bool IsSingle() {
        return std::ranges::none_of(Vitora::Model::Instance().GetNpcEntities(),
                                    [](ecs::Entity npc) { return npc.At<NpcComponent>().Npc->IsClosePartner(); });
    }

    std::map<std::string, int> _ofYear, _ofLife;
    // Last year's occupation. Holding it keeps the object alive, so a new one cannot appear at the
    // same address and pass for the old.
    std::shared_ptr<MainOccupation> _place;
    int _singleYears = 0;
    bool _askedOut = false;
};
REGISTER_WATCH(ApproachWatch);

} // namespace
