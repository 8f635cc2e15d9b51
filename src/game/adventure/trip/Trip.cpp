/*
 * Runs one encounter of a supply trip from its question to its result. The system at the end of
 * the file picks up missions that are neither shown nor finished, marks them with ChoiceShown and
 * queues a popup whose buttons hold copies of the Trip. A click leads to a drawn result, through a
 * payment to a random one, or away to another screen. Both ways to a result put EncounterFinished
 * on the mission and then change the open view in place. Taking ChoiceShown off an unfinished
 * mission is what brings the question back.
 */
#include "game/adventure/trip/Trip.h"

#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Videos.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/trip/TripForSuppliesSettings.h"
#include "game/adventure/ui/popups/EncounterPopupView.h"
#include "game/model/TextEnriching.h"
#include "game/ui/ScreenEvents.h"

namespace Adventure {

namespace {

using TripType = TripForSuppliesEncounterType;

/// "1/Negative"
std::string KeyOf(int option, Tone tone) { return std::to_string(option) + "/" + reflect::NameOf(tone); }

// With a limit of 4, counter values 0 to 3 ask for gems and 4 asks for a video.
// TripForSuppliesActivity moves the counter on when a mission ends.
bool CostsGems() {
    return AdventureGlobalState::Instance().TripForSuppliesAdsCounter < TripForSuppliesSettings::Get()._tripsToAdsCount;
}

/// A trade that the companion lacks decides alone: it is enough that such a specialist lives.
bool MeetsConditions(const TripForSuppliesOption& option) {
    // Conditions are read in order. A missing trade returns at once, so conditions after it are
    // not looked at, while an item missing before it has already locked the answer. No conditions
    // at all means yes.
    for (const OptionCondition& condition : option._conditions) {
        if (condition.Profession && Rules::Current().Trade != condition.Profession)
            return Rules::InCamp(*condition.Profession)().Companion.Alive();
        if (condition.Item && !Island().Holds(*condition.Item)) return false;
    }
    return true;
}

// Gives the first match, or an empty entity that the caller has to test for.
ecs::Entity DeadSpecialist(NpcProfessionType trade) {
    for (ecs::Entity dead : ecs::Query<ecs::Inc<NpcProfession, Components::DeadNpcComponent>>(*Island().World()))
        if (ProfessionOf(dead) == trade) return dead;
    return {};
}

} // namespace

// The settings are held by reference and the buttons copy that reference, so the settings must
// outlive the popup. The mission has to carry TripForSuppliesMission already, as its queue and
// luck bonus are read here once.
Trip::Trip(const TripForSuppliesEncounterSettings& settings, ecs::Entity mission)
    : _settings(settings),
      _mission(mission),
      _queue(mission.At<TripForSuppliesMission>().PopupQueueId),
      _luckBonus(mission.At<TripForSuppliesMission>().LuckBonus) {}

void Trip::ShowChoice() const {
    const std::string title = _settings.Text("title");
    auto choice = Outcome().Told<EncounterWithChoicePopup>(title, _settings.Text("content"), _settings._picture);
    // The position of an option is its identity: it forms the text keys and is looked up in the
    // rule table.
    for (int option = 0; option < std::ssize(_settings._options); ++option)
        choice.ActionsSettings.push_back(ButtonOf(option));
    _queue.Add(std::move(choice));
}

// The rod makes the paid options of the lake free, and they then go through Choose like the
// others.
bool Trip::IsPaid(int option) const {
    return Option(option).IsPaid() && !(Is(TripType::LakeWithFish) && Island().Holds(ItemType::FishingRod));
}

ButtonWithIconSettings Trip::ButtonOf(int option) const {
    ButtonWithIconSettings button{.Index = option,
                                  .Title = _settings.Text("option/" + std::to_string(option)),
                                  .State = MeetsConditions(Option(option))};
    if (const auto item = Option(option).Item()) button.Icon = ItemsSettings::Get().IconOf(*item);

    // The order of the branches matters. Payment comes first and unlocks the button whatever its
    // conditions say, and its icon replaces that of the item. Of the locked answers, one that
    // wants a trade leads to a revival and the rest lead to the shop.
    if (IsPaid(option)) {
        button.State = true;
        button.Icon = CostsGems() ? ShopSettings::Get().GemIcon : AdventureCommonSettings::Get().AdsIcon;
        if (CostsGems()) button.IconValue = std::to_string(TripForSuppliesSettings::Get()._gemOptionPrice);
        // The Trip is captured by value because ShowChoice is called on a temporary, which is gone
        // long before the click.
        button.ActionWithIndex = [*this](int index, EncounterPopupView& view) { Pay(index, view); };
    } else if (button.State) {
        button.ActionWithIndex = [*this](int index, EncounterPopupView& view) { Choose(index, view); };
    } else if (const auto trade = Option(option).Profession()) {
        button.ActionWithIndex = [*this, trade](int, EncounterPopupView&) {
            // The dead are searched at the click, not when the button is made. If nobody is found,
            // the click does nothing.
            if (const ecs::Entity dead = DeadSpecialist(*trade)) StepAside(ShowReviveNpcRequest{SurvivorOf(dead).Id});
        };
    } else {
        button.ActionWithIndex = [*this](int, EncounterPopupView&) { StepAside(OpenItemShopRequest{}); };
    }
    return button;
}

std::optional<Result> Trip::Draw(int option) const {
    // A copy, because results may be erased from it below and the settings have to stay whole.
    Results results = Option(option)._results;
    // Luck returns before the two special cases, so neither the soldier nor the footprints rule
    // matters then.
    if (_luckBonus) return Weigh(results, true);
    const Rules::Party party = Rules::Current();
    if (Is(TripType::SmallBanditCamp) && party.Trade == NpcProfessionType::Military)
        return RollInto(results, {50, 100});
    // Who runs after the big tracks breaks down only when their will is low and somebody sees it.
    if (Is(TripType::AnimalFootprints) && option == 3 &&
        !(party.Companion && Island().ValueOf(CharacterParameterType::Mind).Value() < _settings._mindOptionValue))
        std::erase_if(results, [](const Result& result) { return result.Tone == Tone::Negative; });
    // For option 3 of the footprints the negative results are already gone here if there is no
    // companion, or if Mind is exactly at _mindOptionValue or above.
    return RollInto(results);
}

void Trip::Choose(int option, EncounterPopupView& view) const {
    // Put on before the draw, so that the mission is cleared away even when no result comes out.
    _mission.Put(EncounterFinished{});
    const std::optional<Result> result = Draw(option);
    if (!result) {
        HidePopup();
        return _queue.Abandon("Result of encounter " + reflect::NameOf(_settings.EncounterType) + " is null!");
    }
    // This result is not applied. Its text becomes a second question, which goes on without a rule
    // and without the analytics event.
    if (Is(TripType::LittleBoar) && option == 1 && result->Tone == Tone::Positive) return AskAboutTheBoar(view);
    const Rules::Rule& rule = Rules::Find(Rules::OfTrips(), {_settings.EncounterType, option}, result->Tone);
    Apply(option, *result, rule, rule.Gather(), view);
}

void Trip::Pay(int option, EncounterPopupView& view) const {
    if (CostsGems()) {
        // When the gems cannot be spent, the mission is not finished yet, so the same question can
        // return after the offer.
        if (!InGameShop::TrySpendGems(TripForSuppliesSettings::Get()._gemOptionPrice, GemPurchaseType::PremiumChoice))
            return StepAside(ShowGemOfferRequest{});
        Island().Send(Components::Events::UpdateCurrentScreen{});
        return ApplyPaid(option, view);
    }
    // The view may be gone when the video ends, so the callback holds a reference that it can test
    // and applies nothing without a view.
    auto watched = [*this, option, open = ui::Ref(view)] {
        if (open) ApplyPaid(option, *open);
    };
    if (!TryWatchVideo(watched, [*this] { AskAgainAfter(IslandText("dismiss_ad")); }))
        AskAgainAfter(IslandText("check_connection"));
}

void Trip::ApplyPaid(int option, EncounterPopupView& view) const {
    _mission.Put(EncounterFinished{});
    // A paid answer goes past Draw, so neither luck nor the special cases touch it. The option
    // needs at least one result. The party is whoever is along now, where Choose asks the rule to
    // gather it.
    const Result& result = Extensions::GetRandomElement(Option(option)._results);
    Apply(option, result, Rules::Find(Rules::OfTrips(), {_settings.EncounterType, option}, result.Tone),
          Rules::Current(), view);
}

void Trip::Apply(int option, const Result& result, const Rules::Rule& rule, const Rules::Party& party,
                 EncounterPopupView& view) const {
    using enum Outcome::Mark;
    Outcome outcome;
    outcome.Apply(result.Bonuses, rule, party);
    outcome.List({.Marks = {LostItems, FoundItems, LostSurvivors}, .SurvivorKey = "npc_dead", .ItemKey = "item_lost"},
                 _settings.Text);
    // A rule without credits adds no row. Otherwise the row needs a companion with a trade, a rule
    // that shows it alone, or something in the party that earned the credit.
    if (!rule.Row.Credits.empty() && (party.Trade || rule.Row.ShownAlone || rule.Row.CreditOf(party)))
        outcome.Rows.push_back(rule.Row.Tell(party, _settings.Text, "bonus/" + KeyOf(option, result.Tone)));
    outcome.Head("tripforsupplies_result");

    // Relies on the order of Tone, so VeryPositive counts too. The luggage flag keeps that
    // encounter from being met again.
    if (result.Tone >= Tone::Positive) {
        Flags& flags = Island().LiveFlags();
        if (Is(TripType::TrapsForBigAnimals)) flags.TrapForBigAnimalsSet = true;
        if (Is(TripType::TheLuggageCompartmentOfYourPlane)) flags.LuggageOfYourPlaneFound = true;
    }
    const std::string text = Tell(option, result.Tone, outcome, view);
    AdventureAnalytics::SendEvent(
        AdventureEvents::ADVIslandSearchForSupplies,
        {{AdventureEventsData::SearchName, _settings.Text("title")},
         {AdventureEventsData::SearchText, _settings.Text("content")},
         {AdventureEventsData::SearchChoice, _settings.Text("option/" + std::to_string(option))},
         {AdventureEventsData::SearchResultText, text}});
}

std::string Trip::Tell(int option, Tone tone, Outcome& outcome, EncounterPopupView& view) const {
    // Option 1 with Negative reads "result/1/Negative" for the popup and "agelog/1/Negative" for
    // the diary. Only a trip with a companion has its text enriched.
    auto words = [&](const char* key) {
        const std::string text = _settings.Text(key + KeyOf(option, tone));
        const ecs::Entity companion = Rules::Current().Companion;
        return companion ? TextEnriching::EnrichText(text, SurvivorOf(companion)) : text;
    };
    const std::string text = words("result/");
    AdventureUtils::AddDiaryEntry(words("agelog/"));
    // The cost goes into the outcome before Told makes the popup from it.
    outcome.Pay(TripForSuppliesSettings::Get()._enduranceThreshold);

    auto result = outcome.Told<EncounterResultPopup>(_settings.Text("title"), text, _settings._picture);
    result.OnCloseAction = [*this, option] {
        _queue.Close();
        if (Is(TripType::StreamWithCleanWater) && option == 0) Island().Send(NewTripForSuppliesRequest{});
    };
    view.SetResult(result);
    return text;
}

void Trip::AskAboutTheBoar(EncounterPopupView& view) const {
    // The index of the button serves twice: 0 kills and 1 spares, and Tell takes it as the option.
    // The texts are therefore "result/0/Neutral" and "result/1/Neutral".
    auto decide = [*this](int spared, EncounterPopupView& open) {
        using enum CharacterParameterType;
        using enum EncounterBonusGrade;
        Outcome outcome;
        if (spared)
            outcome.Apply({Rules::Gain(Mind, Medium)});
        else
            outcome.Apply({Rules::Gain(Supplies, VeryBig), Rules::Loss(Mind, Medium)});
        Tell(spared, Tone::Neutral, outcome, open);
    };
    auto choice = Outcome().Told<EncounterWithChoicePopup>({}, _settings.Text("result/" + KeyOf(1, Tone::Positive)),
                                                           _settings._picture);
    choice.ActionsSettings = {
        {.Index = 0, .Title = _settings.Text("killboar"), .State = true, .ActionWithIndex = decide},
        {.Index = 1, .Title = _settings.Text("saveboar"), .State = true, .ActionWithIndex = decide}};
    view.SetChoices(choice);
}

template<class Request> void Trip::StepAside(Request request) const {
    // The pause is sent before ChoiceShown comes off, because the system below asks nothing while
    // a pause exists. Without it the question could return over the screen that was just
    // requested.
    _queue.Complete();
    HidePopup();
    Island().Send(PauseInteraction{});
    Island().Send(std::move(request));
    _mission.Remove<ChoiceShown>();
}

void Trip::AskAgainAfter(std::string notice) const {
    DefaultPopup popup{.HeaderText = _settings.Text("title"),
                       .ContentText = std::move(notice),
                       .Icon = AdventureCommonSettings::Get().AdsIcon};
    // ChoiceShown comes off when the notice is left, not now, or the question would be queued
    // along with the notice.
    popup.ActionsSettings = {
        EveryWayOut(popup, CommonText("ok"), [mission = _mission] { mission.Remove<ChoiceShown>(); })};
    _queue.Add(std::move(popup));
    HidePopup();
}

namespace {

/// Puts the choice of a trip before the player, unless they are at the shop.
class TripForSuppliesEncounters : public ecs::System {
    ecs::Filter<ecs::Inc<TripForSuppliesMission, TripForSuppliesEncounterComponent>,
                ecs::Exc<EncounterFinished, ChoiceShown>>
        _waiting{this};
    ecs::Filter<ecs::Inc<PauseInteraction>> _pauses{this};

public:
    void Run() override {
        if (!_pauses.Empty()) return;
        for (ecs::Entity mission : _waiting) {
            if (const auto* settings =
                    Encounters::All().Find(mission.At<TripForSuppliesEncounterComponent>().EncounterType)) {
                // Marked before showing, so that the next Run does not queue the same question
                // again.
                mission.Put(ChoiceShown{});
                Trip(*settings, mission).ShowChoice();
            } else {
                // An unknown type would fail again on every Run, so the mission is destroyed along
                // with giving up its queue.
                MissionQueue(mission.At<TripForSuppliesMission>().PopupQueueId)
                    .Abandon("Can't find Trip For Supplies Encounter to show!");
                mission.Destroy();
            }
        }
    }
};
REGISTER_SYSTEM(TripForSuppliesEncounters);

} // namespace
} // namespace Adventure
