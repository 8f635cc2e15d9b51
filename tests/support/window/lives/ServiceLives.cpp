/*
 * Shows what surrounds the game: adverts, the request for stars, the debug console, cheats and a
 * page for testing faces. Each helper begins a life of its own and opens one of these, and the
 * samples then add a press or a further call. The adverts come from a placeholder provider,
 * registered once the life is under way.
 */
#include "support/window/LifeSamples.h"

#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/services/ads/AdsProvider.h"
#include "game/services/debug/CheatMenu.h"
#include "game/services/debug/DebugConsole.h"
#include "game/services/debug/FaceTesting.h"
#include "game/services/review/RateUs.h"
#include "support/Services.h"

namespace {

/// In a life that has begun without them.
engine::AdsSdk& PutUpPosters(SampleLife& life, bool agreed = true) {
    life.NewLife();
    life.Live(8);
    // Consent is given before the provider is registered. ServiceConsent leaves it out and opens
    // the dialog instead.
    if (agreed) TurnAdsOn();
    auto& ads = engine::Runtime::Current().Provide<engine::AdsSdk>(std::make_shared<PlaceholderAds>(true, true));
    ads.Start({});
    ads.SetBannerShown(true);
    life.Pass(1);
    // The reference stays usable after the return because the runtime has been given shared
    // ownership of the provider.
    return ads;
}

void AskForStars(SampleLife& life, const char* star) {
    life.NewLife();
    life.Live(19);
    Vitora::Model::Instance().GetFirst<Components::CharacterComponent>().Put(Components::RateUsDisplayProcess{});
    // The component only asks for the rating, so time must pass before there are stars to press.
    life.Pass(2);
    life.Press(star);
    life.Pass(1);
}

void PressRating(SampleLife& life, const char* key) {
    life.Press(LocalizationProvider::GetRandom(RateUsTexts, key));
    life.Pass(2);
}

void OpenConsole(SampleLife& life) {
    life.NewLife();
    life.Live(3);
    DebugConsole::Instance().Open();
    life.Pass(0.1);
}

} // namespace

LIFE_SAMPLE(ServiceConsent) { PutUpPosters(life, false).ShowConsentDialog(); }
LIFE_SAMPLE(ServiceBanner) { PutUpPosters(life); }
LIFE_SAMPLE(ServiceInterstitial) { PutUpPosters(life).Show(engine::AdKind::Interstitial); }
LIFE_SAMPLE(ServiceVideo) { PutUpPosters(life).Show(engine::AdKind::Rewarded); }
LIFE_SAMPLE(ServiceStars) { AskForStars(life, "star3"); }
LIFE_SAMPLE(ServiceFeedback) {
    AskForStars(life, "star1");
    PressRating(life, "rate_us/confirm");
}
LIFE_SAMPLE(ServiceConsole) { OpenConsole(life); }
LIFE_SAMPLE(ServiceLog) {
    OpenConsole(life);
    // The button that closes the console stands last, as the others are pressed while it is open.
    for (const char* button : {"Show the log", "Log the ad units", "Notify in 20 s", "closeConsole"}) {
        life.Press(button);
        life.Pass(0.1);
    }
}
LIFE_SAMPLE(ServiceCheats) {
    life.NewLife();
    life.Live(8);
    // The tester's rights come before the visit, so that the parent's screen is opened with them.
    BecomeTester();
    life.VisitParent();
}
LIFE_SAMPLE(ServiceEmotions) {
    life.NewLife();
    auto& page = engine::Single<ui::Stage>().Lasting().Add<FaceTesting::TestAnimationChanger>(
        std::vector{Emotion::Laugh, Emotion::Crying, Emotion::Curiosity});
    // The page needs a person before its trigger is pressed.
    page.Initialize(SampleLife::Parent().At<Components::NpcComponent>().Npc);
    life.Press("trigger");
    life.Pass(0.4);
}
LIFE_SAMPLE(ServiceEvents) {
    OpenConsole(life);
    DebugConsole& console = DebugConsole::Instance();
    // Hiding these two parts leaves more of the console to the events.
    for (const char* above : {"life", "switches"}) console.Find(above)->Active = false;
    // The event's number serves as an index, so the dropdown has to list the events in the order
    // of the enum.
    console.FindOf<ui::Dropdown>()->Choose(static_cast<int>(WeeklyEventType::Fugitive));
    life.Pass(0.1);
}
