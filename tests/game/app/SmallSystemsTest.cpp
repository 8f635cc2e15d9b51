/*
 * Tests small systems and helpers one at a time. In the first tests Menus supplies a world with
 * navigation blocks: a test adds systems by name, calls Init, posts requests or moves the clock,
 * and then looks at components, popups or the device. The later tests work without it and drive a
 * panel through frames or call static helpers.
 */
#include "support/Menus.h"

#include "engine/platform/Device.h"
#include "engine/time/Clock.h"
#include "game/app/content/UnloadUnusedSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/crime/SentenceTerm.h"
#include "game/dating/shell/views/NoInternetConnectionPopupView.h"
#include "game/model/WorldEvents.h"
#include "game/model/person/CharacterUtils.h"
#include "game/services/InGameTimeSystem.h"
#include "game/services/NoInternetConnection.h"
#include "game/services/ServerConfig.h"
#include "game/ui/popups/PopupExtensions.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

TEST(LanguageMenu, ListsTheLanguagesAndLocksTheOneThatIsSpoken) {
    Menus menus;
    auto settings = std::make_shared<LocalizationProviderSettings>();
    // Replaced before Init, since the menu's rows are expected right after it, without a Run.
    SettingsProvider::Replace(settings);
    menus.Add("ChangeLocaleMenuSystem");
    menus.Pipeline.Init();
    auto data = [&](NavigationElementType type, std::size_t place) {
        auto element = NavigationUtils::GetElements(menus.Blocks, NavigationBlockType::Menu, type).at(place);
        return *element->GetButtonData(type);
    };
    EXPECT_TRUE(data(NavigationElementType::ChangeLocaleMenu, 0).DisableState) << "one language is no choice";

    settings->_locales = {{"en", 10, "English", ""}, {"es", 34, "español", "🇪🇸"}};
    // A second group in the same world runs Init on a new system, now with two languages. Its
    // elements line up behind those of the first, so its menu is at place 1, and English and
    // Spanish are at places 1 and 2.
    ecs::Group later(menus.World);
    later.Add((*ecs::Catalog::Instance().FindSystem("ChangeLocaleMenuSystem"))());
    later.Init();
    EXPECT_FALSE(data(NavigationElementType::ChangeLocaleMenu, 1).DisableState);
    EXPECT_TRUE(data(NavigationElementType::ChangeLocaleMenuElement, 1).DisableState);
    EXPECT_EQ(data(NavigationElementType::ChangeLocaleMenuElement, 2).Title, "Español");
    auto spanish = NavigationUtils::GetElements(menus.Blocks, NavigationBlockType::Menu,
                                                NavigationElementType::ChangeLocaleMenuElement)
                       .at(2);
    EXPECT_FALSE(spanish->OnClick(NavigationElementType::ChangeLocaleMenuElement));
    EXPECT_EQ(menus.All<ShowPopup>().size(), 1u) << "it asks first";
}

TEST(InGameTime, CountsOnlyTheMainScreensOfALife) {
    Menus menus;
    menus.Add("InGameTimeSystem");
    menus.Pipeline.Init();
    // Each pass moves the clock by 2 and runs once, so a pass that counts adds 2.
    auto pass = [&] {
        engine::Single<engine::Clock>().Advance(2);
        menus.Pipeline.Run();
        return InGameTime::Current();
    };
    ecs::Entity main, menu;
    // Whatever block is not Main ends up in menu, and the last such block wins.
    for (ecs::Entity block : menus.Blocks)
        (block.At<BlockComponent>().Block->Type == NavigationBlockType::Main ? main : menu) = block;
    main.Put(Active{});
    EXPECT_EQ(pass(), 0) << "nobody lives";
    menus.World.Post(CharacterComponent{});
    EXPECT_EQ(pass(), 2);
    // Main is still active here; an active menu beside it is enough to stop the count.
    menu.Put(Active{});
    EXPECT_EQ(pass(), 2);
    menu.Remove<Active>();
    // The count is set back before this pass is added: 0 + 2, not 2 + 2.
    menus.World.Post(NewWorldCreated{});
    EXPECT_EQ(pass(), 2) << "a new life begins at zero";
}

TEST(SmallSystems, AnswerRequestsOnce) {
    Menus menus;
    menus.Add("NoInternetConnectionSystem");
    menus.Add("UnloadUnusedSystem");
    menus.Add("PrivacyPolicySystem");
    menus.Add("SendReportSystem");
    menus.Pipeline.Init();
    menus.Pipeline.Run();
    EXPECT_TRUE(menus.All<ShowPopup>().empty());
    // Two equal requests in one frame must end in one popup.
    menus.World.Post(OpenNoInternetConnectionPopupRequest{});
    menus.World.Post(OpenNoInternetConnectionPopupRequest{});
    menus.World.Post(NavElementInteraction{.Type = NavigationElementType::SendReport});
    EventSystem::Send<Messages::UnusedResourcesLoaded>();
    menus.Pipeline.Run();
    EXPECT_EQ(menus.All<ShowPopup>().size(), 1u);
    // The list holds the mail alone, so PrivacyPolicySystem, which got no press, has opened
    // nothing.
    EXPECT_EQ(engine::Single<engine::Device>().OpenedLinks, std::vector<std::string>{"mailto:support@example.invalid"});
    EXPECT_EQ(engine::Single<engine::Device>().MemoryFreed, 1);
}

