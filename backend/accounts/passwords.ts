import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';

const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 3, maxmem: 2 ** 26 };

/** Files and compressed answers want the same four threads. */
const AT_ONCE = 2;
let free = AT_ONCE;
const waiting: (() => void)[] = [];

async function derive(password: string, salt: Buffer) {
  if (free) free--;
  else await new Promise<void>((go) => waiting.push(go));
  try {
    return await new Promise<Buffer>((done, failed) => {
      scrypt(password, salt, 32, cost, (error, key) => (error ? failed(error) : done(key)));
    });
  } finally {
    const next = waiting.shift();
    if (next) next();
    else free++;
  }
}

/** What is kept of a password. */
export async function sealed(password: string) {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${(await derive(password, salt)).toString('hex')}`;
}

export async function opens(password: string, seal: string) {
  const [salt = '', key = ''] = seal.split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(await derive(password, Buffer.from(salt)), Buffer.from(key));
}
