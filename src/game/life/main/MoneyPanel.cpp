#include "game/life/main/MoneyPanel.h"

#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/economy/FinancesEvents.h"
#include "game/ui/facade/Model.h"

using Vitora::Model;

MoneyPanel::MoneyPanel(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _button.OnClick = [] { Model::Instance().Send(Components::ShowFinancesPopup{}); };
    EventSystem::Subscribe<BankAccount_ValueChanged>(this, &MoneyPanel::Refresh);
    Refresh();
}

void MoneyPanel::Refresh() {
    for (ecs::Entity character : Model::Instance().GetCharacterEntities())
        if (const auto* wallet = character.TryGet<Components::Wallet>())
            _button.Text = MathUtils::ToMoneyString(wallet->Money->Value());
}
