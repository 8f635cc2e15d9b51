// A thoughtful castaway: food for the night first, then the store, the mood, and one way home.

#include "engine/ui/Stage.h"
#include "game/adventure/camp/CampUpgradeSettings.h"
#include "game/adventure/camp/EscapeTheIslandSettings.h"
#include "game/adventure/camp/GiveOrdersActivitySettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/adventure/hike/HikeOnIslandSettings.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/run/day/IterationSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/ui/popups/EncounterPopupView.h"
#include "game/adventure/ui/popups/HikeOnIslandPopup.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/save/SavedLocale.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/bot/Player.h"

namespace Adventure {
namespace {

// Plays one run towards one way home. It decides from the live state of the island but acts
// through the buttons and lists of the screen. LiveDay does the morning's care, repeats Work until
// nothing is left to do, and sleeps; Work picks the next act by need. The acts go through Do or
// Walk, which start at home and press one entry after another with Tap, and Settle then answers
// popups until the screen is free. Supplies are judged by Spare, so that food for the night is
// kept back.
class Survivor {
public:
    // Each way gets a third: the first draw takes 1/3, and the second halves the remaining 2/3.
    Survivor(bot::Player& player, bool watchesVideos)
        : Survivor(player, watchesVideos,
                   player.Sometimes(1. / 3) ? QuestType::SosSign
                   : player.Sometimes(0.5)  ? QuestType::Radio
                                            : QuestType::Island) {}
    Survivor(bot::Player& player, bool watchesVideos, QuestType way)
        : _player(player), _watches(watchesVideos), _way(way) {}

    void PlayRun() {
        // Everything that can be met is registered before the first move, so that the report can
        // also show what was never reached.
        bot::Report& notes = _player.Notes();
        notes.KnowAll<ExploreEncounterType>("island hike");
        notes.KnowAll<NightEncounterType>("island night");
        for (const auto& trip : Encounters::All().Trips)
            for (std::size_t option = 0; option < trip._options.size(); ++option)
                notes.Know("island trip", NameOf(trip, option));

        if (!Island().World()) FlyToIsland();
        _player.Wait(4);
        Settle();
        while (!IsOver() && Day() < LongestRun) LiveDay();
        // Read before "ok" closes the popup. Death, a run cut short and a run of 80 days all count
        // as not home.
        const bool home = Showing<EndAdventurePopup>();
        notes.Share("home by " + reflect::NameOf(_way), home);
        notes.Share("home by any way", home);
        notes.Figure(home ? "day of getting home by " + reflect::NameOf(_way) : "last day on the island", Day());
        _player.Wait(2);
        _player.Press(CommonText("ok"));
    }

private:
    using Entry = NavigationElementType;
    using Value = CharacterParameterType;
    using Zone = IslandZoneType;
    // The last two are brakes: they end a day whose acts never run out and fail a chain of popups
    // that never closes.
    static constexpr int LongestRun = 80, MostActsADay = 14, MostPresses = 300;
    // Outing is the endurance below which no trip, hike or building is begun. Weary is the mind at
    // or below which the heart of the island is visited. LeanTrip is the supplies a trip is
    // counted on to bring when Signal plans ahead.
    static constexpr float Outing = 30, Weary = 25, LeanTrip = 12;

    static float Of(Value type) { return Island().ValueOf(type).Value(); }
    static float Mood() { return Island().ValueOf(CampParameterType::Mood).Value(); }
    static int Day() { return AdventureGlobalState::Instance().CurrentDays(); }
    static const Flags& Run() { return Island().LiveFlags(); }
    static PopupViewBase* Popup() { return PopupViewManager::Instance().CurrentPopup(); }
    template<class Record> static bool Showing() { return Popup() && Popup()->Shows<Record>(); }
    static std::string NameOf(const TripForSuppliesEncounterSettings& trip, std::size_t option) {
        return reflect::NameOf(trip.EncounterType) + "/" + std::to_string(option);
    }
    /// Who breaks off at the end of a run starts again at home.
    bool IsOver() const {
        return _player.IsOver() || !Island().World() || Showing<EndAdventurePopup>() || Showing<AdventureDeathPopup>();
    }

