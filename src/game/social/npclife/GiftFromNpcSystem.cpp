/*
 * Picks who among the character's acquaintances gives a present when a year turns, and carries it
 * out. Run sorts the people into parties by what they could give, then rolls for each party, kind
 * by kind, until one present has come about. Try opens an NpcApproach for the party and runs the
 * Give function of the kind inside it, which reports through its bool whether Run may stop. Cars
 * and jewels change owner through Shopping and Ownership, while an ordinary present is only told
 * of. What GiveCar tracks is read again by CheckDriveLicense in later years, so one passed test
 * brings one car.
 */
#include "engine/Text.h"
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/economy/assets/AssetsText.h"
#include "game/economy/assets/Ownership.h"
#include "game/economy/market/AssetPopup.h"
#include "game/health/DeathSystem.h"
#include "game/model/assets/AssetItem.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/GiftSettings.h"
#include "game/social/npclife/NpcApproach.h"
#include "game/social/npclife/NpcGiftSettings.h"
#include "game/social/npclife/Shopping.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

REGISTER_SETTINGS(NpcGiftSettings);

namespace {

/// At most one present a year, from somebody who earns.
class GiftFromNpcSystem : public ecs::System {
    // Only its presence counts: without such an entity Run returns at once.
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<IsDeathEvent, ServiceNpcComponent>> _npcs{this};
    ecs::Service<ITracker> _tracker{this};

    // Budgets as multiples of the giver's salary, or of the summed salaries when parents give
    // together.
    static constexpr float SalariesForCar = 6, SalariesForJewel = 3;
    // GiveCar writes this pair and CheckDriveLicense searches for it, so both must go on using the
    // same one.
    static inline const TrackPair CarFromParent{TrackPairKey::Gift, "CarFromParent"};

    // Nobody is a group like the others in the map, but no kind in Run asks for it, so those
    // people never get a roll.
    enum class Giver { Nobody, Parent, Partner, Admirer, Ordinary };
    /// Who give one present together.
    using Party = std::vector<ecs::Entity>;
    // One row of the table in Run. The Name becomes the topic name of the approach, and Chance is
    // held against a fresh roll for each party.
    struct Kind {
        const char* Name;
        Giver From;
        float Chance;
        bool (*Give)(NpcApproach&, float salaries); ///< false when nothing came of it
    };

public:
    void Run() override {
        // The two filters are tested before First() is used on them.
        if (_years.Empty() || _characters.Empty() || Death::IsDying(_characters.First())) return;
        const Character& character = *_characters.First().At<CharacterComponent>().Character;
        if (character.IsPrisoner() || character.AgeInYears() < Values()._minCharacterAge) return;
        // The order of the rows is the order of precedence: ordinary presents get a roll only when
        // no car or jewel was given.
        const Kind kinds[] = {{"Car", Giver::Parent, Values()._chanceGiftFromParent, &GiveCar},
                              {"PartnerJewel", Giver::Partner, Values()._chanceGiftFromPartner, &GivePartnerJewel},
                              {"AdmirerJewel", Giver::Admirer, Values().chanceGiftFromSimp, &GiveAdmirerJewel},
                              {"Present", Giver::Ordinary, Values()._chanceGift, &GivePresent}};
        // Not const, because looking up a kind without givers below adds an empty list to the map.
        auto parties = Parties(character);
        // A won roll is not yet a present. When Try returns false, for instance because nothing is
        // cheap enough, the next party still has its chance.
        for (const Kind& kind : kinds)
            for (const Party& party : parties[kind.From])
                if (Roll() < kind.Chance && Try(kind, party)) return;
    }

private:
    static const NpcGiftSettings& Values() { return SettingsProvider::Get<NpcGiftSettings>(); }
    // Null for who has no occupation or one of another sort. GiverOf turns those away first, which
    // is why Try may dereference the result.
    static const SimpleWorkService* JobOf(const Npc& npc) {
        return dynamic_cast<const SimpleWorkService*>(npc.CurrentOccupation.get());
    }

    // ---------------------------------------------------------------- who gives

    std::map<Giver, std::vector<Party>> Parties(const Character& character) const {
        // Parents share one party, everybody else forms a party alone. Two parents and three
        // friends make one party under Parent and three under Ordinary, so the parents get one
        // roll and the friends three.
        std::map<Giver, std::vector<Party>> parties;
        for (ecs::Entity npc : _npcs) {
            const Giver giver = GiverOf(character, *npc.At<NpcComponent>().Npc);
            auto& theirs = parties[giver];
            if (theirs.empty() || giver != Giver::Parent) theirs.emplace_back();
            theirs.back().push_back(npc);
        }
        return parties;
    }

