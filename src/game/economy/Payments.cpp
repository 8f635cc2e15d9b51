/*
 * Creates, charges, ends, saves and restores recurring payments. A payment lives in the
 * PaymentOwner of the receiving side, while the payer's PaymentPayer holds only its id, so the id
 * is the one link between them and both lists have to change together. PaymentsCreationSystem
 * turns requests into such pairs and takes them apart again, and PaymentSystem charges them in a
 * run in which a year passes. SetSaveDataPayment writes both lists, and Restore joins them again
 * by id.
 */
#include "game/economy/Payments.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/person/FindPerson.h"
#include "game/save/SaveCatalog.h"
#include "game/save/SaveEvents.h"

#include <algorithm>
#include <set>

using namespace Components;

namespace {

/// Charges what is due when a year passes.
class PaymentSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CancelPaymentRequest>> _cancelled{this};
    ecs::Filter<ecs::Inc<PaymentOwner>> _owners{this};
    ecs::Filter<ecs::Inc<PaymentPayer>> _payers{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        // Process charges as a side effect and tells whether to drop the payment; std::erase_if
        // asks once for each element, so a payment is not charged twice in a run. A cancelled one
        // is neither charged nor erased here: PaymentsCreationSystem takes it out of both lists.
        for (ecs::Entity owner : _owners)
            std::erase_if(owner.At<PaymentOwner>().Payments,
                          [&](auto& payment) { return !IsCancelled(*payment) && Process(owner, *payment); });
    }

private:
    bool IsCancelled(const Payment& payment) const {
        for (ecs::Entity request : _cancelled)
            if (request.At<CancelPaymentRequest>().PaymentId == payment.Id) return true;
        return false;
    }

    ecs::Entity PayerOf(const Payment& payment) const {
        for (ecs::Entity payer : _payers) {
            const auto& ids = payer.At<PaymentPayer>().PaymentsId;
            if (std::ranges::find(ids, payment.Id) != ids.end()) return payer;
        }
        return {};
    }

    /// Whether the payment is over.
    bool Process(ecs::Entity owner, Payment& payment) {
        ecs::Entity payer = PayerOf(payment);
        // No payer holds the id any more, so the owner's side is dropped as well.
        if (!payer) return true;
        const Wallet* wallet = payer.TryGet<Wallet>();
        if (!wallet) {
            engine::LogWarning("Target entity don't have Wallet component!");
            return true;
        }
        if (!wallet->Money->SpendAvailableMoney(payment.Value, payment.IgnoreMoneyCheck)) {
            // A school fee may lead the character into debt for a limited number of years. With
            // YearsOfDebtPayment at 2, two years without enough money are charged all the same;
            // the third puts NotEnoughMoney on the payer. The payment stays for the next year in
            // both cases.
            if (payment.YearsOfDebtPayment > 0 && IsFeeOfCharacter(payer, payment)) {
                wallet->Money->SpendAvailableMoney(payment.Value, true);
                --payment.YearsOfDebtPayment;
            } else {
                payer.Put(NotEnoughMoney{payment.Id});
            }
            return false;
        }
        // An owner without a wallet, such as a bare entity from FindOrCreate, receives nothing,
        // yet the payer has been charged.
        if (const Wallet* receives = owner.TryGet<Wallet>()) receives->Money->Inc(payment.Value);
        // A total of zero or less means that the payment has no end. With 3000 in total and 1000 a
        // year the rest goes 2000, 1000, 0, and the third charge ends it. It is dropped at once,
        // so a total that is used up is not taken for an endless one.
        if (payment.TotalValue <= 0) return false;
        payment.TotalValue -= payment.Value;
        if (payment.TotalValue > 0) return false;
        // Run erases only the owner's side, so the id has to leave the payer's list here.
        std::erase(payer.At<PaymentPayer>().PaymentsId, payment.Id);
        payer.Put(PaymentPaid{payment.Id});
        return true;
    }

    // Compares with the present occupation, so a fee loses its debt years once the character is no
    // longer at that school.
    static bool IsFeeOfCharacter(ecs::Entity payer, const Payment& payment) {
        const auto* component = payer.TryGet<CharacterComponent>();
        auto education =
            component ? std::dynamic_pointer_cast<EducationService>(component->Character->CurrentOccupation) : nullptr;
        return education && education->EducationPaymentId == payment.Id;
    }
};
REGISTER_SYSTEM(PaymentSystem);

