/*
 * Fills the window for a newborn from its record: texts, a portrait or a pacifier, name inputs and
 * action buttons. Setup creates the inputs in the order of the record, and that order gives each
 * one the number by which a later message reaches it.
 */
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/model/person/settings/AgeStageSettings.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/notices/BornPopup.h"
#include "game/ui/popups/parts/InputWithTitle.h"

namespace {

class BornPopupView : public PopupView<BornPopup> {
public:
    BornPopupView() {
        EventSystem::Subscribe<Messages::Popup_InputFieldValueChanged>(this, &BornPopupView::UpdateInputText);
    }

    void Setup(const std::shared_ptr<BornPopup>& settings) override {
        PopupView::Setup(settings);
        _headerText = settings->HeaderText;
        _contentText = settings->ContentText;
        // The Npc goes first, and the Character is looked at only when there is none. With
        // neither, the portrait is hidden and the pacifier stands in, its look chosen by Gender.
        std::shared_ptr<Person> newborn = settings->Npc;
        if (!newborn) newborn = settings->Character;
        _personIcon.Active = newborn != nullptr;
        if (newborn) _personIcon.Initialize(newborn);
        _pacifier.Active = !newborn;
        const AgeStageSetting& stage = SettingsProvider::Get<AgeStageSettings>().GetAgeStageSetting(0);
        _pacifier.Picture = settings->Gender == Genders::Male ? stage._dummySpriteMale : stage._dummySpriteFemale;
        _pacifier.Color = settings->Gender == Genders::Male ? "sky" : "rose";
        for (const InputFieldSettings& input : settings->InputFieldSettings) {
            _inputs.push_back(&_infoParent.Add<InputWithTitle>());
            _inputs.back()->SetData(input);
        }
        _infoParent.Active = !_inputs.empty();
        for (const ActionButtonSettings& button : settings->ActionsSettings)
            InstantiateActionButton(button, _buttonParent);
        // Without closing by a tap beside the window, a stray tap cannot discard a name being
        // typed.
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

private:
    // A number outside the inputs is ignored: with two inputs, 0 and 1 are written, -1 and 2 are
    // dropped. The size is cast to int for the comparison, so that a negative number is not
    // compared as a huge unsigned one.
    void UpdateInputText(const std::shared_ptr<Messages::Popup_InputFieldValueChanged>& message) {
        if (message->Index >= 0 && message->Index < static_cast<int>(_inputs.size()))
            _inputs[static_cast<std::size_t>(message->Index)]->UpdateData(message->InputField);
    }

    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    PersonIcon _personIcon{this, "person"};
    ui::Image _pacifier{this, "pacifier"};
    ui::List _infoParent{this, "info"}, _buttonParent{this, "buttons"};
    std::vector<InputWithTitle*> _inputs;
};
REGISTER_POPUP_VIEW(BornPopupView);

} // namespace
