#pragma once

#include "engine/ui/Controls.h"
#include "game/model/money/BankAccount.h"

/// What I have in the bank. A tap shows where it comes from and where it goes.
class MoneyPanel : public ui::Element, public EventListener {
public:
    MoneyPanel(ui::Element* parent, std::string name);
    void Refresh();

private:
    void OnMoneyMoved(const BankAccount_ValueChanged& change);

    ui::Button _button{this, "button"};
};