    /// Supplies beyond what the night will take, and a little more.
    static float Spare() {
        // Uses the appetite of the coming day, for everybody still in the camp.
        const float eaten =
            IterationSettings::Get().EatenAHead(Day() + 1) * static_cast<float>(Island().NpcEntities().size());
        const auto& store = CampUpgradeSettings::Get().At(CampUpgradeType::Provisions,
                                                          Island().Camp().LevelOf(CampUpgradeType::Provisions));
        // With 40 supplies, 10 from the provisions level and 24 eaten, 40 + 10 - 24 - 5 leaves 21
        // to spend. Below 0 the night is not covered. As the provisions are counted before they
        // arrive, the result can exceed what is in store, so callers that spend it also cap it by
        // the supplies at hand.
        return Of(Value::Supplies) + store.ChangeCharacterParameterFromUpgrades.at(0).Value - eaten - 5;
    }
    bool SeeksTheHeart() const { return _way == QuestType::Island && Island().Camp().Knows(Zone::IslandCenter); }

    // ---- a day

    void LiveDay() {
        // One talk a day, until three ways have been discussed.
        if (Run().CanDiscussEscape && Run().DiscussedEscapeWays.size() < 3)
            Do({Entry::AdventureOccupation, Entry::EscapeDiscussWaysToEscape});
        GiveOrders();
        if (_watches && Mood() < 90) Do({Entry::AdventureOccupation, Entry::Campfire, Entry::CampfireTreatBeer});
        LookAfterEverybody();
        // Items are used after each act, because a trip or hike may have lowered the values that
        // UseItems looks at. The loop ends early when Work finds nothing to do.
        for (int act = 0; act < MostActsADay && !IsOver() && Work(); ++act) UseItems();
        if (Mood() < 45) Evening(Entry::CampfireFeed, std::min(Spare(), Of(Value::Supplies)));
        if (IsOver()) return;

        // Remembered before sleeping, to see below that the day really changed. A day step still
        // owed after the popups are answered is a failure too.
        const int today = Day();
        GoHome();
        _player.Press("sleep");
        Settle();
        if (const auto& night = Run().LastNightEncounterType)
            _player.Notes().Reach("island night", reflect::NameOf(*night));
        if (!IsOver() && (Day() == today || Run().DayStepOwed)) _player.Fail("the day does not pass");
    }

    /// To each the order that aims at what is needed most.
    void GiveOrders() {
        if (!Walk({Entry::AdventureRelationships, Entry::GiveOrdersActivity}) || !Popup()) return;
        // Only the first outcome of an order is weighed. With 10 supplies and 5 morale an order is
        // worth 15, or 20 while the mood is under 55. Exploring counts sixfold, but only while the
        // plan still needs unknown land.
        const auto worth = [&](const Orders& order) {
            const OrderEndVariant& aim = order.EndVariants.front();
            return aim.Supplies + aim.CampMorale * (Mood() < 55 ? 2.f : 1.f) +
                   aim.IslandExpore * (WhereTo() == Zone::ExploreIsland ? 6.f : 0.f);
        };
        _player.Wait(0.4);
        const auto specialists = Island().SpecsEntities();
        std::size_t place = 0;
        // The lists carry no name of their specialist, so the n-th list is taken for the n-th of
        // SpecsEntities. Both must keep the same order.
        Popup()->Each<ui::Dropdown>([&](ui::Dropdown& list) {
            const auto& orders =
                GiveOrdersActivitySettings::Get().OrdersOf(*ProfessionOf(specialists.at(place++))).OrderEndVariants;
            // The place of the best order in the settings is used as its place in the list. Of
            // equal orders the first wins.
            list.Choose(static_cast<int>(std::ranges::max_element(orders, {}, worth) - orders.begin()));
        });
        Settle();
    }

