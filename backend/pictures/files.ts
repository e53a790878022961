import fs from 'node:fs/promises';
import path from 'node:path';
import { need } from '../define.ts';

export function picturesIn({ dataDir }: { dataDir: string }) {
  return path.join(dataDir, 'pictures');
}

/** Creates a new file. Removes it again if the disk is full, so that its name stays free. */
export async function writeNew(file: string, content: Parameters<typeof fs.writeFile>[1]) {
  await fs.mkdir(path.dirname(file), { recursive: true });
  const opened = await fs.open(file, 'wx').catch((error) => {
    need(error.code !== 'EEXIST', 'name_taken', 409);
    throw error;
  });
  let isWhole = false;
  try {
    await fs.writeFile(opened, content);
    await opened.sync();
    isWhole = true;
  } finally {
    await opened.close();
    if (!isWhole) await fs.rm(file);
  }
}
