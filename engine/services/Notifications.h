#pragma once
#include "engine/time/Time.h"
#include <string>
#include <vector>

namespace Engine
{
/// Messages that the system shows while the game isn't running.
class Notifications
{
public:
    struct Message { std::string title, text; Time::Moment due; };

    virtual ~Notifications() = default;
    virtual bool IsAllowed() const = 0;
    virtual void AskForPermission() = 0;
    virtual void Schedule(Message message) = 0;
    virtual void CancelAll() = 0;
};

/// Only remembers them: on one machine nobody would show them.
class LocalNotifications : public Notifications
{
public:
    bool allowed = true;
    int askedForPermission = 0;
    std::vector<Message> scheduled;

    bool IsAllowed() const override { return allowed; }
    void AskForPermission() override { ++askedForPermission; }
    void Schedule(Message message) override { if (allowed) scheduled.push_back(std::move(message)); }
    void CancelAll() override { scheduled.clear(); }
};
}