    void LookAfterEverybody() {
        UseItems();
        // Treatment is asked for only when supplies are left over after the night's food.
        if (Of(Value::Health) < 55 && Spare() > 0) Ask(NpcProfessionType::Medic, Entry::AskForTreatment);
        // No jokes for who seeks the heart: a cheered mind would undo the weariness that the visit
        // needs.
        if (Of(Value::Mind) < 45 && !SeeksTheHeart()) Ask(NpcProfessionType::Humorist, Entry::TradeJokes);
        if (Mood() > 20) Ask(NpcProfessionType::Hunter, Entry::SendHunting);
        if (Mood() < 60) Ask(NpcProfessionType::Engineer, Entry::FixCampFacilities);
        // Courage is spent on the others. Who seeks the heart gets rid of it on the morning of the visit.
        const float will = Of(Value::Mind);
        // Evening takes whole tens, so the 9.9 rounds up to end at 25 or below: a will of 45 gives
        // 29.9, which spends 20 and leaves 25. At 25 it gives 9.9, under Evening's least amount,
        // and nothing is spent. Above 55 at least 35 is kept.
        if (SeeksTheHeart())
            Evening(Entry::CampfireReassure, will <= Weary + 30 ? will - Weary + 9.9f : will - 35);
        else if (Mood() < 55)
            Evening(Entry::CampfireReassure, will - 50);
    }

    /// False when there is nothing left to do today.
    bool Work() {
        // The order of these lines is the order of need: energy, the signal, the heart, food,
        // building, and only then hikes. True means that an act was tried and the day goes on.
        if (Of(Value::Endurance) < Outing) return FindEnergy();
        if (_way == QuestType::SosSign && Signal()) return true;
        if (WhereTo() == Zone::IslandCenter) return Hike();
        if (Spare() < (Mood() < 30 ? 20 : 0)) return Trip(); // a low mood asks for a feast
        if (Build()) return true;
        // A trip is the fallback both for who is too weak to hike and for a hike that has no place
        // to go.
        return Of(Value::Health) >= 40 && Of(Value::Mind) >= 35 && Hike() ? true : Trip();
    }

    bool FindEnergy() {
        // The flag ends this branch once the boost has been given; after that only an energy bar
        // can help. Settle(0) takes the first answer of the offer, where the usual last one would
        // not be the choice wanted.
        if (_watches && !Run().TripForSuppliesBoosted) {
            GoHome();
            _player.Press("energyButton");
            Settle(0);
            return true;
        }
        // The bar is saved for a day on which food is still missing.
        return Spare() < 0 && Use(ItemType::EnergyBar);
    }

    bool Build() {
        using enum CampUpgradeType;
        // At most one upgrade in a day.
        if (Run().IterationUpgrades > 0) return false;
        // A wish list in order of importance. The first wish not yet met decides alone: without
        // the energy or supplies for it, nothing cheaper further down is tried. The fourth level
        // of provisions is left to who plays without videos.
        for (auto [type, wanted] : {std::pair{Provisions, 3}, {Corner, 1}, {Improvements, 2}, {Provisions, 4}}) {
            const int level = Island().Camp().LevelOf(type);
            if (level >= wanted || (wanted > 3 && _watches)) continue;
            const auto& next = CampUpgradeSettings::Get().At(type, level + 1);
            if (Of(Value::Endurance) < next.EnergyPrice) return false;
            // Adding 5 gives up the margin that Spare keeps, but not the night's food. What is
            // still missing is fetched by a trip.
            if (std::min(Spare() + 5, Of(Value::Supplies)) < next.SuppliesPrice) return Trip();
            const auto& all = Island().Camp().Upgrades;
            // The list is taken to leave out kinds at their highest level. If two kinds come
            // before this one and one of them is complete, this one stands at place 1.
            const auto place = std::ranges::count_if(all, [kind = type](const CampUpgrade& other) {
                return other.CampUpgradeType < kind && other.Level < CampUpgradeSettings::HighestLevel;
            });
            return Do({Entry::AdventureOccupation, Entry::CampUpgradeActivity}, static_cast<int>(place));
        }
        return false;
    }

