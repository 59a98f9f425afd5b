/*
 * Tests the line on its own, with waiters that record where they are sent, how often they are told
 * of a new position and whether they reached the front. Each queue point carries its index as z,
 * so a recorded point reads directly as a place in the line.
 */
#include "engine/core/Log.h"
#include "game/customers/counters/QueueManager.h"
#include <gmock/gmock.h>

namespace Marrowby
{
namespace
{
using testing::ElementsAre;

struct Waiter : IQueueable
{
    bool CanMove() const override { return !isAsleep; }
    void MoveTo(const Destination& queuePoint) override { point = int(queuePoint.place.z); }
    void OnQueuePositionUpdated() override { ++walks; }
    void OnReachedFront() override { isFirst = true; }

    bool isAsleep = false, isFirst = false;
    // -1 means never sent anywhere, which tells a refused waiter from one at point 0.
    int point = -1, walks = 0;
};

class QueueManagerTest : public testing::Test
{
protected:
    QueueManagerTest()
    {
        QueueManager::Points points;
        for (size_t i = 0; i < points.size(); ++i) points[i].place.z = float(i);
        queue.SetQueuePoints(points);
        queue.UpdateMaxCustomerCapacity(4);
    }
    void Join(int count) { for (int i = 0; i < count; ++i) ASSERT_TRUE(queue.Enqueue(&people[i], false)); }
    std::vector<int> Points(int from, int to) const
    {
        std::vector<int> points;
        for (int i = from; i <= to; ++i) points.push_back(people[i].point);
        return points;
    }

    Waiter people[8];
    QueueManager queue;
};
}

TEST_F(QueueManagerTest, AFullLineRefusesAllButWhoBringsAPlaceOfTheirOwn)
{
    Join(4);
    EXPECT_FALSE(queue.Enqueue(&people[4], false));
    EXPECT_EQ(people[4].point, -1);
    // With true the waiter adds a place to the four, and so gets point 4.
    EXPECT_TRUE(queue.Enqueue(&people[5], true));
    EXPECT_EQ(people[5].point, 4);

    queue.Dequeue();
    EXPECT_THAT(Points(1, 3), ElementsAre(0, 1, 2));
    EXPECT_TRUE(people[1].isFirst);
    EXPECT_FALSE(people[2].isFirst);
    // The first call takes back the added place; the second must not go below the four regular
    // ones.
    for (int twice = 0; twice < 2; ++twice) queue.ShrinkMaxCustomerCapacity(1);
    EXPECT_EQ(queue.MaxStandingCapacity(), 4);
}

TEST_F(QueueManagerTest, NoLineIsLongerThanItsPoints)
{
    Engine::LogCapture log;
    queue.UpdateMaxCustomerCapacity(10);
    EXPECT_TRUE(log.Contains("Max Customers Can't be more than total queue Points"));
    // There are six points. Even a waiter who brings a place is refused after that, as there is
    // nowhere to stand.
    Join(6);
    EXPECT_FALSE(queue.Enqueue(&people[6], true));
}

TEST_F(QueueManagerTest, ThoseBehindASleeperStayUntilTheGapIsClosed)
{
    Join(3);
    people[1].isAsleep = true;
    queue.Dequeue();
    // Two are left in the line, yet the newcomer is sent to point 3, not 2, because the gap in
    // front of the sleeper is still open.
    ASSERT_TRUE(queue.Enqueue(&people[3], false));
    EXPECT_THAT(Points(1, 3), ElementsAre(1, 2, 3));
    EXPECT_EQ(people[2].walks, 0);
    EXPECT_TRUE(queue.ExistNotMovableEntity());
    EXPECT_TRUE(queue.IsEntityOnRightPosition(&people[1]));

    // isFirst is cleared so that the check below proves a new call once the gap is closed.
    people[1].isAsleep = people[1].isFirst = false;
    queue.ResetQueueAfterEntity(&people[1]);
    EXPECT_THAT(Points(1, 3), ElementsAre(0, 1, 2));
    EXPECT_EQ(people[2].walks, 1);
    EXPECT_TRUE(people[1].isFirst);
    EXPECT_FALSE(queue.IsEntityOnRightPosition(&people[1]));
}

TEST_F(QueueManagerTest, WhoLeavesTheLineMakesThoseBehindMoveUp)
{
    Join(4);
    queue.Leave(&people[1]);
    EXPECT_THAT(Points(2, 3), ElementsAre(1, 2));
    // Moving up is not enough: the waiter at point 0 is still in front.
    EXPECT_FALSE(people[2].isFirst);
    queue.Leave(&people[0]);
    EXPECT_TRUE(people[2].isFirst);
    EXPECT_EQ(queue.Count(), 2);
}

TEST_F(QueueManagerTest, NobodyStandsInTheLineTwice)
{
    Join(3);
    // Joining again changes neither the count nor the place already held.
    queue.Enqueue(&people[0], false);
    EXPECT_EQ(queue.Count(), 3);
    EXPECT_EQ(people[0].point, 0);
}
}