TEST(ForcedUpdate, ShutsOutOnlyVersionsThatAreTooOld) {
    // Text that is no version blocks nobody. The pair 1.0.0(1) and 1.0.0(2) shows that the number
    // in brackets counts, and 1.2.0(0) that it weighs less than the version in front of it.
    for (auto [required, blocks] : std::initializer_list<std::pair<const char*, bool>>{
             {"", false}, {"nonsense", false}, {"1.0.0(1)", false}, {"1.0.0(2)", true}, {"1.2.0(0)", true}}) {
        Menus menus;
        // Set before Init, as the popup is expected without a Run.
        ServerConfig::Instance().Data.ForceUpdate.MinRequiredAppVersion = required;
        menus.Add("GameplayBlockingSystem");
        menus.Pipeline.Init();
        auto popups = menus.All<ShowPopup>();
        // The bool counts as 0 or 1 popups. Stopping here on a mismatch keeps popups[0] from being
        // read in an empty list.
        ASSERT_EQ(popups.size(), blocks) << required;
        if (blocks) {
            EXPECT_TRUE(popups[0].IgnoreScreenBlock);
        }
    }
}

TEST(ConnectionPanel, StaysUntilTheServerIsThereAgain) {
    engine::Runtime fresh;
    auto& frames = engine::Single<engine::Loop>();
    auto& panel = engine::Single<ui::Stage>().Lasting().Add<NoInternetConnectionPopupView>();
    EXPECT_FALSE(panel.Active);
    EventSystem::Send<Messages::DatingSim_ConnectionLostEvent>();
    frames.Pass(0.3);
    EXPECT_TRUE(panel.Active);

    // Plays the server's part: it answers a recheck at once through one of the two callbacks, as
    // There says.
    struct Server : EventListener {
        bool There = false;
        Server() {
            EventSystem::Subscribe<Messages::DatingSim_ConnectionRecheckEvent>(
                this, [this](auto& recheck) { (There ? recheck->OnConnected : recheck->OnFailed)(); });
        }
    } server;
    auto* retry = panel.Find<ui::Button>("tryAgain");
    EXPECT_TRUE(retry->Press());
    // After the failed try the panel must still stand and its button must be ready for another
    // press.
    frames.Pass(2);
    EXPECT_TRUE(panel.Active && retry->Active);
    server.There = true;
    EXPECT_TRUE(retry->Press());
    // Success does not close the panel at once: it still stands after 0.4 and is gone by 0.9.
    frames.Pass(0.4);
    EXPECT_TRUE(panel.Active);
    frames.Pass(0.5);
    EXPECT_FALSE(panel.Active);
}

TEST(Requests, NameTheirQueueAndAddUp) {
    ecs::World world;
    ecs::Entity request = world.Post(Components::PopupQueueComponent{"death"});
    request.Put(AddSentenceTermRequest{});
    std::string queue;
    EXPECT_TRUE(Extensions::TryGetPopupQueueId(request, queue));
    EXPECT_EQ(queue, "death");
    // The failed call also empties queue, so the old id does not linger in the caller's string.
    EXPECT_FALSE(Extensions::TryGetPopupQueueId(request, queue)) << "it is taken once";
    EXPECT_EQ(queue, "");
    Extensions::AddSentence(request, WorldDate::FromMonths(12));
    Extensions::AddSentence(request, WorldDate::FromMonths(6));
    EXPECT_EQ(request.At<AddSentenceTermRequest>().SentenceTerm.TotalMonths(), 18);
}

TEST(CharacterUtils, LooksAndNames) {
    engine::Runtime fresh;
    Character character("c", {}, {}, {}, 0);
    character.Parameters->Add(ParameterType::Looks, std::make_shared<Parameter>(0.f, 0.f, 100.f));
    // Looks of 40 leave a start of 12 as it is, 25 takes 2 off, and 70 adds 10: 12 + 10 = 22. A
    // start of -12 comes out as 0.
    auto popularity = [&](float looks, float start) {
        character.Parameters->Get(ParameterType::Looks)->SetValue(looks);
        return CharacterUtils::CalculateOccupationPopularity({}, character, start);
    };
    EXPECT_EQ(popularity(40, 12), 12);
    EXPECT_EQ(popularity(25, 12), 10) << "one step too plain";
    EXPECT_EQ(popularity(70, 12), 22) << "two steps above the threshold";
    EXPECT_EQ(popularity(40, -12), 0);
}

TEST(LastNames, OfACoupleAreNeverMoreThanDouble) {
    using Names = std::vector<std::string>;
    struct Case {
        std::string Mine, Theirs;
        Names Offered;
    };
    engine::Runtime fresh;
    // Double names are cut to their first part before they are joined, both ways round: Lee-Park
    // and Kim give Lee-Kim and Kim-Lee. What is already offered is not repeated, so Lee-Park with
    // Park adds only Park-Lee. The order of the list counts as well.
    for (const Case& couple :
         {Case{"Lee", "Park", {"Lee", "Park", "Lee-Park", "Park-Lee"}}, Case{"Lee", "Lee", {"Lee", "Lee-Lee"}},
          Case{"Lee-Park", "Kim", {"Lee-Park", "Kim", "Lee-Kim", "Kim-Lee"}},
          Case{"Lee-Park", "Kim-Cho", {"Lee-Park", "Kim-Cho", "Lee-Kim", "Kim-Lee"}},
          Case{"Lee-Park", "Park", {"Lee-Park", "Park", "Park-Lee"}}, Case{"Lee-Park", "Lee-Park", {"Lee-Park"}}}) {
        Person me("a"), partner("b");
        me.LastName = couple.Mine;
        partner.LastName = couple.Theirs;
        EXPECT_EQ(CharacterUtils::GetLastNames(me, partner), couple.Offered);
    }
}

} // namespace