    // Each person falls into one group, and the first test that applies decides. A parent or a
    // partner below the required relationship gives nothing, even if it would do for an ordinary
    // present: a partner at 55 misses the default 60 and is not tried against the 50. Who merely
    // fails as an admirer does go on to that last test.
    Giver GiverOf(const Character& character, const Npc& npc) const {
        if (!JobOf(npc) || npc.AgeInYears() < Values()._minNpcAge) return Giver::Nobody;
        if (npc.PersonalRelationship() == PersonalRelationshipType::Enemy) return Giver::Nobody;
        const float relationship = Feelings::Relationship(npc).Value();
        // The tracker is searched only once the relationship is high enough.
        if (npc.IsParent())
            return relationship > Values()._minRelationshipForParent && CheckDriveLicense() ? Giver::Parent
                                                                                            : Giver::Nobody;
        if (MayCourt(character, npc)) {
            if (Couple::IsRomantic(npc.PersonalRelationship()))
                return relationship > Values()._minRelationshipForPartner ? Giver::Partner : Giver::Nobody;
            if (Feelings::Sympathy(npc).Value() > Values().minSympathyForSimp &&
                relationship > Values().minRelationshipForSimp && character.BothConnect(npc))
                return Giver::Admirer;
        }
        return relationship >= Values()._minRelationship ? Giver::Ordinary : Giver::Nobody;
    }

    /// The driving test was passed lately, and has not been rewarded yet.
    bool CheckDriveLicense() const {
        // Read from the end, so the search may stop at the first visit that is too old; this
        // relies on the events being in order of time. With a limit of 3, a test passed exactly 3
        // years ago still counts.
        const auto visits = _tracker->EventsOf(LifeEventType::ActivityVisited);
        for (std::size_t i = visits.size(); i-- > 0;) {
            const GroupedTracksData& visit = visits[i];
            if ((WorldDateModule::CurrentDate() - visit.WorldDate).TotalYears() > Values()._yearsCarGift) break;
            if (!visit.Has({TrackPairKey::ActivityType, "DrivingLicense"}) ||
                !visit.Has({TrackPairKey::IsSuccessful, "True"}))
                continue;
            // Only a car that came after this very test rules out another. An older one, with a
            // lower Order, does not.
            for (const GroupedTracksData& gift : _tracker->EventsOf(LifeEventType::Gift))
                if (gift.Order > visit.Order && gift.Has(CarFromParent)) return false;
            return true;
        }
        return false;
    }

    // The last of the party speaks for all, and the salaries of all are added up. A party is never
    // empty, since Parties puts somebody into each one it opens.
    static bool Try(const Kind& kind, const Party& party) {
        float salaries = 0;
        for (ecs::Entity giver : party) salaries += JobOf(*giver.At<NpcComponent>().Npc)->Salary;
        // Begin runs the step before it returns, so the reference to this local is still good. It
        // stays false if Begin finds the character missing or the giver dead and skips the step.
        bool given = false;
        NpcApproach::Begin({kind.Name, Values()._text}, party.back(),
                           [&](NpcApproach& it) { given = kind.Give(it, salaries); });
        return given;
    }

    // ---------------------------------------------------------------- things of worth

    static bool GiveCar(NpcApproach& it, float salaries) {
        // Two parents who earn 1000 and 2000 look for the dearest car valued below 3000 * 6 =
        // 18000.
        auto car = Shopping::DearestBelow(it.World(), AssetItemType::Car, salaries * SalariesForCar);
        // The handover comes before any words: if it fails, nothing is told, written down or
        // tracked.
        if (!Ownership::HandOver(it.World(), car, it.Me.get())) return false;
        it.Diary("parent/gift/agelog");
        ShowThing(it, car, it.Tell("parent/gift"));
        it.Track({{TrackPairKey::LifeEventType, LifeEventType::Gift}, CarFromParent});
        return true;
    }

    static bool GivePartnerJewel(NpcApproach& it, float salary) { return GiveJewel(it, salary, "partner/gift/agelog"); }
    static bool GiveAdmirerJewel(NpcApproach& it, float salary) { return GiveJewel(it, salary, "simp/gift/agelog"); }

