/*
 * Keeps the text of the button at the balance of the character's bank account and asks for the
 * finances popup on a tap.
 */
#include "game/life/main/MoneyPanel.h"

#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/economy/FinancesEvents.h"
#include "game/ui/facade/Model.h"

using Vitora::Model;

MoneyPanel::MoneyPanel(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _button.OnClick = [] { Model::Instance().Send(Components::ShowFinancesPopup{}); };
    EventSystem::Subscribe<BankAccount_ValueChanged>(this, &MoneyPanel::OnMoneyMoved);
    Refresh();
}

// An empty change has no account, which OnMoneyMoved takes as a match for the character's wallet,
// so the first text and later updates share one path.
void MoneyPanel::Refresh() { OnMoneyMoved({}); }

/// The whole town is paid in a year. What names no account may be mine.
void MoneyPanel::OnMoneyMoved(const BankAccount_ValueChanged& change) {
    for (ecs::Entity character : Model::Instance().GetCharacterEntities())
        if (const auto* wallet = character.TryGet<Components::Wallet>();
            wallet && (!change.BankAccount || change.BankAccount == wallet->Money))
            _button.Text = MathUtils::ToMoneyString(wallet->Money->Value());
}
