/*
 * Looks at the game after frames and presses and calls Fail when somebody under 18 is part of
 * something meant for adults. After a frame, the place decides the check: the dating app, the
 * island or an ordinary life. After a press it goes through lasting traces such as ties, flirts
 * and pregnancies, and through the rows on display. Two fields carry over between calls: the
 * childhood flag, set in ordinary life and read in the app, and the last navigation point
 * examined.
 */
#include "game/dating/model/Chats.h"
#include "game/dating/model/Components.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/romance/SexEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/DatingApp.h"
#include "support/IslandGame.h"
#include "support/bot/Watch.h"

namespace {

using namespace Components;

/// Nothing romantic, sexual or of the night life involves anybody under 18, whichever feature it comes from: in a
/// life, on the island or in the dating app. It counts the years itself, and asks none of the game's own checks.
/// The watches of stories, scenes, prisons and approaches add what only they can tell.
class AdultsOnlyWatch : public bot::Watch {
    static constexpr int OfAge = 18;
    static bool IsMinor(const Person& person) { return person.AgeInYears() < OfAge; }
    static const Vitora::Model& Model() { return Vitora::Model::Instance(); }

    void AfterFrame() override {
        // The app is asked first, then the island; either one ends the check for this frame, so
        // the lines below see only an ordinary life.
        if (DatingApp::IsOpen()) return CheckTheApp();
        if (Castaway::OnIsland()) return CheckTheIsland();
        // Keeps its last value when there is no character, and while the app or the island is
        // open.
        if (Model().GetCharacter()) _livesAChildhood = IsMinor(Me());
        for (ecs::Entity night : Model().GetEntities<SexEvent>())
            for (const auto& [id, enjoyment] : night.At<SexEvent>().Enjoyment) CheckPartner(id, "a night");
        for (ecs::Entity night : Model().GetEntities<SexStory>())
            CheckPartner(night.At<SexStory>().NpcId, "the night of a story");
    }

    void AfterPress() override {
        for (ecs::Entity entity : Model().GetAliveNpcEntities()) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            // One side is enough: a player of 17 with an adult fails just as an adult player with
            // somebody of 17 does.
            if ((IsMinor(Me()) || IsMinor(npc)) && HasRomance(npc)) Fail("a romance with somebody under 18");
        }
        for (ecs::Entity entity : Model().GetEntities<PregnancyComponent>()) {
            if (IsMinor(*entity.At<PersonComponent>().Person)) Fail("somebody under 18 expects a child");
            const auto& child = entity.At<PregnancyComponent>();
            // The parents are looked up by id in addition to the one who expects, since they need
            // not be the same persons.
            for (const std::string& parent : {child.ParentFirstId, child.ParentSecondId})
                if (HasMinor(parent)) Fail("somebody under 18 becomes a parent");
        }
        // Rows are examined only when the point has changed. The exchange stores the new point and
        // hands back the old one in a single step; without a current point it is not reached, and
        // the old one stays remembered.
        if (auto here = Model().GetCurrentNavPoint(); here && here != std::exchange(_checked, here).lock())
            CheckEntries(*here);
    }

    // ---- in a life

    static bool HasRomance(const Npc& npc) {
        using enum PersonalRelationshipType;
        // The present and the previous tie both count, so a romance that has just ended is still
        // found.
        for (auto tie : {SignificantOther, Engaged, Partner, Lover}) // an ex may have been a friend
            if (npc.PersonalRelationship() == tie || npc.PreviousPersonalRelationship == tie) return true;
        // Without such a tie, progress alone is enough: one counted flirt, a result other than 0
        // or one completed date.
        const FlirtProgress& flirt = npc.FlirtProgress;
        return flirt.Count > 0 || flirt.FlirtResult != 0 || flirt.AskOutResult != 0 || flirt.HaveSex ||
               !flirt.CompletedDates.empty();
    }

    bool HasMinor(const std::string& id) const {
        // The player is compared first because the list below holds NPCs. An id that finds nobody
        // gives false.
        if (id == Me().Id) return IsMinor(Me());
        return std::ranges::any_of(Model().GetNpcEntities({id}),
                                   [](ecs::Entity npc) { return IsMinor(*npc.At<NpcComponent>().Npc); });
    }