    bool Signal() {
        // Once the fire is built, lighting it is all that remains, and that only until SosSign4 is
        // done.
        if (Run().FireBuilt)
            return !Run().IsDone(AdventureQuestTrigger::SosSign4) &&
                   Do({Entry::AdventureOccupation, Entry::EscapeTheWatchFire});
        const auto& prices = EscapeTheIslandSettings::Get();
        // The letters come in three steps, then the fire is prepared; each has its own prices.
        const bool letters = Run().SignalLevel < 3;
        const float supplies = letters ? prices._suppliesForSignal : prices._suppliesForFire;
        const float energyLeft = Of(Value::Endurance) - (letters ? prices._energyForSignal : prices._energyForFire);
        // The signal may use up the night's food if today's remaining energy can bring it back.
        // With 65 energy left after the work, two trips at 30 are possible and count as 24, so a
        // spare of 10 covers a price of up to 34.
        if (!Run().IsDone(AdventureQuestTrigger::SosSign1) || energyLeft < 0 || Of(Value::Supplies) < supplies ||
            Spare() + LeanTrip * std::floor(energyLeft / Outing) < supplies)
            return false;
        return Do(
            {Entry::AdventureOccupation, letters ? Entry::EscapeMakeSignalForHelp : Entry::EscapeGetTheWatchFireReady});
    }

    // Chooses the second entry of the lists, or the last one where a list is shorter.
    bool Trip() { return Do({Entry::AdventureOccupation, Entry::TripForSupplies}, 1); }

    bool Hike() {
        // Kept in a variable, because the hike may change what WhereTo answers and the place is
        // still needed for the notes.
        const std::optional<Zone> zone = WhereTo();
        if (!zone || !Walk({Entry::AdventureActivities})) return false;
        // Exploring needs no choice of place; the others are picked by their translated title.
        if (*zone != Zone::ExploreIsland)
            _player.Press(HikeOnIslandSettings::Get()._text("zone_title/" + reflect::NameOf(*zone)));
        _player.Press("start");
        Settle(_watches ? 0 : -1);
        if (const auto& met = Run().LastExploreEncounterType; met && !IsOver())
            _player.Notes().Reach("island hike", reflect::NameOf(*met));
        // Noted by the place, besides whatever encounter the run has stored.
        if (*zone == Zone::IslandCenter) _player.Notes().Reach("island hike", "IslandHeart");
        return true;
    }

    // Empty means that no hike serves the plan at the moment, so Work goes on to other acts. The
    // way of the signal never needs one.
    std::optional<Zone> WhereTo() const {
        const auto& camp = Island().Camp();
        auto open = [&](Zone zone) { return camp.Knows(zone) && IsZoneAvailable(zone); };
        if (_way == QuestType::SosSign) return {};
        if (_way == QuestType::Island) {
            if (!SeeksTheHeart()) return Zone::ExploreIsland;
            // A mind between 25 and 55 counts as neither weary nor strong enough, so the visit
            // waits while the evenings and trips move the value.
            const bool worthIt = Of(Value::Mind) <= Weary || Of(Value::Mind) > 55; // being sent away wearies too
            return worthIt && open(Zone::IslandCenter) ? std::optional(Zone::IslandCenter) : std::nullopt;
        }
        // The technical guide, an engineer or an opened door will do. Without any of them the
        // bunker is passed over and the cave is searched instead.
        const bool canOpen =
            Run().BunkerDoorIsOpened || Island().Holds(ItemType::TechGuide) || Specialist(NpcProfessionType::Engineer);
        if (open(Zone::Plane)) return Zone::Plane;
        if (open(Zone::Bunker) && canOpen) return Zone::Bunker;
        if (open(Zone::Cave) && !canOpen) return Zone::Cave;
        // The mountain comes last, since it needs both the blown-up bunker and the radio set.
        if (open(Zone::Mountain) && Run().BunkerIsBlownUp && Island().Holds(ItemType::RadioSet)) return Zone::Mountain;
        const bool knowsAll = camp.Knows(Zone::Plane) && camp.Knows(Zone::Bunker) && camp.Knows(Zone::Mountain) &&
                              (canOpen || camp.Knows(Zone::Cave));
        // With every useful place known but none open, exploring would gain nothing. The cave
        // matters only to who cannot open the bunker.
        return knowsAll ? std::nullopt : std::optional(Zone::ExploreIsland);
    }

