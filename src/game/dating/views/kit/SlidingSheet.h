#pragma once
#include "game/dating/views/kit/ValueViews.h"

namespace DatingSim {

/// Paper that slides in over a veil and covers all that stands before it among its siblings. What it shows are parts of
/// `Panel`. What is bound inside it is bound after `Show`, for hiding ends all bindings.
class SlidingSheet : public ui::Element {
public:
    enum class From { Below, Above };

    SlidingSheet(ui::Element* parent, std::string name, double seconds, From from = From::Below);

    void Show();
    /// It takes no more presses; `done` comes when it is gone.
    void Hide(std::function<void()> done = {});
    bool IsShown() const { return Active && !_isLeaving; }

protected:
    ui::Element Panel{this, "panel"};
    PlainText Title{&Panel, "title"};
    /// The cross, the veil and the key that leads back. Inactive where there is no such way out.
    LocalizedButton Close{&Panel, "close", "close", [this] { Hide(); }};

private:
    Flag _fromAbove{this, "above"}, _isLeaving{this, "leaving"};
    const double _seconds;
    const ui::Vec _away;
    engine::Motion _slide;
};

/// A notice or a question. Each answer closes it, after doing its part.
class DatingSimSimplePopupView : public SlidingSheet {
public:
    struct Answer {
        std::string Text;
        std::function<void()> Action;
    };

    DatingSimSimplePopupView(ui::Element* parent, std::string name, ui::Sprite icon = {});
    void SetAnswers(const std::vector<Answer>& answers);
    /// An empty text keeps the one before.
    void Show(const std::string& label = {}, const std::string& description = {});
    /// Small print below the text, such as what a server said.
    PlainText Detail{&Panel, "detail"};

private:
    ui::Image _icon{&Panel, "icon"};
    PlainText _description{&Panel, "description"};
    ui::List _answers{&Panel, "answers"};
};

} // namespace DatingSim
