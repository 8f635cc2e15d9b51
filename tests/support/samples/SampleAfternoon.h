/*
 * Plays a man's life up to a wanted age and opens one of the activities for a picture. A sight
 * from the table tells the age, the entries to tap, the popups to agree to and how long to wait at
 * the end. Show first clears whatever the years have brought, then follows the way entry by entry,
 * with a Settle after each tap so that the next entry can be found.
 */
#pragma once

#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/samples/SampleLife.h"

// Way begins below the activities screen, and an empty one shows that screen itself. The sight
// "video" taps two entries at 30, agrees once and stops after 0.9 seconds instead of the usual 4.
struct AfternoonSight {
    int Age;
    std::vector<NavigationElementType> Way;
    int Answers = 0; ///< popups that are agreed to on the way
    double Seconds = 4;
};

/// The lists, popups and mirrors of the activities in a real life, to look at.
class SampleAfternoon : public SampleLife {
    using Nav = NavigationElementType;

public:
    static inline const std::map<std::string, AfternoonSight> Sights = {
        {"list-7", {7, {}}},
        {"list-30", {30, {}}},
        {"go-out", {30, {Nav::GoOut}}},
        {"travel", {15, {Nav::Travel}}},
        {"sport", {10, {Nav::ActiveLife}}},
        {"martial-arts", {30, {Nav::ActiveLife, Nav::MartialArts}}},
        {"art", {30, {Nav::Art}}},
        {"drawing", {30, {Nav::Art, Nav::Draw}}},
        {"instruments", {30, {Nav::Art, Nav::Instruments}}},
        {"dance", {12, {Nav::Art, Nav::Dance}}},
        {"beauty", {30, {Nav::BeautyTreatments}}},
        {"licences", {30, {Nav::Licenses}}},
        {"offer", {8, {Nav::Art, Nav::Instruments, Nav::Harp}}},
        {"video", {30, {Nav::ActiveLife, Nav::Gym}, 1, 0.9}},
        {"planning", {30, {Nav::Travel, Nav::Cruise}}},
        {"two-bars", {30, {Nav::Travel, Nav::Hike}, 1}},
        {"mirror-hair", {14, {Nav::BeautyTreatments, Nav::Barber}}},
        {"mirror-beard", {65, {Nav::BeautyTreatments, Nav::Shave}}},
        {"mirror-accessories", {30, {Nav::BeautyTreatments, Nav::Accessories}}}};
    using SampleLife::SampleLife;

    void Show(const AfternoonSight& sight) {
        const Vitora::Model& model = Vitora::Model::Instance();
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        while (!model.GetCharacter() || model.GetCharacter()->Gender != Genders::Male) NewLife(); // for the beard
        // The age has to be reached before the money and the relationships are set, or the years
        // between would change them again.
        Live(sight.Age);
        model.GetFirst<Components::CharacterComponent>().At<Components::Wallet>().Money->Inc(5000);
        for (ecs::Entity npc : model.GetAliveNpcEntities())
            if (const Npc& person = *npc.At<Components::NpcComponent>().Npc; person.IsRelationship())
                person.Parameters->Get(ParameterType::Relationship)->Set(80);
        // One more popup may follow an answer, so this repeats until there is nothing left to
        // answer.
        do Settle();
        while (AnswerPopup());
        Tap(Nav::ActivitiesScreen);
        for (Nav entry : sight.Way) Tap(entry);
        for (int i = 0; i < sight.Answers; ++i) Agree();
        Pass(sight.Seconds);
    }

private:
    void Tap(Nav entry) {
        Vitora::Model::Instance().SendPointClickOfType(entry);
        Settle();
    }
    /// The second entry of each dropdown, and the last button.
    static void Agree() {
        PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
        ui::Button* last = nullptr;
        if (!popup) return;
        popup->Each<DropdownWithTitle>([](DropdownWithTitle& view) { view.Dropdown.Choose(1); });
        // Each button overwrites the one before, so the last one visited remains. The popup must
        // have at least one.
        popup->Each<ActionButtonView>([&](ActionButtonView& view) { last = &view.Button; });
        last->Press();
    }
};
