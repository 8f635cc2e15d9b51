/*
 * Plays two bot habits that devote a life to one partner, and watches how love turns out. Both go
 * through CourtEachYear, which runs the usual year and then a new Suitor with wishes that stay the
 * same for life. The Suitor chooses its dearest candidate afresh, raises their feelings, wins them
 * if need be, and otherwise takes the steps that fit the present tie. The dynasty habit also
 * carries on as a child after death. The watch looks for romance within the family after presses
 * and sums up marriages and births at death.
 */
#include "game/life/dynasty/Dynasty.h"
#include "game/model/assets/Belongings.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Player.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

using bot::Entry;
using Tie = PersonalRelationshipType;

// The result shares ownership, so the people in it stay valid while the caller holds the list.
template<class Wanted> std::vector<std::shared_ptr<Npc>> PeopleWho(Wanted wanted) {
    std::vector<std::shared_ptr<Npc>> people;
    for (ecs::Entity entity : Vitora::Model::Instance().GetAliveNpcEntities())
        if (const auto& npc = entity.At<NpcComponent>().Npc; wanted(*npc)) people.push_back(npc);
    return people;
}

std::vector<std::shared_ptr<Npc>> OwnKids() {
    return PeopleWho([](const Npc& npc) { return npc.IsKid(); });
}

/// Says yes: the last answer is the one that goes on.
float Willing(const bot::Answer& answer) { return answer.Place < 0 ? 0.f : answer.Place == 0 ? 0.001f : 1.f; }

/// One year with the one person whom this life is about.
class Suitor {
public:
    struct Wishes {
        std::size_t Kids = 0;
        bool Wedding = true;
        /// Children come first, at any age.
        bool Heirs = false;
    };
    Suitor(bot::Player& player, Wishes wishes) : _player(player), _wishes(wishes) {}

    void Court() {
        // Comes before the search because Dearest accepts only the other gender when heirs are
        // wanted.
        if (_wishes.Heirs && _player.Me().Sexuality == Sexuality::Homosexual) _player.Visit(Entry::Sexuality);
        // Sets _dear, which the helpers below dereference without a check. Nothing that uses them
        // may move above this line.
        if (!IsAdult(_player.Me()) || !(_dear = Dearest())) return;
        // Either feeling below its mark is enough to start: nine visits, or three once the tie is
        // Partner.
        if (Sympathy() < 85 || Feelings::Relationship(*_dear).Value() < 92)
            for (int round = 0; round < (Is(Tie::Partner) ? 1 : 3); ++round)
                for (Entry kindness :
                     {Entry::ComplimentInteraction, Entry::SpendTimeInteraction, Entry::TalkInteraction})
                    Do(kindness);
        // The steps below are for a close partner, so with anybody else the year ends in the
        // attempt to win them.
        if (!_dear->IsClosePartner()) return Win();
        if (_player.Sometimes(0.3)) Do(Entry::DateInteraction);
        if (_player.Sometimes(0.2)) Do(Entry::SexInteraction);
        // Stands before the proposal on purpose of order: an engagement made by the next step
        // waits until the following year for its wedding or its end.
        if (Is(Tie::Engaged)) Do(HasDoubts(0.1) ? Entry::BreakEngagementInteraction : Entry::WeddingInteraction);
        if (Is(Tie::SignificantOther) && _wishes.Wedding && Sympathy() > 75) Propose();
        // Doubts are drawn only after the visit for a child has taken place. The second kind of
        // abortion is tried only if the first visit fails. Heirs lift the age limit of 50.
        if (OwnKids().size() < _wishes.Kids && (_wishes.Heirs || _player.Me().AgeInYears() < 50) &&
            _player.Sometimes(0.3) && Do(Entry::MakeKidsInteraction) && HasDoubts(0.15))
            Do(Entry::AbortionInteraction) || Do(Entry::Abortion);
        if (Is(Tie::Partner) && _player.Sometimes(0.03)) Do(Entry::Counseling);
        if (Is(Tie::Partner) && HasDoubts(0.005)) Do(Entry::BreakInteraction);
    }

private:
    bool Is(Tie tie) const { return _dear->PersonalRelationship() == tie; }
    // With heirs wanted this is false without a draw, so such a Suitor does not break an
    // engagement, end a pregnancy or leave.
    bool HasDoubts(double chance) { return !_wishes.Heirs && _player.Sometimes(chance); }
    float Sympathy() const { return Feelings::Sympathy(*_dear).Value(); }

