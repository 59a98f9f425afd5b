/*
 * Allocates a block and has a detached thread touch every page, while IsReady is polled.
 */
#include "backend/picture/WarmMemory.h"
#include <cstdlib>
#include <thread>

namespace Backend
{
// If malloc fails the size is 0, so Write touches nothing.
WarmMemory::Block::Block(size_t size) : bytes(static_cast<char*>(std::malloc(size))), size(bytes ? size : 0) {}
WarmMemory::Block::~Block() { std::free(bytes); }

void WarmMemory::Block::Write()
{
    constexpr size_t kPage = 4096;
    for (size_t i = 0; i < size; i += kPage) const_cast<volatile char*>(bytes)[i] = 0;
    isWritten = true;
}

bool WarmMemory::IsReady(size_t bytes)
{
    if (!_block || _block->size < bytes)
    {
        _block = std::make_shared<Block>(bytes);
        // The thread shares ownership, so _block may be dropped or replaced while it still writes.
        std::thread([block = _block] { block->Write(); }).detach(); // not the engine's worker, which is making the sounds meanwhile
    }
    return _block->isWritten;
}
}
