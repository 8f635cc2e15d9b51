/*
 * Slides a panel between its resting place and a spot one stage height away, and builds notices
 * and questions on that. Showing and hiding share one motion, which is killed before the next
 * starts, so a sheet can be shown again while it is still leaving.
 */
#include "game/dating/views/kit/SlidingSheet.h"

#include "engine/ui/Stage.h"

namespace DatingSim {

SlidingSheet::SlidingSheet(ui::Element* parent, std::string name, double seconds, From from)
    : Element(parent, std::move(name)),
      _seconds(seconds),
      _away{0, from == From::Above ? -ui::Stage::Height : ui::Stage::Height} {
    Active = false;
    Covers = _isLeaving.Covers = true;
    _fromAbove = from == From::Above;
    Panel.Offset = _away;
}

void SlidingSheet::Show() {
    _slide.Kill();
    _isLeaving = false;
    Active = true;
    _slide = Panel.MoveTo({}, _seconds);
}

void SlidingSheet::Hide(std::function<void()> done) {
    // A sheet that is hidden or already leaving stops here, and the `done` of this call is
    // dropped.
    if (!IsShown()) return;
    _slide.Kill();
    _isLeaving = true;
    _slide = Panel.MoveTo(_away, _seconds).OnDone([this, done = std::move(done)] {
        Active = false;
        if (done) done();
    });
}

DatingSimSimplePopupView::DatingSimSimplePopupView(ui::Element* parent, std::string name, ui::Sprite icon)
    : SlidingSheet(parent, std::move(name), 0.2) {
    _icon.Picture = std::move(icon);
}

void DatingSimSimplePopupView::SetAnswers(const std::vector<Answer>& answers) {
    _answers.Clear();
    for (const Answer& answer : answers) {
        auto& button = _answers.Add<ButtonTextView>();
        button.Init(answer.Text);
        button.Select = [this, action = answer.Action](const std::string&) {
            // Hiding goes first, so an action that shows this same sheet again has the last word.
            Hide();
            if (action) action();
        };
    }
}

void DatingSimSimplePopupView::Show(const std::string& label, const std::string& description) {
    if (!label.empty()) Title = label;
    if (!description.empty()) _description = description;
    SlidingSheet::Show();
}

} // namespace DatingSim
