#pragma once
#include "bench/shopkeeper/Possessions.h"
#include "engine/core/Dates.h"
#include <chrono>

namespace Marrowby
{
/// What outlives the game's process, however that ends: plain data in memory that all processes of a run share.
struct Diary
{
    struct Page
    {
        int day = 0; ///< 0 before the first
        int happy = 0, unhappy = 0, boxes = 0, ads = 0;
        double income = 0, spent = 0, takings = 0; ///< the last at the tills
        double played = 0, taken = 0; ///< seconds: of the game, and of the processor
    };

    /// The last frames before the game ends.
    struct LastSecond
    {
        static constexpr size_t kFrames = 61;
        struct Frame { Possessions possessions; Page page; };
        std::array<Frame, kFrames> frames; ///< the oldest first
        size_t count = 0;
    };

    struct Moment { int day = 0; double hours = 0; };
    static constexpr int kMilestones[] = {10, 30, 50}; ///< levels

    Page today;
    int daysPlayed = 0, starts = 0, kills = 0;
    double played = 0, progressedAt = 0; ///< seconds
    double watched = 0;                  ///< seconds of advertisements
    int interstitials = 0, interruptions = 0; ///< advertisements that came unasked, and those of them that kept a customer waiting
    std::array<Moment, std::size(kMilestones)> milestones;
    Moment lastPurchase, longestWait;    ///< the wait by its last day and its length
    bool isComplete = false;
    std::chrono::system_clock::time_point date = Engine::ParseUtc("2026-12-20T12:00:00.0000000Z").value(); ///< a season runs
    LastSecond lastSecond;
    int device = 0, moves = 0, movedOnDay = 1; ///< the first day is for learning
    bool isStoreInCloud = false;               ///< and has yet to be loaded on the other device
    int stuck = 0, lost = 0;

    void ReportLoss(std::string_view what); ///< or something doubled
    void NotePurchase();                    ///< of something that lasts: no goods, and no racks for them
    void ClosePage(int nextDay);            ///< prints today's line
    void PrintPace() const;

private:
    Moment Now() const { return {today.day, (played + watched) / 3600}; }
    void MeasureWait();
};
}
