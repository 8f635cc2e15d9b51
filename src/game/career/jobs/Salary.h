#pragma once

class SimpleWorkService;

// What work pays.

namespace Salary {

/// What one step of the world's clock brings at this pay a month.
float OfIteration(float monthSalary);
/// What is left of a full year's pay for so many hours a week.
float ForHours(float yearsSalary, float hours);
/// The pay of the coming year. No two calls agree: no year pays exactly what was agreed.
float AnnualIndexed(const SimpleWorkService& job);

} // namespace Salary

namespace Components {

/// On a person who is to be paid for a full-time job in this run.
struct SalaryPaymentRequest {};
/// On who was paid.
struct SalaryPayedEvent {
    float Sum = 0;
};

/// The boss agreed to pay the character more. Stays until the employer can afford it.
struct BossPayRiseComponent {};

} // namespace Components
