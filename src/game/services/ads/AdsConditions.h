#pragma once

#include "engine/Runtime.h"
#include "engine/time/Clock.h"

#include <algorithm>

/// Something that must hold before an advertisement is shown.
class IAdsData {
public:
    virtual ~IAdsData() = default;
    virtual bool CheckCondition() = 0;
};

/// All of them. Each is asked every time, so those that count go on counting.
class AdsCondition : public IAdsData {
public:
    explicit AdsCondition(std::vector<std::shared_ptr<IAdsData>> conditions) : _conditions(std::move(conditions)) {}
    bool CheckCondition() override {
        bool holds = true;
        for (const auto& condition : _conditions) holds &= condition->CheckCondition();
        return holds;
    }

private:
    std::vector<std::shared_ptr<IAdsData>> _conditions;
};

/// Every so many times.
class CountAdsCondition : public IAdsData {
public:
    explicit CountAdsCondition(int maxCount = 5) : _countIteration(maxCount), _countIterationMax(maxCount) {}
    bool CheckCondition() override {
        if (--_countIteration > 0) return false;
        _countIteration = _countIterationMax;
        return true;
    }

private:
    int _countIteration, _countIterationMax;
};

/// Once its time is over. Its owner calls `UpdateTimer` each frame. Nothing uses it yet.
class TimerCondition : public IAdsData {
public:
    bool CheckCondition() override { return _leftSec <= 0; }
    /// Never shortens a running wait.
    void StartTimer(std::chrono::duration<double> wait) { _leftSec = std::max(_leftSec, wait.count()); }
    void UpdateTimer() {
        if (_leftSec > 0) _leftSec -= engine::Single<engine::Clock>().Delta();
    }

private:
    double _leftSec = 0;
};
