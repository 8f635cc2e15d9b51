/*
 * Carries out the yearly plans of the town's people. NpcEducationChoosingSystem asks NpcPlan::Of
 * for each of them, looks for a job at once if the plan is work, and otherwise puts an
 * EducationEnrollmentRequest on the person. NpcEducationEnrollmentSystem turns requests into
 * places: most go straight to Seat, but a costly place for one of the character's children becomes
 * an OpenQuestion first. That question is shown as a popup, and its answer leads either to payment
 * and a seat or to GoOwnWay.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/npc/NpcEducation.h"
#include "game/career/school/EducationEvents.h"
#include "game/career/school/Fees.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/OpenQuestion.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"

#include <cstdlib>

using namespace Components;

namespace {

// The occupation changes only if a job could be generated; otherwise the person stays as they are
// and a warning is logged.
void ApplyNpcForJob(ecs::Entity entity, EducationType diploma) {
    const Npc& npc = *entity.At<NpcComponent>().Npc;
    if (auto job = JobPositionFactory::TryGenerateJobByEducationType(npc, diploma))
        Occupations::Change(entity, job);
    else
        engine::LogWarning("Can't generate job for npc " + npc.Id + ":" + npc.FullNameAndRelationship());
}

/// Once a year the people of the town think about their next school, or their first job after it.
class NpcEducationChoosingSystem : public ecs::System {
    // Somebody whose change of occupation is already requested is left out, so that a second
    // choice does not compete with the first.
    ecs::Filter<ecs::Inc<NpcComponent, SimulatableNpcComponent>, ecs::Exc<IsDeathEvent, ChangeOccupationRequest>> _npcs{
        this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _npcs) {
            auto plan = NpcPlan::Of(*entity.At<NpcComponent>().Npc);
            if (!plan) continue;
            // Work is settled here, while study only leaves a request that the enrollment system
            // removes when it handles it.
            if (plan->To == NpcPlan::Kind::Work)
                ApplyNpcForJob(entity, plan->Education);
            else
                entity.Put(EducationEnrollmentRequest{plan->Education, {}});
        }
    }
};
REGISTER_SYSTEM(NpcEducationChoosingSystem);

/// A place that a child was promised, while the bill for it lies on the table.
struct PromisedPlace {
    // These fields are all that the question keeps of the place. AskMoneyPopup builds a new
    // service from them, so whatever else the bill depends on has to be added here.
    FIELDS(PromisedPlace, Type, StudyDirection, CostPerMonth)
    EducationType Type = EducationType::University;
    StudyDirectionType StudyDirection = StudyDirectionType::None;
    // Kept so that the bill asks the price first generated and not a newly drawn one.
    float CostPerMonth = 0;
};

/// Gives them their places; some get into the character's class. The character's children bring the bill home first.
class NpcEducationEnrollmentSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent, EducationEnrollmentRequest>, ecs::Exc<IsDeathEvent>> _requests{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _characters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<OpenQuestion>> _questions{this};
    using Place = std::shared_ptr<EducationService>;

public:
    void Run() override {
        for (ecs::Entity entity : _requests) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            // Must come before the removal below, which takes the education type away with the
            // request.
            Place place = NewPlace(npc, entity.At<EducationEnrollmentRequest>().EducationType);
            entity.Remove<EducationEnrollmentRequest>();
            // Only a child of the character with a place that costs something has to wait for an
            // answer. The service made above is then dropped and just its promise is stored.
            if (npc.IsKid() && place->CostPerMonth > 0)
                Home().Post(
                    OpenQuestion{QuestionKind::BillForAChild, npc.Id,
                                 json::Write(PromisedPlace{place->Type, place->StudyDirection, place->CostPerMonth})});
            else
                Seat(entity, place, JoinsCharacter(npc, *place));
        }
        // Works from what the question has stored and not from the requests above, so a bill can
        // be shown when the service first made for it is long gone.
        for (ecs::Entity question : _questions)
            if (question.At<OpenQuestion>().BeginAsking(QuestionKind::BillForAChild)) AskMoneyPopup(question);
    }

private:
    static const NpcEducationChangingSettings& S() { return NpcEducationChangingSettings::Get(); }

    /// It joins its school when it is taken.
    static Place NewPlace(const Npc& npc, EducationType type) {
        Place place = WorldGenerator::GenerateEducationService(type);
        if (!place->Settings().HasStudyDirections()) return place;
        auto degrees = npc.FindCompletedEducationsByType(EducationType::University);
        const auto& directions = SettingsProvider::Get<EducationSettings>()._studyDirectionConfigurations;
        // A master's degree continues the direction of one of the person's university degrees.
        // Without such a degree, and for other types, the direction is drawn from the configured
        // ones.
        place->StudyDirection = type == EducationType::MastersDegree && !degrees.empty()
                                    ? Extensions::GetRandomElement(degrees)->StudyDirection
                                    : Extensions::GetRandomElement(directions)._type;
        return place;
    }

    bool JoinsCharacter(const Npc& npc, const EducationService& place) const {
        // The character's own children stay out of the class, and so do adults when the place is a
        // school.
        if (npc.IsKid() || (place.IsSchool() && IsAdult(npc))) return false;
        // For strangers chance decides: at 0.3 a roll of 0.3 still gets them in. Siblings go by
        // age instead.
        if (!npc.IsSiblings()) return Roll() <= S()._randomAddInDefaultGroup;
        ecs::Entity character = _characters.First();
        // The absolute value treats older and younger siblings alike. With a limit of 1, one who
        // is two years apart stays out.
        return character && std::abs((npc.Age() - character.At<CharacterComponent>().Character->Age()).TotalYears()) <=
                                S().minDifferenceAgeAddSiblingsInDefaultGroup;
    }

    void Seat(ecs::Entity student, const Place& place, bool inDefaultGroup = false) {
        // The first organization that teaches this type takes the student, and the search ends
        // there.
        for (ecs::Entity entity : _organizations) {
            Organization& school = *entity.At<OrganizationComponent>().Organization;
            if (!school.Teaches(place->Type)) continue;
            if (inDefaultGroup)
                school.AddService(place);
            else
                school.AddServiceInGroup(place, {});
            // The place has joined its school by now, so the student's new occupation already
            // belongs to an organization.
            Occupations::Change(student, place);
            return;
        }
        // No school was found and the student's occupation stays. Answer may have begun the fees
        // before calling, so they are ended here, or a place that was not given would go on
        // costing money.
        Fees::End(Home(), place.get());
        CommonUtils::SendHandledError("Can't get education organization for education type " +
                                      reflect::NameOf(place->Type));
    }

    // ---------------------------------------------------------------- the character's children

    static std::string KidText(const char* key, const Npc& kid, const EducationService& place) {
        return StringUtils::Format(TextEnriching::EnrichText(LocalizationProvider::GetRandom(S()._text, key), kid),
                                   {place.Name(nullptr)}, RegisterStringFormat);
    }

    void AskMoneyPopup(ecs::Entity question) {
        const auto& asked = question.At<OpenQuestion>();
        ecs::Entity parent = _characters.First();
        ecs::Entity entity = CommunicationUtils::FindNpc(ecs::Query<ecs::Inc<NpcComponent>>(Home()), asked.About);
        // If the character or the child cannot be found, nobody is left to ask or to ask about,
        // and the question is dropped.
        if (!parent || !entity) return question.Destroy();
        PromisedPlace promised;
        json::Read(asked.Details, promised);
        // The service gets a new id but the promised price, so the bill and the later payment
        // agree with the promise.
        const auto place =
            std::make_shared<EducationService>(BaseObject::NewId(), promised.Type, promised.CostPerMonth);
        place->StudyDirection = promised.StudyDirection;
        const auto& kid = entity.At<NpcComponent>().Npc;
        // The title is made at once and may use references. The inner action copies what it needs,
        // because it runs after this function has returned.
        auto answer = [&](const char* title, bool pays) {
            return ActionButtonSettings{.Title = KidText(title, *kid, *place),
                                        .Action = [this, question, entity, place, pays] {
                                            Home().Post(HideCurrentPopup{});
                                            // The question may be gone by the time of the tap,
                                            // hence the test. It is removed before the answer
                                            // takes effect, so it is not answered twice.
                                            if (question) question.Destroy();
                                            Answer(entity, place, pays);
                                        }};
        };
        ResultPopup bill{.HeaderText = KidText("header", *kid, *place),
                         .ContentText = KidText("content", *kid, *place),
                         .Icon = place->Settings()._educationIconSetting,
                         .Accent = "sky",
                         .InfoPriceSettings = Fees::PriceLines(*place),
                         .ActionsSettings = {answer("refuse", false)},
                         .SoundType = PopupSoundType::Open,
                         .Act = -1}; // it is the result of nothing that I did
        bill.AddPerson(kid);
        // The button to pay appears only if the money covers the total, and an exact match is
        // enough. With 500 in the wallet and 800 to pay, refusing is the only button and the text
        // says why.
        if (parent.At<Wallet>().Money->Value() >= Fees::Total(*place))
            bill.AddButton(answer("pay", true));
        else
            bill.ContentText += " " + KidText("too_dear", *kid, *place);
        Home().Post(ShowPopup(std::move(bill)));
    }

    /// The popup may have waited long: the child may be dead by now, and the money gone.
    void Answer(ecs::Entity entity, const Place& place, bool pays) {
        ecs::Entity parent = _characters.First();
        if (!parent || !entity.Has<NpcComponent>() || entity.Has<IsDeathEvent>()) return;
        const Npc& kid = *entity.At<NpcComponent>().Npc;
        Parameter& relationship = *kid.Parameters->Get(ParameterType::Relationship);
        // A refusal does not reach Fees::Begin. If the character agrees but Begin fails, the rest
        // runs as for a refusal, with the same record and the same loss of relationship.
        bool paid = pays && Fees::Begin(Home(), parent, *place, 0);
        parent.At<CharacterComponent>().Character->AgeLog.AddRecord(
            KidText(paid ? "payed_agelog" : "decline_payed_agelog", kid, *place));
        if (!paid) {
            relationship.Dec(S()._kidRelationshipDec);
            return GoOwnWay(entity, kid, place);
        }
        // Comes after the fees have begun, because Seat ends them again when no school teaches
        // this type.
        Seat(entity, place);
        relationship.Inc(S()._kidRelationshipInc);
        PostWeeklyStep(Home(), ChildEnteredUniversityEvent{kid.Id});
    }

    void GoOwnWay(ecs::Entity entity, const Npc& kid, const Place& refused) {
        using enum EducationGroup;
        EducationGroup group = refused->Settings()._educationGroup;
        // Starts as None, so a refused place of any group but the two below leaves the child
        // without an occupation. A draw that falls into a gap makes it empty, which matches no
        // branch and changes nothing.
        std::optional<EducationGroup> way = None;
        if (group == University) way = S()._afterRejectPayUniversityAllocation.GetNextDirection();
        if (group == AdditionalEducation) way = S()._afterRejectPayAdditionalEducationAllocation.GetNextDirection();

        if (way == None || way == Crime) {
            Occupations::Change(entity);
        } else if (way == CommunityCollege) {
            // The college place is seated directly; the character gets no second bill.
            Seat(entity, NewPlace(kid, EducationType::CommunityCollege));
        } else if (way == University || way == AdditionalEducation) {
            Seat(entity, refused); // somehow
        } else if (way == Job) {
            // Looks for work with the last diploma, whichever it is. Without one there is nothing
            // to apply with, and the occupation stays.
            if (auto last = kid.FindLastCompletedEducation()) return ApplyNpcForJob(entity, last->Type);
            engine::LogWarning("Can't find last education for npc " + kid.Id + ":" + kid.FullNameAndRelationship());
        }
    }
};
REGISTER_SYSTEM(NpcEducationEnrollmentSystem);

} // namespace
