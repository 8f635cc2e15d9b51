/*
 * Runs the two payment systems in a small pipeline of their own, without the rest of the game. A
 * test posts a request, runs the pipeline once to have it taken up, and then calls Year, which
 * posts the year's event and runs again.
 */
#include "game/economy/Payments.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

struct PaymentsTest : testing::Test {
    engine::Runtime Fresh;
    ecs::World World;
    ecs::Group Pipeline{World};
    ecs::Entity Payer, Owner;

    ecs::Entity Person(const std::string& id, float money, float floor) {
        // The leading colons are needed, because this method has the same name as the type.
        ecs::Entity entity = World.Post(PersonComponent{"", std::make_shared<::Person>(id)});
        entity.Put(Wallet{std::make_shared<BankAccount>(money, floor)});
        return entity;
    }
    void SetUp() override {
        for (const char* name : {"PaymentSystem", "PaymentsCreationSystem"})
            Pipeline.Add((*ecs::Catalog::Instance().FindSystem(name))());
        // Comes after both systems, so that they see the year's event and the next run does not
        // charge it again.
        Pipeline.RemoveHere<NextWorldDateIteration>();
        Pipeline.Init();
        Payer = Person("payer", 250, 0);
        Owner = Person("owner", 0, 0);
    }
    float Money(ecs::Entity entity) { return entity.At<Wallet>().Money->Value(); }
    void Year() {
        World.Post(NextWorldDateIteration{});
        Pipeline.Run();
    }
};

TEST_F(PaymentsTest, GoOnUntilTheyArePaidOff) {
    // 100 a year until 150 is reached: two payments make 200, and the third year takes nothing.
    World.Post(CreatePaymentRequest{"p", "owner", "payer", 100, 150});
    Pipeline.Run();
    EXPECT_EQ(Money(Payer), 250) << "the first year is still free";
    Year();
    Year();
    Year();
    EXPECT_EQ(Money(Payer), 50) << "the last payment is a whole one";
    EXPECT_EQ(Money(Owner), 200);
    EXPECT_TRUE(Payer.Has<PaymentPaid>());
}

TEST_F(PaymentsTest, TellWhenTheMoneyDoesNotLast) {
    World.Post(CreatePaymentRequest{"p", "school", "payer", 200});
    Pipeline.Run();
    Year();
    EXPECT_FALSE(Payer.Has<NotEnoughMoney>());
    // Only 50 is left of 250 and the floor is 0, so the 200 is refused whole, not taken in part.
    Year();
    EXPECT_EQ(Money(Payer), 50);
    EXPECT_EQ(Payer.At<NotEnoughMoney>().PaymentId, "p");
    Payer.At<Wallet>().Money->Inc(1000);
    World.Post(CancelPaymentRequest{"p"});
    Year();
    EXPECT_EQ(Money(Payer), 1050) << "what ends in this year is not charged again";
    EXPECT_TRUE(Payer.At<PaymentPayer>().PaymentsId.empty());
}

} // namespace
