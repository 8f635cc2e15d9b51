/*
 * Changes the look and background of the player's card with the general editor of persons. The
 * changes gather in two working copies: the background in `_loadedProfile`, the look in
 * `_personToEdit`, which is made from it. Moves between pages go through the editor's page
 * counter, which reports them to `SwitchScreen`. Only `OnApplyClick` carries the copies over into
 * a fresh profile, sends that as an update and leaves.
 */
#include "game/dating/model/Events.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/life/start/NewLifeScreenChangeAppearance.h"
#include "game/life/start/PersonEditorScreenSettings.h"
#include "game/life/start/PersonEditorScreenView.h"
#include "game/model/looks/Appearance.h"
#include "game/model/person/Person.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupQueueManager.h"

namespace DatingSim {
namespace {

struct DatingSimEditBackgroundButtonView : ui::View {
    ui::Button Button{this, "button"};
    Flag IsChosen{this, "on"};
};

/// The editor of looks, for the face and the background of the own card. It opens on its last page, and nothing but
/// those two is taken from it.
class DatrEditorScreenController : public DatingScreen {
public:
    DatrEditorScreenController() {
        Covers = true;
        IsBlockPopupForTypeDelegate = [](std::type_index) { return true; };
        // Has to come before the view is set up, for the dummy and the name below need
        // `_personToEdit`.
        LoadAppearance();
        LoadBackgrounds();
        _backgroundToggleButton.Text = Localize("background");
        _backgroundToggleButton.OnChange = [this](bool on) { _backgroundButtons.Active = on; };
        _backgroundButtons.Active = false;

        _view.SetTitle(Localize("appearance_editor"));
        _view.SetRandomButtonState(false);
        _view.SetActiveGendersButton(false);
        _view.SetInputFieldData({.Title = Words().Placeholder()});
        _view.SetDummy(_personToEdit);
        _view.UpdateInputText(_personToEdit->FirstName);
        _view.SetScreenIcon();
        Bind(_view.Pages().ValueChanged.Subscribe([this](int page) { SwitchScreen(page); }));
    }

private:
    static constexpr int AppearancePage = 2;
    static const PersonEditorScreenSettings& Words() { return SettingsProvider::Get<PersonEditorScreenSettings>(); }

    void OnStart() override {
        // One click for each page before the last. The call after the loop does nothing if the
        // clicks have already led `SwitchScreen` to that page.
        for (int page = 0; page < AppearancePage; ++page) _view.Pages().OnClickRight();
        SwitchScreen(AppearancePage);
    }

    /// The news that had to wait has its turn now.
    void OnDisable() override { PopupQueueManager::Instance().SetUpdateRequired(); }

    /// On a copy of the look, so that leaving changes nothing.
    void LoadAppearance() {
        // `look` is a reference, so the clone takes the place of the pointer in `_loadedProfile`
        // before the person is made from it. In the other order the editor would work on the look
        // that the player's own profile refers to. A missing look stays missing.
        if (auto& look = _loadedProfile.AppearanceStateRaw) look = look->Clone(false);
        _personToEdit = ToPerson(_loadedProfile);
    }

    void LoadBackgrounds() {
        const auto& library = BackgroundsLibrary::Get();
        // The ids are the places in the library, from 0 to one less than its count.
        for (std::uint16_t id = 0; id < library.Count(); ++id) {
            ui::Button& button = _backgroundButtons.Add<DatingSimEditBackgroundButtonView>().Button;
            button.Icon = library.GetSprite(id);
            button.Label = Localize("backgrounds/" + library.GetSprite(id));
            button.OnClick = [this, id] { OnBackgroundChange(id); };
        }
        // Comes after the loop, for it also marks the chosen button, and that has to exist by
        // then.
        OnBackgroundChange(_loadedProfile.profileDecor.BackgroundId);
    }

    void OnBackgroundChange(std::uint16_t id) {
        _loadedProfile.profileDecor.BackgroundId = id;
        _backgroundImage.Picture = BackgroundsLibrary::Get().GetSprite(id);
        // The buttons don't keep their id, so the chosen one is known by its picture. That is why
        // the big picture is set first.
        _backgroundButtons.Each<DatingSimEditBackgroundButtonView>(
            [this](auto& each) { each.IsChosen = *each.Button.Icon == *_backgroundImage.Picture; });
    }

    void SwitchScreen(int page) {
        // The -1 at the start is no page, so the first call gets through; a call for the page
        // already shown ends here.
        if (std::exchange(_currentPos, page) == page) return;
        // Pages count from 0 and steps from 1, so page 2 is shown as step 3.
        _view.SetStepText(StringUtils::Format(Words().Step(), {page + 1}));
        // Switched off at every change of page, and on again only for the page of looks.
        _changeAppearance.Deactivate();
        if (page == AppearancePage) {
            _view.SetAppearanceScreen(Words().AppearanceScreen());
            _view.SetApplyButtonData(Words().ApplyBtn(), [this] { OnApplyClick(); });
            _changeAppearance.Activate(_personToEdit);
        } else {
            page == 0 ? _view.SetNamePanel(Words().NameScreen())
                      : _view.SetParametersPanel(Words().CharacteristicsScreen());
            _view.SetApplyButtonData(Words().ContinueBtn(), [this] { _view.Pages().OnClickRight(); });
        }
    }

    void OnApplyClick() {
        Profile profile = PlayerProfile(); // its fame may have moved meanwhile
        profile.profileDecor = _loadedProfile.profileDecor;
        profile.AppearanceStateRaw = _personToEdit->AppearanceState();
        // The profile keeps the race in a field of its own, apart from the look, so it is carried
        // over separately.
        profile.Race = _personToEdit->Race;
        EventSystem::Send(DatingSim_ProfileUpdateEvent{profile});
        EventSystem::Send<Messages::NavigationBackClick>();
    }

    Profile _loadedProfile = PlayerProfile();
    std::shared_ptr<Person> _personToEdit;
    int _currentPos = -1;
    ui::Image _backgroundImage{&Page, "background"};
    PlainText _fixed{&Page, "fixed", Localize("comes_from_life")};
    PersonEditorScreenView _view{&Page, "editor"};
    // Members are built in the order of their declaration: the controls need `_view`, and
    // `_changeAppearance` needs the controls, so these three must keep their order.
    AppearanceControls _controls{_view.AppearanceScreen()};
    NewLifeScreenChangeAppearance_VT1 _changeAppearance{_controls};
    ui::Toggle _backgroundToggleButton{&_view.AppearanceScreen(), "chooseBackground"};
    ui::List _backgroundButtons{&_view.AppearanceScreen(), "backgrounds"};
};
REGISTER_SCREEN(DatrEditorScreenController);

} // namespace
} // namespace DatingSim
