/*
 * Resolves each SexRequest in one run: it reads who takes part, checks them, and works out
 * enjoyment, conception and infection. The answer goes out as a SexEvent with the id of the
 * request, by which the asker recognises it. Conceptions, diseases and scandals are only requested
 * here and settled by others. A popup queue named by the request travels on with the answer, or is
 * finished when the act is refused.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/health/diseases/Diseases.h"
#include "game/health/fertility/Conception.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/person/MayCourt.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexEvents.h"
#include "game/social/romance/SexSettings.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

// Infect posts this request with a queue component beside it.
REGISTER_ONE_FRAME(ScandalOfInfectionRequest);
REGISTER_ONE_FRAME(CharacterSexualChanging);

namespace {

/// Where every sex act of the game is resolved: how it was, and whether a child or a disease comes of it. Also the last
/// door: whoever asks, nothing happens here to a minor or a relative.
class SexSystem : public ecs::System {
    ecs::Filter<ecs::Inc<SexRequest>> _requests{this};
    ecs::Filter<ecs::Inc<SexEvent>> _events{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent, PersonComponent>> _npcs{this};

    // What a request means once its ids are resolved to entities. It owns a copy of the request,
    // so it stays valid after the request entity is destroyed.
    struct Act {
        SexRequest Request;
        std::string Queue;
        ecs::Entity Character; ///< none when the request names somebody else
        std::vector<ecs::Entity> Partners;
    };

public:
    void Run() override {
        // Last run's answers go before new ones are posted, which gives the other systems one full
        // round to see each.
        for (ecs::Entity event : _events) event.Destroy();
        for (ecs::Entity request : _requests) {
            Act act = Read(request);
            request.Destroy();
            if (IsAllowed(act)) {
                Resolve(act);
                continue;
            }
            CommonUtils::SendHandledError("A sex act with a minor or a relative was asked for, and dropped");
            // A refused act gets no SexEvent that could carry the queue on, so the queue is
            // completed here; otherwise whatever waits for it would hang.
            PopupExtensions::FinishQueue(Home(), act.Queue);
        }
    }

private:
    static const SexSettings& Values() { return SettingsProvider::Get<SexSettings>(); }
    static const Parameter* Endurance(ecs::Entity entity) {
        return &Feelings::Of(PersonOn(entity), ParameterType::Endurance);
    }

    // Ids are compared with those of the living entities of both kinds. An id that matches no NPC
    // is left out without an error.
    Act Read(ecs::Entity request) const {
        Act act{.Request = request.At<SexRequest>()};
        Extensions::TryGetPopupQueueId(request, act.Queue);
        for (ecs::Entity character : _characters)
            if (PersonOn(character).Id == act.Request.CharacterID) act.Character = character;
        for (ecs::Entity npc : _npcs)
            if (std::ranges::count(act.Request.NpcsID, PersonOn(npc).Id)) act.Partners.push_back(npc);
        return act;
    }

    // One partner who fails the check drops the whole act, also for the others.
    static bool IsAllowed(const Act& act) {
        if (act.Character && !IsAdult(PersonOn(act.Character))) return false;
        return std::ranges::all_of(act.Partners, [&](ecs::Entity partner) {
            return MayCourt(PersonOn(act.Character ? act.Character : partner), *partner.At<NpcComponent>().Npc);
        });
    }

    // Everybody's enjoyment is gathered into one event, keyed by id. The weekly steps count one
    // partner event for each partner but at most one unprotected act, and MakeKidSex does not
    // count as unprotected.
    void Resolve(const Act& act) {
        SexEvent event{.SexID = act.Request.SexID};
        if (act.Character) event.Enjoyment[act.Request.CharacterID] = ResolveCharacter(act);
        for (ecs::Entity partner : act.Partners) event.Enjoyment[PersonOn(partner).Id] = ResolvePartner(act, partner);

        for (ecs::Entity partner : act.Partners) PostWeeklyStep(Home(), SexPartnerEvent{PersonOn(partner).Id});
        if (act.Request.TypeSexChoose == TypeSex::UnProtectedSex) PostWeeklyStep(Home(), UnprotectedSexEvent{});
        ecs::Entity answer = Home().Post(std::move(event));
        if (!act.Queue.empty()) answer.Put(PopupQueueComponent{act.Queue});
    }

    // Conception and the exchange of diseases with the character happen here, so an act without a
    // character brings no child. The enjoyment rests on the character's endurance and on the
    // endurance and sympathy of each partner.
    float ResolveCharacter(const Act& act) {
        std::vector<const Parameter*> parameters{Endurance(act.Character)};
        for (ecs::Entity partner : act.Partners) {
            if (act.Request.TypeSexChoose == TypeSex::UnProtectedSex) PassDiseases(act.Character, partner, act.Queue);
            TryConceive(act.Request, PersonOn(act.Character), PersonOn(partner));
            parameters.insert(parameters.end(), {Endurance(partner), &Feelings::Sympathy(PersonOn(partner))});
        }
        return Enjoyment(parameters);
    }

    // Uses the partner's own endurance and sympathy, the character's endurance and that of the
    // other partners. With a single partner this is the same set of three parameters that the
    // character is judged by. Sympathy is left out when no character takes part.
    float ResolvePartner(const Act& act, ecs::Entity partner) {
        std::vector<const Parameter*> parameters{Endurance(partner)};
        if (act.Character)
            parameters.insert(parameters.end(), {Endurance(act.Character), &Feelings::Sympathy(PersonOn(partner))});
        for (ecs::Entity other : act.Partners) {
            if (other == partner) continue;
            PassDiseases(partner, other, act.Queue);
            parameters.push_back(Endurance(other));
        }
        return Enjoyment(parameters);
    }

    static float Enjoyment(const std::vector<const Parameter*>& parameters) {
        return CommunicationUtils::EnjoyValue({0.1f, 1}, parameters);
    }

    static float PregnancyChance(TypeSex type) {
        switch (type) {
        case TypeSex::ProtectedSex:
            return Values()._safeSexPregnancyChance;
        case TypeSex::UnProtectedSex:
            return Values()._unprotectedSexPregnancyChance;
        case TypeSex::MakeKidSex:
            return Values()._makeKidSexPregnancyChance;
        }
        // Reached only by a number that is none of the enum's values, since each of them returns
        // above.
        throw std::logic_error("no kind of sex has the number " + reflect::NameOf(type));
    }

    void TryConceive(const SexRequest& request, const Person& character, const Person& partner) {
        // The draw must fall below the chance: with the default of 0.2 for unprotected sex, 0.19
        // goes on and 0.2 does not. Two people of the same gender never get past this line.
        if (Chance().Real() >= PregnancyChance(request.TypeSexChoose) || character.Gender == partner.Gender) return;
        const bool mine = character.Gender == Genders::Female;
        const std::string &mother = (mine ? character : partner).Id, &father = (mine ? partner : character).Id;
        // The id of the act doubles as the id of the conception; SexAct::Take relies on that to
        // find the answer. The mother is always the first parent and the owner of the egg,
        // whichever of the two is the character.
        Home().Post(ConceptionKidRequest{.ConceptionId = request.SexID,
                                         .ParentFirstId = mother,
                                         .ParentSecondId = father,
                                         .EggsOwnerId = mother,
                                         .SpermOwnerId = father,
                                         .IsOfANight = true});
    }

    // Each direction is tried by itself with its own draw, so both, one or neither may catch
    // something.
    void PassDiseases(ecs::Entity first, ecs::Entity second, const std::string& queue) {
        Infect(first, second, queue);
        Infect(second, first, queue);
    }

    // Only the first STD that the infestor holds can be passed on. With the default of 0.8, a draw
    // of 0.79 infects and one of 0.8 does not.
    void Infect(ecs::Entity infected, ecs::Entity infestor, const std::string& queue) {
        const auto carried = Diseases::Held(PersonOn(infestor), DiseaseSettings::DiseasesType::STD);
        if (carried.empty() || Chance().Real() >= Values()._unprotectedSexSTDChance) return;
        // Compared by the settings id, as the same illness is a separate object in each person.
        // Somebody who has it already causes neither a new disease nor a scandal.
        if (std::ranges::count(PersonOn(infected).CurrentDiseases, carried.front()->SettingsId, &Disease::SettingsId))
            return;
        infected.Put(DiseaseRequest{carried.front()});
        // The queue component is added even with an empty name, so whoever reads the scandal must
        // allow for that.
        Home()
            .Post(ScandalOfInfectionRequest{PersonOn(infestor).Id, PersonOn(infected).Id})
            .Put(PopupQueueComponent{queue});
    }
};
REGISTER_SYSTEM(SexSystem);

} // namespace
