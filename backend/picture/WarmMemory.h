#pragma once
#include <atomic>
#include <cstddef>
#include <memory>

namespace Backend
{
/// Gets memory from the system in advance. The system hands out each page when it is first written: for a texture of hundreds of megabytes
/// that takes longer than many frames, and software rendering writes all of it at once. So another thread writes it beforehand.
class WarmMemory
{
public:
    /// The first call begins with that much. Once it is true, call Release() and allocate the memory.
    bool IsReady(size_t bytes);
    void Release() { _block.reset(); }

private:
    struct Block
    {
        explicit Block(size_t size);
        ~Block();
        void Write();
        char* bytes;
        size_t size;
        std::atomic<bool> isWritten = false;
    };
    std::shared_ptr<Block> _block;
};
}
