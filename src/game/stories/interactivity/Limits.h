#pragma once

#include <string>

// The counters belong to the life (`Save::UsageTracking`); these only know how far they may go.

namespace TriggeredInteractivity {

class IInteractivityLimit {
public:
    virtual ~IInteractivityLimit() = default;
    virtual bool IsReached(const std::string& interactivityId) const = 0;

    int MaxInvocationCount = 0;
};

class InvocationLimitLife : public IInteractivityLimit {
    bool IsReached(const std::string& interactivityId) const override;
};

/// Until the triggers next run out.
class InvocationLimitTriggerQueue : public IInteractivityLimit {
    bool IsReached(const std::string& interactivityId) const override;
};

class ICooldown {
public:
    virtual ~ICooldown() = default;
    virtual bool IsFinished(const std::string& interactivityId) const = 0;
    /// Begins it anew.
    virtual void ReSetup(const std::string& interactivityId) const = 0;

    int Value = 0;
};

/// In years.
class IterationCooldown : public ICooldown {
    bool IsFinished(const std::string& interactivityId) const override;
    void ReSetup(const std::string& interactivityId) const override;
};

} // namespace TriggeredInteractivity