    void Evening(Entry evening, float atMost) {
        // The lists offer steps of ten, and 10 is the least. An amount of 29.9 gives entry 1, the
        // second step, and 75 is held to entry 2, the third.
        if (atMost < 10) return;
        Do({Entry::AdventureOccupation, Entry::Campfire, evening}, std::min(static_cast<int>(atMost / 10), 3) - 1);
    }

    void UseItems() {
        // The pills are tried only if no syringe could be used.
        if (Of(Value::Health) < 45 && !Use(ItemType::AnestheticSyringe)) Use(ItemType::AnestheticPills);
        // On the way to the heart the limit is 0, which keeps the magazine in the bag, because a
        // low mind is wanted there.
        if (Of(Value::Mind) < (WhereTo() == Zone::IslandCenter ? 0 : 30)) Use(ItemType::Magazine);
        if (Spare() < 0) Use(ItemType::DryRation);
    }

    bool Use(ItemType type) {
        // The return inside the loop stops at the first match, so one call uses at most one item.
        // False tells the caller to try another kind.
        for (ecs::Entity item : Island().ItemEntities())
            if (item.At<AdventureItem>().ItemType == type)
                return Walk({Entry::AdventureInventory}) && Tap(Entry::AdventureItem, item) && Settle();
        return false;
    }

    // Tests as false when nobody of this trade is found in the camp.
    static ecs::Entity Specialist(NpcProfessionType trade) { return Rules::InCamp(trade)().Companion; }

    void Ask(NpcProfessionType trade, Entry work) {
        const ecs::Entity who = Specialist(trade);
        if (!who || !Walk({Entry::AdventureRelationships}) || !Tap(Entry::AdventureNpcScreen, who)) return;
        // Trust is read again after each talk, so the second is held only if the first left it at
        // 40 or less. The work is asked for in any case, and Tap turns it down if it is locked.
        for (int talk = 0; talk < 2 && StandingOf(who, NpcParameterType::Trust).Value() <= 40; ++talk)
            if (Tap(Entry::AdventureNpcCommunicate)) Settle();
        if (Tap(work)) Settle();
    }

    // ---- pressing

    void Pause() {
        // Waits first, so that a press has time to bring up its blocker, and then until the
        // blocker is gone. A press before that would be lost.
        _player.Wait(0.2);
        while (ScreenManager::Instance().IsBlockerActive()) _player.Wait(0.1);
    }

    void GoHome() {
        // The sleep button is the sign of home. Five steps back are the limit, so a screen without
        // a way back cannot hold the bot here.
        for (int back = 0; back < 5 && !IsOver() && !HeadlessGame::FindButton("sleep"); ++back) {
            _player.Press("back");
            Pause();
        }
    }

    /// An entry of the open screen, if it is there and not locked.
    bool Tap(Entry entry, ecs::Entity about = {}) {
        if (IsOver()) return false;
        ui::Button* found = nullptr;
        auto& stage = engine::Single<ui::Stage>();
        // At home the entries are doors, found by the name of their type; on other screens they
        // are rows, searched below. The sleep button tells which screen is open.
        if (ui::Element* door = HeadlessGame::FindButton("sleep") ? stage.Find(reflect::NameOf(entry)) : nullptr)
            found = door->Find<ui::Button>("button");
        stage.Root().Each<NavigationButton>([&](NavigationButton& row) {
            const auto& point = row.Point();
            // With an entity given, only its own row counts. Without this every item or companion
            // of the same entry type would match.
            if (!point || point->Type != entry || (about && NavigationUtils::EntityOf(*point) != about)) return;
            auto* button = row.Find<ui::Button>("button");
            if (button->CanPress() && point->Element->IsEnable(entry)) found = button;
        });
        if (!found) return false;
        _player.Act(*found);
        Pause();
        return true;
    }

    bool Walk(std::initializer_list<Entry> way) {
        // Begins at home, so it does not matter where the last act ended. The first entry that
        // cannot be tapped stops the walk and leaves that screen open for the next GoHome.
        GoHome();
        return std::ranges::all_of(way, [&](Entry entry) { return Tap(entry); });
    }

