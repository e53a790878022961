import { createReadStream } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';

const BLOCK_SIZE = 512;
/** Bytes to read or compress before the event loop gets a turn. */
export const CHUNK_SIZE = 2 ** 20;

/** The header of one entry. */
function entryHeader(name: string, size: number, isFolder: boolean) {
  const block = Buffer.alloc(BLOCK_SIZE);
  const octal = (value: number, length: number) => value.toString(8).padStart(length, '0');
  block.write(name, 0, 100);
  block.write(octal(0o700, 7), 100);
  // Unpacked as root, the files go to the server's user. An id of more than eight octal digits needs the binary form.
  block[108] = block[116] = 0x80;
  block.writeUInt32BE(process.getuid?.() ?? 0, 112);
  block.writeUInt32BE(process.getgid?.() ?? 0, 120);
  block.write(octal(size, 11), 124);
  block.write(octal(Math.floor(Date.now() / 1000), 11), 136);
  block.write(' '.repeat(8), 148);
  block.write(isFolder ? '5' : '0', 156);
  block.write('ustar\x0000', 257);
  const sum = block.reduce((before, byte) => before + byte, 0);
  block.write(`${octal(sum, 6)}\0`, 148);
  return block;
}

/** Packs a folder as a tar archive. */
export async function* packTar(folder: string) {
  const entries = await fs.readdir(folder, { recursive: true, withFileTypes: true });
  for (const entry of entries) {
    const file = path.join(entry.parentPath, entry.name);
    const name = path.relative(folder, file).replaceAll(path.sep, '/');
    if (entry.isDirectory()) yield entryHeader(`${name}/`, 0, true);
    else {
      const { size } = await fs.stat(file);
      yield entryHeader(name, size, false);
      yield* createReadStream(file, { highWaterMark: CHUNK_SIZE });
      yield Buffer.alloc((BLOCK_SIZE - (size % BLOCK_SIZE)) % BLOCK_SIZE);
    }
  }
  yield Buffer.alloc(2 * BLOCK_SIZE);
}
