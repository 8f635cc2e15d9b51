/*
 * Holds the sheets that slide over the dating screens: tags, introduction, search options, level
 * up and ban. Each subscribes to its own message in the constructor, fills its fields from the
 * message or the player's components when it arrives, and then shows itself. Results go back as
 * events, so a sheet does not change the player's data itself. Where the message brings an OnDone
 * action, the sheet keeps it and runs it on leaving.
 */
#include "game/dating/views/shell/Sheets.h"

#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UserEvents.h"
#include "game/dating/model/Limits.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {
namespace {

constexpr double SheetSeconds = 0.3;

// Puts a range on a slider with two handles. The lower value must be set first, because the upper
// one is clamped between it and Max. On the level slider with Max 100, a span of 20 to 150 becomes
// 20 to 100, and a span of 30 to 10 becomes 30 to 30.
void SetSpan(ui::Slider& slider, Span span) {
    slider.Set(static_cast<float>(span.x));
    slider.Upper = std::clamp<float>(static_cast<float>(span.y), slider.Value, slider.Max);
}

// The upper handle is dereferenced twice, so it must hold a value by now. SetSpan gives it one
// before the sheet is shown.
Span SpanOf(const ui::Slider& slider) { return {static_cast<int>(*slider.Value), static_cast<int>(**slider.Upper)}; }

} // namespace

SetTagsPopupView::SetTagsPopupView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), SheetSeconds) {
    Title = Localize("tags_title");
    _hint = Localize("tags_hint");
    _tagList.Limit = Limits::Tags;
    _tagList.OnTagsUpdated = [this] { SetButtonStatus(); };
    // Going over the limit shakes the continue button; the selection and its status are not
    // touched here.
    _tagList.OnTooMany = [this] { _error.Start(); };
    _button.OnClick = [this] {
        // The tags are sent before the sheet hides, so they are on their way before the done
        // action can run.
        EventSystem::Send(DatingSim_TagsSetEvent{_tagList.Selected()});
        Hide(_onDoneAction);
    };
    // Closing runs the same done action as the button but sends no tags, so changes made in the
    // list are dropped.
    Close.OnClick = [this] { Hide(_onDoneAction); };
    EventSystem::Subscribe<DatingSim_ShowSetTagsPopup>(this, &SetTagsPopupView::ShowEvent);
}

void SetTagsPopupView::ShowEvent(const DatingSim_ShowSetTagsPopup& wish) {
    _onDoneAction = wish.OnDone;
    Close.Active = !wish.Profile.Tags.Empty(); // without a tag nobody sees the player
    // One of the two ways out is active at a time: the cross for a player with tags, the exit for
    // one without.
    _exit.Active = !Close.Active;
    _tagList.Init(TagsLibrary::Get().values, wish.Profile.Tags.Items());
    // Has to follow Init, because the button's count and state are read from the list's selection.
    SetButtonStatus();
    Show();
}

void SetTagsPopupView::SetButtonStatus() {
    // The count is part of the text, so this runs again after each change of the selection. With
    // no tag chosen the button cannot be pressed.
    _button.Text = Localize("tags_continue", {_tagList.Selected().size()});
    _button.Interactable = !_tagList.Selected().empty();
}

DescriptionPopupView::DescriptionPopupView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), SheetSeconds) {
    Close.Active = false;
    EventSystem::Subscribe<DatingSim_ShowDescriptionPopup>(this, [this](const DatingSim_ShowDescriptionPopup& wish) {
        Title = Localize("description_title");
        _lvlLabel = LocalizationProvider::GetRandom("lvl_label");
        _giftLabel = LocalizationProvider::GetRandom("gift_label");
        _heartLabel = LocalizationProvider::GetRandom("heart_label");
        _acquaintancesLabel = LocalizationProvider::GetRandom("acquaintances_label");
        // The action is captured anew for each message, so the button runs the one that came with
        // the latest. It may be empty and is tested before the call.
        _continueButton.OnClick = [this, done = wish.OnDone] {
            Hide();
            if (done) done();
        };
        Show();
        _catalogue.Follow(PlayerEntity().At<GiftsComponent>().Values);
        Start(SetButtonStatus());
    });
}

// Counts down on the button as a coroutine, from "5..." to "1...", one second each, and then
// unlocks it. The counter is a member and is not set back, so a sheet shown again after the
// countdown skips the loop and can be left at once.
engine::Routine DescriptionPopupView::SetButtonStatus() {
    for (_continueButton.Interactable = false; _counter > 0; --_counter) {
        _continueButton.Text = StringUtils::Format("{0}...", {_counter});
        co_await engine::RealSeconds(1);
    }
    _continueButton.Text = Localize("lets_go");
    _continueButton.Interactable = true;
}

