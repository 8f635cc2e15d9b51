#include "support/window/PopupSamples.h"

#include "game/adventure/entry/IslandEntrance.h"

using Adventure::QuestStatus;

POPUP_SAMPLE(IslandAnnounced) {
    Adventure::IslandNewContentPreview preview;
    preview.PrefsKey = Adventure::ISLAND_KEY;
    return ShowPopup(std::move(preview));
}
POPUP_SAMPLE(IslandStart) {
    return ShowPopup(
        Adventure::AdventureStartPopup{.MedalStateSettingsList = Adventure::MedalsOf({}), .HasCurrentTry = true});
}
POPUP_SAMPLE(IslandEnd) {
    return ShowPopup(Adventure::EndAdventurePopup{.HeaderText = "Ways home",
                                                  .ContentText = "They read our three letters and sent a boat.",
                                                  .Picture = "ending:sos",
                                                  .MedalStateSettingsList = {{"won:🆘", true}, {"open:📻"}, {"open:🌀"}},
                                                  .OnCloseAction = [] {}});
}
POPUP_SAMPLE(IslandDead) {
    return ShowPopup(Adventure::AdventureDeathPopup{.HeaderText = "The island keeps me",
                                                    .ContentText = "I lay down in the shade.",
                                                    .OkButtonAction = [] {},
                                                    .SecondButtonAction = [] {}});
}
POPUP_SAMPLE(IslandOffer) {
    return ShowPopup(Adventure::OfferPopup{
        .Title = "Air drop",
        .Icon = "🪂",
        .ButtonText = "💎 60",
        .DescriptionTexts = {{"A crate on a parachute."}, {"2 × Dry ration", "Adds 25 supplies.", "🥫"}},
        .PurchaseAction = [] {}});
}
POPUP_SAMPLE(IslandWays) {
    Adventure::AdventureBranch signal{.Icon = "🆘", .Title = "Signal", .RewardText = "100"};
    signal.AdventureQuests = {
        {"Talk", QuestStatus::Completed}, {"Lay out S, O and S", QuestStatus::Opened}, {"", QuestStatus::Unknown}};
    return ShowPopup(Adventure::AdventureQuestsPopup{.AdventureBranches = {signal, signal, signal}});
}
