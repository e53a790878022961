import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';
import { need } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';

const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 3, maxmem: 2 ** 26 };

/** Files and compressed answers want the same four threads. */
const AT_ONCE = 2;
let free = AT_ONCE;
/** What each visitor or account waits for. They take turns, so that whoever sends many keeps nobody else waiting. */
const waiting = new Map<string, (() => void)[]>();

/** A school that signs in together. */
const MOST_WAITING = 300;

function turnOf(who: string) {
  const theirs = waiting.get(who) ?? [];
  need(theirs.length < MOST_WAITING, 'try_again', 503);
  return new Promise<void>((go) => waiting.set(who, [...theirs, go]));
}

function nextTurn() {
  for (const [who, [go, ...later]] of waiting) {
    waiting.delete(who);
    if (later.length) waiting.set(who, later);
    return go;
  }
  return undefined;
}

async function derive(password: string, salt: Buffer, who: string) {
  if (free) free--;
  else await turnOf(visitorAt(who));
  try {
    return await new Promise<Buffer>((done, failed) => {
      scrypt(password, salt, 32, cost, (error, key) => (error ? failed(error) : done(key)));
    });
  } finally {
    const next = nextTurn();
    if (next) next();
    else free++;
  }
}

/** What is kept of a password. `who` has sent it. */
export async function hashPassword(password: string, who: string) {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${(await derive(password, salt, who)).toString('hex')}`;
}

/** Opens with no password. */
const NOBODYS = `${'0'.repeat(32)}:${'0'.repeat(64)}`;

/** Takes as long without a seal, as else its time would tell who has an account. */
export async function verifyPassword(password: string, seal: string | null | undefined, who: string) {
  const [salt = '', key = ''] = (seal ?? NOBODYS).split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(await derive(password, Buffer.from(salt), who), Buffer.from(key));
}