    // Shared by partner and admirer, who differ only in the diary key. As with the car, a failed
    // handover leaves no trace.
    static bool GiveJewel(NpcApproach& it, float salary, const char* diaryKey) {
        auto jewel = Shopping::DearestBelow(it.World(), AssetItemType::Jewelry, salary * SalariesForJewel);
        if (!Ownership::HandOver(it.World(), jewel, it.Me.get())) return false;
        Rejoice(it);
        const std::string words = AssetsText::JewelryString(*jewel->As<JewelryAsset>());
        it.Diary(diaryKey, {words, it.Other->RelationshipStatus()});
        ShowThing(it, jewel, it.Tell("simp/gift", {words}));
        return true;
    }

    static void ShowThing(const NpcApproach& it, const std::shared_ptr<AssetItem>& thing, const std::string& told) {
        AssetPopup popup = AssetPopups::Describe(thing);
        popup.OwnerId = it.Name();
        // The name of the thing moves into the text, so it has to be read before the header is
        // replaced in the next line.
        popup.ContentText = StringExtensions::SizeTag(popup.HeaderText, 65) + "\n\n" + told;
        popup.HeaderText = it.Tell("header");
        popup.InfoTextSettings.insert(
            popup.InfoTextSettings.begin(),
            {.Title = it.Tell("from"),
             .Value = text::UpperFirst(ScreenUtils::AtHome(*it.Other, it.Other->FullNameAndRelationship()))});
        popup.InfoPriceSettings.clear(); // one does not ask what a present cost
        popup.ActionsSettings = {AssetPopups::Button(it.World(), CommonText("ok"))};
        // Posted directly and not through the approach, so this popup belongs to no queue.
        it.World().Post(ShowPopup(std::move(popup)));
    }

    // ---------------------------------------------------------------- small things

    static bool GivePresent(NpcApproach& it, float) {
        // A second hurdle after the roll in Run. If the bonuses add up to 40, a draw of 55 brings
        // nothing; a sum of 100 or more always passes, a negative one never.
        if (Chance().Real(0, 100) > ChancePoints(*it.Other)) return false;
        // A copy, so that striking out presents below leaves the settings as they are.
        std::vector<GiftPreset> presents = SettingsProvider::Get<GiftSettings>().GiftPresets();
        // The younger of the two sets the limit: between a giver of 40 and a character of 15,
        // presents from 16 on drop out.
        const int age = std::min(it.Me->AgeInYears(), it.Other->AgeInYears());
        std::erase_if(presents, [age](const GiftPreset& present) { return present.AgeMin() > age; });
        if (presents.empty()) return false;
        const std::string name = Extensions::UnCapitalize(Extensions::GetRandomElement(presents).Title());
        Rejoice(it);
        it.Diary("gift/agelog", {name});
        it.OpenQueue();
        it.Notice({.Title = it.Tell("header"),
                   .Said = it.Say("bubble"),
                   .Told = it.Tell("gift", {name}),
                   .Face = AnimationType::Funny});
        return true;
    }

    // Adds one bonus from each of four lists; a list without a fitting row adds 0. Generosity 20,
    // relationship 15 and no row for either tie make 35 points.
    static float ChancePoints(const Npc& giver) {
        auto bonus = [](const auto& rows, auto fits) {
            auto row = std::ranges::find_if(rows, fits);
            return row == rows.end() ? 0.f : row->Bonus;
        };
        // The parameter is read once, when the test is made, and then compared with row after row.
        auto holds = [&giver](ParameterType type) {
            return [value = Feelings::Value(giver, type)](const auto& row) { return row.Range.Contains(value); };
        };
        auto is = [](auto tie) { return [tie](const auto& row) { return row.Type == tie; }; };
        return bonus(Values()._generosityBonus, holds(ParameterType::Generosity)) +
               bonus(Values()._relationshipBonus, holds(ParameterType::Relationship)) +
               bonus(Values()._personalRelationshipChanceBonus, is(giver.PersonalRelationship())) +
               bonus(Values()._familyRelationshipChanceBonus, is(giver.FamilyRelationship));
    }

    static void Rejoice(const NpcApproach& it) {
        Feelings::Happiness(*it.Me).Inc(static_cast<float>(Values()._happinessIncrease.GetRandom()));
    }
};
REGISTER_SYSTEM(GiftFromNpcSystem);

} // namespace
