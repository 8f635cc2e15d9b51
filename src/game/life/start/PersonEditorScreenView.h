#pragma once

#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/kit/HorizontalScrollView.h"
#include "game/ui/popups/parts/InputWithTitle.h"

/// What the screens on which a person is made have in common: the face on its stage, the pages below it, a dice and the
/// button that leads on.
class PersonEditorScreenView : public ui::Element {
public:
    using GenderAction = std::function<void(Genders)>;

    PersonEditorScreenView(ui::Element* parent, std::string name);

    HorizontalScrollView& Pages() { return _horizontalScrollView; }

    void SetTitle(std::string text) { _title = std::move(text); }
    void SetStepText(std::string text) { _stepText = std::move(text); }
    void SetContentText(std::string text) { _contentText = std::move(text); }

    // ---- the pages, one of which is on
    void SetNamePanel(std::string title) { Show(_namePanel, std::move(title)); }
    void SetParametersPanel(std::string title) { Show(_parametersPanel, std::move(title)); }
    void SetAppearanceScreen(std::string title) { Show(_appearanceScreen, std::move(title)); }
    ui::Element& ParametersPanel() { return _parametersPanel; }
    ui::Element& AppearanceScreen() { return _appearanceScreen; }

    // ---- who it is
    void SetOnClickMaleButton(GenderAction action);
    void SetOnClickFemaleButton(GenderAction action);
    void SetActiveGendersButton(bool value) { _genders.Active = value; }
    void SetInputFieldData(const InputFieldSettings& settings) { _inputWithTitle.SetData(settings); }
    void UpdateInputText(const std::string& text) { _inputWithTitle.UpdateData(text); }
    /// As it is written; whoever gets no name keeps the own one.
    std::string FirstName() const;

    void SetDummy(std::shared_ptr<Person> dummy) { _dummy = std::move(dummy); }
    /// Draws the preview person on the stage.
    void SetScreenIcon();
    /// Higher is more, in canvas units.
    void SetFaceContainerYPosition(float y) { _faceContainer.Offset = {0, -y}; }
    void SetCharacteristicsScreenParticles() { _particles.StartParticles(ParticleMaterialType::GoldStar); }
    /// Only the first time.
    void SetAppearanceScreenParticles();

    // ---- the buttons below
    /// What can't be taken back needs a chosen button: Enter alone does not press it.
    void SetApplyButtonData(std::string title, std::function<void()> action, bool ignoreConfirmKey = false);
    void SetRandomButtonState(bool value) { _randomButton.Active = value; }
    void SetRandomButtonData(std::function<void()> action) { _randomButton.OnClick = std::move(action); }
    void SetTextRandomButton(std::string text) { _randomButton.Text = std::move(text); }
    /// The dice, or that the next throw costs a video.
    void SetSpriteRandomButton(bool addIsViewed);

private:
    struct Panel : ui::Element {
        using Element::Element;
        ui::Text Title{this, "panelTitle"};
    };
    void Show(Panel& panel, std::string title);
    void ShowName();

    ui::Text _title{this, "title"}, _stepText{this, "step"}, _contentText{this, "content"}, _fullName{this, "fullName"};
    HorizontalScrollView _horizontalScrollView{this, "pages", 3};
    ui::Element _faceContainer{this, "faceContainer"};
    PersonIcon _icon{&_faceContainer, "face"};
    ParticlesIcon _particles{&_faceContainer, "particles"};
    Panel _namePanel{this, "namePanel"}, _parametersPanel{this, "parametersPanel"},
        _appearanceScreen{this, "appearanceScreen"};
    ui::Element _genders{&_namePanel, "genders"};
    ui::Button _maleGenderButton{&_genders, "male"}, _femaleGenderButton{&_genders, "female"};
    ui::Element _maleGenderBarOn{&_genders, "maleOn"}, _femaleGenderBarOn{&_genders, "femaleOn"};
    InputWithTitle& _inputWithTitle;
    ui::Button _randomButton{this, "random"}, _applyButton{this, "apply"};
    ui::Element _ignoreConfirmKey{this, "ignoreConfirmKey"};
    std::shared_ptr<Person> _dummy;
    bool _appearanceParticlesIsInit = false;
};
