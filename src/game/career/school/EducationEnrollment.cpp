/*
 * Takes the character from an EducationEnrollmentRequest to a place at an organization that
 * teaches that education. Schools are entered at once. For the rest an EnrollmentProcess is put on
 * the school's entity, and popups ask first for a direction, where there is one to choose, and
 * then for the way to pay. The buttons only write their answers into the process; Continue reads
 * them on later runs, asks the next question and finally calls Pay. The yearly offer of directions
 * and the attempts with parents and scholarships are kept as tracks under the current date.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/school/EducationEvents.h"
#include "game/career/school/Fees.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/economy/FamilyWealth.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/money/WealthSettings.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"

#include <algorithm>

using namespace Components;

ENUM(EnrollmentPaymentVariant, Self, AskFromParent, Scholarship)

namespace Components {

/// On a school, while the character makes up their mind about a place there.
struct EnrollmentProcess {
    // The leading :: names the global type, since the member has the same name.
    std::shared_ptr<::EducationService> EducationService;
    // Empty until a payment button is pressed; Continue waits for it.
    std::optional<EnrollmentPaymentVariant> PaymentVariant;
    // None means not chosen yet. It also stays None where there are no directions to choose from.
    StudyDirectionType SelectedStudyDirection = StudyDirectionType::None;
    // Both flags only mark the process. It is taken off the school by Continue on a later run.
    bool Canceled = false, Finished = false;
    bool SelectStudyDirectionRequired = false; ///< the price is named after the choice
    ui::Sprite Icon;
};

} // namespace Components

/// What the university offers the character this year, in this order.
struct GeneratedStudyDirections {
    FIELDS(GeneratedStudyDirections, StudyDirectionTypes)
    std::vector<StudyDirectionType> StudyDirectionTypes;
};
REGISTER_TRACK(GeneratedStudyDirections);

/// Parents and scholarships are asked once a year.
struct EducationEnrollmentTrying {
    FIELDS(EducationEnrollmentTrying, _paymentVariant)
    EnrollmentPaymentVariant _paymentVariant = EnrollmentPaymentVariant::Self;
};
REGISTER_TRACK(EducationEnrollmentTrying);

HOLDS_UP_THE_YEAR(EducationEnrollmentRequest);
HOLDS_UP_THE_YEAR(EnrollmentProcess);

namespace {

std::string EnrollmentText(std::string_view key) { return LocalizationProvider::GetRandom(key); }
std::string EnrollmentText(std::string_view key, const std::string& argument) {
    return StringUtils::Format(EnrollmentText(key), {argument}, RegisterStringFormat);
}
std::string HeaderFor(const EducationService& place) { return EnrollmentText("education_header", place.Name(nullptr)); }

/// The answer to a question hides it and goes into every open enrolment.
template<class Change> std::function<void()> Answer(Change change) {
    // The processes are looked up when the button is pressed, not captured when the popup is
    // built. The first question is built while its process is still a local variable in Enroll, so
    // a reference to it would not last.
    return [change] {
        const auto& model = Vitora::Model::Instance();
        model.Send(HideCurrentPopup{});
        for (ecs::Entity school : model.GetEntities<EnrollmentProcess>()) change(school.At<EnrollmentProcess>());
    };
}
ActionButtonSettings Cancel() {
    return {.Title = EnrollmentText("cancel"),
            .Action = Answer([](EnrollmentProcess& process) { process.Canceled = true; })};
}

/// Finds the character a place in a school. Schools take everybody who is ready for them; whatever comes after asks for
/// a direction and for money first.
class EducationEnrollmentSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, EducationEnrollmentRequest>> _requests{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _characters{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<OrganizationComponent, EnrollmentProcess>> _processes{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        // Open processes come before new requests, so one that is opened below is first looked at
        // on a later run.
        for (ecs::Entity school : _processes) Continue(school);
        for (ecs::Entity entity : _requests) {
            // Copied, because the component is removed on the next line and the request is still
            // needed in the loop.
            auto request = entity.At<EducationEnrollmentRequest>();
            // Removed before anything can turn it down, so a request is tried once and not again
            // on each run.
            entity.Remove<EducationEnrollmentRequest>();
            // The same check is repeated in Continue, since the answer may change while the popups
            // are open.
            if (!Occupations::MayChange(entity)) continue;
            for (ecs::Entity school : _organizations)
                if (school.At<OrganizationComponent>().Organization->Teaches(request.EducationType))
                    Enroll(entity, school, request);
        }
    }

private:
    void Continue(ecs::Entity school) {
        auto& process = school.At<EnrollmentProcess>();
        ecs::Entity character = _characters.First();
        // Covers a process settled on an earlier run, one the character cancelled, and one that
        // became pointless because the character is gone or may no longer change occupation.
        if (process.Finished || process.Canceled || !character || !Occupations::MayChange(character)) {
            school.Remove<EnrollmentProcess>();
            return;
        }
        if (process.SelectStudyDirectionRequired) {
            // Nothing chosen yet; the process simply waits for the next run.
            if (process.SelectedStudyDirection == StudyDirectionType::None) return;
            // Cleared so that the question about money is asked once. After it the method returns
            // at the check of PaymentVariant, which is still empty.
            process.SelectStudyDirectionRequired = false;
            AskForMoney(process);
        }
        if (!process.PaymentVariant) return;
        // The direction has to be on the place before Pay, which may start the education right
        // away.
        process.EducationService->StudyDirection = process.SelectedStudyDirection;
        // Set before paying and whatever the outcome, so a refusal also ends the process and Pay
        // is not called a second time.
        process.Finished = true;
        Pay(character, process);
    }

    // ---------------------------------------------------------------- a place

    /// Good marks at the last school help at the next one.
    static float StartProductivity(const Person& character, const EducationService& place) {
        // Middle school does not look at earlier marks; its starting value is generated from the
        // character.
        if (place.Type == EducationType::MiddleSchool) return WorldGenerator::GenerateProductivity(character);
        auto last = character.FindLastCompletedEducation();
        // Without a completed education the place keeps the productivity it came with.
        if (!last) return place.Productivity->Value();
        // Ranges for the starting productivity by the last grade: a B draws from 15 to 25, a D
        // from 0 to 10. Every grade that GetGrade can return needs a line here, because at()
        // throws for a missing one.
        static const std::map<EducationGrade, Range> starts = {{EducationGrade::A, {25, 40}},
                                                               {EducationGrade::B, {15, 25}},
                                                               {EducationGrade::C, {10, 15}},
                                                               {EducationGrade::D, {0, 10}}};
        auto grade = SettingsProvider::Get<EducationSettings>().GetGrade(last->Productivity->Value());
        return static_cast<float>(starts.at(grade).GetRandom());
    }

    void Enroll(ecs::Entity entity, ecs::Entity school, const EducationEnrollmentRequest& request) {
        const Character& character = *entity.At<CharacterComponent>().Character;
        const auto place =
            Occupations::FreePlace(Home(), *school.At<OrganizationComponent>().Organization, request.EducationType);
        const EducationServiceSettings& settings = place->Settings();
        // IsMatchRequirements fills `reasons` while it checks. They are shown one below the other,
        // and a refusal without any reason falls back to a common text.
        if (std::vector<std::string> reasons; !settings.IsMatchRequirements(character, reasons)) {
            std::string content;
            for (const std::string& reason : reasons) content += (content.empty() ? "" : "\n") + reason;
            PopupExtensions::PopupOk(Home(), HeaderFor(*place),
                                     content.empty() ? EnrollmentText("reject_requirements_description_common")
                                                     : content,
                                     request.Icon, HapticPattern::Selection);
            return;
        }
        // Stands before the branch below, so that schools and higher education both start with it.
        place->Productivity->Set(StartProductivity(character, *place));
        // Schools ask neither for a direction nor for money and leave no process behind.
        if (place->IsSchool()) return StartEducation(entity, place);

        EnrollmentProcess process{.EducationService = place, .Icon = request.Icon};
        if (settings.HasStudyDirections()) {
            process.SelectStudyDirectionRequired = true;
            // Master's studies are limited to directions the character already has a degree in;
            // other places with directions use the offer of the year.
            AskForDirection(process, request.EducationType == EducationType::MastersDegree ? OpenMasters(character)
                                                                                           : OfferOfTheYear(character));
        } else {
            AskForMoney(process);
        }
        // Comes last because the process is moved away here, and the questions above still read
        // the place and the icon from it.
        school.Put(std::move(process));
    }

    void StartEducation(ecs::Entity character, const std::shared_ptr<EducationService>& place) {
        Occupations::Change(character, place);
        // Only an education that is not compulsory takes the player to the screen of the current
        // occupation.
        if (!place->Settings()._isCompulsory)
            Home().Post(NavigationInstantChangePoint{NavigationElementType::CurrentOccupationScreen});
    }

    // ---------------------------------------------------------------- which direction

    using Directions = std::vector<StudyDirectionType>;

    static Directions Completed(const Person& person, EducationType type) {
        Directions directions;
        for (const auto& education : person.FindCompletedEducationsByType(type))
            directions.push_back(education->StudyDirection);
        return directions;
    }
    // The first list is taken by value, so the caller's list, such as the one in the settings,
    // stays whole. Order is kept: {A, B, C} without {B} gives {A, C}.
    static Directions Without(Directions directions, const Directions& others) {
        std::erase_if(directions, [&](auto direction) { return std::ranges::count(others, direction) > 0; });
        return directions;
    }

    /// Drawn once a year, for who asks.
    Directions OfferOfTheYear(const Character& character) {
        auto offers = _tracker->GetTracks<GeneratedStudyDirections>(WorldDateModule::CurrentDate());
        // An offer already tracked for this date is returned as it is, so closing the popup and
        // asking again does not shuffle anew.
        if (!offers.empty()) return offers.back().Data.StudyDirectionTypes;
        const auto* university =
            SettingsProvider::Get<EducationSettings>().GetServiceSettings(EducationType::University);
        // Finished directions are taken out before the shuffle, so they cannot turn up in the
        // offer.
        Directions offer = ShuffleExtension::Shuffle(
            Without(university->_availableDirections, Completed(character, EducationType::University)));
        // Tracked in its final order, which the next request of the year gets back unchanged.
        _tracker->Track(GeneratedStudyDirections{offer});
        return offer;
    }
    // A degree opens the master's in the same direction until that one is finished too: degrees in
    // A and B with a master's in A leave B.
    static Directions OpenMasters(const Character& character) {
        return Without(Completed(character, EducationType::University),
                       Completed(character, EducationType::MastersDegree));
    }

    void AskForDirection(const EnrollmentProcess& process, const Directions& directions) {
        // Shared between the popup and the action of its button, which both need it after this
        // method has returned. The action passes the same object to GetDropdownValue to find the
        // chosen value.
        auto choice = std::make_shared<DropdownSettings<StudyDirectionType>>();
        choice->Title = EnrollmentText("education_enrollment_dropdown_title");
        const auto& settings = SettingsProvider::Get<EducationSettings>();
        for (StudyDirectionType direction : directions)
            choice->Add(Extensions::Capitalize(settings.GetConfiguration(direction).Name()), direction);
        // The button demands a choice, because Continue takes None for no answer and would go on
        // waiting.
        ActionButtonSettings ok{.Title = EnrollmentText("ok"), .DropdownsChoiceIsRequired = true};
        ok.ActionWithInstance = [choice](PopupViewBase& popup) {
            // Read while the popup is still there; the answer on the next line hides it.
            auto direction = dynamic_cast<DefaultPopupView&>(popup).GetDropdownValue(*choice);
            // Answer only builds the function, and the closing brackets run it at once.
            Answer([direction](EnrollmentProcess& open) { open.SelectedStudyDirection = direction; })();
        };
        DefaultPopup popup;
        popup.IgnoreCloseByDarkBack = true; // it has to be answered
        popup.HeaderText = HeaderFor(*process.EducationService);
        popup.ContentText = EnrollmentText("education_select_direction_content");
        popup.Icon = process.Icon;
        // With the dark background and the close button switched off, these two buttons are the
        // ways out, and each of them moves the process on.
        popup.ActionsSettings = {Cancel(), std::move(ok)};
        popup.DropdownSettings = {choice};
        popup.CloseButtonActive = false;
        Home().Post(ShowPopup(std::move(popup)));
    }

    // ---------------------------------------------------------------- who pays

    void AskForMoney(const EnrollmentProcess& process) {
        const EducationService& place = *process.EducationService;
        bool hasParents = false;
        // IsParent is not the test used in ChanceOfParents, which accepts only
        // FamilyRelationshipType::Parent. The button for parents may therefore appear although
        // their chance is 0.
        for (ecs::Entity npc : _npcs) hasParents = hasParents || npc.At<NpcComponent>().Npc->IsParent();
        // Makes the action for one button: it stores the way of paying, and Continue acts on it on
        // its next run.
        auto by = [](EnrollmentPaymentVariant variant) {
            return Answer([variant](EnrollmentProcess& open) { open.PaymentVariant = variant; });
        };
        DefaultPopup popup;
        popup.IgnoreCloseByDarkBack = true;
        popup.HeaderText = HeaderFor(place);
        popup.ContentText = EnrollmentText("education_enrollment_content", place.Name(nullptr));
        popup.Icon = process.Icon;
        popup.CloseButtonActive = false;
        auto& buttons = popup.ActionsSettings;
        // Decides which buttons there are. A free place has a single "ok", which counts as paying
        // oneself. One that costs money has self, scholarship and cancel, and parents as well if
        // there are any.
        bool costs = Fees::Total(place) > 0;
        buttons.push_back(
            {.Title = EnrollmentText(costs && hasParents ? "education_enrollment_self_payment_button" : "ok"),
             .Action = by(EnrollmentPaymentVariant::Self)});
        if (costs && hasParents)
            buttons.push_back({.Title = EnrollmentText("education_enrollment_parents_payment_button"),
                               .Action = by(EnrollmentPaymentVariant::AskFromParent)});
        if (costs) {
            buttons.push_back({.Title = EnrollmentText("education_enrollment_apply_for_scholarship_button"),
                               .Action = by(EnrollmentPaymentVariant::Scholarship),
                               .ActionButtonSoundType = ActionButtonSoundType::Scholarship});
            buttons.push_back(Cancel());
            // The price is listed only when there is something to pay.
            popup.InfoPriceSettings = Fees::PriceLines(place);
        }
        Home().Post(ShowPopup(std::move(popup)));
    }

    void Pay(ecs::Entity entity, const EnrollmentProcess& process) {
        const auto& place = process.EducationService;
        auto& diary = entity.At<CharacterComponent>().Character->AgeLog;
        // Captures by reference, so it must not outlive this call; it is used only for the answers
        // below.
        auto tell = [&](const char* content) {
            PopupExtensions::PopupOk(Home(), HeaderFor(*place), EnrollmentText(content), process.Icon,
                                     HapticPattern::Selection);
        };
        // Continue calls this only once PaymentVariant is set, so it can be read without a check.
        switch (*process.PaymentVariant) {
        case EnrollmentPaymentVariant::Self:
            // Fees come first: if they cannot be begun, the character is refused and the education
            // does not start. The other two ways do not call Fees::Begin here.
            if (!Fees::Begin(Home(), entity, *place, 1))
                return Refuse(process, "education_enrollment_self_pay_not_enough_money");
            StartEducation(entity, place);
            return;
        case EnrollmentPaymentVariant::AskFromParent:
            // A second request in the same year is answered without another roll, so asking again
            // cannot improve the odds.
            if (!IsFirstTry(EnrollmentPaymentVariant::AskFromParent))
                return tell("education_enrollment_ask_money_denied_repeat");
            if (Roll() < ChanceOfParents(*place))
                StartEducation(entity, place);
            else
                Refuse(process, "education_enrollment_ask_money_denied_not_enough_money");
            return;
        case EnrollmentPaymentVariant::Scholarship:
            // Counted apart from the parents: having asked them does not use up the scholarship of
            // the year.
            if (!IsFirstTry(EnrollmentPaymentVariant::Scholarship)) {
                diary.AddRecord(EnrollmentText("education_enrollment_scholarship_refused_repeat_agelog"));
                return tell("education_enrollment_scholarship_refused_repeat");
            }
            if (SettingsProvider::Get<EducationSettings>()._scholarshipChance > Roll()) {
                StartEducation(entity, place);
                diary.AddRecord(EnrollmentText("education_enrollment_scholarship_accept_agelog",
                                               text::Lower(place->Organization->Name())));
                tell("education_enrollment_scholarship_accept");
            } else {
                diary.AddRecord(EnrollmentText("education_enrollment_scholarship_refused_agelog"));
                Refuse(process, "education_enrollment_scholarship_refused");
            }
        }
    }

    /// And remembers it.
    bool IsFirstTry(EnrollmentPaymentVariant variant) {
        // The attempt is tracked before its outcome is known, so a refusal uses it up as well.
        // Paying oneself is not tracked and may be tried again.
        for (const auto& track : _tracker->GetTracks<EducationEnrollmentTrying>(WorldDateModule::CurrentDate()))
            if (track.Data._paymentVariant == variant) return false;
        _tracker->Track(EducationEnrollmentTrying{variant});
        return true;
    }

    /// What they can afford: the first degree before all others. Step-parents are never asked in earnest.
    float ChanceOfParents(const EducationService& place) const {
        bool hasParents = false;
        for (ecs::Entity npc : _npcs)
            hasParents = hasParents || npc.At<NpcComponent>().Npc->FamilyRelationship == FamilyRelationshipType::Parent;
        // Reached only after IsFirstTry has noted the attempt, so asking in vain also counts for
        // the year.
        if (!hasParents) return 0;
        // Chances by wealth level, from 0 to 3. At level 1 parents pay for a first degree half of
        // the time and for a further one not at all; at level 2 it is certain for the first and
        // even odds for the further one.
        static constexpr float First[] = {0, 0.5f, 1, 1}, Further[] = {0, 0, 0.5f, 1};
        int level = SettingsProvider::Get<WealthSettings>().GetWealthLevel(FamilyWealth::Of(Home()));
        // The comparison relies on the order of EducationType: what stands at or after
        // MastersDegree counts as a further degree. Levels above 3 use the last column, so level 5
        // reads the same chance as level 3.
        return (place.Type >= EducationType::MastersDegree ? Further : First)[level > 3 ? 3 : level];
    }

    // Only tells the character. The process needs no change here, since Continue has marked it as
    // finished before calling Pay.
    void Refuse(const EnrollmentProcess& process, const char* content) {
        ResultPopup popup;
        popup.HeaderText = HeaderFor(*process.EducationService);
        popup.ContentText = EnrollmentText(content);
        popup.Icon = process.Icon;
        popup.SoundType = PopupSoundType::Reject;
        popup.ActionsSettings = {
            {.Title = EnrollmentText("ok"), .Action = [] { Vitora::Model::Instance().Send(HideCurrentPopup{}); }}};
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(EducationEnrollmentSystem);

} // namespace
