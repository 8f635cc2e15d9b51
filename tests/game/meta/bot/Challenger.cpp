/*
 * A bot habit that takes a weekly event on and spends each year working for its goals. The habit's
 * yearly function settles on a starting week once, accepts what is offered, and then builds a
 * Challenger for the current event. Challenger reads the checklist at that moment, and Strive()
 * sends it to the plan for that kind of event. The plans act through visits to screens, and
 * several borrow a year from another habit by way of AsIn().
 */
#include "game/economy/assets/AssetDealer.h"
#include "game/meta/bot/Days.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/meta/weekly_events/kinds/Leprechaun.h"
#include "game/model/assets/Belongings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Shopping.h"

namespace {

// Weighs an answer for a visit. Refusals and answers without a place get a small weight instead of
// zero, so they remain possible where nothing else can be chosen.
float GoesThroughWithIt(const bot::Answer& answer) {
    return answer.Place < 0 || answer.Says({}, "back") || answer.Says({}, "cancel") || answer.Says({}, "no") ? 0.001f
                                                                                                             : 1.f;
}

/// One year of somebody who wants this week's prize, by the buttons alone and at the numbers that are shipped.
class Challenger {
    using enum NavigationElementType;

public:
    // Needs a current event and a record for it, since both are dereferenced here. The habit
    // checks both before it builds one. The event is held by reference, so a Challenger must not
    // outlive it.
    explicit Challenger(bot::Player& player)
        : _player(player),
          _event(*WeeklyEventSettingsList::Get().Current()),
          _goals(_event.GetChecklist(*WeeklyEventSettings::FindEventClass(_event._eventType),
                                     Vitora::Model::Instance().GetFirst<Components::CharacterComponent>())) {}

    void Strive() {
        switch (_event._eventType) {
        case WeeklyEventType::Worker:
            return Climb();
        case WeeklyEventType::NewLife:
            return LiveCleanly();
        case WeeklyEventType::Leprechaun:
            return BeLucky();
        case WeeklyEventType::Careerist:
            return BecomeFamous();
        case WeeklyEventType::Fruitful:
            return FillTheTable();
        case WeeklyEventType::Fugitive:
            return TourThePrisons();
        case WeeklyEventType::Velmoro:
            return Dazzle();
        case WeeklyEventType::Mantis:
            return Outlive();
        case WeeklyEventType::None:
            return;
        }
    }

private:
    /// By its place on the poster, as the year began.
    bool Has(std::size_t goal) const { return _goals.at(goal).Result == ResultState::Complete; }
    int Age() const { return _player.Me().AgeInYears(); }

    // Applies the named habit to a fresh plain one and runs only its yearly function; its other
    // settings vanish with the local object. IsOver() is asked because visits made earlier in the
    // year may have ended the life.
    void AsIn(const char* other) {
        bot::Habit habit = bot::Habit::Plain();
        bot::Habits().at(other).Apply(habit);
        if (!_player.IsOver()) habit.EachYear(_player);
    }
    void Do(bot::Entry entry, int times = 1) {
        while (times-- > 0) _player.Visit(entry, {}, GoesThroughWithIt);
    }
    // Rows that stand for another person weigh 0. Rows that stand for nobody weigh 1, so that the
    // way to this person's row stays open. People are compared by address, not by name.
    void DoWith(const Npc& somebody, bot::Entry entry) {
        auto theirs = [&](const NavigationPoint& row) -> float {
            const auto npc = NavigationUtils::NpcOf(row);
            return !npc || npc.get() == &somebody;
        };
        _player.Visit(entry, theirs, GoesThroughWithIt);
    }
    // Returns owning pointers in a list of its own, so callers can go through it while their
    // visits change who is alive or still a partner.
    static std::vector<std::shared_ptr<Npc>> Those(bool (Npc::*are)() const) {
        std::vector<std::shared_ptr<Npc>> people;
        for (ecs::Entity entity : Vitora::Model::Instance().GetAliveNpcEntities())
            if (const auto& npc = entity.At<Components::NpcComponent>().Npc; (*npc.*are)()) people.push_back(npc);
        return people;
    }
    static bool IsSpouse(const Npc& npc) { return npc.PersonalRelationship() == PersonalRelationshipType::Partner; }

    // Finds the cheapest wanted thing that is in stock and visits its seller, or does nothing if
    // there is none. Whatever is not a car is sought at the real estate broker, so wanted should
    // let through only cars and buildings.
    void BuyOne(const std::function<bool(const ::AssetItem&)>& wanted) {
        std::shared_ptr<::AssetItem> cheapest;
        for (ecs::Entity entity : Vitora::Model::Instance().GetAssetsEntities())
            if (const auto thing = Belongings::On(entity);
                wanted(*thing) && AssetDealer::InStock(*entity.Home(), *thing) &&
                (!cheapest || thing->EstimatedValue < cheapest->EstimatedValue))
                cheapest = thing;
        if (cheapest)
            bot::VisitWith(_player, cheapest->Kind == AssetItemType::Car ? CarDealer : RealEstateBroker, cheapest);
    }

