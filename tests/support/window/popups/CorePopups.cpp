/*
 * Fills popups of different kinds with invented content, so that their parts can be looked at
 * without playing up to them. Each sample builds one description, passes it to ShowPopup and
 * returns the result. Fields that are not named keep their defaults, so a sample states only what
 * it wants to show. The named fields must follow the order in which the struct declares them, or
 * the code does not compile.
 */
#include "support/window/PopupSamples.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/person/Npc.h"
#include "game/ui/appearance/RandomAppearance.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/notices/BornPopup.h"
#include "game/ui/popups/notices/ErrorPopup.h"
#include "game/ui/popups/notices/PrivacyPolicyPopup.h"
#include "game/ui/popups/notices/UpdatePopup.h"

// Puts many parts into one popup: text, icon, two buttons, rows of information, a price, a
// dropdown and a slider.
POPUP_SAMPLE(Trip) {
    auto who = std::make_shared<DropdownSettings<int>>();
    who->Title = "Who comes along";
    who->Add("Hugo, my boyfriend", 1, "👨🏻");
    // This is a position in the list, not the value of an option. The only option has value 1 but
    // stands at 0.
    who->DefaultIndex = 0;
    return ShowPopup(DefaultPopup{
        .HeaderText = "Three days by the sea",
        .ContentText = "The bakery survives without you until Monday. Probably.",
        .Icon = "🏖️",
        .ActionsSettings = {{.Title = "By train"}, {.Title = "By car"}},
        .InfoTextSettings = {{.Title = "Leaving", .Value = "Friday, 18:10"},
                             {.Title = "Weather", .Value = "mostly kind", .LeftValueIcon = "🌤️"}},
        .InfoPriceSettings = {{.Title = "Tickets", .Value = "640"}},
        .DropdownSettings = {who},
        .SliderSettings = {{.ConfigurationId = "MoneySlider", .MinValue = 1, .MaxValue = 10, .Step = 50}}});
}

// Three looks of a button side by side: gold, plain, and one without a title that carries only the
// sign for an advert.
POPUP_SAMPLE(Question) {
    return ShowPopup(DefaultPopup{.HeaderText = "Sell the old car?",
                                  .ContentText = "It has been everywhere with you. It also leaks.",
                                  .ActionsSettings = {{.Title = "Sell it", .IsGold = true},
                                                      {.Title = "Keep it"},
                                                      {.Title = "", .ShowAdSign = true}}});
}

// With the close button switched off, OK is the only button offered for leaving the popup.
POPUP_SAMPLE(Notice) {
    return ShowPopup(DefaultPopup{.HeaderText = "A letter",
                                  .ContentText = "The town library would like its book back. It is nine years late.",
                                  .Icon = "✉️",
                                  .ActionsSettings = {{.Title = "OK"}},
                                  .CloseButtonActive = false});
}

// Gathers the parts that take input, along with a progress scale and two bars.
POPUP_SAMPLE(Form) {
    auto variants = std::make_shared<InfoVariantsSelector>();
    // The name appears twice in each variant, as its title and as the number of guests, so the
    // selected one can be recognised by its row.
    for (const char* name : {"Small", "Medium", "Grand"})
        variants->Variants.push_back(std::make_shared<InfoVariant<int>>(
            name, 1,
            std::vector<InfoTextSettings>{{.Title = "Guests", .Value = name}, {.Title = "Cake", .Value = "1"}}));
    // Positions count from 0, so Medium is selected at the start.
    variants->DefaultIndex = 1;
    // The caption "Step 2 of 5" is plain text and is not worked out from the numbers beside it, so
    // a change to the 5 or the 2 has to be made in both places. Of the two input fields, only the
    // first has a text and an action, and the action does nothing. The second bar is inverted, so
    // the two can be compared.
    return ShowPopup(
        DefaultPopup{.HeaderText = "A new name",
                     .PointProgressScaleSettings = PointProgressScaleSettings{5, 2, true, 2, "Step 2 of 5", {{0, "🎈"}}},
                     .ActionsSettings = {{.Title = "Sign here", .IsGold = true}},
                     .InfoBarSettings = {{.Title = "Courage", .Value = 0.8f},
                                         {.Title = "Doubt", .Value = 0.35f, .InvertValue = true}},
                     .InputFieldSettings = {{.Title = "First name", .InputField = "Amélie", .Action = [] {}},
                                            {.Title = "Last name"}},
                     .ToggleSettings = {{.Id = "a", .Title = "Tell my parents", .IsOn = true},
                                        {.Id = "b", .Title = "Tell the bank"}},
                     .InfoVariantsSelector = variants});
}

// The two cards differ in their fourth text: the first has one, the second leaves it empty, which
// shows the card with and without that line.
POPUP_SAMPLE(Cards) {
    return ShowPopup(
        DefaultPopup{.HeaderText = "Better tools",
                     .InfoCardSettings = {{"Fishing rod", "2/3", "Bites more often.", "Ready tomorrow", "🎣", {}},
                                          {"Tent", "1/3", "Keeps most of the rain out.", "", "⛺", {}}}});
}

