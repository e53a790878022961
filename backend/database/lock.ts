import { createHash, randomUUID } from 'node:crypto';
import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { OperatorError } from '../operator-error.ts';

/** How often a server looks whether the one before it has gone. */
const TRIES = 6;

function listen(at: string) {
  return new Promise<net.Server | undefined>((told) => {
    const server = net.createServer((visit) => visit.destroy()).unref();
    server.once('error', () => told(undefined)).listen(at, () => told(server));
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

/** Puts up a mark of this process beside the city, or in the system's own folder where that takes no sockets. */
async function putUpMark(dir: string, name: string) {
  for (const marks of [path.join(path.relative('', dir), 'lock'), path.join(os.tmpdir(), name)]) {
    fs.mkdirSync(marks, { recursive: true });
    const own = path.join(marks, randomUUID().slice(0, 8));
    const server = await listen(own);
    if (server) return { marks, own, server };
  }
  throw new OperatorError(`The folder ${dir} can't be kept to one server.`);
}

/** Whether the only live mark is ours. Those of processes that are gone are taken down. */
async function isAlone({ marks, own }: { marks: string; own: string }) {
  for (const name of fs.readdirSync(marks)) {
    const other = path.join(marks, name);
    if (other === own) continue;
    if (await answers(other)) return false;
    fs.rmSync(other, { force: true });
  }
  // Whoever came by while it was being put up took it for a dead one.
  return fs.existsSync(own);
}

/**
 * Keeps a folder to this process until it ends, or gives it back by the answer, as the embedded database wouldn't notice
 * a second one. The mark is a socket, which nobody answers once its process is gone. Whoever sees another one gives way
 * and tries again, so of two that begin at the same moment never both stay.
 */
export async function lockFolder(dir: string): Promise<() => void> {
  const name = `korl-city-${createHash('sha256').update(fs.realpathSync(dir)).digest('hex').slice(0, 16)}`;
  for (let tries = 0; tries < TRIES; tries++) {
    if (process.platform === 'win32') {
      const pipe = await listen(`\\\\.\\pipe\\${name}`);
      if (pipe) return () => pipe.close();
    } else {
      const mark = await putUpMark(dir, name);
      if (await isAlone(mark)) return () => mark.server.close();
      mark.server.close();
    }
    await pause(50 + 400 * Math.random());
  }
  throw new OperatorError(`Another server has the city in ${dir} open.`);
}
