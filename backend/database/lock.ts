import { createHash, randomUUID } from 'node:crypto';
import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { OperatorError } from '../operator-error.ts';

const MAX_ATTEMPTS = 6;

function listen(at: string) {
  return new Promise<net.Server | undefined>((resolve) => {
    const server = net.createServer((connection) => connection.destroy()).unref();
    server.once('error', () => resolve(undefined)).listen(at, () => resolve(server));
  });
}

function answers(at: string) {
  return new Promise<boolean>((resolve) => {
    const connection = net.connect(at, () => {
      connection.destroy();
      resolve(true);
    });
    connection.once('error', () => resolve(false));
  });
}

/** Opens this process's socket in the folder, or in the system's temporary one where that can't hold sockets. */
async function openLockSocket(dir: string, name: string) {
  for (const socketDir of [path.join(path.relative('', dir), 'lock'), path.join(os.tmpdir(), name)]) {
    fs.mkdirSync(socketDir, { recursive: true });
    const own = path.join(socketDir, randomUUID().slice(0, 8));
    const server = await listen(own);
    if (server) return { socketDir, own, server };
  }
  throw new OperatorError(`The folder ${dir} can't be locked for this server.`);
}

/** Whether no other process holds the lock. Removes the sockets of processes that are gone. */
async function isSoleOwner({ socketDir, own }: { socketDir: string; own: string }) {
  for (const name of fs.readdirSync(socketDir)) {
    const other = path.join(socketDir, name);
    if (other === own) continue;
    if (await answers(other)) return false;
    fs.rmSync(other, { force: true });
  }
  // Another process may have removed ours before it was listening.
  return fs.existsSync(own);
}

/**
 * Locks a folder for this process, as two embedded databases in one folder would corrupt it. Returns a function that
 * unlocks it. The lock is a socket, which dies with its process. Processes that see each other back off and retry at
 * random.
 */
export async function lockFolder(dir: string): Promise<() => void> {
  const name = `korl-city-${createHash('sha256').update(fs.realpathSync(dir)).digest('hex').slice(0, 16)}`;
  for (let tries = 0; tries < MAX_ATTEMPTS; tries++) {
    if (process.platform === 'win32') {
      const pipe = await listen(`\\\\.\\pipe\\${name}`);
      if (pipe) return () => pipe.close();
    } else {
      const socket = await openLockSocket(dir, name);
      if (await isSoleOwner(socket)) return () => socket.server.close();
      socket.server.close();
    }
    await pause(50 + 400 * Math.random());
  }
  throw new OperatorError(`Another server has the city in ${dir} open.`);
}