    std::shared_ptr<Npc> Dearest() const {
        const Character& me = _player.Me();
        auto people = PeopleWho([&](const Npc& npc) {
            if (_wishes.Heirs && npc.Gender == me.Gender) return false;
            // A close partner needs no more than MayCourt. Others must also suit both sides,
            // belong to the circle, be no professor and have no negative flirt result.
            return MayCourt(me, npc) &&
                   (npc.IsClosePartner() || (me.BothConnect(npc) && npc.IsFromYourSocialCircle() &&
                                             !npc.IsProfessor() && npc.FlirtProgress.FlirtResult >= 0));
        });
        // The extra 100 keeps the Suitor faithful: a partner with sympathy 20 counts as 120 and
        // beats somebody else with 95.
        auto dearness = [](const auto& npc) {
            return Feelings::Sympathy(*npc).Value() + (npc->IsClosePartner() ? 100.f : 0.f);
        };
        // std::ranges::max needs at least one element, hence the check for an empty list.
        return people.empty() ? nullptr : std::ranges::max(people, {}, dearness);
    }

    // The result tells whether the visit came about, which Court uses to decide on what follows.
    // It is false once the life is over.
    bool Do(Entry entry) {
        auto hers = [this](const NavigationPoint& row) {
            auto npc = NavigationUtils::NpcOf(row);
            return !npc || npc == _dear ? 1.f : 0.f;
        };
        return !_player.IsOver() && _player.Visit(entry, hers, Willing);
    }

    void Win() {
        if (Is(Tie::Ex)) Do(Entry::DiscussPastInteraction);
        // Below a sympathy of 55 no flirt is tried. A result of 1 or more, even from an earlier
        // year, leads on to the date.
        for (int flirt = 0; flirt < 3 && Sympathy() >= 55 && _dear->FlirtProgress.FlirtResult == 0; ++flirt)
            Do(Entry::FlirtInteraction);
        if (_dear->FlirtProgress.FlirtResult < 1) return;
        Do(Entry::DateInteraction);
        // Asks again because the date may already have changed the tie.
        if (!_dear->IsClosePartner()) Do(Entry::AskOutInteraction);
    }

    // Null and things other than jewelry count as no ring, so both the search of belongings and
    // the shop rows can use it.
    static bool IsRing(const std::shared_ptr<AssetItem>& thing) {
        const auto* jewel = thing ? thing->As<JewelryAsset>() : nullptr;
        return jewel && jewel->Type == JewelryAssetType::Ring;
    }
    bool HasRing() const {
        return std::ranges::any_of(Belongings::Of(*Vitora::Model::Instance().World(), _player.Me().Id), IsRing);
    }

    void Propose() {
        auto cheapRing = [](const NavigationPoint& row) {
            auto thing = Belongings::On(NavigationUtils::EntityOf(row));
            // Cheap rings weigh far more, by the square of the value: a value of 9 gives about
            // 12195, a value of 99 about 102. Other goods get 0, and rows without a thing get 1 to
            // keep the way into the shop open.
            return !thing ? 1.f : IsRing(thing) ? 1e6f / (1 + thing->EstimatedValue * thing->EstimatedValue) : 0.f;
        };
        auto buy = [](const bot::Answer& answer) { return answer.Place < 0 ? 0.001f : 1.f; };
        // Goes shopping up to three times and stops at the first ring; without one there is no
        // proposal this year.
        for (int shop = 0; shop < 3 && !HasRing(); ++shop) _player.Visit(Entry::Jeweler, cheapRing, buy);
        if (HasRing()) Do(Entry::EngagementInteraction);
    }

    bot::Player& _player;
    Wishes _wishes;
    std::shared_ptr<Npc> _dear;
};

/// One in five sees no need for a wedding, all life long.
bool WantsAWedding(const Character& me) { return me.Birthday % 5 != 0; }

void CourtEachYear(bot::Habit& habit, bool forHeirs) {
    habit.EachYear = [usual = habit.EachYear, forHeirs](bot::Player& player) {
        usual(player);
        // The same wishes all life long: up to three children.
        const auto day = static_cast<std::size_t>(player.Me().Birthday);
        // Taken from the birthday instead of drawn, since the Suitor is new each year. Birthday 14
        // gives two children and a wedding, birthday 15 three children and none.
        Suitor(player, forHeirs ? Suitor::Wishes{.Kids = 3, .Heirs = true}
                                : Suitor::Wishes{day % 4, WantsAWedding(player.Me())})
            .Court();
    };
    for (Entry entry : {Entry::Abortion, Entry::AbortionInteraction}) habit.Likes[entry] = forHeirs ? 0 : 1;
    habit.Likes[Entry::EngagementInteraction] = 0; // not in passing
}

