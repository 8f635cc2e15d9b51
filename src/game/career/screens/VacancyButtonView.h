#pragma once

#include "game/ui/screens/ListButtons.h"

/// A job on offer, with what it pays.
class VacancyButtonView : public NavigationButton {
public:
    bool IsTile() const override { return true; }
    const std::string& Salary() const { return _salary.Value; }

protected:
    void Setup(const NavigationButtonData& data) override;

private:
    ui::Text _salary{this, "salary"}, _per{this, "per"};
    /// They would turn me down; I may still ask why.
    ui::Text _lock{this, "lock"};
};