    /// With this entry of every list that it asks for.
    bool Do(std::initializer_list<Entry> way, int entry = 0) {
        if (!Walk(way)) return false;
        // The lists have to be chosen before Settle, which would press the popup's answer with
        // whatever they held.
        if (Popup())
            Popup()->Each<ui::Dropdown>([&](ui::Dropdown& list) {
                _player.Wait(0.4);
                // A list shorter than asked for gets its last entry: entry 1 in a list of one
                // becomes 0.
                list.Choose(std::min(entry, static_cast<int>(list.Options->size()) - 1));
            });
        return Settle();
    }

    /// Answers until the screen is free: the next question by this place, all others by their last answer, which
    /// agrees.
    bool Settle(int place = -1) {
        const auto& stage = engine::Single<ui::Stage>();
        // One quiet look is not enough, as a popup may follow the one just closed. Three in a row
        // are needed, and any popup, blocked stage or waiting queue starts the count again.
        for (int presses = 0, quiet = 0; quiet < 3 && !IsOver(); ++presses) {
            if (presses > MostPresses) _player.Fail("the island's questions have no end");
            quiet = Popup() || stage.Blocked || !PopupQueueManager::Instance().QueueIsEmpty() ? 0 : quiet + 1;
            if (ui::Button* answer = Popup() ? AnswerTo(*Popup(), place) : nullptr) {
                _player.Act(*answer);
                // The given place holds for the first answer pressed; from then on the last answer
                // is taken.
                place = -1;
            } else {
                _player.Wait(0.1);
            }
        }
        return true;
    }

    ui::Button* AnswerTo(PopupViewBase& popup, int place) {
        std::vector<ui::Button*> answers;
        popup.Each<ui::Button>([&](ui::Button& button) {
            // The button with the die is left out, so that the choice stays with the code below.
            if (button.CanPress() && button.Name() == "button" && *button.Icon != "🎲") answers.push_back(&button);
        });
        if (answers.empty()) return HeadlessGame::FindButton("close");
        // A trip's choice is weighed by BestOption, which takes the n-th answer for the n-th
        // option of the trip. Four answers outside a trip are the quiz of the heart.
        if (popup.Shows<EncounterWithChoicePopup>() && answers.size() > 1) {
            if (const auto* trip = Island().GetCurrentEncounter().TryGet<TripForSuppliesEncounterComponent>())
                return answers.at(BestOption(*Encounters::All().Find(trip->EncounterType), answers));
            if (answers.size() == 4) return RightAnswer(popup, answers);
        }
        return place < 0 ? answers.back() : answers.at(std::min(static_cast<std::size_t>(place), answers.size() - 1));
    }

    /// One has counted, and listened to the traveller.
    static ui::Button* RightAnswer(PopupViewBase& popup, const std::vector<ui::Button*>& answers) {
        // The question is recognised by its text in the current language. The first asks for the
        // days since the start, the second for the people at the start, and for any other the
        // first option listed is the right one.
        const TextResource& words = Encounters::All().Find(ExploreEncounterType::IslandHeart)->Text;
        const std::string& question = popup.Find<ui::Text>("content")->Value;
        const auto& run = AdventureGlobalState::Instance();
        const std::string right = question == words("quiz/0") ? std::to_string(run.DaysSinceStart)
                                  : question == words("quiz/1")
                                      ? std::to_string(run.NpcsCountOnStart)
                                      : LocalizationProvider::GetAll(words._localizedText, "quiz/option").front();
        auto found = std::ranges::find_if(answers, [&](ui::Button* answer) { return *answer->Text == right; });
        // If no answer matches, the first is pressed, so that the quiz still goes on.
        return found == answers.end() ? answers.front() : *found;
    }