/// Begins and ends payments as features ask for it, and brings back those of a stored life.
class PaymentsCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<WorldLoaded>> _loadedWorlds{this};
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<CreatePaymentRequest>> _created{this};
    ecs::Filter<ecs::Inc<CancelPaymentRequest>> _cancelled{this};
    ecs::Filter<ecs::Inc<PaymentOwner>> _owners{this};
    ecs::Filter<ecs::Inc<PaymentPayer>> _payers{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
    ecs::Filter<ecs::Inc<OrganizationComponent>> _organizations{this};

public:
    void Run() override {
        // Comes before the requests, so that those of the same run find the stored payments
        // already in place.
        if (!_loadedWorlds.Empty()) Restore();
        for (ecs::Entity request : _created) {
            const auto wanted = request.At<CreatePaymentRequest>();
            // The id is the caller's or a fresh one, and both sides below get the same. A caller
            // who wants to cancel the payment later can do so by an id of its own.
            auto payment = std::make_shared<Payment>(
                Payment{wanted.PaymentId.empty() ? engine::Single<engine::Random>().Guid() : wanted.PaymentId,
                        wanted.Value, wanted.TotalValue, wanted.IgnoreMoneyCheck, wanted.YearsOfDebtPayment});
            FindOrCreate(wanted.OwnerId).GetOrAdd<PaymentOwner>().Payments.push_back(payment);
            FindOrCreate(wanted.TargetId).GetOrAdd<PaymentPayer>().PaymentsId.push_back(payment->Id);
            request.Destroy();
        }
        for (ecs::Entity request : _cancelled) {
            Cancel(request.At<CancelPaymentRequest>().PaymentId);
            // PaymentSystem reads the same requests to pass over cancelled payments, and can do so
            // only until they are destroyed here.
            request.Destroy();
        }
    }

private:
    // Looks among persons, then organizations, then belongings, and the first match wins. An empty
    // id logs a warning, so a caller that expects one has to test for it first, as Restore does
    // for owners.
    ecs::Entity FindEntityById(const std::string& id) const {
        if (id.empty()) {
            engine::LogWarning("Looking ID is null or empty!");
            return {};
        }
        if (ecs::Entity person = FindPerson(_persons, id)) return person;
        ecs::Entity organization = FindOrganization(_organizations, id);
        return organization ? organization : Belongings::EntityOf(Home(), id);
    }
    // An id that is empty or finds nobody does not stop a payment: that side gets a new entity.
    ecs::Entity FindOrCreate(const std::string& id) {
        ecs::Entity found = FindEntityById(id);
        return found ? found : Home().Create();
    }

    // Goes through all owners and payers, so an id that nobody holds changes nothing.
    void Cancel(const std::string& id) {
        for (ecs::Entity owner : _owners)
            std::erase_if(owner.At<PaymentOwner>().Payments, [&](auto& payment) { return payment->Id == id; });
        for (ecs::Entity payer : _payers) std::erase(payer.At<PaymentPayer>().PaymentsId, id);
    }

    void Restore() {
        for (ecs::Entity loaded : _loaded) {
            const auto* saved = loaded.At<SaveDataLoaded>().Get<Save::PaymentSaveData>();
            if (!saved) continue;
            // Ids of the bills that were brought back. Owners have to be done before payers,
            // because the payers' lists are cut down to this set and would otherwise keep ids
            // without a bill.
            std::set<std::string> restored;
            for (const Save::PaymentOwnerSave& owner : saved->OwnersSave) {
                ecs::Entity entity = owner.OwnerId.empty() ? ecs::Entity() : FindEntityById(owner.OwnerId);
                PaymentOwner component;
                for (const Save::PaymentSave& one : owner.Payments) {
                    // A bill whose owner is not found is dropped unless it is a fee; fees go onto
                    // a new entity below.
                    if (!entity && !IsFee(owner, one)) continue;
                    component.Payments.push_back(std::make_shared<Payment>(
                        Payment{one.Id, one.Value, one.TotalValue, one.IgnoreMoneyCheck, one.YearsOfDebtPayment}));
                    restored.insert(one.Id);
                }
                if (!component.Payments.empty()) (entity ? entity : Home().Create()).Put(std::move(component));
            }
            for (const Save::PaymentPayerSave& one : saved->TargetsSave) {
                PaymentPayer payer{one.PaymentsId};
                std::erase_if(payer.PaymentsId, [&](const std::string& id) { return !restored.contains(id); });
                // If the payer is not found, the list is dropped. The bill then has no payer, and
                // PaymentSystem removes it when a year passes.
                if (ecs::Entity entity = FindEntityById(one.TargetId)) entity.Put(std::move(payer));
            }
        }
    }
    /// What a school gets is held by nobody in the world. Any other bill that finds nobody is for a thing that is lost,
    /// and only upkeep may lead into debt.
    static bool IsFee(const Save::PaymentOwnerSave& owner, const Save::PaymentSave& bill) {
        return owner.OwnerId.empty() && !bill.IgnoreMoneyCheck;
    }
};
REGISTER_SYSTEM(PaymentsCreationSystem);

class SetSaveDataPayment : public SaveSetter<Save::PaymentSaveData> {
    ecs::Filter<ecs::Inc<PaymentOwner>> _owners{this};
    ecs::Filter<ecs::Inc<PaymentPayer>> _payers{this};

    // An empty result is what Restore takes for an owner held by nobody, so fees on a bare entity
    // come through a save.
    static std::string IdOf(ecs::Entity entity) {
        if (auto asset = Belongings::On(entity)) return asset->Id;
        if (const auto* person = entity.TryGet<PersonComponent>()) return person->Person->Id;
        if (const auto* organization = entity.TryGet<OrganizationComponent>()) return organization->Organization->Id;
        return {};
    }
    void Fill(Save::PaymentSaveData& record) override {
        for (ecs::Entity entity : _owners) {
            auto& owner = record.OwnersSave.emplace_back();
            owner.OwnerId = IdOf(entity);
            // Charging lowers TotalValue and YearsOfDebtPayment in place, so the save holds what
            // is left of them, not what was first agreed.
            for (const auto& payment : entity.At<PaymentOwner>().Payments)
                owner.Payments.push_back({payment->Id, payment->Value, payment->TotalValue, payment->IgnoreMoneyCheck,
                                          payment->YearsOfDebtPayment});
        }
        for (ecs::Entity entity : _payers)
            record.TargetsSave.push_back({IdOf(entity), entity.At<PaymentPayer>().PaymentsId});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataPayment);

} // namespace