DatingSimSearchOptionsView::DatingSimSearchOptionsView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), SheetSeconds, From::Above) {
    Title = Localize("search_title");
    // The choices must stand in the order of the values of Sex, because InitValues and OnContinue
    // cast between the chosen index and the enum.
    _sexDropdown.Init({Localize("search_sex"), {Localize("sex_any"), Localize("sex_male"), Localize("sex_female")}});
    _ageSlider.Label = Localize("self_age");
    _ageSlider.Min = static_cast<float>(SearchTools::DefaultFilter().AgeRange.x);
    _ageSlider.Max = 99;
    _ratingSlider.Label = Localize("search_level");
    _ratingSlider.Max = 100;
    _ageSlider.Whole = _ratingSlider.Whole = true;
    _ageRestrictToggle.Text = Localize("search_strict");
    Close.OnClick = [this] { Hide(_onDoneAction); };
    EventSystem::Subscribe<DatingSim_ShowSearchOptionsEvent>(this, [this](const auto& wish) {
        _onDoneAction = wish.OnDone;
        // Refilled from the player's current filter at each opening, so changes left unsent by the
        // cross do not come back.
        InitValues(PlayerEntity().At<CandidateSeekerComponent>().Filter);
        Show();
    });
}

void DatingSimSearchOptionsView::InitValues(const SearchFilter& filter) {
    _sexDropdown.Dropdown.Chosen = static_cast<int>(filter.Sex);
    _ageRestrictToggle.On = filter.IsStrictAge;
    SetSpan(_ageSlider, filter.AgeRange);
    SetSpan(_ratingSlider, filter.LevelRange);
}

// Reads all controls into one new filter and sends it whole. The designated fields have to stay in
// the order in which SearchFilter declares them.
void DatingSimSearchOptionsView::OnContinue() {
    EventSystem::Send(DatingSim_SearchFilterSetEvent{{.Sex = Sex(*_sexDropdown.Dropdown.Chosen),
                                                      .AgeRange = SpanOf(_ageSlider),
                                                      .IsStrictAge = _ageRestrictToggle.On,
                                                      .LevelRange = SpanOf(_ratingSlider)}});
    Hide(_onDoneAction);
}

DatingSimLevelUpPopupView::DatingSimLevelUpPopupView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), SheetSeconds, From::Above) {
    EventSystem::Subscribe<DatingSim_LevelUpEvent>(this, [this](DatingSim_LevelUpEvent up) {
        Title = Localize("level_up_title", {up.NewLevel});
        _text = Localize("level_up_text");
        _valueField.Init(up.NewLevel);
        Show();
    });
}

// The name of the element is part of the text key: "days" with a count of 1 asks for
// "ban_days/one", with 0 or 2 for "ban_days".
void BanPopupView::Figure::Show(long count) {
    Number = std::to_string(count);
    Unit = Localize("ban_" + Name() + (count == 1 ? "/one" : ""));
}

BanPopupView::BanPopupView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), SheetSeconds, From::Above) {
    Title = Localize("ban_title");
    _text = Localize("ban_text");
    Close.Active = false;
    EventSystem::Subscribe<DatingSim_PlayerBannedEvent>(this, &BanPopupView::OnBan);
    // The sheet has no cross, so the end of the ban has to hide it.
    EventSystem::Subscribe<DatingSim_PlayerBanExpiredEvent>(this, [this](auto) { Hide(); });
}

// Subscribes to the time left at the moment of the ban, so the component must be there when the
// event arrives. A later ban replaces the subscription.
void BanPopupView::OnBan() {
    _timeLeft =
        PlayerEntity().At<BanTemporaryComponent>().TimeLeft.Subscribe([this](float seconds) { OnTimer(seconds); });
    Show();
}

void BanPopupView::OnTimer(float seconds) {
    // Negative time shows as zero, and the upper bound keeps the number within a 32-bit long.
    const auto left = static_cast<long>(std::clamp(seconds, 0.f, 1e9f));
    // Days are not wrapped, the smaller units are. 90061 seconds give 1 day, 1 hour, 1 minute and
    // 1 second.
    _timerDay.Show(left / 86400);
    _timerHour.Show(left / 3600 % 24);
    _timerMin.Show(left / 60 % 60);
    _timerSec.Show(left % 60);
}

} // namespace DatingSim
