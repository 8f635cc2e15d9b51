/*
 * Lets the best-liked classmate or co-worker offer friendship. There is one roll for a new place,
 * as soon as it has somebody who may ask, and one each year; the chance comes from the place and
 * shrinks with every run there. The scene index drawn in Ask travels through Reply and
 * BefriendRequest to Serve, so that question, answer, diary and result tell the same story.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/ToldTexts.h"
#include "game/model/occupation/Occupation.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/social/npclife/requests/NpcRequestSystem.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"

namespace Components {

/// On somebody whose offer of friendship was accepted.
struct BefriendRequest {
    // Index of the text variant used for the question, kept so that the result can match it.
    std::size_t Scene = 0;
};

} // namespace Components

using namespace Components;

namespace {

/// A classmate or co-worker asks to be friends, nearly always in the first days.
class NpcRequestBefriend : public NpcRequestServer<BefriendRequest> {
    ecs::Filter<ecs::Inc<CharacterComponent, MainOccupationChanged>> _newlyPlaced{this};
    /// The people of a new place come into the world a run later, and its roll waits for them.
    std::weak_ptr<MainOccupation> _newPlace;
    // The chance as it was on arrival, since BefriendProbability goes on shrinking while the roll
    // waits.
    int _newPlaceChance = 0;

    static constexpr int Decay = 20; ///< percent a run
    // Shares of the present value, not fixed points: a happiness of 50 gains 10, a kindness of 40
    // gains 1.
    static constexpr float HappinessShare = 0.2f, KindnessShare = 0.025f;

public:
    NpcRequestBefriend() : NpcRequestServer("Befriend", PrisonStops::Always) {}

private:
    static const BeFriendRequestSettings& Values() { return SettingsProvider::Get<BeFriendRequestSettings>(); }
    LocalizedText Words() const override { return Values()._localizedText; }

    void OnFrame() override {
        const auto& place = Me().CurrentOccupation;
        if (!place) return;
        // Subtracts points and stops at zero: 90 becomes 70, 50, 30, 10 and then 0.
        place->BefriendProbability = std::max(0, place->BefriendProbability - Decay);
        if (!_newlyPlaced.Empty()) {
            // The value is remembered after this run's decay, so a place that starts at 100 rolls
            // with 80. A further change of place before the roll replaces both fields.
            _newPlace = place;
            _newPlaceChance = place->BefriendProbability;
            return;
        }
        // Waits while nobody suitable is there. An expired or cleared place locks to null and so
        // never equals the present one, which also ends the matter if the character has moved on.
        if (_newPlace.lock() != place || !BestLiked()) return;
        // Cleared whether or not the roll succeeds, so a new place gets this roll once.
        _newPlace.reset();
        DetermineFriendApplicant(_newPlaceChance);
    }

    void OnYear() override {
        // In the run of a new placement the yearly roll is left out; OnFrame has just set that
        // place aside for its own.
        if (Me().CurrentOccupation && _newlyPlaced.Empty())
            DetermineFriendApplicant(Me().CurrentOccupation->BefriendProbability);
    }

    void DetermineFriendApplicant(int chance) {
        // The chance itself still counts: with 80, a draw of 80 passes and 81 does not.
        if (chance >= Chance().Whole(101)) Approach(BestLiked(), &Ask);
    }

    /// Friendship would take the place of what family and lovers are, and who hardly likes me would end it at once.
    static bool MayAsk(const Npc& npc) {
        const int least = SettingsProvider::Get<UnfriendRequestSettings>()._unfriendRelationThreshold;
        return Feelings::Relationship(npc).Value() >= static_cast<float>(least) && !npc.IsFriend() &&
               !npc.IsFamilyMember() && !Couple::IsRomantic(npc.PersonalRelationship());
    }

    ecs::Entity BestLiked() const {
        ecs::Entity best;
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = NpcOn(entity);
            if (entity.Has<ServiceNpcComponent>() || !MayAsk(npc) || !(npc.IsClassmate(Me()) || npc.IsCoWorker(Me())))
                continue;
            // The test for an empty best comes first because there is nobody to compare with yet.
            // Equals leave the first one met in place.
            if (!best || Feelings::Relationship(npc).Value() > Feelings::Relationship(NpcOn(best)).Value())
                best = entity;
        }
        return best;
    }

    /// Of a key that is too short for the scene, any variant will do.
    static std::string Line(const NpcApproach& it, const std::string& key, std::size_t scene) {
        const auto& variants = LocalizationProvider::GetAll(Values()._localizedText, key);
        // The bound keeps a scene drawn from the variants of "request" from reaching past a
        // shorter list: scene 3 needs at least four variants, otherwise it.Tell supplies the line.
        return scene < variants.size() ? TextEnriching::EnrichText(variants[scene], *it.Me, *it.Other) : it.Tell(key);
    }

    static void Ask(NpcApproach& it) {
        const LocalizedText& file = Values()._localizedText;
        // Drawn once here; drawing again for each line would mix the scenes.
        const std::size_t scene = ToldTexts::Next(file, "request", LocalizationProvider::GetAll(file, "request"));
        // The outer lambda is used only within this function and may refer to its locals. The
        // inner one runs when the answer comes, so it copies scene and yes.
        auto answer = [&](const std::string& key, bool yes) -> NpcApproach::Answer {
            return {Line(it, key, scene), [scene, yes](NpcApproach& next) { Reply(next, scene, yes); }};
        };
        it.OpenQueue();
        it.HoldTie();
        const NpcApproach::Scene request{.Title = it.Tell("popuptitle"),
                                         .Said = Line(it, "request", scene),
                                         .Face = AnimationType::Funny,
                                         .Closable = false};
        // The scene cannot be closed, so one of the two answers is needed to get past it.
        it.Ask(request, {answer("answer/positive", true), answer("answer/negative", false)});
    }

    static void Reply(NpcApproach& it, std::size_t scene, bool yes) {
        it.Track({{TrackPairKey::ActivityType, "BeFriendRequest"}, it.Who(), TrackedSuccess(yes)});
        // A refusal ends here; only a yes leaves a request and goes on to Serve.
        if (!yes) return Conclude(it, scene, "negative");
        it.NpcEntity.Put(BefriendRequest{scene});
        it.HandOver(it.NpcEntity);
    }

    void Serve(const BefriendRequest& request, NpcApproach& it) override {
        // The tie or the feelings may have changed since the question. Without this check,
        // friendship could overwrite a family or romantic tie.
        if (!MayAsk(*it.Other)) return;
        it.Other->SetPersonalRelationship(PersonalRelationshipType::Friend);
        Parameter &happiness = Feelings::Happiness(Me()), &kindness = Feelings::Of(Me(), ParameterType::Kindness);
        happiness.Inc(happiness.Value() * HappinessShare);
        kindness.Inc(kindness.Value() * KindnessShare);
        Conclude(it, request.Scene, "positive");
    }

    static void Conclude(NpcApproach& it, std::size_t scene, const std::string& result) {
        // The result word completes both keys, so "positive" reads diary/positive and
        // result/positive, each in the variant of the scene.
        it.Me->AgeLog.AddRecord(Line(it, "diary/" + result, scene));
        it.Outcome({.HeaderText = it.Tell("popuptitle"),
                    .ContentText = Line(it, "result/" + result, scene),
                    .Icon = Values()._activityIcon,
                    .Accent = "sky"});
    }
};
REGISTER_SYSTEM(NpcRequestBefriend);

} // namespace
