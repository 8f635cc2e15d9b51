#pragma once

#include "engine/ui/Controls.h"
#include "game/model/person/AgeLog.h"

/// One line of the diary. A text may begin with an emoji: that is its picture.
class DiaryLineView : public ui::View {
public:
    void Show(const std::string& record);

private:
    ui::Image _icon{this, "icon"};
    ui::Text _text{this, "text"};
};

/// One date of the diary: how old I was, and what happened.
class DiaryYearView : public ui::View {
public:
    void Show(const Person& owner, WorldDate date, const std::vector<Record>& records);
    void Show(const std::string& title, const std::vector<std::string>& texts);
    /// The newest one stands out.
    void SetNewest(bool newest) { _newest.Active = newest; }
    const std::string& Age() const { return _age.Value; }
    const ui::List& Lines() const { return _lines; }

private:
    DiaryLineView& Line(std::size_t place);

    ui::Text _age{this, "age"};
    ui::Element _newest{this, "newest"};
    ui::List _lines{this, "lines"};
    std::vector<std::string> _texts; ///< what the lines say
};
