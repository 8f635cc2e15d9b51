/*
 * Leads from a tap on somebody in an entry's list, or from a stranger made for the occasion, to an
 * invitation, an answer and what follows a yes. Both classes build their flow on the same two
 * helpers: one words texts about the companion, the other weighs the companion's sympathy against
 * a threshold. Both helpers read the visit's companion, so it has to be set before they run. The
 * entries with a list share one class and differ by their settings row.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/RomanticButtonSettings.h"
#include "game/activities/common/Tables.h"
#include "game/activities/findlove/Strangers.h"
#include "game/activities/outings/MayInviteOut.h"
#include "game/activities/outings/OutingSettings.h"
#include "game/core/Choice.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/popups/ResultPopupView.h"

using namespace Components;

namespace {

/// The words that all invitations share, about who is invited.
VisitWords Inviting(std::string key) {
    // The key is captured by copy, because the returned function may be called when the caller's
    // string is gone.
    return [key](Visit& visit) {
        const LocalizedText& file = ActivitiesSettings::Get<RomanticButtonSettings>()._text;
        return TextEnriching::EnrichText(LocalizationProvider::GetRandom(file, key), *visit.CompanionNpc());
    };
}

/// A step. Nothing is left to chance; a no ends the visit uncounted, a yes uses the year's one up.
VisitStep SaysYesAbove(float sympathy) {
    return [sympathy](Visit& visit) {
        // The comparison is strict: with the roulette's default of 0.45, a sympathy of 0.45 is
        // refused and 0.46 accepted. The yes is counted here, before GoOut runs.
        if (Feelings::Sympathy(*visit.CompanionNpc()).NormalizedValue() > sympathy)
            return Visits::TrackWithEvent(visit.Id());
        // The only button carries End, so GoOut, the step after this one, is not reached after a
        // no.
        visit.Show(ResultPopup{.ContentText = Inviting("unsuccess")(visit),
                               .Icon = SettingsProvider::Get<ResultSpriteSet>().UnsuccessImage,
                               .ActionsSettings = {visit.Button("ok", {VisitSteps::End()})},
                               .HapticType = HapticPattern::HeavyImpact});
    };
}

/// An entry that lists whom I could ask; a tap on one of them begins the visit.
class RomanticOuting : public Activity {
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};
    const Type _kind;

public:
    explicit RomanticOuting(Type kind) : Activity(kind), _kind(kind) {}

    void Run() override {
        Activity::Run();
        for (ecs::Entity tap : _taps) {
            auto list = NavigationUtils::GetCurrentPoint(ActiveBlocks, NavigationBlockType::Main);
            // Every outing of this class watches the same taps, so only the one whose own list is
            // open may go on. Without this check one tap could start a visit in several of them.
            if (!list || list->Type != _kind) return;
            const auto* row = dynamic_cast<const EntityElement*>(tap.At<NavElementInteraction>().NavElement.get());
            // The cast gives null for an element that is not an EntityElement, and such a tap is
            // passed over. Returning at once begins at most one visit per run.
            if (row && MayAsk(row->Entity)) return Start(_kind, {.Companion = row->Entity});
        }
    }

    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    bool CanDisplay(Type) override { return Tables::Find(AllRows(), &RomanticOutingRow::Type, _kind); }

    bool OnClick(Type type) override {
        // One person who may be asked is enough. With nobody, or without a current character, the
        // popup is shown instead.
        for (ecs::Entity entity : _npcs)
            if (MayAsk(entity)) return true;
        auto button = GetButtonData(type);
        RomanticActionsUtils::ShowNeedToExpandPopup(button->Title, button->Icon);
        return false;
    }

private:
    using Choice = RomanticOutingRow::Choice;
    static const std::vector<RomanticOutingRow>& AllRows() {
        return ActivitiesSettings::Get<RomanticOutingsSettings>().Outings;
    }
    // Returns a copy, and a row of defaults when none matches, so callers need no null check.
    RomanticOutingRow Row() const {
        const auto* row = Tables::Find(AllRows(), &RomanticOutingRow::Type, _kind);
        return row ? *row : RomanticOutingRow();
    }

    bool MayAsk(ecs::Entity entity) const {
        const auto* npc = entity.TryGet<NpcComponent>();
        return npc && CurrentCharacter() && MayInviteOut(*CurrentCharacter(), *npc->Npc);
    }

    // A tap on the entry itself begins nothing; Run starts the visit once a person has been
    // picked.
    bool StartsVisit(Type) const override { return false; }
    ActivityAbout About(Type) const override {
        return {.Words = Row().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true,
                .NeedsCompanion = true,
                .LocksAfter = 1};
    }

    /// The list may still be open after the year's outing, so the lock of its button is not enough.
    Steps Flow(Visit&) override {
        // Limit stands before Ask, so a second try in the year gets the once_a_year words and no
        // invitation.
        return {Limit(1, {.TooMuch = Inviting("once_a_year")}), Ask(&RomanticOuting::Invite),
                SaysYesAbove(Row().SympathyTreshold), &RomanticOuting::GoOut};
    }

    DefaultPopup Invite(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("start_popup"),
                           .ActionsSettings = {visit.Button(Inviting("change_plans_btn"), {End()}),
                                               visit.ChoiceButton(Inviting("ask_out_btn"))},
                           .InfoTextSettings = RomanticActionsUtils::GetInfoTextSettings(*visit.CompanionNpc())};
        // Only a row with a ChoiceTitle gets a dropdown; its entries are the Choice values that
        // GoOut looks for.
        if (const RomanticOutingRow row = Row(); !row.ChoiceTitle.empty())
            popup.DropdownSettings = {DropdownOf(visit.Text(row.ChoiceTitle), row.TypeSettings,
                                                 [&](const Choice& choice) { return visit.Text(choice.Key); })};
        return popup;
    }

    Steps GoOut(Visit& visit) {
        // A chosen entry decides the story and returns at once, so the components below are put
        // only when nothing was chosen.
        if (const auto* choice = visit.TryChosen<Choice>()) return {Story(choice->Story)};
        if (_kind == Type::PotteryMasterClass)
            visit.Companion.Put(PotteryMasterClubComponent{RomanticActionsUtils::GetRandomPotteryMasterClubType()});
        if (_kind == Type::DanceParty)
            visit.Companion.Put(DancePartyComponent{RomanticActionsUtils::GetRandomDancePartyType()});
        return {};
    }
};

#define ROMANTIC_OUTING(Name, Entry)                                                                                   \
    struct Name : RomanticOuting {                                                                                     \
        Name() : RomanticOuting(Type::Entry) {}                                                                        \
    };                                                                                                                 \
    REGISTER_SYSTEM(Name)
ROMANTIC_OUTING(RooftopDate, RooftopDate);
ROMANTIC_OUTING(HorseRiding, HorseRiding);
ROMANTIC_OUTING(PotteryMasterClub, PotteryMasterClass);
ROMANTIC_OUTING(Picnic, Picnic);
ROMANTIC_OUTING(DanceParty, DanceParty);
ROMANTIC_OUTING(MotorcycleRide, MotorcycleRide);
ROMANTIC_OUTING(CarRide, CarRide);
#undef ROMANTIC_OUTING

/// An outing with a stranger, who is made at the tap: one who waited in the world would live a life there.
class DatingRoulette : public Activity {
public:
    DatingRoulette() : Activity(Type::DatingRoulette) {}

private:
    static const DatingRouletteSettings& S() { return ActivitiesSettings::Get<DatingRouletteSettings>(); }

    ActivityAbout About(Type) const override {
        return {.Words = S().Text, .Title = "title", .Description = "description", .ForAdults = true, .LocksAfter = 1};
    }

    Steps Flow(Visit&) override {
        return {Stranger<GenerateNpcForDatingRoulette, DatingRouletteNpcComponent>(), Ask(&DatingRoulette::Introduce),
                SaysYesAbove(S().SympathyTreshold), &DatingRoulette::GoOut};
    }

    FindLovePopup Introduce(Visit& visit) {
        // Inviting and SaysYesAbove look at the companion, so the stranger has to become one
        // before the buttons are made and the answer is given.
        visit.Companion = visit.MetEntity;
        return Strangers::Card(
            visit, {visit.Button(Inviting("change_plans_btn"), {End()}), visit.Button(Inviting("ask_pr_out_btn"))});
    }

    Steps GoOut(Visit& visit) {
        Couple::MakeLover(visit.Me(), *visit.Met);
        // The lover has been made by now, so an empty list costs only the story; nothing could be
        // drawn from it.
        if (S().ActionsList.empty()) return {};
        return {Story(Extensions::GetRandomElement(S().ActionsList))};
    }
};
REGISTER_SYSTEM(DatingRoulette);

} // namespace