HABIT("love", "courts one person, marries, and wants a few children") {
    CourtEachYear(habit, false);
    habit.Answers = [usual = habit.Answers](const bot::Answer& answer) {
        // A proposal from somebody else has to meet the same wish that guides the Suitor. Who
        // wants no wedding takes the first answer, and all other popups keep the usual weights.
        const bool isProposal = answer.Popup && answer.Popup->OwnerId == "Engagement";
        const auto me = Vitora::Model::Instance().GetFirst<CharacterComponent>();
        if (!isProposal || WantsAWedding(*me.At<CharacterComponent>().Character)) return usual(answer);
        return answer.Place == 0 ? 1.f : 0.f;
    };
}

HABIT("dynasty", "loves, and goes on as the youngest child, for five generations") {
    CourtEachYear(habit, true);
    // Wraps the routine that CourtEachYear has just installed, so the courting is done before a
    // new dynasty is considered.
    habit.EachYear = [usual = habit.EachYear](bot::Player& player) {
        usual(player);
        if (!player.IsOver() && !OwnKids().empty() && player.Sometimes(0.015))
            player.Visit(Entry::StartDynasty, {}, Willing); // in the middle of a life
    };
    // True lets play go on as the heir; false ends it, at the fifth counted death or when there is
    // no child.
    habit.AfterDeath = [](bot::Player& player) {
        auto kids = OwnKids();
        const int generation = ++player.Notes().Reached["dynasty"]["lives"];
        player.Notes().Reach("generation", std::to_string(generation));
        if (generation >= 5 || kids.empty()) return false;
        // The latest birth date is the youngest child; of twins, the first in the list.
        const auto heir = std::ranges::max(kids, {}, [](const auto& kid) { return kid->BirthDate; });
        for (const char* key : {"title/main", "accept/main"}) {
            player.Wait(1);
            player.Press(StartDynastySettings::Text(key));
        }
        player.Wait(2);
        for (const auto& row : Vitora::Model::Instance().GetNavPointsToDisplay())
            if (NavigationUtils::NpcOf(*row) == heir) EventSystem::Send(Messages::NavigationPointClick(row));
        player.Wait(2);
        // The label is filled in with the heir before the press, because buttons are found by the
        // text they show.
        player.Press(TextEnriching::EnrichText(StartDynastySettings::Text("accept/confirm"), *heir));
        player.Wait(1);
        player.AnswerAll();
        if (player.Me().Id != heir->Id) player.Fail("the heir does not take over");
        return true;
    };
}

/// No romance within the family, and how love goes in lives that reach fifty.
class LoveWatch : public bot::Watch {
    void AfterPress() override {
        const auto& model = Vitora::Model::Instance();
        for (ecs::Entity entity : model.GetAliveNpcEntities()) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            // Stays true once seen, so a marriage that ended before death still counts. It is
            // noted before relatives are filtered out.
            _married |= npc.PersonalRelationship() == Tie::Partner;
            if (!npc.IsFamilyMember() || !Adults(Me(), npc)) continue; // minors have a watch of their own
            // The second condition catches intimacy that left the tie itself unromantic.
            if (Couple::IsRomantic(npc.PersonalRelationship()) || npc.FlirtProgress.HaveSex)
                Fail("a romance with a relative");
            // Looks at each pregnancy, whoever carries it, because the player can be either
            // parent.
            for (ecs::Entity mother : model.GetEntities<PregnancyComponent>())
                if (const auto& child = mother.At<PregnancyComponent>();
                    child.HasParent(npc.Id) && child.HasParent(Me().Id))
                    Fail("a child with a relative");
        }
    }

    void OnDeath() override {
        std::map<WorldDate, int> births;
        // Children born on the same date count as one birth: two on one day and one on another
        // make two births, one of them multiple.
        for (const auto& kid : OwnKids())
            if (kid->FamilyRelationship == FamilyRelationshipType::Kid) ++births[kid->BirthDate];
        for (const auto& [date, kids] : births) Notes().Share("births that are multiple", kids > 1);
        // Read and reset before the early return, so a marriage in a life that ends at 30 does not
        // pass to the next.
        const bool married = std::exchange(_married, false);
        if (Me().AgeInYears() < 50) return;
        Notes().Share("married, of those who reach 50", married);
        Notes().Share("has a child, of those who reach 50", !OwnKids().empty());
        // Childless lives are left out, so the figure is the number of children among parents
        // only.
        if (!OwnKids().empty()) Notes().Figure("children of a parent", static_cast<double>(OwnKids().size()));
    }

    bool _married = false;
};
REGISTER_WATCH(LoveWatch);

} // namespace
