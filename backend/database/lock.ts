import { createHash } from 'node:crypto';
import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { Plain } from '../plain.ts';

function listens(at: string) {
  return new Promise<boolean>((told) => {
    const server = net.createServer((visit) => visit.destroy()).unref();
    server.once('error', () => told(false)).listen(at, () => told(true));
  });
}

function answers(at: string) {
  return new Promise<boolean>((told) => {
    const visit = net.connect(at, () => {
      visit.destroy();
      told(true);
    });
    visit.once('error', () => told(false));
  });
}

/**
 * Keeps a folder to this process until it ends, as the embedded database wouldn't notice a second one. The
 * mark is a socket, which nobody answers once its process is gone; its path has to be short.
 */
export async function lockFolder(dir: string) {
  const name = `korl-zezo-${createHash('sha256').update(fs.realpathSync(dir)).digest('hex').slice(0, 16)}`;
  const at = process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : path.join(os.tmpdir(), name);
  if (await listens(at)) return;
  if (!(await answers(at))) fs.rmSync(at, { force: true });
  if (!(await listens(at))) throw new Plain(`Another server has the city in ${dir} open.`);
}