    /// By what it is likely to bring and to cost. On a good day curiosity may decide.
    std::size_t BestOption(const TripForSuppliesEncounterSettings& trip, const std::vector<ui::Button*>& answers) {
        std::size_t best = 0;
        float most = -1000;
        // Drawn once for the whole choice, and only in good health and spirits. Each option then
        // has a 40% chance of 100 extra, which outweighs ordinary gains.
        const bool curious = Of(Value::Health) > 60 && Of(Value::Mind) > 40 && _player.Sometimes(0.15);
        for (std::size_t option = 0; option < answers.size(); ++option) {
            const auto& answer = static_cast<const ButtonWithIconView&>(*answers[option]->Parent());
            const bool isVideo = answer.Icon() == "🎬";
            // Locked options, those with a price and, without videos, those with the film icon are
            // passed over. If all are, the first stays chosen.
            if (answer.Locked() || !answer.IconValue().empty() || (isVideo && !_watches)) continue;
            float worth = curious && _player.Sometimes(0.4) ? 100 : 0;
            // The sum is the expected worth: a result with chances from 0 to 30 that brings 20
            // supplies adds 20 * 30 / 100 = 6. Of equal options the earlier stays.
            for (const auto& result : trip._options[option]._results)
                for (const EncounterBonus& bonus : result.Bonuses)
                    worth += WorthOf(bonus) * (result.Chance.Max - result.Chance.Min) / 100;
            if (worth > most) best = option, most = worth;
        }
        _player.Notes().Reach("island trip", NameOf(trip, best));
        return best;
    }

    // Health and mind count threefold below 50: losing 10 health at 40 weighs -30, at 60 only -10.
    // Supplies count once, other values half, and anything that is not a value, such as an item,
    // four times its amount.
    static float WorthOf(const EncounterBonus& bonus) {
        const float amount = BonusesSettings::Get().GetParameterBonusValue(bonus.OperationType, bonus.Grade);
        if (bonus.Type != EncounterBonusType::Parameter) return 4 * amount;
        const bool vital = bonus.CharacterParameter == Value::Health || bonus.CharacterParameter == Value::Mind;
        return amount * (vital                                         ? (Of(bonus.CharacterParameter) < 50 ? 3.f : 1.f)
                         : bonus.CharacterParameter == Value::Supplies ? 1.f
                                                                       : 0.5f);
    }

    bot::Player& _player;
    const bool _watches;
    const QuestType _way;
};

// A new Survivor is made inside the habit, so the way home is drawn afresh each time it is played.
HABIT("survivor", "one run on the island, with thought and the day's videos") {
    habit.Instead = [](bot::Player& player) { Survivor(player, true).PlayRun(); };
}

HABIT("survivor-frugal", "one run on the island, with thought and without videos") {
    habit.Instead = [](bot::Player& player) { Survivor(player, false).PlayRun(); };
}

/// Run after run, until each way has led home once. Between two of them the game is played in another language.
void ComeHomeByEveryWay(bot::Player& player) {
    constexpr int MostRuns = 12;
    // The first way without a medal, or nothing once each has one. Medals are read anew before
    // every run, so a failed way is simply tried again.
    auto next = [] {
        for (QuestType way : reflect::ValuesOf<QuestType>())
            if (!Island().GetFlags().HasMedal(way)) return std::optional(way);
        return std::optional<QuestType>();
    };
    for (int run = 0; run < MostRuns && !player.IsOver(); ++run) {
        if (!Island().World()) FlyToIsland();
        player.Wait(4);
        const auto way = next();
        // The number of the way being tried, or 3 when none is left; the summary keeps the
        // highest.
        player.Notes().Figure("ways home", way ? static_cast<int>(*way) : 3, bot::Summary::Most);
        if (!way) return;
        Survivor(player, true, *way).PlayRun();
        player.Wait(5);
        if (Island().World() && player.Press("ok")) player.Wait(5); // it has ended in the sand
        player.AnswerAll();
        const auto& locales = LocalizationProvider::AvailableLocales();
        // The comparison gives the index: 1 while the first language is selected, otherwise 0. So
        // the runs alternate between the first two languages, and there must be at least two.
        SelectLocale(locales.at(LocalizationProvider::SelectedLocale().Code == locales.at(0).Code));
        player.Wait(15);
    }
}

// Plays with videos throughout, and hands each run a fixed way instead of a drawn one.
HABIT("homecomer", "comes home from the island by every way, and in two languages") {
    habit.Instead = &ComeHomeByEveryWay;
}

} // namespace
} // namespace Adventure