    // Keeps applying to university until the first goal is complete, and not while already
    // studying. The career year follows in either case.
    void Climb() {
        if (Age() >= AdultAge && !Has(0) && !_player.Me().IsHigherEducationStudent()) Do(University);
        AsIn("career");
    }

    void BecomeFamous() {
        if (Age() == AdultAge && _player.Sometimes(0.5)) Do(University, 2);
        for (bot::Entry practice : {Meditation, Meditation, Guitar, Vocal, Gym}) Do(practice);
        constexpr bot::Entry Ladders[] = {VipCelebrity, VipArmy, VipMafia, VipPolitics, VipGuardiansOfThePeople};
        // The cast gives null without a job of this type, which the condition below treats as not
        // being in a VIP career.
        const auto* job = dynamic_cast<const SimpleWorkService*>(_player.Me().CurrentOccupation.get());
        // The ladder follows from the birthday, so one person tries the same one each year: a
        // Birthday of 12 leaves 2, which is VipMafia.
        if (Age() >= AdultAge && !_player.Me().IsHigherEducationStudent() &&
            !(job && job->PositionConfiguration->IsVipCareer()))
            _player.Visit(Ladders[_player.Me().Birthday % 5], {}, GoesThroughWithIt);
        AsIn("career");
    }

    void LiveCleanly() {
        AsIn("plain");
        for (bot::Entry virtue : {Gym, CommunityLibrary}) Do(virtue);
        // Only the answer in place 1 has any weight here, unlike in Do(), where all but refusals
        // weigh the same.
        _player.Visit(Meditation, {}, [](const bot::Answer& answer) -> float { return answer.Place == 1; });
        // The party waits for the three other goals. Since the goals are read at the start of the
        // year, it comes in a later year than the one that completes the last of them.
        if (Has(0) && Has(1) && Has(2) && !Has(3)) Do(ActivityParty);
    }

    /// The week has seven gifts in it, and no job before they are in.
    void BeLucky() {
        if (Age() < AdultAge) return;
        // In each of the first six adult years one day passes, the game restarts and the offers
        // are taken, and nothing else is done.
        if (Age() < AdultAge + 6) {
            bot::LetDaysPass(1);
            _player.Restart();
            return bot::TakeWhatIsOffered(_player);
        }
        if (!Has(1)) Do(Lottery, 5);
        // While this goal is open the year ends here, after selling all belongings and looking for
        // work. Cars and buildings come later, so they are not sold again at once.
        if (!Has(0)) {
            for (const auto& thing : Belongings::Of(*Vitora::Model::Instance().World(), _player.Me().Id))
                bot::VisitWith(_player, Sell, thing);
            if (!_player.Me().CurrentPartTimeOccupations) Do(PartTimeVacancy);
            return Do(FreelancePosition, 2);
        }
        AsIn("plain");
        // The licence comes before the car.
        if (!_player.Me().HaveDrivingLicense) Do(DrivingLicense);
        // The price limit comes from the event's settings, so the bot follows when that number is
        // changed.
        const auto dear = static_cast<float>(WeeklyEventSettingsList::Get().First<LeprechaunEventSettings>()->_carCost);
        if (!Has(2))
            BuyOne([=](auto& thing) { return thing.Kind == AssetItemType::Car && thing.EstimatedValue >= dear; });
        if (!Has(3))
            BuyOne([](const ::AssetItem& thing) {
                const auto* home = thing.As<RealEstateAsset>();
                return home && home->Type == RealEstateAssetType::HistoricBuilding;
            });
    }

    // Runs a dynasty year first and looks at the partners after it, so blind dates are made only
    // if that year brought nobody.
    void Court() {
        AsIn("dynasty");
        if (Age() >= AdultAge && Those(&Npc::IsClosePartner).empty()) Do(BlindDate, 2);
    }

    void FillTheTable() {
        Court();
        // The list is drawn up once, after courting. A break needs a spouse, an open second goal
        // and at least one child, so a marriage is not ended while there are no children.
        for (const auto& dear : Those(&Npc::IsClosePartner)) {
            if (!Has(2) || !Has(3)) DoWith(*dear, MakeKidsInteraction);
            if (IsSpouse(*dear) && !Has(1) && !Those(&Npc::IsKid).empty()) DoWith(*dear, BreakInteraction);
        }
    }

