import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';
import { need } from '../define.ts';
import { visitorAt } from '../http/client-address.ts';

const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 3, maxmem: 2 ** 26 };

/** Hashing uses Node.js' four threads, which also read files and compress responses. */
const MAX_CONCURRENT = 2;
let free = MAX_CONCURRENT;
/** The queues of all visitors and accounts. They take turns, so that many requests of one don't delay the others. */
const queues = new Map<string, (() => void)[]>();

/** Enough for a school that signs in together. */
const MAX_QUEUED = 300;

function waitForTurn(client: string) {
  const queue = queues.get(client) ?? [];
  need(queue.length < MAX_QUEUED, 'try_again', 503);
  return new Promise<void>((go) => queues.set(client, [...queue, go]));
}

function nextTurn() {
  for (const [client, [go, ...later]] of queues) {
    queues.delete(client);
    if (later.length) queues.set(client, later);
    return go;
  }
  return undefined;
}

async function derive(password: string, salt: Buffer, client: string) {
  if (free) free--;
  else await waitForTurn(visitorAt(client));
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

/** Returns the salt and the hash. Each client has a queue of its own. */
export async function hashPassword(password: string, client: string) {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${(await derive(password, salt, client)).toString('hex')}`;
}

/** Matches no password. */
const DUMMY_HASH = `${'0'.repeat(32)}:${'0'.repeat(64)}`;

/** Takes the same time without a stored hash, so that response times don't reveal who has an account. */
export async function verifyPassword(password: string, hash: string | null | undefined, client: string) {
  const [salt = '', key = ''] = (hash ?? DUMMY_HASH).split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(await derive(password, Buffer.from(salt), client), Buffer.from(key));
}
