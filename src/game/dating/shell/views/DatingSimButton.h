#pragma once

#include "engine/ui/Controls.h"

namespace DatingSim {

inline constexpr const char* SceneName = "DatingSim";

/// The phone on the main screen of a life. Only a grown-up has it; a dot tells of unread messages.
class DatingSimButton : public ui::Button {
public:
    DatingSimButton(ui::Element* parent, std::string name);
    /// Each frame.
    void Refresh();

private:
    static void DatingSimButtonClick();
    ui::Element _indicator{this, "dot"};
};

} // namespace DatingSim
