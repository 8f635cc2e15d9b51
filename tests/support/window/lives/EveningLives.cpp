/*
 * Takes a grown-up with money, a friend and a car out for the evening and stops at a chosen popup.
 * Visit walks through the activities menu to an entry, then Press answers the popups that follow,
 * one number for each. Both work on whichever popup is current at that moment, so the order of the
 * numbers has to match the order in which the popups come.
 */
#include "game/activities/outings/OutingSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ActionButtonView.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/samples/SampleEvening.h"
#include "support/window/LifeSamples.h"

namespace {

using NightEntry = NavigationElementType;

/// Twenty-eight, with money, a car and a friend, who is chosen wherever somebody can be.
struct SampleNightOwl {
    SampleLife& Life;
    ecs::Entity Friend;

    explicit SampleNightOwl(SampleLife& life) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(28);
        Vitora::Model::Instance().GetFirst<Components::CharacterComponent>().At<Components::Wallet>().Money->Inc(20000);
        Friend = SampleEvening::Acquaintance(life, PersonalRelationshipType::Friend);
        SampleEvening::Car();
    }
    // With no presses given, the popup that the entry opened stays untouched.
    void Visit(NightEntry door, NightEntry entry, const std::vector<std::size_t>& presses = {}) {
        for (NightEntry tapped : {NightEntry::ActivitiesScreen, door, entry}) {
            Vitora::Model::Instance().SendPointClickOfType(tapped);
            Life.Pass(1.5);
        }
        Press(presses);
    }
    // Each number is a button's place in the popup open at that moment, counted from 0. So {1, 0,
    // 0} presses the second button, then the first one in the next two popups. A place beyond the
    // last button throws.
    void Press(const std::vector<std::size_t>& presses) {
        for (std::size_t place : presses) {
            // The choice comes before the buttons are collected, because time passes in it and the
            // pointers should belong to the popup as it is afterwards.
            ChooseTheLast();
            std::vector<ActionButtonView*> buttons;
            Asking().Each<ActionButtonView>([&](ActionButtonView& button) { buttons.push_back(&button); });
            buttons.at(place)->Button.Press();
            Life.Pass(3);
        }
    }
    void ChooseTheLast() {
        Asking().Each<DropdownWithTitle>([](DropdownWithTitle& choice) {
            // Options count from 0, so the last of three is 2.
            choice.Dropdown.Choose(static_cast<int>(choice.Dropdown.Options->size()) - 1);
        });
        Life.Pass(0.5);
    }
    static PopupViewBase& Asking() { return *PopupViewManager::Instance().CurrentPopup(); }
};

} // namespace

LIFE_SAMPLE(NightCandidate) { SampleNightOwl(life).Visit(NightEntry::FindLove, NightEntry::BlindDate); }
LIFE_SAMPLE(NightHookUp) { SampleNightOwl(life).Visit(NightEntry::FindLove, NightEntry::HookUp); }
LIFE_SAMPLE(NightClubChoice) {
    SampleNightOwl owl(life);
    owl.Visit(NightEntry::NightLife, NightEntry::NightClub);
    // Nothing is pressed after the choice, so the popup stays open and shows it.
    owl.ChooseTheLast();
}
LIFE_SAMPLE(NightContest) { SampleNightOwl(life).Visit(NightEntry::NightLife, NightEntry::BeerMania, {1, 0, 0}); }
LIFE_SAMPLE(NightDance) { SampleNightOwl(life).Visit(NightEntry::NightLife, NightEntry::StripClub, {1, 1, 1}); }
LIFE_SAMPLE(NightRace) { SampleNightOwl(life).Visit(NightEntry::NightLife, NightEntry::StreetRacing, {0}); }
LIFE_SAMPLE(NightPottery) {
    SampleNightOwl owl(life);
    // This evening starts from a component on the friend instead of the menu, so Visit is not
    // needed, only time for the popup to come up.
    owl.Friend.Put(Components::PotteryMasterClubComponent{PotteryMasterClubType::CandlelitAndMusic});
    life.Pass(2);
    owl.Press({0, 0});
}
