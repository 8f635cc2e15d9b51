/*
 * Offers five campfire evenings that are paid with a parameter, a video or gems and raise the
 * camp's mood. StartActivity sends the chosen evening to one of three offers: tiers in a dropdown,
 * beer for a video, or a booze night for gems. Each offer raises a popup whose button does the
 * paying, and once that succeeds control reaches EndActivity, which closes the evening, adds the
 * mood and shows the result. The closed state lives in the live flags and is read back by
 * IsEnable.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/rules/IslandEntry.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Price.h"
#include "game/adventure/core/rules/Videos.h"
#include "game/adventure/items/InGameShop.h"
#include "game/core/ContentCheck.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/Person.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/InfoElements.h"

#include <algorithm>

namespace Adventure {

struct CampfireSettings : IslandSettings<CampfireSettings> {
    /// The price is part of the keys of its words.
    struct Tier {
        FIELDS(Tier, Price, Reward)
        float Price = 0, Reward = 0;
    };
    FIELDS(CampfireSettings, _campfireFeed, _campfireReassure, _campfireHelpNeed, _adsReward, _gemPrice, _gemReward)
    std::vector<Tier> _campfireFeed, _campfireReassure, _campfireHelpNeed; ///< low, medium, big
    float _adsReward = 0;                                                  ///< mood for the beer
    std::int32_t _gemPrice = 0;
    float _gemReward = 0;

    // Holds the three lists to three tiers, which matches the variant keys 10, 20 and 30 built in
    // OfferTiers.
    void Check(ContentFaults& faults) const {
        faults.Require(_campfireFeed.size() == 3, "_campfireFeed", "there are three tiers");
        faults.Require(_campfireReassure.size() == 3, "_campfireReassure", "there are three tiers");
        faults.Require(_campfireHelpNeed.size() == 3, "_campfireHelpNeed", "there are three tiers");
    }
};
REGISTER_SETTINGS(CampfireSettings);
REGISTER_CONTENT_CHECK(CampfireSettings);

namespace {

/// Five evenings that lift the camp's mood, each once a day.
class CampfireActivities : public IslandEntry {
    using Evening = NavigationElementType;
    using Tier = CampfireSettings::Tier;

public:
    CampfireActivities()
        : IslandEntry({Evening::CampfireFeed, Evening::CampfireReassure, Evening::CampfireHelpThoseNeed,
                       Evening::CampfireTreatBeer, Evening::CampfireOrganizeBoozeNight}) {}

    // The two drinking evenings show only when the castaway and all survivors are adults. With no
    // survivors the castaway alone decides, as all_of is true for an empty range.
    bool CanDisplay(Evening evening) override {
        if (evening != Evening::CampfireTreatBeer && evening != Evening::CampfireOrganizeBoozeNight) return true;
        return Adults(Island().Castaway()) && std::ranges::all_of(Island().NpcEntities(), [](ecs::Entity survivor) {
                   return Adults(SurvivorOf(survivor));
               });
    }
    bool IsEnable(Evening evening) override { return !IsClosed(evening); }
    std::optional<NavigationButtonData> GetButtonData(Evening evening) override {
        return ButtonWith(evening, WordsOf(evening)("title"), WordsOf(evening)("description"));
    }

private:
    static TextResource WordsOf(Evening evening) { return TextResource("adventure/camp/" + reflect::NameOf(evening)); }

    // Hands out a reference into the live flags, so callers can both read and set it. An evening
    // without a status gets one on first asking, even from IsEnable. Since that may grow the list,
    // use the reference at once and don't keep it. The lookup goes by name, so both enums must
    // spell the evening alike.
    static bool& IsClosed(Evening evening) {
        const auto activity = reflect::ValueOf<CampfireActivityType>(reflect::NameOf(evening)).value();
        auto& statuses = Island().LiveFlags().CampfireActivities;
        auto status = std::ranges::find(statuses, activity, &CampfireActivitiesStatus::CampfireActivity);
        return (status == statuses.end() ? statuses.emplace_back(CampfireActivitiesStatus{activity}) : *status)
            .IsClosed;
    }

    void StartActivity(Evening evening) override {
        const auto& settings = CampfireSettings::Get();
        switch (evening) {
        case Evening::CampfireFeed:
            return OfferTiers(evening, CharacterParameterType::Supplies, settings._campfireFeed,
                              AdventureEvents::ADVIslandCampfireFeed);
        case Evening::CampfireReassure:
            return OfferTiers(evening, CharacterParameterType::Mind, settings._campfireReassure,
                              AdventureEvents::ADVIslandCampfireReassure);
        case Evening::CampfireHelpThoseNeed:
            return OfferTiers(evening, CharacterParameterType::Endurance, settings._campfireHelpNeed,
                              AdventureEvents::ADVIslandCampfireHelp);
        case Evening::CampfireTreatBeer:
            return OfferBeer();
        // The booze night, the only one of the five registered evenings not named above.
        default:
            return OfferBoozeNight();
        }
    }

    /// The second button is the caller's to fill.
    static DefaultPopup Offer(Evening evening, const char* contentKey) {
        const TextResource words = WordsOf(evening);
        return {.HeaderText = words("title"),
                .ContentText = words(contentKey),
                .Icon = EntryIcon(evening),
                .ActionsSettings = {Closing(words("cancel_button")), {.Title = words("accept_button")}},
                .Accent = "coral"};
    }

    static std::string GetPrice(Evening evening, const std::string& sprite, float price) {
        return WordsOf(evening)("cost", {price, AdventureCommonSettings::TextIcon("Parameters", sprite)});
    }

    // Builds the dropdown from the tiers and hooks the payment to the accept button. The chosen
    // tier is itself the dropdown's value, so price and reward stay together.
    static void OfferTiers(Evening evening, CharacterParameterType paidWith, const std::vector<Tier>& tiers,
                           AdventureEvents event) {
        const TextResource words = WordsOf(evening);
        auto choice = std::make_shared<DropdownSettings<Tier>>("tier");
        choice->Title = words("dropdown");
        // Keys count in tens by position: the first tier uses 10_variant, the second 20_variant,
        // the third 30_variant. They don't depend on the price, unlike the result keys in
        // EndActivity.
        for (std::size_t i = 0; i < tiers.size(); ++i)
            choice->Add(words(std::to_string(10 * (i + 1)) + "_variant") + " " +
                            GetPrice(evening, reflect::NameOf(paidWith), tiers[i].Price),
                        tiers[i]);

        DefaultPopup popup = Offer(evening, "content_popup");
        popup.InfoBarSettings = {
            AdventureUtils::GetBarSettings(Island().ValueOf(paidWith), words("statusbar"), Price::BarIdOf(paidWith))};
        popup.DropdownSettings = {choice};
        popup.ActionsSettings.back().IsGold = popup.ActionsSettings.back().DropdownsChoiceIsRequired = true;
        // Captures by copy, because the button is pressed after this function has returned.
        popup.ActionsSettings.back().ActionWithInstance = [=](PopupViewBase& view) {
            const Tier tier = static_cast<DefaultPopupView&>(view).GetDropdownValue(*choice);
            if (evening == Evening::CampfireHelpThoseNeed) IsClosed(evening) = true; // a promise counts, kept or not
            // Read before paying, since the result bar shows the change: with 50 in hand and a
            // price of 20 it goes from 50 to 30.
            const float before = Island().ValueOf(paidWith).Value();
            // When the payment fails the offer stays open for a cheaper tier; past this line the
            // price is paid.
            if (!Price{{{paidWith, tier.Price}}}.PayOrShake()) return;
            InfoBarSettings paid = AdventureUtils::GetBarSettings(Island().ValueOf(paidWith), words("statusbar"));
            paid.PreviousValue = before;
            // The price becomes the start of the word keys: a price written as 20 leads to
            // 20_result and 20_agelog.
            EndActivity(evening, tier.Reward, StringUtils::Format("{0}_", {tier.Price}), {paid});
            HidePopup();
            AdventureAnalytics::SendEvent(event, {{AdventureEventsData::Cost, tier.Price}});
        };
        Raise(std::move(popup));
    }

    /// The offer stays open while the video runs.
    static void OfferBeer() {
        DefaultPopup popup = Offer(Evening::CampfireTreatBeer, "content_popup");
        popup.ActionsSettings.back().ShowAdSign = true;
        popup.ActionsSettings.back().Action = [] {
            // Closed at the press, before the video is tried, so the evening is used up even when
            // none plays.
            IsClosed(Evening::CampfireTreatBeer) = true;
            // The reward sits in the callback handed to TryWatchVideo and not after the call, so
            // the return value decides just whether the offer is hidden at once.
            const bool plays = TryWatchVideo([] {
                EndActivity(Evening::CampfireTreatBeer, CampfireSettings::Get()._adsReward);
                HidePopup();
                AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandCampfireBeer);
            });
            if (!plays) HidePopup();
        };
        Raise(std::move(popup));
    }

    static void OfferBoozeNight() {
        static constexpr auto Night = Evening::CampfireOrganizeBoozeNight;
        const int gems = CampfireSettings::Get()._gemPrice;
        DefaultPopup popup = Offer(Night, "content");
        popup.InfoTextSettings = {
            {.Title = WordsOf(Night)("gems"), .Value = GetPrice(Night, "Gem", static_cast<float>(gems))}};
        popup.ActionsSettings.back().TooDear = InGameShop::IsTooDear(gems);
        // The gem price is captured, so the sum charged is the one shown in the popup.
        popup.ActionsSettings.back().Action = [gems] {
            HidePopup();
            // Closing the evening, the mood and the event wait for the callback; hiding the offer
            // alone doesn't use up the evening.
            Buy(gems, GemPurchaseType::BoozeNight, [] {
                EndActivity(Night, CampfireSettings::Get()._gemReward);
                AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandCampfireBoozeNight);
            });
        };
        Raise(std::move(popup));
    }

    // Common end of all five evenings. keyStart picks the words for a tier and stays empty where
    // an evening has one result; bars brings what was paid.
    static void EndActivity(Evening evening, float reward, const std::string& keyStart = {},
                            std::vector<InfoBarSettings> bars = {}) {
        const TextResource words = WordsOf(evening);
        IsClosed(evening) = true;
        // The mood bar goes in front of the paid ones. Building it also adds the reward to the
        // mood, so this must run exactly once. Its label comes from the beer evening's words for
        // every evening.
        bars.insert(bars.begin(),
                    AdventureUtils::IncAndGetBarSettings(Island().ValueOf(CampParameterType::Mood), reward,
                                                         WordsOf(Evening::CampfireTreatBeer)("campmorale")));
        Raise(ResultPopup{.HeaderText = words("title"),
                          .ContentText = words(keyStart + "result"),
                          .Icon = EntryIcon(evening),
                          .Accent = "coral",
                          .InfoBarSettings = std::move(bars),
                          .ActionsSettings = {OkButton()}});
        Island().Castaway().AgeLog.AddRecord(words(keyStart + "agelog"));
    }
};
REGISTER_SYSTEM(CampfireActivities);

} // namespace
} // namespace Adventure
