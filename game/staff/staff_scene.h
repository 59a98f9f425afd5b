#pragma once

namespace Engine
{
class Widget;
}

namespace Marrowby
{
/// The panels for hiring and firing in the street. The staff's page is a tab of the store's computer.
void AddStreetPanels(Engine::Widget& panels);
}
