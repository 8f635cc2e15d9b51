/*
 * Keeps a stock of plastic surgeons for each kind of operation and runs the visits to them. When
 * the world date moves on, retired surgeons are marked for removal and the gaps are filled by
 * requests; a new heir also sets off the filling. In a visit the player chooses a surgeon, signs,
 * pays and is operated on, with the chosen surgeon kept as the visit's companion. The two choices
 * travel as events that the visit waits for. Successes are tracked under the name of the kind, and
 * the locks on further operations read those tracks.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/crime/CivilProcedure.h"
#include "game/health/Treatment.h"
#include "game/health/surgery/GenderReassignment.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Emotions.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/ScreenEvents.h"

namespace Components {

/// A surgeon was chosen.
struct PlasticSurgeryConfirmPurchase {
    // The id of the surgeon's NPC, which a failed operation later names as the defendant.
    std::string SurgeonId;
    PlasticSurgeryType Type{};
    SurgeonLevel Level{};
};
/// The form was signed.
struct PlasticSurgeryPurchase : PlasticSurgeryConfirmPurchase {
    // Drawn in Confirm and carried along, so it matches what the form showed.
    float Price = 0;
};

} // namespace Components

using namespace Components;

// These live for one frame. Later steps read the choice and the purchase from what the visit has
// kept of them.
REGISTER_ONE_FRAME(PlasticSurgeryConfirmPurchase);
REGISTER_ONE_FRAME(PlasticSurgeryPurchase);

namespace {

struct SurgeryEntry {
    NavigationElementType Entry;
    PlasticSurgeryType Kind;
    // Without a value in the row, the operation is open to everybody.
    Genders For = Genders::any;
};
// One row joins a menu entry to its kind of operation. The activity registers itself for all
// entries in here, and the first row also serves as the fallback of EntryOf.
constexpr SurgeryEntry SurgeryEntries[] = {
    {NavigationElementType::Botox, PlasticSurgeryType::Botox},
    {NavigationElementType::BrazillianButtLift, PlasticSurgeryType::BrazillianButtLift, Genders::Female},
    {NavigationElementType::BreastAugmentation, PlasticSurgeryType::BreastAugmentation, Genders::Female},
    {NavigationElementType::EyelidSurgery, PlasticSurgeryType::EyelidSurgery},
    {NavigationElementType::FaceLift, PlasticSurgeryType::FaceLift},
    {NavigationElementType::GenderReassignment, PlasticSurgeryType::GenderReassignment},
    {NavigationElementType::Liposuction, PlasticSurgeryType::Liposuction, Genders::Female},
    {NavigationElementType::NoseJob, PlasticSurgeryType::NoseJob},
    {NavigationElementType::TummyTuck, PlasticSurgeryType::TummyTuck},
    {NavigationElementType::PenisEnlargementSurgery, PlasticSurgeryType::PenisEnlargementSurgery, Genders::Male},
};

/// Ten kinds of operation, each with surgeons of its own who get better with practice and retire after some years.
class PlasticSurgeryActivitySystem : public Activity {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent, PlasticSurgeonComponent>> _surgeons{this};
    ecs::Filter<ecs::Inc<CharacterComponent, DynastyStarted>> _heirs{this};
    ecs::Service<ITracker> _tracker{this};

    ecs::ListenerToken _heirBegins; // that event is over before this system's next turn

public:
    // AllEntries has to be static: it runs while the base is being built, before the members of
    // this object exist.
    PlasticSurgeryActivitySystem() : Activity(AllEntries()) {}

    void Init() override {
        Activity::Init();
        // Without this an heir would find no newly requested surgeons until the world date next
        // moves on.
        _heirBegins = _heirs.Listen([this](ecs::Entity heir) { TopUp(heir.At<CharacterComponent>()); });
    }

    void Run() override {
        Activity::Run();
        // The base needs its turn each time, but the care of the surgeons waits for the world date
        // to move on.
        if (_years.Empty()) return;
        for (ecs::Entity surgeon : _surgeons) // who is sued stays until the case ends
            if (IsRetired(surgeon) && !surgeon.Has<ParticipantCivilProcedure>()) surgeon.Put(ToDestroyRequest{});
        // Runs in the same turn as the removal, which is fine because Practising already leaves
        // out the retired and the marked.
        for (ecs::Entity character : _characters) TopUp(character.At<CharacterComponent>());
    }

    bool CanDisplay(Type type) override {
        auto me = CurrentCharacter();
        // Reads the present gender, so a reassignment changes the list: a woman who becomes a man
        // loses Liposuction and gains PenisEnlargementSurgery.
        return me && (EntryOf(type).For == Genders::any || EntryOf(type).For == me->Gender);
    }

private:
    static const PlasticSurgerySettings& S() { return SettingsProvider::Get<PlasticSurgerySettings>(); }
    static const SurgeryEntry& EntryOf(Type type) {
        const auto* row = std::ranges::find(SurgeryEntries, type, &SurgeryEntry::Entry);
        if (row != std::end(SurgeryEntries)) return *row;
        // An unknown entry is logged and then treated as Botox, so callers get a valid row in any
        // case.
        engine::LogError("Can't convert " + reflect::NameOf(type) + " navigation type to surgery type");
        return SurgeryEntries[0];
    }
    static std::set<Type> AllEntries() {
        std::set<Type> types;
        for (const SurgeryEntry& row : SurgeryEntries) types.insert(row.Entry);
        return types;
    }

    // ---- the surgeons

    static bool IsRetired(ecs::Entity surgeon) {
        int since = surgeon.At<PlasticSurgeonComponent>().DateCreated.TotalYears();
        // With a lifetime of 5 years, a surgeon created in year 30 is retired from year 35 on.
        return WorldDateModule::CurrentDate().TotalYears() - since >= S()._surgeonsLifetime;
    }

    // Those who can be chosen now. A retired surgeon who is kept for a lawsuit still exists but is
    // not among them.
    std::vector<ecs::Entity> Practising(PlasticSurgeryType kind) const {
        std::vector<ecs::Entity> surgeons;
        for (ecs::Entity surgeon : _surgeons)
            if (surgeon.At<PlasticSurgeonComponent>().Type == kind && !IsRetired(surgeon) &&
                !surgeon.Has<ToDestroyRequest>())
                surgeons.push_back(surgeon);
        return surgeons;
    }

    // Counts the surgeons once per kind and then asks for the missing ones: with 3 wanted and 1
    // practising, two requests go out. The requests themselves are not counted, so a second call
    // before they are served would ask for the same surgeons again. Below the minimum age nobody
    // is requested.
    void TopUp(const CharacterComponent& me) {
        if (me.Character->AgeInYears() < S()._age) return;
        for (const auto& surgery : S()._settingsList)
            for (auto count = std::ssize(Practising(surgery->_type)); count < S()._generateSurgeons; ++count)
                Home().Post(GeneratePlasticSurgeonRequest{me.WorldId, surgery});
    }

    // ---- the entries

    ActivityAbout About(Type type) const override {
        return {.MinAge = S()._age,
                .Words = S()._text,
                .Header = text::Lower(reflect::NameOf(EntryOf(type).Kind)) + "/title",
                .ForAdults = true};
    }

    std::string WhyLocked(Type type) const override {
        // The general reasons take precedence over those of surgery.
        if (std::string reason = Activity::WhyLocked(type); !reason.empty()) return reason;
        const SurgerySettings* surgery = S().Of(EntryOf(type).Kind);
        auto me = CurrentCharacter();
        if (!surgery || !me) return {};
        // The same name under which Succeed tracks an operation. Fail does not track it, so a
        // failure neither uses up the limit nor starts the waiting period.
        const std::string id = reflect::NameOf(surgery->_type);
        // A limit of 0 or less means that there is none.
        if (surgery->_operationsLimit > 0 && Visits::OfLife(id) >= surgery->_operationsLimit)
            return LocalizationProvider::GetRandom(S()._text, "locked/limit");
        // The earliest date stands for no earlier operation, so the comparison below then lets the
        // visit pass.
        WorldDate possible = WorldDate::MinValue;
        // Each match overwrites the one before, so the last track in the list decides.
        for (const auto& track : _tracker->GetTracks<ActivityVisit>())
            if (track.Data.Id == id) possible = track.WorldDate() + WorldDate::FromYears(surgery->_operationsPeriod);
        if (WorldDateModule::CurrentDate() >= possible) return {};
        // The text gets an age, not a waiting time: born in 1990, operated on in 2020 and with a
        // period of 2 years, the character reads 32.
        return StringUtils::Format(LocalizationProvider::GetRandom(S()._text, "locked/period"),
                                   {(possible - me->BirthDate).TotalYears()});
    }

    // ---- a visit; its companion is the surgeon

    Steps Flow(Visit& visit) override {
        if (Practising(EntryOf(visit.Kind).Kind).empty()) return Treatment::Closed();
        // The surgeon can vanish while a popup is open, so each wait is followed by
        // EndWithoutSurgeon. Confirm and Operate use the result of SkillOf without asking for null
        // and rely on these steps.
        return {Ask(&PlasticSurgeryActivitySystem::ChooseSurgeon),
                Await<PlasticSurgeryConfirmPurchase>(),
                &PlasticSurgeryActivitySystem::EndWithoutSurgeon,
                Ask(&PlasticSurgeryActivitySystem::Confirm),
                Await<PlasticSurgeryPurchase>(),
                &PlasticSurgeryActivitySystem::EndWithoutSurgeon,
                Treatment::Pay(HapticPattern::Selection, "plastic_surgery_not_enough"),
                Result(&PlasticSurgeryActivitySystem::Operate)};
    }

    /// None when the surgeon is gone, or the settings say nothing of such a one.
    static const SurgeonSettings* SkillOf(Visit& visit) {
        const auto* surgeon = visit.Companion.TryGet<PlasticSurgeonComponent>();
        const SurgerySettings* surgery = surgeon ? S().Of(surgeon->Type) : nullptr;
        return surgery ? surgery->Of(surgeon->Level) : nullptr;
    }
    // No steps means that the visit simply goes on.
    Steps EndWithoutSurgeon(Visit& visit) { return SkillOf(visit) ? Steps{} : Treatment::Closed(); }

    static std::string OperationName(Visit& visit) { return text::Lower(visit.Header()); }
    static std::string TitleOf(Visit& visit, ecs::Entity surgeon) {
        return visit.Text("doc/title", {surgeon.At<NpcComponent>().Npc->LastName});
    }

    DefaultPopup ChooseSurgeon(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("choose_text", {OperationName(visit)})};
        for (ecs::Entity entity : Practising(EntryOf(visit.Kind).Kind)) {
            const auto& surgeon = entity.At<PlasticSurgeonComponent>();
            // Copied into the action together with the entity, since the loop moves on long before
            // the button is pressed.
            PlasticSurgeryConfirmPurchase choice{entity.At<NpcComponent>().Npc->Id, surgeon.Type, surgeon.Level};
            std::string title = TitleOf(visit, entity);
            popup.InfoTextSettings.push_back(
                {.Title = title, .Value = visit.Text("doc/lvl_" + text::Lower(reflect::NameOf(surgeon.Level)))});
            popup.ActionsSettings.push_back({.Title = title, .Action = [&visit, entity, choice] {
                                                 // Set before the event goes out, because the step
                                                 // after the wait looks up the companion.
                                                 visit.Companion = entity;
                                                 visit.World.Post(choice);
                                             }});
        }
        return popup;
    }

    DefaultPopup Confirm(Visit& visit) {
        const Range& prices = SkillOf(visit)->_price;
        // Starts from the choice that was kept and adds a price between the bounds for this
        // surgeon's level. The button copies the whole purchase, so the sum is not drawn again on
        // signing.
        PlasticSurgeryPurchase purchase{visit.Kept<PlasticSurgeryConfirmPurchase>(),
                                        Chance().Real(static_cast<float>(prices.Min), static_cast<float>(prices.Max))};
        InfoPriceSettings price = visit.PriceLine("cost", purchase.Price);
        const char* key = purchase.Type == PlasticSurgeryType::GenderReassignment ? "confirm_gender" : "confirm_text";
        return {.ContentText = visit.Text(key, {OperationName(visit), TitleOf(visit, visit.Companion), price.Value}),
                .ActionsSettings = {{.Title = visit.Text("confirm_btn"),
                                     .Action = [&visit, purchase] { visit.World.Post(purchase); }}},
                .InfoPriceSettings = {price}};
    }

    ResultPopup Operate(Visit& visit) {
        const SurgeonSettings& skill = *SkillOf(visit);
        auto& surgeon = visit.Companion.At<PlasticSurgeonComponent>();
        float roll = Chance().Real(0, 100);
        // Experience raises the chance: a base of 60 and an increment of 2 give 70 after 5
        // operations, and a roll up to 70 succeeds.
        bool success =
            roll <= static_cast<float>(skill._defaultSuccessLevel + skill._successIncrement * surgeon.OperationsCount);
        // The counters must rise after this, since Succeed works with the number of earlier
        // successes.
        ResultPopup popup{.ContentText = success ? Succeed(visit, skill, surgeon) : Fail(visit, skill, surgeon.Type)};
        // Failures count as practice too, so they also raise the chance of the next operation.
        ++surgeon.OperationsCount;
        surgeon.SuccessOperationsCount += success;
        // Reported for either outcome under one common name, apart from the track that Succeed
        // keeps for the kind.
        Visits::TrackEvent(reflect::NameOf(Type::PlasticSurgery),
                           {{TrackPairKey::IsSuccessful, success ? "True" : "False"},
                            {TrackPairKey::PlasticSurgeryType, surgeon.Type}});

        // The length of the bar comes from the roll, not from the change in looks; the outcome
        // decides the side.
        popup.AddTwoSidesBar({.Title = visit.Text("plastic_surgery_looks"),
                              .LeftText = visit.Text("plastic_surgery_worse"),
                              .RightText = visit.Text("plastic_surgery_better"),
                              .Value = MathUtils::NormalizedValue(roll),
                              .Type = success ? TwoSidesBarType::Better : TwoSidesBarType::Worse});
        popup.HapticType = success ? HapticPattern::SoftImpact : HapticPattern::HeavyImpact;
        popup.AddPerson(CurrentCharacter());
        popup.PersonEmotion = {{success ? Emotion::Delight : Emotion::Sad}, true};
        return popup;
    }

    // These three write the diary and return what the popup tells.

    static std::string Succeed(Visit& visit, const SurgeonSettings& skill, const PlasticSurgeonComponent& surgeon) {
        const std::string id = reflect::NameOf(surgeon.Type);
        // Read before the track is added, so that the present operation is not among the earlier
        // ones.
        int earlier = Visits::OfLife(id);
        Visits::Track(id);
        // The more often this surgeon has succeeded, the smaller the gain: 10 for looks with a
        // decrease of 2 leaves 4 after 3 successes and nothing from the fifth on.
        int routine = skill._successIterationDec * surgeon.SuccessOperationsCount;
        int looks = std::max(0, skill._looksInc - routine), happiness = std::max(0, skill._happinessInc - routine);
        visit.My(ParameterType::Looks).Inc(static_cast<float>(looks));
        visit.My(ParameterType::Happiness).Inc(static_cast<float>(happiness));
        visit.World.Post(UpdateCurrentScreen{});

        if (const auto* gender = S().Get<GenderSurgerySettings>(); gender && gender->_type == surgeon.Type) {
            // Comes before the texts, because the popup names the gender that the character now
            // has.
            ReassignGender(visit.MyEntity(), *gender, earlier);
            visit.Diary("gender_success_log");
            return visit.Text("gender_success_text", {CommonText(reflect::NameOf(visit.Me().Gender))});
        }
        if (const auto* intimate = S().Get<PenisSurgerySettings>(); intimate && intimate->_type == surgeon.Type) {
            const FloatRange* range = intimate->EnlargementOf(skill.level);
            // Drawn and formatted once, so the popup and the diary tell the same amount; without a
            // range for this level it is 0.
            std::string amount = StringUtils::Format("{0:F1}", {range ? range->GetRandom() : 0.f});
            return Tell(visit, "penis_success_text", "penis_success_log", {TitleOf(visit, visit.Companion), amount});
        }
        // The operation counts as having done nothing only if both gains have shrunk to zero.
        std::string key = looks > 0 || happiness > 0 ? "operation_success" : "operation_none";
        return Tell(visit, key, key + "_log", {OperationName(visit)});
    }

    static std::string Fail(Visit& visit, const SurgeonSettings& skill, PlasticSurgeryType kind) {
        visit.My(ParameterType::Health).Dec(static_cast<float>(skill._failHealthDec));
        // Takes off the full gain of a success, without the reduction that Succeed makes for
        // routine.
        visit.My(ParameterType::Looks).Dec(static_cast<float>(skill._looksInc));
        int modifier = SettingsProvider::Get<LawsuitSettings>().GetModifierFromType(CivilProcedureType::Surgery);
        // Opens a case with the character as plaintiff and the surgeon as defendant. Run spares a
        // surgeon who takes part in one, even past retirement.
        visit.World.Post(CivilProcedureRequest{{.PlaintiffId = visit.Me().Id,
                                                .DefendantId = visit.Kept<PlasticSurgeryPurchase>().SurgeonId,
                                                .Type = CivilProcedureType::Surgery,
                                                .Modifier = modifier,
                                                .SurgeryType = kind},
                                               WorldDateModule::CurrentDate()});
        if (kind == PlasticSurgeryType::GenderReassignment || kind == PlasticSurgeryType::PenisEnlargementSurgery)
            return Tell(visit, "edit_unsuccess_text", "edit_unsuccess_log", {TitleOf(visit, visit.Companion)});
        return Tell(visit, "operation_fail", "operation_fail_log", {OperationName(visit)});
    }

    // Both texts receive the same arguments, so their placeholders must agree in order and
    // meaning.
    static std::string Tell(Visit& visit, const std::string& text, const std::string& diary,
                            const std::vector<StringUtils::Argument>& arguments) {
        visit.Diary(diary, arguments);
        return visit.Text(text, arguments);
    }
};
REGISTER_SYSTEM(PlasticSurgeryActivitySystem);

} // namespace