// Strains the layout with a long name, a long text that contains one very long word, ten buttons
// and wide rows. The words matter only for their length, so shortening them would take away what
// the sample is there to show.
POPUP_SAMPLE(TooMuchOfEverything) {
    DefaultPopup popup{.HeaderText = "Maximiliane Theodora Wilhelmina Esperanza von und zu Hohenlohe-Waldenburg",
                       .ContentText = "A very long text. It goes on about the weather, the neighbours, the price of "
                                      "butter and an incomprehensibility of Rindfleischetikettierungsgesetzen that "
                                      "nobody asked for, and when you think that it is over there is more.",
                       .Icon = "📚"};
    // Counting starts at 1 because the number goes into the caption. The last one, 10, is also a
    // digit wider than the rest.
    for (int i = 1; i <= 10; ++i)
        popup.ActionsSettings.push_back({.Title = "Possibility number " + std::to_string(i) + " of very many"});
    // Both rows carry the same long value, so the only difference between them is the length of
    // the title.
    for (const char* title : {"A name that is much longer than others", "Short"})
        popup.InfoTextSettings.push_back({.Title = title, .Value = "and a value that has something to say as well"});
    // The popup is built up in steps and not needed afterwards, so it is moved rather than copied.
    return ShowPopup(std::move(popup));
}

// Shows a result with two kinds of bar. Friendship carries its previous value as well, so it
// stands for a rise from 0.5 to 0.72. The button with a price has an empty last field and comes in
// addition to the ordinary OK.
POPUP_SAMPLE(GoodResult) {
    return ShowPopup(ResultPopup{.HeaderText = "They laughed",
                                 .ContentText = "All of them, and at the right moment.",
                                 .Icon = "🎭",
                                 .InfoBarSettings = {{.Title = "Friendship", .Value = 0.72f, .PreviousValue = 0.5f}},
                                 .TwoSidesBarSettings = {{.Title = "The evening",
                                                          .LeftText = "Worse",
                                                          .RightText = "Better",
                                                          .Value = 0.6f,
                                                          .Type = TwoSidesBarType::Better}},
                                 .ActionsSettings = {{.Title = "OK"}},
                                 .ButtonWithPriceSettings = {{"Another round", "$40", {}}}});
}

// The blow is made of three separate settings, for animation, sound and drops on the screen.
// Changing one leaves the other two as they are. The close button is switched on explicitly here.
POPUP_SAMPLE(Punch) {
    return ShowPopup(ResultPopup{.HeaderText = "That went badly",
                                 .ContentText = "He was faster. He was also right.",
                                 .Icon = "🥊",
                                 .InfoTextSettings = {{.Title = "Health", .Value = "-12"}},
                                 .ActionsSettings = {{.Title = "Get up"}},
                                 .AnimationType = PopupAnimationType::Punch,
                                 .SoundType = PopupSoundType::Punch,
                                 .ScreenDropsAmount = ScreenDropsAmount::Medium,
                                 .EnableCloseButton = true});
}

// The face is generated from age, gender and race, so it is not fixed here, while the name is set
// by hand afterwards. The age in the row below is plain text and has to be kept equal to the 30
// given to the generator.
POPUP_SAMPLE(Invitation) {
    appearance::RandomAppearance look;
    look.GenerateNewAppearance(30, Genders::Female, Race::European);
    auto person = look.Sample();
    // The names are set before the person is handed to the popup, so it never shows the generated
    // ones.
    person->FirstName = "Ida";
    person->LastName = "Lindqvist";
    return ShowPopup(NpcRequestPopup{.HeaderText = "Somebody at the door",
                                     .ContentText = "She has two tickets and no plan.",
                                     .Person = person,
                                     .InfoTextSettings = {{.Title = "Age", .Value = "30"}},
                                     .BubbleText = "Do you like the theatre?",
                                     .InfoBarSettings = {{.Title = "Relationship", .Value = 0.45f}},
                                     .ActionsSettings = {{.Title = "Yes, very much"}, {.Title = "Not today"}}});
}

// The name field starts filled in, and its action is empty because nothing here needs to react to
// typing.
POPUP_SAMPLE(Birth) {
    return ShowPopup(BornPopup{.HeaderText = "A girl",
                               .ContentText = "She has opinions already.",
                               .Gender = Genders::Female,
                               .InputFieldSettings = {{.Title = "First name", .InputField = "Mila", .Action = [] {}}},
                               .ActionsSettings = {{.Title = "OK", .IsGold = true}}});
}

// Nothing is set, so the popup appears with its own defaults alone.
POPUP_SAMPLE(News) { return ShowPopup(UpdatePopup{}); }

// A named popup is needed here, since the person is added by a call and not by a field. That call
// has to come before the popup is moved into ShowPopup.
POPUP_SAMPLE(GoodNews) {
    appearance::RandomAppearance look;
    look.GenerateNewAppearance(70, Genders::Male, Race::Asian);
    ResultPopup popup{.HeaderText = "Grandpa laughs",
                      .ContentText = "He has not done that since the radio broke.",
                      .ActionsSettings = {{.Title = "OK", .IsGold = true}}};
    popup.AddPerson(look.Sample());
    return ShowPopup(std::move(popup));
}

// Header and text are looked up by key instead of being written out, so the sample shows the
// wording the game itself has under those keys. Only the button's caption is fixed.
POPUP_SAMPLE(NoConnection) {
    return ShowPopup(ErrorPopup{.HeaderText = LocalizationProvider::GetRandom("no_internet_connection"),
                                .ContentText = LocalizationProvider::GetRandom("check_internet_connection"),
                                .ActionsSettings = {{.Title = "OK"}}});
}

// Only the header is given, and the rest is left to the popup's defaults.
POPUP_SAMPLE(PrivacyPolicy) {
    return ShowPopup(PrivacyPolicyPopup{.HeaderText = LocalizationProvider::GetRandom("nav_title_id_PrivacyPolicy")});
}