    void Outlive() {
        // A prisoner does nothing but try to escape, since the rest of the plan needs freedom.
        if (_player.Me().IsPrisoner()) return Do(PrisonEscape);
        Court();
        for (const auto& dear : Those(&Npc::IsClosePartner)) {
            DoWith(*dear, SexInteraction);
            if (!Has(2)) DoWith(*dear, MakeKidsInteraction);
            // Partners who are not married are left alone. A spouse is also spared while the
            // second goal is complete and the third is open, because the third still needs a
            // partner for children.
            if (!IsSpouse(*dear) || (Has(1) && !Has(2))) continue;
            // The callback does more than weigh: it first sets the lists in the popup, so that the
            // choice is made before a button is pressed. Called again for another answer, it
            // chooses the same entries.
            _player.Visit(Murder, {}, [&](const bot::Answer& answer) {
                if (answer.Popup) answer.Popup->Each<ui::Dropdown>([&](ui::Dropdown& list) { Name(list, *dear); });
                return GoesThroughWithIt(answer);
            });
        }
    }
    // Serves both kinds of list. The last option is chosen first, and an option that contains the
    // person's first name then replaces it. In a list without the name the last option stays. If
    // several contain it, the last of them wins.
    static void Name(ui::Dropdown& list, const Npc& somebody) {
        const std::vector<ui::Option> options = list.Options;
        list.Choose(static_cast<int>(options.size()) - 1); // of the ways, the last is the surest
        for (std::size_t place = 0; place < options.size(); ++place)
            if (options[place].Text.find(somebody.FirstName) != std::string::npos) list.Choose(static_cast<int>(place));
    }

    void TourThePrisons() {
        if (_player.Me().IsPrisoner()) {
            // Inside, the riot comes before the escape, as an escape would end the chance for it.
            // Escapes wait until after thirty.
            if (!Has(3)) Do(PrisonRiot);
            if (!Has(2) && Age() > 30) Do(PrisonEscape);
        } else if (!Has(0) || !Has(2) || !Has(3)) {
            // Outside, these crimes are the way back into prison, and they stop when goals 0, 2
            // and 3 are complete. Burglary is left out from adult age up to and including 24.
            for (bot::Entry crime : {Shoplifting, Vandalize, MailTheft}) Do(crime);
            if (Age() < AdultAge || Age() > 24) Do(Burglary);
        }
    }

    void Dazzle() {
        AsIn("plain");
        for (bot::Entry care : {CommunityLibrary, BookReading, Gym, HairStylist, NailSalon, Massage}) Do(care);
        if (Age() < AdultAge) return;
        if (!Has(2)) Do(Lottery, 5);
        if (!Has(0)) Do(HookUp, 2);
        // The escape needs a prison first, so somebody over thirty and free commits a burglary,
        // and a later year finds the prisoner trying to get out.
        if (!Has(1) && Age() > 30) Do(_player.Me().IsPrisoner() ? PrisonEscape : Burglary);
    }

    // The order of these members matters: the checklist is built from _event, which must be
    // initialised before it. _goals is a snapshot and doesn't change during the year, and asking
    // it for a place beyond its end throws.
    bot::Player& _player;
    const WeeklyEventSettings& _event;
    const WeeklyEventChecklist _goals;
};

} // namespace

HABIT("challenge", "takes one of the weekly events on, and lives for its prize") {
    // Adds no days but sets the clock from the stored count, so that a restarted game goes on at
    // the bot's own date.
    bot::AlsoPrepare(habit, [] { bot::LetDaysPass(0); });
    habit.Strolls = 0.5f;
    habit.EachYear = [](bot::Player& player) {
        // A count of zero means that no week has been chosen yet. LetDaysPass stores the new
        // count, so the choice is made only once, even across restarts.
        if (engine::Single<engine::Preferences>().GetInt("bot_days") == 0) {
            bot::LetDaysPass(5); // to a Monday
            // Gives each week of one round the same chance. With four events the first is taken
            // with 1/4, the second with 3/4 times 1/3, again 1/4, and so on. When one is left the
            // chance is 1, so the loop ends; the list must not be empty.
            for (auto left = WeeklyEventSettingsList::Get()._weeklyEventSettingsList.size();
                 !player.Sometimes(1.0 / static_cast<double>(left)); --left)
                bot::LetDaysPass(7);
            player.Wait(1.5);
        }
        // The event is taken on before Challenger reads the goals, so the plan starts from the
        // state after it.
        bot::TakeWhatIsOffered(player);
        const auto event = WeeklyEventSettingsList::Get().Current(); // the second game has none
        if (!player.IsOver() && event && WeeklyEventSettings::FindEventClass(event->_eventType))
            Challenger(player).Strive();
    };
}