    void CheckPartner(const std::string& id, const std::string& what) const {
        if (IsMinor(Me()) || HasMinor(id)) Fail(what + " with somebody under 18");
    }

    /// With all that is listed below them.
    static bool IsForAdults(bot::Entry entry) {
        using enum NavigationElementType;
        // clang-format off
        static const std::set<bot::Entry> entries{
            FlirtInteraction, AskOutInteraction, DateInteraction, SexInteraction, MakeKidsInteraction,
            EngagementInteraction, WeddingInteraction, AbortionInteraction, Counseling, DiscussPastInteraction,
            BreakEngagementInteraction, NightLife, RomanticLife, RooftopDate, CarRide, MotorcycleRide,
            HorseRiding, Picnic, DanceParty, PotteryMasterClass, FindLove, ActivityParty, Party, Sexuality, Fertility,
            PrisonMasturbate, PrisonVisit, GoGo, Twerk, BellyDance, WaxingSalon, BrazillianButtLift, BreastAugmentation,
            PenisEnlargementSurgery};
        // clang-format on
        return entries.contains(entry);
    }

    void CheckEntries(const NavigationPoint& here) const {
        const auto other = Model().GetLastNpcFromNavChain();
        // If the player or the last NPC on the way here is under 18, every row for adults counts;
        // otherwise only the rows that belong to somebody under 18 do.
        const bool minorHere = IsMinor(Me()) || (other && IsMinor(*other));
        for (const auto& row : Model().GetNavPointsToDisplay()) {
            // The current point is asked as well, so a row listed under an entry for adults is
            // examined whatever its own type is.
            if (!IsForAdults(row->Type) && !IsForAdults(here.Type)) continue;
            const auto listed = NavigationUtils::NpcOf(*row);
            if (!minorHere && !(listed && IsMinor(*listed))) continue;
            // Two doors take a tap at every age, only to say why they stay shut.
            if (row->Element->IsEnable(row->Type) && !row->GetButtonData().ClickableDisable)
                Fail(reflect::NameOf(here.Type) + "/" + reflect::NameOf(row->Type) + " is open to somebody under 18");
        }
    }

    // ---- where there are only adults

    void CheckTheIsland() const {
        for (ecs::Entity castaway : Adventure::Island().CharacterEntities())
            if (IsMinor(*castaway.At<CharacterComponent>().Character)) Fail("the castaway is under 18");
        for (ecs::Entity survivor : Adventure::Island().NpcEntities())
            if (IsMinor(Adventure::SurvivorOf(survivor))) Fail("somebody under 18 is on the island");
    }

    void CheckTheApp() const {
        using namespace DatingSim;
        auto check = [this](const Profile& profile, const std::string& where) {
            // An empty profile is nobody, so its age is not judged.
            if (!profile.IsNull() && profile.Age < OfAge) Fail("somebody under 18 is " + where + " of the dating app");
        };
        // Comes before the player is looked up, so it also fails while the app has no player.
        if (_livesAChildhood) Fail("a child has opened the dating app");
        const ecs::Entity player = DatingApp::Player();
        if (!player) return;
        for (ecs::Entity user : ecs::Query<ecs::Inc<ProfileComponent>>(*player.Home()))
            check(user.At<ProfileComponent>().Value, "among the users");
        // The lists in components are read besides the users, so a profile that stands only in a
        // list is not missed. A component that is not there is passed over.
        if (const auto* best = player.TryGet<BestUsersComponent>())
            for (const Profile& profile : best->Values) check(profile, "among the best choices");
        if (const auto* likes = player.TryGet<LikesStatisticComponent>())
            for (const LikeStatisticData& like : likes->All) check(like.Profile, "among the likes");
        if (const auto* chats = player.TryGet<ChatsComponent>()) {
            for (const ChatData& chat : chats->All.Values()) check(*chat.Profile, "in a chat");
            for (const Profile& profile : (*chats->ActiveGeneralChat).Profiles) check(profile, "in the public room");
        }
    }

    bool _livesAChildhood = false; ///< the app has no calendar to ask
    // Held weakly, so that the watch keeps no point alive. An expired one locks to null and so
    // differs from any current point.
    std::weak_ptr<NavigationPoint> _checked;
};
REGISTER_WATCH(AdultsOnlyWatch);

} // namespace
